#pragma once
// Rows of the tables of daily rewards, achievements, season pass and food festival.
#include <string>

#include "game/core/Names.h"
#include "game/data/Rewards.h"
#include "game/data/Tables.h"

struct TableDailyBonus {
  int Day = 0, Coins = 0, Gems = 0, intHeart = 0, Boost = 0;
  FIELDS(TableDailyBonus, Day, Coins, Gems, intHeart, Boost)
};

struct TableDailyTask {
  std::string Lable, Content;
  int Goal = 0, RewardMedal = 0, RewardType = 0, RewardNum = 0;
  int IdTask = 0;  // whose progress the game counts
  int Level = 0;   // of world 1, from which on it can be done
  FIELDS(TableDailyTask, Lable, Content, Goal, RewardMedal, RewardType, RewardNum, IdTask, Level)
};

// The boxes of a set, three rewards each.
struct GiftBoxDaily {
  int GifBox = 0;
  int Type1 = 0, Num1 = 0, TypeBoost1 = 0, Numboost1 = 0, TypeBoost2 = 0, Numboost2 = 0;
  FIELDS(GiftBoxDaily, GifBox, Type1, Num1, TypeBoost1, Numboost1, TypeBoost2, Numboost2)
};

// What it costs to draw another daily task.
struct DailyTaskRefresh {
  int Typeprice = 0, Numprice = 0, NumAds = 0, TimeResetAds = 0;
  FIELDS(DailyTaskRefresh, Typeprice, Numprice, NumAds, TimeResetAds)
};

struct TableAchievement {
  int ID = 0;
  std::string Title, Content;
  int NAMES_5(Level), NAMES_5(Reward);
  int NumAchivement = 0;  // how many of the five tiers there are
  FIELDS(TableAchievement, ID, Title, Content, NAMES_5(Level), NAMES_5(Reward), NumAchivement)
};

// An achievement as the player has it.
struct AchievementObj {
  int archivnetType = 0;
  std::string name;
  std::vector<std::string> content;
  int NAMES_5(level), NAMES_5(reward);
  int scoreCurrent = 0;
  int levelDone = 0;      // tiers that were claimed
  int numberAchie = 0;    // of so many
  float percentDone = 0;  // of the way to the next tier, 0 to 1 or more; -1 once all are claimed
};

struct ItemSpinWheel {
  int reward = 0, percent = 0;
  FIELDS(ItemSpinWheel, reward, percent)
};
struct SpinWheelData {
  int ID = 0;
  ItemSpinWheel Gem1, Gem2, Coins, Boost1, Boost2, Boost3, Boost4, Hearts;
  int CoinsToSpine = 0, Time = 0, FreeSpin = 0, GemToSpin = 0, AdsSpin = 0, QuantitySpinAfterWatchAds = 0;
  FIELDS(SpinWheelData, ID, Gem1, Gem2, Coins, Boost1, Boost2, Boost3, Boost4, Hearts, CoinsToSpine, Time,
         FreeSpin, GemToSpin, AdsSpin, QuantitySpinAfterWatchAds)
};

struct SeasonPassItemData {
  int ID = 0;
  int Point = 0;  // completes this tier
  Numbers TypeRewardBuy, CountRewardBuy, TypeRewardFree, CountRewardFree;
  int TypeFameBuy = 0, TypeFameFree = 0;
  std::string TypeBundle;
  bool SpecialReward = false;
  FIELDS(SeasonPassItemData, ID, Point, TypeRewardBuy, CountRewardBuy, TypeRewardFree, CountRewardFree,
         TypeFameBuy, TypeFameFree, TypeBundle, SpecialReward)
};
struct SeasonPassRewards {
  std::vector<Reward> buy, free;
};
struct LastGiftSSPData {
  int ID = 0, Point = 0;
  Numbers TypeReward, CountReward;
  int TypeFame = 0, TypeBundle = 0, levelx3Point = 0;
  FIELDS(LastGiftSSPData, ID, Point, TypeReward, CountReward, TypeFame, TypeBundle, levelx3Point)
};

struct FoodFestData {
  int Status = 0;
  int Point1 = 0, Point2 = 0, Point3 = 0;  // at which the boxes open
  Numbers NAMES_3(TypeReward), NAMES_3(CountReward);
  FIELDS(FoodFestData, Status, Point1, Point2, Point3, NAMES_3(TypeReward), NAMES_3(CountReward))
};
