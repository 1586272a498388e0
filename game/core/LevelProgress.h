#pragma once
// Keys, cards and stars: what opens the way to the next levels and restaurants. Part of GameSetting.
#include <string>

#include "engine/base/Fields.h"

// The levels of a restaurant in its world.
struct RestaurantLevels {
  int world, first, last;
};
RestaurantLevels LevelsOf(int restaurant);  // world 0 for one that does not exist
int RestaurantAt(int world, int level);     // 0 in an unknown world
constexpr int LevelCount(int world) { return world == 2 ? 130 : 90; }

struct LevelProgress {
  static int GetKeyUnlock();  // the level whose gate is closed in the current world
  static void SetKeyUnlock(int key);
  static void ForceKeyUnlock(int key, int idMap);
  static void UnlockRes(int idMap, int idLevelUnlock);  // opens the restaurants up to that level

  static bool CheckKeyDone(int mapId, int levelId);   // the level's key was earned
  static bool CheckCardDone(int mapId, int levelId);  // its card
  static void MarkKeyDone(int mapId, int levelId);    // without a win
  static void Reach(int world, int level);            // as if all before it had been won, but for their stars
  static int GetCurrentKeyRes(int IDRes);             // its share of all keys; also sets StatusAllRes
  static void SetlevelKey();                          // sets LevelFindKey
  // Groups of ten: 1 to 10, 11 to 20, … Also sets LevelStartGroupKey and LevelEndGroupKey.
  static bool CheckFullKeyGroup(int level);
  // Groups on the map, where a full ten begins the next one. Level 0 stands for LevelFindKey.
  static void SetLevelStartEndGroup(int currentLevel);

  // Whether all levels have three stars: of a group on the map, of a restaurant, of the game, of the levels
  // that open the bonus level.
  static bool CheckFullStarGroup(int idWorldMap, int level);
  static bool CheckFullStarRes(int IDRes);
  static bool CheckFullStarGame();
  static bool CheckFullLevel();

  static int NewestRes();          // of the current world
  static int Get_CurrentRes();     // the one that is played, else the newest one
  static std::string LevelName();  // with the star to be won: "7-2"; an extra job is only "7"
  static int GetTier();          // of the played level's tables: its stars + 1, at most 3; 4 for an extra job
  static int CheckLevelRest();   // the number of the level within its restaurant
  static bool CheckTypeLevel();  // the goal is coins

  FIELDS(LevelProgress, GetKeyUnlock, SetKeyUnlock, ForceKeyUnlock, UnlockRes, CheckKeyDone, CheckCardDone,
         GetCurrentKeyRes, SetlevelKey, CheckFullKeyGroup, SetLevelStartEndGroup, CheckFullStarGroup,
         CheckFullStarRes, CheckFullStarGame, CheckFullLevel, Get_CurrentRes, CheckLevelRest, CheckTypeLevel)
};
