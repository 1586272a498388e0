#pragma once
// What objects do when they are shown, and when they go.
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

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

// Its image fills up when it is shown.
class CircleEffect : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween fill_;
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
