#include "tests/play/Level.h"

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/objects/Scenes.h"
#include "game/app/EasyDownloaderExample.h"
#include "game/app/Zestoria.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

void EnterLevel(int level, int tier, const std::function<void()>& change) {
  // Tests and measurements know no scenes by number.
  if (Scenes::Number("Gameplay") < 0) Zestoria();
  static bool loaded = false;
  GameSetting::IDWorldMap = GameSetting::IDRestaurant = 1;
  if (!std::exchange(loaded, true)) ConnectDB::LoadDataGame();
  if (GameData::OnGetLevel(1) < level) GameData::OnSetLevelUnlock(1, level);
  DataManager::SetLevelStage(1, level, tier - 1);
  GameSetting::Num_Levels = level;
  GameSetting::Tier_Level = tier;
  ConnectDB::LoadUnlockFood(1);
  ConnectDB::LoadInfoGameplay(level, tier);
  ConnectDB::LoadCusNum(Cat("Cus_Order1", tier), level);
  Common::LoadFoodPrice(1);
  GameSetting::isStartGame = false;
  EasyDownloaderExample::OnCheckIPADDevice();
  if (change) change();
  Scenes::ShowNow("Gameplay");
}

// level 7 2: level 7 with the second star to win.
static const bool added = Scenario::Add("level", [](const std::string& rest) {
  const size_t space = std::min(rest.find(' '), rest.size());
  EnterLevel(IntOf(rest.substr(0, space), 1), IntOf(rest.substr(space), 1));
  Scenario::Frame();
});
