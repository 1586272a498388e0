/*
 * Answers how far the player has come: which stars and keys are won, where the next gate stands
 * and which restaurant a level belongs to. The answers come from the saved data of each world and
 * the table of restaurants. Several questions also leave results in RunState, so they are not mere
 * reads. SetlevelKey chooses the level where a key is still to be found, and SetLevelStartEndGroup
 * builds on that choice when it is given 0.
 */
#include "game/core/LevelProgress.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/GameData.h"
#include "game/core/LevelState.h"
#include "game/core/RestaurantFacts.h"
#include "game/core/RunState.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

namespace {
DataWorldmap& World() { return DataManager::GetDataWorld(RunState::IDWorldMap); }

bool HasAllStars(int world, int first, int last) {
  for (int level = first; level <= last; ++level)
    if (DataManager::GetLevelStage(world, level) < 3) return false;
  return true;
}

// 9 gives 0, but 10 gives 10. CheckFullKeyGroup passes level - 1 for this reason, which keeps
// level 10 in the group from 1 to 10.
int TensBefore(int level) { return level / 10 * 10; }
}  // namespace

RestaurantLevels LevelsOf(int restaurant) {
  const RestaurantFacts* facts = RestaurantFacts::Find(restaurant);
  return facts ? facts->levels : RestaurantLevels{};
}

// The last restaurant that starts at or before the level wins, so the table has to be in order of
// levels. With starts at 1 and 41, level 45 gives the second. A level before all starts gives the
// world's first, and a world without restaurants gives 0.
int RestaurantAt(int world, int level) {
  int found = 0;
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (restaurant.levels.world == world && (level >= restaurant.levels.first || !found))
      found = restaurant.id;
  return found;
}

int LevelProgress::GetKeyUnlock() { return World().KeyUnlock; }
void LevelProgress::SetKeyUnlock(int key) { ForceKeyUnlock(key, RunState::IDWorldMap); }
// The gate never goes past the last level: in a world of 90, a gate at 91 is stored as 90.
// SetlevelKey allows for this.
void LevelProgress::ForceKeyUnlock(int key, int idMap) {
  DataManager::GetDataWorld(idMap).KeyUnlock = std::min(key, LevelCount(idMap));
}

void LevelProgress::UnlockRes(int idMap, int idLevelUnlock) {
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (restaurant.id > 1 && restaurant.levels.world == idMap && idLevelUnlock > restaurant.levels.first)
      DataManager::GetDataRes(restaurant.id).UnlockRes = "ok";
}

// Any one of three records is enough: the stars won, the preference or the saved item. MarkKeyDone
// writes the last two.
bool LevelProgress::CheckKeyDone(int mapId, int levelId) {
  return DataManager::GetLevelStage(mapId, levelId) >= ConnectDB::GetKeyLevel(levelId, mapId) ||
         Preferences::Has(Cat("KeyDone", mapId, "_", levelId)) ||
         DataManager::GetItemKeyData(mapId, levelId) == 1;
}

bool LevelProgress::CheckCardDone(int mapId, int levelId) {
  return DataManager::GetLevelStage(mapId, levelId) >= ConnectDB::GetCardLevel(levelId, mapId) ||
         Preferences::Has(Cat("CardDone", mapId, "_", levelId)) ||
         DataManager::GetItemCardData(mapId, levelId) == 1;
}

void LevelProgress::MarkKeyDone(int mapId, int levelId) {
  Preferences::SetText(Cat("KeyDone", mapId, "_", levelId), "ok");
  DataManager::SetItemKeyData(mapId, levelId, 1);
}

// The level itself gets no key, only those before it. Gates stand at 11, 21 and so on: level 11
// keeps gate 11, while 12 gives 20 / 10 * 10 + 1 = 21.
void LevelProgress::Reach(int world, int level) {
  UnlockRes(world, level);
  for (int before = 1; before < level; ++before) MarkKeyDone(world, before);
  DataManager::GetDataWorld(world).UnlockState = level;
  ForceKeyUnlock((level + 8) / 10 * 10 + 1, world);  // the first gate that is not behind it
}

