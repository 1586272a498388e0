#pragma once
// What objects do when they are shown, and when they go.
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

// Its image fills up when it is shown.
class CircleEffect : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween fill_;
};
