#pragma once
// What every popup is: a name, a rank among the popups of the map, and three steps. Show activates it; Hide
// deactivates, destroys and announces it. Deactivating its object alone only hides it.
#include <functional>

#include "engine/draw/Image.h"

ENUM(NamePopups, Setting, Language, WatchVideo, Heart, OpenDecoInfo, MiniTopbar, Upgrade, NameUser, Fashion,
     UIWarningHandle, ConvertCoinToGem, UIAchievement, LimitedOffer, HelperPack, WelcomePack,
     SuperWelcomePack, GroupRewardIAP, UIGiftCodeHandle, RewardFB, loadingOut, DailyBonus_IAPShopSmall,
     SpinWheel, CustomerAds, FindKey, UnlockLevel, UICupcakePupup, WorldMap, Tutkey, IAPStarterKit,
     UnlockNewWorld, DeletePrefs, Tutcard, UIPopupLoginFB, MyFriends, UIMailbox, UISocial, UIProfile,
     AchievementNotice, ParentAchieItems, ShopController, ParentEffect, ProcessLoading, MissionComplete,
     MoreTicket, Mission, DecoPanel, PiggyBankManage, EventPage, EventLeaderboard, EventRewardPopup,
     EventReviewReward, EventLevelPlay, PopupTutPiggy, EventIntro, PopupIAPAds, ShopAI, EventTutContent,
     NewRestaurant, UINoInternetEvent, DailyBonus, PopupTutBonusLevel, TutorialReplayPopup, RewardIAP2020,
     BoxReward2020, UiPurchaseFail, LevelScreen, FullStar, Nojob, MegaPack, DailyTask, Help, LoadingBlack,
     FreeCoins, MissionNew, SelectOption, ReviewRewardMSB, PopupError, PopupUnlockSocial, Backpack,
     CongratDecorate, ComingSoon, MysteryGift, RewardedInterstitialAds, RewaredInterAdsError,
     FirstPurchaseController, DownLoadBundleMap, ExchanceCoinShop, ErrorChance, DownLoadBundleDecorate,
     ChooseDecorate, DownloadBundleRestaurant, NoticeErrorChooseData, WhatNew, WelcomeBack, SeasonPassControl,
     RewardPopupSSP, BoxRewardSSP, DontGiveUp, ChangeProfile, MerryChristMas)

class PopupBase : public Component {
 public:
  NamePopups Namepopup = NamePopups::Setting;
  int Priority = 0;
  // What follows when the player closes it: the pause, a level's board, an offer. Whoever opens it tells;
  // without it the player is back at what lies beneath.
  std::function<void()> afterwards;
  FIELDS(PopupBase, Namepopup, Priority, Show, Hide, DestroyPopup)

  virtual NamePopups GetNamePopup() const { return Namepopup; }
  virtual int GetPriority() const { return std::max(Priority, 0); }
  virtual void Show();
  virtual void Hide();
  virtual void DestroyPopup();  // once it is hidden

 protected:
  bool GoBack();  // does what follows, once. False when nothing does
};

// A popup whose board pops in before a dark that fades in, also while the game is paused.
class UIPopup : public PopupBase {
 public:
  Ref<Image> imgBlack;
  Ref<Object> BG;
  FIELDS(UIPopup, imgBlack, BG, HidePopup)

  virtual void ShowPopup(std::function<void()> callBack = {});  // called when the board has arrived
  virtual void HidePopup();                                     // ends in Hide
  void OnCreated() override;
  void OnEnabled() override { BG->scale = {}; }  // until ShowPopup
};