// All keys together fill one restaurant after the other, as many as it has levels.
int LevelProgress::GetCurrentKeyRes(int IDRes) {
  const RestaurantLevels levels = LevelsOf(IDRes);
  if (!levels.world) return 0;
  const int size = levels.last - levels.first + 1;
  // Counts the levels in front of this restaurant, through both worlds. If the first restaurant
  // has 40 levels and there are 50 keys, it shows 40 and the next one 50 - 40 = 10.
  const int before = levels.first - 1 + (levels.world == 2 ? LevelCount(1) : 0);
  int keys = std::max(0, DataManager::GetWorldMapKeys(1) + DataManager::GetWorldMapKeys(2) - before);
  if (LevelsOf(IDRes + 1).world) keys = std::min(keys, size);  // the last one takes what is left

  RunState::StatusAllRes.assign(RestaurantFacts::All().size() + 1, 0);
  for (int reached = 1; reached <= IDRes + (keys >= size ? 1 : 0); ++reached)
    RunState::StatusAllRes[reached] = 1;
  return keys;
}

void LevelProgress::SetlevelKey() {
  const int world = RunState::IDWorldMap;
  const int gate = GetKeyUnlock(), reached = GameData::OnGetLevel();
  // Keys matter only when the player stands at the gate and has too few: gate 21 asks for 20.
  if (reached != gate || World().TotalKeys >= gate - 1) {
    RunState::LevelFindKey = reached;
    return;
  }
  const int last = LevelCount(world);  // has its gate behind it, the others before them
  const int end = gate == last ? gate + 1 : gate;
  // Looks through the ten levels that belong to the gate, 11 to 20 for gate 21. If the last level
  // of the world is the gate, it is searched too, and it is chosen outright while it has no star.
  for (int level = std::max(1, end - 10); level < end; ++level)
    if (!CheckKeyDone(world, level)) {
      RunState::LevelFindKey = gate == last && DataManager::GetLevelStage(world, last) == 0 ? last : level;
      return;
    }
}

// Compares all keys of the world with the end of the group: level 15 needs 20 keys, not ten of its
// own.
bool LevelProgress::CheckFullKeyGroup(int level) {
  RunState::LevelStartGroupKey = TensBefore(level - 1) + 1;
  RunState::LevelEndGroupKey = RunState::LevelStartGroupKey + 9;
  return World().TotalKeys >= RunState::LevelEndGroupKey;
}

void LevelProgress::SetLevelStartEndGroup(int currentLevel) {
  // 0 stands for the level that SetlevelKey found, so that has to run first. For level 15 the
  // group is 11 to 21; its end is the first level of the next group.
  if (currentLevel == 0) currentLevel = RunState::LevelFindKey;
  if (int restaurant = RestaurantAt(RunState::IDWorldMap, currentLevel)) RunState::IDResTracking = restaurant;
  RunState::LevelStartGroup = TensBefore(currentLevel) + 1;
  RunState::LevelEndGroup = RunState::LevelStartGroup + 10;
}

bool LevelProgress::CheckFullStarGroup(int idWorldMap, int level) {
  return HasAllStars(idWorldMap, TensBefore(level) + 1, TensBefore(level) + 10);
}

bool LevelProgress::CheckFullStarRes(int IDRes) {
  const RestaurantLevels levels = LevelsOf(IDRes);
  return levels.world && levels.world == RunState::IDWorldMap &&
         HasAllStars(levels.world, levels.first, levels.last);
}

bool LevelProgress::CheckFullStarGame() {
  return HasAllStars(1, 1, LevelCount(1)) && HasAllStars(2, 1, LevelCount(2));
}

bool LevelProgress::CheckFullLevel() { return HasAllStars(1, 1, 70) && HasAllStars(2, 1, 90); }

int LevelProgress::NewestRes() {
  return std::max(1, RestaurantAt(RunState::IDWorldMap, World().UnlockState));
}

// Restaurant 0 means that none is chosen, and the newest one stands in.
int LevelProgress::Get_CurrentRes() { return RunState::IDRestaurant ? RunState::IDRestaurant : NewestRes(); }

std::string LevelProgress::LevelName() {
  const int level = RunState::Num_Levels;
  return RunState::isPlayLevelExtra ? Cat(level) : Cat(level, "-", GetTier());
}

int LevelProgress::GetTier() {
  if (RunState::isPlayLevelExtra) return 4;
  return std::min(DataManager::GetLevelStage(RunState::IDWorldMap, RunState::Num_Levels) + 1, 3);
}

// The level's number within its restaurant, from 1: level 45 of one that starts at 41 is 5. It is
// 0 when the restaurant is not in the current world.
int LevelProgress::CheckLevelRest() {
  const RestaurantLevels levels = LevelsOf(RunState::IDRestaurant);
  return levels.world && levels.world == RunState::IDWorldMap ? RunState::Num_Levels - levels.first + 1 : 0;
}

bool LevelProgress::CheckTypeLevel() { return LevelState::Type_Level != 2 && LevelState::Type_Level != 3; }
