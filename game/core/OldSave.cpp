// Repairs the save of version 3.0.5.
#include "engine/base/Text.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"

// A level above 1 becomes exactly 3, whether it was lower or higher; the change is made on a copy,
// so SetData has to store it.
void PlayerProfile::ForceUpdate() {
  DataUpgrade& upgrades = DataManager::GetDataRes(1).dataUpgrade;
  for (int item : {2, 9}) {
    ModelUpgradeData upgrade = upgrades.GetUpgradeData(item);
    if (upgrade.lvl <= 1) continue;
    upgrade.lvl = 3;
    upgrades.SetData(upgrade);
  }
}

namespace {
// The tutorial mark limits this to once per booster, and it is set even when the player still has
// some and gets none.
void GrantBooster(int number, BOOST_TYPE type) {
  const std::string tutorial = Cat("TUTORIAL_BOOST_", number);
  if (GameSetting::HasTutorial(tutorial)) return;
  GameSetting::SetTutorial(tutorial, 1);
  DataCurrency& currency = DataManager::m_DataCurrency;
  if (currency.GetBooster(type) == 0) currency.AddBooster(type, GameData::DEFAULT_BOOST_QUANTITY);
}

void MarkKeys(int first, int last) {
  for (int level = first; level <= last; ++level) GameSetting::MarkKeyDone(1, level);
}

void ClearStars(int first, int last) {
  for (int level = first; level <= last; ++level) DataManager::SetLevelStage(1, level, 0);
}
}  // namespace

void PlayerProfile::SetNewVersion() {
  if (Preferences::Text("ThanksVersion") != "3.0.5" || Preferences::Has("ForceVersion")) return;
  SaveTransaction together;
  ForceUpdate();
  DataWorldmap& world = DataManager::GetDataWorld(1);
  const int level = GameData::OnGetLevel(1);
  // A gate of 0 leaves the stored gate as it is.
  auto setProgress = [&](int keys, int unlocked, int gate) {
    world.TotalKeys = keys;
    world.UnlockState = unlocked;
    if (gate) GameSetting::ForceKeyUnlock(gate, 1);
  };

  GrantBooster(10, BOOST_TYPE::BOOST10);
  if (level > 10) GrantBooster(3, BOOST_TYPE::BOOST3);
  const bool isSecondOpen = !DataManager::GetDataRes(2).UnlockRes.Get().empty();
  if (level <= 10) {
    GameSetting::ForceKeyUnlock(11, 1);
    MarkKeys(1, level - 1);
  } else if (level <= 16 && (level == 16 || !isSecondOpen)) {
    MarkKeys(1, 10);
    ClearStars(11, 15);
    // With the second restaurant open, only level 16 gets here.
    setProgress(10, 11, isSecondOpen ? 21 : 11);
  } else {
    // The order must ascend, as each target from 16 on is also a source and has to be copied
    // first. At level 30, stars of 16 to 29 land on 11 to 24, then 25 to 30 are cleared.
    for (int from = 16; from < level; ++from)
      DataManager::SetLevelStage(1, from - 5, DataManager::GetLevelStage(1, from));
    ClearStars(level - 5, level);
    if (DataManager::GetWorldmapLevels(2) != 0) {
      MarkKeys(1, 90);
      setProgress(90, 90, 90);
    } else {
      // The gate before the level that was 5 or 6 lower: 87 and above had reached the last one.
      const int gate = level >= 87 ? 90 : level >= 17 ? (level + 3) / 10 * 10 + 1 : 0;
      MarkKeys(16, level - 6);
      // Level 30 gives 24 keys, level 25 unlocked and gate 33 / 10 * 10 + 1 = 31.
      setProgress(level - 6, level - 5, gate);
    }
  }
  // Once this is stored, later calls return at the first check.
  Preferences::SetText("ForceVersion", "ok");
}
