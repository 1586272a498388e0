/*
 * Runs two independent chains, one for the interstitial and one for the videos: load ahead, show
 * on request, hear of the close, load again. A request only starts a short sequence; its results
 * come later through callbacks stored in members, so a newer request can replace the callback and
 * place of an older one. Failed loads start their own retries. Both chains share the mute state,
 * which is set before an advert is shown and undone when it closes or fails to appear.
 */
#include "game/services/ads/AdmobController.h"

#include "engine/device/Reports.h"
#include "engine/device/Settings.h"
#include "engine/sound/Sound.h"
#include "game/app/LoadAds.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/services/AllAdsController.h"
#include "game/services/analytics/MyFirebase.h"

COMPONENT(AdmobController, Component);

// All waits are in real time: adverts are also asked for while the game stands still.
namespace {
constexpr int slotCount = 3, mostShowRetries = 6;

void Track(std::string_view event, const std::string& place) {
  MyFirebase::getInstance().TrackEvent(event, {{"place", place}});
}
void TrackShown(std::string_view event, const std::string& place) {
  MyFirebase::getInstance().TrackEvent(event, {{"place", place}, {"ads_type", 2}});
}
}  // namespace

void AdmobController::OnCreated() {
  SingletonPersistent::OnCreated();
  const Settings::AdvertUnits& units = Settings::Get().advertUnits;
  // Only empty ids are filled, so names set before this object was created win over the settings.
  for (auto [id, unit] : {std::pair{&ID_InterstitialAds, units.interstitial},
                          {&ID_RewardAds1, units.video1},
                          {&ID_RewardAds2, units.video2},
                          {&ID_RewardAds3, units.video3}})
    if (id->empty()) *id = unit;
}

void AdmobController::OnStarted() {
  After("DoInit", 1, [this] { DoInit(); });
}

void AdmobController::DoInit() {
  if (!GameConstan::HasInternet()) return;
  Run(DoPreloadInterstitial_CRT_Normal());
  Run(DoPreloadRewardVideo_CRT_Normal());
}

void AdmobController::MuteSoundWhenShowAds() {
  // Only the first call stores the volume. With 0.8 playing, a second call would otherwise store
  // the 0, and closing the advert would leave the game silent.
  if (!std::exchange(isMuteSound, true)) cacheVolume = std::exchange(Sound::listenerVolume, 0);
}

void AdmobController::UnMuteSoundWhenCloseAds() {
  isMuteSound = false;
  Sound::listenerVolume = cacheVolume;
}

// ---- The interstitial ----

bool AdmobController::CanShowInterstitial() const {
  if (!preload_InterstitialAdNormal || !preload_InterstitialAdNormal->IsLoaded()) return false;
  Log("Can show interstitial Normal");
  return true;
}

Sequence AdmobController::DoPreloadInterstitial_CRT_Normal(Answer callbackLoad) {
  co_await RealSeconds(0.2);
  DoPreloadInterstitialNormal(callbackLoad);
}

void AdmobController::DoPreloadInterstitialNormal(Answer callbackLoad) {
  callbackLoadInterstitialNormal = std::move(callbackLoad);
  std::optional<Advert>& advert = preload_InterstitialAdNormal;
  // The one on the screen must stay to tell of its end, after which the next is loaded.
  if (advert && advert->IsShowing()) return;
  // A missing or still loaded advert is replaced by a new object; one that is not loaded keeps its
  // handlers and just gets another Load.
  if (!advert || advert->IsLoaded()) {
    advert.emplace(Advert::Kind::Interstitial, ID_InterstitialAds);
    advert->loaded = [this](bool good) { InterstitialLoaded(good); };
    advert->opened = [this] { InterstitialOpened(); };
    advert->closed = [this](bool) { InterstitialClosed(); };
  }
  advert->Load();
}

void AdmobController::InterstitialLoaded(bool good) {
  if (callbackLoadInterstitialNormal) callbackLoadInterstitialNormal(good);
  int& failures = countRetryPreloadInterstitialNormal;
  if (good) {
    Log("HandleInterstitialLoadedNormal");
    failures = 0;
    return;
  }
  AllAdsController::Instance->isShowInterAds = false;
  Log(Cat("Load Inter Fail type :  retryIndex ", failures));
  // The wait grows with failures in a row: 1 second after the first, 3 after the second, 30 from
  // the seventh on, where min keeps the index inside the table.
  Run(RetryInterstitial(TIME_TO_RETRY_PRELOAD[std::min(failures++, 6)]));
}

