/*
 * Prepares the global state that a level or a kitchen reads, then shows its scene directly. Both
 * entries begin with ChooseRestaurant, which loads the tables, selects world and restaurant and
 * installs the bundle, so the later steps can build on it. EnterLevel writes everything before its
 * scene appears, whereas EnterKitchen opens the food afterwards. The scenarios at the end turn
 * words into calls of these functions.
 */
#include "tests/play/Level.h"

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/objects/Scenes.h"
#include "game/app/EasyDownloaderExample.h"
#include "game/app/Zestoria.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/LevelChoice.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/level/ManageRestarant.h"
#include "tests/play/Bundles.h"
#include "tests/play/Map.h"
#include "tests/play/Taught.h"

namespace {
void ChooseRestaurant(int restaurant) {
  // Tests and measurements know no scenes by number.
  if (Scenes::Number("Gameplay") < 0) Zestoria();
  const int world = LevelsOf(restaurant).world;
  // World 0 marks an unknown restaurant, which is refused before the settings below are touched.
  if (!world) throw std::runtime_error(Cat("there is no restaurant ", restaurant));
  GameSetting::IDWorldMap = world;
  GameSetting::IDRestaurant = restaurant;
  GameSetting::maxLevelWorld = LevelCount(world);
  static bool loaded = false;
  if (!std::exchange(loaded, true)) ConnectDB::LoadDataGame();
  GameSetting::FeaturePack = 1;  // was offered
  GameSetting::SP_On = 0;        // no welcome offers
  KeepDailyPopupsAway();
  if (restaurant > 1) DataManager::GetDataRes(restaurant).UnlockRes = "ok";
  if (world == 2) {
    GameData::OnSetLevelUnlock(1, LevelCount(1));
    InstallBundle("map2");  // for the way back
  }
  InstallBundle(Cat("res", restaurant));
}

std::vector<std::string> WordsOf(const std::string& step) {
  std::vector<std::string> words = Split(step, ' ');
  // Four entries let callers index words[1] and words[3] even when the step names fewer.
  words.resize(4);
  return words;
}
}  // namespace

void EnterLevel(int level, int tier, const std::function<void()>& change, int world) {
  const int restaurant = RestaurantAt(world, level);
  ChooseRestaurant(restaurant);
  Preferences::SetInt("WorldMap", world);
  // The map opens nothing by itself before the very first script was played, which suits most tests.
  const bool quiet = !GameSetting::HasTutorial("Tutorial11") && (world > 1 || level > 1);
  // Levels count on across the worlds: if world 1 had 40 levels, level 3 of world 2 would give 40
  // + 3 + 1 = 44.
  Teach((world - 1) * LevelCount(1) + level + 1);
  // Comes after Teach, so that nothing Teach sets can override it.
  if (quiet) DataManager::SetTutorial("Tutorial11", 0);
  if (GameData::OnGetLevel(world) < level) GameData::OnSetLevelUnlock(world, level);
  // Tier 2 stores stage 1: one star is won and the second is to be played for.
  DataManager::SetLevelStage(world, level, tier - 1);
  LevelChoice{world, level, tier}.Begin();
  GameSetting::isStartGame = false;
  EasyDownloaderExample::OnCheckIPADDevice();
  // Runs after the level's own settings, so it can replace them, and before the scene, which then
  // starts with the replacements.
  if (change) change();
  Scenes::ShowNow("Gameplay");
}

void EnterKitchen(int restaurant) {
  ChooseRestaurant(restaurant);
  GameSetting::Num_Levels = LevelsOf(restaurant).last;
  // The settings UnlockFood1 to UnlockFood18 are reached by name.
  for (int step = 1; step <= 18; ++step) GameSetting::Member<int>(Cat("UnlockFood", step)) = 1;
  Scenes::ShowNow("Kitchen");
  // The instance is used after the kitchen scene is shown, so this cannot move further up.
  ManageRestarant::Instance->OpenFood();
}

void SetUpgrades(int restaurant, int level) {
  constexpr int mostItems = 17;
  DataUpgrade& upgrades = DataManager::GetDataRes(restaurant).dataUpgrade;
  for (int item = 1; item <= mostItems; ++item) {
    // This is a copy, so the new levels count once SetData has stored it; its other fields keep
    // their values.
    ModelUpgradeData record = upgrades.Get(item);
    record.lvl = level;
    record.effgp = level;
    upgrades.SetData(record);
  }
}

// level 7 2: level 7 with the second star to win. Of the second world: level 31 1 in 2.
static const bool level = Scenario::Add("level", [](const std::string& rest) {
  std::vector<std::string> words = WordsOf(rest);
  // "31 in 2" leaves out the star. Inserting "1" gives 31, 1, in, 2, so the world is at index 3 in
  // both forms.
  if (words[1] == "in") words.insert(words.begin() + 1, "1");
  EnterLevel(IntOf(words[0], 1), IntOf(words[1], 1), {}, IntOf(words[3], 1));
  Scenario::Frame();
});

// kitchen 8
static const bool kitchen = Scenario::Add("kitchen", [](const std::string& rest) {
  EnterKitchen(IntOf(rest, 1));
  Scenario::Frame();
});

// upgraded 8 3: everything in restaurant 8 is at level 3 when it is entered next.
static const bool upgraded = Scenario::Add("upgraded", [](const std::string& rest) {
  const std::vector<std::string> words = WordsOf(rest);
  SetUpgrades(IntOf(words[0], 1), IntOf(words[1], 1));
});
