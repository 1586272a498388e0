/*
 * Daily task scores live in preferences under each task's id, and a change to one rebuilds the
 * sorted list that is shown. The table of tasks is loaded on first need. The rest serves a running
 * level: it attaches tutorials to the tutorial object, charges chosen boosters, and applies the
 * fast cooking and fast service boosters. LoadJsonTutorials has to run before LoadTutorials, which
 * finds no level tutorial in an empty list.
 */
#include "game/core/DailyTasks.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/kitchen/ClockBase.h"
#include "game/level/GameManage.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"

std::vector<DailyTaskObj> SharedCaches::LstDailyObj;
std::map<int, std::vector<DailyTaskObj>> SharedCaches::lstTaskAllGroup;
std::vector<StepTut> SharedCaches::Tutorial;

int DailyTasks::GetScoreDailyTask(int idTask) { return Preferences::Int(Cat("ScoreTask", idTask)); }

// The new score is stored first, because the rebuild reads it back from preferences. The map
// button exists only at times, hence the check.
void DailyTasks::AddScoreDailyTask(int idTask, int number) {
  Preferences::SetInt(Cat("ScoreTask", idTask), GetScoreDailyTask(idTask) + number);
  if (ButtonMap::Instance) ButtonMap::Instance->CheckShowNoticeDailyTask();
  OnSetdataDailyTask();
}

void DailyTasks::OnSetdataDailyTask() {
  if (ConnectDB::_tableDailyTask.empty()) ConnectDB::LoadDataDailyTask();
  std::vector<DailyTaskObj>& shown = SharedCaches::LstDailyObj;
  shown.clear();
  for (const auto& [group, tasks] : ConnectDB::_tableDailyTask) {
    // The preference counts rows from 1. A stored 0 becomes -1, which as size_t is the largest
    // number, so the one comparison below catches it too.
    const size_t row = size_t(Preferences::Int(Cat("SHOW_DAILY_TASK", group)) - 1);
    if (row >= tasks.size()) continue;  // the group shows none, or one that the table no longer has
    const TableDailyTask& task = tasks[row];
    DailyTaskObj entry{.idTask = task.IdTask,
                       .Goal = task.Goal,
                       .Metal = task.RewardMedal,
                       .rewardType = task.RewardType,
                       .numReward = task.RewardNum,
                       .scoreCurrent = GetScoreDailyTask(task.IdTask)};
    // The key's mere presence marks a claimed task, whatever its value. A goal of 0 counts as
    // reached and is never divided by.
    if (Preferences::Has(Cat("DONE_DAILY_TASK", task.IdTask))) entry.perDone = -1;
    else entry.perDone = task.Goal > 0 ? float(entry.scoreCurrent) / float(task.Goal) : 1;
    shown.push_back(entry);
  }
  // Highest share first: 15 of 10 gives 1.5 and stands before 10 of 10, while claimed tasks sink
  // to the end with -1. Equal shares keep the order of their groups.
  std::ranges::stable_sort(shown, std::greater(), &DailyTaskObj::perDone);
}

void DailyTasks::CheckNumUseBoost() {
  if (ConnectDB::_tableDailyTask.empty()) ConnectDB::LoadDataDailyTask();
  const std::vector<TableDailyTask>& first = ConnectDB::_tableDailyTask[1];
  // The whole goal is added at once, and only on an exact match: with a goal of 3, a count of 2 or
  // 4 adds nothing and a count of 3 adds 3.
  if (!first.empty() && LevelState::numUseBoost == first[0].Goal) AddScoreDailyTask(1, first[0].Goal);
}

bool DailyTasks::HasTutorial(const std::string& key) { return DataManager::GetTutorial(key) != 0; }
void DailyTasks::SetTutorial(const std::string& key, int state) {
  DataManager::SetTutorial(key, state);
  MyFirebaseTracking::CompleteTutorial(key);
}

void DailyTasks::LoadJsonTutorials() {
  SharedCaches::Tutorial = ConnectDB::Load<std::vector<StepTut>>("Tutorials");
}

