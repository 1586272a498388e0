#include "game/ui/motion/ClickHandlers.h"

#include "engine/controls/Skeleton.h"

COMPONENT(ScaleSteps, Component);
COMPONENT(UIButtonHandle, ScaleSteps);
COMPONENT(UIButtonClickHandle, ScaleSteps);
COMPONENT(UIClickHandle, ScaleSteps);
COMPONENT(UIClickHandle1, ScaleSteps);
COMPONENT(UIBubbleHandle, Component);
COMPONENT(UIEffectButton, Component);
COMPONENT(UICharacterHandle, Component);

void ScaleSteps::Play(const std::vector<Step>& steps) {
  for (const Tween& tween : tweens_) tween.Kill();
  tweens_.clear();
  float start = 0;
  for (const Step& step : steps) {
    tweens_.push_back(Tween::Scale(object(), step.scale, step.seconds).RealTime().Delay(start));
    start += step.seconds;
  }
}

void ScaleSteps::OnDisabled() {
  if (tweens_.empty()) return;
  Play({});
  object().scale = rest_;
}

void UIButtonHandle::OnPressed(const Tap&) { Play({{{0.7f, 0.7f}, 0.2f}}); }

void UIButtonHandle::OnReleased(const Tap&) {
  constexpr float t = 0.04f;
  Play({{{1, 1}, 0.15f},
        {{1.01f, 1.01f}, t},
        {{0.98f, 0.98f}, t},
        {{1.01f, 1.01f}, t},
        {{0.98f, 0.98f}, t},
        {{1, 1}, t}});
}

void UIButtonHandle::ScaleButton() { Play({{{0.92f, 0.92f}, 0.3f}}); }

void UIButtonHandle::ScaleOriginButton() {
  Play({});
  Tween::Scale(object(), 1, 0.3f).RealTime().SetEase(Ease::OutBack);
}

void UIButtonClickHandle::OnPressed(const Tap&) {
  constexpr float t = 0.03f;
  Play({{{0.7f, 0.7f}, 0.15f},
        {{1, 1}, 0.15f},
        {{1.01f, 1.01f}, t},
        {{0.98f, 0.98f}, t},
        {{1.01f, 1.01f}, t},
        {{0.98f, 0.98f}, t},
        {{1, 1}, t}});
}

void UIClickHandle::OnClicked(const Tap&) {
  if (rest_.x == 0) rest_ = object().scale;  // it was still to pop in
  const Vec2 flat = rest_ * Vec2{1.08f, 0.94f};
  Play({{flat, 0.1f}, {rest_ * Vec2{1, 1.1f}, 0.1f}, {flat, 0.1f}, {rest_, 0.1f}});
}

void UIClickHandle1::OnPressed(const Tap&) {
  Play({{{1.08f, 0.94f}, 0.1f}, {{1, 1.1f}, 0.1f}, {{1.08f, 0.94f}, 0.1f}, {{1, 1}, 0.1f}});
}

void UIBubbleHandle::OnStarted() {
  object().scale = {};
  Tween::Scale(object(), 1, timeTween).RealTime().SetEase(Ease::OutBack);
}

void UIEffectButton::OnEnabled() {
  tween_ = Tween::Scale(object(), 1.1f, 1).SetEase(Ease::InOutQuad).Loop(-1, true);
}

void UIEffectButton::OnDestroyEffect() {
  tween_.Kill();
  object().scale = {1, 1};
}

void UICharacterHandle::OnStarted() {
  Skeleton& character = object().Need<Skeleton>();
  character.loop = false;
  character.Initialize();
}

void UICharacterHandle::OnFrame() {
  Skeleton& character = object().Need<Skeleton>();
  if (character.Current() != "say" || character.IsPlaying()) return;
  character.animation = "idle";
  character.loop = true;
  character.Initialize();
}
