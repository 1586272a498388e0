/*
 * Runs one endless round while the car is shown: drive and shrink for three seconds, jump back to
 * the start, wait five.
 */
#include "game/level/Careffect.h"

#include "engine/base/Text.h"
#include "engine/time/Clock.h"

COMPONENT(Careffect, Component);

void Careffect::OnEnabled() { Run(MoveCar()); }

Sequence Careffect::MoveCar() {
  const float begin = _scaleBegin / 100, end = _scaleEnd / 100;
  _Objskeleton->Initialize();
  RtfCar->scale = {begin, begin};
  while (true) {
    co_await EndOfFrame();
    _Objskeleton->Play(Cat("car-", Random::Range(1, 4)), true);
    // Not awaited, so that it runs alongside the move.
    Tween::Scale(*RtfCar, end, 3).SetEase(Ease::Linear);
    co_await Tween::Move(*RtfCar, {endPoint, 0}, 3).SetEase(Ease::Linear);
    RtfCar->pos = startPonit;
    RtfCar->scale = {begin, begin};
    co_await Seconds(5);
  }
}
