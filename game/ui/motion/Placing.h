#pragma once
// Keep objects where they belong.
#include "engine/draw/Camera.h"

// How far something as wide as this, whose middle is at a place of `object`, has to move sideways to keep
// clear of the screen's edges.
float ShiftOntoScreen(const Object& object, Vec2 middle, float width);

// Draws it, with all below, in another layer.
void Lift(Object& object, SortingLayer layer, int order);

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
