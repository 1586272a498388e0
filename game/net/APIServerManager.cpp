/*
 * Logs the player in, by device or by the social network, and acts on the answer: it stores the
 * account, then begins a choice between two saves or goes on to the next push. Both ways go
 * through SendLogin, which numbers the logins so that answers to older ones are dropped.
 * SyncLoginType holds the way last used: 1 is the social network, 0 the device. A login that fails
 * comes back to DoLogin by a timer. Logging out puts the save aside and logs in by device again.
 * The rest exchanges friends with the server and finds out the player's country.
 */
#include "game/net/APIServerManager.h"

#include "engine/device/Settings.h"
#include "engine/device/SocialNetwork.h"
#include "engine/network/Http.h"
#include "game/app/title/LoadingScreen.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/TimeUtils.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/LeftSave.h"
#include "game/net/LoginPopups.h"
#include "game/net/profile/SettingControler.h"
#include "game/social/EventManager.h"
#include "game/social/FacebookManager.h"
#include "game/social/SocialDataManager.h"
#include "game/social/friends/SocialFriends.h"

COMPONENT(APIServerManager, Component);
COMPONENT(APIHandler, Component);

std::map<std::string, InfoFriends> SharedCaches::_lstInfoFriends, SharedCaches::infoHeightscore;

namespace {
using Account = DataLoginUtils;
DataSocial& social = DataManager::m_DataSocial;

FacebookManager& Facebook() { return SocialPlatformManager::Instance->facebookManager; }

int profileBefore = 0;  // the newest change of the profile when the login was sent

// A profile that was changed here after the login was sent is newer than the answer, so then
// nothing of the answer is taken.
void TakeProfile(const APILoginResult& result) {
  if (profileBefore != SocialDataManager::newestProfile) return;
  Account::SyncFullName = result.fullName;
  social.avatarId = result.avatar_id;
  if (!result.fullName.empty()) social.changeProfile = 1;  // the server knows it
}
}  // namespace

void APIServerManager::OnStarted() {
  if (GameConstan::HasInternet()) GetCountry();
}

// ---- Either way of logging in ----

void APIServerManager::DoLogin() {
  if (!ENABLE) return;
  isCallLogin = true;
  // A logout would have taken the token along.
  const bool isUnknown = Account::SyncLoginType < 0 && DataSyncUtils::IsDamaged() && !social.fbToken.empty();
  // Type 1 went through the social network last time. A wish of the player, or a token that
  // outlived a damaged file, leads there as well; everything else goes by device.
  if (Account::SyncLoginType != 1 && !isLoginWished_ && !isUnknown) return LoginByDevice();
  const bool isForgotten =
      social.fbId.empty() && (FacebookManager::IsLoggedIn() || DataSyncUtils::IsDamaged());
  if (!isForgotten) return SendAPILoginByFacebook();
  // That went with a damaged file. The network may still know it, and the server knows the device.
  FacebookManager::OnGetFBInfo([self = Ref(this)](const Json& player, std::string_view error) {
    // isLoginWished_ is not set here, so an account that is merely found again brings no reward
    // for logging in.
    if (error.empty() && player.Has("id")) self->LoginFacebookCallBack(player);
    else self->LoginByDevice();
  });
}

template <class Request>
void APIServerManager::SendLogin(void (APIServerManager::*hear)(const APILoginResult&)) {
  // This login takes the place of one that was still waiting for its delay.
  StopDoLoginAfterSeconds();
  // Both callbacks compare the number they captured with login_. If login 3 is sent while 2 is
  // under way, the answer to 2 finds a 3 and is dropped, so it can neither store an older account
  // nor start a retry.
  const int login = ++login_;
  profileBefore = SocialDataManager::newestProfile;
  asksSince_ = Clock::Real();
  askedAt_ = DateTime::Now();
  SendPostAPI(
      Request(),
      [=, this](const APILoginResult& result) {
        if (login != login_) return;
        asksSince_ = -1;
        // A refusal skips this block but still reaches `hear`, which decides what to do about it.
        // A request that failed altogether goes straight to the retry below.
        if (result.IsSucessRequest()) {
          TimeUtils::SyncServerTime(result.serverTime);
          // The number must not go back: with 12 here and 9 in the answer it stays 12.
          Account::PushNumber = std::max(Account::PushNumber.Get(), result.pushNumber);
          isLogin = true;
        }
        (this->*hear)(result);
      },
      [=, this](long, std::string_view) {
        if (login != login_) return;
        asksSince_ = -1;
        DoRetryLogin();
      });
}

// Turns false after ten seconds even if the request is still under way, so a slow server does not
// hold up what waits for this. The -1 of a settled login fails the first test.
bool APIServerManager::IsAsking() const {
  constexpr double patience = 10;  // seconds
  return asksSince_ >= 0 && Clock::Real() < asksSince_ + patience;
}

