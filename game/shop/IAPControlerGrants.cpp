// What a purchase gives, and who hears of it.
#include "engine/device/Reports.h"
#include "engine/device/SocialNetwork.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/IAPControler.h"
#include "game/shop/RewardIAP2020.h"
#include "game/shop/ShopController.h"

namespace {
using G = GameSetting;
// The REWARD_TYPE values that SetReward and SetListReward accept as boosters. SetReward also gives
// them in this order. SetBoostHelperPack does not consult the list.
constexpr int soldBoosters[] = {1, 3, 4, 5, 6, 7, 8, 9, 10, 11, 26};

DataCurrency& Purse() { return DataManager::m_DataCurrency; }
void RefreshBar() {
  if (BoostGameplay::Instance) BoostGameplay::Instance->ResetNumBoost();
}
// Grants and remembers in one step. Code that grants in another way must add to the list itself,
// or neither the receipt nor the popup will know of the goods.
void Give(std::vector<Reward>& given, const Reward& reward, const RewardSource& source = {}) {
  GrantRewards({reward}, source);
  given.push_back(reward);
}
}  // namespace

void IAPControler::AddCurrencies(Name desc, int coins, int gems, Name detail) {
  // Without a detail, a desc of "Pack" is reported as "Buy_Pack". Amounts of zero are skipped
  // below, so they leave no empty entry for the popup.
  const RewardSource source{"BUY_IAP", desc, detail.empty() ? "Buy_" + desc : detail};
  if (coins) Give(LstItemReward, {REWARD_TYPE::Coins, coins, _world}, source);
  if (gems) Give(LstItemReward, {REWARD_TYPE::Gems, gems}, source);
}

void IAPControler::AddInfinityHeartReward(int value) {
  if (value > 0) Give(LstItemReward, {REWARD_TYPE::HeartIntiny, value});
}

void IAPControler::SetReward(const PackBoosters& boosters, int CoinPack, int GemPack, Name PackName) {
  // Turns a set of boosters with one common count into the two parallel lists. Boosters 1, 2 and 3
  // with a count of 5 become the ids 1, 3 and the quantities 5, 5, as 2 is not sold.
  std::vector<int> held;
  std::ranges::copy_if(soldBoosters, std::back_inserter(held), [&](int id) { return boosters.Has(id); });
  SetListReward(held, std::vector(held.size(), boosters.count), CoinPack, GemPack, PackName);
}

void IAPControler::SetListReward(const std::vector<int>& lst, const std::vector<int>& quantity, int CoinPack,
                                 int GemPack, Name PackName) {
  using enum REWARD_TYPE;
  // The boosters given are measured and not counted: with 10 owned before and 14 after the loop,
  // Tracking is told 4.
  const int TotalBoostBefore = Purse().TotalBoost();
  const std::string source = "Buy Iap" + PackName;
  // Coins and gems have their own ways into the purse and are therefore noted by hand, while
  // hearts and boosters go through Give. A type that fits no branch is passed over, neither given
  // nor shown.
  for (const Reward& reward : PairRewards(lst, quantity)) {
    if (reward.type == Coins) {  // analytics do not hear of these
      // A world of 0 stands for the current one, so it is resolved here for the purse, while the
      // noted reward keeps the 0.
      DataManager::AddWorldmapCoins(_world ? _world : G::IDWorldMap, reward.amount);
      LstItemReward.push_back({Coins, reward.amount, _world});
    } else if (reward.type == Gems) {
      GameConstan::AddGem(source, source, source, reward.amount, true);
      LstItemReward.push_back(reward);
    } else if (reward.type == HeartIntiny || reward.type == Heart ||
               std::ranges::count(soldBoosters, int(reward.type))) {
      Give(LstItemReward, reward);
    }
  }
  RefreshBar();
  Tracking(CoinPack, GemPack, PackName, Purse().TotalBoost() - TotalBoostBefore);
}

// The five packs from here on differ just in the GameSetting list and count that they read. They
// hand coins and gems on for the reports and do not grant them.
void IAPControler::SetBoostCbSP(int coins, int gems, Name pack) {
  SetReward({G::lstBoostStarterPack, G::QuatityBoostStarterPack}, coins, gems, pack);
}
void IAPControler::SetBoostCbSO(int coins, int gems, Name pack) {
  SetReward({G::lstBoostSpecial, G::QuatityBoostSpecial}, coins, gems, pack);
}
void IAPControler::SetBoostCbMegaPack(int coins, int gems, Name pack) {
  SetReward({G::lstBoostMegaPack, G::QuatityBoostMegaPack}, coins, gems, pack);
}
void IAPControler::SetBoostMerry(int coins, int gems, Name pack) {
  SetReward({G::lstBoostMerry, G::MerryQuatityBoost}, coins, gems, pack);
}
void IAPControler::SetBoostBundle(int coins, int gems, Name pack) {
  SetReward({G::lstBoostBundle, G::QuatityBoostBundle}, coins, gems, pack);
}
void IAPControler::SetBoostStarterKit(int idPack, int coins, int gems, Name pack) {
  // Another kit number gives nothing and reports nothing.
  if (idPack == 1 || idPack == 2) SetReward(PackBoosters::OfKit(idPack), coins, gems, pack);
}

