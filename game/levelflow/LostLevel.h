#pragma once
// What it costs to lose a level or to leave it. Once for each attempt.

struct LostLevel {
  static void TakeLife();       // unless lives are unlimited
  static void LowerFestival();  // the food festival's score falls back to the last box that it reached
};
