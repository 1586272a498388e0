#pragma once
// What plays the animations of skeletons, and what hears of them.
#include "engine/controls/Skeleton.h"

// Hears the events of a skeleton.
class AnimationTrigger : public Component {
 public:
  Ref<Skeleton> SpineAni;  // empty: the first one below
  FIELDS(AnimationTrigger, SpineAni)

  void OnStarted() override;
  virtual void HandleEvent(std::string_view event) {}
};

// Lets the rewards out of the reward box.
class AnimBoxTrigger : public AnimationTrigger {
 public:
  std::string CannonPaper;  // the event
  FIELDS(AnimBoxTrigger, CannonPaper)

  void HandleEvent(std::string_view event) override;
};

class ArrowAnimTrigger : public AnimationTrigger {
 public:
  std::string Complete;
  FIELDS(ArrowAnimTrigger, Complete)
};

class ArrowAnim : public Component {
 public:
  Ref<Skeleton> AnimArrow;
  FIELDS(ArrowAnim, AnimArrow, PlayAim)

  void OnCreated() override { AnimArrow->Initialize(); }
  void PlayAim();
};

class PlayAnimSpine : public Component {
 public:
  bool isLogo = false;  // plays a while after it is shown
  bool isLoop = false;  // plays again every five seconds
  FIELDS(PlayAnimSpine, isLogo, isLoop, PlayAnimLogo, PlayAnimLogoLoop)

  void PlayAnimLogo();
  void PlayAnimLogoLoop();
  void OnEnabled() override;
  void OnDisabled() override { StopTimers(); }
};

// A word of praise and a smile, which show for two seconds. The word is written into a label below its
// skeleton.
class PlayYummy : public Component {
 public:
  Ref<Skeleton> ObjSkeleton, ObjSmile;
  FIELDS(PlayYummy, ObjSkeleton, ObjSmile, PlayAnim)

  void PlayAnim();
};

// For scenes.
class StartAnimator : public Component {
 public:
  Ref<Animator> m_Animator;
  FIELDS(StartAnimator, m_Animator, OnPlayAnim, OnPlayAnimMore)
  void OnPlayAnim() { m_Animator->Trigger("isStart"); }
  void OnPlayAnimMore() { m_Animator->Trigger("isMore"); }
};
