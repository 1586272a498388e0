/*
 * Checks that season pass, festival and bonus levels give out the right things when the clock
 * jumps, the purchase comes late or the game starts again. The tests move the clock with
 * Clock::SetUtc or shift the stored start, run the payout that belongs to a game start, and
 * compare gems, claim marks and EventPrizes::missed. These are shared by the whole process, so
 * tests that count them reset them first.
 */
#include <gtest/gtest.h>

#include <set>

#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/EventPrizes.h"
#include "game/events/ManageLevelExtras.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/events/tournament/FoodTournament.h"
#include "game/net/APIResults.h"

TEST(SeasonPoints, RaiseOneLevelUpAtATimeAndTheLastGiftOnce) {
  ConnectDB::LoadSeasonPass();
  // table becomes the total at which level 30 is reached, and gift the points of the step after
  // it. The last gift is due at table + 2 * gift, and a further step brings no news.
  const int table = -PointSeasonPass::GetCurrentPoint(31), gift = PointSeasonPass::GetPoinLevel(31);
  const struct {
    int total, level;
    bool isNews;
  } steps[] = {{5, 0, false},
               {6, 1, true},
               {13, 1, false},
               {22, 3, true},
               {table, 30, true},
               {table + 2 * gift - 1, 30, false},
               {table + 2 * gift, 30, true},
               {table + 3 * gift, 30, false}};
  for (const auto& step : steps) {
    // Adds just the difference, so that the sum is the total of this step: 7 points lead from 6 to
    // 13.
    PointSeasonPass::PlusPoint(step.total - PointSeasonPass::Point());
    EXPECT_EQ(PointSeasonPass::GetCurrentLevel(), step.level) << step.total;
    // The flag is cleared as it is read, or the news of one step would still be seen in the next.
    // From 13 to 22 two levels are gained with a single announcement.
    EXPECT_EQ(std::exchange(SeasonPassControl::isUnlockNextLevel, false), step.isNews) << step.total;
    EXPECT_EQ(PointSeasonPass::IsLastGiftReached(), step.total >= table + 2 * gift) << step.total;
    ConnectDB::SetLevelSSPFirstPlay();  // the game starts again
  }
}

TEST(SeasonPass, GoesOnAfterAClockThatStoodAheadAndPaysNothingTwice) {
  ConnectDB::LoadSeasonPass();
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  auto gems = [] { return GameConstan::GetGem(); };
  for (const bool isNoted : {true, false}) {  // earlier versions did not note what the end had paid
    SCOPED_TRACE(isNoted);
    pass.DeleteAll();
    DataManager::m_DataCurrency.Gems = 0;
    const DateTime begin = DateTime::Of(2026, 6, 1);
    // Stands for a game start on that day: the clock must be set first, since the payout depends
    // on it.
    auto startOn = [&](int day) {
      Clock::SetUtc(begin.AddDays(day));
      ConnectDB::AutoAddDataRewardSSPOutDate();
    };
    startOn(0);
    EXPECT_FALSE(pass.HasEnded() || pass.IsRunning());
    pass.Begin();
    pass.Buy();
    PointSeasonPass::PlusPoint(22);  // level 3
    startOn(365);
    EXPECT_TRUE(pass.HasEnded());
    const int paid = gems();
    EXPECT_GT(paid, 0);
    // Wipes the marks of levels 0 to 3 after they were paid. The checks below still want the gems
    // unchanged and the marks back.
    if (!isNoted)
      for (int level = 0; level <= 3; ++level) pass.Claimed(level, true) = pass.Claimed(level, false) = false;
    // With the clock 400 days before the beginning, the time left is held at the full 30 days
    // instead of growing to 430.
    startOn(-400);
    EXPECT_EQ(pass.SecondsLeft(), 30 * 86400);
    startOn(2);
    EXPECT_TRUE(pass.IsRunning());
    EXPECT_EQ(gems(), paid);
    EXPECT_TRUE(pass.Claimed(3, true) && pass.Claimed(0, false));
    PointSeasonPass::PlusPoint(9);  // level 4 has 8 gems
    // Day 3 is within the pass and pays nothing, day 31 pays the 8 gems of level 4, and day 32
    // adds nothing to them.
    for (int day : {3, 31, 32}) {
      startOn(day);
      EXPECT_EQ(gems(), paid + (day > 30 ? 8 : 0)) << day;
    }
  }
}

