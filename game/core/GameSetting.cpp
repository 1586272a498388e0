#include "game/core/GameSetting.h"

#include <stdexcept>

#include "engine/base/Text.h"

// What scenarios, bindings and tables reach by name. The lists stand here because every file that would
// include them would take a second longer to compile.
template <class Visitor>
void GameSetting::VisitFields(Visitor&& visit) {
// These lists are longer than others, and need more scans.
#define LIST(...) FIELDS_EXPAND(FIELDS_EXPAND(VISIT_FIELDS(GameSetting, __VA_ARGS__)))
  LIST(STATUSGAME, IDWorldMap, IDRestaurant, Num_Levels, Tier_Level, Num_LevelsTmp, IDResTracking,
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
  LIST(Mode_Level, Type_Level, Condition_Level, CUS_NUM, CacheTarget, GOAL, TIME_CUS, TimeCreateCustomer,
       _timeDelayInitCus, Time_Combo, extraTime, calExtraTime, Bonus3Star, Recommend_Boost, isHardLevel,
       isSuperHard, RewardHardLevel, Max_Cus, _modeMoveCus, NAMES_18(UnlockFood), LstStar, Current_Coins,
       Current_Likes, Current_Dishes, Coins_Combo, Coins_Tip, Coins_Recycle, Coins_DecoBonus, Coin_New_DW,
       ScorePlus, PointPlusTag, isHungry, isItemFire, isItemRecebin, BurnDaily, isStartGame, isGamewin,
       isGameLose, isNeedTimer, isNeedCus, isNeedBoostChance, isShowChane, isUsedChanceBoost, isPauseGame,
       isOnPause, isTruHeart, LstCusID, LstUsingBoost, KeyLevelLastFirstWin, isNofire, isDoubleCoin,
       isUsingFaskcook, useBoost11, useBoost12, useBoost26, isNoTimer, NAMES_BOOSTERS(isUseBoost),
       numUseBoost, Count_FastService, Count_Pacitence, Count_NMC, Count_NMT, Count_2nd, NAMES_7(isRes1Food),
       isUpgradeRes2MachineJuice, isUpgradeRes2PanEgg, isUpgradeRes2PanFlour, isUpgradeRes2MachineBread,
       isUpgradeRes2Egg, isUpgradeRes2Bread, isUpgradeRes2Meat, isUpgradeRes2Flour, isUpgradeRes2Sauce,
       isUpgradeRes2Fruit, isUpgradeRes2Juice, NAMES_2(isDish, Res2), isUpgradeRes3MachineJuice,
       isUpgradeRes3PanLobster, isUpgradeRes3PanSquids, isUpgradeRes3PanSoup, isUpgradeRes3Lobster,
       isUpgradeRes3LobsterWasabi, isUpgradeRes3LobsterLemon, isUpgradeRes3Squid, isUpgradeRes3SquidTomato,
       isUpgradeRes3SquidAsparaus, isUpgradeRes3SoupVege, isUpgradeRes3SoupMilk, isUpgradeRes3Juice,
       NAMES_2(isDish, Res3), isUpRes4MachineJuice, isUpRes4PotatoPan, isUpRes4Meat, isUpRes4Tomato,
       isUpRes4VegeB, isUpRes4Sausage, isUpRes4TuongOt, isUpRes4VegeH, isUpRes4PanMeat, isUpRes4PanSausage,
       isUpRes4BunBurger, isUpRes4BunSausage, NAMES_2(isDish, Res4), NAMES_8(isUpFood), isRes5PanDuck,
       isRes5PanFish, NAMES_2(isDish, Res5), NAMES_9(isUpRes6Food), isUpRes6Food10, NAMES_5(isRes6Pan),
       NAMES_9(isUpRes7Food), isUpRes7Food10, NAMES_5(isUpRes7Pan), NAMES_18(UpgradeFood), ResetDataGameplay,
       ResetGP, ResetAddScoreBoost, ResetCountUsingBoost, UseBoost)
  LIST(NAMES_BOOSTERS(lvUnlockBoost_), NAMES_BOOSTERS(valueBoost_), NAMES_BOOSTERS(PriceBoost_),
       NAMES_BOOSTERS(QuantityBoost_), NAMES_BOOSTERS(BonusX3Boost_), LevelUnlockBoost, priceBuyHeart,
       Rate_Num, Ads_Num, Ads_On, State_AdsWin, SP_Num, SP_On, TimeCallAds, NAMES_9(SP_Res), BtnAdsMap,
       RewardAdsMapMin, RewardAdsMapMax, MaxWatchAds, CoinADS, GemADS, PercentGemAds, FreeBoostAdsQuantity,
       FreeBoostAdsReward, FreeBoostAdsOnOff, AdsFreeCoinsTime, AdsFreeCoinsQuantity, AdsGamewinTime,
       AdsGameWins, AdsHeartTime, AdsHeartQuantity, AdsCardTime, AdsCardQuantity, RewardAdsCard, IAPAds_Gem,
       IAPAds_State, TimeRewardNMT, CusRewardNMC, NAMES_4(rewardAdsGem), NAMES_4(rewardAdsCoin),
       NAMES_4(raterewardAds), Customerads_coins, Customerads_gems, NAMES_8(Customerads_Boost),
       Customerads_Heart, Customerads_State, Per_customerAds_coins, Per_customerAds_gem,
       Per_customerAds_heart, NAMES_8(Per_customerAds_boost), Customerads_HeartIntinifi, Language_English,
       Language_Vietnamese, Language_French, Language_Japanese, Language_German, Language_Spanish,
       Language_Italian, Language_Korean, Language_Russian, Language_Thai, Language_Chinese,
       Language_Indonesian, lstLanguage, CoinCombo3, CoinCombo4, CoinCombo5, CoinCombo6, CoinCombo7,
       CoinCombo8, TimeAddCoin_Combo, VolumeMap, VolumeUpgrade, NAMES_8(VolumeRes), _gemCreateTeam,
       _maxMember, FB_RewardGem, FB_RewardHeart, strVersion, strTitle, strContent, strForce, strState,
       ratioGemUpdate, coinThanks, World_RewardGem, World_RewardCoin, World_RewardHeart,
       NAMES_3(World_RewardBoost), GemPiggyMin, GemPiggyMax, GemColPiggy1, GemColPiggy2, TimePiggy,
       HeartFullStar, GemFullStar, CupCakeFullStar, BoostFullStar, ShowHandButton, CountryAds, CoinDaily,
       GemDaily, intHeartDaily, BoostDaily, NAMES_8(CoinsPack), NAMES_8(GemsPack), NAMES_8(CoinsPack, Sales),
       NAMES_8(GemsPack, Sales), NAMES_8(SavePack), NAMES_8(infinityHeartGemPack), NAMES_6(CoinsCombo),
       NAMES_6(GemsCombo), NAMES_6(CoinsCombo, Sales), NAMES_6(GemsCombo, Sales), NAMES_6(QuatityBoostCombo),
       NAMES_6(infinityHeartComboPack), NAMES_6(lstBoostCombo), CoinSpecialOffer, GemSpecialOffer,
       QuatityBoostSpecial, MoreSpecialPack, CoinsStarterPack, GemStarterPack, QuatityBoostStarterPack,
       MoreStarterPack, GemHelperPack, QuatityBoostHelperPack, GemsSeasonPass, CoinMegaPack, GemMegaPack,
       QuatityBoostMegaPack, MoreMegaPack, GemsPackNew, GemsPackSalesNew, CoinsPackNew, CoinsPackSalesNew,
       SavePackNew, infinityHeartGemPackNew, MerryGems, MerryCoin, MerryQuatityBoost, MerryInfinity,
       MerryBonus, BuyIAPMerry, lstBoostSpecial, lstBoostStarterPack, lstBoostHelperPack, lstBoostMegaPack,
       lstBoostMerry, lstBoostBundle, NAMES_2(lstBoostStarterKit), B1_Gem, QuatityBoostBundle,
       NAMES_2(QuantityBoostKit), Title1, NAMES_2(P, _Name), NAMES_2(P, _Coin), NAMES_2(P, _Gem),
       NAMES_2(P, _SaleOffer), NAMES_2(P, _TimeSale), SERVER_API_BASE_URL, versionBundleRes2,
       versionBundleRes3, versionBundleRes4, versionBundleRes5, versionBundleRes6, versionBundleRes7,
       versionBundleRes8, versionBundleMap2, versionBundleDeco2, OpenFoodFest, TimeEndFoodFest, DB_URL,
       AB_Test, strVersionDB, TypeOfPredict, Predic_User_FREE, Predic_User_Mid, Predic_User_IAP)
  LIST(localPriceArray, localPriceDictionary, _priceDictionary, lstfbidRequest, LstIDSendHeart,
       LstIDRequestSendHeart, LstIDFriends, LstNameFriends, LstLinkGoodglePlay, LstAppName,
       lstIDSelectedDailytask)
  LIST(CheckCurrentDay, ResetVariableNewDay, CheckActive2Day, CheckActiveGame, CheckTimeEventFrom,
       CheckTimeEvent, CheckTimeClaimEvent, IsNumber)
  LIST(GetKeyUnlock, SetKeyUnlock, ForceKeyUnlock, UnlockRes, CheckKeyDone, CheckCardDone, GetCurrentKeyRes,
       SetlevelKey, CheckFullKeyGroup, SetLevelStartEndGroup, CheckFullStarGroup, CheckFullStarRes,
       CheckFullStarGame, CheckFullLevel, Get_CurrentRes, CheckLevelRest, CheckTypeLevel)
  LIST(myBundleRes, myBundleMap2, myBundleResort1, myBundleResort2, CheckLoadBundleRes, LoadBundleRes,
       LoadBundleMap2, ClearCacheMap2, LoadBundleDecorate, ClearCacheResort, GetPath)
  LIST(GetScoreDailyTask, AddScoreDailyTask, OnSetdataDailyTask, CheckNumUseBoost, HasTutorial, SetTutorial,
       LoadJsonTutorials, LoadTutorials, OnUseBoostLevelscreen, UsingBoostCook, UsingBoostFastService,
       UsingTestButton)
  LIST(SetNewVersion, ForceUpdate, SendNewProfile)
  LIST(timeRoi, isEnableMusic, isEnableSound, OnPauseGame, UnPauseGame, DestroyAllCus, StopAllAudio,
       PlayAllAudio, StopSoundClock, PlaySoundClock, UpdateCoinGemEffect, OnGetGoalDescription,
       CheckImmortalHeart)
  LIST(InitLoadAds, RemoveLoadAds, GetLevelTrackingFormat, GetOneSignalUserID, showNoInternetPopup)
#undef LIST
  UpgradeLevels::VisitFields(visit);
}
SHARED(GameSetting);

void* GameSetting::Find(std::string_view name, const ValueType& type) {
  const Field* field = typeInfo<GameSetting>.FindField(name);
  if (!field || field->type != &type) throw std::runtime_error(Cat("GameSetting has no such member: ", name));
  return field->shared;
}
