#pragma once
// The screen of a won level.

struct GameWin {
  static inline int PointSSPWin = 0;  // points of the season pass that it shows
};
