#pragma once
// The player's profile on the game server, and the one old save that needs repair. Part of GameSetting.
#include <string>

#include "engine/base/Values.h"

struct ChangeProfileParam {
  int avatar_id = 0;
  std::string avatar_url;
  std::string fullname;
  int avatar_frame = 0;
  FIELDS(ChangeProfileParam, avatar_id, avatar_url, fullname, avatar_frame)
};

struct PlayerProfile {
  // Version 3.0.5 had five more levels in the first restaurant. Moves the stars, once, all or nothing.
  static void SetNewVersion();
  static void ForceUpdate();

  // See game/net/profile/PlayerProfile.cpp.
  static void SendNewProfile();  // with the first avatar, when the player lost the right to another
  static void SendProfile(const ChangeProfileParam& newProfile);
  static std::string ConvertNewProfileTojson(const ChangeProfileParam& profileParam);

  FIELDS(PlayerProfile, SetNewVersion, ForceUpdate, SendNewProfile)
};
