#pragma once
// The day of the daily tasks as it is stored: which tasks and gifts were drawn, what was claimed, and when it
// ends. Progress is counted by DailyTasks.
#include <vector>

#include "game/data/Rewards.h"

struct TaskDay {
  static constexpr int tasks = 8;
  static constexpr int boxes = 3;
  static constexpr int needed[boxes] = {2, 4, tasks};  // claimed tasks that open each box

  static void Draw();  // a task of each group and a set of gifts, unless the day has them
  static std::vector<int> OpenRows(int group);  // those that the player can do; they count from 0
  static void Wipe();
  static bool IsOver();  // midnight has passed since the draw

  static bool IsClaimed(int idTask);
  static void SetClaimed(int idTask);
  static int ClaimedCount();                             // of the tasks that are shown
  static void Replace(int group, int oldTask, int row);  // both tasks lose their progress; rows count from 0

  static bool IsBoxClaimed(int box);
  static bool IsBoxReady(int box);
  static void SetBoxClaimed(int box);
  static std::vector<Reward> BoxRewards(int box);

  static bool HasSomethingToClaim();
};