Sequence AdmobController::RetryInterstitial(int seconds) {
  co_await RealSeconds(seconds);
  // Another request may have loaded one during the wait. The old callback isn't passed on, since
  // it has heard of the failure already.
  if (!CanShowInterstitial()) DoPreloadInterstitialNormal({});
}

void AdmobController::ShowInterstitial(std::string_view AdPlace, const Answer& showSuccess,
                                       std::function<void()> onOpen, std::function<void()> onFinish) {
  Track("ShowInterstitial_Call", std::string(AdPlace));
  const bool ready = CanShowInterstitial();
  // Answers whether one is ready, not whether it was seen; that is known only after the delays in
  // PresentInterstitial.
  if (showSuccess) showSuccess(ready);
  // A request that comes too early isn't kept: its open and finish callbacks are dropped and only
  // a load begins.
  if (!ready) return void(Run(DoPreloadInterstitial_CRT_Normal()));
  m_OnInterstitialOpen = std::move(onOpen);
  m_OnInterstitialFinish = std::move(onFinish);
  InterstitialAdPlaceShowing = AdPlace;
  Run(PresentInterstitial());
}

Sequence AdmobController::PresentInterstitial() {
  co_await RealSeconds(0.1);
  MuteSoundWhenShowAds();
  co_await RealSeconds(0.01);
  if (preload_InterstitialAdNormal->Show()) {
    TrackShown("ShowInterstitial_Success", InterstitialAdPlaceShowing);
    co_return;
  }
  Track("ShowInterstitial_Failure", InterstitialAdPlaceShowing);
  // If the advert is already on the screen, its close will bring the sound back; otherwise no
  // close follows, so it is done here.
  if (!preload_InterstitialAdNormal->IsShowing()) UnMuteSoundWhenCloseAds();
}

void AdmobController::InterstitialOpened() {
  AllAdsController::Instance->isShowInterAds = true;
  Preferences::SetInt("AdPlace_" + InterstitialAdPlaceShowing, 0);
  if (auto open = std::exchange(m_OnInterstitialOpen, {})) Guarded(*this, "start of an advert", open);
}

void AdmobController::InterstitialClosed() {
  AllAdsController::Instance->isShowInterAds = false;
  // Runs on a copy, so the callback may ask for another interstitial and replace the member.
  if (auto finish = m_OnInterstitialFinish) Guarded(*this, "end of an advert", finish);
  UnMuteSoundWhenCloseAds();
  Log("Showed ads interstitial: call DoPreloadInterstitial_CRT_Normal");
  Run(DoPreloadInterstitial_CRT_Normal());
}

// ---- Loading videos ----

AdmobController::Slot AdmobController::SlotAt(int slot) {
  if (slot == 0) return {preload_RewardedVideo1, isLoadId1, ID_RewardAds1};
  if (slot == 1) return {preload_RewardedVideo2, isLoadId2, ID_RewardAds2};
  return {preload_RewardedVideo3, isLoadId3, ID_RewardAds3};
}

std::optional<AdmobController::Slot> AdmobController::FirstLoaded() {
  for (int slot = 0; slot < slotCount; ++slot)
    if (SlotAt(slot).IsLoaded()) return SlotAt(slot);
  return {};
}

Sequence AdmobController::DoPreloadRewardVideo_CRT_Normal(Answer callbackLoad) {
  co_await RealSeconds(0.2);
  LoadFrom(0, callbackLoad);
}

void AdmobController::LoadFrom(int slot, Answer callbackLoad) {
  while (slot < slotCount && SlotAt(slot).IsLoaded()) ++slot;
  // callbackLoad hears only of a load in the last slot; if that one is already full, it isn't
  // called.
  if (slot == slotCount) return;
  if (slot == slotCount - 1) return DoPreloadRewardVideo(slot, callbackLoad);
  // The result is ignored, so a failed slot doesn't stop the chain. With only slot 0 loaded, 1 is
  // asked for first and 2 after its answer, good or bad.
  DoPreloadRewardVideo(slot, [=, this](bool) { LoadFrom(slot + 1, callbackLoad); });
}