TEST(SeasonPass, BringsTheSameHoweverLateItIsPaidFor) {
  ConnectDB::LoadSeasonPass();
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  enum { Running, Over, PaidOut };
  // Plays the same pass three times, bought while it runs, after its end, or after the payout has
  // already gone by without a purchase. The sum must be 39 gems each time.
  for (const int bought : {Running, Over, PaidOut}) {
    SCOPED_TRACE(bought);
    DataManager::m_DataCurrency.Gems = 0;
    pass.SSP_PURCHASE = pass.SSP_CLAIMED_OUTTIME = "";
    // 31 points are enough for level 4, the highest whose marks are cleared below.
    pass.SSP_POINT = 31;
    for (int level = 0; level <= 4; ++level) pass.Claimed(level, true) = pass.Claimed(level, false) = false;
    for (const int today : {Running, Over, PaidOut}) {
      pass.SSP_TIME_START =
          Dates::ConvertTimeToString(DateTime::UtcNow().AddDays(today == Running ? -29 : -31));
      // The payout comes before the purchase, so that PaidOut means buying when the payout has
      // already run.
      if (today == PaidOut) ConnectDB::AutoAddDataRewardSSPOutDate();
      if (today == bought) pass.Buy();
    }
    // A second payout and a second purchase must add nothing.
    ConnectDB::AutoAddDataRewardSSPOutDate();
    pass.Buy();
    EXPECT_EQ(GameConstan::GetGem(), 30 + 1 + 8);
  }
}

TEST(SeasonPass, RunsForThirtyDaysAlsoWhenTheClockStoodAheadAsItBegan) {
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  const DateTime today = DateTime::Of(2026, 6, 1);
  Clock::SetUtc(today.AddDays(365));
  pass.Begin();
  // The pass began with the clock on day 365. If that start were kept, days 365 to 394 would count
  // as running; instead it has to move back to day 0, and days 0 to 29 are the thirty.
  for (int day = 0; day < 400; ++day) {
    Clock::SetUtc(today.AddDays(day));
    EXPECT_EQ(pass.IsRunning(), day < 30) << day;
  }
}

