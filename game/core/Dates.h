#pragma once
// Dates as texts, "2024/03/05 07:08:09", and what a new day brings. Part of GameSetting.
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/time/Clock.h"

struct Dates {
  // The text has no time zone: compare it with the clock that its writer used.
  static std::string ConvertTimeToString(DateTime time);
  static bool TryParseExactFormat(std::string_view time, DateTime& value);  // false leaves the year 1 in it

  static void CheckCurrentDay();      // the shop's adverts count anew each day
  static void ResetVariableNewDay();  // and so do the free offers
  static bool CheckActive2Day();      // the first three days after the player's first level
  static int CheckActiveGame();       // days since then

  // The current tournament, by the server's clock, see game/events/tournament/Tournament.cpp.
  static bool CheckTimeEventFrom();   // has begun
  static bool CheckTimeEvent();       // is not over
  static bool CheckTimeClaimEvent();  // its results still show

  static bool IsNumber(std::string_view value);  // digits only, or nothing

  FIELDS(Dates, CheckCurrentDay, ResetVariableNewDay, CheckActive2Day, CheckActiveGame, CheckTimeEventFrom,
         CheckTimeEvent, CheckTimeClaimEvent, IsNumber)
};
