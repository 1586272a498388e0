/*
 * Checks how many season points a level is worth, which depends on how it was played before. The
 * fixture starts a season today, and Play feeds a row of results to SeasonPlay in the order of a
 * real level: first the entry, then a win, a loss or nothing. What was played is remembered for
 * each level, so tests that need a clean start move on to a new level number. The settings are
 * static, and the constructor sets the basic ones again for each test.
 */
#include "game/level/SeasonPlay.h"

#include <gtest/gtest.h>

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/levelflow/GameWin.h"

class SeasonPlayTest : public testing::Test {
 protected:
  SeasonPlayTest() {
    GameSetting::IDWorldMap = 1;
    GameSetting::Num_Levels = 20;
    GameData::OnSetLevelUnlock(1, 20);
    PointSeasonPass::PointGoc = 2;
    GameSetting::PointPlusTag = 9;  // as the popup before the level has shown
    BeginSeason(0);
  }
  static void BeginSeason(int daysAgo) {
    Marks().SSP_TIME_START = GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(-daysAgo));
  }
  static DataSeasonPass& Marks() { return DataManager::dataModel.dataSeasonPass; }

  // 'w' a win, 'l' a loss, '-' left without a result. Returns the points of the last one.
  static int Play(const char* results) {
    // The points are cleared before each play, so the return value belongs to the last one alone:
    // "ww" gives 0, although its first win earned points.
    for (; *results; ++results) {
      GameWin::PointSSPWin = 0;
      SeasonPlay::CheckFirlPlayLevel();
      if (*results == 'w') SeasonPlay::MarkWin();
      if (*results == 'l') SeasonPlay::MarkLoss();
    }
    return GameWin::PointSSPWin;
  }
};

TEST_F(SeasonPlayTest, TheFirstWinEarnsPointsOrTheSecondPlayAfterALoss) {
  // A first win earns the 9 of PointPlusTag. A win in the second play, after a loss or a play that
  // was left, earns PointGoc less one, here 2 - 1 = 1. From the third play on there is nothing.
  struct Case {
    const char* plays;
    int points;
    const char* result;
  };
  int level = 20;
  for (const Case& one :
       {Case{"w", 9, "ResultWinFirst"}, Case{"ww", 0, "ResultWinFirst"}, Case{"lw", 1, "ResultWinSecond"},
        Case{"llw", 0, "ResultLoseSecond"}, Case{"-w", 1, "ResultWinSecond"},
        Case{"ll", 0, "ResultLoseSecond"}, Case{"lll", 0, "ResultLoseDefault"}}) {
    // A new level for each case, so no marks of the case before count.
    GameSetting::Num_Levels = ++level;
    EXPECT_EQ(Play(one.plays), one.points) << one.plays;
    EXPECT_EQ(SeasonPlay::UserinteractWinlose, one.result) << one.plays;
  }
}

TEST_F(SeasonPlayTest, APlayThatWasLeftDoesNotMakeTheNextLevelAFirstOne) {
  Play("w");
  Play("w");
  GameSetting::Num_Levels = 21;
  Play("-");
  GameSetting::Num_Levels = 20;
  // Level 20 was won before, and leaving level 21 must not wipe that out.
  EXPECT_EQ(Play("w"), 0);
}

TEST_F(SeasonPlayTest, TellsWhatALossWouldCost) {
  using Points = std::pair<bool, int>;
  struct Case {
    const char* plays;
    bool hard, superHard;
    Points points;
  };
  int level = 20;
  // A first play is worth 2 points, 4 on a hard level and 5 on a very hard one. The second play is
  // worth one less each time, and the third nothing, which the false says.
  for (const Case& one : {Case{"-", false, false, {true, 2}}, Case{"-", true, false, {true, 4}},
                          Case{"-", false, true, {true, 5}}, Case{"l-", false, false, {true, 1}},
                          Case{"l-", true, false, {true, 3}}, Case{"l-", false, true, {true, 4}},
                          Case{"--", false, false, {false, 0}}, Case{"ll-", false, false, {false, 0}}}) {
    GameSetting::Num_Levels = ++level;
    GameSetting::isHardLevel = one.hard;
    GameSetting::isSuperHard = one.superHard;
    // Each row ends with '-', so the question is asked while the last play has no result yet, as
    // in the middle of a level.
    Play(one.plays);
    EXPECT_EQ(SeasonPlay::CheckLevelPoint(), one.points) << one.plays;
  }
}

TEST_F(SeasonPlayTest, WinsAfterAWinCountThreeTimesOnceThePassIsFull) {
  GameSetting::Num_Levels = 30;
  Play("w");
  GameSetting::Num_Levels = 31;
  Play("-");
  ConnectDB::LasGiftSSPData.clear();
  EXPECT_EQ(SeasonPlay::CheckLevelPoint().second, 2);  // a table without rows triples nothing
  ConnectDB::LasGiftSSPData.resize(1);
  ConnectDB::LasGiftSSPData[0].levelx3Point = 0;
  // The win on level 30 comes before this play and the row asks for level 0, so the 2 points of a
  // first play become 2 * 3 = 6.
  EXPECT_EQ(SeasonPlay::CheckLevelPoint().second, 6);
}

TEST_F(SeasonPlayTest, NothingIsMarkedOutsideASeason) {
  // A start 31 days ago is a season that has run out. A start that cannot be read as a date counts
  // the same way.
  BeginSeason(31);
  EXPECT_EQ(Play("w"), 0);
  Marks().SSP_TIME_START = "soon";
  EXPECT_EQ(Play("w"), 0);
  // Not only the points are missing: no play of this level was recorded either.
  EXPECT_FALSE(Marks().Of(GameSetting::IDWorldMap, GameSetting::Num_Levels, 0).first);
}
