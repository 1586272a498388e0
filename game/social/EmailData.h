#pragma once
// A mail as the game server sends it.
#include <string>

#include "engine/time/Clock.h"
#include "game/data/Rewards.h"

ENUM(EMAIL_TYPE, NORMAL, GIFT, IMPORTANT, FORCESET, FORCESET_NO_CONFIRM)

// What a mail makes of the player's progress in one world. The first of its list is world 1.
struct MapData {
  int id = 0;
  int level = 0;  // the highest that is open
  int tier = 0;
  int unlock = 0;  // 1: this world is meant
  int key = 0;
  FIELDS(MapData, id, level, tier, unlock, key)
};

struct EmailData {
  int id = 0;
  std::string title, content, time_send;
  std::string sent_by;  // "Social": a life from a team mate
  std::string expire_time;
  EMAIL_TYPE email_type = EMAIL_TYPE::NORMAL;
  int is_read = 0;
  std::string gift;  // JSON: a list of GameRewardItem, or for the last two types {"reward": […], "map": […]}
  std::string tracking_location;
  FIELDS(EmailData, id, title, content, time_send, sent_by, expire_time, email_type, is_read, gift,
         tracking_location)

  bool IsForceSet() const {
    return email_type == EMAIL_TYPE::FORCESET || email_type == EMAIL_TYPE::FORCESET_NO_CONFIRM;
  }
  bool IsFromTeamMate() const { return email_type == EMAIL_TYPE::GIFT && sent_by == "Social"; }
  // Empty when there are none, or they cannot be read.
  std::vector<GameRewardItem> ParseRewards() const;
  std::vector<GameRewardItem> ParseRewardsForceSet() const;
  static std::vector<GameRewardItem> TryParseGameRewardItem(const std::string& json);
  std::vector<MapData> ParseMapDatas() const;
  DateTime TryParseExpireTime() const;  // the year 1 when it cannot be read
};
