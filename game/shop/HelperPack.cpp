/*
 * Shows a small pack of gems and boosters and sells it through IAPControler. Enabling the object
 * draws the board, and RefreshData fills it from the settings and the save. A sale hides BG, which
 * IsSold reads, while the object itself stays on until Close.
 */
#include "game/shop/HelperPack.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/achievementNotice.h"
#include "game/shop/IAPControler.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"

COMPONENT(HelperPack, Offer);

void HelperPack::OnCreated() {
  Offer::OnCreated();
  Bind(btnBuy, &HelperPack::buyIAPs);
  EventDispatcher::instance.AddListener(EventName::ShowHelpPerPack, {this, &HelperPack::ReShow});
}

void HelperPack::OnEnabled() {
  // An achievement notice goes first. The pack switches itself off before it sets instance or
  // opens the counters, and ReShow later starts it from the top.
  if (achievementNotice::Showing) {
    achievementNotice::count = 4;
    return object().SetActive(false);
  }
  AudioManage::Play(&AudioManage::PlayIapSound);
  instance = this;
  ShowHelperPack();
  RefreshData();
  FadeInBlack();
}

void HelperPack::ShowHelperPack() {
  MapBars::Hide();
  BG->SetActive(true);
  OpenCounters(false);
}

void HelperPack::RefreshData() {
  // Kinds count from 1 and the list from 0, so kind 3 shows spBoost[2]. A kind outside the list
  // hides the picture's parent instead of reading past the end.
  const int kind = GameSetting::HP_TypeBoost = Preferences::Int("Helper", 1);
  const bool known = kind >= 1 && kind <= int(spBoost.size());
  txtGem->SetText(Cat(GameSetting::GemHelperPack));
  txtBoost->SetText(Cat("x", GameSetting::QuatityBoostHelperPack));
  if (known) imgBoost->SetSprite(spBoost[size_t(kind - 1)]);
  imgBoost->object().Parent()->SetActive(known);
  PackLabels::ShowPrice(*txtPrice, GameConstan::IAP_HELPER_PACK);
}

void HelperPack::buyIAPs() {
  IAPControler::Buy(GameConstan::IAP_HELPER_PACK, *this, [this] { BuyCompleteHelperPack(); });
}

void HelperPack::BuyCompleteHelperPack() {
  if (UIMapHandle::Instance) Clock::SetScale(1);
  BG->SetActive(false);
}

void HelperPack::Close() {
  CloseCounters();
  HideHelperPack();
}

void HelperPack::HideHelperPack() {
  Click();
  if (UIMapHandle::Instance) Clock::SetScale(1);
  Hide();
  if (ManageLevel::Instance) ManageLevel::Instance->ReUpdateUI();
}
