#include "game/core/LevelState.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"

void LevelState::ResetDataGameplay() {
  isHungry = isItemFire = isItemRecebin = false;
  Current_Coins = Current_Dishes = Current_Likes = 0;
  Coins_Recycle = Coins_Combo = Coins_DecoBonus = Coins_Tip = Coin_New_DW = 0;
}

void LevelState::ResetGP() {
  isGamewin = isGameLose = isNeedTimer = isNeedCus = false;
  ResetAddScoreBoost();
}

void LevelState::ResetAddScoreBoost() {
  for (bool* used : {NAMES_BOOSTERS(&isUseBoost)}) *used = false;
  numUseBoost = 0;
  BurnDaily = false;
}

void LevelState::ResetCountUsingBoost() {
  Count_NMC = Count_NMT = Count_2nd = Count_FastService = Count_Pacitence = 0;
}

void LevelState::UseBoost(int booster) {
  bool& used = GameSetting::Member<bool>(Cat("isUseBoost", booster));
  if (used) return;
  used = true;
  ++numUseBoost;
  GameSetting::CheckNumUseBoost();
}
