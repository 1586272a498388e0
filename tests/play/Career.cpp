// All levels of the donut shop, as they are won one after the other.
#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "tests/play/Level.h"
#include "tests/play/Player.h"

namespace {
constexpr int kLevels = 10, kTiers = 3;
constexpr int kReplayAfter = 5;   // levels until one comes back for the next star
constexpr int kPurse = 200;       // coins that a new player has
constexpr float kSpent = 0.7f;    // the part of what is earned that goes into upgrades
constexpr float kPatience = 400;  // seconds after which a level is stuck

int Counter() {
  const int counters[] = {0, GameSetting::Current_Coins, GameSetting::Current_Dishes,
                          GameSetting::Current_Likes};
  return counters[GameSetting::Type_Level];
}
}  // namespace

int BuyUpgrades(int coins, int level) {
  GameSetting::IDRestaurant = 1;
  DataRestaurant& shop = DataManager::GetDataRes(1);
  const auto& table = ConnectDB::SetUpgradeRest(1);
  while (true) {
    const TableUpgrade* best = nullptr;
    int item = 0;
    for (const auto& [id, ranks] : table) {
      const int rank = std::max(DataManager::GetItemUpgradeData(1, id), 1);
      if (rank >= int(ranks.size())) continue;
      const TableUpgrade& next = ranks[size_t(rank)];
      if (next.levelUnlock <= level && (!best || next.Recomment < best->Recomment)) best = &next, item = id;
    }
    if (!best || best->Price > coins) return coins;
    coins -= best->Price;
    ModelUpgradeData record = shop.dataUpgrade.Get(item);
    record.lvl = best->RanK;
    shop.dataUpgrade.SetData(record);
  }
}

// shop 5000: buys upgrades with so many coins; without a number, with those that the player has.
static const bool addedShop = Scenario::Add("shop", [](const std::string& coins) {
  if (!coins.empty()) return void(BuyUpgrades(IntOf(coins), kLevels));
  const int purse = GameConstan::GetCoin();
  GameConstan::AddCoin("", "", "", BuyUpgrades(purse, GameData::OnGetLevel(1)) - purse, false);
});

// career: plays all levels for all stars. Fails at the end when one of them was lost.
static const bool added = Scenario::Add("career", [](const std::string&) {
  std::string lost;
  float coins = kPurse;
  for (int turn = 1; turn <= kLevels + kReplayAfter * (kTiers - 1); ++turn)
    for (int tier = 1; tier <= kTiers; ++tier) {
      const int level = turn - kReplayAfter * (tier - 1);
      if (level < 1 || level > kLevels) continue;
      EnterLevel(level, tier);
      const double start = Clock::Now();
      const bool ended = Player().Play(kPatience);
      const std::string result = Cat("level ", level, "-", tier, ": ", Counter(), " of ", GameSetting::GOAL,
                                     " in ", int(Clock::Now() - start), " s, ", int(coins), " coins left");
      Log(result);
      if (!ended || Counter() < GameSetting::GOAL) lost += Cat("\n  ", result, ended ? "" : ", not ended");
      coins += kSpent * float(GameSetting::Current_Coins);
      const int reached = std::min(turn, kLevels);
      if (reached > 1) coins = float(BuyUpgrades(int(coins), reached));
    }
  if (!lost.empty()) throw std::runtime_error("lost:" + lost);
});
