#include "game/events/PointSeasonPass.h"

#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

int PointSeasonPass::GetCurrentLevel() {
  int level = 0, points = DataManager::GetDataModel().dataSeasonPass.SSP_POINT;
  for (const auto& tiers = ConnectDB::SeasonPassData; tiers.contains(level + 1); ++level) {
    points -= tiers.at(level + 1).Point;
    if (points < 0) break;
  }
  return level;
}
