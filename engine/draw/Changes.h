#pragma once
// Finds where a frame differs from the one before without looking at a pixel: each tile of the screen gets a
// fingerprint of the commands that touch it.
#include "engine/draw/Compositor.h"

class Changes {
 public:
  // Runs of tiles, a band high. `list` is sorted. The first frame of a size has changed all over.
  std::vector<PixelRect> Find(const DrawList& list, int width, int height);

 private:
  int width_ = 0, height_ = 0;
  std::vector<uint64_t> tiles_;
  // Pictures are told apart by their addresses, so none of the last frame may be used again in this one.
  std::vector<std::shared_ptr<const void>> kept_;
};
