#pragma once
// One level as a decent player plays it: always sensible, never faster than a thumb.
#include <map>
#include <string>
#include <vector>

#include "tools/levels/Restaurant.h"

using Ranks = std::map<int, int>;  // upgrade item → rank; 1 when it is missing

// What a restaurant's upgrade table says.
class Upgrades {
 public:
  explicit Upgrades(const Json& table) : table_(table) {}
  const Json& Row(int item, int rank) const;  // rank 1 to 3
  int CountItems() const { return int(table_.Size()); }

 private:
  Json table_;
};

struct ShiftResult {
  int coins = 0, dishes = 0, likes = 0;
  int left = 0, burnt = 0;  // customers who gave up, food that burnt
  double time = 0;          // seconds until the last customer has gone
  int Of(Goal goal) const { return goal == Goal::Coins ? coins : goal == Goal::Dishes ? dishes : likes; }
};

struct ShiftRules {
  std::vector<int> comboCoins;  // of the steps 3 to 8
  bool tips = true;
  double tap = 0.35;  // seconds from one tap to the next
};

ShiftResult PlayShift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks,
                      const LevelPlan& plan, const std::vector<Order>& orders, const ShiftRules& rules);
