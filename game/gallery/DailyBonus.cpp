/*
 * Shows the rewards of the week and pays the current day, after which its card is marked as taken.
 * The map's signal leads to Claim, which pays at once and then plays the flight; the panel pays
 * when it is closed, by Close for the single amount or by CloseX2 for the double. These ways share
 * taken_, which is set before the payment, so whichever comes first shuts out the others. The
 * lists by day are indexed with CurDay - 1, so CurDay has to start at 1 and stay within their
 * length.
 */
#include "game/gallery/DailyBonus.h"

#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/gallery/MapParts.h"
#include "game/map/hub/ButtonMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/VideoOffer.h"
#include "game/shop/ShopRows.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"

COMPONENT(DailyBonus, Component);

namespace {
// Only for show: without a counter for the type, or without an EffectController, nothing flies and
// the payment is unaffected. The arrival callback holds its target by value, since it runs after
// this function has returned.
void Burst(const char* picture, REWARD_TYPE type, Vec2 from) {
  const Object* counter = Counters::Of(type);
  if (!counter || !EffectController::Instance) return;
  const Vec2 to = counter->WorldPos();
  auto arrive = [to] {
    EffectController::Instance->RunEffectTransForm(to, EffectName::EffectCollectCoin);
    Counters::CountUp();
  };
  EffectController::Instance->MoveObjectBurst(picture, from, to, 4, 1, arrive, true, 3);
  EffectController::Instance->MoveEffectParabol(EffectName::EffectKey, from, to, 4, 1, 1, {});
}
}  // namespace

// Goes through the dispatcher, so the map's button needs no reference to the page; OnCreated below
// subscribes to the same event.
void ButtonMap::ClickClaimDaylyBonus() {
  EventDispatcher::instance.Dispatch(EventName::ClickClaimDailyBonus);
}

void DailyBonus::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ClickClaimDailyBonus, {this, &DailyBonus::ClaimEvent});
  PackLabels::WhenPricesCome(*this, [this] { RefreshData(); });
  ConnectDB::LoadDailyBonus();
  for (size_t day = 0; day < LstBtn.size(); ++day) LstBtn[day]->SetActive(day == Today());
  // On world map 1 up to level 4 this is left out, and the cells keep what they already show.
  if (GameSetting::IDWorldMap != 1 || GameData::OnGetLevel() > 4) ShowDaily();
}

void DailyBonus::OnEnabled() {
  Layout::Arrange(*listView);
  Instance = this;
  RefreshData();
  _scroll->SetPart(1);
}

void DailyBonus::ShowDaily() {
  for (size_t day = 0; day < LstIcon.size(); ++day) {
    // Coins win over gems: 0 coins and 5 gems show a 5 with the gem picture, while 100 coins and 5
    // gems show only the 100. A day with neither keeps its cell as it is.
    const int coins = GameSetting::CoinDaily[day], gems = GameSetting::GemDaily[day];
    if (coins < 1 && gems < 1) continue;
    LstTxtReward.at(day)->SetText(Cat(coins > 0 ? coins : gems));
    LstIcon[day]->SetSprite(coins > 0 ? SprCoins : SprGems);
    lstReward.at(day)->SetSprite(coins > 0 ? imgLightYellow : imgLightViolet);
  }
}

void DailyBonus::HideDailyBonus() {
  GameSupportUI::OnSetAlphaImage(*imgBlack, 0);
  Tween::Scale(object(), GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] {
    object().SetActive(false);
  });
}

void DailyBonus::hideCoinGem() {
  LstIcon.at(Today())->object().SetActive(false);
  LstTxtReward.at(Today())->object().SetActive(false);
}

// ---- The offer ----

void DailyBonus::RefreshData() {
  // The sale needs loaded prices and a bundle not bought before. Otherwise the button for the
  // double reward takes its place.
  const bool priced = GameSetting::isLoadIAPDone, bought = Preferences::Has("BuyBundle1_Sale");
  const bool sale = priced && !bought;
  PackLabels::ShowPrice(*Pack1.txtPrice,
                        bought ? GameConstan::IAP_Bundle1_Sale : GameConstan::IAP_LimatedSale);
  Pack1.txtPriceSale->SetText(PackLabels::Price(GameConstan::IAP_Bundle1_Sale));
  Pack1.txtPriceSale->object().SetActive(sale);
  // Matches the product behind the button to the price that was chosen above for a player who has
  // already bought.
  if (bought) Pack1.btnBuy->object().Need<IAPItem>().iapType = IAPType::IAP_BundlePack1_Sale;
  btnOK->SetActive(sale);
  imgSale->SetActive(sale);
  _btnClaimX2->SetActive(!sale);
  imgNoSale->SetActive(!sale);
  // Has to come after the lines above, since it may hide the old price that they have just shown.
  if (priced) SetDataSale();
}

// Worth 5 at a price of 3 gives 166 after the cut to a whole number, then (166 + 4) / 5 * 5 = 170;
// an exact 165 stays 165. The test on price also prevents a division by zero.
int DailyBonus::ValuePercent(float worth, float price) {
  return price > 0 && worth > price ? (int(worth / price * 100) + 4) / 5 * 5 : 0;
}

