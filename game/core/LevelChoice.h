#pragma once
// A level with the star to win there. What shows a level holds one, so that nothing else can change what it
// is about; GameSetting's restaurant, level and goal are those of the level that was begun last.
#include "game/core/LevelProgress.h"
#include "game/data/LevelTables.h"

struct LevelChoice {
  static constexpr int extraJob = 4;

  int world = 1, level = 1;
  int rank = 1;          // the star to win, 1 to 3, or extraJob
  bool isBonus = false;  // the tournament's level, which is played when all stars are won

  static LevelChoice Next(int world, int level);  // for the first star that it lacks, or again for the last
  static LevelChoice Played();

  int Restaurant() const { return RestaurantAt(world, level); }
  int Star() const { return rank < extraJob ? rank : 3; }  // for what knows only stars
  bool IsExtraJob() const { return rank == extraJob; }
  TableGameplay Terms() const;  // what has to be reached

  void Begin() const;  // GameSetting takes it over; the level's scene comes next
};
