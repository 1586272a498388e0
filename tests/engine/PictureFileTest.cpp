/*
 * Checks that PictureFile turns down pictures that would cost too much, leaving width and height
 * at zero. Written makes small real PNG and JPEG files in memory, which the tests use as they are
 * or alter byte by byte.
 */
#include "engine/draw/PictureFile.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

namespace {
std::string Written(int width, int height, bool isJpeg) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
  std::string bytes(1 << 20, 0);
  SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
  EXPECT_EQ(isJpeg ? IMG_SaveJPG_RW(surface, file, 0, 90) : IMG_SavePNG_RW(surface, file, 0), 0);
  // The buffer is larger than needed; the write position tells how much of it is the picture.
  bytes.resize(size_t(SDL_RWtell(file)));
  SDL_RWclose(file);
  SDL_FreeSurface(surface);
  return bytes;
}
}  // namespace

TEST(PictureFile, ALargerSideThanAnybodyNeedsIsRefused) {
  for (const bool isJpeg : {false, true})
    for (const auto& [width, height] : {std::pair{2048, 3}, {3, 2048}, {2049, 3}, {3, 2049}, {12000, 3}}) {
      const PictureFile picture(Written(width, height, isJpeg));
      // 2048 itself is still allowed, and one side of 2049 is enough for a refusal, whichever side
      // it is.
      const bool fits = std::max(width, height) <= 2048;
      EXPECT_EQ(std::pair(picture.width, picture.height), fits ? std::pair(width, height) : std::pair(0, 0))
          << (isJpeg ? "JPEG " : "PNG ") << width << " by " << height;
    }
}

// Four megabytes of them took over a minute.
TEST(PictureFile, AJpegOfEndlessScansIsNotTriedOut) {
  std::string file = Written(3, 3, true);
  // FF DA starts a scan; with three colour components, marker and header take 14 bytes, so each
  // copy is a scan without data.
  const std::string scan = file.substr(file.rfind("\xff\xda"), 14);
  // The copies go before the last two bytes, which mark the end of the picture.
  for (int i = 0; i < 2000; ++i) file.insert(file.size() - 2, scan);
  SDL_ClearError();
  EXPECT_EQ(PictureFile(file).width, 0);
  EXPECT_STREQ(SDL_GetError(), "");
}

// From its head alone: 12,000 by 12,000 pixels would take half a gigabyte before they turn out to be missing.
TEST(PictureFile, APromiseIsNotTriedOut) {
  std::string file = Written(3, 3, false);
  // In a PNG, bytes 16 to 23 hold width and height, highest byte first: 0x2EE0 is 12,000. The
  // length of 8 is needed because the text begins with zero bytes.
  file.replace(16, 8, std::string("\0\0\x2e\xe0\0\0\x2e\xe0", 8));
  SDL_ClearError();
  EXPECT_EQ(PictureFile(file).width, 0);
  EXPECT_STREQ(SDL_GetError(), "");  // nobody has looked further
}