void DailyBonus::SetDataSale() {
  const int percent = ValuePercent(GameSetting::getIAPPriceInt(GameConstan::IAP_Bundle1_Sale.Get()),
                                   GameSetting::getIAPPriceInt(GameConstan::IAP_LimatedSale.Get()));
  Pack1.txtSale->SetText(Cat(Words::Get("IAP1"), "\n", percent, "%"));
  Pack1.txtSale->object().SetActive(percent > 0);
  if (percent == 0) Pack1.txtPriceSale->object().SetActive(false);  // no higher price to strike through
}

// ---- At the map's signal ----

void DailyBonus::Grant(int per) {
  // Multiplies both amounts of the day by per, so 2 after the video pays twice the coins and twice
  // the gems.
  GameSetting::UpdateCoinGemEffect("DailyBonus", "Reward_DailyBonus", per * GameSetting::CoinDaily[Today()],
                                   per * GameSetting::GemDaily[Today()], false);
}

void DailyBonus::Claim() {
  // IsOn is asked first, so a signal that comes while the page is off doesn't use up the day.
  if (!IsOn() || std::exchange(taken_, true)) return;
  Click();
  {
    // Keeps the day's mark and its reward in one save; the block ends it before the animation
    // starts.
    SaveTransaction together;
    Preferences::SetText(Cat("Day", CurDay), "Ok");
    Grant(1);
  }
  Run(Collect());
}

// The reward has been granted by now, so this only shows it. The collect flag stays true for the
// two seconds that the pictures have to fly, and then the card changes.
Sequence DailyBonus::Collect() {
  collect = true;
  if (DailyGroup->IsActive()) {
    const Vec2 icon = LstIcon.at(Today())->object().WorldPos();
    if (GameSetting::CoinDaily[Today()] > 0) Burst(EffectName::CoinFly, REWARD_TYPE::Coins, icon);
    if (GameSetting::GemDaily[Today()] > 0) Burst(EffectName::GemFly, REWARD_TYPE::Gems, icon);
  }
  LstBtn.at(Today())->SetActive(false);
  co_await Seconds(2);
  ShowTaken();
  collect = false;
}

void DailyBonus::ShowTaken() {
  lstReward.at(Today())->object().SetActive(false);
  LstImg.at(Today())->SetActive(false);
  RewardsDay();
  Image& card = *ListBg.at(Today());
  card.SetSprite(iconX2);
  // A card may come without a TodayAnimation, hence the test.
  if (auto* pulse = card.object().Get<TodayAnimation>()) pulse->SetEnabled(false);
  DailyGroup->SetActive(false);
  Counters::CountUp();
}

// ---- From the panel ----

void DailyBonus::ShowPanel(int per) {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  const int coins = GameSetting::CoinDaily[Today()], gems = GameSetting::GemDaily[Today()];
  coinNum->SetText(Cat(per * coins));
  gemNum->SetText(Cat(per * gems));
  groupCoin->SetActive(coins > 0);
  // The same preference for coins as in ShowDaily. ClosePanel later looks at which group is active
  // to know which line to move.
  groupGem->SetActive(coins < 1 && gems > 0);
  groupReward->SetActive(true);
  btnOK->SetActive(per == 1);
}

void DailyBonus::ShowReward() {
  if (!taken_ && !doubled_) ShowPanel(1);
}

void DailyBonus::showVideoX2() {
  Click();
  if (taken_) return;
  // The panel opens 0.2 seconds after the video's callback, not inside it.
  WatchOnMap(*this, "DailyBonus", [this] { After("ShowRewardX2", 0.2f, [this] { ShowRewardX2(); }); });
}

void DailyBonus::ShowRewardX2() {
  MyFirebaseTracking::CoundAds();
  // The day may have been paid while the video ran or in the short delay after it.
  if (taken_) return;
  doubled_ = true;
  ShowPanel(2);
  _btnClaimX2->SetActive(true);
  // Closes the panel by itself after ten seconds. If the player was quicker, taken_ is already set
  // and ClosePanel returns without paying again.
  After("CloseX2", 10, [this] { CloseX2(); });
}

void DailyBonus::Close() { ClosePanel(1, Close_); }

// Its button shows before the video, too.
void DailyBonus::CloseX2() {
  if (doubled_) ClosePanel(2, Claimed);
  else showVideoX2();
}

// The caller passes the flag to raise, Close_ or Claimed. The payment comes before the tween, so
// it doesn't depend on the motion reaching its end; only the look of the card waits for that.
void DailyBonus::ClosePanel(int per, bool& closed) {
  if (std::exchange(taken_, true)) return;
  closed = true;
  AudioManage::Play(&AudioManage::PlayIapSound);
  addRewad(per);
  Object& line = groupGem->IsActive() ? *groupGem : *groupCoin;
  Tween::MoveLocal(line, {-83, 115}, 0.5f).RealTime().OnEnd([this] {
    groupReward->SetActive(false);
    ShowTaken();
  });
}

void DailyBonus::addRewad(int per) {
  // Saves the number of the day together with its reward, so that neither is written without the
  // other. Day 1 also stamps the time.
  SaveTransaction together;
  Preferences::SetInt("DailyBonus", CurDay);
  if (CurDay == 1) Stamp("TimeLogin_1").SetNow();
  Grant(per);
}
