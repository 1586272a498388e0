#pragma once
// Shows what was bought.
#include <string>
#include <vector>

struct RewardIAP2020 {
  // What led to it in a level, by the names of the steps; it goes on from there when it closes.
  static inline std::vector<std::string> UserinteractBuyIAPGamePlay;
};
