/*
 * Signs the player in to the social network, reads the profile and friends, and sends invitations.
 * GetAllFBFriend() walks the pages that OnGetFBFriend() fetches and collects them in
 * fbFriendDatas, while the number is also saved in the preferences. A logout clears both through
 * the listener that SocialPlatformManager adds when it starts.
 */
#include "game/social/FacebookManager.h"

#include "engine/device/Settings.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "game/social/EventManager.h"

COMPONENT(SocialPlatformManager, Component);
SHARED(FacebookManager);

namespace {
constexpr auto friendCount = "fb_friends_count";
constexpr size_t mostFriends = 500;
}  // namespace

void SocialPlatformManager::OnStarted() {
  FacebookManager::Init();
  EventManager::onLogoutEvent.Add(*this, [this] { facebookManager.ClearFriendDatas(); });
}

std::string FBUserInfo::getAvatarURL(int size) const {
  const std::string host = Settings::Get().PictureHost();
  // Without a host there is no address either, so callers must be ready for an empty text.
  if (m_FBID.empty() || host.empty()) return {};
  // For id 42 and size 100 the path becomes /42/picture?type=square&height=100&width=100.
  return Cat(host, "/", EscapeUrl(m_FBID), "/picture?type=square&height=", size, "&width=", size);
}

void FacebookManager::OnSignIn(SocialNetwork::Answer callback) {
  SocialNetwork::LogIn(LOGIN_PERMISSION, std::move(callback));
}

void FacebookManager::OnGetFBInfo(std::function<void(const Json&, std::string_view)> callback) {
  SocialNetwork::Get("me?fields=name,id,picture.height(256), friends",
                     [callback](std::string_view error, const Json& info) { callback(info, error); });
}

// An empty nextPage asks for the first page. The error is not passed on, so the caller has only
// the page to judge by.
void FacebookManager::OnGetFBFriend(const std::string& nextPage, std::function<void(const Json&)> callback) {
  SocialNetwork::Get("me/friends?field=email,id,name&after=" + nextPage,
                     [callback](std::string_view, const Json& page) { callback(page); });
}

// Calls itself with the cursor of each page until a page is empty or unreadable, no cursor
// follows, or the limit is reached. It appends to what is already there, and onFinish is called
// once, at the end.
void FacebookManager::GetAllFBFriend(const std::string& nextPage, std::function<void()> onFinish) {
  OnGetFBFriend(nextPage, [this, onFinish](const Json& page) {
    std::vector<FBFriendData> more;
    if (!FromJson(page["data"], more) || more.empty()) return onFinish();
    fbFriendDatas.insert(fbFriendDatas.end(), more.begin(), more.end());
    Preferences::SetInt(friendCount, int(fbFriendDatas.size()));
    const std::string cursor = page["paging"]["cursors"]["after"].AsText();
    // Checked after a whole page is added, so the list can pass the limit: pages of 200 end at
    // 600.
    if (cursor.empty() || fbFriendDatas.size() >= mostFriends) onFinish();
    else GetAllFBFriend(cursor, onFinish);
  });
}

void FacebookManager::ClearFriendDatas() {
  fbFriendDatas.clear();
  Preferences::SetInt(friendCount, 0);
}

// Reads the saved number, so it needs no loaded list.
int FacebookManager::GetFBFriendCount() { return Preferences::Int(friendCount); }

std::string FacebookManager::FBFriendListToJson() const {
  Json ids;
  for (const FBFriendData& person : fbFriendDatas) ids.Add(person.id);
  // Without friends nothing was added and the value is still null, which gives an empty text
  // rather than an empty list.
  return ids.IsNull() ? "" : ids.Print();
}

void FacebookManager::GetAppRequestsData(SocialNetwork::Answer callback) {
  SocialNetwork::Get("/me/apprequests?limit=1000", std::move(callback));
}

void FacebookManager::Invite() {
  if (!IsLoggedIn())
    return SocialNetwork::LogIn({"public_profile", "email", "user_friends"},
                                [](std::string_view error, const Json&) {
                                  // Starts over only when the login really holds; otherwise a
                                  // login that reports no error but leaves the player logged out
                                  // would ask again and again.
                                  if (error.empty() && IsLoggedIn()) Invite();
                                  else Log(error.empty() ? "fb not logined" : error);
                                });
  SocialNetwork::Get("/me/invitable_friends", [](std::string_view error, const Json& found) {
    if (!error.empty()) return Log(error);
    std::vector<std::string> ids;
    for (const Json& person : found["data"].Items()) ids.push_back(person["id"].AsText());
    Log(Cat(ids.size(), " friends can be invited"));
    SocialNetwork::Ask(Words::Get("Device/InviteTitle"), Words::Get("Friends/Invitation"), ids, "",
                       [](std::string_view error, const Json& result) {
                         if (error.empty()) Log("AppInviteCallback: " + result.Print());
                       });
  });
}
