/*
 * Turns the points of the season pass into levels and pays what was left unclaimed when the season
 * ends. The level is not stored: it is worked out each time from the total and the costs in
 * ConnectDB's tables, which therefore have to be loaded first. PlusPoint adds points and flags a
 * level-up for SeasonPassControl. AutoAddDataRewardSSPOutDate and Buy both pay through PayOut and
 * PayLastGift, whose claim marks keep a reward from being paid twice.
 */
#include "game/events/seasonpass/PointSeasonPass.h"

#include "game/core/Dates.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/EventPrizes.h"
#include "game/events/seasonpass/SeasonPassControl.h"

SHARED(PointSeasonPass);

namespace {
constexpr auto shownKey = "SSP_LEVEL_WHEN_STARTGAME";  // the last level-up that was noted

// Hands out each reward once, as std::erase_if asks its predicate once per element, and returns
// those that ConnectDB::Reward accepted. It works on a copy, so the reward tables stay whole.
std::vector<Reward> Give(std::vector<Reward> rewards) {
  std::erase_if(rewards, [](const Reward& each) { return !ConnectDB::Reward(int(each.type), each.amount); });
  return rewards;
}

// What was not claimed of the reached levels. Earlier versions paid at the end without noting the claims:
// what they have paid is only noted.
std::vector<Reward> PayOut(bool premium, bool isPaid = false) {
  std::vector<Reward> paid;
  const int level = PointSeasonPass::GetCurrentLevel();
  for (const auto& [tier, row] : ConnectDB::SeasonPassData) {
    DataSeasonPass::Mark claimed = DataManager::GetDataModel().dataSeasonPass.Claimed(row.ID, premium);
    // At level 5 with 1 and 2 claimed, the rows up to 5 except those two are marked and paid.
    if (level < row.ID || claimed) continue;
    claimed = true;
    if (isPaid) continue;
    const SeasonPassRewards& rewards = ConnectDB::SeasonPassRewardData[row.ID];
    std::ranges::copy(Give(premium ? rewards.buy : rewards.free), std::back_inserter(paid));
  }
  return paid;
}

// Earlier versions never paid this one at the end.
std::vector<Reward> PayLastGift() {
  if (ConnectDB::LasGiftSSPData.empty() || !PointSeasonPass::IsLastGiftReached()) return {};
  const int level = ConnectDB::LasGiftSSPData[0].ID;
  DataSeasonPass::Mark claimed = DataManager::GetDataModel().dataSeasonPass.Claimed(level, true);
  if (claimed) return {};
  claimed = true;
  return Give(ConnectDB::LastGiftSSPReward);
}

// The last gift counts as a step of its own, so PlusPoint can notice it too. Its number has to
// stay above the table's last level.
int Reached() {
  constexpr int lastGift = 32;
  return PointSeasonPass::IsLastGiftReached() ? lastGift : PointSeasonPass::GetCurrentLevel();
}
}  // namespace

int PointSeasonPass::Point() { return std::max(DataManager::dataModel.dataSeasonPass.SSP_POINT.Get(), 0); }

void PointSeasonPass::PlusPoint(int a) {
  SaveTransaction together;
  DataSeasonPass& pass = DataManager::dataModel.dataSeasonPass;
  pass.SSP_POINT += a;
  // New points reopen the payout. If "OK" stayed, the next end would only mark the claims and pay
  // nothing.
  if (!pass.SSP_CLAIMED_OUTTIME.empty()) pass.SSP_CLAIMED_OUTTIME = "";
  if (ConnectDB::LasGiftSSPData.empty() || Reached() <= Preferences::Int(shownKey)) return;
  SeasonPassControl::isUnlockNextLevel = true;
  Preferences::SetInt(shownKey, Reached());
}

int PointSeasonPass::GetPoinLevel(int level) {
  const auto row = ConnectDB::SeasonPassData.find(level);
  return row == ConnectDB::SeasonPassData.end() ? ConnectDB::LasGiftSSPData.at(0).Point : row->second.Point;
}

// Row 0 is subtracted too, while GetCurrentLevel starts with row 1, so they agree as long as row 0
// costs nothing. With costs 0, 10 and 20, 25 points are level 1, and GetCurrentPoint(2) leaves 15
// towards level 2.
int PointSeasonPass::GetCurrentPoint(int n) {
  int left = Point();
  for (int level = 0; level < n; ++level) left -= GetPoinLevel(level);
  return left;
}

bool PointSeasonPass::IsAtLastGift() { return ConnectDB::LasGiftSSPData.at(0).ID == GetCurrentLevel() + 1; }

bool PointSeasonPass::IsLastGiftReached() {
  const LastGiftSSPData& gift = ConnectDB::LasGiftSSPData.at(0);
  // With 100 points for the table and 50 for the gift, this holds from 200 on: 200 - 100 - 50
  // leaves 50, the second filling.
  return IsAtLastGift() && GetCurrentPoint(gift.ID + 1) >= gift.Point;
}

int PointSeasonPass::GetCurrentLevel() {
  int level = 0, points = Point();
  // Stops at the first ID that is not in the table, so the IDs must have no gaps. Points that
  // match a cost exactly reach the level.
  for (const auto& tiers = ConnectDB::SeasonPassData; tiers.contains(level + 1); ++level) {
    points -= tiers.at(level + 1).Point;
    if (points < 0) break;
  }
  return level;
}

void ConnectDB::SetLevelSSPFirstPlay() { Preferences::SetInt(shownKey, Reached()); }

void ConnectDB::AutoAddDataRewardSSPOutDate() {
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  const bool isPaid = pass.SSP_CLAIMED_OUTTIME == "OK";
  if (!isPaid && !pass.HasEnded()) return;

  SaveTransaction together;
  const bool isBought = pass.SSP_PURCHASE == "OK";
  if (isBought) PayOut(true, isPaid);
  PayOut(false, isPaid);
  // This also runs when the levels were paid before; the gift's own claim mark prevents a second
  // payment.
  if (isBought && pass.HasEnded()) EventPrizes::NoteMissed("SSP/LastGift", PayLastGift());
  if (!isPaid) pass.SSP_CLAIMED_OUTTIME = "OK";
}

std::vector<Reward> DataSeasonPass::Buy() {
  if (SSP_PURCHASE == "OK") return {};  // the end of the season has paid, or will
  SaveTransaction together;
  SSP_PURCHASE = "OK";
  if (!HasEnded()) {
    SSP_CLAIMED_OUTTIME = "";
    return {};
  }
  // PayOut walks this table, and an empty one would pay nothing for a pass bought after the end.
  if (ConnectDB::SeasonPassData.empty()) ConnectDB::LoadSeasonPass();
  std::vector<Reward> paid = PayOut(true);
  std::ranges::copy(PayLastGift(), std::back_inserter(paid));
  return paid;
}
