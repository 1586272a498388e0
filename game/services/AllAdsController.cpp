/*
 * Passes each request for an advert to the network that MediationType selects. PayWithVideo wraps
 * ShowRewardedVideo for buttons: it checks that a video is possible and turns the single result
 * into one of two callbacks. DoStart sets up the chosen network and so belongs before the first
 * request.
 */
#include "game/services/AllAdsController.h"

#include "game/core/GameConstan.h"
#include "game/map/hub/ButtonMap.h"
#include "game/ui/rewards/BoxReward2020.h"

COMPONENT(AllAdsController, Component);

using enum AllAdsMediationType;

bool AllAdsController::PayWithVideo(Component& owner, std::string_view AdPlace, std::function<void()> earned,
                                    std::function<void()> leftEarly) {
  if (!Instance || (!GameConstan::HasInternet() && !AdmobController::CheckLoadAdsDone())) return false;
  Instance->ShowRewardedVideo(
      [owner = Ref<Component>(owner), earned, leftEarly](bool rewarded) {
        // The video can outlast the screen that asked for it, so the owner is held as a Ref and
        // tested before a callback runs.
        const std::function<void()>& step = rewarded ? earned : leftEarly;
        if (owner && step) Guarded(*owner, "end of a video", step);
      },
      AdPlace);
  // True even if ShowRewardedVideo has refused, since its result is dropped here.
  return true;
}

void AllAdsController::DoStart() {
  if (Uses(Admob)) AdmobController::Instance->DoInit();
  if (Uses(IronSource)) IronSourceController::Instance()->initSDK();
}

bool AllAdsController::ShowRewardedVideo(std::function<void(bool)> onFinish, std::string_view AdPlace,
                                         std::function<void(bool)> isCanShow) {
  // Both networks are refused while the reward box is open; the map button's click flag is
  // cleared, as no advert follows.
  if (BoxReward2020::Instance) {
    if (ButtonMap::Instance) ButtonMap::Instance->isClickShowAds = false;
    return false;
  }
  if (Uses(Admob)) return AdmobController::Instance->ShowRewardedVideo(onFinish, AdPlace, isCanShow);
  if (Uses(IronSource)) IronSourceController::Instance()->showRewardVideo(onFinish, AdPlace);
  // For the second network true means only that it was asked, and `isCanShow` isn't passed on to
  // it.
  return Uses(IronSource);
}

void AllAdsController::ShowInterstitial(std::string_view AdPlace, std::function<void(bool)> showSuccess,
                                        std::function<void()> onOpen, std::function<void()> onFinish) {
  if (Uses(Admob)) AdmobController::Instance->ShowInterstitial(AdPlace, showSuccess, onOpen, onFinish);
  if (Uses(IronSource)) IronSourceController::Instance()->ShowInterstitial(onFinish, AdPlace);
}
