/*
 * Turns rows of numbers into tweens. Steps that follow each other are all started at once, each
 * with a delay that lets the earlier ones finish, so no step has to call the next. Both curved
 * flights go through Fly, which counts a part from 0 to 1 and asks a function for the world
 * position at that part. LoopAnimation keeps its tweens to be able to kill them, and begins its
 * next round from a delayed one.
 */
#include "game/ui/motion/Motion.h"

#include <algorithm>
#include <cmath>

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

float ScaleThrough(Object& object, const std::vector<ScaleStep>& steps, Ease ease) {
  float start = 0;
  for (const auto& [to, seconds] : steps) {
    Tween::Scale(object, to, seconds).SetEase(ease).Delay(start);
    // Steps of 0.2 and 0.3 seconds start at 0 and 0.2, and 0.5 is returned. No steps give 0.
    start += seconds;
  }
  return start;
}

void ScaleThrough(Object& object, Vec2 rest, const std::vector<float>& sizes, float each, Ease ease) {
  std::vector<ScaleStep> steps;
  for (float size : sizes) steps.emplace_back(rest * size, each);
  ScaleThrough(object, steps, ease);
}

void Swell(Object& icon, Ease ease) {
  Tween::Scale(icon, 1.5f, 0.3f).SetEase(ease);
  // The way up ends at 0.3, so the icon stays large for 0.2 seconds before it shrinks.
  Tween::Scale(icon, 1, 0.3f).SetEase(ease).Delay(0.5f);
}

void Bounce(Object& icon, float high) {
  Tween::Complete(icon);  // one that still runs brings it back to its place
  const float heights[] = {12, -3, 9, 0, 5, 1, 0};
  const float scales[] = {high, 0.9f, high - 0.05f, 0.95f, 1.02f, 0.99f, 1};
  const float rest = icon.pos.y, scale = icon.scale.y;
  for (int i = 0; i < 7; ++i) {
    const Ease ease = i == 1 || i == 6 ? Ease::OutQuad : Ease::Linear;
    // Step i starts at i * 0.1 and lasts 0.1, so the whole bounce takes 0.7 seconds. The last
    // entries, scale 1 and height 0, bring the icon back to the values read above.
    Motion{Motion::ScaleY, scale * scales[i], 0.1f * float(i), 0.1f, ease}.Play(icon);
    Motion{Motion::Y, rest + heights[i], 0.1f * float(i), 0.1f, ease}.Play(icon);
  }
  Motion{Motion::Turn, -3.08f, 0, 0.1f, Ease::Linear}.Play(icon);
  Motion{Motion::Turn, 0, 0.1f, 0.1f}.Play(icon);
}

namespace {
using Way = std::function<Vec2(float part)>;

void Fly(Object& mover, float seconds, const Way& way, std::function<void()> arrive) {
  Tween::Count(mover, 0, 1, seconds, [&mover, way](float part) { mover.SetWorldPos(way(part)); })
      .SetEase(Ease::Linear)
      .OnEnd(std::move(arrive));
}
}  // namespace

// The first 0.4 of the way take half of the time.
void MoveParabolDuration(Object& mover, Vec2 start, Vec2 end, float duration, std::function<void()> arrive) {
  const Vec2 way = end - start;
  // Start, end and center form a triangle of equal sides, as 0.8660254 is the height of one with
  // side 1. From (0, 0) to (2, 0) the center is (1, -1.73), and the arm of length 2 turns by 60
  // degrees, clockwise.
  const Vec2 center = start + way / 2 + Vec2{way.y, -way.x} * 0.8660254f;
  const Vec2 arm = start - center;
  auto arc = [=](float time) {
    // Both halves meet at 0.4 when time is 0.5, and the second reaches 1 when time is 1.
    float part = time < 0.5f ? time * 0.8f : time * 1.2f - 0.2f;
    float turn = -part * 1.0471976f, c = std::cos(turn), s = std::sin(turn);
    // From part 1 on, `end` itself is the answer, so that rounding in the turn leaves no gap.
    return part < 1 ? center + Vec2{arm.x * c - arm.y * s, arm.x * s + arm.y * c} : end;
  };
  Fly(mover, duration * 1.2f, arc, std::move(arrive));
}

void MoveObjectParabolNew(Object& mover, Vec2 start, Vec2 end, float speed, float height, bool disable,
                          const std::function<void()>& action) {
  auto arrive = [&mover, disable, action] {
    Ref<Object> flown = mover;  // the action may destroy it
    if (action) action();
    if (disable && flown) flown->SetActive(false);
  };
  // Without a way the length and so the time would be 0; the arrival is run at once, inside this
  // call.
  if (start == end) return arrive();
  const float across = std::abs(end.x - start.x);
  const float length = across > 0 ? across : std::abs(end.y - start.y);
  if (across == 0) height = 0;
  // 4 * part * (1 - part) is 0 at both ends and 1 halfway, so `height` is the rise at the middle.
  // 300 units sideways at speed 600 take half a second.
  auto parabola = [=](float part) { return Mix(start, end, part) + Vec2{0, 4 * height * part * (1 - part)}; };
  Fly(mover, length / speed, parabola, arrive);
}

void LoopAnimation::Begin() {
  const std::vector<Motion> cycle = Cycle();
  float length = 0;
  // A round lasts until its latest motion ends: one at 0 for 1 second and one at 0.5 for 0.8 give
  // 1.3.
  for (const Motion& motion : cycle) length = std::max(length, motion.at + motion.seconds);
  tweens_ = {Tween::Delayed(*this, length, [this] { Begin(); })};
  for (const Motion& motion : cycle) tweens_.push_back(motion.Play(object()));
}

void LoopAnimation::End() {
  // This includes the tween that would begin the next round. Scale and turn are reset below; a
  // position changed by X or Y motions stays as it is.
  for (const Tween& tween : tweens_) tween.Kill();
  object().scale = {1, 1};
  object().turn = {};
}
