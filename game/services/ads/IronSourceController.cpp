/*
 * Plays rewarded videos and interstitials through one AdvertNetwork, muting the game while an
 * advert is open. initSDK has to run first, since it creates the network and hooks up its
 * callbacks. A request puts up the loading cover and stores the caller's action; the network's
 * closed callback then removes the cover, brings the sound back and runs that action once.
 */
#include "game/services/ads/IronSourceController.h"

#include "engine/device/Settings.h"
#include "engine/sound/Sound.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"

COMPONENT(IronSourceController, Component);

namespace {
constexpr float coverSeconds = 5;
}

void IronSourceController::initSDK() {
  // The network is built on the first call only, and later calls just repeat the check below. The
  // key must therefore be in place before that first call.
  if (!std::exchange(inited, true)) {
    if (IRONSOURCE_APP_KEY.empty()) IRONSOURCE_APP_KEY = Settings::Get().advertKey;
    network_.emplace(IRONSOURCE_APP_KEY, "interstitial", "rewardedvideo");
    network_->interstitial.opened = [this] {
      AllAdsController::Instance->isShowInterAds = true;
      MuteSoundWhenShowAds();
    };
    network_->interstitial.closed = [this](bool) { InterstitialClosed(); };
    network_->video.opened = [this] { MuteSoundWhenShowAds(); };
    network_->video.closed = [this](bool rewarded) { VideoClosed(rewarded); };
  }
  network_->Check();
}

// One advert may open over another: the silence of the first is not what is to come back.
void IronSourceController::MuteSoundWhenShowAds() {
  // Opening at volume 0.8 stores 0.8 and sets 0. A second advert then finds 0 and leaves the
  // stored 0.8 alone.
  if (Sound::listenerVolume > 0) cacheVolume = std::exchange(Sound::listenerVolume, 0);
}
void IronSourceController::UnMuteSoundWhenCloseAds() const { Sound::listenerVolume = cacheVolume; }

// ---- Videos ----

void IronSourceController::showRewardVideo(std::function<void(bool)> action, std::string_view AdPlace) {
  GameSetting::InitLoadAds(coverSeconds);
  if (action) m_OnVideoFinish = std::move(action);
  RewardVideAdPlace = AdPlace;
  MyFirebaseTracking::ClickViewRewardAds("Load_" + RewardVideAdPlace);
  if (!network_ || !network_->video.IsLoaded()) return Log("Ads not available now");
  // A video that fails to start gets no closed callback, so the caller is told here that nothing
  // was earned.
  if (!network_->ShowVideo()) EndVideo(false);
}

void IronSourceController::VideoClosed(bool rewarded) {
  // Copied because the action run by EndVideo may ask for another video and change the member,
  // while the closing event must still carry this one's place.
  const std::string place = RewardVideAdPlace;
  rewardedDidGiven = rewarded;
  if (rewarded) MyFirebaseTracking::ClickViewRewardAds("Reward_" + place);
  UnMuteSoundWhenCloseAds();
  EndVideo(std::exchange(rewardedDidGiven, false));
  MyFirebaseTracking::ClickViewRewardAds("Close_" + place);
}

void IronSourceController::EndVideo(bool rewarded) {
  GameSetting::RemoveLoadAds();
  // The member is emptied before the action runs, so an action that asks for another video can
  // store a new one without losing it.
  if (auto finish = std::exchange(m_OnVideoFinish, {}))
    Guarded(*this, "end of a video", [&] { finish(rewarded); });
}

// ---- Interstitials ----

void IronSourceController::ShowInterstitial(std::function<void()> action, std::string_view AdPlace) {
  if (!DataManager::m_DataCurrency.NoAds.empty() || GameSetting::Ads_On == 0) return;
  GameSetting::InitLoadAds(coverSeconds);
  InterstitialAdName = AdPlace;
  if (action) m_OnInterstitialFinish = std::move(action);
  if (!network_ || network_->interstitial.Show()) return;
  network_->interstitial.Load();
  // One more try after 3 seconds gives the load time to finish. The stored action waits for
  // whichever advert closes.
  After("RetryShowInterstitial", 3, [this] { RetryShowInterstitial(); });
}

void IronSourceController::RetryShowInterstitial() {
  if (network_) network_->interstitial.Show();
}

void IronSourceController::InterstitialClosed() {
  AllAdsController::Instance->isShowInterAds = false;
  GameSetting::RemoveLoadAds();
  UnMuteSoundWhenCloseAds();
  if (auto finish = std::exchange(m_OnInterstitialFinish, {})) Guarded(*this, "end of an advert", finish);
  network_->interstitial.Load();
}
