#pragma once
// Teams, their members and messages, and friends, as the game server describes them.
#include <string>

#include "engine/base/Values.h"
#include "engine/time/Clock.h"

struct TeamData {
  int id = 0;
  std::string name;
  int avatar_id = 0;  // the code of its badge
  std::string avatar_url;
  int type = 0;  // 0 public, 1 private
  std::string description;
  int member = 0;  // how many
  int request = 0, score = 0;
  int owner_id = 0;
  std::string owner_name;
  int owner_avatar_id = 0;
  std::string owner_avatar_url;
  int total_help_boost = 0, total_help_heart = 0;
  int join_status = -1;  // of the player: 0 member, 1 waits for an answer
  int require_star = 0;
  FIELDS(TeamData, id, name, avatar_id, avatar_url, type, description, member, request, score, owner_id,
         owner_name, owner_avatar_id, owner_avatar_url, total_help_boost, total_help_heart, join_status,
         require_star)
};

struct MemberData {
  int id = 0;
  std::string name;
  int star = 0, avatar_id = 0;
  std::string avatar_url;
  int leader = 0;
  int boost_point = 0, heart_point = 0;  // boosters and lives given to the team
  int score = 0, team_id = 0, avatar_frame = 0;
  std::string username;
  int rank = 0;
  FIELDS(MemberData, id, name, star, avatar_id, avatar_url, leader, boost_point, heart_point, score, team_id,
         avatar_frame, username, rank)
};

struct InfoFriends {
  int id = 0;
  std::string name;
  int star = 0;
  std::string level;
  int team_id = 0;
  std::string username;  // their id on the social network
  int avatar_id = 0;
  std::string avatar_url;
  int login_type = 0;
  int rank = 0;  // their place in the server's answer, from 1
  FIELDS(InfoFriends, id, name, star, level, team_id, username, avatar_id, avatar_url, login_type)
};

// What `request_type` says.
struct MESSAGE_TYPE {
  enum {
    CHAT = -1,
    HEART,
    BOOST,
    GREEN_MSG,
    YELLOW_MSG,
    RED_MSG,
    REQUEST_JOIN,
    MEMBER_JOIN,
    MEMBER_LEFT,
    NEW_RESTAURANT,
    UPGRADE_FULL
  };
};

// A line of the team's chat, or a request for help in it.
struct MessageData {
  std::string msg;
  int user_id = 0;
  std::string fullname;
  int avatar_id = 0;
  std::string avatar_url;
  int request_id = 0, object_type = 0, request_type = 0, request_number = 0, accepted_number = 0;
  std::string time_request, time_expired;
  std::string accepted_users;  // a JSON list of user ids as texts
  int msg_error = 0;           // 1: the player's own help was refused
  int sticker_id = 0, sticker_cate = 0, avatar_frame = 0;
  FIELDS(MessageData, msg, user_id, fullname, avatar_id, avatar_url, request_id, object_type, request_type,
         request_number, accepted_number, time_request, time_expired, accepted_users, msg_error, sticker_id,
         sticker_cate, avatar_frame)

  std::vector<std::string> ParseAcceptedUsers() const;
  // UTC; the year 1 when the server has named none.
  DateTime GetExpiredTime() const;
  DateTime GetExpiredTimeRequest() const;  // when it was sent
};
