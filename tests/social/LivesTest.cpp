/*
 * Checks how lives return with time. Each test starts with Have, which sets the clock, stores a
 * count and the beginning of a half hour, and then creates the ManagerHeart that works from them.
 * Pass moves the game on in frames of one second, after which the tests read the stored count and
 * the manager's own text and flags. The clock, Preferences and DataManager are shared by the whole
 * program, so without Have a test would start from what another one left.
 */
#include <gtest/gtest.h>

#include "engine/draw/Words.h"
#include "engine/objects/Stage.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/social/ManagerHeart.h"

namespace {
// At noon, with so many lives and a half hour that began so many minutes before; -1: none runs.
struct LivesTest : testing::Test {
  ManagerHeart* lives = nullptr;

  ~LivesTest() override { Stage::Clear(); }
  void Have(int count, int minutes) {
    Clock::SetUtc(DateTime::Of(2024, 5, 1, 12));
    Preferences::SetInt("PlayerHeart", count);
    DataManager::m_DataCurrency.TimeHeart =
        minutes < 0 ? "" : GameSetting::ConvertTimeToString(DateTime::UtcNow().AddSeconds(-60.0 * minutes));
    lives = &Object::Create("Lives").Add<ManagerHeart>();
    Stage::Frame(0);
  }
  static void Pass(int seconds) {
    for (int i = 0; i < seconds; ++i) Stage::Frame(1);
  }
};
}  // namespace

TEST_F(LivesTest, ComeBackOnePerHalfHourWhileNobodyPlays) {
  // Of 65 minutes two half hours are complete, so 2 + 2 = 4 lives, and 5 minutes of a third have
  // gone. The 25 left are shown a second lower.
  Have(2, 65);
  EXPECT_EQ(GameConstan::GetHeart(), 4);
  EXPECT_EQ(lives->strTimeHeart, "24:59");
  Pass(25 * 60);
  EXPECT_EQ(GameConstan::GetHeart(), 5);
  EXPECT_EQ(lives->strTimeHeart, Words::Get("Full"));
  EXPECT_TRUE(DataManager::m_DataCurrency.TimeHeart.empty());
  EXPECT_FALSE(lives->isActiveBtnAddHeart);
}

TEST_F(LivesTest, AHalfHourWithoutABeginningBeginsOnce) {
  Have(3, -1);
  Pass(20 * 60);
  lives->updateHeart();
  // 20 and 10 minutes make one half hour. Had the updateHeart in between begun it anew, the count
  // would still be 3.
  Pass(10 * 60 + 1);
  EXPECT_EQ(GameConstan::GetHeart(), 4);
}

TEST_F(LivesTest, ASpentLifeLeavesTheRunningHalfHourAlone) {
  Have(3, 29);
  // 29 minutes and 61 seconds end the half hour and leave one second in the next.
  Pass(61);
  EXPECT_EQ(GameConstan::GetHeart(), 4);
  Pass(200);
  GameConstan::AddHeart(-1);
  EXPECT_EQ(GameConstan::GetHeart(), 3);
  // 1 + 200 + 1600 seconds make 1801, just over a half hour. Counted from the spent life, 1600
  // would not do.
  Pass(1600);
  EXPECT_EQ(GameConstan::GetHeart(), 4);
}

TEST_F(LivesTest, AClockThatWasSetBackBeginsTheHalfHourAnew) {
  Have(1, 10);
  // The stored beginning now lies a month ahead, which must neither give lives nor show a month of
  // waiting.
  Clock::SetUtc(DateTime::Of(2024, 4, 1));
  lives->updateHeart();
  EXPECT_EQ(GameConstan::GetHeart(), 1);
  EXPECT_EQ(lives->strTimeHeart, "29:59");
}

TEST_F(LivesTest, UnlimitedOnesShowFromTheSecondInWhichTheyAreGranted) {
  Have(2, 0);
  GameConstan::AddInfinityHeart(120);
  EXPECT_TRUE(lives->isActiveinfinityHeart);
  EXPECT_FALSE(lives->isActivetxtHeart);
  EXPECT_EQ(lives->strTimeHeart, "01:59:59");
  Pass(600);
  GameConstan::AddInfinityHeart(30);  // on top of what still runs
  // Of 120 minutes 110 are left, and 30 more make 140, or 2:20:00.
  EXPECT_EQ(lives->strTimeHeart, "02:19:59");
  Pass(140 * 60 + 1);
  EXPECT_FALSE(lives->isActiveinfinityHeart);
  // 150 minutes hold five half hours, but 2 + 5 stops at 5.
  EXPECT_EQ(GameConstan::GetHeart(), 5);  // the half hours went on meanwhile
}
