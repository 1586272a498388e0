#pragma once
// Changes how its object is drawn with all below, while its place and where it takes taps stay.
#include "engine/objects/Object.h"

class Appearance : public Component {
 public:
  virtual Color Tint() const { return {}; }
  virtual float Zoom() const { return 1; }  // around the object's middle
};
