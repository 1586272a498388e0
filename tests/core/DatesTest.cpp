/*
 * Checks how dates are read and written, when a new day, the first days and a tournament begin or
 * end, and how spans of time are put into words. The tests set Clock to a chosen moment, store the
 * date to compare with, and then ask Dates or TimeUtils. The clock and the preferences are global,
 * so each test sets what it depends on before it asks. The last tests turn to weighted draws and
 * to the cleaning of names.
 */
#include "game/core/Dates.h"

#include <gtest/gtest.h>

#include "engine/storage/Preferences.h"
#include "engine/time/Uptime.h"
#include "game/core/GameUtils.h"
#include "game/core/SharedCaches.h"
#include "game/core/TimeUtils.h"
#include "game/data/DataManager.h"
#include "game/events/tournament/TournamentRecords.h"

namespace {
// Fails the test that uses it if the text is no date, but goes on with the default time.
DateTime At(const char* text) {
  DateTime time;
  EXPECT_TRUE(Dates::TryParseExactFormat(text, time)) << text;
  return time;
}
}  // namespace

TEST(Dates, OnlyTheExactFormIsADate) {
  EXPECT_EQ(Dates::ConvertTimeToString(DateTime::Of(2024, 3, 5, 7, 8, 9)), "2024/03/05 07:08:09");
  EXPECT_EQ(At("2024/03/05 07:08:09"), DateTime::Of(2024, 3, 5, 7, 8, 9));
  // Beyond the empty text, each one departs from the form in a single way: lost zeros, a space in
  // front, a T in the middle, 29 February in a common year, hour 24, month 13, a sign in place of
  // a digit.
  for (const char* text :
       {"", "2024/3/5 7:08:09", " 2024/03/05 07:08:09", "2024/03/05T07:08:09", "2023/02/29 00:00:00",
        "2024/03/05 24:00:00", "2024/13/05 07:08:09", "2024/03/05 07:08:-9"}) {
    DateTime time;
    EXPECT_FALSE(Dates::TryParseExactFormat(text, time)) << text;
    EXPECT_EQ(time, DateTime::Of(1, 1, 1));
  }
}

TEST(Dates, ANewDayIsALaterLocalDate) {
  struct Case {
    const char *stored, *now;
    bool isNew;
  };
  // The pairs cross the end of a month and of a year, where comparing days or months alone would
  // go wrong. A date before the stored one is not a new day.
  for (const Case& day : {Case{"2024/01/31 10:00:00", "2024/02/01 00:00:00", true},
                          {"2024/02/28 10:00:00", "2024/02/27 23:00:00", false},
                          {"2025/01/15 10:00:00", "2024/12/10 10:00:00", false},
                          {"2024/12/31 23:00:00", "2025/01/01 01:00:00", true},
                          {"2024/05/05 00:00:00", "2024/05/05 23:59:59", false}}) {
    Preferences::SetText("CurentDay", day.stored);
    // Serves as the sign: a new day sets this counter to 0, otherwise the 3 stays.
    Preferences::SetInt("Num_IAPAds", 3);
    // The table gives local times two hours ahead of UTC, so 7200 seconds are taken off and an
    // offset of 120 minutes is set. In the first row UTC is still 22:00 on 31 January, the stored
    // day; only the local date is new.
    Clock::SetUtc(At(day.now).AddSeconds(-7200), 120);
    Dates::CheckCurrentDay();
    EXPECT_EQ(Preferences::Int("Num_IAPAds"), day.isNew ? 0 : 3) << day.now;
  }
  // A stored text that can't be read is replaced by the present time.
  Preferences::SetText("CurentDay", "yesterday");
  Dates::CheckCurrentDay();
  EXPECT_EQ(Preferences::Text("CurentDay"), Dates::ConvertTimeToString(DateTime::Now()));
}

TEST(Dates, TheFirstDaysEndAfterThreeWholeOnes) {
  EXPECT_FALSE(Dates::CheckActive2Day());
  DataManager::m_DataCurrency.TimeActiveGame = "2024/05/05 10:00:00";
  // One second short of three days makes 2 whole days, which still counts; at exactly three days
  // it is over.
  Clock::SetUtc(At("2024/05/08 09:59:59"));
  EXPECT_TRUE(Dates::CheckActive2Day());
  EXPECT_EQ(Dates::CheckActiveGame(), 2);
  Clock::SetUtc(At("2024/05/08 10:00:00"));
  EXPECT_FALSE(Dates::CheckActive2Day());
}

