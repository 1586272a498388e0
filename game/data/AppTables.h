/*
 * Plain rows, many of which the ConnectDB loaders fill from JSON. FIELDS lists a struct's members
 * by name for reflection, and the reader matches those names with the JSON columns: a column that
 * is not listed is skipped, and a member without a column keeps its default. Some rows are copied
 * column by column into GameSetting, often under other names, others are kept whole. A new column
 * therefore needs both the member and its entry in FIELDS.
 */
#pragma once
// Rows of the tables of adverts, rewards for progress, and switches of the app.
#include <string>

#include "game/core/Names.h"
#include "game/data/Tables.h"

// Read as a single record, not as a map of rows; LoadRateAds passes Ads_Gamewin on as State_AdsWin
// and TimeLoadAds as TimeCallAds.
struct TableRateAds {
  int ID = 0, Rate_Num = 0, StateRate = 0, Ads_Num = 0, Ads_Gamewin = 0, Ads_Gamepause = 0, Ads_On = 0,
      AdsPause = 0, SP_Num = 0, SP_On = 0;
  float TimeLoadAds = 0;
  FIELDS(TableRateAds, ID, Rate_Num, StateRate, Ads_Num, Ads_Gamewin, Ads_Gamepause, Ads_On, AdsPause, SP_Num,
         SP_On, TimeLoadAds)
};

struct TableAds {
  int ID = 0, VideoAds = 0, BtnAdsmap = 0, Reward_BtnAdsmap_min = 0, Reward_BtnAdsmap_max = 0;
  FIELDS(TableAds, ID, VideoAds, BtnAdsmap, Reward_BtnAdsmap_min, Reward_BtnAdsmap_max)
};

// By the number of the video: coins or gems, and the chance of gems in percent.
struct TableRewardVideo {
  // percent1 goes on as PercentGemAds. The row is picked by RunState::WatchAds + 1, so a count of
  // 0 takes row 1.
  int ID = 0, Coins = 0, Gems = 0, percent1 = 0;
  FIELDS(TableRewardVideo, ID, Coins, Gems, percent1)
};

// What an advert gives. 1 more customers, 2 more time, 3 going on, 4 coins for gems, 5 free coins, 6 a won
// level, 7 a life, 8 cards, 9 gems. Res tells for which restaurants.
struct TableFreeBoostAds {
  int ID = 0, Quantity = 0, Time = 0, Reward = 0;
  // One value a restaurant, Res1 to Res9, handed on together as Tuning::FreeBoostAdsOnOff.
  int NAMES_9(Res);
  FIELDS(TableFreeBoostAds, ID, Quantity, Time, Reward, NAMES_9(Res))
};

struct TableRewardIntertitialAds {
  int UpgradeAdsCount = 0, UpgradeCoin = 0, UpgradeGem = 0, WinAdsCount = 0, LoseRetryAdsCount = 0,
      LoseCloseAdsCount = 0;
  int OnAdsUpgrade = 0, OnAdsWin = 0, OnAdsLose = 0;
  FIELDS(TableRewardIntertitialAds, UpgradeAdsCount, UpgradeCoin, UpgradeGem, WinAdsCount, LoseRetryAdsCount,
         LoseCloseAdsCount, OnAdsUpgrade, OnAdsWin, OnAdsLose)
};

struct AdsDecoMission {
  int ID = 0, NumAds = 0, Type1 = 0, NumType1 = 0, Type2 = 0, NumType2 = 0, Type3 = 0, NumType3 = 0,
      TimeDelay = 0;
  FIELDS(AdsDecoMission, ID, NumAds, Type1, NumType1, Type2, NumType2, Type3, NumType3, TimeDelay)
};

