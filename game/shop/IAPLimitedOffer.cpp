/*
 * Sells a bundle as one of two products, at a sale price with a countdown until WasBought holds,
 * and at the usual price from then on. OnEnabled fills the board and starts a tick of one second.
 * Each tick runs OnCountDownOffer, which chooses between the two looks and renews a countdown that
 * has run out.
 */
#include "game/shop/IAPLimitedOffer.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/AllAdsController.h"
#include "game/shop/IAPControler.h"
#include "game/shop/ShopController.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(IAPLimitedOffer, Offer);

namespace {
// The spelling belongs to the save. A changed key would lose the end of a countdown that is
// already running.
constexpr auto endKey = "COUNT_DOWN_TIMER_LIMIDTED_OFFER_1";
constexpr int hours = 75;

bool WasBought() { return Preferences::Has("BuyBundle1_Sale"); }
}  // namespace

void IAPLimitedOffer::OnCreated() {
  Offer::OnCreated();
  // The product is chosen at the tap and not when the button is bound, so a board that stays open
  // follows a change of WasBought.
  btnBuy->onClick.Add(*this, [this] { WasBought() ? buyIAPs() : buyIAPSales(); });
}

void IAPLimitedOffer::OnEnabled() {
  if (TutorialManage::IsRunning()) return object().SetActive(false);
  // Runs ahead of SetBoost and RefreshData, which read the bundle's boosters and gems from
  // GameSetting.
  ConnectDB::LoadBundle();
  if (!ShopController::Instance) AudioManage::Play(&AudioManage::PlayIapSound);
  instance = this;
  if (GameSetting::STATUSGAME == STATUSGAME::SceneGamePlay) GameSetting::StopAllAudio();
  ShowStarterPack();
  SetBoost();
  RefreshData();
  Every("OnCountDownOffer", 1, 1, [this] { OnCountDownOffer(); });
  MapBars::Hide();
}

void IAPLimitedOffer::OnDisabled() {
  instance = nullptr;
  StopTimers();
  if (!ShopController::Instance) MapBars::Show();
}

void IAPLimitedOffer::ShowStarterPack() {
  object().SetLocalPos({});
  if (!ShopController::Instance) OpenCounters(false);
}

void IAPLimitedOffer::SetBoost() {
  PackLabels::ShowBoosters(*this, {GameSetting::lstBoostBundle, GameSetting::QuatityBoostBundle});
}

void IAPLimitedOffer::RefreshData() {
  gemReward->SetText(Cat(GameSetting::B1_Gem));
  OnCountDownOffer();
}

void IAPLimitedOffer::OnCountDownOffer() {
  // Until the store has told its prices, the board shows the plain look without a countdown.
  if (!GameSetting::isLoadIAPDone || WasBought()) return OnHideSales();
  OnShowSales();
  const DateTime now = DateTime::Now();
  DateTime timeCount = PackLabels::EndOf(endKey, now, hours);
  // Running out does not end the sale. An end that has passed, even by a second, starts a new
  // period of 75 hours.
  if (timeCount < now) timeCount = PackLabels::Begin(endKey, now, hours);
  txtTimer->SetText(Countdown::Text(timeCount - now));
}

void IAPLimitedOffer::SetSaleCode() {
  PackLabels::ShowDiscount(*txtSale, GameConstan::IAP_Bundle1, GameConstan::IAP_LimatedSale);
}

void IAPLimitedOffer::OnShowSales() {
  SetSaleCode();
  // The order of the products matters: the price to pay comes first here and the usual one second,
  // while ShowDiscount takes the usual one first.
  PackLabels::ShowPrices(*startPackPrice, *txtSaleCost, GameConstan::IAP_LimatedSale,
                         GameConstan::IAP_Bundle1);
  sale->SetActive(true);
  countDown->SetActive(true);
}

void IAPLimitedOffer::OnHideSales() {
  PackLabels::ShowPrices(*startPackPrice, *txtSaleCost, GameConstan::IAP_Bundle1);
  sale->SetActive(false);
  countDown->SetActive(false);
}

// Neither purchase passes a step to run after the grant. The look follows WasBought at the next
// tick.
void IAPLimitedOffer::buyIAPs() { IAPControler::Buy(GameConstan::IAP_Bundle1, *this); }
void IAPLimitedOffer::buyIAPSales() { IAPControler::Buy(GameConstan::IAP_LimatedSale, *this); }

void IAPLimitedOffer::Close() {
  Preferences::SetInt("OpenOffer", 1);
  HideStarterPack();
  CloseCounters();
  Hide();
}

void IAPLimitedOffer::HideStarterPack() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (UIMapHandle::Instance) Clock::SetScale(1);
  nextshow_orLoading();
}

void IAPLimitedOffer::nextshow_orLoading() {
  // The flag is tested last and cleared by the test, so one setting of it allows one ad. If an
  // earlier condition fails, it stays set for the next closing.
  if (!UIMapHandle::Instance || !DataManager::m_DataCurrency.NoAds.empty() || !GameConstan::HasInternet() ||
      !std::exchange(GameSetting::isAdsStaterPack, false))
    return;
  if (AllAdsController::Instance) AllAdsController::Instance->ShowInterstitial("StarterPack");
  GameSetting::OnLogEvent("Ads StarterPack", 1);
}

// Unlike Close, this shows no ad, leaves "OpenOffer" alone and resets the clock even without a
// map.
void IAPLimitedOffer::hideBuySP() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Clock::SetScale(1);
  CloseCounters();
  Hide();
}
