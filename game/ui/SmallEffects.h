#pragma once
// Small things that objects do by themselves.
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

// Flies once along a path of the scene: number 1 at once along "Fly1", others along "Fly2" in a level, later.
class ButterflyEffect : public Component {
 public:
  int ID = 1;
  FIELDS(ButterflyEffect, ID)
  void OnStarted() override;

 private:
  void Fly(std::string_view path);
};

// Its image fills up when it is shown.
class CircleEffect : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween fill_;
};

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

// A tap on its collider takes away the hands that point at the map's tabs.
class DisableHand : public Component {
 public:
  void OnPressed(const Tap& tap) override;
};

// Keeps its object on a grid of the world; a step of 0 leaves that axis free.
class AutoSnap : public Component {
 public:
  float snapValueX = 0, snapValueY = 0;
  FIELDS(AutoSnap, snapValueX, snapValueY)
  void OnFrame() override;
};

// Hops to its target and is gone.
class MoveOrder : public Component {
 public:
  Ref<Object> _target;
  int idFood = 0;
  FIELDS(MoveOrder, _target, idFood)
  void OnStarted() override;
};