struct TableRewardFullStarRes {
  int ID = 0, Heart_intiny = 0, SupperCook = 0, CookDouble = 0, DoubleCoin = 0, FastSever = 0, Paitience = 0,
      FastCooking = 0, NMC = 0, NMT = 0, SecondChance = 0, Cupcake = 0, EasyCombo = 0, LiveMusic = 0,
      HeartNomarl = 0, Coin = 0, Gem = 0, Key = 0, Card = 0;
  FIELDS(TableRewardFullStarRes, ID, Heart_intiny, SupperCook, CookDouble, DoubleCoin, FastSever, Paitience,
         FastCooking, NMC, NMT, SecondChance, Cupcake, EasyCombo, LiveMusic, HeartNomarl, Coin, Gem, Key,
         Card)
};

// Only the row of the requested id is kept, as ConnectDB::_currentWorld.
struct TableCompleteWorld {
  int ID = 0, World = 0, Coin = 0, Gem = 0, Heart = 0, Boost1 = 0, Boost2 = 0, Boost3 = 0, X = 0;
  FIELDS(TableCompleteWorld, ID, World, Coin, Gem, Heart, Boost1, Boost2, Boost3, X)
};

struct TableRewardRest {
  int RestID = 0, RewardGems = 0, RewardCoins = 0;
  int RewardIH = 0;  // minutes of unlimited lives
  int ShowStarterPack = 0, ShowMystery = 0;
  FIELDS(TableRewardRest, RestID, RewardGems, RewardCoins, RewardIH, ShowStarterPack, ShowMystery)
};

struct TableCreateTeam {
  int ID = 0, GemCreate = 0, Member = 0;
  FIELDS(TableCreateTeam, ID, GemCreate, Member)
};

struct TableFBLogin {
  int ID = 0, RewardGem = 0, RewardHeart = 0;
  FIELDS(TableFBLogin, ID, RewardGem, RewardHeart)
};

struct GiftboxLandmarkData {
  int ID = 0, Type = 0, Quantity = 0;
  FIELDS(GiftboxLandmarkData, ID, Type, Quantity)
};

// Keyed by restaurant: the Status of row 4 becomes SP_Res4.
struct TableSPRest {
  int ID = 0;
  std::string Name;
  int Status = 0;
  FIELDS(TableSPRest, ID, Name, Status)
};

struct TableLanguage {
  int ID = 0, English = 0, Vietnamese = 0, French = 0, Japanese = 0, German = 0, Spanish = 0, Italian = 0,
      Korean = 0, Russian = 0, Thai = 0, Chinese = 0, Indonesian = 0;
  FIELDS(TableLanguage, ID, English, Vietnamese, French, Japanese, German, Spanish, Italian, Korean, Russian,
         Thai, Chinese, Indonesian)
};

// Rows are matched to places by their position in the list, not by ID or Name, so their order must
// be kept: the first is VolumeMap, the fifth VolumeUpgrade.
struct TableVolumeMusic {
  int ID = 0;
  float Volume = 0;  // 10 is full
  std::string Name;
  FIELDS(TableVolumeMusic, ID, Volume, Name)
};

struct UnlockButton {
  int Open_Button_AdsMap = 0, Open_Button_AdsBalloon = 0, StarterKit = 0;
  FIELDS(UnlockButton, Open_Button_AdsMap, Open_Button_AdsBalloon, StarterKit)
};

// Of this row LoadThanksUpdate passes on CoinReward alone.
struct TableThanksUpdate {
  int ID = 0, CoinReward = 0;
  std::string Text;
  FIELDS(TableThanksUpdate, ID, CoinReward, Text)
};

// GemX goes on as ratioGemUpdate, the texts under names that begin with str.
struct TableVersion {
  int ID = 0;
  std::string Version, Title, Content, ForceUpdate, State;
  int GemX = 0;
  FIELDS(TableVersion, ID, Version, Title, Content, ForceUpdate, State, GemX)
};

// Keyed by the device's id as text; having a row at all is what makes a device a tester's,
// whatever State holds.
struct TableTestButton {
  std::string DeviceID;
  int State = 0, LevelUnlock = 0;
  std::string Name;
  int MapID = 0;
  FIELDS(TableTestButton, DeviceID, State, LevelUnlock, Name, MapID)
};
