#include "game/services/AllAdsController.h"

#include <memory>

#include "engine/device/Advert.h"
#include "engine/objects/Stage.h"
#include "game/core/GameConstan.h"

void AllAdsController::ShowRewardedVideo(std::function<void(bool)> onFinish, std::string_view AdPlace) {
  static std::unique_ptr<Advert> video;
  video = std::make_unique<Advert>(Advert::Kind::Rewarded, std::string(AdPlace));
  video->loaded = [](bool good) {
    if (good) video->Show();
  };
  video->closed = std::move(onFinish);
  video->Load();
}

bool AllAdsController::PayWithVideo(Component& owner, std::string_view AdPlace,
                                    std::function<void()> earned) {
  if (!GameConstan::HasInternet() && !AdmobController::CheckLoadAdsDone()) return false;
  ShowRewardedVideo(
      [owner = Ref<Component>(owner), earned = std::move(earned)](bool rewarded) {
        if (rewarded && owner) Guarded(*owner, "reward of a video", earned);
      },
      AdPlace);
  return true;
}
