#pragma once
// The one door through which the game shows adverts, by one of two networks. It stands in Prefabs/Managers.
#include <functional>
#include <string_view>

#include "game/services/ads/AdmobController.h"
#include "game/services/ads/IronSourceController.h"

enum class AllAdsMediationType { Admob, IronSource };

class AllAdsController : public SingletonPersistent<AllAdsController> {
 public:
  int MediationType = 0;        // an AllAdsMediationType; with any other number there are no adverts
  bool isShowInterAds = false;  // an interstitial is on the screen
  FIELDS(AllAdsController, MediationType, isShowInterAds, DoStart)

  // For buttons that pay with a video. Once it is over, and while `owner` is there, one of the two is called;
  // neither when no video comes or the reward box is open. So grant from `earned` alone, and never wait for
  // it. False when there is neither a connection nor a loaded video: tell the player.
  static bool PayWithVideo(Component& owner, std::string_view AdPlace, std::function<void()> earned,
                           std::function<void()> leftEarly = {});

  void DoStart();
  // `onFinish` tells whether the reward was earned, and may never come. False when no video starts now.
  bool ShowRewardedVideo(std::function<void(bool)> onFinish, std::string_view AdPlace,
                         std::function<void(bool)> isCanShow = {});
  // Look first whether the player has bought "NoAds". The second network calls `onFinish` only.
  void ShowInterstitial(std::string_view AdPlace, std::function<void(bool)> showSuccess = {},
                        std::function<void()> onOpen = {}, std::function<void()> onFinish = {});

 private:
  bool Uses(AllAdsMediationType network) const { return MediationType == int(network); }
};
