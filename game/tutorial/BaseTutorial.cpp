#include "game/tutorial/BaseTutorial.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/GameSetting.h"

// Until the tutorials are there, the level goes on as if its own had been seen.
void BaseTutorial::InitStep() {
  NotBuilt();
  GameSetting::SetTutorial(Cat("Tutorial", GameSetting::IDWorldMap, GameSetting::Num_Levels), 1);
  Remove();
}
