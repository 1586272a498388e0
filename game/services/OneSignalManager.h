#pragma once
// Messages that reach the player outside of the game.
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

class OneSignalManager : public SingletonPersistent<OneSignalManager> {
 public:
  static void DoInit();  // once in a run; keeps the id that the service gives this device, for the login
  // "TEAM_ID" with the team's number; "User" with "ON" or "OFF", for whether messages are wanted.
  static void SendTag(std::string_view tag, std::string_view TagValue);

 private:
  bool doInit = false;
};
