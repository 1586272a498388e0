/*
 * Fills small popups when they are enabled and handles their buttons. UpdateAvailable and
 * NamePopup write the player's answer to Preferences, while OpenDecoInfo only informs.
 */
#include "game/ui/popups/Notices.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(UpdateAvailable, PopupBase);
COMPONENT(UIWarningFullHeart, UIPopup);
COMPONENT(OpenDecoInfo, PopupBase);
COMPONENT(NamePopup, PopupBase);

void UpdateAvailable::OnStarted() { scroll->ScrollTo(1, 1); }

void UpdateAvailable::onClickUpdate() {
  Click();
  // Offline, this returns before the answer is stored, and the popup isn't hidden here.
  if (!GameConstan::HasInternet()) return UIController::Instance->InitUINoInternetEvent();
  Preferences::SetText("isUpdateAvailable", "ok");
  Device::OpenUrl(GameConstan::URL_UPDATE());
}

void UpdateAvailable::onClose() {
  Click();
  Preferences::SetText("isUpdateAvailable", "ok");
  Hide();
}

void OpenDecoInfo::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack);
  txtTitle->SetTerm("TusDecorate19", {{"", Cat(GameSetting::LEVEL_UNLOCK_DECORATE)}});
}

void OpenDecoInfo::OnHide() {
  AudioManage::instance->PlayButtonClose();
  // Goes past Hide, so there is no Screen::FadeLast and no DestroyPopup event; OnDisabled destroys
  // the object.
  object().SetActive(false);
}

void NamePopup::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack);
  NameIput->Focus();
}

void NamePopup::clickConfirm() {
  Click();
  // Only an empty field takes the suggestion; a name made of spaces is kept. The field is filled
  // first, so one line stores either.
  if (NameIput->text.empty()) NameIput->SetText(NameRandom->Shown());
  Preferences::SetText("NamePlayer", NameIput->text);
  Hide();
}
