#pragma once
// What shows, hides, places and animates objects.
#include <vector>

#include "engine/controls/Skeleton.h"
#include "game/level/FishTankControl.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/motion/SpineAnimations.h"

// A panel that pops in, and out when it is pressed.
class ClosePopup : public Component {
 public:
  FIELDS(ClosePopup, closePopup, ClosePopUpBtnClick, BtnClosePopUpBtnClick)

  void closePopup();
  void ClosePopUpBtnClick();     // goes at once
  void BtnClosePopUpBtnClick();  // what it stands in goes
  void OnEnabled() override;
  void OnPressed(const Tap& tap) override { closePopup(); }
  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
};

// Hides its object a while after it was shown.
class DisableObject : public Component {
 public:
  float Time = 0;  // seconds
  FIELDS(DisableObject, Time)

  void OnEnabled() override;
  void OnDisabled() override { StopTimers(); }
};

// The same for an effect that is over by then.
class StopEffect : public DisableObject {
 public:
  StopEffect() { Time = 1.1f; }
};

// Keeps its object on a grid of the world; a step of 0 leaves that axis free.
class AutoSnap : public Component {
 public:
  float snapValueX = 0, snapValueY = 0;
  FIELDS(AutoSnap, snapValueX, snapValueY)
  void OnFrame() override;
};

// A beam from its object, whose pivot is its left end, to a target.
class RotateToTarget : public Component {
 public:
  Ref<Object> m_Target;
  FIELDS(RotateToTarget, m_Target)
  void OnFixedStep() override;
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

// For scenes.
class StartAnimator : public Component {
 public:
  Ref<Animator> m_Animator;
  FIELDS(StartAnimator, m_Animator, OnPlayAnim, OnPlayAnimMore)
  void OnPlayAnim() { m_Animator->Trigger("isStart"); }
  void OnPlayAnimMore() { m_Animator->Trigger("isMore"); }
};

// A person on the map.
class CharMapAniamtion : public LoopAnimation {
  std::vector<Motion> Cycle() const override;
};

// Three fish, on ways that lie partly outside; no bubbles.
class FishControler : public FishTankControl {
 public:
  void OnEnabled() override;

 protected:
  const Leg& FindLeg(int fish, bool back) const override;
};
