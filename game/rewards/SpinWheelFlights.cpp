// How the prizes of the wheel leave it.
#include "game/rewards/SpinWheel.h"
#include "game/ui/rewards/CoinGemEffect.h"

// Without a second point the picture jumps to the first, and its landing lets the counters catch
// up and closes the result. With one, it moves to the first point, then jumps to the second, and
// leaves the wheel alone.
void CoinGemEffect::JumpEffect(Object& point_1, Object* point_2) {
  if (!point_2) {
    SetZoome();
    flight_ =
        Tween::Jump(object(), point_1.WorldPos(), 2.5f, 1, 1).SetEase(Ease::OutQuad).RealTime().OnEnd([this] {
          Land();
          if (SpinWheel::Instance) SpinWheel::Instance->HidenBoot();
        });
    return;
  }
  flight_ = Tween::MoveWorld(object(), point_1.WorldPos(), 1).RealTime().OnEnd([this, to = Ref(*point_2)] {
    // The target may have vanished during the first leg; the flight then ends where it is.
    if (!to) return Land();
    SetZoome();
    flight_ =
        Tween::Jump(object(), to->WorldPos(), 0.5f, 1, 1).SetEase(Ease::OutQuad).RealTime().OnEnd([this] {
          Land();
        });
  });
}

void CoinGemEffect::MoveWithSpeed(float speed, Object& target) {
  SetZoome();
  flight_ = Tween::MoveWorld(object(), target.WorldPos(), speed).RealTime().OnEnd([this] {
    Land();
    if (SpinWheel::Instance) SpinWheel::Instance->HidenHead();
  });
}

void CoinGemEffect::FadEffect(float y) {
  Tween rise = Tween::MoveY(object(), y, 0.5f).RealTime();
  if (!Icon) return;
  shrink_ = rise;
  // The landing hangs on the fade, which at 0.75 outlasts the rise at 0.5.
  flight_ = Tween::Value(*Icon, Icon->color.a, 0, 0.75f).RealTime().OnEnd([this] {
    Land();
    if (SpinWheel::Instance) SpinWheel::Instance->HidenHead();
  });
}
