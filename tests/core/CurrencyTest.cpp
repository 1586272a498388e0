/*
 * Checks the bookkeeping of coins, lives and unlimited lives, and the comparing of versions and
 * advert settings. The currency tests change balances through GameConstan and read them back
 * through GameConstan, GameSetting or the stored preferences. The fixture sets world 1 and a fixed
 * date first, because coins are kept per world and one test expects the exact date. Two clocks
 * matter: Clock is the date that a player can turn, Uptime is what unlimited lives are measured
 * by.
 */
#include <gtest/gtest.h>

#include "engine/storage/Preferences.h"
#include "engine/time/Uptime.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"

class CurrencyTest : public testing::Test {
 protected:
  CurrencyTest() {
    GameSetting::IDWorldMap = 1;
    Clock::SetUtc(DateTime::Of(2024, 5, 5, 12));
  }
  // Moves only the uptime, in minutes; the date stays where it is. A negative value sets the
  // uptime back.
  static void Pass(double minutes) { Uptime::Skip(minutes * 60); }
};

TEST_F(CurrencyTest, CoinsBelongToAWorldAndMayFallBelowNothing) {
  // Adds the difference to 30, so world 1 holds exactly 30 whatever it held before.
  GameConstan::AddCoin("test", "", "", 30 - GameConstan::GetCoin());
  GameSetting::IDWorldMap = 2;
  // The last argument charges world 1 although world 2 is current: 30 - 50 = -20, and world 2
  // keeps its 200.
  GameConstan::AddCoin("test", "", "", -50, false, true, 1);
  EXPECT_EQ(GameConstan::GetCoin(true, 1), -20);
  EXPECT_EQ(GameConstan::GetCoin(), 200);
}

TEST_F(CurrencyTest, LivesStayBetweenNothingAndTheirMaximum) {
  struct Case {
    int stored, change, left;
  };
  // The stored value is brought into 0 to 5 before the change, and the result again after it: -3
  // counts as 0 and gives 1, 7 counts as 5 and gives 4.
  for (Case lives : {Case{4, 3, 5}, {5, -1, 4}, {3, -10, 0}, {-3, 1, 1}, {7, -1, 4}}) {
    Preferences::SetInt("PlayerHeart", lives.stored);
    GameConstan::AddHeart(lives.change);
    EXPECT_EQ(Preferences::Int("PlayerHeart"), lives.left) << lives.stored;
  }
  // Counts the lives that were asked for, not those that were there: 1 + 10 + 1 = 12.
  EXPECT_EQ(GameSetting::GetScoreDailyTask(23), 12);
  EXPECT_EQ(DataManager::m_DataCurrency.TimeHeart.Get(), "2024/05/05 12:00:00");  // the refill has begun
  GameConstan::SetMaxHeart(8);
  GameConstan::SetHeart(9);
  EXPECT_EQ(GameConstan::GetHeart(), 8);
}

TEST_F(CurrencyTest, UnlimitedLivesAddUpWhileTheyRunAndBeginAnewAfterwards) {
  EXPECT_FALSE(GameSetting::CheckImmortalHeart());
  GameConstan::AddInfinityHeart(30);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());  // from the first moment on
  Pass(10);
  // Added after 10 of 30 minutes, so the end moves to minute 60: still running at 59, over at 60.
  GameConstan::AddInfinityHeart(30);
  Pass(49);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  Pass(1);
  // The hour that has run out must not be added to: 5 is stored, not 65.
  GameConstan::AddInfinityHeart(5);  // nobody asked since the hour was over
  EXPECT_EQ(Preferences::Int("TIME_INFINITY_HEART"), 5);
  Pass(4);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  Pass(1);
  EXPECT_FALSE(GameSetting::CheckImmortalHeart());
  EXPECT_FALSE(Preferences::Has("TIME_INFINITY_HEART"));
}

TEST_F(CurrencyTest, UnlimitedLivesLastAsLongHoweverTheClockIsTurned) {
  GameConstan::AddInfinityHeart(30);
  Pass(10);
  // The turns build on one another and cancel out in the end. 20 of the 30 minutes have to be left
  // after each.
  for (int days : {365, -365, -3, 3}) {
    Clock::SetUtc(DateTime::UtcNow().AddDays(days));
    EXPECT_NEAR(GameSetting::ImmortalHeartLeft(), 20 * 60, 1) << days;
  }
  Pass(19);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  Pass(1);
  EXPECT_FALSE(GameSetting::CheckImmortalHeart());
}

TEST_F(CurrencyTest, UnlimitedLivesKeepTheirMinutesWhenTheClockWasSetBackBetweenTwoRuns) {
  GameConstan::AddInfinityHeart(30);
  // The uptime now lies before the moment of the gift. The 30 minutes are counted anew from here:
  // after 29 they still run, after 30 they are over.
  Pass(-1);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  Pass(29);
  EXPECT_TRUE(GameSetting::CheckImmortalHeart());
  Pass(1);
  EXPECT_FALSE(GameSetting::CheckImmortalHeart());
}

TEST(GameConstan, VersionsCompareNumberByNumber) {
  struct Case {
    const char *before, *after;
    bool isHigher;
  };
  // The second version has to be strictly higher. Parts are compared as numbers, so 10 is above 9;
  // if all shared parts are equal, the longer version wins; and a part that is no number ranks
  // below 1 and not above 0.
  for (const Case& versions : {Case{"1.2.3", "1.2.4", true},
                               {"1.2.4", "1.2.3", false},
                               {"1.2", "1.2.0", true},
                               {"1.2.0", "1.2", false},
                               {"1.10", "1.9", false},
                               {"1.2", "1.2", false},
                               {"1.x", "1.1", true},
                               {"1.0", "1.beta", false}})
    EXPECT_EQ(GameConstan::compareString(versions.before, versions.after), versions.isHigher)
        << versions.after;
}

TEST(GameConstan, AdvertSettingsChangeWithTheirTag) {
  std::map<std::string, std::string> file = {
      {"idadmob", "a"}, {"android_reward", "r1"}, {"mediation_type", "1"}};
  GameConstan::CheckIDAdmob(&file);
  // The tag is still "a", so the new r2 is ignored. Only tag "b" lets it in, and even then "two"
  // is no number and mediation_type stays 1.
  file = {{"idadmob", "a"}, {"android_reward", "r2"}};
  GameConstan::CheckIDAdmob(&file);
  EXPECT_EQ(Preferences::Text("id_reward"), "r1");
  file = {{"idadmob", "b"}, {"android_reward", "r2"}, {"mediation_type", "two"}};
  GameConstan::CheckIDAdmob(&file);
  EXPECT_EQ(Preferences::Text("id_reward"), "r2");
  EXPECT_EQ(Preferences::Int("mediation_type"), 1);
}
