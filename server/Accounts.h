#pragma once
// Players as all services know them, the real ones and those that the server makes up.
#include "server/Service.h"

struct Accounts {
  // A made-up player, unless that id is there already. Their ids lie below those of real ones.
  static constexpr int firstRealId = 100001;
  static void MakeUp(Sql& sql, int id, const std::string& name, int stars,
                     const std::string& country = "United States");

  static Json Find(Sql& sql, int id);  // the row of the table "accounts"; null when there is none
  // As lists of members, rivals and friends show them. Teams add what they know through `describe`.
  static Json Member(ServerState& state, const Json& account);
  static inline void (*describe)(ServerState&, Json& member) = nullptr;
  static inline std::vector<void (*)(ServerState&, int account)> onCreated;  // of real players
};

struct Saves {
  // {storage key: text of its dictionary}, as JSON. Empty when nothing was pushed yet.
  static std::string Whole(Sql& sql, int account);
  // What tells a client to choose between its save and this account's.
  static Json Choice(Sql& sql, int account);
  static int LastPush(Sql& sql, const std::string& device);  // the number of its newest; 0 when it has none
  // Whether the device has seen the newest save, so that it may push without force.
  static bool IsInStep(Sql& sql, int account, const std::string& device);
};