void APIServerManager::DoRetryLogin() {
  // A retry that is already waiting keeps its time, and the count grows only when a new one is
  // set.
  if (!HasTimer("DoLogin"))
    After("DoLogin", APIConstants::RetryDelay(loginRetryTimes++), [this] { DoLogin(); });
}

// At once, but a server that keeps asking for it does not get a flood.
void APIServerManager::LoginAnew() {
  // The first call goes out at once, the second waits RetryDelay(0), the third RetryDelay(1).
  if (const int before = loginsAnew_++; before == 0) DoLogin();
  else After("DoLogin", APIConstants::RetryDelay(before - 1), [this] { DoLogin(); });
}

void APIServerManager::SetUser(int id) {
  // Compared before the id is overwritten. Storing the same id again leaves a push under way
  // valid.
  if (Account::SyncUserId != id) ++saveEpoch_;
  Account::SyncUserId = id;
}

// Either the server wants the choice, or this user left a save here at an earlier logout that has
// to be weighed against the server's.
bool APIServerManager::IsChoice(const APILoginResult& result) {
  return result.showChoicePopup == 1 || !LeftSave::Of(result.userId).empty();
}

// After a login without a choice.
void APIServerManager::ObeyAndPush(const APILoginResult& result) {
  // Returns ahead of the sync below: while the server's save is still to be looked at, this device
  // must not push over it.
  if (result.needPull == 1 || result.isUnreadable) return BeginChoice(ServerSave(result), [] {}, true);
  Preferences::Delete(Preferences::lossMark);  // the server has no save to mend it
  if (result.needForcePush == 1) {
    Account::SyncAllDatas = 1;
    // A push already under way was begun before this order, so its answer must not pass for the
    // full one that is wanted now.
    ++saveEpoch_;
  }
  DoSyncAfterSeconds();
}

// A login changes nothing at the server, so it is also a question.
void APIServerManager::AskForLogin(std::function<void(const APILoginResult&)> then, Action unanswered) {
  // Sent without SendLogin, so login_, isLogin and the stored account stay as they are. A refusal
  // counts as unanswered, just like a failed request.
  auto hear = [then = std::move(then), unanswered](const APILoginResult& result) {
    if (result.IsSucessRequest()) then(result);
    else if (unanswered) unanswered();
  };
  auto fail = [unanswered](long, std::string_view) {
    if (unanswered) unanswered();
  };
  if (Account::SyncLoginType == 0) SendPostAPI(APILoginByDevice(), hear, fail);
  else SendPostAPI(APILoginByFacebook(), hear, fail);
}

void APIServerManager::FetchProfile(std::function<void(const std::string&)> then) {
  AskForLogin([then = std::move(then)](const APILoginResult& result) { then(result.data); });
}

// ---- By device ----

void APIServerManager::LoginByDevice() { SendLogin<APILoginByDevice>(&APIServerManager::OnDeviceLogin); }

void APIServerManager::OnDeviceLogin(const APILoginResult& result) {
  // Even a refusal shows that the server can be reached, so the delays begin again at
  // RetryDelay(0).
  loginRetryTimes = 0;
  if (!result.IsSucessRequest()) {
    if (result.needCreateNewDeviceId != 1) return DoRetryLogin();
    // The new id has to be there before the next login, or the refused one would go out again.
    Account::CreateNewDeviceID();
    return LoginAnew();
  }
  // Runs at once, so the account is stored even while a choice is still open. It also goes along
  // as the callback of that choice, to write the same fields once more after a save has been
  // chosen.
  auto store = [this, result] {
    {
      SaveTransaction together;
      if (result.allDatas.empty()) DataManager::m_DataCurrency.SetInt("newUser", 310);
      SetUser(result.userId);
      Account::SyncLoginType = 0;
      Account::ReferralCode = result.ref_code;
      TakeProfile(result);
      social.avatarUrl = result.avatar_url;
    }
    // Raised after the transaction has ended, so listeners find the account complete.
    EventManager::RaiseAfterLoginEvent(true, false);
  };
  store();
  if (IsChoice(result)) DoChooseData(result.allDatas, result.dataResponse, store);
  else ObeyAndPush(result);
}

// ---- By the social network ----

