/*
 * Runs the purchase action that IAPControler holds once more, if there is one, and closes the
 * popup in either case.
 */
#include "game/shop/UiPurchaseFail.h"

#include "game/core/LevelActions.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/IAPControler.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(UiPurchaseFail, PopupBase);

void UiPurchaseFail::OnCreated() {
  btnClose->onClick.Add(*this, [this] { Hide(); });
  btnOK->onClick.Add(*this, [this] { ClickRetry(); });
}

void UiPurchaseFail::OnEnabled() { LevelActions::setAlphaBlack(*imgBlack); }

void UiPurchaseFail::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
}

void UiPurchaseFail::ClickRetry() {
  Click();
  IAPControler& core = IAPControler::instance();
  MyFirebaseTracking::RetryClick(core.NamePack, core.Price);
  if (core.action) {
    // Has to be set first, so that it is already true while the action runs.
    core.Retry = true;
    core.action();
  }
  PopupBase::Hide();
}
