/*
 * Moves small scenery by tweens. What appears bounces, a door swings when InitDoor gets one of two
 * nodes, and passers-by and the car pick a side at random. Passers-by set out again whenever they
 * are enabled, the car by a repeating timer.
 */
#include "game/kitchen/KitchenEffects.h"

#include "engine/time/Clock.h"
#include "game/ui/motion/Motion.h"

COMPONENT(UIEffectItem, Component);
COMPONENT(DoorEffect, Component);
COMPONENT(CusAI, Component);
COMPONENT(CarDonut, Component);

// Squash, stretch, squash, then back to `scale`, in steps of 0.1 seconds that the delays put in a
// row: 0.4 seconds in all. The resting height is read before any tween changes it.
void UIEffectItem::Bounce(Vec2 scale) {
  constexpr float step = 0.1f;
  const float y = object().pos.y;
  Tween::Scale(object(), scale * Vec2{1.1f, 0.95f}, step);
  Tween::MoveY(object(), y + 5, step).Delay(step);
  Tween::MoveY(object(), y, step).Delay(2 * step);
  Tween::Scale(object(), scale * Vec2{1, 1.2f}, step).Delay(step);
  Tween::Scale(object(), scale * Vec2{1.1f, 0.95f}, step).Delay(2 * step);
  Tween::Scale(object(), scale, step).Delay(3 * step);
}

void DoorEffect::OnStarted() {
  if (!Intance) Intance = this;
}

void DoorEffect::InitDoor(int nextpos) {
  if (nextpos == 243) Swing(*DoorLeft, -180);
  if (nextpos == 232) Swing(*DoorRight, 180);
}

void DoorEffect::Swing(Object& door, float degrees) {
  constexpr float seconds = 0.37f, open = 1;
  // Ends a swing that still runs, so the new one starts from the present angle. The door is shut
  // again after 0.37 + 1 + 0.37 = 1.74 seconds.
  Tween::Kill(door);
  Tween::Value(door, door.turn.y, degrees, seconds).SetEase(Ease::Linear);
  Tween::Value(door, door.turn.y, 0, seconds).SetEase(Ease::Linear).Delay(seconds + open);
}

void CusAI::OnEnabled() {
  spawnIndex = Random::Range(0, 2);
  timeWalk = float(Random::Range(15, 20));
  object().turn = {0, spawnIndex ? 180.f : 0.f, 0};
  object().SetWorldPos((spawnIndex ? targetEnd : targetBegin)->WorldPos());
  Run(Walk());
}

Sequence CusAI::Walk() {
  co_await Seconds(0.5);
  const Vec2 goal = (spawnIndex ? targetBegin : targetEnd)->WorldPos();
  co_await Tween::MoveWorld(object(), goal, timeWalk).SetEase(Ease::Linear);
  object().SetActive(false);
}

void CarDonut::OnCreated() {
  Drive();
  // With a crossing of 9 seconds this makes 14, so each drive is over 5 seconds before the next
  // one places the car again.
  Every("Drive", timeRotion + 5, timeRotion + 5, [this] { Drive(); });
}

void CarDonut::Drive() {
  const bool fromRight = Random::Range(0, 2) == 1;
  object().SetLocalPos(fromRight ? PosRight : PosLeft);
  object().scale = localscale * Vec2{fromRight ? -1.f : 1.f, 1};
  if (Image* picture = object().Get<Image>(); picture && !sprites.empty())
    picture->SetSprite(sprites[Random::Range(0, int(sprites.size()))]);
  Tween::MoveLocal(object(), fromRight ? PosLeft : PosRight, timeRotion).SetEase(Ease::Linear);
}

void CarDonut::OnFrame() {
  x -= Clock::Delta() * timeRotion * float(speedWheel);
  for (const Ref<Object>& wheel : wheels) wheel->turn = {0, 0, x};
}
