/*
 * Holds a profile as the server sends it, with some lists still packed as JSON text.
 * UpgradeListDict and ListLevelStarPassed unpack theirs through Parsed on each call, so keep the
 * result when using it repeatedly.
 */
#pragma once
// An account's profile on the game server. The start-up keeps a save in it that waits for the player's
// choice.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Values.h"

struct APIUserDataModel {
  std::string ForceSyncServerData;
  int ForceSyncDeleteOldKey = 0;
  std::string fb_id, username, avatar_url, fullname;
  int coin = 0, gem = 0, heart = 0;
  std::string max_level, curr_level, type_user, email, birthday, address, last_client_info, time_last_updated,
      items, chars, levelStarPassed, heartTimeBar, upgrade_list;
  FIELDS(APIUserDataModel, ForceSyncServerData, ForceSyncDeleteOldKey, fb_id, username, avatar_url, fullname,
         coin, gem, heart, max_level, curr_level, type_user, email, birthday, address, last_client_info,
         time_last_updated, items, chars, levelStarPassed, heartTimeBar, upgrade_list)

  std::map<std::string, int> UpgradeListDict() const {
    return Parsed<std::map<std::string, int>>(upgrade_list);
  }
  std::vector<int> ListLevelStarPassed() const { return Parsed<std::vector<int>>(levelStarPassed); }

 private:
  // An empty text is a normal case and gives an empty container without a log entry. Unreadable
  // text is logged, and the caller still gets a container, so it cannot tell the two apart.
  template <class T>
  static T Parsed(const std::string& text) {
    T values;
    std::string error;
    if (!text.empty() && !FromJson(Json::Parse(text, &error), values))
      LogError(Cat("unreadable list of a profile: ", error));
    return values;
  }
};
