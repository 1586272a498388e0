/*
 * Checks the global settings of the game: how they are reached by name, which of them are backed
 * by preferences or the save, and how boosters and daily tasks are counted. The tests write a
 * preference, a table or a save entry and then read the member that depends on it. All this state
 * is static, so a test sets the members it relies on first. The last two tests cover the two kinds
 * of singleton that managers and services are built on.
 */
#include "game/core/GameSetting.h"

#include <gtest/gtest.h>

#include "engine/objects/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameData.h"
#include "game/core/Singleton.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

TEST(GameSetting, ItsMembersAreReachedByName) {
  const TypeInfo* type = FindSharedType("GameSetting");
  ASSERT_TRUE(type);
  for (const char* name :
       {"IDWorldMap", "valueBoost_26", "CoinsPack8Sales", "Res_Item18_Up", "isDish2Res5", "P2_TimeSale"})
    EXPECT_TRUE(type->FindField(name)) << name;
  // Gives access to the variable itself, so the assignment is seen through the plain name. The
  // type has to be the exact one: asking for a float as int throws.
  GameSetting::Member<int>("PriceBoost_12") = 5;
  EXPECT_EQ(GameSetting::PriceBoost_12, 5);
  EXPECT_THROW(GameSetting::Member<int>("valueBoost_12"), std::exception);  // it is a float
}

TEST(GameSetting, PreferencesHaveDefaultsThatAreNotStored) {
  EXPECT_EQ(GameSetting::LEVEL_UNLOCK_ADS_INTERTISAL, 6);
  EXPECT_FALSE(Preferences::Has("Lv_UnlockAdsInter"));
  // The flag is stored as a number, 1 for yes and 2 for no.
  Preferences::SetInt("newUser_2", 2);
  EXPECT_FALSE(GameSetting::isNewUser);
  GameSetting::isNewUser = true;
  EXPECT_EQ(Preferences::Int("newUser_2"), 1);
}

TEST(GameSetting, UpgradeLevelsFollowTheSave) {
  EXPECT_EQ(GameSetting::Pan_Crab_Up, 1);
  // Row 2 of restaurant 3 is reached under two names, Pan_Crab_Up and Res_Item2_Up. A row that
  // isn't in the save reads as level 1.
  DataManager::GetDataRes(3).dataUpgrade.SetData({.id = 2, .lvl = 3});
  GameSetting::IDRestaurant = 3;
  EXPECT_EQ(GameSetting::Pan_Crab_Up, 3);
  EXPECT_EQ(GameSetting::Res_Item2_Up, 3);
  EXPECT_EQ(GameSetting::Pan_Donut_Up, 1);
}

TEST(GameSetting, ABoosterCountsOnceInALevel) {
  ConnectDB::_tableDailyTask = {{1, {{.Goal = 2, .IdTask = 1}}}};
  // Three different boosters are among the five uses. The task has a goal of 2 and is credited
  // with 2 at the second; the third adds nothing.
  for (int booster : {3, 3, 26, 4, 26}) GameSetting::UseBoost(booster);
  EXPECT_EQ(GameSetting::numUseBoost, 3);
  EXPECT_EQ(GameSetting::GetScoreDailyTask(1), 2);  // when the second one was used
  GameSetting::ResetGP();
  EXPECT_FALSE(GameSetting::isUseBoost26);
  EXPECT_EQ(GameSetting::numUseBoost, 0);
}

TEST(GameSetting, CustomersWaitLongerWithTheBoosterForIt) {
  GameSetting::TIME_CUS = 20;
  EXPECT_EQ(GameData::OnGetTimeWait(), 20);
  GameSetting::useBoost12 = true;
  GameSetting::valueBoost_12 = 50;
  // 20 seconds and 50 percent more are 30. The second call must not build on the first, which
  // would give 45, nor count the booster again.
  EXPECT_EQ(GameData::OnGetTimeWait(), 30);
  EXPECT_EQ(GameData::OnGetTimeWait(), 30);
  EXPECT_EQ(GameSetting::numUseBoost, 1);
}

