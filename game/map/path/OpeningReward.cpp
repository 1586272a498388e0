/*
 * Looks up a restaurant's row in the RewardRest table and puts its amounts into three cells.
 */
#include "game/map/path/OpeningReward.h"

#include "game/data/ConnectDB.h"

void OpeningReward::LoadReward(int IDRes, CellRef gems, CellRef coins, CellRef hearts) {
  const auto table = ConnectDB::Load<std::map<int, TableRewardRest>>("RewardRest");
  // Without a row the members keep their values, by default 0, and cells with nothing in them are
  // hidden.
  if (auto row = table.find(IDRes); row != table.end()) {
    rewardGems = row->second.RewardGems;
    rewardCoins = row->second.RewardCoins;
    rewardIH = row->second.RewardIH;
    ShowMystery = row->second.ShowMystery;
  }
  cells_ = {{{REWARD_TYPE::Gems, rewardGems, gems},
             {REWARD_TYPE::Coins, rewardCoins, coins},
             {REWARD_TYPE::HeartIntiny, rewardIH, hearts}}};
  for (const auto& [type, amount, cell] : cells_) {
    cell->object().SetActive(amount > 0 && !ShowMystery);
    cell->SetReward(type, amount);
    cell->SetColorLine();
  }
}
