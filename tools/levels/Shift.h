#pragma once
// One level as a decent player plays it: always sensible, never faster than a thumb.
#include <vector>

#include "tools/levels/Restaurant.h"
#include "tools/levels/Upgrades.h"

struct ShiftResult {
  int coins = 0, dishes = 0, likes = 0;
  int left = 0, burnt = 0;  // customers who gave up, food that burnt
  double time = 0;          // seconds until the last customer has gone
  int Of(Goal goal) const { return goal == Goal::Coins ? coins : goal == Goal::Dishes ? dishes : likes; }
  bool Keeps(Rule rule) const { return rule == Rule::NoLeave ? !left : rule != Rule::NoBurn || !burnt; }
};

struct ShiftRules {
  explicit ShiftRules(const Json& coinCombo);

  std::vector<int> comboCoins;  // of the steps 3 to 8
  bool tips = true;
  double tap = QUICK_TAP;
};

ShiftResult PlayShift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks,
                      const LevelPlan& plan, const std::vector<Order>& orders, const ShiftRules& rules);
