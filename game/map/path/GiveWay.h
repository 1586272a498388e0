#pragma once
// Shrinks its object as the map carries it towards the buttons at the screen's sides, so that it never lies
// under one of them.
#include "engine/objects/Object.h"

class GiveWay : public Component {
 public:
  float above = 0;  // units by which what stands on the object is higher than it
  FIELDS(GiveWay, above)

  void OnLateFrame() override;
};
