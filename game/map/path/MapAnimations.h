#pragma once
// What lives on the map. Everything begins when it is shown and ends when it is hidden.
#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

// Drifts from place to place and says that more levels are to come. Shown once all levels of a world are won.
class AnimComingSoon : public Component {
 public:
  Vec2 StartPos;
  std::vector<Vec2> posrandom;
  float timeFly = 15;  // seconds from one place to the next
  Ref<Button> btnCom;
  FIELDS(AnimComingSoon, StartPos, posrandom, timeFly, btnCom, ClickbtnCom)

  void ClickbtnCom();
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Vec2 poswhenOff_;  // where it goes on
  void ChangeActive();
  void Anim();
};

// The chef, who waits and looks around by turns.
class MCMap : public Component {
 public:
  void OnEnabled() override;

 private:
  Sequence Pose();
};

// A swan that swims to and fro.
class thiennga : public Component {
 public:
  void OnCreated() override { defaulX_ = object().pos.x; }
  void OnEnabled() override { Run(Swim()); }
  void OnDisabled() override;

 private:
  float defaulX_ = 0;
  Sequence Swim();
};

// A fish that jumps out of the water,
class AnimFishFly : public Component {
 public:
  Ref<Image> objFish;
  Ref<Object> objEffect;  // the splash
  FIELDS(AnimFishFly, objFish, objEffect)
  void OnEnabled() override;
  void OnDisabled() override;
};

// and three of them, by turns in two places.
class AnimFishFlyController : public Component {
 public:
  Ref<Object> objFishPfrefab, fish1, fish2, fish3;
  Vec2 vec1{20, 10}, vec2{120, 25};
  FIELDS(AnimFishFlyController, objFishPfrefab, fish1, fish2, fish3, vec1, vec2)
  void OnEnabled() override { Run(InitAnim()); }

 private:
  int ran_ = 0;  // which place comes next
  Sequence InitAnim();
};

// Flies once along a path of the scene: number 1 at once along "Fly1", others along "Fly2" in a level, later.
class ButterflyEffect : public Component {
 public:
  int ID = 1;
  FIELDS(ButterflyEffect, ID)
  void OnStarted() override;

 private:
  void Fly(std::string_view path);
};

// A tap on its collider takes away the hands that point at the map's tabs.
class DisableHand : public Component {
 public:
  void OnPressed(const Tap& tap) override;
};
