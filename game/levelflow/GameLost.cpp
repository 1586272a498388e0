#include "game/levelflow/GameLost.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/levelflow/LostLevel.h"
#include "game/levelflow/SetKeyPrefsGameWin.h"
#include "game/levelflow/StopSoundClock.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/rewards/achievementNotice.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(GameLost, LevelScreen);

void GameLost::OnCreated() {
  BoosterRow::OnCreated();
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::UpdateBoostGameLost, {this, &GameLost::RefreshSlots});
  EventDispatcher::instance.AddListener(EventName::TriggerUpgrade, {this, &GameLost::SetTrigerUpgrade});
}

void GameLost::OnStarted() {
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = false;
  if (!GameSetting::isCheck2Day) return;
  const int why = GameSetting::LoseType();
  auto values = SetKeyPrefsGameWin::Result();
  values["TypeLose"] = Cat(why ? why : 1);
  GameSetting::AppsFlyerLogEvent("GameLose", &values);
}

void GameLost::OnEnabled() {
  GameSetting::ScorePlus = 0;
  GameSetting::isCanShowAdsInter = true;
  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels;
  left_ = false;
  if (achievementNotice::Showing) HideForNotice();

  OnFadeBlurShow();
  _levelStage = std::min(GameSetting::GetTier(), 3);
  isLevelExtra = GameSetting::isPlayLevelExtra;
  objInfoBonus->SetActive(false);
  if (GameSetting::IsBonusLevel) ShowInfoBonusLevel();
  else ShowLabel(isLevelExtra);
  LoadTarget();
  OnSetGoalLevel();
  Run(ShowRecommend(4, 46));
  ShowMarks();
  LoadStateRank();
  ProcessRank->fillAmount = float(_levelStage - 1) / 2;
  ShowContent();
  ShowInfoHardLevel();
  StartWobbles();
  objExtraJob->SetActive(isLevelExtra);
  objProgress->SetActive(!isLevelExtra);
  btnUpgrade->object().SetActive(LostLevel::CanUpgrade());
  itTime->SetActive(
      ConnectDB::CheckShowItTimeToUp(GameSetting::IDRestaurant, GameSetting::Num_Levels, _levelStage));
}

void GameLost::ShowContent() {
  if (GameSetting::isPauseGame) return;
  GameSetting::StopAllAudio();
  StopSoundClock::StopSound();
  ShowObject();
  AnimMC->Play("popup lose");
}

void GameLost::ShowInfoHardLevel() {
  HardLevelGroup->SetActive(GameSetting::isHardLevel);
  txtRewardHard->SetText(Cat("+", GameSetting::RewardHardLevel));
  UpdateUIHardLevel();
}

void GameLost::Buy(int) { UIController::Instance->InitPopupShop(2, false, true); }
void GameLost::OnShowUpgrade() { UIController::Instance->OnShowUpgrade(); }
void GameLost::SetTrigerUpgrade(const Payload& enabled) { btnUpgrade->interactable = enabled.Or(true); }

void GameLost::Replay() {
  if (ManagerHeart::Instance) ManagerHeart::Instance->updateHeart();  // one may have come back
  if (GameConstan::GetHeart() < 1 && !GameSetting::CheckImmortalHeart()) {
    GameSetting::isShowChane = false;
    return UIGameplayManager::Instance->onShowWarningLose();
  }
  if (!StartAgain()) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  GameSetting::ReplayGame = true;
  GameSetting::CountReturn();
  LostLevel::LowerFestival();
}

void GameLost::BackMap() {
  if (std::exchange(left_, true)) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  LostLevel::BackMap();
  After("Hide", 0.5f, [this] { Hide(); });  // the cover is closed by then
}
