#pragma once
// Tournaments and festivals follow each other week by week, from Monday to Monday, UTC.

#include "engine/time/Clock.h"

struct EventWeek {
  static constexpr int firstRival = 9001, rivals = 30;  // made-up players in every tournament

  int id;  // counts the weeks

  static EventWeek At(DateTime time);
  DateTime Start() const;
  DateTime EndOfPlay() const;  // of its tournament; then the results show for some hours
  DateTime End() const { return Start().AddDays(7); }
};
