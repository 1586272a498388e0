#pragma once
// What the game server tells about updates, its clock, the rewards of tournaments and the festival.
#include <string>

#include "engine/base/Values.h"

struct UpdateAvailableData {
  std::string status;  // "yes", in any case, when there is a newer version
  std::string version;
  FIELDS(UpdateAvailableData, status, version)
};

struct TimeServerGet {
  std::string time_server;
  FIELDS(TimeServerGet, time_server)
};

struct ItemReward {
  int type = 0;  // a REWARD_TYPE
  int quantity = 0;
  FIELDS(ItemReward, type, quantity)
};

// Of a list of rewards those that name a kind and a believable quantity: a broken one would read as kind 0.
Json SoundRewards(const Json& list);

// What the ranks of a tournament win: each text is a JSON list of ItemReward.
struct EventRewardInfo {
  int id = 0;
  std::string rank1, rank2, rank3, rank_to7, rank_to20;
  FIELDS(EventRewardInfo, id, rank1, rank2, rank3, rank_to7, rank_to20)
};

// The answer to a claim.
struct DataReward {
  int user_id = 0, is_claimed = 0;
  std::string reward_gift;  // a JSON list of ItemReward
  FIELDS(DataReward, user_id, is_claimed, reward_gift)
};

struct EventUserData {
  int score = 0, rest_id = 0, event_id = 0, is_first = 0, unlocked = 0, is_champions = 0;
  FIELDS(EventUserData, score, rest_id, event_id, is_first, unlocked, is_champions)
};

// A week of the food festival.
struct EventFoodFest {
  int id = 0;
  std::string time_to;
  int status = 0;  // 0: there is none
  std::string time_from;
  FIELDS(EventFoodFest, id, time_to, status, time_from)
};
