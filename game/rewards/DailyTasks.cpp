/*
 * Keeps the scores of the daily tasks and builds the sorted list that the popup shows. Adding to a
 * score also raises the tasks that count the same thing, then updates the badge and rebuilds the
 * list from the stored rows and scores. The table of tasks is loaded on first need.
 */
#include "game/core/DailyTasks.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/map/hub/ButtonMap.h"

std::vector<DailyTaskObj> SharedCaches::LstDailyObj;
std::map<int, std::vector<DailyTaskObj>> SharedCaches::lstTaskAllGroup;

namespace {
// Tasks that ask for more of what another one counts.
struct Twin {
  int idTask;
  DailyTask task;
};
constexpr Twin twins[] = {{10, DailyTask::Videos},        {15, DailyTask::Dishes},
                          {17, DailyTask::Cards},         {25, DailyTask::LostCustomers},
                          {28, DailyTask::Wins},          {30, DailyTask::Decorations},
                          {33, DailyTask::HappyCustomers}};
}  // namespace

int DailyTasks::GetScoreDailyTask(int idTask) { return Preferences::Int(Cat("ScoreTask", idTask)); }

DailyTask DailyTasks::CountedBy(int idTask) {
  const auto twin = std::ranges::find(twins, idTask, &Twin::idTask);
  // An id without a twin is its own task, and the cast does not check that such a task exists.
  return twin == std::end(twins) ? DailyTask(idTask) : twin->task;
}

void DailyTasks::AddScoreDailyTask(DailyTask task, int number) {
  auto add = [number](int idTask) {
    Preferences::SetInt(Cat("ScoreTask", idTask), CappedSum(GetScoreDailyTask(idTask), number));
  };
  {
    Preferences::Transaction together;
    add(int(task));
    // One win raises the score of Wins and also that of task 28, each under its own key.
    for (const Twin& twin : twins)
      if (twin.task == task) add(twin.idTask);
  }
  if (ButtonMap::Instance) ButtonMap::Instance->CheckShowNoticeDailyTask();
  OnSetdataDailyTask();
}

void DailyTasks::OnSetdataDailyTask() {
  if (ConnectDB::_tableDailyTask.empty()) ConnectDB::LoadDataDailyTask();
  std::vector<DailyTaskObj>& shown = SharedCaches::LstDailyObj;
  shown.clear();
  for (const auto& [group, tasks] : ConnectDB::_tableDailyTask) {
    // Rows are stored counting from 1. A stored 0 becomes the largest size_t and fails the check
    // below.
    const size_t row = size_t(Preferences::Int(Cat("SHOW_DAILY_TASK", group)) - 1);
    if (row >= tasks.size()) continue;  // the group shows none, or one that the table no longer has
    const TableDailyTask& task = tasks[row];
    DailyTaskObj entry{.idTask = task.IdTask,
                       .Goal = task.Goal,
                       .Metal = task.RewardMedal,
                       .rewardType = task.RewardType,
                       .numReward = task.RewardNum,
                       .scoreCurrent = GetScoreDailyTask(task.IdTask)};
    // Claimed tasks get -1 and sink to the end. The share is not capped, so 12 of 10 gives 1.2 and
    // comes before 0.5; equal shares keep the order of their groups.
    if (Preferences::Has(Cat("DONE_DAILY_TASK", task.IdTask))) entry.perDone = -1;
    else entry.perDone = task.Goal > 0 ? float(entry.scoreCurrent) / float(task.Goal) : 1;
    shown.push_back(entry);
  }
  std::ranges::stable_sort(shown, std::greater(), &DailyTaskObj::perDone);
}

void DailyTasks::CheckNumUseBoost() {
  if (ConnectDB::_tableDailyTask.empty()) ConnectDB::LoadDataDailyTask();
  const std::vector<TableDailyTask>& first = ConnectDB::_tableDailyTask[1];
  // The whole goal is added at once when the number matches it: with a goal of 3, the third
  // booster adds 3, while the second and a fourth add nothing.
  if (!first.empty() && LevelState::numUseBoost == first[0].Goal)
    AddScoreDailyTask(DailyTask::BoostersInLevel, first[0].Goal);
}
