#pragma once
// What follows when a level is lost or left. It costs a life once for each attempt.

struct LostLevel {
  static void EndAttempt();     // it is left: nothing of it may end in a win or a loss any more
  static void TakeLife();       // unless lives are unlimited
  static void LowerFestival();  // the food festival's score falls back to the last box that it reached
  static void BackMap();        // from the screens after a loss

  static bool CanUpgrade();                  // something in the restaurant's kitchen
  static int GetMaxUpgrade(int restaurant);  // all its steps
};
