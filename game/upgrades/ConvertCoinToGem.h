#pragma once
// Offers to pay with all coins that the player has, and with gems for those that are missing; or coins for a
// video, a few times a day.
#include <vector>

#include "engine/controls/Button.h"
#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

class ConvertCoinToGem : public PopupBase {
 public:
  static inline Ref<ConvertCoinToGem> Instance;
  enum Purpose { ForUpgrade = 1, ForSpin = 3 };

  Ref<Image> imgBlack, imgCoins;
  Ref<Text> txtCoin, txtGem, txtCoinReward;
  Ref<Button> btnUpgrade, btnWatchAds;
  int CoinShowConvert = 0;       // the price in coins,
  int currentCoin = 0, Gem = 0;  // and what is asked in its place
  FIELDS(ConvertCoinToGem, imgBlack, imgCoins, txtCoin, txtGem, txtCoinReward, btnUpgrade, btnWatchAds,
         CoinShowConvert, currentCoin, Gem, OnUpgrade, OnDoSpin, WatchAds, OnHide)

  void OnConvert(int totalCoin, int id);  // `id` is a Purpose
  void OnUpgrade();
  void OnDoSpin();
  void WatchAds();
  void OnHide();
  // Makes way for the advert that starts by itself: 1 for the missing coins, 2 for those of its table.
  Sequence WaitSetIDAdsInter(int ID);

  NamePopups GetNamePopup() const override { return NamePopups::ConvertCoinToGem; }
  void Hide() override;
  void OnEnabled() override;

 private:
  std::vector<Reward> RewardsAds;  // as the video's button promises them

  void CheckShowConvertAds();
  bool HasGems() const;  // if not, the shop opens
  Sequence RewardAds();
};
