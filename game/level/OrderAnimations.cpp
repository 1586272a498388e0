/*
 * Runs the small scale animations of orders and finished dishes as sequences on the objects
 * themselves.
 */
#include "game/level/OrderAnimations.h"

#include <array>

#include "engine/time/Clock.h"
#include "game/ui/AudioManage.h"

COMPONENT(StatePopupAnimation, Component);
COMPONENT(DiskFoodAnim, Component);

void StatePopupAnimation::OnStarted() { AudioManage::Play(&AudioManage::PlayShowBubble); }

Sequence StatePopupAnimation::AnimBupbleCV() {
  constexpr float size = 1.3f;
  co_await Tween::Scale(object(), size, 0.2f);
  static constexpr std::array wobble = {1.08f, 1.f, 1.025f, 1.f};
  // Only the height wobbles around 1.3, first up to about 1.4; the width stays.
  for (float by : wobble) co_await Tween::Value(object(), object().scale.y, size * by, 0.08f);
}

void DiskFoodAnim::OnEnabled() {
  // Kept because hiding the dish may cut a bounce short; OnDisabled puts this size back.
  scaleDefaul_ = object().scale;
  Run(AnimDiskFood());
}

void DiskFoodAnim::OnDisabled() {
  Tween::Kill(object());
  object().scale = scaleDefaul_;
}

Sequence DiskFoodAnim::AnimDiskFood() {
  static constexpr std::array bounce = {1.06f, 0.99f, 1.025f, 1.f};
  while (object().ChildCount() == 3) {
    co_await Seconds(Random::Range(1.f, 2.8f));
    // The dish may have lost a part during the wait; with two left it must not bounce again.
    if (object().ChildCount() == 2) co_return;
    for (float by : bounce) co_await Tween::Scale(object(), scaleDefaul_ * by, 0.09f);
  }
}
