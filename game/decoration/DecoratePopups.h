#pragma once
// The small popups of a decorated place.
#include "engine/controls/Button.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/ItemRewardPopup.h"

// Everything is built.
class CongratDecorate : public PopupBase {
 public:
  static inline Ref<CongratDecorate> Instance;

  Ref<Button> btnClose;
  Ref<Object> imgBlack;
  Ref<Image> imgPlace;
  FIELDS(CongratDecorate, btnClose, imgBlack, imgPlace, Sound)

  NamePopups GetNamePopup() const override { return NamePopups::CongratDecorate; }
  void Sound();
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override { Sound(); }
};

// The cards are too few: more come from levels, and now and then from a video.
class MoreTicket : public PopupBase {
 public:
  static inline Ref<MoreTicket> Instance;

  Ref<Object> BG, imgBlack;
  Ref<Text> txtTitle, txtContent, txtPlay;
  Ref<Button> btnPlay, btnClose, btnAds;
  Ref<ItemRewardIAP2020> rewardTemplate, rewardClone;
  bool isClickBackmap = false;
  FIELDS(MoreTicket, BG, imgBlack, txtTitle, txtContent, txtPlay, btnPlay, btnClose, btnAds, rewardTemplate,
         rewardClone, isClickBackmap, CheckShowButtonAds, WatchAds, BackMap, OnClickCloseButton)

  NamePopups GetNamePopup() const override { return NamePopups::MoreTicket; }
  void CheckShowButtonAds();
  void WatchAds();
  void BackMap();
  void OnClickCloseButton();
  void OnCreated() override;

 private:
  Sequence DelayRewardAds();
  void RewardAds();
};
