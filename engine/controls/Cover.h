#pragma once
// Darkens everything but what its holes show.
#include "engine/draw/Image.h"

class Cover : public Graphic {
 public:
  bool open = true;                 // taps pass through the holes
  std::vector<Hole> holes;          // in the object's own units
  std::vector<Ref<Object>> around;  // holes that follow these objects take the place of the others
  bool round = true;
  FIELDS(Cover, open, around, round)

  Cover();
  // Leaves an object open, with a rim around it.
  Hole& AddHole(const Object& around, bool round, float rim = 10);
  void OnEnabled() override { OnLayout(); }
  void OnLayout() override;
  bool Covers(Vec2 point) const override;
  void OnDraw(Painter& painter) override;
};
