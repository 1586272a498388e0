#pragma once
// Counts the points of the season pass.
#include "engine/base/Log.h"

class PointSeasonPass {
 public:
  static inline int PointGoc = 2;  // what a won level brings

  static int GetCurrentLevel();  // the level of the pass that the player's points reach, from 0
  static void PlusPoint(int points) { NotBuilt(); }
};
