#pragma once
// Greets the player once after an update, with what is new and half an hour of unlimited lives.
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "game/ui/popups/PopupBase.h"

class ThankUpdateVersion : public PopupBase {
 public:
  static inline Ref<ThankUpdateVersion> Instance;

  Ref<ScrollView> scroll;
  Ref<Text> Content;
  Ref<Button> btnClaim;
  Ref<Object> posIH;  // where the lives fly from
  FIELDS(ThankUpdateVersion, scroll, Content, btnClaim, posIH, onClaim)

  static bool IsDue();
  void onClaim();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  Sequence Close();
};