void AdmobController::DoPreloadRewardVideo(int slot, Answer callbackLoadNormal) {
  // While one loads, a further request is dropped together with its callback.
  if (std::exchange(isRewardedVideoLoadingNormal, true)) return;
  callbackLoadRewardVideoNormal = std::move(callbackLoadNormal);
  const auto [video, asked, unit] = SlotAt(slot);
  asked = true;
  if (!video) {
    video.emplace(Advert::Kind::Rewarded, unit);
    video->loaded = [this](bool good) { VideoLoaded(good); };
    video->closed = [this](bool rewarded) { VideoClosed(rewarded); };
  }
  video->Load();
}

void AdmobController::VideoLoaded(bool good) {
  // Must come before next, whose LoadFrom would otherwise be turned away as a second load.
  isRewardedVideoLoadingNormal = false;
  const Answer next = callbackLoadRewardVideoNormal;  // may begin another load, with a callback of its own
  // Cleared before next runs; afterwards it would wipe the callback that next has stored.
  if (good) callbackLoadRewardVideoNormal = {};
  if (next) next(good);
  countRetryPreloadRewardVideoNormal = good ? 0 : countRetryPreloadRewardVideoNormal + 1;
  if (!good) Run(RetryVideos());
}

// Ends once every slot was asked for: then only the next request or a new connection loads again.
Sequence AdmobController::RetryVideos() {
  co_await RealSeconds(0.2);
  int slot = 0;
  while (slot < slotCount && SlotAt(slot).asked) ++slot;
  // A slot already asked for is passed over even if it is empty, which keeps failing units from
  // being tried without end.
  if (slot < slotCount && !SlotAt(slot).IsLoaded()) LoadFrom(slot, {});
}

// ---- Showing a video ----

bool AdmobController::ShowRewardedVideo(Answer onFinish, std::string_view AdPlace, const Answer& isCanShow) {
  RewardVideAdPlace = AdPlace;
  m_OnVideoFinish = std::move(onFinish);
  Track("ShowRewardedVideo_Call", RewardVideAdPlace);
  GameSetting::InitLoadAds(GameSetting::TimeCallAds + 8);
  if (CanShowRewardedVideo()) {
    Run(PresentVideo());
    return true;
  }
  if (isCanShow) isCanShow(false);
  Run(DoPreloadRewardVideo_CRT_Normal());
  Run(WaitForVideo());
  return false;
}

Sequence AdmobController::WaitForVideo() {
  // Starting from 0, this looks seven times, a second apart. Only PresentVideo sets the count
  // back, so after a failure the next wait looks once.
  for (;; ++countRetryShow) {
    co_await RealSeconds(1);
    if (CanShowRewardedVideo()) break;
    if (countRetryShow < mostShowRetries) continue;
    Track("ShowRewardedVideo_Failure", RewardVideAdPlace);
    co_return;
  }
  co_await PresentVideo();
}

Sequence AdmobController::PresentVideo() {
  isRewardedVideoRewarded = false;
  countRetryShow = 0;
  if (GameSetting::popupLoadAds) GameSetting::popupLoadAds->object().Destroy();
  MuteSoundWhenShowAds();
  co_await RealSeconds(0.001);
  // Returning here leaves the sound muted: the close of the video on the screen restores it.
  for (int slot = 0; slot < slotCount; ++slot)  // two taps in one moment get one video
    if (SlotAt(slot).video && SlotAt(slot).video->IsShowing()) co_return;
  const std::optional<Slot> slot = FirstLoaded();
  // No close will follow, so the sound must come back here.
  if (!slot) co_return UnMuteSoundWhenCloseAds();
  slot->video->Show();
  // Lets RetryVideos try this slot again.
  slot->asked = false;
  TrackShown("ShowRewardedVideo_Success", RewardVideAdPlace);
}

void AdmobController::VideoClosed(bool rewarded) {
  isRewardedVideoRewarded = rewarded;
  if (rewarded) Log("HandleRewardBasedVideoRewarded event received for 1 Reward");
  // finish may ask for the next video, which overwrites the member.
  const std::string place = RewardVideAdPlace;
  if (const Answer finish = m_OnVideoFinish) {
    Guarded(*this, "end of a video", [&] { finish(rewarded); });
    Attribution::AdRevenue("Admob", 3, "USD");
  }
  Track(rewarded ? "ShowRewardedVideo_Rewarded_V2" : "ShowRewardedVideo_Close_V2", place);
  isRewardedVideoRewarded = false;
  Run(DoPreloadRewardVideo_CRT_Normal());
  UnMuteSoundWhenCloseAds();
}
