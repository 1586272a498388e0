#pragma once
// What players do in teams, the real ones through requests and the made-up ones in Company.cpp. All of it
// throws a Refusal where the rules are against it.
#include "server/Service.h"

struct Teams {
  static constexpr int mostMembers = 50;  // as the game's table "CreateTeam" says

  static int Of(Sql& sql, int account);  // 0 for none, also while it waits for an answer
  static void Join(ServerState& state, int account, int team);  // or apply, if it is private
  static void Answer(ServerState& state, int team, int applicant, bool accepted);
};

struct Chat {
  enum Kind { Words = -1, Life = 0, Booster = 1, Application = 5, Joined = 6, Left = 7 };

  static void Say(ServerState& state, int account, const std::string& words, int sticker = 0, int page = 0);
  static void Ask(ServerState& state, int account, Kind kind, int booster = 0);
  static Json Give(ServerState& state, int account, Kind kind, int request);  // the message as it is then
  static int Needed(int kind) { return kind == Life ? 3 : 1; }                // givers

  static void Announce(ServerState& state, int team, int account, Kind kind);  // the last three kinds
  static void EndRequests(ServerState& state, int team, int account);          // for help, and to join
};