void APIServerManager::LoginByFacebook() {
  if (FacebookManager::IsLoggedIn() && !social.fbId.empty()) {
    isLoginWished_ = true;
    // The pushes and an open choice belong to the account that is being left, so both end before
    // the new login.
    StopSyncAfterSeconds();
    ForgetChoice();
    Account::SyncFullName = social.fbName;  // a login by device may have come in between
    return SendAPILoginByFacebook();
  }
  Facebook().OnSignIn([self = Ref(this)](std::string_view, const Json&) {
    self->StopSyncAfterSeconds();
    FacebookManager::OnGetFBInfo([self](const Json& info, std::string_view error) {
      // The wish is noted only once the player is known. Set earlier, it would make DoLogin insist
      // on the social network after a sign-in that came to nothing.
      if (error.empty() && info.Has("id") && info.Has("name")) {
        self->isLoginWished_ = true;
        return self->LoginFacebookCallBack(info);
      }
      // Lets the popup's button work again; the pushes that were stopped above then resume.
      GameSetting::isClickConnectFB = false;
      self->DoSyncAfterSeconds();
    });
  });
}

// The login request is built without arguments, so id, name and token have to be stored before it
// is sent. This is reached from the player's sign-in, and from DoLogin when the id is missing.
void APIServerManager::LoginFacebookCallBack(const Json& info) {
  StopSyncAfterSeconds();
  ForgetChoice();
  EventManager::RaiseBeforeLoginEvent();
  const FBUserInfo player{info["id"].AsText(), info["name"].AsText()};
  social.fbId = player.m_FBID;
  social.fbName = player.m_FBName;
  Account::SyncFullName = player.m_FBName;
  social.avatarUrl = player.getAvatarURL(256);
  social.fbToken = SocialNetwork::Token();
  Facebook().ClearFriendDatas();
  // The login does not wait for the friends. If they are there when it succeeds,
  // CheckSendFriendDataToServer sends them; if not, it can ask for them itself.
  ReadFriends({});
  if (SettingControler::Instance) SettingControler::Instance->HideLogin();
  SendAPILoginByFacebook();
}

void APIServerManager::SendAPILoginByFacebook() {
  SendLogin<APILoginByFacebook>(&APIServerManager::OnSocialLogin);
}

// Unlike the login by device, this stores the user id only in `enter`, which waits for a choice if
// there is one. Until then SyncUserId still names the former user, although SyncLoginType is
// already 1.
void APIServerManager::OnSocialLogin(const APILoginResult& result) {
  // The account may have got another name since, on another device.
  const bool isNewHere = Account::SyncLoginType != 1 || result.fullName.empty();
  // isNewHere is worked out ahead of this because SyncLoginType becomes 1 before `enter` runs;
  // read in here, it would miss a first login.
  auto enter = [=, this] {
    SetUser(result.userId);
    // The exchange takes the wish back, so one wish leads to one call. An account with a choice is
    // passed on as not new.
    if (std::exchange(isLoginWished_, false)) UIPopupLoginFB::RewardFB(!IsChoice(result));
    if (isNewHere)
      return SocialDataManager::Instance->ChangeProfile(social.avatarId, Account::SyncFullName,
                                                        social.avatarUrl);
    TakeProfile(result);
  };
  if (result.IsSucessRequest()) {
    social.avatarUrl = result.avatar_url;
    Account::ReferralCode = result.ref_code;
    // Until the choice is made, here lies what was played without the account. A logout leaves it here.
    if (IsChoice(result) && Account::SyncUserId != result.userId) Account::SaveUserId = LeftSave::guest;
    Account::SyncLoginType = 1;
    CheckSendFriendDataToServer();
    if (IsChoice(result)) return DoChooseData(result.allDatas, result.dataResponse, enter);
    enter();
    ObeyAndPush(result);
  } else if (result.reloginAsNew == 1) {
    // Id 0 stands for no account. SetUser also moves the epoch, so a push begun for the old one no
    // longer counts.
    SetUser(0);
    LoginAnew();
  } else {
    // An answer without a status is a broken one and leaves the wish standing for the retry.
    if (!result.status.empty()) isLoginWished_ = GameSetting::isClickConnectFB = false;  // the server says no
    DoRetryLogin();
  }
  // Comes after a refusal, too, but not when a choice is due: that returns above, and the choice
  // has an event of its own.
  EventManager::RaiseAfterLoginEvent(true, false);
}

void APIServerManager::ReadFriends(Action then) {
  Facebook().GetAllFBFriend("", [then = std::move(then)] {
    Account::FBFriendData = Facebook().FBFriendListToJson();
    Account::FetchFBFriendData = 1;
    if (then) then();
  });
}

void APIServerManager::CheckSendFriendDataToServer() {
  if (Account::SyncLoginType != 1) return;
  auto send = [self = Ref(this)] {
    if (!Account::FBFriendData.empty()) self->SendAPIFacebookFriendAdd();
  };
  if (Account::FetchFBFriendData == 1 && !Account::FBFriendData.empty()) return send();
  // The friends are known in memory only, so every run has to ask for them once.
  if (!GameSetting::_lstInfoFriends.empty() || !FacebookManager::IsLoggedIn()) return;
  Facebook().ClearFriendDatas();
  ReadFriends(send);
}

