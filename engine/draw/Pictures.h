#pragma once
// The pixels of sprites in the sizes in which they are drawn. Keeps copies that are wanted again.
#include "engine/draw/Bitmap.h"
#include "engine/draw/Sprites.h"

class Pictures {
 public:
  // The picture's own pixels, or a copy smaller by halves that still has `scale` times as many. Without
  // pixels where its file can't be read.
  static PixelView Near(Sprite sprite, float scale);

  // Made to measure: a picture with a border from its nine parts, whose rim counts `unit` pixels for each of
  // its own units. Negative sizes mirror. Null while it is asked for the first time, unless it is wanted at
  // once.
  static const Bitmap* Exact(Sprite sprite, int width, int height, float unit, bool atOnce);

  // Pages are read when first drawn. While they are gathered, that goes on in the background and their
  // pictures have no pixels yet; AwaitPages ends it, and tells whether there were any.
  static void GatherPages();
  static bool AwaitPages();
  static bool IsComing(Sprite sprite);

  static void NextFrame();  // forgets what has not been wanted for long
};
