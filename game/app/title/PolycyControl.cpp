#include "game/app/title/PolycyControl.h"

#include "engine/device/Device.h"
#include "engine/device/Reports.h"
#include "engine/device/Settings.h"
#include "game/app/DataController.h"
#include "game/core/GameSetting.h"
#include "game/data/DataUtils.h"
#include "game/ui/AudioManage.h"

COMPONENT(PolycyControl, Component);

void PolycyControl::OnEnabled() { GameSetting::setAlphaBlack(*imgBlack); }

void PolycyControl::OnStarted() {
  Analytics::Event("terms_dialog_displayed", Json::Object({{"terms_dialog_displayed", 1}}));
}

void PolycyControl::clickButtonPolycy(int acept) {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (acept == 0) Device::OpenUrl(url.empty() ? Settings::Get().privacyPage : url);
  if (acept != 1) return;
  DataUtils::SetInt("FirstInteraction", 1);
  HidePopUp();
  DataController::Instance->StartGame();
}
