/*
 * Offers a daily and a weekly gift, free for a video or sold for gems while the free one is
 * waiting. A stamp per kind records when the free gift was taken, and CountTime compares it with
 * the period once a second to choose the face of the button. Both ways of opening meet in
 * RewardAds, which draws the rewards, runs the given payment, grants them and shows the box.
 */
#include "game/rewards/DailyWeeklGift.h"

#include <cmath>

#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/levelflow/ModelBooster.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/rewards/DailyTaskController.h"
#include "game/services/ads/VideoOffer.h"
#include "game/shop/ShopController.h"
#include "game/ui/Click.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(DailyWeeklGift, Component);
COMPONENT(GiftLater, Component);

namespace {
constexpr struct {
  // The rows are picked by the number of the TypeGift, so their order must follow that type.
  const char *stamp, *place, *purchase, *info;
} kinds[] = {{"WATCH_DAILY_GIFT", "DailyWeekGift", "Buy_daily_gift", "Weekly Gift/InfoDailyGift"},
             {"WATCH_WEEKLY_GIFT", "WeeklyGift", "Buy_weekly_gift", "Weekly Gift/InfoWeeklyGift"}};

const auto& Kind(TypeGift type) { return kinds[int(type)]; }
Stamp Taken(TypeGift type) { return Stamp(Kind(type).stamp, DateTime::UtcNow); }

// Price and period are those of the first row.
int Price(TypeGift type) {
  return type == TypeGift::Daily ? ConnectDB::tableDailyGift.at(1).GemBuy
                                 : ConnectDB::tableWeeklyGift.at(1).GemBuy;
}
int Minutes(TypeGift type) {
  return type == TypeGift::Daily ? ConnectDB::tableDailyGift.at(1).Time
                                 : ConnectDB::tableWeeklyGift.at(1).Time;
}

template <class Table>
const auto& AnyRow(const Table& table) {
  // Steps a random number of places from the first row, from 0 to 4 in a table of 5. The table
  // must not be empty, as there would be no row to refer to.
  return std::next(table.begin(), Random::Range(0, int(table.size())))->second;
}

std::vector<Reward> Draw(TypeGift type) {
  if (type == TypeGift::Daily) {
    const TableDailyGift& row = AnyRow(ConnectDB::tableDailyGift);
    return {{REWARD_TYPE(row.Reward), row.Quantity}};
  }
  const TableWeeklyGift& row = AnyRow(ConnectDB::tableWeeklyGift);
  return PairRewards(row.Reward, row.Quantity);
}
}  // namespace

void DailyWeeklGift::OnCreated() {
  // The visible price decides what a click does, so ShowFace also switches the action of the
  // button.
  btnBuy->onClick.Add(*this, [this] { objPrice->IsActive() ? BuyGift() : WatchAds(); });
  infoBtn->onClick.Add(*this, [this] { ShowInfo(); });
  Every("CountTime", 1, 1, [this] { CountTime(); });
}

void DailyWeeklGift::OnEnabled() {
  // Both tables are loaded before CountTime, which reads price and period from them.
  ConnectDB::GetDailyGiftShop();
  ConnectDB::GetWeekGiftShop();
  CountTime();
  if (!ShopController::HasGifts()) object().SetActive(false);
}

void DailyWeeklGift::ShowInfo() { ShopController::Explain(object(), Words::Get(Kind(type).info)); }

// ---- Free or not ----

void DailyWeeklGift::CountTime() {
  // Periods are in minutes and the stamp counts seconds: 120 minutes are 7200 seconds, so a gift
  // taken 2000 seconds ago has 5200 left.
  if (const double left = Taken(type).LeftOf(Minutes(type) * 60); left > 0) OnSetUIPrice(int(left));
  else OnSetUIWatchAdsToFree();
  if (ShopController::Instance) ShopController::Instance->CheckShowNotice();
}

void DailyWeeklGift::OnSetUIWatchAdsToFree() {
  Taken(type).Clear();
  Content->SetText(Words::Get("Weekly Gift/Open_now"));
  ShowFace(false);
}

void DailyWeeklGift::OnSetUIPrice(int secondsLeft) {
  Content->SetText(Cat(Words::Get("Weekly Gift/ContentCountGift"), " ", Countdown::Text(secondsLeft)));
  txtPrice->SetText(Cat(Price(type)));
  ShowFace(true);
}

void DailyWeeklGift::ShowFace(bool priced) {
  objTextFree->SetActive(!priced);
  objPrice->SetActive(priced);
  btnBuy->object().Need<Image>().SetSprite(priced ? "small_yellow" : "small_green");
}

// ---- Opening ----

void DailyWeeklGift::WatchAds() {
  Click();
  if (BoxReward2020::Instance) return;
  // The stamp is set as the payment of the free gift, which starts its waiting period.
  WatchOnMap(*this, Kind(type).place, [this] { RewardAds([this] { Taken(type).SetNow(); }); });
}

void DailyWeeklGift::BuyGift() {
  Click();
  if (BoxReward2020::Instance) return;
  if (const int lacking = Price(type) - GameConstan::GetGem(); lacking > 0) return OnCheckBuyGem(lacking);
  // Buying leaves the stamp alone, so the wait for the next free gift runs on unchanged.
  RewardAds([this] {
    GameConstan::AddGem("BoostShop", Kind(type).purchase, Kind(type).purchase, -Price(type));
    Counters::CountUp();
  });
}

void DailyWeeklGift::OnCheckBuyGem(int gems) { UIController::Instance->InitShopAI(gems); }

void DailyWeeklGift::RewardAds(const std::function<void()>& pay) {
  // Drawn once and kept, so that the box shows the same rewards that are granted.
  const std::vector<Reward> RewardsAds = Draw(type);
  MiniTopbar::Open(true, true, false, true);
  {
    // Payment and rewards are saved as one step, and the box is presented after that.
    SaveTransaction together;
    pay();
    GrantRewards(RewardsAds, DailyTaskController::source);
  }
  BoxReward2020::Present(RewardsAds);
  ShopController::BlurUpgrade(true);
  // Updates the face right away instead of at the next tick of the timer.
  CountTime();
}

void GiftLater::Explain() {
  // While a warning is already on screen, a further click does nothing.
  if (UIWarningHandle::Instance && UIWarningHandle::Instance->object().IsShown()) return;
  ShopController::Explain(object(), WordsForUnlock(ShopController::firstLevelWithGifts));
}