void DailyTasks::LoadTutorials() {
  const int world = RunState::IDWorldMap, level = RunState::Num_Levels;
  Object& host = *UIGameplayManager::Instance->ObjectTut;

  // The table counts the levels of world 2 on from 90.
  const int number = world == 1 && level < 90 ? level : world == 2 ? level + 90 : 0;
  // Level 5 of world 2 is looked up as 95, but its key is made of world and level, "Tutorial25". A
  // number of 0 means that the level has no place in the table.
  if (number && std::ranges::count(SharedCaches::Tutorial, number, &StepTut::Level) &&
      !HasTutorial(Cat("Tutorial", world, level)))
    host.Add<BaseTutorial>().InitStep();

  // The blank at 0 lets the condition serve as index. The range check below must come before the
  // lookup, as other conditions would read outside the array.
  constexpr const char* conditions[] = {"", "tut_notrash", "tut_noburn", "tut_nocusleave"};
  const int condition = LevelState::Condition_Level;
  if (condition >= 1 && condition <= 3 && !HasTutorial(conditions[condition]))
    host.Add<MoreTutorialBase>().InitStep(TypeMoreTutorial::TutorialCondition);
}

void DailyTasks::OnUseBoostLevelscreen() {
  for (auto [chosen, booster] : {std::pair{LevelState::isNofire, 1},
                                 {LevelState::isUsingFaskcook, 6},
                                 {LevelState::isDoubleCoin, 3},
                                 {LevelState::useBoost11, 11},
                                 {LevelState::useBoost26, 26}}) {
    BOOST_TYPE type;
    // The type is set only when the booster is found, so one without a type is neither tracked nor
    // charged.
    if (!chosen || !FindBooster(booster, type)) continue;
    MyFirebaseTracking::UseBoost(booster);
    DataManager::m_DataCurrency.AddBooster(type, -1);
  }
}

// Overwrites the shared cooking times of the current restaurant, then tells the stations, which
// thus find the new values in place. The flag set here is also the one by which
// OnUseBoostLevelscreen charges booster 6.
void DailyTasks::UsingBoostCook() {
  static const std::map<int, std::vector<float*>> times = {
      {2,
       {&Common::Res2_TimeCookJuice, &Common::Res2_TimeCookEgg, &Common::Res2_TimeCookFlour,
        &Common::Res2_TimeCookBread}},
      {3,
       {&Common::Res3_TimeCookJuice, &Common::Res3_TimeCookCream, &Common::Res3_TimeCookLobster,
        &Common::Res3_TimeCookCrab}},
      {4,
       {&Common::Res4_TimeCookBurger, &Common::Res4_TimeCookCoffee, &Common::Res4_TimeCookHotdog,
        &Common::Res4_TimeCookPotato}},
      {5,
       {&Common::Res5_TimeCookDuck, &Common::Res5_TimeCookFish, &Common::Res5_TimeCookJuice,
        &Common::Res5_TimeCookMacaron}}};
  LevelState::isUsingFaskcook = true;
  if (auto found = times.find(RunState::IDRestaurant); found != times.end())
    for (float* time : found->second) *time = Tuning::valueBoost_6;
  // The times of restaurant 1 come from its table; its stations learn of the booster here, as all others do.
  Stage::Root().Each(typeInfo<ClockBase>, false,
                     [](Component& clock) { static_cast<ClockBase&>(clock).OnUsingBoostCookfast(); });
}

void DailyTasks::UsingBoostFastService() {
  constexpr int rounds = 9, lastDish = 25;  // several customers may want the same dish
  // Each round offers all 26 dishes once before any dish gets its next turn.
  for (int round = 0; round < rounds; ++round)
    for (int dish = 0; dish <= lastDish; ++dish)
      GameManage::Instance->ServeCustomer(dish, {}, nullptr, nullptr, false, false, true);
}

void DailyTasks::UsingTestButton(int level) {
  if (!RunState::isUnlockAll) return;
  // Asks whether the key exists, not what it holds, so a stock that was used down to 0 is not
  // filled again.
  auto setOnce = [](const char* key, int value) {
    if (!Preferences::Has(key)) Preferences::SetInt(key, value);
  };
  if (level > 39)
    for (const char* key : {"IsFinish1", "IsFinish2", "IsFinish3"}) Preferences::SetText(key, "Ok");
  if (level >= Tuning::lvUnlockBoost_1) setOnce("BossterNofire", 3);
  if (RunState::Num_Levels >= Tuning::lvUnlockBoost_2) setOnce("BossterTimer", 3);
  if (level < 4) return;
  // The check keeps a finished tutorial from being reported to analytics again.
  if (!HasTutorial("TUTORIAL_UPGRADE")) SetTutorial("TUTORIAL_UPGRADE", 1);
  if (level > 41) setOnce("Congratulation", 1);
}
