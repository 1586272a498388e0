/*
 * Turns presses, releases and clicks into events, a zoom and an on or off state. A press or
 * release just stamps the time in changed_, and Zoom works out the scale from that stamp when
 * asked. A tap on a toggle goes through Set first and then through Click, so onChanged comes
 * before onClick.
 */
#include "engine/controls/Button.h"

#include "engine/controls/Taps.h"
#include "engine/objects/Stage.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

COMPONENT(Control, Appearance);
COMPONENT(Button, Control);
COMPONENT(Toggle, Button);
COMPONENT(ToggleGroup, Component);

float Button::Zoom() const {
  constexpr float pressedZoom = 0.93f, pressTime = 0.06f, releaseTime = 0.2f;
  // Negative until the first press. After that, 0.03 s into a press of 0.06 s gives a part of 0.5.
  if (changed_ < 0) return 1;
  float part = float(Clock::Real() - changed_) / (down_ ? pressTime : releaseTime);
  part = Eased(down_ ? Ease::OutQuad : Ease::OutBack, std::min(part, 1.f));
  return down_ ? Mix(1, pressedZoom, part) : Mix(pressedZoom, 1, part);
}

void Button::OnPressed(const Tap& tap) {
  if (!interactable) return;
  down_ = true;
  changed_ = Clock::Real();
  onPressed.Invoke();
}

void Button::OnReleased(const Tap& tap) {
  // Asks down_, not interactable, so a button switched off while held still comes back up.
  if (!down_) return;
  down_ = false;
  changed_ = Clock::Real();
  onReleased.Invoke();
}

void Button::Click() {
  if (!interactable) return;
  if (!sound.empty()) {
    // Its own object may be gone before the clip has ended.
    static Ref<AudioSource> source;
    if (!source) source = Object::Create("ButtonSounds", &Stage::Survivors()).Add<AudioSource>();
    source->PlayOneShot(sound);
  }
  onClick.Invoke();
}

void Toggle::OnClicked(const Tap& tap) {
  if (!interactable) return;
  ToggleGroup* group = object().GetAbove<ToggleGroup>();
  // In a group that can't be empty, a tap on the toggle that is on changes nothing but still
  // clicks.
  if (!isOn || !group || group->canBeEmpty) Set(!isOn);
  Click();
}

void Toggle::Set(bool on) {
  if (isOn == on) return;
  // Set before the others go off. They get false, which never reaches for the group again, so the
  // calls end there.
  isOn = on;
  if (ToggleGroup* group = object().GetAbove<ToggleGroup>(); on && group)
    for (Toggle* other : group->object().AllBelow<Toggle>())
      if (other != this) other->Set(false);
  ShowMarks();
  onChanged.Invoke();
}

void Toggle::ShowMarks() {
  if (mark) mark->SetActive(isOn);
  if (offMark) offMark->SetActive(!isOn);
}
