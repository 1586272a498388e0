#pragma once
// Small components that scenes put on buttons and markers of the maps.
#include "engine/time/Tween.h"

// Pulses, also while the game is paused.
class ZoomBtn : public Component {
 public:
  FIELDS(ZoomBtn, KillZoom)
  void KillZoom() { tween.Kill(); }
  void OnEnabled() override { Zoom(true); }
  void OnDisabled() override { KillZoom(); }

 private:
  Tween tween;
  void Zoom(bool in);
};

// Bobs above its parent's middle.
class CardMapEffect : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween tween;
};

ENUM(PACKASLATNAME, ButtonMap, IAPSprite, Upgrade)
