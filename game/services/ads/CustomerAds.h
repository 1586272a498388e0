#pragma once
// A guest brings a present, drawn by chance, and hands it over for a video. The map lets one in each day.
#include "game/services/ads/VideoOffer.h"

class CustomerAds : public VideoOffer {
 public:
  static inline Ref<CustomerAds> Instance;

  Ref<Object> imgBG, BoxReward, GroupCoins, GroupGems, GropBoost;  // one of the groups shows
  Ref<Text> coinNum, gemNum, BoostNum, HeartIntinifi;
  Ref<Object> ButtonClaim, ButtonAds;
  Ref<Image> imgBoost, coin, gem;
  int Type = 9;            // the slot that was drawn: 0 coins, 10 gems, 1 to 8 boosters, 9 unlimited lives
  bool AutoClaim = false;  // it has been given
  FIELDS(CustomerAds, imgBG, BoxReward, GroupCoins, GroupGems, GropBoost, coinNum, gemNum, BoostNum,
         HeartIntinifi, ButtonClaim, ButtonAds, imgBoost, coin, gem, Type, AutoClaim, showVideo,
         ClaimBtnClick)

  static bool IsDue();  // no present was taken today
  static int DrawSlot();
  static Reward RewardOf(int slot);

  void showVideo();
  void ClaimBtnClick();  // without a video; its button is hidden

  NamePopups GetNamePopup() const override { return NamePopups::CustomerAds; }
  int GetPriority() const override { return 3; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  std::vector<Reward> RewardAds;

  bool Grant();  // once
  void ReHide();
};
