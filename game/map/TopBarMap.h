#pragma once
// The map's counters of coins, gems and lives.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class TopBarMap : public Component {
 public:
  static inline Ref<TopBarMap> Instance;

  bool Showing = false;  // on the screen
  Ref<Object> imgHeart, imgCoins, imgGems;

  void updateCoinGem() { NotBuilt(); }
  void UpdateCoinsGemEffect() { NotBuilt(); }
  void BuyBossterOnLevel() { NotBuilt(); }  // opens the shop where it has boosters
  void SetCurrentCoinGemBoost(int numCoin, int numGem, int numHeart, int numCard) { NotBuilt(); }
};
