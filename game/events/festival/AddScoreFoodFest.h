#pragma once
// Counts won levels for the food festival.
#include "engine/base/Log.h"

struct AddScoreFoodFest {
  static void AddScore();
};
