#pragma once
// Small things that move by themselves in a kitchen and in front of it.
#include <string>
#include <vector>

#include "engine/time/Tween.h"

// The bounce with which something new appears.
class UIEffectItem : public Component {
 public:
  FIELDS(UIEffectItem, PlayEffect, OnPlayEffectUpgrade)
  void PlayEffect() { Bounce({1, 1}); }
  void OnPlayEffectUpgrade() { Bounce(_localScale); }
  void OnEnabled() override { _localScale = object().scale; }
  void OnDisabled() override { object().scale = _localScale; }

 private:
  Vec2 _localScale{1, 1};
  void Bounce(Vec2 scale);
};

// The doors of the donut shop. Customers open them on their way.
class DoorEffect : public Component {
 public:
  static inline Ref<DoorEffect> Intance;
  Ref<Object> DoorRight, DoorLeft;
  FIELDS(DoorEffect, DoorRight, DoorLeft, InitDoor)

  void InitDoor(int nextpos);  // the node of the floor to which somebody walks
  void OnStarted() override;

 private:
  static void Swing(Object& door, float degrees);
};

// A passer-by: walks across the street each time it is shown.
class CusAI : public Component {
 public:
  Ref<Object> targetBegin, targetEnd;
  float timeWalk = 15;  // seconds
  int spawnIndex = 0;   // 1: walks back
  FIELDS(CusAI, targetBegin, targetEnd, timeWalk, spawnIndex)
  void OnEnabled() override;

 private:
  Sequence Walk();
};

// A car that drives past the shop, now from one side, now from the other.
class CarDonut : public Component {
 public:
  std::vector<Ref<Object>> wheels;
  std::vector<std::string> sprites;  // a new one each time
  float timeRotion = 9;              // seconds of one crossing
  Vec2 PosLeft{-1000, 295}, PosRight{1000, 295}, localscale{1, 1};
  int speedWheel = 35;
  FIELDS(CarDonut, wheels, sprites, timeRotion, PosLeft, PosRight, localscale, speedWheel)
  void OnCreated() override;
  void OnFrame() override;

 private:
  float x = 0;  // the angle of the wheels
  void Drive();
};

ENUM(Foodstye, MEAT, HOTDOG, FISH, LOBSTER, BITET, CHICKEN)
