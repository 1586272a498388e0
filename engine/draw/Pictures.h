#pragma once
// The pixels of sprites in the sizes in which they are drawn: unpacked when first wanted, let go when no
// longer. What a frame was given stays untouched, and at its address, all through the next one.
#include "engine/draw/Bitmap.h"
#include "engine/draw/Sprites.h"

class Pictures {
 public:
  // The picture's own pixels, or a copy smaller by halves that still has `scale` times as many. Without
  // pixels where its file can't be read.
  static PixelView Near(Sprite sprite, float scale);

  // Made to measure: a picture with a border from its nine parts, whose rim counts `unit` pixels for each of
  // its own units. Negative sizes mirror. Null all through the frame that first asks for it, so that copies
  // side by side are drawn in the same way, unless it is wanted at once.
  static const Bitmap* Exact(Sprite sprite, int width, int height, float unit, bool atOnce);

  static void NextFrame();     // forgets what has not been wanted for long
  static void ForgetUnseen();  // all that the last frames did not want
  static size_t Bytes();       // of all that is kept
};
