#pragma once
// Drives the map: what happens on entry, how popups are opened (UIMapPopups.cpp) and how the player moves
// between the worlds (UIMapWorlds.cpp). What opens by itself stands in MapTurns.cpp.
#include <set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Rewards.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/ui/popups/PopupBase.h"

class UIMapHandle : public Component {
 public:
  static inline Ref<UIMapHandle> Instance;

  Ref<Object> noInternet;  // the template of a notice
  Ref<Object> canvas, CameraSceneMap;
  Ref<Object> ObjectTut;                       // carries the tutorials
  Ref<Object> objButtonLevel;                  // the template of a level that drops onto the path
  std::vector<Ref<PopupBase>> LstpopupInited;  // that came with the scene, by rank
  bool refestLstPopup = false;                 // that list is whole
  std::set<TypeMoreTutorial> begunLessons;     // by themselves, on this visit
  FIELDS(UIMapHandle, noInternet, canvas, CameraSceneMap, ObjectTut, objButtonLevel, LstpopupInited,
         refestLstPopup, ReshowLevelSceen, LoadingMap, OnShowWorldMap, OnShowPopupWorldMap, OnShowUnlockWorld,
         OnShowPreviousWorld, ShowPopupFB, OpenRewardFB, OnShowHelperPack, OnShowStarterPack,
         OnShowSpecialOffer, onShowCustomerAds, OnShowFindKey, OnShowPopupUnlock, OnShowShop,
         OnShowUpgradeRes, OnShowUpgrade, ShowNoInterNetEvent, OnInitUINoInternet, OnShowAds)

  void ReLoadCanvas();                                 // another scene has come to the front
  void ReplaceCameraAndCanvas(const Payload& target);  // (true, 1 or 2): enters that decoration scene

  void ReshowLevelSceen();  // the level whose popup was shown last

  // Popups.
  void ShowPopupFB();
  void OpenRewardFB();
  void OnShowHelperPack();
  void OnShowStarterPack();
  void OnShowSpecialOffer();
  void onShowCustomerAds();
  void OnShowFindKey();
  void OnShowPopupUnlock();
  static void ShowPopupDeletePrefs();  // the tester's popup, beside which it is defined
  static void ShowPopupUnlock() { ShowPopupDeletePrefs(); }
  void OnShowShop(int tabIAP, bool isUpgrade, bool offEF);
  void OnShowUpgradeRes(int restaurant);  // 1 to 9
  void OnShowUpgrade();
  void ShowNoInterNetEvent();
  void OnInitUINoInternet(bool isFPE);  // `isFPE`: for the offer of the first purchase

  // Worlds.
  void LoadingMap(int IDMap);  // makes a world the current one
  void OnShowWorldMap();
  void OnShowPopupWorldMap();
  void OnShowUnlockWorld();
  void OnShowPreviousWorld();
  void SetPosMap();  // keeps in mind how far the map was scrolled
  void SetProcessRes(int worldMap);

  // A gate has been opened: its levels drop onto the path.
  void EffectUnlock(int idLevel) { drop_ = Run(AddCoinGemSetKey()); }
  bool DropsLevels() const { return bool(drop_); }

  // The video button, see game/services/ads/MapVideos.cpp.
  void CheckTimeWatchAds();
  void ShowNumAds();
  void deactive_btn_video();  // for some seconds
  void OnShowAds();           // an interstitial

  // Days and achievements, see game/rewards/MapChecks.cpp.
  void SetTimeWelcomeback();  // the player is here, unless a present is due for a long absence
  static bool IsWelcomeBackDue();
  static void CreateBoxWCB();  // gives and shows it
  void CheckTimeDailyTask();
  void AwaitDays();  // those that begin while the map is open
  void BeginDay();
  void ResetDataDaily();
  void CheckRandomDaily();
  void OnCheckTimePlay();
  void CheckDataAchie();  // the badge, and whether there is a tier to announce
  void CheckEvent();      // asks the server for this week's food festival

  // Mail, see game/social/mail/MailManage.cpp. Both fetch GameSetting::datas.
  void CheckEmail();   // for the badge
  void GetListMail();  // for the mailbox and the team's inbox
  static void ShowNumMail(int num);
  static void SetNotiInbox(bool isActive);  // friends wait for an answer

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;

 private:
  DateTime newDate;  // when there are videos again
  Running _countTimewaitAds;
  Running drop_;
  Sequence CountDownTimeWatch();
  Sequence acive_btn_video(float time);

  void SetData();
  void RefrestListPopupInited();

  void ShowBackpack();
  void ShowSpinWheel();
  void OnShowUISocial();
  void OnShowUIMailbox();
  void OnShowStarterKit();
  void ClickConnectFB();
  void ShowPopupFriends();
  void LoadingResortMap(const Payload& target);
  void ReShowMission();

  Sequence AddCoinGemSetKey();
  Sequence DelayEffect();
  void NewEffectUnlock(int index);
};
