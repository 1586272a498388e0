#pragma once
// Shows adverts through one of two networks.
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "game/core/Singleton.h"

class AllAdsController : public SingletonPersistent<AllAdsController> {
 public:
  int MediationType = 0;  // 0 the first network, 1 the second

  void DoStart() { NotBuilt(); }
  void ShowInterstitial(std::string_view AdPlace) { NotBuilt(); }
};

struct AdmobController {
  static inline std::string ID_InterstitialAds;
};
struct IronSourceController {
  static inline std::string IRONSOURCE_APP_KEY;
};
