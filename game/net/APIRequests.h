#pragma once
// What the game can ask of its server: a form, posted under the name of a protocol.
//   APITeamSearch request;
//   request.AddField("name", "Bakers");
//   APIServerManager::Instance->SendPostAPI(request, [](const APITeamSearchResult& result) { ... });
#include <functional>

#include "game/net/APIResults.h"

class Component;
struct ChangeProfileParam;

struct APIConstants {
  static std::string API_SOCKET_URL();                           // of the chat; empty: there is none
  static constexpr float DEFAULT_TIME_SCHEDULE = 3;              // seconds between pushes of the save
  static constexpr float DEFAULT_TIME_RETRY[] = {5, 7, 10, 14};  // and before each retry; the last repeats
  static float RetryDelay(int retries) { return DEFAULT_TIME_RETRY[std::min(retries, 3)]; }
  // For what can wait: ever longer, and by chance, so that not everybody asks at once. Three minutes are the
  // most, since points still count for five after the end of a tournament.
  static float PatientDelay(int retries) {
    return RetryDelay(retries) * (1 + float(std::min(retries, 8)) * Random::Range(0.5f, 1.5f));
  }
};

class APIBase {
 public:
  using Form = std::vector<std::pair<std::string, std::string>>;
  // The fields with which a form begins.
  enum class Family {
    Device,       // device_id
    Id,           // and user_id
    User,         // and username, login_type
    DeviceLogin,  // these two have their own
    SocialLogin,
  };

  std::string protocol;
  Form data;

  APIBase(std::string_view name, Family family) : protocol(name) { InitPostData(family); }
  void AddField(std::string_view name, std::string_view value) { data.emplace_back(name, value); }
  void AddField(std::string_view name, int value);
  const Form& GetPostData() const { return data; }

 protected:
  void AddClientInfo();

 private:
  void InitPostData(Family family);
};