TEST(SeasonPass, PaysItsLastGiftAtTheEndWhenItWasReachedAndNotClaimed) {
  ConnectDB::LoadSeasonPass();
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  // The same sum as table + 2 * gift in the first test: the smallest total that reaches the last
  // gift.
  const int points = 2 * PointSeasonPass::GetPoinLevel(31) - PointSeasonPass::GetCurrentPoint(31);
  // The gift is owed when the pass was bought, the points suffice and it is unclaimed. The fourth
  // case is one point short. In the second the end was already marked as paid, yet the last gift
  // is still owed.
  const struct {
    const char* purchase;
    int missing;
    bool isClaimed, isPaidByEarlierVersion, isOwed;
  } cases[] = {{"OK", 0, false, false, true},
               {"OK", 0, false, true, true},
               {"", 0, false, false, false},
               {"OK", 1, false, false, false},
               {"OK", 0, true, false, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    EventPrizes::missed.clear();
    pass.DeleteAll();
    pass.SSP_PURCHASE = each.purchase;
    pass.SSP_POINT = points - each.missing;
    pass.Claimed(31, true) = each.isClaimed;
    if (each.isPaidByEarlierVersion) pass.SSP_CLAIMED_OUTTIME = "OK";
    // Age 29 is too early, 31 pays, and 32 must find the same list and not a doubled one.
    for (int age : {29, 31, 32}) {
      pass.SSP_TIME_START = Dates::ConvertTimeToString(DateTime::UtcNow().AddDays(-age));
      ConnectDB::AutoAddDataRewardSSPOutDate();
      const bool isPaid = each.isOwed && age > 30;
      EXPECT_EQ(EventPrizes::missed["SSP/LastGift"],
                isPaid ? ConnectDB::LastGiftSSPReward : std::vector<Reward>());
    }
  }
}

class FestivalTest : public testing::Test {
 protected:
  const DateTime monday = DateTime::Of(2026, 6, 1);

  // As on a map of that day.
  void MeetWeekOf(int day) {
    // Whole weeks from the first Monday: day 8 is in week 1, which lasts from day 7 until day 14.
    const int week = day / 7;
    const auto text = [](DateTime time) { return Dates::ConvertTimeToString(time); };
    Clock::SetUtc(monday.AddDays(day));
    APIGetEventInfoResult::TakeWeek(
        {week, text(monday.AddDays(7 * week + 7)), 1, text(monday.AddDays(7 * week))});
  }
  void SetUp() override {
    ConnectDB::LoadFoodFestData();
    EventPrizes::missed.clear();
    MeetWeekOf(8);
  }
};

TEST_F(FestivalTest, KeepsPointsAndClaimsOfAWeekThatAClockAheadHasLeft) {
  // 30 points reach the first two boxes. The first is claimed here, so one gift is left to be
  // noted as missed.
  Preferences::SetInt("SCORE_FOODFEST", 30);
  FoodFest::boxes[0].Claim();
  // Days 15 and 370 are in weeks 2 and 52. On the way back to day 9 the old score returns, and the
  // second box counts as claimed because its gift was noted.
  for (int away : {15, 370}) {
    MeetWeekOf(away);
    EXPECT_EQ(FoodFest::Score(), 0);
    EXPECT_FALSE(FoodFest::boxes[0].IsClaimed());
    EXPECT_EQ(EventPrizes::missed.size(), 1u);  // the second gift, once
    MeetWeekOf(9);
    EXPECT_EQ(FoodFest::Score(), 30);
    EXPECT_TRUE(FoodFest::boxes[0].IsClaimed() && FoodFest::boxes[1].IsClaimed());
    EXPECT_EQ(FoodFest::SecondsLeft(), 5 * 86400);
  }
  const int gems = GameConstan::GetGem();
  // Week 2 now really begins, and the gift noted earlier must not be paid again.
  MeetWeekOf(14);
  EXPECT_EQ(GameConstan::GetGem(), gems);
}

TEST_F(FestivalTest, EndsAfterAWeekWithoutAServerAlsoWhenTheClockStoodAheadAsItBegan) {
  MeetWeekOf(364);
  // From here only the clock moves and no week is taken. The one last met began on day 364; seen
  // from day 10 it lies ahead, so it runs for seven days from there, 10 to 16, and not again from
  // day 364.
  for (int day = 10; day < 400; ++day) {
    Clock::SetUtc(monday.AddDays(day));
    EXPECT_EQ(FoodFest::IsRunning(), day < 17) << day;
  }
}

TEST(EventPrizes, AreOnlyOfTheKindsThatEventsGive) {
  // Of the five entries one is kept; the others have a kind that events don't give or a negative
  // quantity, and are dropped without spoiling the list.
  const std::vector<Reward> gems = {{REWARD_TYPE::Gems, 5}};
  EXPECT_EQ(EventPrizes::Read(R"([{"type":2,"quantity":1},{"type":15,"quantity":5},{"type":26,"quantity":1},
                                  {"type":14,"quantity":-9},{"type":-1,"quantity":1}])")
                .Rewards,
            gems);
  for (const char* broken :
       {"", "{}", "[1]", "[{", R"([{"quantity":30}])", R"([{"type":15,"quantity":2147483647}])"})
    EXPECT_TRUE(EventPrizes::Read(broken).Rewards.empty()) << broken;
}

TEST(ExtraLevels, TakeTurnsByGroupAndNoneComesTwiceInARound) {
  ResExtraLevel diner;
  ASSERT_TRUE(FromJson(Json::Parse(R"({"IDRes":2,"_numGroupLevels":2,"_minGroup1":11,"_maxGroup1":20,
                                       "_minGroup2":21,"_maxGroup2":30})"),
                       diner));
  // last is carried into the second round, so the turns must also hold from draw 20 to draw 21;
  // its 0 skips the check for the very first draw.
  for (int round = 0, last = 0; round < 2; ++round) {
    std::set<int> drawn;
    for (int draw = 0; draw < 20; ++draw) {
      // A fresh copy draws each time, so what was drawn before can't be kept in the object itself.
      const int level = ResExtraLevel(diner).GetLevelExtra();  // as after a restart
      drawn.insert(level);
      if (last) EXPECT_NE(level > 20, last > 20);
      last = level;
    }
    // Two groups of ten levels, 11 to 20 and 21 to 30, make 20 draws without a repeat.
    EXPECT_EQ(drawn.size(), 20u);
  }
}

TEST(BonusLevels, BelongToTheRestaurantThatHasThem) {
  for (const auto [world, restaurant] : {std::pair{1, 3}, {2, 5}}) {
    GameSetting::IDWorldMap = world;
    EXPECT_EQ(EventLevelPlay::SelectRes(), restaurant);
  }
}
