/*
 * Animates the scale of tapped things. ScaleSteps queues tweens by delay and puts the size at rest
 * back when hidden; UIClickHandle feeds it the jelly steps, and UIBubbleHandle runs a single tween
 * of its own.
 */
#include "game/ui/motion/ClickHandlers.h"

COMPONENT(ScaleSteps, Component);
COMPONENT(UIClickHandle, ScaleSteps);
COMPONENT(UIBubbleHandle, Component);

void ScaleSteps::Play(const std::vector<Step>& steps) {
  for (const Tween& tween : tweens_) tween.Kill();
  tweens_.clear();
  float start = 0;
  for (const Step& step : steps) {
    // All tweens are made at once and wait for their turn: four steps of 0.1 seconds start at 0,
    // 0.1, 0.2 and 0.3.
    tweens_.push_back(Tween::Scale(object(), step.scale, step.seconds).RealTime().Delay(start));
    start += step.seconds;
  }
}

void ScaleSteps::OnDisabled() {
  if (tweens_.empty()) return;
  Play({});
  object().scale = rest_;
}

void UIClickHandle::OnClicked(const Tap&) {
  if (rest_.x == 0) rest_ = object().scale;  // it was still to pop in
  // Counted from `rest_`, not from the present scale, so quick taps do not add up.
  const Vec2 flat = rest_ * Vec2{1.08f, 0.94f};
  Play({{flat, 0.1f}, {rest_ * Vec2{1, 1.1f}, 0.1f}, {flat, 0.1f}, {rest_, 0.1f}});
}

void UIBubbleHandle::OnStarted() {
  object().scale = {};
  Tween::Scale(object(), 1, timeTween).RealTime().SetEase(Ease::OutBack);
}
