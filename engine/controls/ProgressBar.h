#pragma once
// How much there is of something, from 0 to 1.
#include "engine/objects/Event.h"

class ProgressBar : public Component {
 public:
  float value = 0;
  float seconds = 0;  // real time in which it follows a new value
  Ref<Object> fill;   // shows that part of its image, or of its parent's width if the image has no fill
  FIELDS(ProgressBar, value, seconds, fill, SetNow)

  void SetNow(float to);  // without moving there
  float Shown() const { return shown_; }
  void OnEnabled() override { SetNow(value); }
  void OnFrame() override;

 private:
  float shown_ = 0;
  void Show();
};

// A bar with a knob.
class Slider : public ProgressBar {
 public:
  bool interactable = true;
  int steps = 0;  // 0: any value
  Ref<Object> knob;
  Event onChanged;
  FIELDS(Slider, interactable, steps, knob, onChanged)

  bool Covers(Vec2 point) const override;
  void OnPressed(const Tap& tap) override { Follow(tap); }
  void OnDragged(const Tap& tap) override { Follow(tap); }
  void OnLayout() override;

 private:
  void Follow(const Tap& tap);
};