TEST(Dates, TournamentsFollowTheServersClock) {
  Clock::SetUtc(At("2020/01/01 00:00:00"));
  // Until the server's time is known, the device's clock is used.
  EXPECT_EQ(TimeUtils::GetStableServerTime(), DateTime::UtcNow());
  TimeUtils::SyncServerTime(At("2024/01/01 10:00:00"));
  // From the sync on, only time that has passed counts: 30 + 60 seconds make 10:01:30, and the
  // jump to 2031 has no effect.
  Clock::Advance(30);
  Uptime::Skip(60);                          // the machine sleeps
  Clock::SetUtc(At("2031/01/01 00:00:00"));  // the player turns the device's clock
  EXPECT_EQ(TimeUtils::GetStableServerTime(), At("2024/01/01 10:01:30"));

  SharedCaches::EventInfo.time_from = "2024/01/01 10:01:29";
  // The end is the present second itself and already lies outside the event.
  SharedCaches::EventInfo.time_to = "2024/01/01 10:01:30";
  EXPECT_TRUE(Dates::CheckTimeEventFrom());
  EXPECT_FALSE(Dates::CheckTimeEvent());
  EXPECT_FALSE(Dates::CheckTimeClaimEvent());  // the server did not say
}

TEST(GameUtils, TimesReadWell) {
  EXPECT_EQ(GameUtils::GetTimeString("%mm:%ss", 65), "01:05");
  // A single letter is not padded. Without hours in the pattern the minutes run on: 3725 = 62 * 60
  // + 5.
  EXPECT_EQ(GameUtils::GetTimeString("%m:%s", 3725), "62:5");
  EXPECT_EQ(GameUtils::GetTimeString("%hh:%mm:%ss", 3725), "01:02:05");
  EXPECT_EQ(GameUtils::GetTimeString(3900), "1h5m");
  EXPECT_EQ(GameUtils::GetTimeString(0), "");
  // Only the two largest units are shown: 90060 is a day, an hour and a minute, and the minute is
  // dropped.
  EXPECT_EQ(GameUtils::GetTimeStringByTimeSpan(90060), "01d01h");
  EXPECT_EQ(GameUtils::GetTimeStringByTimeSpan(61), "01m01s");

  constexpr int hour = 3600, day = 24 * hour;
  // The rows sit on both sides of each change of unit. Parts are cut off, so 119 seconds are one
  // minute; 30 days are still days and 31 are a month; a time in the future reads as a second ago.
  for (auto [seconds, text] : {std::pair{-30, "a second ago"},
                               {2, "2 seconds ago"},
                               {59, "59 seconds ago"},
                               {60, "a minute ago"},
                               {119, "a minute ago"},
                               {120, "2 minutes ago"},
                               {hour, "an hour ago"},
                               {5 * hour, "5 hours ago"},
                               {day, "yesterday"},
                               {2 * day, "2 days ago"},
                               {30 * day, "30 days ago"},
                               {31 * day, "a month ago"},
                               {61 * day, "2 months ago"},
                               {366 * day, "a year ago"},
                               {800 * day, "2 years ago"}})
    EXPECT_EQ(GameUtils::TimeAgo2(TimeUtils::GetStableServerTime().AddSeconds(-seconds)), text) << seconds;
}

TEST(GameUtils, ADrawFollowsTheWeights) {
  // The weights are parts of 100 and add up to 50, so half of the draws give nothing: of 3000
  // about 1500, and 900 and 600 for the two types. The spread is below 28, so a tolerance of 150
  // practically never fails by chance.
  GameRewards rewards{{{.type = 1, .weight = 30}, {.type = 2, .weight = 20}}};
  int drawn[3] = {};
  for (int i = 0; i < 3000; ++i) {
    GameRewards one = GameUtils::RandomByWeight(rewards);
    ++drawn[one.config.empty() ? 0 : one.config[0].type];
  }
  EXPECT_NEAR(drawn[0], 1500, 150);
  EXPECT_NEAR(drawn[1], 900, 150);
  EXPECT_NEAR(drawn[2], 600, 150);
}

TEST(GameUtils, NamesLoseTheirEmojiOnly) {
  // Both spaces around the removed signs stay. The tab goes too, and of the keycap only its frame:
  // the digit and the invisible U+FE0F are left.
  EXPECT_EQ(GameUtils::RemoveEmoji("Zoë 😀☀ Łukasz\t1️⃣ 李 ﾊ!"), "Zoë  Łukasz1\uFE0F 李 ﾊ!");
  EXPECT_FALSE(GameUtils::HasSpecialChars("Zoë 李 12"));
  EXPECT_TRUE(GameUtils::HasSpecialChars("a-b"));
}
