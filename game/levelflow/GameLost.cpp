/*
 * Prepares the screen after a lost level and leads on from it, to a new try or to the map.
 * OnCreated registers for events, OnStarted reports the loss, and OnEnabled clears what the lost
 * run left behind before it fills the screen. There about and then terms_ are set ahead of the
 * rows, because the steps after them read both.
 */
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
  // A LoseType of 0 is reported as 1; other values go out unchanged.
  values["TypeLose"] = Cat(why ? why : 1);
  GameSetting::AppsFlyerLogEvent("GameLose", &values);
}

void GameLost::OnEnabled() {
  GameSetting::ScorePlus = 0;
  GameSetting::isCanShowAdsInter = true;
  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels;
  // The same object can be enabled again, and with left_ still set BackMap would return at once.
  left_ = false;
  if (achievementNotice::Showing) HideForNotice();

  OnFadeBlurShow();
  about = LevelChoice::Played();
  terms_ = about.Terms();
  objInfoBonus->SetActive(false);
  if (about.isBonus) ShowInfoBonusLevel();
  else ShowLabel();
  LoadTarget();
  OnSetGoalLevel();
  Run(ShowRecommend(terms_.Boost, 4, 46));
  ShowMarks();
  LoadStateRank();
  // One star up to three fill the bar by 0, 0.5 and 1. The cast comes before the division, or two
  // stars would give 0.
  ProcessRank->fillAmount = float(about.Star() - 1) / 2;
  ShowContent();
  ShowInfoHardLevel();
  StartWobbles();
  objExtraJob->SetActive(about.IsExtraJob());
  objProgress->SetActive(!about.IsExtraJob());
  btnUpgrade->object().SetActive(LostLevel::CanUpgrade());
  ShowItTime();
}

void GameLost::ShowContent() {
  if (GameSetting::isPauseGame) return;
  GameSetting::StopAllAudio();
  StopSoundClock::StopSound();
  ShowObject();
  AnimMC->Play("popup lose");
}

void GameLost::ShowInfoHardLevel() {
  HardLevelGroup->SetActive(terms_.IsHard());
  txtRewardHard->SetText(Cat("+", terms_.GemRewardHard));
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
  // If the new start is refused, nothing below may happen: the return is not counted and the
  // festival is not lowered.
  if (!StartAgain()) return;
  AudioManage::Play(&AudioManage::PlayButtonClick);
  GameSetting::ReplayGame = true;
  GameSetting::CountReturn();
  LostLevel::LowerFestival();
}

void GameLost::BackMap() {
  // A second tap within the half second before Hide ends here, so the way back starts once.
  if (std::exchange(left_, true)) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  LostLevel::BackMap();
  After("Hide", 0.5f, [this] { Hide(); });  // the cover is closed by then
}
