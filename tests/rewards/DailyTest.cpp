/*
 * Checks the daily rewards, meaning the login bonus, daily tasks, spin wheel and achievements,
 * mostly through the same calls that the game's screens make. The fixture sets a known moment and
 * level; a test then writes saved state, opens the map if it needs popups, acts, and reads the
 * save back. What is written before the map opens is what the map starts from, so that order
 * matters. Time in the scene moves only by the frames that a test runs.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "game/app/Zestoria.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateRecords.h"
#include "game/gallery/DailyBonus.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/rewards/Achievement.h"
#include "game/rewards/AchievementControl.h"
#include "game/rewards/DailyBonusController.h"
#include "game/rewards/DailyTaskController.h"
#include "game/rewards/DailyTaskItem.h"
#include "game/rewards/DailyWeeklGift.h"
#include "game/rewards/SpinWheel.h"
#include "game/rewards/TaskDay.h"
#include "game/rewards/achievementNotice.h"
#include "game/shop/WelcomeBack.h"
#include "game/ui/popups/UIController.h"
#include "tests/play/Level.h"
#include "tests/play/Map.h"

namespace {
// Each test starts at noon on the first day of a year, at level 8 of world 1. Yesterday thus lies
// in another month and year, and the expected dates below are counted from that noon.
struct DailyTest : testing::Test {
  DailyTest() {
    Zestoria();
    Clock::SetUtc(DateTime::Of(2027, 1, 1, 12));
    SetProgress(1, 8);
  }
  ~DailyTest() override { Stage::Clear(); }

  static void ShowMap() {
    Scenes::ShowNow("Map1");
    Pass(0.1);
  }
  // Runs at least the time asked for. Tenths don't add up exactly: ten of them stay just below 1,
  // so Pass(1) runs eleven frames.
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.1) Stage::Frame(0.1);
  }
  // Needs the map, which the callers show first. Throws when the task wasn't dealt, so a wrong
  // setup can't pass for a result.
  static DailyTaskItem& OpenRowOf(int idTask) {
    UIController::Instance->InitDailyTask();
    for (const Ref<DailyTaskItem>& row : DailyTaskController::intance->LstIem)
      if (row->idTask == idTask) return *row;
    throw std::runtime_error("the task is not shown");
  }
  // The first slot gets what is missing to 100, so the sum must not exceed that. SpinPack2 belongs
  // to slot 1, and so on up to slot 7.
  static void Weigh(std::array<int, 7> weights) {  // of all slots but the first
    std::tie(Common::SpinPack2, Common::SpinPack3, Common::SpinPack4, Common::SpinPack5, Common::SpinPack6,
             Common::SpinPack7, Common::SpinPack8) = std::tuple_cat(weights);
  }
};
}  // namespace

TEST_F(DailyTest, TheBonusCountsCalendarDays) {
  const struct {
    const char* claimed;
    int days;
    // Dates count, not hours: one minute before midnight is already a day ago, and 47 hours make
    // two days. A claim in the future isn't due, but a stamp that can't be read is, lest the bonus
    // be blocked.
    bool due;
  } cases[] = {{"2026/12/31 23:59:00", 1, true},   {"2026/12/30 13:00:00", 2, true},
               {"2026/06/30 12:00:00", 185, true}, {"2027/01/01 00:00:00", 0, false},
               {"2027/01/03 08:00:00", 0, false},  {"yesterday", 0, true}};
  for (const auto& [claimed, days, due] : cases) {
    DataManager::GetDataCurrency().TimeLoginGame = claimed;
    EXPECT_EQ(DailyBonusController::CheckTimeLogin(), days) << claimed;
    EXPECT_EQ(DailyBonusController::IsDue(), due) << claimed;
  }
}

TEST_F(DailyTest, RefreshesGoThroughTheGroupAndDropTheProgressOfBothTasks) {
  SetProgress(1, 20);
  Preferences::SetInt("SHOW_DAILY_TASK1", 3);  // of the tasks 1, 4, 3, 2, 13
  ShowMap();
  for (DailyTask task : {DailyTask::BoostersInLevel, DailyTask::DoubleCoinLevels})
    GameSetting::AddScoreDailyTask(task, 1);
  DailyTaskItem& row = OpenRowOf(3);
  // The saved position counts from 1, so 3 means task 3. The round starts at the head of the
  // group, returns to task 3 only after the other four, then begins again.
  for (int next : {1, 4, 2, 13, 3, 1}) {
    row.StartSelectNewTask();
    EXPECT_EQ(row.idTask, next);
    EXPECT_EQ(GameSetting::GetScoreDailyTask(1) + GameSetting::GetScoreDailyTask(3), 0);
  }
  EXPECT_EQ(Preferences::Int("SHOW_DAILY_TASK1"), 1);
}

TEST_F(DailyTest, ABeginnerIsDealtEightTasksThatCanBeDone) {
  SetProgress(1, 2);
  for (int day = 0; day < 30; ++day) {
    // Without the wipe, the next draw would go on with the same day. Thirty days are drawn because
    // one lucky deal proves little.
    TaskDay::Wipe();
    Preferences::SetInt("SHOW_DAILY_TASK3", 9);  // of a table that was longer
    TaskDay::Draw();
    EXPECT_EQ(GameSetting::LstDailyObj.size(), 8u);
    for (const DailyTaskObj& task : GameSetting::LstDailyObj)
      EXPECT_FALSE(std::ranges::count(std::array{1, 2, 3, 4, 11, 12, 29, 30, 31, 32}, task.idTask))
          << task.idTask;
  }
}

TEST_F(DailyTest, WhatHasRunOutIsDealtNoMore) {
  SetProgress(2, LevelCount(2));
  for (int world : {1, 2})
    for (int level = 1; level <= LevelCount(world); ++level) DataManager::SetLevelStage(world, level, 3);
  for (int restaurant = 1; restaurant <= 8; ++restaurant) SetUpgrades(restaurant, 3);
  auto missions = ConnectDB::Load<std::vector<ProcessMission>>("ProcessMission");
  for (ProcessMission& mission : missions) mission.Builted = true;
  DataManager::m_DataDecorate.SetString("MissionDecorateProcess", ToJson(missions).Print());
  Preferences::SetInt("SHOW_DAILY_TASK4", 1);
  // No wipe comes before this draw, so task 16 stays although nothing is left to do for it. Only a
  // new day leaves it out.
  TaskDay::Draw();
  EXPECT_TRUE(std::ranges::count(GameSetting::LstDailyObj, 16, &DailyTaskObj::idTask)) << "a day goes on";
  for (int day = 0; day < 30; ++day) {
    TaskDay::Wipe();
    TaskDay::Draw();
    EXPECT_EQ(GameSetting::LstDailyObj.size(), 8u);
    for (const DailyTaskObj& task : GameSetting::LstDailyObj)
      EXPECT_FALSE(std::ranges::count(std::array{5, 6, 16, 17, 18, 29, 30, 31, 32}, task.idTask))
          << task.idTask;
  }
  // Two levels owe stars again, which reopens some tasks of the group. The rows returned count
  // from 0, unlike the saved position.
  for (int level : {1, 2}) DataManager::SetLevelStage(2, level, 0);
  EXPECT_EQ(TaskDay::OpenRows(4), (std::vector{0, 4})) << "two cards are left, but not four";
}

TEST_F(DailyTest, ARefreshThatFindsNoOtherTaskCostsNothing) {
  // The group shrinks to one task in both places that hold it, so a refresh has nothing to change
  // to.
  ConnectDB::_tableDailyTask[1].resize(1);
  GameSetting::lstTaskAllGroup[1].resize(1);
  ConnectDB::DailyTaskRefresh.NumAds = 0;
  DataManager::GetDataCurrency().Gems = 10;
  ShowMap();
  OpenRowOf(1).ClickbtnRefesh();
  EXPECT_EQ(GameConstan::GetGem(), 10);
}

TEST_F(DailyTest, ATaskPaysUnlimitedLives) {
  Preferences::SetInt("SHOW_DAILY_TASK2", 3);
  ShowMap();
  GameSetting::AddScoreDailyTask(DailyTask::GemsSpent, 10);
  OpenRowOf(7).ClickBtnClaim();
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
}

TEST_F(DailyTest, StampsThatCannotBeReadStopNothingForEver) {
  Preferences::SetText("RANDOM_DAILY_1", "Ok");
  for (const char* key : {"COUNT_TIME_DAILYTASK_1", "TIMEWELCOMEBACK_1", "TIME_PLAY_1"})
    Preferences::SetText(key, "?");
  ShowMap();
  UIMapHandle::Instance->ReLoadCanvas();
  // Each bad stamp is replaced by one that works: the end of today for the tasks, and now for the
  // welcome offer, which therefore stays closed.
  EXPECT_EQ(Preferences::Text("COUNT_TIME_DAILYTASK_1"), "2027/01/01 23:59:59");
  EXPECT_EQ(Preferences::Text("TIMEWELCOMEBACK_1"), "2027/01/01 12:00:00");
  EXPECT_EQ(Achievement(1).score, 1);
  EXPECT_FALSE(WelcomeBack::instance);
}

TEST_F(DailyTest, APlayDayIsTwentyFourHours) {
  ShowMap();
  // The day runs from the check at 20:00, not from midnight: 19:00 is 23 hours later and adds
  // nothing, 20:00 completes the 24.
  for (auto [day, hour, counted] : {std::tuple{1, 20, 1}, {2, 19, 1}, {2, 20, 2}}) {
    Clock::SetUtc(DateTime::Of(2027, 1, day, hour));
    UIMapHandle::Instance->OnCheckTimePlay();
    EXPECT_EQ(Achievement(1).score, counted);
  }
}

TEST_F(DailyTest, TheRollGoesFromTheLastSlotDownAndLeavesOutBoostersThatAreLocked) {
  // The first slot keeps 100 - 65 = 35. From the top, slot 7 takes 81 to 100, slot 6 takes 71 to
  // 80, and so on to slot 3 with 41 to 50. Slot 2 weighs nothing, slot 1 takes 36 to 40, and the
  // rest is slot 0.
  Weigh({5, 0, 10, 10, 10, 10, 20});
  for (auto [roll, slot] : {std::pair{100, 7}, {81, 7}, {80, 6}, {41, 3}, {40, 1}, {36, 1}, {35, 0}, {1, 0}})
    EXPECT_EQ(SpinPrize::SlotAt(roll), slot) << roll;

  Weigh({0, 0, 100, 0, 0, 0, 0});
  GameData::OnSetLevelUnlock(1, GameSetting::lvUnlockBoost_1);
  EXPECT_EQ(SpinPrize::Roll(), 3);
  GameData::OnSetLevelUnlock(1, GameSetting::lvUnlockBoost_1 - 1);
  EXPECT_EQ(SpinPrize::Roll(), 0);
  // The 99 of the locked slot leave the draw instead of going to slot 0, so the single 1 of slot 2
  // wins for certain.
  Weigh({0, 1, 99, 0, 0, 0, 0});
  EXPECT_EQ(SpinPrize::Roll(), 2);
}

TEST_F(DailyTest, EachSpinEndsWithItsSlotUnderThePointer) {
  ShowMap();
  ConnectDB::LoadSpinWheelReward();
  // High enough that no booster is locked; a locked slot would lose its weight and the wheel would
  // stop elsewhere.
  GameData::OnSetLevelUnlock(1, 90);
  UIController::Instance->InitPopupSpinWheel();
  SpinWheel& wheel = *SpinWheel::Instance;
  const int coins = GameConstan::GetCoin();
  for (int slot = 0; slot < SpinPrize::slots; ++slot) {
    std::array<int, 7> weights{};
    if (slot > 0) weights[size_t(slot - 1)] = 100;
    Weigh(weights);
    wheel.DoSpin();
    EXPECT_GT(wheel.Wheel->turn.z - SpinWheel::spinAray[slot], 6 * 360) << "full turns are left";
    Pass(7.5);
    // In the coordinates of the wheel's parent, which doesn't turn, the label must end straight
    // above the centre.
    const Vec2 label = wheel.txtSpin[size_t(slot)]->object().Convert({}, *wheel.Wheel->Parent());
    EXPECT_NEAR(label.x, 0, 1) << slot;
    EXPECT_GT(label.y, 0) << slot;
    EXPECT_EQ(wheel.rewardClone->Type, SpinPrize::Of(slot).type);
    wheel.Clam();  // and the next spin begins while the prize flies
  }
  EXPECT_EQ(GameSetting::GetScoreDailyTask(12), 4);
  EXPECT_EQ(GameConstan::GetCoin(), coins + Common::SpinRewardPack3);
}

TEST_F(DailyTest, TiersThatAreReachedTogetherAreAnnouncedOnce) {
  ShowMap();
  Achievement(2).SetAnnounced(0);
  // The score jumps past two tiers at once, and only the highest may be announced. The later check
  // finds it remembered.
  DataManager::GetDataAchievement().AddScoreAchiment(Award::Likes, Achievement(2).Target(3));
  Pass(3);
  EXPECT_EQ(Object::FindAny<achievementNotice>()->text, "Well liked III");
  Pass(5.2);
  UIMapHandle::Instance->CheckDataAchie();
  Pass(1);
  EXPECT_FALSE(achievementNotice::Showing);
}

TEST_F(DailyTest, AClaimOfAnAchievementTrustsTheSaveAndNotItsRow) {
  DataAchievement& saved = DataManager::GetDataAchievement();
  saved.SetScoreAchiment(2, Achievement(2).Target(1));
  ShowMap();
  UIController::Instance->InitPopupUIAchievements();
  Pass(0.2);
  auto& row = ScrollAchi::intance->scrollAchievement->RowOf(0)->Need<AchievementItem>();
  ASSERT_TRUE(row.isClaimActive);
  // The tier is marked as claimed behind the back of the open row, which still offers it. The
  // click must neither pay again nor raise the level to 2.
  saved.SetLevelDoneAchiment(2, 1);
  const int gems = GameConstan::GetGem();
  row.ClickBtnClaim();
  EXPECT_EQ(GameConstan::GetGem(), gems);
  EXPECT_EQ(Achievement(2).levelDone, 1);
}

TEST(DailyTexts, TheValueOfAnOfferIsRaisedToAMultipleOfFive) {
  // 9.99 / 4.99 is 200.2 percent and stays 200, so the fraction goes before the raising; 142.9
  // becomes 145. Equal prices give 0 rather than 100, and so does a price of 0, by which nothing
  // can be divided.
  EXPECT_EQ(DailyBonus::ValuePercent(9.99f, 4.99f), 200);
  EXPECT_EQ(DailyBonus::ValuePercent(9.99f, 6.99f), 145);
  EXPECT_EQ(DailyBonus::ValuePercent(4.99f, 4.99f), 0);
  EXPECT_EQ(DailyBonus::ValuePercent(4.99f, 0), 0);
}
