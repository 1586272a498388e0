#pragma once
// Opens popups. Each scene has one; whoever wants a popup asks UIController::Instance. Popups are templates;
// they belong to features that this file does not know, so it reaches them by name, as scenes do.
#include "game/core/RunState.h"
#include "game/ui/popups/PopupBase.h"

// The popups that need nothing to be told: operation, template, and whether there can be several of them.
//   Many        a new one each time, over those that are open
//   One(Type)   nothing happens while there is one with this component
//   Same(Type)  the one that there is shows again
#define POPUPS(OPEN)                                                              \
  OPEN(InitUINoInternetEvent, "Prefabs/UINoInternetEvent", Many)                  \
  OPEN(InitThankUpdateVersion, "Prefabs/ThankUpdate", Many)                       \
  OPEN(InitUpdateAvailable, "Prefabs/UpdateAvailable", Many)                      \
  OPEN(InitNoInternetMap, "Prefab/UINoInternetMap", Many)                         \
  OPEN(InitPopupTutPiggy, "Prefab/PiggyBank/PopupTutPiggy", Many)                 \
  OPEN(InitHelperPack, "Prefabs/HelperPack", Many)                                \
  OPEN(InitSetting, "Prefabs/Setting", Many)                                      \
  OPEN(InitLanguage, "Prefabs/Language", Many)                                    \
  OPEN(InitWatchVideo, "Prefabs/PopupRewardVideo", Many)                          \
  OPEN(InitFoodFestNotice, "Prefab/FoodFestNotice", Many)                         \
  OPEN(InitPopupHeart, "Prefabs/PopupHeart", Many)                                \
  OPEN(InitPopupDecoInfo, "Prefabs/Deco", Many)                                   \
  OPEN(InitPopupTournament, "Prefab/FoodTournament", Many)                        \
  OPEN(InitPopupLeaderBroad, "Prefab/EventLeaderBoard", One(EventLeaderboard))    \
  OPEN(InitPopupWaitUpDateLeaderBroad, "Prefab/PopupWaitUpdateLeaderBoard", Many) \
  OPEN(InitPopupNoInternetEvents, "Prefab/UINoInternetEvents", Many)              \
  OPEN(InitPopupTutEvent, "Prefab/EventTutContent", Many)                         \
  OPEN(InitPopupUIAchievements, "Prefabs/UIAchievements", Many)                   \
  OPEN(InitPopupLimitedOffer, "Prefabs/LimitedOffer", Many)                       \
  OPEN(InitSuperWelcomePack, "Prefabs/SuperWelcomePack", Many)                    \
  OPEN(InitWelcomeBack, "Prefabs/WelcomeBack", Many)                              \
  OPEN(InitPopupRewardFB, "Prefabs/RewardFB", Many)                               \
  OPEN(InitPopupFullStar, "Prefabs/FullStar", Many)                               \
  OPEN(InitPopupSpinWheel, "Prefabs/SpinWheel", Many)                             \
  OPEN(InitPopupCustomerAds, "Prefabs/CustomerAds", Many)                         \
  OPEN(InitPopupFindKey, "Prefabs/FindKey", Many)                                 \
  OPEN(InitPopupUnlockLevel, "Prefabs/UnlockLevel", Many)                         \
  OPEN(InitPopupWorldMap, "Prefabs/WorldMap", Many)                               \
  OPEN(InitPopupTutKey, "Prefabs/PopupTutKey", Many)                              \
  OPEN(InitPopupStarter_Kits, "Prefabs/Starter_Kits", Many)                       \
  OPEN(InitPopupUnlockNewWorld, "Prefabs/UnlockNewWorld", Many)                   \
  OPEN(InitPopupUnlockTest, "Prefabs/UnlockTest", Many)                           \
  OPEN(InitPopupTutCard, "Prefabs/PopupTutCard", Many)                            \
  OPEN(InitPopupFaceBook, "Prefabs/PopupFaceBook", Many)                          \
  OPEN(InitUIMailbox, "Prefabs/UIMailbox", Many)                                  \
  OPEN(InitPopupUISocial, "Prefabs/UISocial", Many)                               \
  OPEN(InitMyFriends, "Prefabs/MyFriends", Many)                                  \
  OPEN(InitNotiAchievement, "Prefabs/achievement", Many)                          \
  OPEN(InitPopupMissionComplete, "Prefabs/MissionComplete", Many)                 \
  OPEN(InitMoreTicket, "Prefabs/MoreTicket", Many)                                \
  OPEN(InitWelcomePack, "Prefabs/WelcomePack", Many)                              \
  OPEN(InitNewRestaurant, "Prefabs/NewRestaurant", Many)                          \
  OPEN(InitUIProfile, "Prefabs/UIProfile", Many)                                  \
  OPEN(InitNamePopup, "Prefabs/NamePopup", Many)                                  \
  OPEN(InitIAPAds, "Prefabs/IAPAds", Many)                                        \
  OPEN(InitDailyBonus, "Prefabs/DailyBonus", One(DailyBonusController))           \
  OPEN(InitPopupTutBonusLevel, "Prefabs/PopupTutBonusLevel", Many)                \
  OPEN(InitTutorialReplayPopup, "Prefabs/TutorialReplayPopup", Many)              \
  OPEN(InitRewardIAP2020Popup, "Prefabs/RewardIAP2020Popup", Many)                \
  OPEN(InitBoxReward, "Prefabs/BoxReward", Many)                                  \
  OPEN(InitFoodTournamentReward, "Prefabs/FoodTournamentReward", Many)            \
  OPEN(InitUiPurchaseFail, "Prefabs/UiPurchaseFail", Many)                        \
  OPEN(InitDailyTask, "Prefabs/DailyTask", Many)                                  \
  OPEN(InitPopupHelp, "Prefabs/Help", Many)                                       \
  OPEN(InitFreeCoins, "Prefabs/FreeCoins", Many)                                  \
  OPEN(InitMissionNew, "Prefabs/MissionNew", Many)                                \
  OPEN(InitSelectOptionController, "Prefabs/SelectOptionController", Many)        \
  OPEN(InitPopupError, "Prefabs/PopupError", Many)                                \
  OPEN(InitPopupUnlockSocial, "Prefabs/PopupUnlockSocial", Many)                  \
  OPEN(InitBackpack, "Prefabs/Backpack", Many)                                    \
  OPEN(InitPiggyBank, "Prefab/PiggyBank/PiggyPopup", Many)                        \
  OPEN(InitCongratDecorate, "Prefabs/CongratDecorate", Many)                      \
  OPEN(InitComingSoon, "Prefabs/ComingSoon", Many)                                \
  OPEN(InitMysteryGift, "Prefabs/MysteryGift", Many)                              \
  OPEN(InitRewardedInterstitialAds, "Prefabs/RewardedInterstitialAds", Many)      \
  OPEN(InitRewardedInterError, "Prefabs/RewardedInterError", Many)                \
  OPEN(InitFirstPurchaseEvent, "Prefabs/FirstPurchaseEvent", Many)                \
  OPEN(InitDownloadBundle, "Prefabs/DownloadBundle", Many)                        \
  OPEN(InitExchangeCoinShop, "Prefabs/ExchangeCoinShop", Many)                    \
  OPEN(InitErrorChanceCoin, "Prefabs/ErrorChanceCoin", Many)                      \
  OPEN(InitChooseDecorate, "Prefabs/ChooseDecorate", Many)                        \
  OPEN(InitDownloadBundleRest, "Prefabs/DownloadBundleRest", Many)                \
  OPEN(InitNoticeErrorChooseData, "Prefabs/NoticeErrorChooseData", Many)          \
  OPEN(InitSaveUnreadable, "Prefabs/SaveUnreadable", Many)                        \
  OPEN(InitWhatNew, "Prefabs/WhatNew", Many)                                      \
  OPEN(InitThankUpdate, "Prefabs/PopupThanks", Many)                              \
  OPEN(InitNewLandMark, "Prefabs/NewLandmark", Many)                              \
  OPEN(InitRewardSSP, "Prefabs/RewardPopupSSP", Many)                             \
  OPEN(InitBoxRewardSSP, "Prefabs/BoxRewardSSP", Many)                            \
  OPEN(InitSSP, "Prefabs/SeasonPass", Same(SeasonPassControl))                    \
  OPEN(InitDontGiveUp, "Prefabs/DontGiveUp", Many)                                \
  OPEN(InitDontGiveUpFF, "Prefabs/DontGiveUpFF", Many)                            \
  OPEN(InitChangeProfile, "Prefabs/ChangeProfile", Many)                          \
  OPEN(INITGoal, "Prefabs/Goal", Many)                                            \
  OPEN(InitFoodFest, "Prefabs/FoodFest", Same(FoodFestController))                \
  OPEN(InitFeaturePack, "Prefab/IAPPopup/FeaturePack", Many)                      \
  OPEN(InitNoAdsIAP, "Prefab/IAPPopup/NoAdsPopup", Many)

