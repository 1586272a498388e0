/*
 * Keeps the game's adjustable numbers as static members: there is one set for the whole program,
 * read and written without an object. Many begin as 0, false or empty and say nothing until
 * loading has filled them, while some, such as Rate_Num with 5, begin with a working value.
 * MANY_FIELDS at the end lists the adjustable members, so a new one has to be declared and also
 * entered there. The constexpr numbers and badgeColor are fixed and stand outside that list.
 */
#pragma once
// Numbers that the tables, the version file and the remote configuration set at the start. Part of
// GameSetting. The name of a member says which column of which table fills it, see ConnectDB.
#include <string>
#include <vector>

#include "engine/base/Values.h"
#include "game/core/Names.h"

// TypeOfPredict holds one of these and begins as DEFAULT, so code that chooses by it needs a
// branch for a player of whom nothing is predicted.
ENUM(PredictionRemote, DEFAULT, MORE_ADS, MORE_IAP)

struct Tuning {
  // Boosters, by their number.
  static inline int NAMES_BOOSTERS(lvUnlockBoost_);
  // Floats, unlike the numbers around them, so a value may be a fraction. The same macro also
  // lists the names in MANY_FIELDS, so it cannot carry initialisers; being static, the members are
  // 0 at the start anyway.
  static inline float NAMES_BOOSTERS(valueBoost_);
  static inline int NAMES_BOOSTERS(PriceBoost_);                           // gems
  static inline int NAMES_BOOSTERS(QuantityBoost_);                        // in a pack
  static inline int NAMES_BOOSTERS(BonusX3Boost_);                         // gems off the price of a pack
  // The parentheses matter: they make 27 zeros, while braces would make a single element with the
  // value 27. Valid indices are 0 to 26. As a second copy of lvUnlockBoost_, it has to be changed
  // together with it.
  static inline std::vector<int> LevelUnlockBoost = std::vector<int>(27);  // the same as lvUnlockBoost_
  // Stays 0 until it is filled, so it is a price only after loading.
  static inline int priceBuyHeart = 0;                                     // gems

  // Levels of world 1 from which features are open.
  static constexpr int LEVEL_UNLOCK_CUPCAKE = 7, LEVEL_UNLOCK_FACEBOOK = 2, LEVEL_UNLOCK_STARTER_KITS = 5,
                       LEVEL_UNLOCK_WATCH_ADS = 1, LEVEL_UNLOCK_DECORATE = 5, LEVEL_UNLOCK_EVENT = 22,
                       LEVEL_UNLOCK_SOCIAL = 22, LEVEL_UNLOCK_MAIL = 1, LEVEL_UNLOCK_WORLD_MAP = 1,
                       LEVEL_UNLOCK_PIGGY_BANK = 12, LEVEL_UNLOCK_RATE = 0, LEVEL_UNLOCK_SP = 11,
                       LEVEL_AUTOSHOW_UPGRADE = 11, LEVEL_UNLOCK_SSP = 15, LevelOpenEvent = 32,
                       LEVEL_UNLOCK_DAILYBONUS = 1;

  // How often the game asks for a rating, shows adverts and offers the welcome pack.
  static inline int Rate_Num = 5, Ads_Num = 3, Ads_On = 1, State_AdsWin = 0, SP_Num = 4, SP_On = 1;
  static inline float TimeCallAds = 0;
  static inline int NAMES_9(SP_Res);

