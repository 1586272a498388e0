#pragma once
#include "engine/draw/Camera.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tween.h"

// How a popup's panel leaves: it swells for a moment, then shrinks while it fades.
inline Sequence ShrinkAway(Ref<Object> panel, float swell, Ease ease) {
  GroupAlpha& group = panel->Need<GroupAlpha>();
  Tween::Value(group, group.alpha = 0.35f, 0, 0.11f).SetEase(Ease::Linear);
  const Vec2 rest = panel->scale;
  co_await Tween::Scale(*panel, rest * swell, 0.04f).SetEase(ease);
  co_await Tween::Scale(*panel, rest * 0.7f, 0.15f).SetEase(ease);
}
