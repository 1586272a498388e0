#pragma once
// The game's line to its server. It logs the player in (APIServerManager.cpp), keeps the server's copy of the
// save current (SavePush.cpp), and settles which save counts when another device has changed it
// (SaveChoice.cpp). Play never waits for any of it.
#include "game/core/Singleton.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataSyncUtils.h"
#include "game/net/APIRequests.h"

class APIServerManager : public SingletonPersistent<APIServerManager> {
 public:
  using Action = std::function<void()>;

  bool ENABLE = true;                      // else nobody logs in
  static inline bool isCallLogin = false;  // a login was begun in this run
  bool isLogin = false;                    // and one has succeeded
  bool isRetryPushData = false;            // the next push waits longer than usual
  int loginRetryTimes = 0, pushDataRetryTimes = 0;
  bool IsChooseData = false;  // a save is being chosen
  FIELDS(APIServerManager, ENABLE, isCallLogin, isLogin, isRetryPushData, loginRetryTimes, pushDataRetryTimes,
         IsChooseData, DoLogin, LoginByFacebook, DoLogOut, GetCountry, IsSaveOnServer)

  // `onSuccess` takes the request's own Result. Both callbacks outlive the scene: let them hold Refs.
  template <class Request>
  void SendPostAPI(const Request& apiBase,
                   std::function<void(const typename Request::Result&)> onSuccess = {},
                   APIExtensions::OnFailed onFailed = {}) {
    auto typed = [onSuccess = std::move(onSuccess)](const APIResultBase& result) {
      if (onSuccess) onSuccess(dynamic_cast<const Request::Result&>(result));
    };
    SendPostAPI(apiBase.protocol, apiBase.GetPostData(), std::move(typed), std::move(onFailed));
  }
  void SendPostAPI(const std::string& protocol, const APIBase::Form& data, APIExtensions::OnSuccess onSuccess,
                   APIExtensions::OnFailed onFailed) {
    APIExtensions::SendPostAPI(*this, protocol, data, std::move(onSuccess), std::move(onFailed));
  }

  // The account.
  void DoLogin();  // in the way of the last time; tries again until it succeeds
  bool CheckLogin() const { return isLogin; }
  // On a map: logs in anew on a new day, and when that is hours ago, since other devices may have pushed.
  // What comes of it does not wait for the end of a level that is offered.
  void KeepUp();
  // Whether the server may still bring another save. What pays or offers something by itself waits for that.
  bool IsAsking() const;
  void LoginByDevice();
  void LoginByFacebook();  // asks the player first, unless the social network knows them
  void LoginFacebookCallBack(const Json& info);
  void SendAPILoginByFacebook();
  void DoRetryLogin();
  void CancelRetryLogin() { loginRetryTimes = 0; }
  void StopDoLoginAfterSeconds() { StopTimer("DoLogin"); }
  void DoLogOut();  // leaves here what was played without an account, else an empty save
  static void ClearLoginDatas();
  // Logs in only to read the profile, which comes as JSON. Nothing comes when the server refuses.
  void FetchProfile(std::function<void(const std::string& profile)> then);
  void GetCountry() { Run(OnGetPlayerCountry()); }

  // Friends of the social network.
  void CheckSendFriendDataToServer();
  void SendAPIFacebookFriendAdd();
  void SendAPIGetAllFriend();

  // Pushes of the save, one at a time.
  void DoSyncAfterSeconds();
  void StopSyncAfterSeconds();
  void DoSyncData();
  void SendAPIPushData(int allData, int forceLastDeviceId);
  void DoRetryPushData();
  void ResetRetryPushData();
  void CancelRetryPushData() { ResetRetryPushData(); }
  bool IsSaveOnServer() const;  // with every change