  // Adverts that the player chooses to watch: rewards, how many a day, seconds between two.
  static inline int BtnAdsMap = 0, RewardAdsMapMin = 0, RewardAdsMapMax = 0, MaxWatchAds = 0;
  static inline int CoinADS = 0, GemADS = 0, PercentGemAds = 0;
  static inline int FreeBoostAdsQuantity = 0, FreeBoostAdsReward = 0;
  // Nine entries, so restaurant 1 is at index 0 and restaurant 9 at index 8; using the
  // restaurant's number as the index would read the next one's switch.
  static inline std::vector<int> FreeBoostAdsOnOff = std::vector<int>(9);  // by restaurant, the first at 0
  static inline int AdsFreeCoinsTime = 0, AdsFreeCoinsQuantity = 0, AdsGamewinTime = 0, AdsGameWins = 0;
  static inline int AdsHeartTime = 0, AdsHeartQuantity = 0, AdsCardTime = 0, AdsCardQuantity = 0,
                    RewardAdsCard = 0;
  static inline int IAPAds_Gem = 0, IAPAds_State = 0, TimeRewardNMT = 0, CusRewardNMC = 0;
  // Amounts and rates belong together by their number: if the second rate is 30, the second amount
  // comes in 30 of 100 cases. The one set of rates serves gems and coins alike, so reordering one
  // group means reordering all three.
  static inline int NAMES_4(rewardAdsGem), NAMES_4(rewardAdsCoin);  // small to large,
  static inline int NAMES_4(raterewardAds);                         // and how often each comes, percent
  static inline int Customerads_coins = 0, Customerads_gems = 0,
                    NAMES_8(Customerads_Boost), Customerads_Heart = 0, Customerads_State = 0,
                    Per_customerAds_coins = 0, Per_customerAds_gem = 0, Per_customerAds_heart = 0,
                    NAMES_8(Per_customerAds_boost), Customerads_HeartIntinifi = 0;

  // Languages that are offered.
  static inline int Language_English = 0, Language_Vietnamese = 0, Language_French = 0, Language_Japanese = 0,
                    Language_German = 0, Language_Spanish = 0, Language_Italian = 0, Language_Korean = 0,
                    Language_Russian = 0, Language_Thai = 0, Language_Chinese = 0, Language_Indonesian = 0;
  // Starts empty, so its first entry may be taken only after a check.
  static inline std::vector<std::string> lstLanguage;

  // The numbers run from 3 to 8 only. Code that picks one by the length of a combo has to decide
  // for itself what shorter and longer ones earn.
  static inline int CoinCombo3 = 0, CoinCombo4 = 0, CoinCombo5 = 0, CoinCombo6 = 0, CoinCombo7 = 0,
                    CoinCombo8 = 0;
  static inline float TimeAddCoin_Combo = 0;
  // 0 is silence on this scale, so music started with these before they are filled is not heard.
  static inline float VolumeMap = 0, VolumeUpgrade = 0, NAMES_8(VolumeRes);  // of the music, 0 to 1
  static inline int _gemCreateTeam = 0, _maxMember = 0, FB_RewardGem = 0, FB_RewardHeart = 0;
  // All five are texts, strForce and strState too, so they are compared as texts and not as
  // numbers or flags.
  static inline std::string strVersion, strTitle, strContent, strForce, strState;  // the notice of an update
  static inline int ratioGemUpdate = 0, coinThanks = 0;
  static inline int World_RewardGem = 0, World_RewardCoin = 0, World_RewardHeart = 0,
                    NAMES_3(World_RewardBoost);
  static inline int GemPiggyMin = 0, GemPiggyMax = 0, GemColPiggy1 = 0, GemColPiggy2 = 0, TimePiggy = 0;
  static inline int HeartFullStar = 0, GemFullStar = 0, CupCakeFullStar = 0, BoostFullStar = 0;
  // Begins as true, so the hand stays on when no setting arrives.
  static inline bool ShowHandButton = true;
  static inline bool CountryAds = false;  // the player's country has tables of its own
  // Four lists in step: the same index in each gives the parts of one day's bonus. Seven entries
  // mean indices 0 to 6, so a day counted from 1 needs 1 taken off first.
  static inline std::vector<int> CoinDaily = std::vector<int>(7), GemDaily = std::vector<int>(7),
                                 intHeartDaily = std::vector<int>(7),
                                 BoostDaily = std::vector<int>(7);  // by day of the login bonus
  // Fixed when the program is built; no table can change them, and they are not in MANY_FIELDS.
  static constexpr int MaxSizeCamera = 100, MinSizeCamera = 5;
  // Filled in Tuning.cpp with 20 colours, so an index must lie between 0 and 19. The order matters
  // wherever a colour is remembered by its index.
  static const std::vector<Color> badgeColor;  // of teams

