#pragma once
// Small things that give a single object its movement. They begin when it is shown and end when it is hidden.
#include "engine/controls/Skeleton.h"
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

// A beam from its object, whose pivot is its left end, to a target.
class RotateToTarget : public Component {
 public:
  Ref<Object> m_Target;
  FIELDS(RotateToTarget, m_Target)
  void OnFixedStep() override;
};

// For scenes.
class StartAnimator : public Component {
 public:
  Ref<Animator> m_Animator;
  FIELDS(StartAnimator, m_Animator, OnPlayAnim, OnPlayAnimMore)
  void OnPlayAnim() { m_Animator->Trigger("isStart"); }
  void OnPlayAnimMore() { m_Animator->Trigger("isMore"); }
};

// Hides an effect once it is over.
class StopEffect : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { StopTimers(); }
};

// Falls on in the next scene.
class snow : public Component {
 public:
  void OnStarted() override { object().Survive(); }
};
