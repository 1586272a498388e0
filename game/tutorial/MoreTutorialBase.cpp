#include "game/tutorial/MoreTutorialBase.h"

#include "engine/base/Log.h"
#include "game/core/GameSetting.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/TutorialManage.h"

// Until the tutorials are there, the level goes on as if they had been seen.
void MoreTutorialBase::InitStep(TypeMoreTutorial kind) {
  NotBuilt();
  switch (kind) {
    case TypeMoreTutorial::TutorialTips:
      GameSetting::SetTutorial("TUTORIAL_TIPS", 1);
      break;
    case TypeMoreTutorial::TutorialNSC:
      GameSetting::SetTutorial("Tutorial_need_sc", 1);
      break;
    case TypeMoreTutorial::TutorialMaxCombo:
      GameSetting::SetTutorial("TUTORIAL_MAX_COMBO", 1);
      if (TutorialManage* overlay = TutorialManage::Instance.Get())
        overlay->pauseTimeWaitCus = overlay->DontMoveCus = false;
      if (TopBar::instance && TopBar::instance->animMaxCombo) TopBar::instance->animMaxCombo->timeScale = 1;
      break;
    case TypeMoreTutorial::TutorialNeedMoreTime:
      GameSetting::SetTutorial("Tutorial_need_time", 1);
      GameManage::Instance->InitNeedBuyTimer();
      break;
    case TypeMoreTutorial::TutorialNeedMoreCus:
      GameSetting::SetTutorial("Tutorial_need_cus", 1);
      UIGameplayManager::Instance->onShowNMC();
      break;
    default:
      break;
  }
  Remove();
}