  // What packs in the shop hold: coins, gems, boosters (how many, and which), minutes of unlimited lives.
  static inline int NAMES_8(CoinsPack), NAMES_8(GemsPack), NAMES_8(CoinsPack, Sales),
      NAMES_8(GemsPack, Sales);
  static inline int NAMES_8(SavePack), NAMES_8(infinityHeartGemPack);
  // The sale amounts are members of their own and are not worked out from the ordinary ones, so
  // both have to be set.
  static inline int NAMES_6(CoinsCombo), NAMES_6(GemsCombo), NAMES_6(CoinsCombo, Sales),
      NAMES_6(GemsCombo, Sales);
  static inline int NAMES_6(QuatityBoostCombo), NAMES_6(infinityHeartComboPack);
  // One list for each combo, as it may name several boosters. They are empty until filled, so a
  // loop over one does nothing before that.
  static inline std::vector<int> NAMES_6(lstBoostCombo);
  static inline int CoinSpecialOffer = 0, GemSpecialOffer = 0, QuatityBoostSpecial = 0, MoreSpecialPack = 0;
  static inline int CoinsStarterPack = 0, GemStarterPack = 0, QuatityBoostStarterPack = 0,
                    MoreStarterPack = 0;
  static inline int GemHelperPack = 0, QuatityBoostHelperPack = 0, GemsSeasonPass = 0;
  static inline int CoinMegaPack = 0, GemMegaPack = 0, QuatityBoostMegaPack = 0, MoreMegaPack = 0;
  static inline int GemsPackNew = 0, GemsPackSalesNew = 0, CoinsPackNew = 0, CoinsPackSalesNew = 0,
                    SavePackNew = 0, infinityHeartGemPackNew = 0;
  static inline int MerryGems = 0, MerryCoin = 0, MerryQuatityBoost = 0, MerryInfinity = 0, MerryBonus = 0;
  // A plain static member, not a Preference: it is false again at each start of the program unless
  // something sets it.
  static inline bool BuyIAPMerry = false;
  static inline std::vector<int> lstBoostSpecial, lstBoostStarterPack, lstBoostHelperPack, lstBoostMegaPack,
      lstBoostMerry, lstBoostBundle, NAMES_2(lstBoostStarterKit);
  static inline int B1_Gem = 0, QuatityBoostBundle = 0, NAMES_2(QuantityBoostKit);
  static inline std::string Title1, NAMES_2(P, _Name);
  // The hours must be converted before they meet Stamp::LeftOf, which counts in seconds: 24 hours
  // are 24 * 3600 = 86400.
  static inline int NAMES_2(P, _Coin), NAMES_2(P, _Gem), NAMES_2(P, _SaleOffer),
      NAMES_2(P, _TimeSale);  // hours

  // From the version file and the remote configuration.
  static const std::string& SERVER_API_BASE_URL();  // ends in "/apix/"; empty: the game has no server
  // Versions are kept as texts, which suits a test for equality but not for order: as text, "10"
  // comes before "9". The restaurants' run starts at 2, so there is no member for the first.
  static inline std::string versionBundleRes2, versionBundleRes3, versionBundleRes4, versionBundleRes5,
      versionBundleRes6, versionBundleRes7, versionBundleRes8, versionBundleMap2, versionBundleDeco2;
  static inline int OpenFoodFest = 0;
  // TimeEndFoodFest is a text as well and has to be parsed before it can be compared with a
  // DateTime.
  static inline std::string TimeEndFoodFest, DB_URL, AB_Test, strVersionDB;
  static inline PredictionRemote TypeOfPredict = PredictionRemote::DEFAULT;  // what the player may want
  // Three separate flags, which nothing here ties to each other or to TypeOfPredict: several can
  // be true at once, so whoever sets one must clear the others if only one should hold.
  static inline bool Predic_User_FREE = false, Predic_User_Mid = false, Predic_User_IAP = false;

