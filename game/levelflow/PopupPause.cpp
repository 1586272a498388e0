/*
 * Runs two prompts around leaving a level. One comes from the pause and is answered by btnYes or
 * btnNo; the other follows a loss, offers a life for gems and is answered by btnYesLost or
 * btnNoLost. ShowWarning fills the texts before either is answered. Answers that lead to the map
 * keep the popup up briefly through HideComplete, the others hide it at once.
 */
#include "game/levelflow/PopupPause.h"

#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/levelflow/GameLost.h"
#include "game/levelflow/LostLevel.h"
#include "game/levelflow/PauseGameControll.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(PopupPause, PopupBase);

void PopupPause::OnEnabled() {
  Instance = this;
  if (!animHeart) return;
  animHeart->Initialize();
  animHeart->Play("active");
  // The timer belongs to this showing: OnDisabled stops it, so closing within 1.6 seconds leaves
  // no late switch to "idle".
  After("idle", 1.6f, [this] { animHeart->Play("idle", true); });
}

void PopupPause::OnDisabled() {
  StopTimers();
  // Both prompts share Instance, so one that closes must not clear it after the other has taken
  // it.
  if (Instance == this) Instance = nullptr;
}

void PopupPause::ShowWarning() {
  Click();
  if (txtWords) txtWords->SetTerm(GameSetting::CheckImmortalHeart() ? "Pause/LeaveFree" : "Pause/LeaveWords");
  if (txtPrice) txtPrice->SetText(Cat("<sprite=gem> ", GameSetting::priceBuyHeart));
  if (GameSetting::IsBonusLevel) return txtLevel->SetTerm("Levsreen13");
  txtLevel->SetTerm("Level1", {{"", GameSetting::LevelName()}});
}

// It goes once the cover hides it.
Sequence PopupPause::HideComplete() {
  co_await RealSeconds(0.5);
  object().SetActive(false);
}

void PopupPause::btnYes() {
  if (LoadingNew::isStartLoading) return;  // a second finger
  Click();
  LostLevel::EndAttempt();
  Run(HideComplete());
  PauseGameControll::BackWorldMap();
}

void PopupPause::btnNo() {
  Click();
  object().SetActive(false);
  UIGameplayManager::Instance->onShowGamePause();
}

void PopupPause::btnYesLost() {
  const int price = GameSetting::priceBuyHeart, gems = GameConstan::GetGem();
  if (gems < price) {
    // The shop is told only the shortfall: a price of 50 with 30 gems in hand asks for 20.
    if (GameSupportUI::OnGetNetworkStatus()) UIController::Instance->InitShopAI(price - gems);
    else UIController::Instance->InitUINoInternetEvent();
    return;
  }
  Click();
  GameConstan::AddHeart(1);
  GameConstan::AddGem("BuyHeart", "Popup_Pause", "Popup_Pause", -price, true);
  object().SetActive(false);
  if (GameLost::Instance) GameLost::Instance->Replay();
}

void PopupPause::btnNoLost() {
  Click();
  if (GameLost::Instance) GameLost::Instance->BackMap();
  Run(HideComplete());
}
