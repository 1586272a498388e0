/*
 * Tallies the level in play and resets it in parts: the goal, condition and lose checks read the
 * same static counters and flags that ResetDataGameplay clears, while ResetGP clears the outcome
 * and the booster marks.
 */
#include "game/core/LevelState.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"

int* LevelState::GoalCounter() {
  int* const counters[] = {&Current_Coins, &Current_Dishes, &Current_Likes};
  return Type_Level >= 1 && Type_Level <= 3 ? counters[Type_Level - 1] : nullptr;
}
int LevelState::GoalCount() {
  const int* counter = GoalCounter();
  return counter ? *counter : 0;
}

bool LevelState::IsConditionBroken() {
  const bool broken[] = {false, isItemRecebin, isItemFire, isHungry};
  return Condition_Level >= 1 && Condition_Level <= 3 && broken[Condition_Level];
}

// Several flags can be set at once: a burnt dish comes before a thrown one, and that before a lost
// customer, whatever Condition_Level says.
int LevelState::LoseType() { return isItemFire ? 2 : isItemRecebin ? 3 : isHungry ? 4 : 0; }

void LevelState::ResetDataGameplay() {
  isHungry = isItemFire = isItemRecebin = false;
  Current_Coins = Current_Dishes = Current_Likes = ScorePlus = 0;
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
  // The flag is found by its built name, so 26 reaches isUseBoost26; it stays set until
  // ResetAddScoreBoost, and repeated calls count nothing.
  bool& used = GameSetting::Member<bool>(Cat("isUseBoost", booster));
  if (used) return;
  used = true;
  ++numUseBoost;
  GameSetting::CheckNumUseBoost();
}
