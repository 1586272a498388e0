/*
 * Shows a hand to players below level 7 of world 1, on the ShowHand event or when enabled while
 * the daily bonus is open. Both ways go through one delayed sequence; DestroyHand or disabling
 * hides the hand.
 */
#include "game/tutorial/HandController.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"

class DailyBonusController;

COMPONENT(HandController, Component);

namespace {
bool IsBeginner() { return GameData::OnGetLevel(1) < 7; }
}  // namespace

void HandController::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ShowHand, {this, &HandController::ShowHand});
  EventDispatcher::instance.AddListener(EventName::DestroyHand, {this, &HandController::DisableHand});
}

void HandController::OnDestroyed() {
  EventDispatcher::instance.RemoveListener(EventName::ShowHand, {this, &HandController::ShowHand});
  EventDispatcher::instance.RemoveListener(EventName::DestroyHand, {this, &HandController::DisableHand});
}

void HandController::OnEnabled() {
  if (UIController::IsOpen<DailyBonusController>() && IsBeginner()) Run(DelayShowTut(1.5f));
}

void HandController::ShowHand(const Payload& delay) {
  // The payload has to hold a float, the delay in seconds.
  if (TutorialManage::IsRunning() || !IsBeginner()) DisableHand();
  else Run(DelayShowTut(delay.As<float>()));
}

void HandController::DisableHand() {
  if (panel) panel->SetActive(false);
}

Sequence HandController::DelayShowTut(float time) {
  co_await Seconds(time);
  // A tutorial may have begun during the delay, so this is asked again here. ShowHandButton is
  // likewise read after the waits, not when the event came.
  co_await Until([] { return !TutorialManage::IsRunning(); });
  panel->SetActive(GameSetting::ShowHandButton);
}
