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

// Keeps its object on a grid of the world; a step of 0 leaves that axis free.
class AutoSnap : public Component {
 public:
  float snapValueX = 0, snapValueY = 0;
  FIELDS(AutoSnap, snapValueX, snapValueY)
  void OnFrame() override;
};

// A beam from its object, whose pivot is its left end, to a target.
class RotateToTarget : public Component {
 public:
  Ref<Object> m_Target;
  FIELDS(RotateToTarget, m_Target)
  void OnFixedStep() override;
};
