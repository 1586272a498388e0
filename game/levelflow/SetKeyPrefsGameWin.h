#pragma once
// What a won level changes in the player's progress: its stars, its key and card, and the way to the next
// level. The level is the one that GameSetting tells of.
#include <map>
#include <string>

struct SetKeyPrefsGameWin {
  // Whether a win with this star earns the level's key or card. Each is earned once.
  static bool EarnsKey(int stage);
  static bool EarnsCard(int stage);

  // Once for each win. A SaveTransaction around it keeps it together with what else the win brings.
  static void SetKeyPrefs(int _levelStage);

  // Notes how far the player is, for the choice between two saves.
  static void SetMaxLevel(int _rank, int _worldmap, int level);
  static void CheckCompleteRes();  // tells once that all keys of a restaurant are found

  static std::map<std::string, std::string> Result();  // as attribution hears of it; also of a lost level

  static int SelectLevel();  // the first bonus level of the world
  static int MaxLevelRes();  // the last one of the restaurant, 0 for an unknown restaurant
};