  // The choice between two saves. A device on which nobody has played since its last push takes the server's.
  // Else the one that is further ahead wins, and on the map the player is told first. Whichever it is gets
  // what was paid for in the other one. `callBack` comes once it is made.
  void DoChooseData(const std::string& allDatas, const Json& dataResponse, Action callBack);  // at a login
  void DoMultipleDeviceLogin(const std::string& allDatas, const Json& dataResponse);          // at a push
  static bool IsChoiceDue();  // one waits for the map,
  void InvokeDoChooseData();  // which asks the server again, and makes it
  void ChooseDataLocal(const Action& chooseLocal);
  void ChooseDataServer(const Action& chooseServer, const StorageData& data);
  void SetChooseDataVariable() { IsChooseData = true; }
  void ResetChooseDataVariable() { IsChooseData = false; }
  static void SetIDRest(int idWorld, int idLevel);
  static std::string SetWorldName(int id);
  void ReloadMap(int world);   // the save has changed beneath the map; nothing happens anywhere else
  void DownloadBundle();       // of world 2, to which the chosen save leads
  static void StayInWorld1();  // instead, for this run

  void OnStarted() override;
  void OnAppResumed() override { askedAt_ = {}; }  // somebody may have played elsewhere meanwhile

 private:
  // What the server holds in place of this device's save.
  struct ServerSave {
    std::string allDatas;
    Json dataResponse;
    bool isOrder = false;  // it is to be taken, whatever lies here
    bool isUnreadable = false;

    ServerSave(std::string all, Json response)
        : allDatas(std::move(all)), dataResponse(std::move(response)) {}
    explicit ServerSave(const APISaveResult& answer);
    int User() const { return dataResponse["user_id"].Int(DataLoginUtils::SyncUserId); }
    // What the player left here at a logout counts for the server's while that has not caught up.
    bool IsBehindLeftSave() const;
    StorageData Summary() const;
    bool HasGuest() const;  // this user has logged out here: what lies here now is a guest's, who keeps it
    bool HasRival() const;  // somebody has played here since this device and the server had the same
    bool IsAhead() const { return Summary().Progress() > DataSyncUtils::GetLocalStorageData().Progress(); }
    void Take() const;
  };

  double asksSince_ = -1;       // the server, which save counts; -1: that is settled, or nobody has answered
  DateTime askedAt_;            // on the calendar
  Action doChooseDataCb;        // the choice that is still to be made; pushes rest until then
  int question_ = 0;            // number of the newest one about it
  int login_ = 0;               // number of the newest one; answers to older ones do not count
  bool isLoginWished_ = false;  // by the player, through the social network; until that has succeeded
  int loginsAnew_ = 0;          // at the server's wish, since it last took a push
  bool isPushing_ = false;
  int saveEpoch_ = 0;  // changes with the account or the chosen save: a push from before says nothing of them

  template <class Request>
  void SendLogin(void (APIServerManager::*hear)(const APILoginResult&));
  void AskForLogin(std::function<void(const APILoginResult&)> then, Action unanswered = {});
  void OnDeviceLogin(const APILoginResult& result);
  void OnSocialLogin(const APILoginResult& result);
  void LoginAnew();
  void SetUser(int id);
  static bool IsChoice(const APILoginResult& result);
  void ObeyAndPush(const APILoginResult& result);
  void ReadFriends(Action then);
  Sequence OnGetPlayerCountry();

  void OnPushRefused(const APIPushDataResult& result);
  void OnPushFailed(long code);

  void BeginChoice(const ServerSave& save, const Action& callBack, bool atLogin);
  void ForgetChoice();  // between saves of another account than that which logs in next
  void RestChoice(float seconds);
  void AskAgain(const Action& callBack, bool isConfirmed, const Action& unanswered);
  void Choose(const ServerSave& save, const Action& callBack, bool isConfirmed = false);
  void Take(const ServerSave& save, const Action& callBack, bool isNewest);
  void Keep(const ServerSave& save, const Action& callBack, bool isNewest);
  void Settle(const Action& join, const ServerSave& save, bool isNewest);
  static void EnterWorld(int world);
  void ShowMap(int world);
  Sequence ShowWorld2();
};

// The same way to the server, for a scene that needs no account.
class APIHandler : public SingletonPersistent<APIHandler> {
 public:
  void SendPost(const APIBase& apiBase, APIExtensions::OnSuccess onSuccess,
                APIExtensions::OnFailed onFailed) {
    APIExtensions::SendPostAPI(*this, apiBase.protocol, apiBase.data, std::move(onSuccess),
                               std::move(onFailed));
  }
};
