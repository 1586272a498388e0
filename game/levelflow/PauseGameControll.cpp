/*
 * Runs the pause popup. Enabling it stops sound and game and shows the booster row; from there the
 * player goes on, starts again or leaves. Boosters chosen here are only marked at first, and are
 * paid for and put to work when the game goes on. Each way out has to lift the pause itself or
 * hand over to something that does.
 */
#include "game/levelflow/PauseGameControll.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/LostLevel.h"
#include "game/levelflow/ResoureMapHandle.h"
#include "game/levelflow/UIBoostInfo.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(PauseGameControll, BoosterRow);

void PauseGameControll::OnEnabled() {
  GameSetting::isPauseGame = true;
  GameSetting::StopAllAudio();
  GameSetting::OnPauseGame();
  if (AudioManage::instance) {
    AudioManage::instance->StopSound();
    AudioManage::instance->PlayButtonClick();
  }
  Instance = this;
  shield->SetActive(true);
  After("Shield", 0.3f, [this] { shield->SetActive(false); });
  ShowSlots();
  // A booster that is already at work in this level cannot be chosen a second time.
  for (int slot = 0; slot < int(LstBoost.size()); ++slot)
    LstBoost[size_t(slot)]->Need<Button>().SetEnabled(!InLevel(slot));
  ResoureMapHandle::ChangeUIHardLevelPopup(*imgBG, imgHeader.Get());
  Run(ShowRecommend(GameSetting::Recommend_Boost, 5, 50));
  Every("AnimRecommend", 2, 4, [this] { AnimRecommend(); });
  // Sound and music count as on until a setting has been saved.
  isSound = Preferences::Int("SoundVol", 1) == 1;
  isMusic = Preferences::Int("MusicVol", 1) == 1;
  ShowSwitches();
}

bool& PauseGameControll::Chosen(int slot) {
  bool* chosen[] = {&usingBoost1, &usingBoost6, &usingBoost3, &usingBoost11, &usingBoost26};
  // The order must match that of boosters, because UseChosen takes the flag and the booster's
  // number by the same slot. The result is a reference, so the caller can also change the choice.
  return *chosen[slot];
}

void PauseGameControll::ShowUiBoost(int ID) {
  Hide();
  // The pause is lifted before the info opens; closing the info pauses the game again through the
  // top bar.
  GameSetting::isPauseGame = false;
  GameSetting::UnPauseGame();
  BoostGameplay::Instance->InitPopupInfoBoost(ID);
  UIBoostInfo::Instance->afterwards = [] { TopBar::instance->PauseGame(); };
}

// ---- Going on ----

void PauseGameControll::ContinusGame() {
  GameSetting::PlayAllAudio();
  Click();
  GameSetting::isPauseGame = false;
  GameSetting::UnPauseGame();
  // If the attempt was already lost, going on takes the same path as Retry in the popup after a
  // loss.
  if (GameSetting::isGameLose) UIGameplayManager::Instance->onShowGameLose();
  // Opening the pause silenced everything, so the ticking of the last seconds has to be started
  // again.
  if (TopBar::instance && TopBar::instance->under5s && AudioManage::instance)
    AudioManage::instance->PlayTimeClockSound();
  UseChosen();
  Hide();
}

void PauseGameControll::UseChosen() {
  GameManage& level = *GameManage::Instance;
  for (int slot = 0; slot < int(std::size(boosters)); ++slot) {
    const int booster = boosters[slot];
    BOOST_TYPE type;
    // Skips slots that are not chosen, already in use or without a known type. Marking the slot as
    // in use right after this keeps a later pause from charging for it again.
    if (!Chosen(slot) || InLevel(slot) || !FindBooster(booster, type)) continue;
    InLevel(slot) = true;
    DataManager::m_DataCurrency.AddBooster(type, -1);
    GameSetting::UseBoost(booster);
    MyFirebaseTracking::UseBoost(booster);
    // Booster 6 has no case here: it gets the shared steps above and nothing more.
    switch (booster) {
      case 1:
        level.InitEffectBoost1();
        break;
      case 3:
        level.InitEffectBoost3(0.5f);
        GameSetting::AddScoreDailyTask(DailyTask::DoubleCoinLevels, 1);
        break;
      case 11:
        if (TopBar::instance) TopBar::instance->UseBoost11();
        EventDispatcher::instance.Dispatch(EventName::UsingBoost11, true);
        break;
      case 26:
        level.InitEffectBoost26(0.5f);
        break;
    }
  }
}

void PauseGameControll::ResetGame() {
  // When StartAgain refuses, the popup stays open and the player can choose something else.
  if (!StartAgain()) return;
  Click();
  Hide();
}

// ---- Leaving ----

void PauseGameControll::ClickBackMap() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Hide();
  UIGameplayManager::Instance->onShowWarningPause();
}

void PauseGameControll::BackWorldMap() {
  GameSetting::UnPauseGame();
  // Leaving drops the boosters that were in use, along with the score they added, so that the next
  // level starts without them.
  for (int slot = 0; slot < int(std::size(boosters)); ++slot) InLevel(slot) = false;
  GameSetting::ResetAddScoreBoost();
  SeasonPlay::SetKeySeasonPass();
  LostLevel::LowerFestival();
  // Leaving counts like a loss: the festival score has just fallen back, and now a life goes
  // unless lives are unlimited.
  LostLevel::TakeLife();

  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels;
  const int world = GameSetting::IDWorldMap;
  // A world without progress gets its first level unlocked, so the map does not come back with
  // level 0.
  if (GameData::OnGetLevel(world) == 0) GameData::OnSetLevelUnlock(world, 1);
  UIGameplayManager::Instance->CheckBackMap();
}

// ---- Sound and music ----

void PauseGameControll::ShowSwitches() {
  imgSound->SetSprite(isSound ? "round_sound_on" : "round_sound_off");
  imgMusic->SetSprite(isMusic ? "round_music_on" : "round_music_off");
}

void PauseGameControll::SettingSound() {
  isSound = !isSound;
  // The new setting is applied before the click, so the click is heard when sound goes on and not
  // when it goes off. For music the order makes no such difference.
  AudioManage::instance->SettingSound(isSound);
  Click();
  ShowSwitches();
}

void PauseGameControll::SettingMusic() {
  Click();
  isMusic = !isMusic;
  AudioManage::instance->SettingMusic(isMusic);
  ShowSwitches();
}
