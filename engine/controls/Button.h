#pragma once
// Gives way while it is pressed, and calls what hangs on it.
#include "engine/controls/Control.h"

class Button : public Control {
 public:
  Event onClick, onPressed, onReleased;
  std::string sound;  // a clip, played at a click
  FIELDS(Button, onClick, onPressed, onReleased, sound)

  void Click();  // as a finger would
  float Zoom() const override;
  void OnPressed(const Tap& tap) override;
  void OnReleased(const Tap& tap) override;
  void OnClicked(const Tap& tap) override { Click(); }
  void OnDisabled() override { down_ = false; }

 private:
  bool down_ = false;
  double changed_ = -1;  // real time of the last press or release
};

// A button that stays on or off. Below an object with a ToggleGroup one at a time is on.
class Toggle : public Button {
 public:
  bool isOn = false;
  Ref<Object> mark, offMark;  // shown while it is on, and while it is off
  Event onChanged;
  FIELDS(Toggle, isOn, mark, offMark, onChanged, Set)

  void Set(bool on);
  void OnClicked(const Tap& tap) override;
  void OnEnabled() override { ShowMarks(); }
  void OnLayout() override { ShowMarks(); }

 private:
  void ShowMarks();
};

class ToggleGroup : public Component {
 public:
  bool canBeEmpty = false;  // a tap on the one that is on turns it off
  FIELDS(ToggleGroup, canBeEmpty)
};
