#pragma once
// What templates put beside a button or another thing that is tapped, to give it life. All run on real time,
// so that buttons also give way while the game is paused.
#include "engine/controls/Taps.h"
#include "engine/time/Tween.h"

// Changes the size of its object in steps. A new series takes the place of the one before. Hidden on its way,
// the object is as large as ever when it comes back.
class ScaleSteps : public Component {
 public:
  void OnDisabled() override;

 protected:
  Vec2 rest_{1, 1};
  struct Step {
    Vec2 scale;
    float seconds;
  };
  void Play(const std::vector<Step>& steps);

 private:
  std::vector<Tween> tweens_;
};

// Shakes like jelly after a tap, at whatever size it has at rest.
class UIClickHandle : public ScaleSteps {
 public:
  void OnEnabled() override { rest_ = object().scale; }
  void OnClicked(const Tap& tap) override;
};

// Pops in once.
class UIBubbleHandle : public Component {
 public:
  float timeTween = 0.6f;  // seconds
  FIELDS(UIBubbleHandle, timeTween)
  void OnStarted() override;
};
