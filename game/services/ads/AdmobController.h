#pragma once
// The first advert network, behind AllAdsController. It keeps one interstitial and three videos loaded ahead
// of need. There is one request at a time: the next one takes its place.
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Advert.h"
#include "game/core/Singleton.h"

class AdmobController : public SingletonPersistent<AdmobController> {
 public:
  using Answer = std::function<void(bool)>;

  // By which the network knows our places; those of the settings, unless the version file names others.
  static inline std::string ID_InterstitialAds, ID_RewardAds1, ID_RewardAds2, ID_RewardAds3;
  FIELDS(AdmobController, CheckLoadAdsDone, CanShowInterstitial, isMuteSound)

  // A video is loaded. Every button asks this network, whichever serves.
  static bool CheckLoadAdsDone() { return Instance && Instance->CanShowRewardedVideo(); }
  bool CanShowRewardedVideo() { return FirstLoaded().has_value(); }
  bool CanShowInterstitial() const;

  void DoInit();  // begins to load, when there is a connection
  void ShowInterstitial(std::string_view AdPlace, const Answer& showSuccess, std::function<void()> onOpen,
                        std::function<void()> onFinish);
  // False when it has to load one first; it then tries for some seconds, behind a cover.
  bool ShowRewardedVideo(Answer onFinish, std::string_view AdPlace, const Answer& isCanShow);

  void MuteSoundWhenShowAds();
  void UnMuteSoundWhenCloseAds();

  void OnCreated() override;
  void OnStarted() override;

 private:
  float cacheVolume = 1;
  bool isMuteSound = false;

  // The interstitial.
  static constexpr int TIME_TO_RETRY_PRELOAD[] = {1, 3, 5, 10, 15, 20, 30};  // seconds
  std::optional<Advert> preload_InterstitialAdNormal;
  Answer callbackLoadInterstitialNormal;
  int countRetryPreloadInterstitialNormal = 0;  // failures in a row
  std::string InterstitialAdPlaceShowing;
  std::function<void()> m_OnInterstitialOpen, m_OnInterstitialFinish;

  Sequence DoPreloadInterstitial_CRT_Normal(Answer callbackLoad = {});
  void DoPreloadInterstitialNormal(Answer callbackLoad);
  void InterstitialLoaded(bool good);
  Sequence RetryInterstitial(int seconds);
  Sequence PresentInterstitial();
  void InterstitialOpened();
  void InterstitialClosed();

  // The videos. Their slots count from 0 in arguments; one is loaded at a time.
  std::optional<Advert> preload_RewardedVideo1, preload_RewardedVideo2, preload_RewardedVideo3;
  bool isLoadId1 = false, isLoadId2 = false, isLoadId3 = false;  // asked for since its video was shown
  bool isRewardedVideoLoadingNormal = false;
  Answer callbackLoadRewardVideoNormal;
  int countRetryPreloadRewardVideoNormal = 0;
  std::string RewardVideAdPlace;
  Answer m_OnVideoFinish;
  bool isRewardedVideoRewarded = false;
  int countRetryShow = 0;  // since a video was last shown

  struct Slot {
    std::optional<Advert>& video;
    bool& asked;
    const std::string& unit;
    bool IsLoaded() const { return video && video->IsLoaded(); }
  };
  Slot SlotAt(int slot);
  std::optional<Slot> FirstLoaded();
  Sequence DoPreloadRewardVideo_CRT_Normal(Answer callbackLoad = {});
  void LoadFrom(int slot, Answer callbackLoad);  // those that are empty, one after the other
  void DoPreloadRewardVideo(int slot, Answer callbackLoadNormal);
  void VideoLoaded(bool good);
  Sequence RetryVideos();
  Sequence WaitForVideo();
  Sequence PresentVideo();
  void VideoClosed(bool rewarded);
};
