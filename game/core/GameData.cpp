/*
 * Answers how far the player has come in each world and how long customers wait. Levels are stored
 * unchecked and limited to the world's number of levels when read.
 */
#include "game/core/GameData.h"

#include <algorithm>

#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"

SHARED(GameData);

const std::vector<std::string> GameData::RestaurantName = [] {
  // The blank name at 0 puts the first restaurant at index 1.
  std::vector<std::string> names{""};
  for (const RestaurantFacts& restaurant : RestaurantFacts::All()) names.push_back(restaurant.name);
  return names;
}();

int GameData::OnGetLevel(int idMap) {
  if (idMap == 0) idMap = GameSetting::IDWorldMap;
  const int level = DataManager::GetWorldmapLevels(idMap);
  // Once world 1 has given all its keys, it stays at its last level.
  if (level == TOTAL_LEVEL_WORLD1 && DataManager::GetWorldMapKeys(1) == TOTAL_LEVEL_WORLD1 &&
      DataManager::GetWorldmapLevels(1) != TOTAL_LEVEL_WORLD1)
    OnSetLevelUnlock(1, TOTAL_LEVEL_WORLD1);
  return std::min(level, LevelCount(idMap));
}

void GameData::OnSetLevelUnlock(int idMap, int level) {
  DataManager::GetDataWorld(idMap).UnlockState = level;
}

bool GameData::CheckUnlockLevel(int level) {
  for (int world = 1; world < 3; ++world) {
    // The level counts on through the worlds. If world 1 had 90 levels, 95 would be checked as
    // level 5 of world 2. Whatever is left after two worlds belongs to world 3.
    if (level <= LevelCount(world)) return OnGetLevel(world) >= level;
    level -= LevelCount(world);
  }
  return OnGetLevel(3) >= level;
}

float GameData::OnGetTimeWait() {
  float seconds = GameSetting::TIME_CUS;
  if (GameSetting::IDRestaurant == 1) seconds += Common::Res1_DecoFlower_Bonus + Common::Res1_DecoChair_Bonus;

  constexpr auto patience = "DELTA_CUSTOMER_PATIENCE_BURGER";
  float percent = Preferences::Text("TYPE_USE_BURGER") == patience ? float(Preferences::Float(patience)) : 0;
  // Not a mere query: while booster 12 is chosen, each call also reports its use. Percentages are
  // added before they apply, so 40 seconds with 10 and 20 percent become 52.
  if (GameSetting::useBoost12) {
    percent += GameSetting::valueBoost_12;
    GameSetting::UseBoost(12);
  }
  return seconds + seconds * percent / 100;
}

void GameData::SetTutorialBoostUsingTestbtn(int level) {
  for (int booster : {1, 3, 4, 5, 6, 10, 11}) {
    // A booster that unlocks exactly at this level is left out too.
    if (GameSetting::Member<int>(Cat("lvUnlockBoost_", booster)) >= level) continue;
    const std::string tutorial = Cat("TUTORIAL_BOOST_", booster);
    // The stock is given only while the tutorial is open, so a second call adds none. Booster ids
    // start at 1, their types at 0.
    if (!GameSetting::HasTutorial(tutorial))
      DataManager::m_DataCurrency.AddBooster(BOOST_TYPE(booster - 1), DEFAULT_BOOST_QUANTITY);
    GameSetting::SetTutorial(tutorial, 1);
  }
  if (level > 11) GameSetting::SetTutorial("TUTORIAL_COLLECT_KEY", 1);
}
