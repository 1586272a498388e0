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
      {{"Location", location},
       {"Last_Level_Played", Cat("Res", GameSetting::IDRestaurant, "_", stage + 1, "_", level)},
       {"Detail", std::string(NameOf(REWARD_TYPE(booster)))},
       {"Quantity_before", before},
       {"Quantity_change", change},
       {"Quantity_after", after},
       {"Gem_before", gems + price},
       {"Gem_change", -price},
       {"Gem_after", gems},
       {"Server_user_id", Cat(int(DataLoginUtils::SyncUserId))},
       {"is_tester", GameSetting::isUserTest},
       {"is_Use", used}});
}
