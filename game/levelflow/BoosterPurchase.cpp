/*
 * Reports a purchase whose gems are already gone, since the old balance is worked out from the
 * present one: a price of 30 that leaves 70 gems is sent as 100, -30 and 70.
 */
#include "game/levelflow/BoosterPurchase.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/services/MyFirebaseTracking.h"

void BoosterPurchase::Track() const {
  if (GameSetting::Num_LevelsTmp == 0) GameSetting::SetLevelStartEndGroup(0);
  const int gems = GameConstan::GetGem(), level = GameSetting::Num_Levels;
  const int stage = DataManager::GetLevelStage(GameSetting::IDWorldMap, level);
  MyFirebaseTracking::SpendCurrencyBoost(
      location,
      lastLevel.empty() ? Cat("Res", GameSetting::IDRestaurant, "_", stage + 1, "_", level) : lastLevel,
      NameOf(REWARD_TYPE(booster)), before, change, after, gems + price, -price, gems,
      Cat(int(DataLoginUtils::SyncUserId)), GameSetting::isUserTest, used);
}
