#include "game/ui/Click.h"
#include "game/ui/Offline.h"

// For a button to the achievements that the device's store keeps. Ours keeps none, so no map has one.
class GGAchievement : public Component {
 public:
  FIELDS(GGAchievement, OnClick)

  void OnStarted() override { object().SetActive(true); }
  void OnClick() {
    Click();
    RequireInternet();
  }
};
COMPONENT(GGAchievement, Component);
