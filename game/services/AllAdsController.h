#pragma once
// Shows adverts through one of two networks.
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "game/core/Singleton.h"

class AllAdsController : public SingletonPersistent<AllAdsController> {
 public:
  int MediationType = 0;  // 0 the first network, 1 the second

  void DoStart() { NotBuilt(); }
  void ShowInterstitial(std::string_view AdPlace) { NotBuilt(); }
  // Tells once it is over whether the player earned the reward; nothing when no video can be shown.
  static void ShowRewardedVideo(std::function<void(bool)> onFinish, std::string_view AdPlace);

  // For buttons that pay with a video: `earned` is called when it was watched to its end, while `owner` is
  // there. False when there is neither a connection nor a loaded video: tell the player.
  static bool PayWithVideo(Component& owner, std::string_view AdPlace, std::function<void()> earned);
};

struct AdmobController {
  static bool CheckLoadAdsDone() { return false; }  // a rewarded video is loaded
  static inline std::string ID_InterstitialAds;
};
struct IronSourceController {
  static inline std::string IRONSOURCE_APP_KEY;
};
