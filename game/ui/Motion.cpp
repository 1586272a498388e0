/*
 * Turns described motions into tweens, either as one bounce or as a cycle that repeats. Play picks
 * the tween for the kind of motion, then adds its ease and delay. The loop starts the motions of
 * Cycle together with a timer that calls Begin again, and End stops them all and resets scale and
 * turn.
 */
#include "game/ui/Motion.h"

#include <algorithm>

COMPONENT(LoopAnimation, Component);

Tween Motion::Play(Object& object) const {
  auto tween = [&] {
    switch (what) {
      case Scale:
        return Tween::Scale(object, to, seconds);
      case ScaleX:
        return Tween::Value(object, object.scale.x, to, seconds);
      case ScaleY:
        return Tween::Value(object, object.scale.y, to, seconds);
      case X:
        return Tween::MoveX(object, to, seconds);
      case Y:
        return Tween::MoveY(object, to, seconds);
      case Turn:
        return Tween::Turn(object, to, seconds);
    }
    return Tween();
  }();
  return tween.SetEase(ease).Delay(at);
}

void Bounce(Object& icon, float high) {
  Tween::Complete(icon);  // one that still runs brings it back to its place
  // Step i starts at 0.1 * i seconds and lasts 0.1: step 2 reaches rest + 9 at 0.3 seconds. The
  // last entries, 0 and 1, lead back to the starting place and size.
  const float heights[] = {12, -3, 9, 0, 5, 1, 0};
  const float scales[] = {high, 0.9f, high - 0.05f, 0.95f, 1.02f, 0.99f, 1};
  const float rest = icon.pos.y, scale = icon.scale.y;
  for (int i = 0; i < 7; ++i) {
    const Ease ease = i == 1 || i == 6 ? Ease::OutQuad : Ease::Linear;
    Motion{Motion::ScaleY, scale * scales[i], 0.1f * float(i), 0.1f, ease}.Play(icon);
    Motion{Motion::Y, rest + heights[i], 0.1f * float(i), 0.1f, ease}.Play(icon);
  }
  Motion{Motion::Turn, -3.08f, 0, 0.1f, Ease::Linear}.Play(icon);
  Motion{Motion::Turn, 0, 0.1f, 0.1f}.Play(icon);
}

void LoopAnimation::Begin() {
  const std::vector<Motion> cycle = Cycle();
  float length = 0;
  // Motions at 0 for 0.5 seconds and at 0.4 for 0.3 give a cycle of 0.7 seconds.
  for (const Motion& motion : cycle) length = std::max(length, motion.at + motion.seconds);
  tweens_ = {Tween::Delayed(*this, length, [this] { Begin(); })};
  for (const Motion& motion : cycle) tweens_.push_back(motion.Play(object()));
}

void LoopAnimation::End() {
  for (const Tween& tween : tweens_) tween.Kill();
  object().scale = {1, 1};
  object().turn = {};
}
