#pragma once
// Draws for a component, in the units of its object: the pivot is at 0 0, y points up.
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Sprites.h"

class Writing;

// How much of a picture shows.
struct Fill {
  enum Kind { Whole, FromLeft, FromRight, FromBottom, FromTop, Round } kind = Whole;
  float amount = 1;       // 0 to 1
  bool clockwise = true;  // Round starts at the top
};

// What a dark cover leaves open.
struct Hole {
  Vec2 center;
  Vec2 size;
  bool round = true;  // an ellipse
};

class Painter {
 public:
  virtual ~Painter() = default;

  // A picture with a border is stretched from its nine parts, others as a whole.
  virtual void Draw(Sprite sprite, const Rect& to, Color tint = {}, const Fill& fill = {}) = 0;
  virtual void Draw(const Writing& writing, Vec2 middle, Color tint = {}) = 0;
  virtual void DrawBox(const Rect& to, Color color, float round = 0) = 0;
  virtual void DrawCover(const Rect& to, Color color, const std::vector<Hole>& holes) = 0;

  // Until the next call: everything is moved, turned and scaled first. For parts of one component.
  virtual void Turn(const Affine& by = {}) = 0;
};
