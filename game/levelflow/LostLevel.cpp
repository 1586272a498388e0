/*
 * Keeps the rules for what a lost or abandoned attempt costs, and tells whether the kitchen can
 * still be improved. It holds no state of its own: it works on GameSetting, the saved preferences
 * and the running level.
 */
#include "game/levelflow/LostLevel.h"

#include "engine/storage/Preferences.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/events/festival/FoodFest.h"
#include "game/level/GameManage.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/upgrades/UpgradeItem.h"

void LostLevel::EndAttempt() {
  if (GameManage* level = GameManage::Instance.Get()) {
    // Timers and sequences are two separate things, and either could still end the level after its
    // customers are gone, so both stop first.
    level->StopTimers();
    level->StopSequences();
  }
  GameSetting::DestroyAllCus();
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = false;
}

void LostLevel::TakeLife() {
  // Takes a life at each call; that an attempt pays only once is up to the callers.
  if (!GameSetting::CheckImmortalHeart()) GameConstan::AddHeart(-1);
}

void LostLevel::LowerFestival() {
  // With a score of 45 and 30 kept, 30 is saved. A score that is not above the kept one stays
  // untouched.
  if (FoodFest::Score() > FoodFest::Kept()) Preferences::SetInt("SCORE_FOODFEST", FoodFest::Kept());
}

void LostLevel::BackMap() {
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = false;
  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels;
  GameSetting::ResetGP();
  LowerFestival();
  UIGameplayManager::Instance->isGameLose = true;
  UIGameplayManager::Instance->CheckShowWelcomePack();
}

int LostLevel::GetMaxUpgrade(int restaurant) {
  int steps = 0;
  // One item with a single step and two others make 1 + 2 + 2 = 5. CanUpgrade is then true up to a
  // saved progress of 4.
  for (const UpgradeItem& item : UpgradeItem::Of(restaurant)) steps += item.HasOneStep() ? 1 : 2;
  return steps;
}

bool LostLevel::CanUpgrade() {
  const int restaurant = GameSetting::IDRestaurant;
  return Preferences::Int(Cat("UPGRADE_PROGRESS_RES", restaurant)) < GetMaxUpgrade(restaurant);
}