struct LevelChoice;

class UIController : public Component {
 public:
  static inline Ref<UIController> Instance;  // of the scene in front

  Ref<Object> _parent;  // the layer in which popups open
  ::STATUSGAME _statusGame = STATUSGAME::SceneDownload;
  Ref<Object> _objLevelScreen;  // the popup before a level: always there, and shown again
  Ref<Object> _loadingMap;      // covers the way to another map
  bool isLoadMapDone = false;   // set while the map's bundle is fetched again

#define DECLARE(Operation, path, several) void Operation();
  POPUPS(DECLARE)
#undef DECLARE

  void InitMiniTopbar(bool showCoin, bool showGem, bool showBoost, bool showHeart);

  // Those that are told something, or placed somewhere. Their features define them, each in the file of its
  // popup: game/shop/OpenShop.cpp,
  void InitShopAI(int gems);                                   // that the player lacks
  void InitPopupShop(int tabIAP, bool isUpgrade, bool offEF);  // `offEF` keeps the entrance of its gem tab
  // game/upgrades: ConvertCoinToGem.cpp and PopupUpgrade.cpp,
  void InitPopupConvertCoinToGem(int totalCoin, int id);
  void InitPopupUpgrade(int restaurant);  // nothing happens when it has none, or while there is one
  void OnShowUpgrade();                   // of the restaurant that is played
  // game/decoration/ReviewRewardMSB.cpp, at world positions,
  void InitReviewReward(Vec2 Pos);
  void InitReviewRewardFoodFest(Vec2 Pos);
  void InitReviewRewardEvent(Vec2 Pos, int RewardCount);
  // game/map: hub/UIWarningHandle.cpp, path/UIRestaurantInfo.cpp and path/KeyPopups.cpp,
  void InitPopupWarning(int idType, Object& objPopup, std::string_view content, Vec2 endPos, float timeHide);
  void InitPopupInfoRes(int id);   // of a restaurant
  void InitPopupNojob(int level);  // of the current world
  // game/levelflow/LevelScreen.cpp and game/app/LoadingController.cpp.
  void InitLevelScreen(const LevelChoice& level);
  void LoadingMap(int idScene);

  // Whether one of these popups shows, by their components. Their declarations are enough.
  template <class... Popup>
  static bool IsOpen() {
    return (... || IsOpen(typeInfo<Popup>));
  }

  template <class Visitor>
  static void VisitFields(Visitor&& visit) {
#define VISIT(name, ...) visit(#name, &UIController::name);
    POPUPS(VISIT)
    VISIT_FIELDS(UIController, _parent, _statusGame, _objLevelScreen, _loadingMap, isLoadMapDone,
                 InitMiniTopbar, InitShopAI, InitPopupConvertCoinToGem, InitPopupShop, InitReviewReward,
                 InitReviewRewardFoodFest, InitReviewRewardEvent, InitPopupInfoRes, InitPopupNojob,
                 InitPopupUpgrade, LoadingMap, OnShowUpgrade)
#undef VISIT
  }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  static bool IsOpen(const TypeInfo& popup);
  // `tell` comes before the popup's own moments, when its template is not active.
  Object& Open(std::string_view path, Object* parent = nullptr,
               const std::function<void(Object&)>& tell = {});
};
