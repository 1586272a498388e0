#pragma once
// Puts pictures, boxes and covers over each other, in bands that several threads fill side by side.
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"

constexpr int bandHeight = 32;  // rows: a band stays in the processor's cache while it is drawn

// Pixels from the upper left corner; right and below are outside.
struct PixelRect {
  int left = 0, top = 0, right = 0, bottom = 0;
  bool IsEmpty() const { return left >= right || top >= bottom; }
  PixelRect And(const PixelRect& o) const {
    return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right),
            std::min(bottom, o.bottom)};
  }
};

// What masks leave of everything below them.
struct Stencil {
  PixelRect area;
  std::vector<uint8_t> coverage;  // 0 to 255 inside the area; empty: all of it
};

// One thing to draw. `place` maps pixels of the frame to the thing's own units. All that changes its look
// counts in Changes.cpp.
struct DrawCommand {
  enum Kind : uint8_t {
    Copy,    // of `picture`, pixel by pixel; its corner lies at `x`, `y`
    Sample,  // of `picture`, whose pixels are the units of `place`
    Box,     // round in `size`, whose middle is at 0 0 in units of a pixel
    Cover,   // everything but the holes
  };
  Kind kind = Copy;
  bool wedged = false;
  uint64_t order = 0;    // lower ones are drawn first
  uint32_t color = ~0u;  // multiplied by its alpha; tints pictures
  PixelRect area;
  int x = 0, y = 0;
  PixelView picture;
  Affine place;
  Vec2 size;
  float round = 0;
  const Stencil* stencil = nullptr;
  // A slice of a round: two borders, how far inside of each a pixel is, and whether either is enough.
  struct Border {
    float x = 0, y = 0, far = 0;
  } borders[2];
  bool either = false;
  int firstHole = 0, holeCount = 0;
};

struct HoleShape {
  Affine place;  // from pixels to pixels around its middle
  Vec2 size;
  float round = 0;
};

struct DrawList {
  std::vector<DrawCommand> commands;
  std::vector<HoleShape> holes;
  std::vector<std::shared_ptr<const void>> kept;  // what commands point to

  void Clear();
  void Sort();  // by order; equal ones stay as they came
};

uint32_t PixelColor(Color color);  // multiplied by its alpha

// Draws a sorted list over what `to` has. `corner` is the place in the frame of its first pixel.
void Compose(const DrawList& list, uint32_t* to, int width, int height, int cornerX = 0, int cornerY = 0);
// Only these parts of a frame that is `width` wide. They must not overlap.
void Compose(const DrawList& list, uint32_t* frame, int width, const std::vector<PixelRect>& parts);
