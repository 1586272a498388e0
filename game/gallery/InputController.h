#pragma once
// Tells which node of the floor was touched.
#include "engine/objects/Object.h"

class InputController : public Component {
 public:
  Vec2 LocalCusor;  // in the floor's units
  int node = -1;    // the touched one; -1 on the border between two
  FIELDS(InputController, LocalCusor, node)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnPressed(const Tap& tap) override;
};
