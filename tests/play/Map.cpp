// A way onto the map for tests and scenarios, at any point of the player's progress.
#include "tests/play/Map.h"

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/objects/Scenes.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/path/KeyGates.h"
#include "game/rewards/Achievement.h"
#include "tests/play/Bundles.h"
#include "tests/play/Taught.h"

void KeepDailyPopupsAway() {
  ConnectDB::LoadDataAchievement();
  Stamp(DataManager::GetDataCurrency().TimeLoginGame).SetNow();
  Preferences::Delete("TIMEWELCOMEBACK_1");
  Preferences::SetText("ShowFoodFest", "ok");
  for (const char* used : {"ADSINTER_UPGRADE", "ADSINTER_GAMEWIN", "ADSINTER_GAMELOSE_CLOSE"})
    Preferences::SetInt(used, 99);
  for (const auto& [type, row] : ConnectDB::_tableAchievement) Achievement(type).SetAnnounced(5);
}

void SetProgress(int world, int level, int missingKeys) {
  static bool loaded = false;
  if (!std::exchange(loaded, true)) ConnectDB::LoadDataGame(), ConnectDB::LoadCoutryLanguage();
  if (world == 2) {
    SetProgress(1, LevelCount(1));
    DataManager::SetLevelStage(1, LevelCount(1), 3);
    DataManager::SetWorldMapKeys(1, LevelCount(1));
    DataManager::GetDataWorld(1).RewardWorld = 1;
    InstallBundle("map2");
    GameSetting::LoadBundleMap2("map2");
  }
  GameSetting::IDWorldMap = world;
  Preferences::SetInt("WorldMap", world);
  GameSetting::maxLevelWorld = LevelCount(world);
  ConnectDB::LoadIndexRankKey(world);
  for (int won = 1; won <= LevelCount(world); ++won)
    DataManager::SetLevelStage(world, won,
                               won < level - missingKeys ? ConnectDB::GetKeyLevel(won, world) : 0);
  GameData::OnSetLevelUnlock(world, level);
  DataManager::SetWorldMapKeys(world, level - 1 - missingKeys);
  int gate = 11;  // the last one that is still closed
  while (gate < level) gate += 10;
  GameSetting::SetKeyUnlock(gate);
  for (int restaurant = 2; restaurant <= 8; ++restaurant)
    if (const KeyGate* at = KeyGates::Of(restaurant); at->world == world && at->level < level)
      DataManager::GetDataRes(restaurant).UnlockRes = "ok";
  GameSetting::LevelFindKey = 0;
  GameSetting::SetlevelKey();
  GameSetting::Num_Levels = GameSetting::Num_LevelsTmp = std::max(level - 1, 1);
  GameSetting::isFirstTimeLoginGame = true;
  GameSetting::wasInterrupted = false;
  GameSetting::FeaturePack = 1;  // was offered
  GameSetting::SP_On = 0;        // no welcome offers
  KeepDailyPopupsAway();
  GameData::SetTutorialBoostUsingTestbtn(LevelCount(1));
  Teach();
}

// map 1 21 3: the map of world 1 before its level 21, with 3 keys missing, as it shows after the game's
// start.
static const bool added = Scenario::Add("map", [](const std::string& rest) {
  std::vector<std::string> numbers = Split(rest, ' ');
  numbers.resize(3);
  const int world = IntOf(numbers[0], 1);
  SetProgress(world, IntOf(numbers[1], 1), IntOf(numbers[2]));
  Scenes::ShowNow(Cat("Map", world));
  Scenario::Frame();
});

// For scenarios that get to the map by taps and are about something else.
static const bool undisturbed =
    Scenario::Add("undisturbed", [](const std::string&) { KeepDailyPopupsAway(); });

// starred 1 10: the first ten levels of world 1 have all their stars.
static const bool starred = Scenario::Add("starred", [](const std::string& rest) {
  const std::vector<std::string> numbers = Split(rest, ' ');
  for (int level = 1; level <= IntOf(numbers.at(1)); ++level)
    DataManager::SetLevelStage(IntOf(numbers[0]), level, 3);
});
