#pragma once
// The buttons around a map and around a decorated place. They slide away while a popup is open. Which of them
// are there and what time is left for their features is in ButtonMapTimers.cpp.
#include <vector>

#include "engine/base/Log.h"
#include "engine/controls/Button.h"
#include "engine/time/Uptime.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/rewards/Counters.h"

class ButtonMap : public Component, Counters {
 public:
  static inline Ref<ButtonMap> Instance;

  Ref<Button> btnMap, btnMail, btnShop, btnSetting, btnMenu, btnSpin, btnAchievement, btnBackpack, btnSocial,
      btnBackMap, btnMission, btnSSP, btnFoodFest, btnWatchAds, btnStarterKit, btnResort, btnEvent,
      btnDailyTask, btnFPE, btnExChange, btnPiggyBank;
  Ref<Object> Group;      // what the menu button opens,
  Ref<Object> groupMenu;  // and that button with what belongs to it
  // Groups of buttons and icons; each is shown and hidden as a whole.
  Ref<Object> iconFoodFest, GroupFPE, GroupSTK, GroupEX, GroupSSP, objWatchAds, viewPos, rangeEffectbtnShop;
  Ref<TextStyle> txtTimeEvent, txtTimeExChange, txtTimeSSP, txtTimePiggy, txtGemPiggy, txtNumMail;
  Ref<Text> txtTimeFoodfest, txtGemAdsButton, textSpine;
  // Badges.
  Ref<Object> objectNummail, objNoticeDailyTask, obNoticeSpin, objNoticeDeco, imgNoticebtnMenu,
      imgNoticeAchie, NoticeFF, imgLoggined, imgIconNoticeSSP;
  Ref<Object> imgIconStarterKit, imgIconFPE, imgBonusFPE;  // they wobble now and then
  // What leaves to the left, to the right and downwards when a popup opens.
  std::vector<Ref<Object>> groupbtnShowLeftToRight, GroupbtnShowRightToLeft, groupbtnShowDownToUp;
  Ref<Object> lstbtnLeft, lstbtnRight;  // the columns at the sides
  bool ShowLeaderBoard = false;
  bool Showing = false;                                  // they are in their places
  bool clickMenu = false;                                // the menu is open
  bool isClick = false;                                  // a tap is being answered, others wait
  bool isclickDecorate = false, isClickBackmap = false;  // each leads away, once
  FIELDS(ButtonMap, btnMap, btnMail, btnShop, btnSetting, btnMenu, btnSpin, btnAchievement, btnBackpack,
         btnSocial, btnBackMap, btnMission, btnSSP, btnFoodFest, btnWatchAds, btnStarterKit, btnResort,
         btnEvent, btnDailyTask, btnFPE, btnExChange, btnPiggyBank, Group, groupMenu, iconFoodFest, GroupFPE,
         GroupSTK, GroupEX, GroupSSP, objWatchAds, viewPos, rangeEffectbtnShop, txtTimeEvent, txtTimeExChange,
         txtTimeSSP, txtTimePiggy, txtGemPiggy, txtNumMail, txtTimeFoodfest, txtGemAdsButton, textSpine,
         objectNummail, objNoticeDailyTask, obNoticeSpin, objNoticeDeco, imgNoticebtnMenu, imgNoticeAchie,
         NoticeFF, imgLoggined, imgIconNoticeSSP, groupbtnShowLeftToRight, GroupbtnShowRightToLeft,
         groupbtnShowDownToUp, lstbtnLeft, lstbtnRight, ShowLeaderBoard, Showing, clickMenu, isClick,
         ClickBtnLogin, ClickBtnResort, ShowChooseDecorate, BackMap, ClickbtnMission, ClickExChange,
         clickBtnSocial, ShowLstBtn, imgIconStarterKit, imgIconFPE, imgBonusFPE, ClickClaimDaylyBonus)

  // Taps.
  void ClickBtnMail();
  void ClickBtnLogin();
  void ClickBtnShop();
  void ClickBtnSpin();
  void ClickExChange();
  void clickBtnSocial();
  void ClickBtnStarterKit();
  void ClickBtnDailyTask();
  void ClickBtnFPE();
  void ClickClaimDaylyBonus();  // for the page DailyBonus, beside which it is defined
  void ClickBtnResort();
  void ShowChooseDecorate();
  void clickbtnSSP();
  void ClickbtnMission();
  void ClickBtnPiggyBank();
  void BackMap();
  void AutoShowMission(float delay);
  void ClickButtonEvent();
  void OnClickFoodFest();

  // Gems for a video, see game/services/ads/GemVideo.cpp.
  bool isClickShowAds = false;  // the video has paid, the gems are about to come
  void ShowVideoAds();
  static bool CheckActiveBtnAds();  // false on the day of the count; a later one sets it back
  void SetActiveButtonAds();
  void OfferGemVideo();  // shows the button, when there is one left and room for it
  Sequence DelayRewardAds();
  void ProcessRewardADSMap();

  // The menu, and the column on the left.
  void ShowLstBtn();
  void hideLstBtnLeft();
  void showLstBtnLeft();

  // Which buttons are there.
  void SetActiveButtons();
  void SetActivebtnFoodFest();
  void SetActiveButtonEvent();
  void SetActivebtnSSP();
  void SetActiveBtnExchange();
  void ChangeStateBtn();  // of the first purchase
  void SetActiveBubleFree(bool) {}

  // Badges.
  void CheckShowNoticeDailyTask();
  void SetActiveNoticeSpin();
  void SetActiveNoticeDeco();
  void SetNumAchievement(bool show);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Object* CounterOf(REWARD_TYPE type) override;  // the menu, which holds the backpack
  struct Place {
    Ref<Object> object;
    Vec2 rest, away;
  };
  std::vector<Place> places_;  // of all that slides, as they were at first
  Vec2 leftColumn_;

  void Bind();
  void ClickButton();
  void SetMenu(bool open);  // at once
  void ShowAuto() { SetMenu(true); }
  void HideLstBtn() { SetMenu(false); }
  void ShowNavi();
  void HideNavi();
  void ChangeShowbtn(const Payload& decoration);
  void ChangeActiveImgNoticeLoggined(const Payload& shown);
  void ChangeTextNummail(const Payload& text);
  void ChangeActiveObjectNummail(const Payload& shown);

  void Repeat(const char* name, float interval, std::function<void()> step);  // in place of the one that runs
  TurnedClock clock_;
  void CountTime();
  void OpenNoticFoodFest();
  void CountTimeEvent();
  void CountTimeSSP();
  void CountDownTimeSSP();

  // In ButtonMapBadges.cpp.
  void StartPulses();
  void SetActiveNoticebtnMenu();
  void AnimStarterKit();
  void AnimBtnFPE();
  void AnimBonusFPE();

  // In game/shop/PiggyBankManage.cpp.
  Running piggyClock_;
  void SetDataPiggyBank();
  Sequence UpdateTimePiggy();
  void ShowGemPiggy();
  void UpdateTextGemPiggy(const Payload& gems);
};
