#pragma once
// The extra jobs on levels that have all their stars.
#include <map>

struct ManageLevelExtras {
  static inline std::map<int, int> idlevelExtraRes;  // the level, by restaurant
};
