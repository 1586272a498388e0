#pragma once
// A booster that was bought for gems, as analytics hears of it. Track it once the gems are spent.
#include <string>

struct BoosterPurchase {
  std::string location;
  int booster = 0;
  int before = 0, change = 0, after = 0;  // how many the player owns
  int price = 0;
  bool used = false;           // at once
  std::string lastLevel = {};  // as analytics name it; empty: the one that is being played

  void Track() const;
};
