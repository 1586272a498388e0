#pragma once
// What draws the eye to icons and buttons.
#include "engine/draw/Image.h"
#include "game/ui/motion/Motion.h"

class EffectClock : public LoopAnimation {
  std::vector<Motion> Cycle() const override;
};

class EffectGift : public LoopAnimation {
  std::vector<Motion> Cycle() const override;
};

class AnimBoostGP : public LoopAnimation {
  std::vector<Motion> Cycle() const override;
};

// A button that breathes.
class AnimationButtonScale : public LoopAnimation {
 public:
  bool Gift = false;  // larger
  FIELDS(AnimationButtonScale, Gift)

 private:
  std::vector<Motion> Cycle() const override;
};

// A bubble that hops every few seconds, over six places.
class AnimbubbleFree : public LoopAnimation {
 public:
  std::vector<Vec2> lstPointEffect, lstScaleEffect;
  Ref<Image> imgcoin;  // shows the world's coin
  FIELDS(AnimbubbleFree, lstPointEffect, lstScaleEffect, imgcoin)

  void OnEnabled() override;

 private:
  std::vector<Motion> Cycle() const override;
};

// A button of the map.
class AnimationsMapButon : public Component {
 public:
  FIELDS(AnimationsMapButon, callAnimations)

  void callAnimations();
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween loop_, tween_;
};

// Drifts around the place where its owner started it, also while it is hidden.
class AnimFly : public Component {
 public:
  std::vector<Vec2> posrandom;
  float timeFly = 15;  // seconds from one point to the next
  FIELDS(AnimFly, posrandom, timeFly, SetPosRanDom, Anim)

  void SetPosRanDom();
  void Anim();

 private:
  Tween tween_;
};
