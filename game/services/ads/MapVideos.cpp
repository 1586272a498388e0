/*
 * Keeps the one count of videos shared by the map's bubbles and its video button, pays for each
 * video and runs the wait when the count is used up. A watched video passes through DelayRewardAds
 * to ProcessRewardADSMap, which grants the reward and calls Count. Count either sends the tapped
 * bubbles away or, after the last video, stamps the time and clears them all. UIMapHandle then
 * counts down to the end of the wait and resets; a stamp from an earlier day or a new day's event
 * leads to the same reset.
 */
#include "game/services/ads/MapVideos.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/CustomerAds.h"
#include "game/services/ads/ManageAdsButtonMap.h"
#include "game/services/ads/WatchAd.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

class DownloadBundleMap;

COMPONENT(LoadData, Component);
COMPONENT(VideoButtons, Component);
COMPONENT(WatchVideoBubble, Component);

namespace {
// The first is set when the last video is taken, and its presence is what makes the button wait.
// The second tells LoadData whether the day has turned.
constexpr Stamp usedUp{"WatchAds1"}, visited{"DayWatchAds_1"};

void Raise(EventName event, const Payload& payload = {}) {
  EventDispatcher::instance.Dispatch(event, payload);
}
}  // namespace

// ---- The count ----

int MapVideos::Left() { return GameSetting::MaxWatchAds - GameSetting::WatchAds; }

Reward MapVideos::Next() {
  if (GameSetting::typeRewardAds == 0) return {REWARD_TYPE::Coins, GameSetting::CoinADS};
  return {REWARD_TYPE::Gems, GameSetting::GemADS};
}

void MapVideos::Count() {
  // Raised before anything else, because Left and the bubbles' replacement read it. With a maximum
  // of 5, going from 3 to 4 leaves 1: the tapped bubble goes, and no new one comes, since that
  // needs 2.
  GameSetting::WatchAds += 1;
  if (Left() <= 0) {
    if (!usedUp.IsToday()) usedUp.SetNow();
    if (ManageAdsButtonMap::Instance) ManageAdsButtonMap::Instance->ClearlstCloneAdsBtn();
  } else {
    Raise(EventName::ClickAdsButton);
  }
  ConnectDB::LoadRewardWatchAdsRate();
  if (UIMapHandle::Instance) UIMapHandle::Instance->CheckTimeWatchAds();
  if (WatchAd::intance) WatchAd::intance->ResetWatch();
}

void MapVideos::Reset() {
  {
    // The stamp and the count are cleared together; a cleared stamp with a full count would leave
    // no video and no wait to end it.
    Preferences::Transaction together;
    usedUp.Clear();
    GameSetting::WatchAds = 0;
  }
  ConnectDB::LoadRewardWatchAdsRate();
  if (ManageAdsButtonMap::Instance) ManageAdsButtonMap::Instance->Refill();
}

// More than a question: a stamp from an earlier day resets the count before false is returned.
bool MapVideos::AreUsedUp() {
  if (usedUp.IsToday()) return true;
  if (usedUp.IsSet()) Reset();
  return false;
}

void LoadData::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::NewDay, {this, &LoadData::CheckDayVideoAds});
}

void LoadData::CheckDayVideoAds() {
  // Spans the reset as well, so the turn of the day and the cleared count are saved together.
  Preferences::Transaction together;
  if (!visited.TurnDay()) return;
  MapVideos::Reset();
  if (UIMapHandle::Instance) UIMapHandle::Instance->CheckTimeWatchAds();
}

// ---- A video, and its reward ----

void TopBarMap::ShowVideoAds() {
  Preferences::Delete("RewardVideoRandom");
  if (MapVideos::Left() <= 0) return;
  Click();
  if (!object().IsShown()) return TellOffline();
  if (WatchOnMap(*this, "TopBarMap", [this] { Run(DelayRewardAds()); })) GameSetting::isWatchAdsMap = true;
}

Sequence TopBarMap::DelayRewardAds() {
  const int kind = GameSetting::typeRewardAds;  // another bubble may be tapped meanwhile
  co_await Seconds(0.3);
  // Put back because MapVideos::Next chooses between coins and gems by this setting.
  GameSetting::typeRewardAds = kind;
  GameSetting::SetLevelStartEndGroup(GameSetting::Num_LevelsTmp);
  MyFirebaseTracking::TrackAdsMap(GameSetting::IDResTracking, GameSetting::LevelStartGroup,
                                  GameSetting::LevelEndGroup, GameSetting::isUserTest);
  CountVideoTasks();
  MyFirebaseTracking::CoundAds();
  ProcessRewardADSMap();
}

void TopBarMap::ProcessRewardADSMap() {
  // Refuses only a count already past its maximum. At exactly 0 the video still pays.
  if (MapVideos::Left() < 0) return;
  // Taken before Count, which loads the reward rates again and may change the amounts.
  const std::vector<Reward> RewardsADS{MapVideos::Next()};
  {
    SaveTransaction together;
    GrantRewards(RewardsADS, {"Reward_Ads", "Reward_Ads", "Reward_Ads"});
    MapVideos::Count();
  }
  BoxReward2020::Present(RewardsADS);
}

