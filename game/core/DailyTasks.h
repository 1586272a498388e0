#pragma once
// Progress of the daily tasks, tutorials of levels, and boosters that are spent. Part of GameSetting.
#include <string>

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
  static void AddScoreDailyTask(int idTask, int number);
  static void OnSetdataDailyTask();  // fills LstDailyObj
  static void CheckNumUseBoost();    // task 1 counts the boosters of a level

  static bool HasTutorial(const std::string& key);  // it was played
  static void SetTutorial(const std::string& key, int state);
  static void LoadJsonTutorials();
  static void LoadTutorials();  // starts what the level has to teach

  static void OnUseBoostLevelscreen();  // spends the boosters that were chosen for the level
  static void UsingBoostCook();         // all that cooks takes the booster's time
  static void UsingBoostFastService();  // serves all who wait
  static void UsingTestButton(int level);
};
