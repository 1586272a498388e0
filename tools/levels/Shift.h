#pragma once
// One level as somebody plays it: always sensible, but with a person's pauses and mistakes.
#include <vector>

#include "tests/play/Person.h"
#include "tools/levels/Stoves.h"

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
  Help help;
};

ShiftResult PlayShift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks,
                      const LevelPlan& plan, const std::vector<Order>& orders, const ShiftRules& rules,
                      Person person = Person(kThumb));