// ---- The video button and its wait ----

void UIMapHandle::CheckTimeWatchAds() {
  if (GameSetting::IDWorldMap == 0) return;
  GameSetting::isCheckTimeAdsPause = false;
  const bool waits = MapVideos::AreUsedUp();
  Raise(EventName::ChangeActiveBtnVideo, !waits);
  if (waits) {
    newDate = MapVideos::EndOfWait();
    // One countdown runs at a time. It reads newDate afresh in every round, so a running one takes
    // up a changed end by itself.
    if (!_countTimewaitAds) _countTimewaitAds = Run(CountDownTimeWatch());
  } else {
    Stop(_countTimewaitAds);
    Raise(EventName::ChangeTextTimeVideo, "");
  }
  ShowNumAds();
}

Sequence UIMapHandle::CountDownTimeWatch() {
  // The rest is worked out from the clock each second instead of being counted down, so a late or
  // skipped round doesn't make it drift. It ends when less than a second is left.
  for (double _timespan; (_timespan = newDate - DateTime::Now()) >= 1;) {
    Raise(EventName::ChangeTextTimeVideo, Countdown::Short(_timespan));
    co_await RealSeconds(1);
  }
  // Forgotten before CheckTimeWatchAds runs, which would otherwise stop the very sequence that is
  // calling it.
  _countTimewaitAds = nullptr;
  // Has to come before the check, which would find today's stamp still set and begin to wait
  // again.
  MapVideos::Reset();
  CheckTimeWatchAds();
}

// Called last by CheckTimeWatchAds, so a count of 0 turns the button off even when no stamp asks
// for a wait.
void UIMapHandle::ShowNumAds() {
  const int left = MapVideos::Left();
  if (left > 0) Raise(EventName::ChangeTextNumVideo, Cat(left));
  else Raise(EventName::ChangeActiveBtnVideo, false);
  Raise(EventName::ChangeActiveobjectvideo, left > 0);
}

// Turns the button off for 7 seconds; the check at the end of acive_btn_video decides whether it
// comes back and lifts the pause.
void UIMapHandle::deactive_btn_video() {
  Raise(EventName::ChangeActiveBtnVideo, false);
  GameSetting::isCheckTimeAdsPause = true;
  Run(acive_btn_video(7));
}

Sequence UIMapHandle::acive_btn_video(float time) {
  for (; time > 0; --time) {
    // A running countdown owns the caption, so the short pause doesn't write over it.
    if (!_countTimewaitAds) Raise(EventName::ChangeTextTimeVideo, Countdown::Short(time));
    co_await Seconds(1);
  }
  CheckTimeWatchAds();
}

void UIMapHandle::OnShowAds() {
  if (!DataManager::m_DataCurrency.NoAds.empty()) return;
  AllAdsController::Instance->ShowInterstitial("MapHandle_OnShowAds");
  GameSetting::OnLogEvent("Ads Loading", 1);
}

void VideoButtons::OnStarted() {
  object().SetActive(GameSetting::STATUSGAME != STATUSGAME::SceneDecorate);
  ShowGuest();
}

void VideoButtons::ShowTime(const std::string& time) {
  if (time.empty()) caption->SetTerm("Ads/Videos");
  else caption->SetText(time);
}

void VideoButtons::ShowGuest() {
  guest->SetActive(GameData::OnGetLevel(1) >= guestFromLevel && CustomerAds::IsDue());
}

void VideoButtons::ShowVideos() {
  if (UIController::IsOpen<DownloadBundleMap>()) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  WatchAd::intance->ShowVideoAd();
}

void VideoButtons::OpenGuest() {
  if (UIController::IsOpen<DownloadBundleMap>()) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIMapHandle::Instance->onShowCustomerAds();
}

void WatchVideoBubble::OnEnabled() {
  // Place and scale equal those at the end of Cycle, so each round joins the next without a jump.
  // They are set before the base class starts the loop.
  object().pos = {-35.05f, 7.05f};
  object().scale = {};
  LoopAnimation::OnEnabled();
}

// A round takes 6 seconds: the bubble flies out during the first 0.5 while the five scalings fill
// 2.5, then returns and shrinks by 3.0 and stays at scale 0 for another 3.
std::vector<Motion> WatchVideoBubble::Cycle() const {
  constexpr float step = 0.5f;
  std::vector<Motion> motions{{Motion::X, 85, 0, step}, {Motion::Y, 57, 0, step}};
  float at = 0;
  for (Vec2 scale : {Vec2{1.1f, 1.1f}, {1.08f, 1.05f}, {1.15f, 1.08f}, {1.08f, 1.15f}, {1.15f, 1.08f}}) {
    motions.insert(motions.end(), {{Motion::ScaleX, scale.x, at, step}, {Motion::ScaleY, scale.y, at, step}});
    at += step;
  }
  motions.insert(motions.end(), {{Motion::X, -35.05f, at, step},
                                 {Motion::Y, 7.05f, at, step},
                                 {Motion::Scale, 0, at, step},
                                 {Motion::Scale, 0, at + step, 3}});  // rests
  return motions;
}
