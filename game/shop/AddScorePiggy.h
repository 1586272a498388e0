#pragma once
// Fills the piggy bank with gems from won levels.
#include "engine/base/Log.h"

struct AddScorePiggy {
  static void AddPiggyBankPoint(int levelStage) { NotBuilt(); }  // the star that the win brought
};
