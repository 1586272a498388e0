#pragma once
// How long something still runs, as labels say it.

#include <string>

struct Countdown {
  static std::string Clock(double seconds);  // "07:05:09", never below 0
  // Whole days and so many more, or the clock on the last one.
  static std::string Text(double seconds, int more = 0);
};
