#pragma once
// What boosters do to a level. Part of GameSetting; defined in game/levelflow/LevelBoosters.cpp.
#include "engine/base/Fields.h"

struct LevelBoosters {
  static void OnUseBoostLevelscreen();  // spends the boosters that were chosen for the level
  static void UsingBoostCook();         // all that cooks takes the booster's time
  static void UsingBoostFastService();  // serves all who wait
  static void UsingTestButton(int level);

  FIELDS(LevelBoosters, OnUseBoostLevelscreen, UsingBoostCook, UsingBoostFastService, UsingTestButton)
};
