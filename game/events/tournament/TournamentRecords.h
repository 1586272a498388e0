#pragma once
// Tournaments as the game server describes them. Times are texts in the server's time, see Dates.
#include <string>

#include "engine/base/Values.h"

struct EventTournamentInfo {
  int id = 0;      // 0: there is none
  int status = 0;  // 1: it runs
  std::string time_from, time_to;
  std::string time_show_to;  // until then its results show
  Json event_name;
  int max_user = 0;
  int join_require = 0;
  FIELDS(EventTournamentInfo, id, status, time_from, time_to, time_show_to, event_name, max_user,
         join_require)
};

// One line of a tournament's leaderboard.
struct DataItemLeaderBoard {
  int user_id = 0, score = 0, rank = 0, is_claimed = 0;
  FIELDS(DataItemLeaderBoard, user_id, score, rank, is_claimed)
};

// Points on their way to the server.
struct ScroreEventInfo {
  int event_id = 0, score = 0;
  FIELDS(ScroreEventInfo, event_id, score)
};

// Whose names a leaderboard asks for.
struct UserIDs {
  std::vector<int> user_ids;
  FIELDS(UserIDs, user_ids)
};
