/*
 * Creates the popup under the UI controller's parent and, once enabled, fills its two texts with
 * the interstitial and first reward identifiers before showing it.
 */
#include "game/services/ads/KeyAds.h"

#include "engine/objects/Templates.h"
#include "game/services/ads/AdmobController.h"
#include "game/ui/popups/UIController.h"

COMPONENT(KeyAds, UIPopup);

void KeyAds::Open() { Templates::Create("Prefabs/KeyAds", UIController::Instance->_parent.Get()); }

void KeyAds::OnEnabled() {
  Instance = this;
  txtInterstitial->SetText("ID_InterstitialAds\n" + AdmobController::ID_InterstitialAds);
  txtReward->SetText("ID_RewardAds\n" + AdmobController::ID_RewardAds1);
  ShowPopup();
}