void IAPControler::SetBoostHelperPack() {
  // The kind is the one that HelperPack::RefreshData last put into HP_TypeBoost. The goods are
  // given without a call of Tracking.
  const PackBoosters boosters = PackBoosters::OfHelper(G::HP_TypeBoost);
  for (int id : boosters.ids) Give(LstItemReward, {REWARD_TYPE(id), boosters.count});
  RefreshBar();
}

Sequence IAPControler::SetDataRewardPopup() {
  // The popup may not exist yet when this starts. The list is taken only after the wait, so goods
  // granted in the meantime are shown too.
  if (!RewardIAP2020::Instance) co_await Until([] { return bool(RewardIAP2020::Instance); });
  std::vector<Reward> shown;  // several packs may hold the same
  // Emptying the list at once leaves later grants for the next popup. Equal types are added up in
  // the place of the first: 3 and then 2 of a booster show as one item of 5.
  for (const Reward& reward : std::exchange(LstItemReward, {})) {
    const auto same = std::ranges::find(shown, reward.type, &Reward::type);
    if (same == shown.end()) shown.push_back(reward);
    else same->amount += reward.amount;
  }
  for (const Reward& reward : shown)
    if (reward.amount > 0) RewardIAP2020::Instance->CreateOneItems(reward.type, reward.amount);
}

// ---- What the player has spent ----

void IAPControler::SyncPriceIAP(float price) {
  // The total must grow before SetMoney, which derives the customer type from it.
  Purse().TotalPurchases += price;
  Purse().CountPurchase += 1;
  SetMoney();
  SocialNetwork::Purchase(price, _currency);
  SocialNetwork::Event("Custom_Purchase", double(price));
}

void IAPControler::SetMoney() {
  MyFirebaseTracking::SendEventTypeUser();
  GetTypeCustomer();
}

void IAPControler::GetTypeCustomer() {
  const float total = Purse().TotalPurchases;
  // The limit is strict: a total of exactly 10 still gets "PUR_", and 12 gets "VIPC". Without any
  // spending the stored type stays as it was.
  if (total > 0) Purse().TypeUser = Cat(total > 10 ? "VIPC" : "PUR_", MyFirebaseTracking::PriceText(total));
  MyFirebaseTracking::SetUserProperties("VipUser", Purse().TypeUser.Get());
}

// ---- Analytics ----

void IAPControler::Tracking(int CoinPack, int GemPack, Name PackName, int boosters) {
  // The balances are read after the grant, and those before it are worked out backwards: 500 coins
  // now and a pack of 200 are reported as 300, 200 and 500. Called before the goods are given,
  // this would report wrong balances.
  const int coins = GameConstan::GetCoin(), gems = GameConstan::GetGem(), owned = Purse().TotalBoost();
  G::SetLevelStartEndGroup(G::Num_LevelsTmp);
  MyFirebaseTracking::TrackBuyIAPRes(G::IDResTracking, G::LevelStartGroup, G::LevelEndGroup,
                                     Cat(DataLoginUtils::SyncUserId), coins - CoinPack, CoinPack, coins,
                                     gems - GemPack, GemPack, gems, owned - boosters, boosters, owned,
                                     PackName, G::isUserTest);
}

void IAPControler::TrackSuccess(Name item, Name itemName, float price, int gems) const {
  MyFirebaseTracking::BuyItemSucessfully(item, "gems", itemName, true, price, ShopController::isOffer, gems);
}

void IAPControler::TrackPurchase(const Store::Product& product) {
  LogEvent(Cat(product.price), product.currency);
  LogEventBuyIAPFistDayActive();
  // The number is cut to whole units, so 4.99 counts as 4 here, while LogEvent passes the full
  // price and its currency.
  MyFirebaseTracking::TrackBuyIAP(
      Cat("buy_success_", MyFirebaseTracking::PriceText(float(product.price)), "do"), int(product.price));
  MyFirebaseTracking::TrackInAppPurchase("in_app_purchase", int(product.price));
}

void IAPControler::LogEvent(const std::string& price, const std::string& iso) {
  // Test users are kept out of this revenue event only. The other purchase events still go out for
  // them.
  if (G::isUserTest) return;
  Attribution::Event(Cat("af_purchase_res", G::Get_CurrentRes()),
                     Json::Object({{"af_currency", iso},
                                   {"af_revenue", price},
                                   {"af_quantity", "1"},
                                   {"af_content_type", "category_a"},
                                   {"af_validated", "true"}}));
}

void IAPControler::LogEventBuyIAPFistDayActive() {
  Attribution::Event("Day_Start_buy_IAP", Json::Object({{"Day_Start", Cat(G::CheckActiveGame())}}));
}
