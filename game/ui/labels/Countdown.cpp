/*
 * Turns a number of seconds into words for labels. Text and Short round down to what is still
 * left, while Length picks the one unit that divides its seconds evenly.
 */
#include "game/ui/labels/Countdown.h"

#include "engine/draw/Words.h"
#include "game/core/GameUtils.h"

std::string Countdown::Text(double seconds, int more) {
  constexpr double day = 86400;
  if (seconds < day) return GameUtils::GetTimeString("%hh:%mm:%ss", int(std::max(seconds, 0.0)));
  // The cap comes before the cast, so that a huge time cannot overflow the int. `more` is added to
  // whole days: 200000 seconds are 2 days, with `more` at 1 they read as 3.
  const int days = int(std::min(seconds / day, 1e6)) + more;
  return Cat(days, "\u00a0", Words::Get(days == 1 ? "SSP/main_day" : "SSP/main_days"));
}

std::string Countdown::Short(double seconds) {
  return seconds < 3600 ? GameUtils::GetTimeString("%mm:%ss", int(std::max(seconds, 0.0))) : Text(seconds);
}

std::string Countdown::Length(int seconds) {
  // 5400 leaves no rest by 60 but 1800 by 3600, so it becomes 90 minutes. 0 would divide evenly by
  // everything and is kept in seconds.
  const auto [term, unit] = seconds % 60 || !seconds ? std::pair{"Time/Seconds", 1}
                            : seconds % 3600         ? std::pair{"Time/Minutes", 60}
                                                     : std::pair{"Time/Hours", 3600};
  return Words::Get(term, {{"", Cat(seconds / unit)}});
}
