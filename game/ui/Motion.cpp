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

void LoopAnimation::Begin() {
  const std::vector<Motion> cycle = Cycle();
  float length = 0;
  for (const Motion& motion : cycle) length = std::max(length, motion.at + motion.seconds);
  tweens_ = {Tween::Delayed(*this, length, [this] { Begin(); })};
  for (const Motion& motion : cycle) tweens_.push_back(motion.Play(object()));
}

void LoopAnimation::End() {
  for (const Tween& tween : tweens_) tween.Kill();
  object().scale = {1, 1};
  object().turn = {};
}
