/*
 * Turns season points into a level, and pays out what is unclaimed once a pass is 30 days old.
 * Both the level stored at first play and the late payout rest on GetCurrentLevel.
 */
#include "game/events/PointSeasonPass.h"

#include "game/core/Dates.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

int PointSeasonPass::GetCurrentLevel() {
  int level = 0, points = DataManager::GetDataModel().dataSeasonPass.SSP_POINT;
  // A tier's points are its own cost, not a running total. With costs of 10, 20 and 30, 35 points
  // leave 25, then 5, then -25, which gives level 2.
  for (const auto& tiers = ConnectDB::SeasonPassData; tiers.contains(level + 1); ++level) {
    points -= tiers.at(level + 1).Point;
    if (points < 0) break;
  }
  return level;
}

void ConnectDB::SetLevelSSPFirstPlay() {
  Preferences::SetInt("SSP_LEVEL_WHEN_STARTGAME", PointSeasonPass::GetCurrentLevel());
}

void ConnectDB::AutoAddDataRewardSSPOutDate() {
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  const std::string start = pass.SSP_TIME_START;
  DateTime began;
  if (start.empty() || pass.SSP_CLAIMED_OUTTIME == "OK") return;
  if (Dates::TryParseExactFormat(start, began) && began.AddDays(30) > DateTime::UtcNow()) return;

  SaveTransaction together;
  const int level = PointSeasonPass::GetCurrentLevel();
  for (const auto& [tier, row] : SeasonPassData) {
    if (level < row.ID) continue;
    // Selects the tier whose claim marks are read below, so it has to be set before them.
    DataKey::DataSeasonPassKey::change_key = Cat("_", row.ID);
    const SeasonPassRewards& rewards = SeasonPassRewardData[row.ID];
    if (pass.SSP_PURCHASE == "OK" && !(pass.SSP_CLAIM_BUY == "CLAIMED"))
      for (const ::Reward& reward : rewards.buy) Reward(int(reward.type), reward.amount);
    if (!(pass.SSP_CLAIM_FREE == "CLAIMED"))
      for (const ::Reward& reward : rewards.free) Reward(int(reward.type), reward.amount);
  }
  pass.SSP_CLAIMED_OUTTIME = "OK";
}
