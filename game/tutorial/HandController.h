#pragma once
// Beckons a beginner to the button that comes next, unless a tutorial speaks.
#include "engine/objects/Object.h"
#include "game/core/EventDispatcher.h"

class HandController : public Component {
 public:
  Ref<Object> panel;  // the hand
  FIELDS(HandController, panel)

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { DisableHand(); }
  void OnDestroyed() override;

 private:
  void ShowHand(const Payload& delay);
  void DisableHand();
  Sequence DelayShowTut(float time);
};