  // The entries are the members' own names, so renaming a member means changing it here too.
  // SERVER_API_BASE_URL is the one function among them; the rest are data.
  MANY_FIELDS(
      Tuning, NAMES_BOOSTERS(lvUnlockBoost_), NAMES_BOOSTERS(valueBoost_), NAMES_BOOSTERS(PriceBoost_),
      NAMES_BOOSTERS(QuantityBoost_), NAMES_BOOSTERS(BonusX3Boost_), LevelUnlockBoost, priceBuyHeart,
      Rate_Num, Ads_Num, Ads_On, State_AdsWin, SP_Num, SP_On, TimeCallAds, NAMES_9(SP_Res), BtnAdsMap,
      RewardAdsMapMin, RewardAdsMapMax, MaxWatchAds, CoinADS, GemADS, PercentGemAds, FreeBoostAdsQuantity,
      FreeBoostAdsReward, FreeBoostAdsOnOff, AdsFreeCoinsTime, AdsFreeCoinsQuantity, AdsGamewinTime,
      AdsGameWins, AdsHeartTime, AdsHeartQuantity, AdsCardTime, AdsCardQuantity, RewardAdsCard, IAPAds_Gem,
      IAPAds_State, TimeRewardNMT, CusRewardNMC, NAMES_4(rewardAdsGem), NAMES_4(rewardAdsCoin),
      NAMES_4(raterewardAds), Customerads_coins, Customerads_gems, NAMES_8(Customerads_Boost),
      Customerads_Heart, Customerads_State, Per_customerAds_coins, Per_customerAds_gem, Per_customerAds_heart,
      NAMES_8(Per_customerAds_boost), Customerads_HeartIntinifi, Language_English, Language_Vietnamese,
      Language_French, Language_Japanese, Language_German, Language_Spanish, Language_Italian,
      Language_Korean, Language_Russian, Language_Thai, Language_Chinese, Language_Indonesian, lstLanguage,
      CoinCombo3, CoinCombo4, CoinCombo5, CoinCombo6, CoinCombo7, CoinCombo8, TimeAddCoin_Combo, VolumeMap,
      VolumeUpgrade, NAMES_8(VolumeRes), _gemCreateTeam, _maxMember, FB_RewardGem, FB_RewardHeart, strVersion,
      strTitle, strContent, strForce, strState, ratioGemUpdate, coinThanks, World_RewardGem, World_RewardCoin,
      World_RewardHeart, NAMES_3(World_RewardBoost), GemPiggyMin, GemPiggyMax, GemColPiggy1, GemColPiggy2,
      TimePiggy, HeartFullStar, GemFullStar, CupCakeFullStar, BoostFullStar, ShowHandButton, CountryAds,
      CoinDaily, GemDaily, intHeartDaily, BoostDaily, NAMES_8(CoinsPack), NAMES_8(GemsPack),
      NAMES_8(CoinsPack, Sales), NAMES_8(GemsPack, Sales), NAMES_8(SavePack), NAMES_8(infinityHeartGemPack),
      NAMES_6(CoinsCombo), NAMES_6(GemsCombo), NAMES_6(CoinsCombo, Sales), NAMES_6(GemsCombo, Sales),
      NAMES_6(QuatityBoostCombo), NAMES_6(infinityHeartComboPack), NAMES_6(lstBoostCombo), CoinSpecialOffer,
      GemSpecialOffer, QuatityBoostSpecial, MoreSpecialPack, CoinsStarterPack, GemStarterPack,
      QuatityBoostStarterPack, MoreStarterPack, GemHelperPack, QuatityBoostHelperPack, GemsSeasonPass,
      CoinMegaPack, GemMegaPack, QuatityBoostMegaPack, MoreMegaPack, GemsPackNew, GemsPackSalesNew,
      CoinsPackNew, CoinsPackSalesNew, SavePackNew, infinityHeartGemPackNew, MerryGems, MerryCoin,
      MerryQuatityBoost, MerryInfinity, MerryBonus, BuyIAPMerry, lstBoostSpecial, lstBoostStarterPack,
      lstBoostHelperPack, lstBoostMegaPack, lstBoostMerry, lstBoostBundle, NAMES_2(lstBoostStarterKit),
      B1_Gem, QuatityBoostBundle, NAMES_2(QuantityBoostKit), Title1, NAMES_2(P, _Name), NAMES_2(P, _Coin),
      NAMES_2(P, _Gem), NAMES_2(P, _SaleOffer), NAMES_2(P, _TimeSale), SERVER_API_BASE_URL, versionBundleRes2,
      versionBundleRes3, versionBundleRes4, versionBundleRes5, versionBundleRes6, versionBundleRes7,
      versionBundleRes8, versionBundleMap2, versionBundleDeco2, OpenFoodFest, TimeEndFoodFest, DB_URL,
      AB_Test, strVersionDB, TypeOfPredict, Predic_User_FREE, Predic_User_Mid, Predic_User_IAP)
};
