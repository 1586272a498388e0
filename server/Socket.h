#pragma once
// What the server tells without being asked. It is sent once the transaction has been kept.
#include "server/Service.h"

struct Push {
  static void ToTeam(ServerState& state, int team, std::string_view event, Json data = Json::Object());
  static void ToAccount(ServerState& state, int account, std::string_view event, Json data = Json::Object());
  static void EndTopic(ServerState& state, int account);  // it hears no more of its team

  static std::vector<int> Online(ServerState& state);  // accounts, each once
};
