/*
 * Fetches pictures from a small local server and checks which of them are shown and kept on disk.
 * A test asks for an address, lets network and stage run for a moment, then reads the name of the
 * sprite: the address if the picture was taken, "nobody" if not. Files go to a folder of the
 * test's own, which is removed at the end.
 */
#include "game/gallery/RemoteImage.h"

#include <gtest/gtest.h>

#include <chrono>

#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/ui/MyUtils.h"
#include "tests/Server.h"

namespace {
// Four rows of four bytes per pixel make 16 bytes for each unit of width, so a width of 20 needs
// 320 bytes.
std::string PictureOf(int width) {
  PictureFile picture("");
  picture.width = width, picture.height = 4;
  picture.pixels.assign(size_t(width) * 16, 200);
  return picture.Png();
}

class RemoteImageTest : public testing::Test {
 protected:
  // The process number keeps test runs at the same time out of each other's files.
  std::string folder = Cat(testing::TempDir(), "pictures", int(getpid()));
  Server server{[](const std::string& path) {
    if (path == "/small") return Server::Found(PictureOf(10));
    if (path == "/text") return Server::Found("no picture");
    // 5 << 20 is 5 MiB of letters, which is both large and no picture.
    if (path == "/huge") return Server::Found(std::string(5 << 20, 'x'));
    return Server::Found(PictureOf(20));
  }};
  Image& image = Object::Create("Face").Add<Image>();
  RemoteImage& remote = image.object().Add<RemoteImage>();

  RemoteImageTest() {
    Files::UseFolder(folder);
    image.sprite = "nobody";
  }
  ~RemoteImageTest() override { Files::Remove(folder); }

  std::string Ask(const std::string& path) {
    server.request.clear();
    remote.LoadImageFromURL(server.address + path, 10);
    Wait();
    return image.sprite;
  }
  // Waits 300 ms of real time, because the answers do not follow the stage's clock. Network and
  // stage have to be stepped in turn meanwhile.
  static void Wait() {
    const auto until = std::chrono::steady_clock::now() + std::chrono::milliseconds(300);
    while (std::chrono::steady_clock::now() < until) {
      Network::Step();
      Stage::Frame(0.01);
    }
  }
};
}  // namespace

TEST_F(RemoteImageTest, APictureIsKeptForTheNextTime) {
  const std::string address = server.address + "/face";
  EXPECT_EQ(Ask("/face"), address);
  remote.LoadImageFromURL("", 10);
  EXPECT_EQ(image.sprite, "nobody");
  // Without a network the second request can be met only from the kept copy. The switch is turned
  // back on because it is not part of the fixture.
  Network::SwitchOn(false);
  EXPECT_EQ(Ask("/face"), address);
  Network::SwitchOn(true);
}

TEST_F(RemoteImageTest, OnlyPicturesFromTheWebAreShownAndKept) {
  for (const char* path : {"/small", "/text", "/huge"}) EXPECT_EQ(Ask(path), "nobody") << path;
  // A valid picture of an accepted size, so only the kind of address can be the reason for
  // refusing it.
  Files::Write(folder + "/face.png", PictureOf(20));
  remote.LoadImageFromURL("file://" + folder + "/face.png", 10);
  Wait();
  EXPECT_EQ(image.sprite, "nobody");
  EXPECT_TRUE(Files::List(Files::Data() + "/CachedImages").empty());
}

TEST_F(RemoteImageTest, ASpriteFetchesItsPictureByItself) {
  image.object().Add<RemoteSprite>().url = server.address + "/face";
  Wait();
  EXPECT_EQ(image.sprite, server.address + "/face");
}

TEST_F(RemoteImageTest, APictureThatComesTooLateIsKeptUnderItsOwnAddress) {
  remote.LoadImageFromURL(server.address + "/first", 10);
  // The second call withdraws the first before its answer is handled. The late picture must then
  // reach the cache but not the image.
  remote.LoadImageFromURL("", 10);
  Wait();
  EXPECT_EQ(image.sprite, "nobody");
  EXPECT_TRUE(MyUtils::LoadImageCache(server.address + "/first"));
}
