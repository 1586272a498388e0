#pragma once
// Behind a popup. While popups lie over each other, only the dark of the last one to come shows.
#include "engine/draw/Camera.h"

class Veil : public GroupAlpha {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
