#pragma once
// Where the pixels of one picture wait until it is drawn: packed in its group's file, just as a Bitmap holds
// them, or in memory.
#include <cstdio>
#include <memory>

#include "engine/draw/Bitmap.h"

struct PixelSource {
  // Stays open, so that a download may replace it while its pictures show.
  std::shared_ptr<std::FILE> file;
  long start = 0;  // bytes
  size_t length = 0;
  Bitmap added;  // while the game runs

  Bitmap Read(int width, int height) const;  // without pixels when the file does not hold such a picture
};
