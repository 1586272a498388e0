/*
 * Runs the popup after a loss. Being enabled first settles the loss (sounds, life, counters), then
 * fills in the header, goal and condition, and may start a delayed sequence that opens the
 * upgrades. That sequence compares this loss with the one before through a static string, which
 * outlives the single popup. The buttons then lead to a retry, to the map or to the upgrades.
 */
#include "game/levelflow/LevelFailed.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LostLevel.h"
#include "game/levelflow/ResoureMapHandle.h"
#include "game/levelflow/StopSoundClock.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(LevelFailed, PopupBase);

void LevelFailed::OnEnabled() {
  StopSoundClock::StopSound();
  AudioManage::Play(&AudioManage::PlayLoseSound);
  // The exchange returns the old flag, so the life goes only if the attempt was not yet marked as
  // lost.
  if (!std::exchange(GameSetting::isGameLose, true)) LostLevel::TakeLife();
  ++GameSetting::_showSP;
  GameSetting::CountLevelEnd();
  GameSetting::isCanShowAdsInter = true;
  GameSetting::NumLastLevelShow = GameSetting::Num_Levels;

  GameSetting::setAlphaBlack(imgBlack->object());
  ResoureMapHandle::ChangeUIHardLevelPopup(*imgBG, imgHeader.Get());
  txtLevel->SetTerm("Level1", {{"", GameSetting::LevelName()}});
  SetUpdateUI();
  AnimMC->Play("popup lose");
  const bool canUpgrade = LostLevel::CanUpgrade();
  btnUpgrade->object().SetActive(canUpgrade);
  if (canUpgrade) Run(CheckShowUpgrade());
}

void LevelFailed::SetUpdateUI() {
  GameSetting::ChangeUICoin(*imgCoin);
  txtCoin->SetText(Cat(GameSetting::Current_Coins));
  txtCoin->object().SetActive(GameSetting::Type_Level != 1);  // else they are the goal
  if (GameSetting::ShowGoal(*imgGoal1)) {
    const int count = GameSetting::GoalCount();
    txtCurrent->SetText(Cat(count));
    // Reaching the goal exactly is enough for green: with a goal of 20, a count of 20 is green and
    // 19 is red.
    txtCurrent->color = count >= GameSetting::GOAL ? Color::Hex(0x28a536) : Color::Hex(0xe63b10);
    txtGoal1->ChangeContent(Cat("/", GameSetting::GOAL));
  }
  objGoal3->SetActive(GameSetting::ShowCondition(*imgGoal2));
  objX->SetSprite(GameSetting::IsConditionBroken() ? "cross" : "check");
}

// Who loses the same star twice in a row is led to the upgrades.
Sequence LevelFailed::CheckShowUpgrade() {
  // On world 1 this returns before LastLevelLose is touched, so such a loss is not remembered as
  // the first of a pair.
  if (GameSetting::IDWorldMap == 1 && (GameData::OnGetLevel(1) < GameSetting::LEVEL_AUTOSHOW_UPGRADE ||
                                       DataManager::GetDataRes(2).UnlockRes.empty()))
    co_return;
  const std::string lost = GameSetting::LevelName();
  // Stores this loss and compares it with the previous one in a single step. Losses A, B, A lead
  // nowhere; A, B, B do at the third.
  if (std::exchange(LastLevelLose, lost) != lost) co_return;
  co_await Seconds(1);
  // Forgetting the loss starts the count afresh: a third loss in a row is a first one again, and
  // the fourth opens the upgrades.
  LastLevelLose.clear();
  UIController::Instance->OnShowUpgrade();
}

void LevelFailed::OnShowUpgradeRes() {
  UIController::Instance->OnShowUpgrade();
  MyFirebaseTracking::SetCurrentRes(GameSetting::IDRestaurant);
}

void LevelFailed::Retry() {
  Click();
  UIGameplayManager::Instance->onShowGameLose();
  Hide();
}

void LevelFailed::BackMap() {
  // The popup stays for another half second, in which a second tap must not leave the level twice.
  // The flag is not set back, as the next loss has its own popup.
  if (std::exchange(left_, true)) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  LostLevel::BackMap();
  After("Hide", 0.5f, [this] { Hide(); });  // the cover is closed by then
}
