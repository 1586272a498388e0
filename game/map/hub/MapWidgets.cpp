/*
 * Moves map buttons and markers with tweens that run while their objects are enabled.
 */
#include "game/map/hub/MapWidgets.h"

COMPONENT(ZoomBtn, Component);
COMPONENT(CardMapEffect, Component);

void ZoomBtn::Zoom(bool in) {
  // Each end starts the opposite zoom, swinging between 1.1 and 0.95.
  tween = Tween::Scale(object(), in ? 1.1f : 0.95f, 0.5f).RealTime().OnEnd([this, in] { Zoom(!in); });
}

void CardMapEffect::OnEnabled() {
  tween = Tween::MoveY(object(), 10, 0.8f).SetEase(Ease::Linear).Loop(-1, true);
}

void CardMapEffect::OnDisabled() {
  // Killed first, or the tween could move the object off again.
  tween.Kill();
  object().SetLocalPos({});
}
