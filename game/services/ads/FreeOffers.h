#pragma once
// Coins, gems or a life for a video, so many times a day.
#include "engine/controls/Button.h"
#include "game/core/Stamp.h"
#include "game/services/ads/VideoOffer.h"

// An offer whose videos are counted by the day, with a wait after each.
class RationedOffer : public VideoOffer {
 public:
  Ref<Button> btnWatchAds, btnClose;
  FIELDS(RationedOffer, btnWatchAds, btnClose)

  virtual void WatchAds() = 0;
  virtual void OnclickBtnClose();

 protected:
  std::vector<Reward> RewardsAds;

  void SetEventButton();
  static void CountVideo(const char* countKey, const Stamp& last);
};

// Refuses nothing: its button on the top bar is there only while a video is due.
class FreeCoins : public RationedOffer {
 public:
  static inline Ref<FreeCoins> instance;

  Ref<Text> txtReward, txtContent, txtFree;
  Ref<Image> imgCoin;
  FIELDS(FreeCoins, txtReward, txtContent, txtFree, imgCoin)

  void WatchAds() override;
  void OnclickBtnClose() override;

  NamePopups GetNamePopup() const override { return NamePopups::FreeCoins; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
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

 private:
  std::vector<Reward> RewardAds;

  void ShowReward();
  void HidenComplete();
  Sequence AnimHidePopup();
};

// Also sells one for gems.
class PopupHeart : public RationedOffer {
 public:
  static inline Ref<PopupHeart> Instance;

  Ref<Button> btnBuy, btnOk;
  Ref<Text> txtPriceHeart, txtCommentHeart;
  FIELDS(PopupHeart, btnBuy, btnOk, txtPriceHeart, txtCommentHeart)

  PopupHeart() { Priority = 10; }
  void UpdateUI();
  void BuyHeart();
  void WatchAds() override;

  NamePopups GetNamePopup() const override { return NamePopups::Heart; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void RewardAds();
};
