// What a scene does when the player comes back to the game, once time and sound run again.
#include "game/core/GameSetting.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"

void AudioManage::ResumeScene() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneMap && UIMapHandle::Instance) {
    if (!GameSetting::isCheckTimeAdsPause) UIMapHandle::Instance->CheckTimeWatchAds();
    if (ManagerHeart::Instance) ManagerHeart::Instance->updateHeart();
  }
  if (UIGameplayManager::Instance) UIGameplayManager::Instance->PauseWhileAway();
}
