/*
 * Plays a fading swing of the scale around the size stored when the component was enabled, and
 * puts that size back when it is disabled.
 */
#include "game/kitchen/ItemClickEffect.h"

#include <cmath>

COMPONENT(ItemClickEffect, Component);

void ItemClickEffect::OnDisabled() {
  tween_.Kill();
  object().scale = _localScale;
}

void ItemClickEffect::Punch(float part, float seconds, std::function<void()> callback) {
  if (!IsOn()) return;
  Tween::Kill(object());
  // A punch that is cut short would otherwise leave its size behind.
  object().scale = _localScale;
  const float grow = _localScale.x * part;  // of both sides
  tween_ = Tween::Count(object(), 0, 1, seconds,
                        [this, grow](float passed) {
                          // Out and back, each time less.
                          const float swing = std::sin(passed * 9.42f) * (1 - passed);
                          // 9.42 is about 3π: out, in, out. At a sixth of the time, a part of 0.1
                          // makes a scale of 1 about 1.083.
                          object().scale = _localScale + Vec2{grow, grow} * swing;
                        })
               .SetEase(Ease::Linear)
               .OnEnd(std::move(callback));
}
