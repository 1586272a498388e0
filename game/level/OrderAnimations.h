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

// A check mark that pops up and vanishes,
class CheckAnim : public Component {
 public:
  void OnEnabled() override { Run(AnimDiskFood()); }
  void OnDisabled() override { Tween::Kill(object()); }

 private:
  Sequence AnimDiskFood();
};

// and another one.
class AnimFoodBarWait1 : public Component {
 public:
  void OnEnabled() override { Run(RunDotween()); }
  void OnDisabled() override;

 private:
  Sequence RunDotween();
};

// Hops to its target and is gone.
class MoveOrder : public Component {
 public:
  Ref<Object> _target;
  int idFood = 0;
  FIELDS(MoveOrder, _target, idFood)
  void OnStarted() override;
};
