#pragma once
// How this week's food festival stands on this device: each win is a point, and points open three boxes.

#include "game/events/EventPrizes.h"

struct FoodFest {
  struct Box {
    int number;  // from 1

    int Point() const;
    EventPrizes Prizes() const;
    bool IsReached() const { return Score() >= Point(); }
    bool IsClaimed() const;
    bool IsDue() const { return IsReached() && !IsClaimed(); }
    void Claim() const;
  };
  static constexpr Box boxes[] = {{1}, {2}, {3}};

  static constexpr auto startKey = "TIME_START_FOODFEST";  // of this week

  static int Score();
  static int Kept();            // what is left of it after a loss: what the last box asked, or all
  static double SecondsLeft();  // by the device's clock; 0 without an end
  static bool IsRunning();
  static bool Counts();   // it runs, and the player has come far enough
  static bool HasNews();  // for the map to show it by itself
  static void ShowNews();
};
