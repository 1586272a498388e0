#pragma once
// Offers another try after a lost level.
#include "engine/base/Log.h"
#include "game/levelflow/LevelScreen.h"

class GameLost : public LevelScreen {
 public:
  static inline Ref<GameLost> Instance;

  void Replay() { NotBuilt(); }
  void BackMap() { NotBuilt(); }
};
