/*
 * Carries out the player's answer to the question about rating. Rate and SendEmail store "OK"
 * under "Rate", while NoThanks only resets _showRate. HideComplete then hides the panel and lets
 * the gameplay manager check the way back to the map.
 */
#include "game/app/RateScript.h"

#include "engine/device/Device.h"
#include "game/app/SupportMail.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(RateScript, Component);

void RateScript::OnEnabled() { GameSetting::setAlphaBlack(imgBlack->object()); }

void RateScript::HideComplete() {
  object().SetActive(false);
  if (UIGameplayManager::Instance) UIGameplayManager::Instance->CheckBackMap();
}

void RateScript::Rate() {
  // Offline, nothing is stored and the panel stays, so the player can try again.
  if (!GameConstan::HasInternet()) return UIController::Instance->InitUINoInternetEvent();
  MyFirebaseTracking::TrackRate45();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Device::OpenUrl(GameConstan::URL_UPDATE());
  Preferences::SetText("Rate", "OK");
  HideComplete();
}

void RateScript::NoThanks() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  GameSetting::_showRate = 0;
  HideComplete();
}

void RateScript::SendEmail() {
  MyFirebaseTracking::TrackRate13();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  // Stored before the connection is tested, so here the answer counts offline as well.
  Preferences::SetText("Rate", "OK");
  HideComplete();
  if (GameConstan::HasInternet()) SupportMail::WriteFeedback();
  else UIController::Instance->InitUINoInternetEvent();
}
