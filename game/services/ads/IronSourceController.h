#pragma once
// The second advert network, behind AllAdsController. It loads its videos by itself.
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Advert.h"
#include "game/core/Singleton.h"

class IronSourceController : public Singleton<IronSourceController> {
 public:
  static inline std::string IRONSOURCE_APP_KEY;  // that of the settings, unless the version file has one

  void initSDK();
  void showRewardVideo(std::function<void(bool)> action, std::string_view AdPlace);
  void ShowInterstitial(std::function<void()> action, std::string_view AdPlace);
  void RetryShowInterstitial();

  void MuteSoundWhenShowAds();
  void UnMuteSoundWhenCloseAds() const;

 private:
  std::optional<AdvertNetwork> network_;
  bool inited = false;
  bool rewardedDidGiven = false;
  std::string InterstitialAdName = "Default", RewardVideAdPlace = "Default";
  std::function<void(bool)> m_OnVideoFinish;
  std::function<void()> m_OnInterstitialFinish;
  float cacheVolume = 1;

  void InterstitialClosed();
  void VideoClosed(bool rewarded);
  void EndVideo(bool rewarded);
};
