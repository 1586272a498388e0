/*
 * Lets a shown part run after `value` and writes it into the fill; a slider also turns taps into
 * values. A plain change of `value` is caught up with in OnFrame, while SetNow moves both at once.
 * Dragging goes through SetNow, so the knob does not lag behind the finger.
 */
#include "engine/controls/ProgressBar.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Image.h"
#include "engine/time/Clock.h"

COMPONENT(ProgressBar, Component);
COMPONENT(Slider, ProgressBar);

void ProgressBar::SetNow(float to) {
  value = shown_ = std::clamp(to, 0.f, 1.f);
  Show();
}

void ProgressBar::OnFrame() {
  if (shown_ == value) return;
  // Comes nearer by the same part of the way in each moment, and arrives in time.
  float part = seconds > 0 ? 1 - std::exp(-5 * Clock::RealDelta() / seconds) : 1;
  // The approach alone would never quite arrive, so the last 0.002 are jumped.
  shown_ = std::abs(value - shown_) < 0.002f ? value : Mix(shown_, value, part);
  Show();
}

void ProgressBar::Show() {
  if (!fill) return;
  float part = std::clamp(shown_, 0.f, 1.f);
  if (Image* image = fill->Get<Image>(); image && image->fill != FillKind::Whole) {
    image->fillAmount = part;
    return;
  }
  // With no size of its own, the fill's width comes from the anchors alone.
  fill->anchorMin.x = fill->pos.x = fill->size.x = 0;
  fill->anchorMax.x = part;
}

bool Slider::Covers(Vec2 point) const { return object().Bounds().Has(point); }

void Slider::Follow(const Tap& tap) {
  if (!interactable) return;
  Rect bounds = object().Bounds();
  float part = (tap.In(object()).x - bounds.min.x) / std::max(1.f, bounds.Size().x);
  part = std::clamp(part, 0.f, 1.f);
  // With 4 steps 0.6 becomes 0.5.
  if (steps > 0) part = std::round(part * float(steps)) / float(steps);
  if (part == value) return;
  SetNow(part);
  onChanged.Invoke();
}

void Slider::OnLayout() {
  if (knob) knob->anchorMin.x = knob->anchorMax.x = std::clamp(Shown(), 0.f, 1.f);
}
