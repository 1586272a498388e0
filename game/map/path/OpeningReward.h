#pragma once
// What a restaurant's opening brings, for the popup that promises it and the one that gives it.
#include <array>

#include "game/ui/rewards/ItemRewardPopup.h"

class OpeningReward {
 public:
  int rewardCoins = 0, rewardGems = 0;
  int rewardIH = 0;     // minutes of unlimited lives
  int ShowMystery = 0;  // not 0: a mystery gift in their place

 protected:
  struct Cell {
    REWARD_TYPE type;
    int amount;
    Ref<ItemRewardIAP2020> cell;
  };
  std::array<Cell, 3> cells_{};

  using CellRef = const Ref<ItemRewardIAP2020>&;
  void LoadReward(int IDRes, CellRef gems, CellRef coins, CellRef hearts);  // and shows it in these
};
