#pragma once
// Sends what the player has scored to the tournament's server, or keeps it until that can be reached.
#include "engine/base/Log.h"

struct PushScoreEvent {
  static void PushScore() { NotBuilt(); }  // of the level that was won
};
