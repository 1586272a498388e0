#pragma once
// What the player can be given, and the one function that gives it.
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Values.h"

// 1 to 12 and 26 are boosters; the value is the booster's number in tables and packs.
ENUM(REWARD_TYPE, HeartIntiny, SupperCook, CookDouble, DoubleCoins, FastServe, Patiance, FastCooking, NMC,
     NMT, ndChance, Cupcake, EasyCombo, MusicPlayer, Heart, Coins, Gems, keys, Card, Medal, Frame_puppy,
     Avar_puppy_1, Avar_puppy_2, Avar_puppy_3, Emoji_puppy_1, Emoji_puppy_2, Emoji_puppy_3, HelpingHand,
     NoAds)

ENUM(BOOST_TYPE, BOOST1, BOOST2, BOOST3, BOOST4, BOOST5, BOOST6, BOOST7, BOOST8, BOOST9, BOOST10, BOOST11,
     BOOST12, BOOST26)

ENUM(CURRENCY_CHANGE_TYPE, PURCHASE, EARNED, SPENT, EMAIL_GIFT, EMAIL_FORCESET)

// A booster's number is 1 to 12 or 26, the same as its REWARD_TYPE. False when there is none of that number.
bool FindBooster(int id, BOOST_TYPE& type);

// One reward. The amount is a count; for HeartIntiny minutes of unlimited lives.
struct Reward {
  REWARD_TYPE type = REWARD_TYPE::HeartIntiny;
  int amount = 0;
  int world = 0;  // whose coins or keys; 0 is the current one
  FIELDS(Reward, type, amount, world)
  bool operator==(const Reward&) const = default;
};

// Where a change of coins or gems comes from, for analytics.
struct RewardSource {
  std::string changeType, desc, detail;
};

// Gives the player everything in the list, together or not at all. Kinds that do not exist are logged and
// skipped. Medals only show: nothing counts them.
void GrantRewards(const std::vector<Reward>& rewards, const RewardSource& source);

// Pairs up two lists as tables hold them: kinds and amounts.
std::vector<Reward> PairRewards(const std::vector<int>& types, const std::vector<int>& amounts);

// A reward as the game server sends it.
struct GameRewardItem {
  int type = 0;
  int quantity = 0;
  std::string icon;
  int weight = 0;  // in percent, for a draw
  int resId = 0;
  int map_id = 0;
  int key = 0;
  FIELDS(GameRewardItem, type, quantity, icon, weight, resId, map_id, key)
};
struct GameRewards {
  std::vector<GameRewardItem> config;
  FIELDS(GameRewards, config)
};
