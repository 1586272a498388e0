#pragma once
// An offer whose advert starts by itself after a countdown, unless the player says no. It comes while its
// switch is on and its day's count lasts (the table "AdsIntertitialReward"), never beside another one.
#include <optional>

#include "engine/controls/Button.h"
#include "engine/device/Advert.h"
#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

class RewardedInterstitialAds : public PopupBase {
 public:
  static inline Ref<RewardedInterstitialAds> Instance;

  int ID = -1;  // 1 to 7, see the table of offers
  int ValueReward = 0;
  std::string adUnitId;
  int time = 6;  // seconds until the advert
  Ref<Text> txtContent, txtCountTime, txtHeader;
  Ref<Button> btnNoThanks;
  Ref<Image> imgIconreward;
  std::vector<std::string> lstIcons;  // coins, gems
  Ref<Object> imgBlack;
  FIELDS(RewardedInterstitialAds, ID, ValueReward, adUnitId, time, txtContent, txtCountTime, txtHeader,
         btnNoThanks, imgIconreward, lstIcons, imgBlack, SetID, SetValueReward)

  // For what an upgrade still needs. False when there is none now.
  static bool OfferForUpgrade(int coins, int gems);
  // When an advert between levels is due: this stands in for it, before the way back to the map.
  static bool OfferAfterLevel(bool won);

  void SetID(int id) { ID = id; }
  void SetValueReward(int value) { ValueReward = value; }
  void SetValueShow(int value) { ValueReward = value; }
  void ClickSkip();

  NamePopups GetNamePopup() const override { return NamePopups::RewardedInterstitialAds; }
  int GetPriority() const override { return 1; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override { Run(ShowTexts()); }
  void OnStarted() override;
  void OnDisabled() override;

 private:
  std::optional<Advert> rewardedInterstitialAd;
  std::vector<Reward> RewardsAds;  // for the reward box, when it closes
  bool muted_ = false;
  static inline bool wasRefused_ = false;  // the last one for an upgrade

  Sequence ShowTexts();
  Sequence CountDown();
  Sequence Dismissed(bool earned);
  void Pay();
  void Fail();
};

// Takes its place when there is no advert.
class RewaredInterAdsError : public PopupBase {
 public:
  Ref<Button> btnClose, btnOk;
  Ref<Object> imgBlack;
  FIELDS(RewaredInterAdsError, btnClose, btnOk, imgBlack)

  NamePopups GetNamePopup() const override { return NamePopups::RewaredInterAdsError; }
  void Hide() override;
  void OnCreated() override;
};

// On the popup after a lost level: leads to the offer of a life, as often in a day as the table says.
class FreeRetryButton : public Component {
 public:
  Ref<Object> button;
  FIELDS(FreeRetryButton, button)
  void OnEnabled() override;
};
