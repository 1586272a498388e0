#pragma once
// Keep objects where they belong.
#include "engine/draw/Camera.h"

// How far something as wide as this, whose middle is at a place of `object`, has to move sideways to keep
// clear of the screen's edges.
float ShiftOntoScreen(const Object& object, Vec2 middle, float width);

// Draws it, with all below, in another layer.
void Lift(Object& object, SortingLayer layer, int order);

// Makes its object, which is placed from the middle of the screen, smaller where the screen's edge would cut
// it.
class ShrinkAtEdge : public Component {
 public:
  float reach = 0;  // from its pivot to either side, at full size
  FIELDS(ShrinkAtEdge, reach)
  void OnFrame() override;
  void OnEnabled() override { OnFrame(); }
};
