#include "game/core/GameConstan.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/ui/AudioManage.h"

// For a button to the achievements that the device's store keeps. Ours keeps none, so no map has one.
class GGAchievement : public Component {
 public:
  FIELDS(GGAchievement, OnClick)

  void OnStarted() override { object().SetActive(true); }
  void OnClick() {
    AudioManage::Play(&AudioManage::PlayButtonNormalClick);
    if (!GameConstan::HasInternet()) UIMapHandle::Instance->OnInitUINoInternet(false);
  }
};
COMPONENT(GGAchievement, Component);
