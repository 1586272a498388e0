#pragma once
// How long something still runs and how long a gift lasts, as all labels say it.

#include <string>

struct Countdown {
  // Whole days and so many more, or the clock on the last one: "3 days", "07:05:09". Never below 0.
  static std::string Text(double seconds, int more = 0);
  // The same for what seldom takes an hour: without hours that are 0, "29:59".
  static std::string Short(double seconds);
  static std::string Length(int seconds);  // in the largest unit that has no rest: "2h", "90m", "6s"
};
