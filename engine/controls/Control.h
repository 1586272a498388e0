#pragma once
// What people use with their fingers: takes taps within its object's bounds, and turns grey when it is
// switched off.
#include "engine/draw/Appearance.h"
#include "engine/objects/Event.h"

class Control : public Appearance {
 public:
  bool interactable = true;
  FIELDS(Control, interactable)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  Color Tint() const override { return interactable ? Color() : Color{0.85f, 0.85f, 0.9f, 0.55f}; }
};