TEST(GameSetting, DailyTasksAreSortedByProgress) {
  // Each group offers rows of tasks, and SHOW_DAILY_TASK with the group's number says which one is
  // shown, counted from 1.
  ConnectDB::_tableDailyTask = {{1, {{.Goal = 10, .IdTask = 1}}},
                                {2, {{.Goal = 0, .IdTask = 5}, {.Goal = 20, .IdTask = 2}}},
                                {3, {{.Goal = 1, .IdTask = 3}}},
                                {4, {{.Goal = 5, .IdTask = 4}}},
                                {5, {{.Goal = 5, .IdTask = 6}}}};
  for (auto [group, row] : {std::pair{1, 1}, {2, 2}, {3, 1}, {4, 9}})
    Preferences::SetInt(Cat("SHOW_DAILY_TASK", group), row);
  Preferences::SetInt("DONE_DAILY_TASK3", 1);
  // Task 1 gets 5 of 10 and task 2 gets 10 of 20, both 0.5, and the tie leaves them in the order
  // of their groups. A task whose reward is taken is marked -1 and so goes to the end.
  GameSetting::AddScoreDailyTask(DailyTask::BoostersInLevel, 5);
  GameSetting::AddScoreDailyTask(DailyTask::PatienceBoosters, 10);
  std::string shown;
  for (const DailyTaskObj& task : GameSetting::LstDailyObj) shown += Cat(task.idTask, ":", task.perDone, " ");
  EXPECT_EQ(shown, "1:0.5 2:0.5 3:-1 ");  // group 4 has no ninth row, group 5 shows none

  // Group 2 now shows its first row with a goal of 0, which counts as complete and moves to the
  // front.
  Preferences::SetInt("SHOW_DAILY_TASK2", 1);
  GameSetting::OnSetdataDailyTask();
  EXPECT_EQ(GameSetting::LstDailyObj[0].perDone, 1);  // nothing to reach is done
}

TEST(GameSetting, WhatIsDoneCountsForEachTaskThatAsksForIt) {
  GameSetting::AddScoreDailyTask(DailyTask::Wins, 2);
  GameSetting::AddScoreDailyTask(DailyTask::Keys, 1);
  std::string counted;
  // Goes through all numbers, so a score that ended up with a wrong task shows as well: wins count
  // for 19 and 28, keys for 18 alone.
  for (int task = 1; task <= 32; ++task)
    if (int score = GameSetting::GetScoreDailyTask(task)) counted += Cat(task, ":", score, " ");
  EXPECT_EQ(counted, "18:1 19:2 28:2 ");
}

class Manager : public SingletonPersistent<Manager> {};
COMPONENT(Manager, Component);
class Service : public Singleton<Service> {};
COMPONENT(Service, Component);

TEST(Singletons, TheFirstManagerStaysAndLaterCopiesGo) {
  Object& first = Object::Create("first");
  first.Add<Manager>();
  // Held as a Ref because adding the component destroys the object at once; a plain reference
  // would dangle.
  Ref<Object> second = Object::Create("second");
  second->Add<Manager>();
  EXPECT_FALSE(second);
  EXPECT_EQ(&Manager::Instance->object(), &first);
  // The first one is moved below the survivors.
  EXPECT_TRUE(first.IsBelow(Stage::Survivors()));
}

TEST(Singletons, AServiceIsMadeOnceAndNotAfterTheEnd) {
  // The first call creates the object with the service on it, and later calls return the same one.
  // After Quit the answer is null instead of a new object, so callers have to be ready for that
  // while the game shuts down.
  Service* service = Service::Instance();
  ASSERT_TRUE(service);
  EXPECT_EQ(service->object().Name(), "Service (Singleton)");
  EXPECT_EQ(Service::Instance(), service);
  Stage::Frame(0.02);
  Stage::Quit();
  EXPECT_EQ(Service::Instance(), nullptr);
}