// Both this request and the next one use the saved list. It is emptied only when the second has
// succeeded, so after a failure the next login by the social network can send it again.
void APIServerManager::SendAPIFacebookFriendAdd() {
  APIFriendFaceBookAdd request;
  request.AddField("friend_fb_ids", Account::FBFriendData.Get());
  SendPostAPI(
      request, [this](const APIResultBase&) { SendAPIGetAllFriend(); },
      [](long, std::string_view error) { Log(Cat("msg friend_fb_ids ", error)); });
}

void APIServerManager::SendAPIGetAllFriend() {
  APIUserInfoGetListFB request;
  request.AddField("user_ids", Account::FBFriendData.Get());
  SendPostAPI(
      request,
      [](const APIUserInfoGetListFBResult& result) {
        // A refusal leaves the friends from before in place.
        if (!result.IsSucessRequest()) return;
        GameSetting::_lstInfoFriends.clear();
        GameSetting::infoHeightscore.clear();
        std::vector<int> teams;
        // `teams` doubles as the counter: it is empty for the first person, who gets rank 1, and
        // holds one entry for the second, who gets rank 2.
        for (const auto& [key, person] : result._userInfoList) {
          (GameSetting::_lstInfoFriends[person.username] = person).rank = int(teams.size()) + 1;
          // Copied from `person`, so it keeps the rank it came with, not the one just given to the
          // other copy.
          GameSetting::infoHeightscore[Cat(person.id)] = person;
          teams.push_back(person.team_id);
        }
        if (SocialFriends::Instance) SocialFriends::Instance->RefreshData();
        SocialDataManager::Instance->GetTeamDataList(teams);
        Account::FBFriendData = "";
      },
      [](long, std::string_view error) { Log(Cat("msg ", error)); });
}

// ---- Logging out ----

void APIServerManager::DoLogOut() {
  ForgetChoice();
  isLoginWished_ = false;
  StopSyncAfterSeconds();
  // The answer to a push still under way speaks of the save that is leaving, so it must not count
  // for the next one.
  ++saveEpoch_;
  {
    Preferences::Transaction together;
    // Comes before ClearLoginDatas, which zeroes the id. SaveUserId goes first because it says
    // whose save lies here during a choice: if a guest logs in as user 7 and out again before
    // choosing, the save is kept as the guest's, and Return brings it back.
    LeftSave::Keep(Account::SaveUserId != 0 ? Account::SaveUserId : Account::SyncUserId);
    if (Account::SyncLoginType == 1) FacebookManager::OnSignOut();
    social.fbToken = "";
    ClearLoginDatas();
    LeftSave::Return(LeftSave::guest);
  }
  GameSetting::_lstInfoFriends.clear();
  GameSetting::infoHeightscore.clear();
  EventManager::RaiseLogoutEvent();
  // With type 0 and no wish left this goes by device. Its new number also voids the answer to a
  // login that is still under way.
  DoLogin();
}

void APIServerManager::ClearLoginDatas() {
  // Type 0 means by device; a negative one could make DoLogin take the last way as unknown.
  Account::SyncLoginType = Account::SyncUserId = Account::SyncAllDatas = Account::SyncForceLastDeviceId = 0;
  Account::SyncUserName = Account::SyncLastTime = "";
}

// ---- Where the player is ----

Sequence APIServerManager::OnGetPlayerCountry() {
  constexpr int mostBytes = 1024;  // the country goes along with logins and pushes
  const std::string lookup = Settings::Get().CountryAddress(), server = GameSetting::SERVER_API_BASE_URL();
  Http uwr;
  if (!lookup.empty())
    uwr = Http(
        {.address = lookup + "?fields=status,country,city,countryCode", .timeout = 30, .limit = mostBytes});
  co_await uwr;
  // The game's own server is asked only when the first lookup is not set up or has failed.
  if (!uwr.Ok() && !server.empty())
    uwr = Http({.address = server + "country",
                .method = HttpRequest::Method::Post,
                .timeout = 30,
                .limit = mostBytes});
  co_await uwr;
  if (!uwr.Ok()) co_return;
  const Json jsonData = Json::Parse(uwr.Body());
  if (!jsonData.Has("countryCode")) co_return Log("OnGetPlayerCountry Exception: no countryCode");
  // Stored before the name is checked: an answer with a code but no country still updates this and
  // leaves PlayerCountry as it was.
  Preferences::SetText("PLAYER_COUNTRY", jsonData["countryCode"].AsText());
  if (ControlLoading::Instance) ControlLoading::Instance->ResetText();
  if (!jsonData.Has("country")) co_return Log("OnGetPlayerCountry Exception: no country");
  Account::PlayerCountry = GameSetting::COUNTRY_NAME = jsonData["country"].AsText();
}
