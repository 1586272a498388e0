#pragma once
// Behind a popup. While popups lie over each other, what is behind them all stays as dark as behind one.
#include "engine/draw/Camera.h"

class Veil : public GroupAlpha {
 public:
  void OnEnabled() override;
  void OnLayout() override;
  void OnDisabled() override;
};
