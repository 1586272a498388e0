#pragma once
// Shows testers by which names the first network knows our adverts.
#include "game/ui/popups/PopupBase.h"

class KeyAds : public UIPopup {
 public:
  static inline Ref<KeyAds> Instance;

  Ref<Text> txtInterstitial, txtReward;
  FIELDS(KeyAds, txtInterstitial, txtReward)

  static void Open();
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }
};
