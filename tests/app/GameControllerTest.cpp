/*
 * Runs CheckLastTimeLogin on pairs of last and current time and checks whether FREE_SPIN is
 * removed and which time is remembered. What counts is the calendar date, not the hours between:
 * 23:00 to 01:00 is a new day after two hours, 01:00 to 23:00 is none after 22.
 */
#include "game/app/GameController.h"

#include <gtest/gtest.h>

#include "engine/storage/Preferences.h"
#include "game/core/GameSetting.h"

TEST(GameController, EachDayWhatIsFreeIsFreeAgain) {
  struct Case {
    const char *last, *now;
    bool isNew;
    const char* kept;  // the day that is remembered then
  };
  const Case cases[] = {
      {"", "2026/06/05 12:00:00", false, "2026/06/05 12:00:00"},
      {"2025/12/31 23:00:00", "2026/01/01 08:00:00", true, "2026/01/01 08:00:00"},
      {"2026/06/05 23:00:00", "2026/06/06 01:00:00", true, "2026/06/06 01:00:00"},
      {"2026/06/06 01:00:00", "2026/06/06 23:00:00", false, "2026/06/06 01:00:00"},
      {"2026/06/07 01:00:00", "2026/06/06 23:00:00", false, "2026/06/06 23:00:00"},  // the clock was set back
      {"yesterday", "2026/06/06 23:00:00", false, "2026/06/06 23:00:00"},
  };
  for (const Case& one : cases) {
    DateTime now;
    ASSERT_TRUE(GameSetting::TryParseExactFormat(one.now, now));
    Clock::SetUtc(now);
    // An empty last stores nothing, so that case has to come first, before the others leave a time
    // behind.
    if (*one.last) Preferences::SetText("LAST_TIME_LOGIN_1", one.last);
    Preferences::SetInt("FREE_SPIN", 1);
    GameController::CheckLastTimeLogin();
    // A removed key means that the spin is free again.
    EXPECT_EQ(Preferences::Has("FREE_SPIN"), !one.isNew) << one.last;
    EXPECT_EQ(Preferences::Text("LAST_TIME_LOGIN_1"), one.kept);
  }
}