// Request, protocol, its first fields, answer. The requests that end in Form are continued below.
#define PROTOCOLS(ROW)                                                                                  \
  ROW(APILoginByDevice, "user_login_by_device_id", DeviceLogin, APILoginResult)                         \
  ROW(APILoginByFacebook, "user_login_by_cloud_username", SocialLogin, APILoginResult)                  \
  ROW(APIPushDataForm, "user_sync_data", Id, APIPushDataResult)                                         \
  ROW(APIForceAvarIDForm, "user_update_version", Id, APIResultBase)                                     \
  ROW(APIUserGetUpdateAvailable, "user_get_update_version", Device, APIUserUpdateResult)                \
  ROW(APIUserGetTimeServer, "config_get_time_server", Device, APIUserGetTimeResult)                     \
  ROW(APIUserChangeProfile, "user_change_profile", User, APIUserChangeProfileResult)                    \
  ROW(APIUserInfoGetList, "user_info_get_list", User, APIUserInfoGetListResult)                         \
  ROW(APIUserInfoGetListFB, "user_info_get_list_facebook", User, APIUserInfoGetListFBResult)            \
  ROW(APIGetDataUserForm, "user_data_get_list_id", Device, APIGetDataUserResult)                        \
  ROW(APIFriendFaceBookAdd, "friend_add_facebook_friends", User, APIResultBase)                         \
  ROW(APIUserGetAllFriends, "friend_get_all", User, APIResultBase)                                      \
  ROW(APIGetEventTournamentInfo, "event_ft_get_current", User, APIGetEventTournament)                   \
  ROW(APIEventRewardInfo, "event_ft_get_reward", User, APIGetEventRewardResult)                         \
  ROW(APIGetListEventLeaderB, "event_ft_get_leaderboard", Id, APIGetEventLeaderBResult)                 \
  ROW(APIGetListEventLeaderBFinal, "event_ft_get_leaderboard_final", Id, APIGetEventLeaderBFinalResult) \
  ROW(APIGetUserLeaderBoard, "event_ft_get_leaderboard_me", Id, APIGetUserRankResult)                   \
  ROW(APISendScoreEvent, "event_ft_add_multi", Id, APISendScoreResult)                                  \
  ROW(APISetUserClaimEvent, "event_ft_claiming_reward", Id, APISetUserClaimEventResult)                 \
  ROW(APIEventUserData, "event_ct_set_get_user_rest", User, APIResultBase)                              \
  ROW(APIEventFoodFestInfo, "event_fsc_get_event_info_this_week", User, APIGetEventInfoResult)          \
  ROW(APIGetListEmail, "email_user_get", User, APIGetListEmailResult)                                   \
  ROW(APIEmailRead, "email_user_read", User, APIEmailReadResult)                                        \
  ROW(APIUserClaimGift, "email_user_claim_gift", User, APIUserClaimGiftResult)                          \
  ROW(APIHasMail, "email_user_check_has_mail", User, APIHasMailResult)                                  \
  ROW(APIClaimForceSetForm, "email_user_claim_force_set", User, APIResultBase)                          \
  ROW(APIClaimForceSetSuccess, "email_user_claim_force_set_success", User, APIResultBase)               \
  ROW(APICreateTeam, "team_create", User, APICreateTeamResult)                                          \
  ROW(APITeamEdit, "team_edit", User, APITeamEditResult)                                                \
  ROW(APITeamGetInfo, "team_get_info", User, APITeamGetInfoResult)                                      \
  ROW(APITeamInfoGetListForm, "team_info_get_list", Device, APITeamInfoGetListResult)                   \
  ROW(APITeamJoin, "team_join", User, APITeamJoinResult)                                                \
  ROW(APITeamLeave, "team_leave", User, APITeamLeaveResult)                                             \
  ROW(APITeamCancel, "team_request_cancel", User, APITeamCancelResult)                                  \
  ROW(APITeamMe, "team_me", User, APITeamMeResult)                                                      \
  ROW(APITeamOfferJoin, "team_offer_join", User, APITeamOfferJoinResult)                                \
  ROW(APITeamRequestAccept, "team_request_accept", User, APITeamRequestAcceptResult)                    \
  ROW(APITeamRequestReject, "team_request_reject", User, APITeamRequestRejectResult)                    \
  ROW(APITeamSearch, "team_search", User, APITeamSearchResult)                                          \
  ROW(APITeamTopCountry, "team_top_country", User, APITeamTopCountryResult)                             \
  ROW(APITeamTopGlobal, "team_top_global", User, APITeamTopGlobalResult)

#define REQUEST(Request, name, family, Answer)         \
  struct Request : APIBase {                           \
    using Result = Answer;                             \
    static constexpr std::string_view Protocol = name; \
    Request() : APIBase(name, Family::family) {}       \
  };
PROTOCOLS(REQUEST)
#undef REQUEST

struct APIPushData : APIPushDataForm {
  APIPushData(std::string_view dataSync, int forceUpdateField);
};

struct APIForceAvarID : APIForceAvarIDForm {
  APIForceAvarID();
  static bool IsForced();  // this version of the game has to tell the server of itself
};

struct APIChangeProfile : APIUserChangeProfile {  // with the frame
  static std::string ConvertNewProfileTojson(const ChangeProfileParam& profileParam);
};

struct APIGetDataUser : APIGetDataUserForm {
  static std::string ConvertListIDToJson(const std::vector<int>& ListID);
};

struct APIClaimForceSet : APIClaimForceSetForm {
  void emailId(int id) { AddField("email_id", id); }
};

struct APITeamInfoGetList : APITeamInfoGetListForm {
  explicit APITeamInfoGetList(std::string_view teamIds) { AddField("team_ids", teamIds); }  // a JSON list
};

// Sends once: no retry, no queue. One of the two callbacks comes in a later frame, unless the host is gone.
struct APIExtensions {
  using OnSuccess = std::function<void(const APIResultBase& result)>;       // HTTP status 200 with a body
  using OnFailed = std::function<void(long code, std::string_view error)>;  // code 0: no answer came

  static void SendPostAPI(Component& host, const std::string& protocol, const APIBase::Form& data,
                          OnSuccess onSuccess, OnFailed onFailed);
  static void SendGetAPI(Component& host, const std::string& protocol, OnSuccess onSuccess,
                         OnFailed onFailed);
};
