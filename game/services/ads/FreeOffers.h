#pragma once
// Coins, gems or a life for a video, so many times a day.
#include "engine/controls/Button.h"
#include "game/services/ads/VideoOffer.h"

// Refuses nothing: its button on the top bar is there only while a video is due.
class FreeCoins : public VideoOffer {
 public:
  static inline Ref<FreeCoins> instance;

  Ref<Button> btnWatchAds, btnClose;
  Ref<Text> txtReward, txtContent, txtFree;
  Ref<Image> imgCoin;
  FIELDS(FreeCoins, btnWatchAds, btnClose, txtReward, txtContent, txtFree, imgCoin)

  void WatchAds();
  void OnclickBtnClose();

  NamePopups GetNamePopup() const override { return NamePopups::FreeCoins; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::vector<Reward> RewardsAds;

  void SetEventButton();
  void RewardAds();
};

// Follows the shop when the player leaves it.
class IAPAds : public VideoOffer {
 public:
  static inline Ref<IAPAds> Instance;

  Ref<Object> imgBG, ButtonAds, MainPopup;
  Ref<Text> gemNum, txtContent;
  FIELDS(IAPAds, imgBG, ButtonAds, MainPopup, gemNum, txtContent, showVideo, ClickBtnCose)

  void showVideo();
  void ClickBtnCose();

  NamePopups GetNamePopup() const override { return NamePopups::PopupIAPAds; }
  void Hide() override { Run(AnimHidePopup()); }
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  std::vector<Reward> RewardAds;

  void ShowReward();
  void HidenComplete();
  Sequence AnimHidePopup();
};

// Also sells one for gems.
class PopupHeart : public VideoOffer {
 public:
  static inline Ref<PopupHeart> Instance;

  Ref<Button> btnClose, btnWatchAds, btnBuy, btnOk;
  Ref<Text> txtPriceHeart, txtCommentHeart;
  FIELDS(PopupHeart, btnClose, btnWatchAds, btnBuy, btnOk, txtPriceHeart, txtCommentHeart)

  PopupHeart() { Priority = 10; }
  void UpdateUI();
  void BuyHeart();
  void WatchAds();
  void OnclickBtnClose();

  NamePopups GetNamePopup() const override { return NamePopups::Heart; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::vector<Reward> RewardsAds;

  void SetEventButton();
  void RewardAds();
};
