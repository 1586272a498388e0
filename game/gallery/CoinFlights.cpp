/*
 * Registers the coin emitters and moves single objects by tweens. DestroyObject and
 * BonusController remove their object when the tween ends.
 */
#include "game/gallery/CoinFlights.h"

#include "game/ui/motion/Motion.h"

COMPONENT(CoinsEffect1, CoinsEmitter);
COMPONENT(CoinsEffect2, CoinsEmitter);
COMPONENT(CoinsEffect3, CoinsEmitter);
COMPONENT(CoinsEffect4, CoinsEmitter);
COMPONENT(CoinsEffect6, CoinsEffect5);
COMPONENT(DestroyObject, Component);
COMPONENT(BonusController, Component);
COMPONENT(CoinEffects, Component);

void DestroyObject::OnStarted() {
  Tween::FollowPath(object(), path, 1).SetEase(Ease::InCirc).OnEnd([this] {
    // The target is optional; it swells at the moment the coin arrives.
    if (_target) Swell(*_target, Ease::OutExpo);
    object().Destroy();
  });
}

void BonusController::OnStarted() {
  Tween::MoveY(object(), object().pos.y + 50, 1.2f).OnEnd([this] { object().Destroy(); });
}

void CoinEffects::DestroyConis() {
  Tween::FollowPath(object(), "movecoins", 1);
  // Starts 0.25 seconds into the path and takes 0.75, so both tweens end together after 1 second.
  Tween::MoveX(object(), 0, 0.75f).SetEase(Ease::InCubic).Delay(0.25f);
}
