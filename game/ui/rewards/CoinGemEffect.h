#pragma once
// The icon of a reward in a popup, which flies to its counter and is back in its place when it is shown
// again. Goes on while the game is paused.
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

class CoinGemEffect : public Component {
 public:
  Ref<Image> Icon;  // for FadEffect
  FIELDS(CoinGemEffect, Icon, OnClickEffect, FadEffect)

  void OnClickEffect(Ref<Object> target);  // then its popup closes

  // For the prizes of the wheel, see game/rewards/SpinWheelFlights.cpp.
  void JumpEffect(Object& point_1, Object* point_2);  // from the first point on to the second, if any
  void MoveWithSpeed(float speed, Object& target);    // in so many seconds
  void FadEffect(float y);                            // rises and fades
  void OnEnabled() override;

 private:
  Place rest_;
  Tween flight_, shrink_;

  void PutBack();
  void Land();      // and hides
  void SetZoome();  // shrinks and hides
};
