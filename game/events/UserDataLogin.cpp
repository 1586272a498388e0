#include "game/events/UserDataLogin.h"

#include "engine/device/Device.h"
#include "game/core/TimeUtils.h"
#include "game/events/tournament/Tournament.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

class LevelScreen;
class ThankUpdateVersion;

COMPONENT(UserDataLogin, Component);

namespace {
constexpr auto checkedKey = "CheckUpdatAvailable";  // in this run
constexpr int pastTournaments = 3;

APIServerManager& Server() { return *APIServerManager::Instance; }

std::string ClaimKey(int id) { return Cat("CLAIM_REWARD_FT", id); }

void LoadRanking(bool isFinal) {
  isFinal ? Tournament::LoadRankingFinalEvent() : Tournament::LoadRankingEvent();
}
}  // namespace

void UserDataLogin::OnStarted() {
  const bool online = GameConstan::HasInternet() && APIServerManager::Instance;
  if (online && !Preferences::Has(checkedKey)) CheckUpdateAvailable();
  GameSetting::isCheckUpdateAvailable = false;
  Preferences::SetText(checkedKey, "ok");
  if (!online) return Every("CheckLogin", 0, 0.1f, CheckLogin);
  CheckLogin();
  GetTimeServer();
  Run(LoadDataMailEvent());
}

void UserDataLogin::OnDestroyed() { EndClaim(); }

void UserDataLogin::CheckLogin() {
  if (APIServerManager::Instance && !APIServerManager::isCallLogin && !Server().isLogin &&
      GameConstan::HasInternet())
    Server().DoLogin();
}

void UserDataLogin::CheckUpdateAvailable() {
  if (Preferences::Has("isUpdateAvailable")) return;
  Server().SendPostAPI(APIUserGetUpdateAvailable(), [map = Ref(*this)](const APIUserUpdateResult& result) {
    const auto& offer = result.datas;
    if (map && offer && EqualNoCase(offer->status, "yes") && !offer->version.empty() &&
        GameConstan::compareString(Device::version, offer->version) &&
        !UIController::IsOpen<ThankUpdateVersion>())
      UIController::Instance->InitUpdateAvailable();
  });
}

void UserDataLogin::GetTimeServer() {
  Server().SendPostAPI(APIUserGetTimeServer(), [map = Ref(*this)](const APIUserGetTimeResult& result) {
    DateTime now;
    if (!result.IsSucessRequest() || !result.datas ||
        !Dates::TryParseExactFormat(result.datas->time_server, now))
      return;
    TimeUtils::SyncServerTime(now);
    if (map) map->getTimeSeverDone = true;
  });
}

Sequence UserDataLogin::LoadDataMailEvent() {
  co_await Until([] { return bool(UIMapHandle::Instance); });
  UIMapHandle::Instance->CheckEmail();
  UIMapHandle::Instance->CheckEvent();
  if (GameSetting::OpenFoodTournament != 0) Run(GetdataEventTournament());
  if (ButtonMap::Instance) ButtonMap::Instance->SetActivebtnFoodFest();
}

// ---- The tournament, whose record is fetched once for as long as it shows ----

Sequence UserDataLogin::GetdataEventTournament() {
  co_await Until([this] { return getTimeSeverDone; });
  if (!GameSetting::CheckTimeClaimEvent()) GameSetting::EventInfo = {};  // a run can outlast it
  const bool isFinal = Tournament::IsFinal();
  if (GameSetting::EventInfo.id != 0 && GameSetting::EventInfo.status == 1) {
    if (GameConstan::HasInternet()) LoadRanking(isFinal);
    co_return;
  }
  GameSetting::checkClaimLastEvent = true;
  Server().SendPostAPI(
      APIGetEventTournamentInfo(),
      [map = Ref(*this), isFinal](const APIGetEventTournament& result) {
        if (map) map->Run(map->SendUserDataClaim(map->TakeTournament(result, isFinal)));
      },
      [map = Ref(*this)](long, std::string_view) {
        if (map) map->EndClaim();
      });
}

int UserDataLogin::TakeTournament(const APIGetEventTournament& result, bool isFinal) {
  if (!result.IsSucessRequest()) return 0;
  for (const EventTournamentInfo& entry : result.eventTournamentInfos) {
    if (entry.status == 0) continue;
    GameSetting::EventInfo = entry;
    const bool isShowOver = !GameSetting::CheckTimeClaimEvent();
    if (GameSetting::CheckTimeEventFrom() && !isShowOver) {
      GameSetting::isShowEvent = true;
      if (ButtonMap::Instance) ButtonMap::Instance->SetActiveButtonEvent();
      GetReward();
    }
    LoadRanking(isFinal);
    for (int back = pastTournaments; back >= (isShowOver ? 0 : 1); --back)
      if (entry.id > back && Preferences::Has(Cat("HaveScoreEvent", entry.id - back)) &&
          !Preferences::Has(ClaimKey(entry.id - back)))
        return entry.id - back;
    if (isShowOver) break;
  }
  return 0;
}

void UserDataLogin::GetReward() {
  APIEventRewardInfo request;
  request.AddField("event_id", GameSetting::EventInfo.id);
  Server().SendPostAPI(request, [](const APIGetEventRewardResult& result) {
    if (result.IsSucessRequest() && result.eventRewardInfos)
      GameSetting::rewardInfos = *result.eventRewardInfos;
  });
}

// ---- A prize that was not claimed in time. The map opens nothing by itself meanwhile. ----

Sequence UserDataLogin::SendUserDataClaim(int event_id) {
  if (event_id <= 0 || !GameConstan::HasInternet()) co_return EndClaim();
  // A level's popup would lead away from the map before the prize is shown.
  co_await Until([] {
    return !UIController::IsOpen<ThankUpdateVersion>() && !UIController::IsOpen<LevelScreen>() &&
           !BoxReward2020::Instance;
  });
  APISetUserClaimEvent request;
  request.AddField("event_id", event_id);
  Server().SendPostAPI(
      request,
      [map = Ref(*this), event_id](const APISetUserClaimEventResult& result) {
        DataReward answer;
        const bool accepted = result.IsSucessRequest() && !Preferences::Has(ClaimKey(event_id)) &&
                              FromJson(result.dataResponse, answer);
        const EventPrizes prizes = EventPrizes::Read(accepted ? answer.reward_gift : "");
        if (accepted) {
          SaveTransaction together;
          Preferences::SetText(ClaimKey(event_id), "ok");
          prizes.RewardMSB("Reward_event");
        }
        if (map) map->Run(map->ShowReward(prizes));
      },
      [map = Ref(*this)](long, std::string_view) {
        if (map) map->EndClaim();
      });
}

Sequence UserDataLogin::ShowReward(EventPrizes prizes) {
  // An offer may have opened while the server was asked.
  if (!prizes.Rewards.empty())
    co_await Until(
        [] { return std::ranges::none_of(UIController::Instance->_parent->Children(), &Object::IsActive); });
  co_await EventPrizes::CreateDataBoxReward(prizes,
                                            [] { UIController::Instance->InitFoodTournamentReward(); });
  EndClaim();
}

void UserDataLogin::EndClaim() { GameSetting::checkClaimLastEvent = false; }
