#pragma once
// Progress of the daily tasks. Part of GameSetting; defined in game/rewards/DailyTasks.cpp.
#include <string>

#include "engine/base/Fields.h"

// What the daily tasks count. The values are ids in the table "DailyTask" and in saves. Where two tasks ask
// for less and for more of the same, it is the first one's.
enum class DailyTask {
  BoostersInLevel = 1,  // different ones in the same level
  PatienceBoosters,
  DoubleCoinLevels,
  Cupcakes,
  UpgradeCoins,
  Upgrades,
  GemsSpent,
  CleanWins,  // without burned food
  Videos,     // 9 and 10
  Spins = 11,
  WheelBoosters,
  HappyCustomers,  // and 33
  Dishes,          // 14 and 15
  Cards = 16,      // and 17
  Keys = 18,
  Wins,  // 19 and 28
  GemsEarned,
  Tips,
  Likes,
  LivesSpent,
  LostCustomers,  // 24 and 25
  LongestCombos = 26,
  ThreeStarWins,
  Decorations = 29,  // and 30
  Restaurants = 31,
  Gates
};

// A daily task as the player has it.
struct DailyTaskObj {
  int idTask = 0;
  std::string name;
  int Goal = 0;
  int Metal = 0;  // medals that it pays
  int rewardType = 0, numReward = 0;
  int scoreCurrent = 0;
  float perDone = 0;  // scoreCurrent / Goal; -1 once claimed
};

struct DailyTasks {
  static int GetScoreDailyTask(int idTask);
  static DailyTask CountedBy(int idTask);  // what a row of the table asks for
  static void AddScoreDailyTask(DailyTask task, int number);
  static void OnSetdataDailyTask();  // fills LstDailyObj
  static void CheckNumUseBoost();    // the boosters of a level are counted when there are enough

  FIELDS(DailyTasks, GetScoreDailyTask, AddScoreDailyTask, OnSetdataDailyTask, CheckNumUseBoost)
};
