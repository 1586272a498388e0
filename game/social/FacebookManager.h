#pragma once
// The player on the social network: logging in and out, the own profile, the friends.
#include <functional>

#include "engine/device/SocialNetwork.h"
#include "game/core/Singleton.h"

struct FBFriendData {
  std::string id, name;
  FIELDS(FBFriendData, id, name)
};

// The data of a request for lives.
struct FBAppRequestInfo {
  std::string type;  // "ask_lives" or "send_lives"
  std::string userId;
  FIELDS(FBAppRequestInfo, type, userId)
};

struct FBUserInfo {
  std::string m_FBID, m_FBName;
  FBUserInfo Clone() const { return *this; }
  void CopyValue(const FBUserInfo& other) { *this = other; }
  std::string getAvatarURL(int size) const;  // empty without an id
};

class FacebookManager {
 public:
  static inline const std::vector<std::string> LOGIN_PERMISSION = {"public_profile", "user_friends"};
  std::vector<FBFriendData> fbFriendDatas;  // read so far
  FIELDS(FacebookManager, Invite)

  static void Init() { SocialNetwork::Event("activate_app"); }
  static bool IsLoggedIn() { return SocialNetwork::IsLoggedIn(); }
  static void OnSignIn(SocialNetwork::Answer callback);  // also comes when the player cancels
  static void OnSignOut() { SocialNetwork::LogOut(); }
  static void OnGetFBInfo(std::function<void(const Json& info, std::string_view error)> callback);

  static void OnGetFBFriend(const std::string& nextPage, std::function<void(const Json& page)> callback);
  void GetAllFBFriend(const std::string& nextPage, std::function<void()> onFinish);  // until there are 500
  void ClearFriendDatas();
  static int GetFBFriendCount();
  std::string FBFriendListToJson() const;  // their ids; an empty text for none

  static void GetAppRequestsData(SocialNetwork::Answer callback);
  static void Invite();  // all friends who do not play yet
};

class SocialPlatformManager : public SingletonPersistent<SocialPlatformManager> {
 public:
  FacebookManager facebookManager;
  void OnStarted() override;
};
