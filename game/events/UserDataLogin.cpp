/*
 * Asks the server its questions when a map starts, and again when a week has ended. OnStarted runs
 * AskServer only when online; otherwise a timer just retries the login. AskServer requests the
 * time and starts LoadDataMailEvent, which waits for the map's interface and hands over to
 * GetdataEventTournament, which waits for the time. TakeTournament then fills GameSetting, loads
 * the ranking and claims what was missed. Static fields hold the offered update and the missed
 * prizes until the map shows them.
 */
#include "game/events/UserDataLogin.h"

#include "engine/device/Device.h"
#include "game/core/TimeUtils.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/tournament/Tournament.h"
#include "game/events/tournament/TournamentPrize.h"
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

void LoadRanking(bool isFinal) {
  isFinal ? Tournament::LoadRankingFinalEvent() : Tournament::LoadRankingEvent();
}
}  // namespace

void UserDataLogin::OnStarted() {
  const bool online = GameConstan::HasInternet() && APIServerManager::Instance;
  if (online && !Preferences::Has(checkedKey)) CheckUpdateAvailable();
  // Written offline too, so a later map doesn't make up for a skipped check while the key stands.
  Preferences::SetText(checkedKey, "ok");
  if (!online) return Every("CheckLogin", 0, 0.1f, CheckLogin);
  CheckLogin();
  AskServer();
  Every("AwaitWeek", 1, 1, [this] { AwaitWeek(); });
}

void UserDataLogin::AskServer() {
  StopSequences();  // an earlier question may still wait for the time
  GetTimeServer();
  Run(LoadDataMailEvent());
}

// Until the server's clock has come to the new one, too. A week ends for everybody at once.
void UserDataLogin::AwaitWeek() {
  // Runs from 0 to 2. With both events on, the mark is 2; when the festival ends the count falls
  // to 1, and the server is asked after a delay, again and again until it is 2. This check comes
  // each second, so a question already scheduled is left to its timer. The random part spreads the
  // devices' requests over ten seconds.
  const int running = FoodFest::IsRunning() + GameSetting::CheckTimeClaimEvent();
  mostRunning_ = std::max(running, mostRunning_);
  if (running == mostRunning_) weekRetries_ = 0;
  else if (!HasTimer("AskServer"))
    After("AskServer", APIConstants::PatientDelay(weekRetries_++) + Random::Range(0.f, 10.f),
          [this] { AskServer(); });
}

void UserDataLogin::CheckLogin() {
  // A login under way or done is left alone; the offline timer calls this ten times a second.
  if (APIServerManager::Instance && !APIServerManager::isCallLogin && !Server().isLogin &&
      GameConstan::HasInternet())
    Server().DoLogin();
}

void UserDataLogin::CheckUpdateAvailable() {
  if (Preferences::Has("isUpdateAvailable")) return;
  Server().SendPostAPI(APIUserGetUpdateAvailable(), [](const APIUserUpdateResult& result) {
    const auto& offer = result.datas;
    isUpdateOffered = offer && EqualNoCase(offer->status, "yes") && !offer->version.empty() &&
                      GameConstan::compareString(Device::version, offer->version);
  });
}

void UserDataLogin::OfferUpdate() {
  isUpdateOffered = false;
  UIController::Instance->InitUpdateAvailable();
}

void UserDataLogin::GetTimeServer() {
  Server().SendPostAPI(APIUserGetTimeServer(), [map = Ref(*this)](const APIUserGetTimeResult& result) {
    DateTime now;
    if (!result.IsSucessRequest() || !result.datas ||
        !Dates::TryParseExactFormat(result.datas->time_server, now))
      return;
    TimeUtils::SyncServerTime(now);
    // The clock is shared and is set even when the map has gone; only the flag needs the map.
    // After a failed answer the flag isn't set, and a tournament waiting for it goes on waiting.
    if (map) map->getTimeSeverDone = true;
  });
}

