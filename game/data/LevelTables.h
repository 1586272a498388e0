#pragma once
// Rows of the tables of levels, kitchens and upgrades.
#include <string>

#include "game/core/Names.h"
#include "game/data/Tables.h"

// GamePlay + restaurant + tier, by level. The tier is the number of stars won so far + 1.
struct TableGameplay {
  int Level = 0;
  int Mode = 0;      // 0 counts customers, 1 seconds
  int Type = 0;      // of the goal: 1 coins, 2 dishes, 3 likes
  int Codition = 0;  // 1 no recycling, 2 no burning, 3 no customer leaves
  int CusNum = 0;
  int Goal = 0;
  int TimeWait = 0;  // seconds that a customer waits
  int TimeInit = 0;  // seconds from customer to customer
  int TimeCombo = 0;
  int ExtraTime = 0;
  int RewardGem = 0;
  int FlagHard = 0;
  int GemRewardHard = 0;      // 2 marks a super-hard level
  int Boost = 0;              // recommended
  std::string NeedToUpgrade;  // "0", or pairs of item and level: "3_2,5_4"
  FIELDS(TableGameplay, Level, Mode, Type, Codition, CusNum, Goal, TimeWait, TimeInit, TimeCombo, ExtraTime,
         RewardGem, FlagHard, GemRewardHard, Boost, NeedToUpgrade)

  bool IsSuperHard() const { return GemRewardHard == 2; }
  bool IsHard() const { return FlagHard != 0 && !IsSuperHard(); }
};

// Cus_Order + restaurant + tier: the dishes of each level's customers, in the order in which they come.
struct TableCusOrder {
  int IdFood1 = 0, IdFood2 = 0, IdFood3 = 0;
  FIELDS(TableCusOrder, IdFood1, IdFood2, IdFood3)
};
struct InfoCustomer {
  int ID = 0;
  int IDFood1 = 0, IDFood2 = 0, IDFood3 = 0;
};

// ControlKey_ + map, by level: with which star a level gives its key and its card.
struct TableControlKey {
  int Level = 0, Key = 0, Card = 0;
  FIELDS(TableControlKey, Level, Key, Card)
};

struct TableStateMoveCus {
  int StateMoveCus = 0;
  FIELDS(TableStateMoveCus, StateMoveCus)
};

struct TableCoinCombo {
  int ID = 0;
  int Combo3 = 0, Combo4 = 0, Combo5 = 0, Combo6 = 0, Combo7 = 0, Combo8 = 0;
  float timeAddCoin = 0;
  FIELDS(TableCoinCombo, ID, Combo3, Combo4, Combo5, Combo6, Combo7, Combo8, timeAddCoin)
};

// Upgrade + restaurant: the ranks of each item, the first at 0.
struct TableUpgrade {
  int RanK = 0;
  int Index = 0;  // what the item does at this rank: seconds to cook, or the price of a dish
  int Price = 0;  // coins
  int levelUnlock = 0;
  std::string NameItem;
  int Price2 = 0;     // gems
  int Recomment = 0;  // its turn among the recommended ones
  float TimeBurn = 0;
  int Slot = 0;
  int Type = 0;  // the tab that shows it
  FIELDS(TableUpgrade, RanK, Index, Price, levelUnlock, NameItem, Price2, Recomment, TimeBurn, Slot, Type)
};

// By restaurant: from which level on each dish is on the menu.
struct TableFood {
  int IDRestaurant = 0;
  int NAMES_18(Food);
  FIELDS(TableFood, IDRestaurant, NAMES_18(Food))
};

// By restaurant: how many coins one gem pays for.
struct TableConvertGem {
  int Rest = 0, Value = 0;
  FIELDS(TableConvertGem, Rest, Value)
};
