#pragma once
// Where the player is in this run of the game: world, restaurant, level, and what the map still has to show.
// Part of GameSetting.
#include <string>
#include <vector>

#include "engine/base/Values.h"
#include "game/core/Names.h"
#include "game/data/Property.h"

ENUM(STATUSGAME, SceneDownload, SceneMap, SceneGamePlay, SceneDecorate)

struct RunState {
  static inline ::STATUSGAME STATUSGAME = STATUSGAME::SceneDownload;  // the kind of the running scene
  static inline int IDWorldMap = 0;                                   // 1 has 90 levels, 2 has 130
  // The level that was begun last. Before one is, they tell where the player is. What shows a level or a
  // restaurant on the map asks its own LevelChoice, or the progress.
  static inline int IDRestaurant = 0;   // 1 to 8
  static inline int Num_Levels = 0;     // counted within its world
  static inline int Tier_Level = 0;     // of its tables: its stars so far + 1, at most 3; 4 for an extra job
  static inline int Num_LevelsTmp = 0;  // the map turns to this level when it is shown again
  static inline int IDResTracking = 0;  // the level's restaurant, for analytics
  static inline int NumLevel_Res = 0;
  static inline int maxLevelWorld = 0;  // what the map's key counter shows as all keys
  static inline bool isSceneIPAD = false, isIphoneX = false;
  static inline bool isPlayGame = false, isFirstTimeLoginGame = false, LoginGame = false, OpenGame = false;

  // The map.
  static inline bool SeclectMap = false;                  // entered by choosing a world
  static inline bool NAMES_8(ChooseRes);                  // the map scrolls to that restaurant
  static inline Vec2 PosGripSceneMap1, PosGripSceneMap2;  // how far each map was scrolled
  static inline int NumLastLevelShow = 0;
  static inline int idLevelEffectGroup = 0;  // a group of levels that still has to open with its effect
  static inline int ShowTagSelectLevel = 2;
  static inline int IDMapBeforeSpinWhell = 0;
  static inline bool isTapingLandmark = false;  // taps on the map wait for a landmark's reward
  static inline bool DoUnlockRes = false;

  // Keys and level groups, see LevelProgress.
  static inline int LevelStartGroup = 0, LevelEndGroup = 0, LevelStartGroupKey = 0, LevelEndGroupKey = 0;
  static inline int LevelFindKey = 1;  // where to look for the next key
  static inline std::vector<int> StatusAllRes{0, 1, 0, 0, 0, 0, 0, 0, 0, 0};  // 1: reached, by restaurant
  static inline std::vector<int> CountResWorld{0, 4, 3, 3, 3};                // restaurants by world

  // Testing devices.
  static inline bool isUnlockAll = false, isUserTest = false;
  static inline int levelUlockTestbutton = 0, StateTestButton = 0;

  // What is known of the player and the app.
  static inline std::string COUNTRY_NAME, IAP_Currency;
  static inline int ADS_COUNTRY = 0;
  static inline bool isLoadIAPDone = false;  // the store told its prices
  static inline bool isMinSizeCamera = true, USETEXTMESH = true, UseAvarFacebook = true;
  static inline int OpenLoginFb = 1, OpenNoel = 0;

  // Coming back to the map.
  static inline bool isAddKey = false, isAddCard = false;    // a win earns the level's key or card
  static inline bool isShowKey = false, isShowCard = false;  // the map shows how they are picked up
  static inline bool isEffectKeyCard = false, isEffect3star = false;
  static inline bool IsBonusLevel = false, isPlayLevelExtra = false, ReplayGame = false;
  static inline bool isCheck2Day = false;                           // the player's first three days
  static inline int _NumberWinAds = 0, _showRate = 0, _showSP = 0;  // counted up to the next offer
  static inline int NoAdsCount = 10;
  static inline bool showNoAds = false, isCanShowAdsInter = false;
  // An offer, an advert or news has come unasked since the last level began: no other does before the next.
  static inline bool wasInterrupted = false;

  // Offers and adverts on the map.
  static inline bool isWatchAdsMap = false, isCheckTimeAdsPause = false;
  static inline int typeRewardAds = 0;
  static inline bool isClickConnectFB = false, isClickShowPopupFB = false;
  static inline bool checkClaimMysteryGift = false, isShowEvent = false;
  static inline bool CollectPiggy = false, isAdsStaterPack = false;
  static inline int GemPiggy = 0, GemCollectPiggy = 0, HP_TypeBoost = 0, FeaturePack = 0;
  static inline int Current_Coins_Temp = 0, Current_Gems_Temp = 0;  // as the top bar showed them last
  static inline int PlayerCoins = 0, PlayerGems = 3;

  // Kept from run to run.
  static inline Preference<bool> isNewUser{"newUser_2"};
  static inline Preference<int> OpenFoodTournament{"OpenFoodTournament"};
  static inline Preference<int> WatchAds{"CountWatchAdsMap"};
  static inline Preference<int> WatchAds_BtnMap{"WatchAds_BtnMap"};
  static inline Preference<int> OpenPiggy{"OpenPiggy"};
  static inline Preference<int> LEVEL_UNLOCK_ADS_INTERTISAL{"Lv_UnlockAdsInter", 6};
  static inline Preference<int> LEVEL_UNLOCK_X2COIN_GAMEWIN{"Lv_UnlockAdsGamewin", 15};
  static inline Preference<int> Count_Ads{"Count_ads"};
  static inline Preference<int> Polycy_remote{"Polycy_remote"};

  FIELDS(RunState, STATUSGAME, IDWorldMap, IDRestaurant, Num_Levels, Tier_Level, Num_LevelsTmp, IDResTracking,
         NumLevel_Res, maxLevelWorld, isSceneIPAD, isIphoneX, isPlayGame, isFirstTimeLoginGame, LoginGame,
         OpenGame, SeclectMap, NAMES_8(ChooseRes), PosGripSceneMap1, PosGripSceneMap2, NumLastLevelShow,
         idLevelEffectGroup, ShowTagSelectLevel, IDMapBeforeSpinWhell, isTapingLandmark, DoUnlockRes,
         LevelStartGroup, LevelEndGroup, LevelStartGroupKey, LevelEndGroupKey, LevelFindKey, StatusAllRes,
         CountResWorld, isUnlockAll, isUserTest, levelUlockTestbutton, StateTestButton, COUNTRY_NAME,
         IAP_Currency, ADS_COUNTRY, isLoadIAPDone, isMinSizeCamera, USETEXTMESH, UseAvarFacebook, OpenLoginFb,
         OpenNoel, isAddKey, isAddCard, isShowKey, isShowCard, isEffectKeyCard, isEffect3star, IsBonusLevel,
         isPlayLevelExtra, ReplayGame, isCheck2Day, _NumberWinAds, _showRate, _showSP, NoAdsCount, showNoAds,
         isCanShowAdsInter, isWatchAdsMap, isCheckTimeAdsPause, typeRewardAds, isClickConnectFB,
         isClickShowPopupFB, checkClaimMysteryGift, isShowEvent, CollectPiggy, isAdsStaterPack, GemPiggy,
         GemCollectPiggy, HP_TypeBoost, FeaturePack, Current_Coins_Temp, Current_Gems_Temp, PlayerCoins,
         PlayerGems, isNewUser, OpenFoodTournament, WatchAds, WatchAds_BtnMap, OpenPiggy,
         LEVEL_UNLOCK_ADS_INTERTISAL, LEVEL_UNLOCK_X2COIN_GAMEWIN, Count_Ads, Polycy_remote)
};
