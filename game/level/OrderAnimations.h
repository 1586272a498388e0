#pragma once
// How what customers order, and what they get, moves. Everything begins when it is shown and ends when it is
// hidden.
#include "engine/time/Tween.h"

// Pops in what a customer orders.
class StatePopupAnimation : public Component {
 public:
  void OnCreated() override { object().scale = {}; }
  void OnEnabled() override { Run(AnimBupbleCV()); }
  void OnStarted() override;
  void OnDisabled() override { Tween::Kill(object()); }

 private:
  Sequence AnimBupbleCV();
};

// A finished dish, which has three parts, bounces now and then.
class DiskFoodAnim : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Vec2 scaleDefaul_{1, 1};
  Sequence AnimDiskFood();
};
