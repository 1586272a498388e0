/*
 * Carries out one step of an upgrade once the player can pay for it. Buy checks the level and the
 * balance first, then pays, writes the new kitchen numbers and raises the stored level inside one
 * transaction. Payment must come before the report, because Tracking works back from the balance
 * that is left. The new numbers go both to live values and to preferences, under keys that differ
 * between restaurants.
 */
#include "game/upgrades/UpgradePurchase.h"

#include "engine/base/Text.h"
#include "engine/draw/Words.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/upgrades/UpgradeItem.h"

namespace {
// A pan matches two columns, its cooking time and its burning time. Plates match none, so buying
// them raises the level without touching a kitchen number.
bool Changes(UpgradeItem::Kind kind, KitchenColumn column) {
  if (column == KitchenColumn::price) return kind == UpgradeItem::Ingredient;
  if (column == KitchenColumn::burn) return kind == UpgradeItem::Pan;
  return kind != UpgradeItem::Ingredient && kind != UpgradeItem::Plates;
}

// The preference that keeps what was bought; empty when none does.
std::string KeyOf(const KitchenNumber& number, int restaurant) {
  // With an empty key SetNumbers still changes the live price but stores nothing under a name.
  if (number.column == KitchenColumn::price && (number.restaurant == 1 || number.restaurant == 8)) return {};
  if (number.name == "Res5_DuckPrice") return "Res5_MeatPrice";
  if (number.name == "Res5_BeanPrice") return "Res5_OtPrice";
  // Restaurant 8 adds its number to the name, so "X" is kept as "X8".
  return number.restaurant == 8 ? Cat(number.name, restaurant) : std::string(number.name);
}
}  // namespace

bool UpgradePurchase::OnCheckUpgradePrice(int coins, int gems) {
  return GameConstan::GetCoin() >= coins && GameConstan::GetGem() >= gems;
}

bool UpgradePurchase::Buy(int coins, int gems) const {
  if (item.IsFull() || !OnCheckUpgradePrice(coins, gems)) return false;
  {
    // The braces end the transaction before the flag is set and the purchase is reported.
    SaveTransaction together;
    AddCoinsGem(coins, gems);
    SetNumbers();
    DataManager::GetDataAchievement().AddScoreAchiment(
        item.IsOnCookTab() ? Award::StationUpgrades : Award::IngredientUpgrades, 1);
    // The level is still the old one here. Item 2 of restaurant 1 goes from 1 straight to 3,
    // others from 1 to 2.
    OnUpgradeSuccess(item.LevelAfter(item.Level()));
  }
  if (item.flag) *item.flag = true;
  if (item.restaurant <= 4 || item.restaurant == 6) Tracking(coins, gems);
  return true;
}

void UpgradePurchase::AddCoinsGem(int coins, int gems) const {
  const std::string where = Cat("Upgrade_Res", item.restaurant), what = Cat("Item_", item.id);
  GameSetting::AddScoreDailyTask(DailyTask::Upgrades, 1);
  GameConstan::AddCoin("Upgrade", where, what, -coins);
  GameConstan::AddGem("Upgrade", where, what, -gems);
  GameSetting::AddScoreDailyTask(DailyTask::UpgradeCoins, coins);
}

void UpgradePurchase::SetNumbers() const {
  for (const KitchenNumber& number : KitchenNumber::All()) {
    if (!number.IsOf(item.restaurant) || number.item != item.id || !Changes(item.kind, number.column))
      continue;
    // Prices are stored as integers and times as floats, so whoever reads a key must ask for the
    // same type.
    const int value = number.column == KitchenColumn::burn ? timeBurn : Up1;
    if (number.set) number.set(float(value));
    const std::string key = KeyOf(number, item.restaurant);
    if (key.empty()) continue;
    if (number.column == KitchenColumn::price) DataUtils::SetInt(key, value);
    else DataUtils::SetFloat(key, float(value));
  }
  // The loop writes just Up1 and timeBurn, so the number of slots is set here, live and stored at
  // once.
  if (item.restaurant == 1 && item.id == 1)
    DataUtils::SetInt("Res1_JuiceMachineSlot", Common::Res1_JuiceMachineSlot = Up2);
}

void UpgradePurchase::OnUpgradeSuccess(int lev) const {
  DataUpgrade& upgrades = DataManager::GetDataRes(item.restaurant).dataUpgrade;
  ModelUpgradeData record = upgrades.GetUpgradeData(item.id);
  record.lvl = lev;
  upgrades.SetData(record);
  const std::string steps = Cat("UPGRADE_PROGRESS_RES", item.restaurant);
  // Counts purchases, not levels: a step from 1 to 3 adds one.
  Preferences::SetInt(steps, Preferences::Int(steps) + 1);
}

void UpgradePurchase::Tracking(int coinup, int gemup) const {
  auto stage = [](int level) { return DataManager::GetLevelStage(GameSetting::IDWorldMap, level); };
  if (const int played = GameSetting::Num_LevelsTmp) {
    LastlevelPlayed = Cat("Res", item.restaurant, "_", stage(played) + 1, "_", played);
  } else {
    GameSetting::SetLevelStartEndGroup(0);
    const int next = GameSetting::LevelFindKey;
    LastlevelPlayed = Cat("Res", GameSetting::IDResTracking, "_", stage(next), "_", next);
  }
  Detail = Cat("Res", item.restaurant, "Item", item.id, "_", Words::InEnglish(item.PlainTerm()));
  // The balance is already reduced. With 700 coins left after paying 300, the report says 1000,
  // -300, 700.
  const int coins = GameConstan::GetCoin(), gems = GameConstan::GetGem();
  MyFirebaseTracking::SpenCurrencyUpgrade(LastlevelPlayed, Detail, coins + coinup, -coinup, coins,
                                          gems + gemup, -gemup, gems, Cat(DataLoginUtils::SyncUserId.Get()),
                                          GameSetting::isUserTest);
}
