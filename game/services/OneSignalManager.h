#pragma once
// Messages that reach the player outside of the game.
#include "engine/base/Log.h"

struct OneSignalManager {
  static void DoInit() { NotBuilt(); }  // once in a run
};
