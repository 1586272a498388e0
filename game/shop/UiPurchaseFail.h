#pragma once
// A purchase did not go through; offers to try it again.
#include "engine/controls/Button.h"
#include "game/ui/popups/PopupBase.h"

class UiPurchaseFail : public PopupBase {
 public:
  Ref<Button> btnClose, btnOK;
  Ref<Object> imgBlack;
  FIELDS(UiPurchaseFail, btnClose, btnOK, imgBlack, ClickRetry)

  NamePopups GetNamePopup() const override { return NamePopups::UiPurchaseFail; }
  void Hide() override;
  void ClickRetry();
  void OnCreated() override;
  void OnEnabled() override;
};
