#pragma once
// In some levels somebody has left a few coins on the counter, for a while. They go to the player's purse,
// which shows for a moment, and have nothing to do with the level's goal.
#include "game/level/CoinsEffect.h"

class FoundCoins : public Component {
 public:
  Ref<CoinsEffect> coins;
  Ref<Object> purse;
  Ref<Text> amount;  // in the purse
  FIELDS(FoundCoins, coins, purse, amount, Leave, ShowPurse)

  void Leave();  // puts them there
  void ShowPurse();

  void OnStarted() override;
  void OnFrame() override;

 private:
  float left_ = 0;  // seconds of play until they come or go; 0: neither
};
