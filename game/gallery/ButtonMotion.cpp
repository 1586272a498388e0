/*
 * Moves buttons by scale and a character by its skeleton. The press and release handlers give Play
 * a list of steps, each a scale and its duration, while UIEffectButton runs a looping tween of its
 * own from enabling to disabling.
 */
#include "game/gallery/ButtonMotion.h"

#include "engine/controls/Skeleton.h"

COMPONENT(UIButtonHandle, ScaleSteps);
COMPONENT(UIButtonClickHandle, ScaleSteps);
COMPONENT(UIClickHandle1, ScaleSteps);
COMPONENT(UIEffectButton, Component);
COMPONENT(UICharacterHandle, Component);

void UIButtonHandle::OnPressed(const Tap&) { Play({{{0.7f, 0.7f}, 0.2f}}); }

void UIButtonHandle::OnReleased(const Tap&) {
  constexpr float t = 0.04f;
  // Back to full size in 0.15 seconds, then five steps of 0.04 for the wobble, 0.35 in all.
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

void UIClickHandle1::OnPressed(const Tap&) {
  Play({{{1.08f, 0.94f}, 0.1f}, {{1, 1.1f}, 0.1f}, {{1.08f, 0.94f}, 0.1f}, {{1, 1}, 0.1f}});
}

void UIEffectButton::OnEnabled() {
  tween_ = Tween::Scale(object(), 1.1f, 1).SetEase(Ease::InOutQuad).Loop(-1, true);
}

void UIEffectButton::OnDestroyEffect() {
  // The tween can stop anywhere between 1 and 1.1, so the scale is set back by hand; otherwise the
  // next OnEnabled would start from there.
  tween_.Kill();
  object().scale = {1, 1};
}

void UICharacterHandle::OnStarted() {
  Skeleton& character = object().Need<Skeleton>();
  // Looping must be off, because OnFrame waits for the speech to stop playing.
  character.loop = false;
  character.Initialize();
}

void UICharacterHandle::OnFrame() {
  Skeleton& character = object().Need<Skeleton>();
  // Once "idle" is current, later frames return here, so the switch happens once.
  if (character.Current() != "say" || character.IsPlaying()) return;
  character.animation = "idle";
  character.loop = true;
  character.Initialize();
}
