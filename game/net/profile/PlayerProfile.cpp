/*
 * Sends the player's profile to the server and keeps the shared profile cache in step with what
 * the server accepted. SendNewProfile builds a profile with avatar 1 and hands it to SendProfile,
 * which turns it into JSON and posts it. The cache changes only in the answer's callback, so a
 * failed request leaves it as it was.
 */
#include "game/core/PlayerProfile.h"

#include "engine/base/Log.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/net/APIServerManager.h"

std::map<int, ChangeProfileParam> SharedCaches::DicProfile;

void PlayerProfile::SendNewProfile() {
  const auto& profiles = SharedCaches::DicProfile;
  if (profiles.empty()) return;
  ChangeProfileParam profile{.avatar_id = 1, .fullname = DataLoginUtils::SyncFullName, .avatar_frame = 1};
  // The picture address and the frame are carried over from the cached profile; without an entry
  // the frame stays 1.
  if (auto own = profiles.find(DataLoginUtils::SyncUserId); own != profiles.end()) {
    profile.avatar_url = own->second.avatar_url;
    profile.avatar_frame = own->second.avatar_frame;
  }
  DataManager::m_DataSocial.avatarId = 1;
  SendProfile(profile);
}

void PlayerProfile::SendProfile(const ChangeProfileParam& newProfile) {
  if (!APIServerManager::Instance) return;
  APIChangeProfile request;
  request.AddField("new_profile", ConvertNewProfileTojson(newProfile));
  APIServerManager::Instance->SendPostAPI(
      request,
      [newProfile](const APIResultBase& result) {
        auto& profiles = SharedCaches::DicProfile;
        const int user = DataLoginUtils::SyncUserId;
        // Only an entry that already exists is replaced, and the new map holds that one entry
        // alone.
        if (result.status == "0" && profiles.contains(user)) profiles = {{user, newProfile}};
      },
      [](long, std::string_view) { Log("the profile was not sent"); });
}

std::string PlayerProfile::ConvertNewProfileTojson(const ChangeProfileParam& profileParam) {
  return ToJson(profileParam).Print();
}