Sequence UserDataLogin::LoadDataMailEvent() {
  co_await Until([] { return bool(UIMapHandle::Instance); });
  UIMapHandle::Instance->CheckEmail();
  UIMapHandle::Instance->CheckEvent();
  // Runs as its own sequence, so the festival's button below doesn't wait for the server's time.
  if (GameSetting::OpenFoodTournament != 0) Run(GetdataEventTournament());
  if (ButtonMap::Instance) ButtonMap::Instance->SetActivebtnFoodFest();
}

// ---- The tournament, whose record is fetched once for as long as it shows ----

Sequence UserDataLogin::GetdataEventTournament() {
  co_await Until([this] { return getTimeSeverDone; });
  if (!GameSetting::CheckTimeClaimEvent()) GameSetting::EventInfo = {};  // a run can outlast it
  const bool isFinal = Tournament::IsFinal();
  // A record kept from an earlier fetch only needs its ranking loaded.
  if (GameSetting::EventInfo.id != 0 && GameSetting::EventInfo.status == 1) {
    if (GameConstan::HasInternet()) LoadRanking(isFinal);
    co_return;
  }
  Server().SendPostAPI(APIGetEventTournamentInfo(),
                       [map = Ref(*this), isFinal](const APIGetEventTournament& result) {
                         if (map) map->TakeTournament(result, isFinal);
                       });
}

void UserDataLogin::TakeTournament(const APIGetEventTournament& result, bool isFinal) {
  if (!result.IsSucessRequest()) return;
  for (const EventTournamentInfo& entry : result.eventTournamentInfos) {
    if (entry.status == 0 || entry.id <= 0) continue;
    // The time checks below take no argument, so the entry has to be in place before they are
    // called.
    GameSetting::EventInfo = entry;
    const bool isShowOver = !GameSetting::CheckTimeClaimEvent();
    if (GameSetting::CheckTimeEventFrom() && !isShowOver) {
      GameSetting::isShowEvent = true;
      if (ButtonMap::Instance) ButtonMap::Instance->SetActiveButtonEvent();
      GetReward();
    }
    LoadRanking(isFinal);
    // With id 12 still showing, 9 to 11 are claimed; once its show is over, 9 to 12.
    ClaimMissedPrizes(entry.id - pastTournaments, isShowOver ? entry.id : entry.id - 1);
    if (isShowOver) break;
  }
}

// Also where nothing is known of them: the player may have won on another device. After a longer absence
// those are left that this device took part in.
void UserDataLogin::ClaimMissedPrizes(int first, int last) {
  if (GameSetting::IDWorldMap == 1 && GameData::OnGetLevel(1) < GameSetting::LevelOpenEvent) return;
  auto claim = [last](int event) {
    if (event > 0 && event <= last && !TournamentPrize::IsClaimed(event)) TournamentPrize::Claim(event);
  };
  for (int event = first; event <= last; ++event) claim(event);
  constexpr std::string_view played = "HaveScoreEvent";
  // The id follows the prefix: HaveScoreEvent7 gives 7. The upper bound in `claim` keeps later
  // tournaments out of this pass too.
  for (const std::string& key : Preferences::Keys(played)) claim(IntOf(key.substr(played.size())));
}

void UserDataLogin::GetReward() {
  APIEventRewardInfo request;
  request.AddField("event_id", GameSetting::EventInfo.id);
  Server().SendPostAPI(request, [](const APIGetEventRewardResult& result) {
    if (result.IsSucessRequest() && result.eventRewardInfos)
      GameSetting::rewardInfos = *result.eventRewardInfos;
  });
}

void UserDataLogin::ShowMissedPrizes() {
  UIController::Instance->InitFoodTournamentReward();
  // The list is emptied as it is read, so a second call doesn't show the same prizes again.
  for (const Reward& reward : std::exchange(missedPrizes, {}))
    BoxReward2020::Instance->CreateOneItems(reward.type, reward.amount);
}
