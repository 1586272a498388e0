#pragma once
// More ways for buttons and characters to move when they are shown or tapped.
#include "engine/controls/Taps.h"
#include "engine/time/Tween.h"
#include "game/ui/motion/ClickHandlers.h"

// Gives way while it is pressed, and wobbles when it is let go.
class UIButtonHandle : public ScaleSteps {
 public:
  FIELDS(UIButtonHandle, ScaleButton, ScaleOriginButton)
  void ScaleButton();
  void ScaleOriginButton();
  void OnPressed(const Tap& tap) override;
  void OnReleased(const Tap& tap) override;
};

// Does both as soon as it is pressed.
class UIButtonClickHandle : public ScaleSteps {
 public:
  void OnPressed(const Tap& tap) override;
};

// Shakes like jelly as soon as it is pressed, from its full size.
class UIClickHandle1 : public ScaleSteps {
 public:
  void OnPressed(const Tap& tap) override;
};

// Breathes, to be tapped. Stands still while the game is paused.
class UIEffectButton : public Component {
 public:
  FIELDS(UIEffectButton, OnDestroyEffect)
  void OnDestroyEffect();
  void OnEnabled() override;
  void OnDisabled() override { OnDestroyEffect(); }

 private:
  Tween tween_;
};

// Someone who says something once, then stands idle.
class UICharacterHandle : public Component {
 public:
  void OnStarted() override;
  void OnFrame() override;
};
