/*
 * Writes small picture indexes and compressed pixels to disk and checks how names, bundles and the
 * pixel memory behave. Opening the folder makes the names of the index "ui" known, while bundles
 * come and go with LoadGroup and UnloadGroup. A Sprite once found stays the same handle while the
 * picture behind it changes, and many checks rest on that. Each test has a folder named after
 * itself.
 */
#include "engine/draw/Sprites.h"

#include <gtest/gtest.h>
#include <zstd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Pictures.h"

namespace {

class SpritesTest : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder + "/bundles");
    // A line holds where the pixels start and how many bytes they take, then width and height, the
    // full size, the place and size of the part, four borders, and the name, which may contain
    // spaces.
    Write("ui",
          "0 9 30 20 40 30 4.5 5 30 20 0 0 0 0 Donut/Up1/cup of tea\n"
          "9 9 16 16 16 16 0 0 16 16 5 6 7 8 panel\n");
    Write("bundles/res2", "0 0 8 8 8 8 0 0 8 8 0 0 0 0 panel\n");
    Sprites::Open(folder);
  }
  void TearDown() override {
    Sprites::Close();
    std::filesystem::remove_all(folder);
  }
  void Write(const std::string& group, const std::string& index) {
    std::ofstream(folder + "/" + group + ".sprites") << index;
  }
  // The bundle "dots", whose picture "dot" is one pixel.
  size_t WriteDot(uint32_t color) {
    std::string frame(100, '\0');
    // The 100 bytes are only room for zstd to write into; the frame is then cut to the length it
    // returns.
    frame.resize(ZSTD_compress(frame.data(), frame.size(), &color, sizeof color, 1));
    // Removed first, so the new pixels become a new file. Whoever has the old one open still reads
    // the old content.
    std::filesystem::remove(folder + "/bundles/dots.pixels");
    std::ofstream(folder + "/bundles/dots.pixels") << frame;
    Write("bundles/dots", Cat("0 ", frame.size(), " 1 1 1 1 0 0 1 1 0 0 0 0 dot\n"));
    return frame.size();
  }
  const std::string folder =
      testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(SpritesTest, NameHasTheMeasuresOfItsLine) {
  Sprite cup = Sprites::Find("Donut/Up1/cup of tea");
  ASSERT_FALSE(cup->IsMissing());
  EXPECT_EQ(cup->height, 20);
  EXPECT_EQ(cup->sizeX, 40);
  EXPECT_EQ(cup->partX, 4.5f);
  EXPECT_FALSE(cup->HasBorder());
  EXPECT_EQ(Sprites::Find("panel")->bottom, 8);
}

TEST_F(SpritesTest, BundleCoversANameUntilItGoes) {
  Sprite panel = Sprites::Find("panel");
  // The id changes with every change of the picture. Going back to the first one also gives a new
  // id, not the old.
  uint32_t before = panel->id;
  ASSERT_TRUE(Sprites::LoadGroup("res2"));
  EXPECT_EQ(panel->width, 8);
  EXPECT_NE(panel->id, before);
  EXPECT_EQ(Sprites::InGroup("res2"), std::vector{panel});
  uint32_t covered = panel->id;
  Sprites::UnloadGroup("res2");
  EXPECT_EQ(panel->width, 16);
  EXPECT_NE(panel->id, before);
  EXPECT_NE(panel->id, covered);
  EXPECT_FALSE(Sprites::LoadGroup("res99"));
}

TEST_F(SpritesTest, UnknownNameIsMissingUntilItIsAdded) {
  Sprite face = Sprites::Find("face");
  EXPECT_TRUE(face->IsMissing());
  EXPECT_FALSE(Sprites::Has("face"));
  // One by two pixels of four bytes make 8, and the handle that was missing until now is the one
  // filled.
  EXPECT_EQ(Sprites::Add("face", 1, 2, std::vector<uint8_t>(8)), face);
  EXPECT_EQ(face->sizeY, 2);
  EXPECT_EQ(Pictures::Near(face, 1).height, 2);
  Sprites::Remove("face");
  EXPECT_TRUE(face->IsMissing());
}

TEST_F(SpritesTest, BrokenIndexOrPixelsAreRefused) {
  // Eight numbers instead of fourteen, so the whole group is refused and the name keeps its old
  // picture.
  Write("bundles/cut", "0 0 8 8 8 8 0 0 panel\n");
  ExpectError("broken picture index");
  EXPECT_FALSE(Sprites::LoadGroup("cut"));
  EXPECT_EQ(Sprites::Find("panel")->width, 16);
  ExpectError("has 3 bytes");
  EXPECT_TRUE(Sprites::Add("face", 1, 1, std::vector<uint8_t>(3))->IsMissing());
}

TEST_F(SpritesTest, PixelsAreKeptOnlyWhileTheyAreWanted) {
  WriteDot(0xff112233);
  Sprites::LoadGroup("dots");
  // Loading a group reads no pixels yet; they come with the first request.
  EXPECT_EQ(Pictures::Bytes(), 0u);
  Sprite dot = Sprites::Find("dot");
  EXPECT_EQ(Pictures::Near(dot, 1).pixels[0], 0xff112233);
  // The comma moves to the next frame before it asks. The 16 bytes are 2 by 2 pixels of four; the
  // single original pixel was not asked for again and has been dropped.
  for (int frame = 0; frame < 1000; ++frame) Pictures::NextFrame(), Pictures::Exact(dot, 2, 2, 1, true);
  EXPECT_EQ(Pictures::Bytes(), 16u) << "only the size in which it shows";
  for (int frame = 0; frame < 1000; ++frame) Pictures::NextFrame();
  EXPECT_EQ(Pictures::Bytes(), 0u);

  WriteDot(0xff445566);  // as by a download
  // The pixels had been dropped, so they are read again, and still come from the file as it was
  // when the group was loaded.
  EXPECT_EQ(Pictures::Near(dot, 1).pixels[0], 0xff112233);
}

TEST_F(SpritesTest, CopiesInOneFrameAreAllMadeToMeasureOrNone) {
  WriteDot(0xff112233);
  Sprites::LoadGroup("dots");
  Sprite dot = Sprites::Find("dot");
  Pictures::NextFrame();
  // The first frame in which a size is asked for gives none to either copy, and the next gives it
  // to both. Otherwise two copies side by side could differ within one frame.
  for (int copy = 0; copy < 2; ++copy) EXPECT_EQ(Pictures::Exact(dot, 3, 3, 1, false), nullptr);
  Pictures::NextFrame();
  for (int copy = 0; copy < 2; ++copy) EXPECT_NE(Pictures::Exact(dot, 3, 3, 1, false), nullptr);
}

TEST_F(SpritesTest, IndexThatDoesNotFitItsFileGivesNoPixels) {
  const size_t length = WriteDot(0xff112233);
  // In turn: more pixels than the frame holds, a start that is off by one, a negative start, a
  // length beyond the file, and a picture of 39999200004 bytes, too many for 32 bits.
  for (const std::string& start : {Cat("0 ", length, " 2 1"), Cat("1 ", length, " 1 1"), Cat("-1 9 1 1"),
                                   Cat("0 99999999999 1 1"), Cat("0 ", length, " 99999 99999")}) {
    Write("bundles/dots", start + " 1 1 0 0 1 1 0 0 0 0 dot\n");
    // The index itself is well formed, so the fault shows only when the pixels are asked for.
    ASSERT_TRUE(Sprites::LoadGroup("dots"));
    ExpectError("can't be read");
    EXPECT_FALSE(Pictures::Near(Sprites::Find("dot"), 0.1f).pixels) << start;
  }
}

}  // namespace
