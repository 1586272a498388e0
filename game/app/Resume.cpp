// What a scene does when the player comes back to the game, once time and sound run again.
#include "game/app/LoadingNew.h"
#include "game/core/GameSetting.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/ManagerHeart.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"

void AudioManage::ResumeScene() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneMap && UIMapHandle::Instance) {
    if (!GameSetting::isCheckTimeAdsPause) UIMapHandle::Instance->CheckTimeWatchAds();
    if (ManagerHeart::Instance) ManagerHeart::Instance->updateHeart();
  }
  if (UIGameplayManager::Instance && GameSetting::isStartGame && !TutorialManage::IsRunning() &&
      !GameSetting::isOnPause && !GameSetting::isGamewin && !LoadingNew::isStartLoading)
    UIGameplayManager::Instance->onShowGamePause();
}
