/*
 * Builds one list that describes data tables by name: the shape of each, a string of numbers or
 * names that goes with that shape, and its columns as a single space-separated string. Column
 * lists that several tables share are constants at the top. MakeCatalogue writes the one-off
 * tables out by hand and then adds, in loops, those that repeat for each restaurant and tier.
 * Catalogue is the way in from outside: it runs MakeCatalogue once and hands the same list to
 * every caller.
 */
#include "tools/levels/Catalogue.h"

#include "engine/base/Text.h"
#include "tools/levels/Restaurant.h"

namespace {
// The literals are joined by the compiler with nothing between them, so each piece but the last
// has to end in a space. Without it, FlagHard and GemRewardHard would become the one name
// FlagHardGemRewardHard, and the compiler would not complain. The long rows below depend on the
// same thing.
constexpr const char* GOALS =
    "Level Mode Type Codition CusNum Goal TimeWait TimeInit TimeCombo ExtraTime RewardGem FlagHard "
    "GemRewardHard "
    "Boost NeedToUpgrade$";
// Shared by the Upgrade tables of all eight restaurants, so a column changed here changes in each
// of them. Marks such as $ and % belong to the name before them and stay attached to it, since a
// space would start a new name.
constexpr const char* UPGRADES =
    "RanK Index Price levelUnlock NameItem$ Price2 Recomment TimeBurn% Slot Type";
// FreeBoostAds and FreeBoostAdsCountry both use this list, which keeps their columns the same.
constexpr const char* FREE_BOOST = "ID Quantity Time Reward Res1 Res2 Res3 Res4 Res5 Res6 Res7 Res8 Res9";
// For MissionBig and MissionBig2. The rewards are three pairs of type and number, written flat as
// numbered columns.
constexpr const char* BIG_MISSION =
    "Level CountNeed TypeReward1 NumberReward1 TypeReward2 NumberReward2 TypeReward3 NumberReward3";
// For Mission and Mission2, which are keyed maps. The tables named ProcessMission and
// ProcessMission2 take MISSION_STATE instead, so a column added here does not appear there.
constexpr const char* MISSION = "ID Phase Content$ Card Gem Bundle";
// For ProcessMission and ProcessMission2, which are plain lists. The two ProcessMissionBig tables
// have a shorter row of their own and are not affected by changes here.
constexpr const char* MISSION_STATE = "ID Builted? Phase BuyOtion1? BuyOtion2? BuyOtion3?";

// Returns a new vector at each call, with the handwritten tables first and the restaurants' tables
// after them in ascending order. Catalogue keeps the result, so nothing else needs to call this.
std::vector<Table> MakeCatalogue() {
  // Each row gives name, shape, a third string and the columns. What the third string holds goes
  // with the shape: numbers and ranges for IdMap and GroupedMap, as in "1-13 26", but names for
  // Object, as in "GemCreate Member", each of which is also among that row's columns. The List
  // rows leave it empty. Two of the TextMap rows have no columns at all. A new row should follow
  // the pattern of its shape.
  std::vector<Table> tables = {
      // Levels and kitchens
      {"ControllModeCus", Shape::Object, "", "StateMoveCus"},
      {"ControlKey_1", Shape::IdMap, "", "Level Key Card"},
      {"ControlKey_2", Shape::IdMap, "", "Level Key Card"},
      {"ControlKey_3", Shape::IdMap, "", "Level Key Card"},
      {"CoinCombo", Shape::Object, "Combo3 Combo8",
       "ID Combo3 Combo4 Combo5 Combo6 Combo7 Combo8 timeAddCoin%"},
      {"Food", Shape::IdMap, "1",
       "IDRestaurant Food1 Food2 Food3 Food4 Food5 Food6 Food7 Food8 Food9 Food10 Food11 Food12 Food13 "
       "Food14 "
       "Food15 Food16 Food17 Food18"},
      {"GemRestConvert", Shape::IdMap, "1-8", "Rest Value"},

      // Shop and offers
      {"Shop", Shape::IdMap, "1-21", "ID Name$ Coins Coins2 Gems Gems2 Bonus AllBoost IDBoost$ IH"},
      {"BoostShop", Shape::IdMap, "1-13 26", "ID NameBoost$ PriceBoost Infor% LevelUnlock BonusX3 Quantity"},
      {"StarterKit", Shape::IdMap, "1-2", "ID Lable$ Gem Coin AllBoost IDBoost$ Offer Times"},
      {"PiggyData", Shape::Object, "GemPiggyMax",
       "Lable$ Time GemPiggyMin GemPiggyMax GemColPiggy1 GemColPiggy2"},
      {"Bundle", Shape::IdMap, "1", "ID Lable$ Gem AllBoost IDBoost$ Extra price"},
      {"KeysIAPGem", Shape::IdMap, "1",
       "ID Combo01$ Combo02$ Combo03$ Combo04$ Combo05$ Combo06$ Gem01$ Gem02$ Gem03$ Gem04$ Gem05$ Gem06$ "
       "Gem07$ Gem08$ WelcomePack$ WelcomepackSale$ Superwelcomepack$ SuperwelcomepackSale$ Megawelcompack$ "
       "MegawelcompackSale$ Pigy$ SeasonPass$"},
      {"KeysIAPBundle", Shape::IdMap, "1",
       "ID Bundle01$ Bundle01Sale$ Bundle01Predict$ Bundle02$ Kit01$ Kit01Sale$ Kit02$ Kit02Sale$ "
       "HelperPack$ "
       "SeasonPassSale$ SeasonPass$"},
      {"FeaturePack", Shape::IdMap, "1-3",
       "ID Lable$ Gem IH Coin LstIDBoost* LstQuantityReward* LevelUnlock TimeCountDown Bonus Price"},
      {"NoAdsIAP", Shape::Object, "Price",
       "ID Lable$ LstIDBoost* LstQuantityReward* LevelUnlock TimeCountDown Bonus Price"},
      {"IAPCountry", Shape::IdMap, "", "ID CountryCode$"},
      {"ExchanceCoinShop", Shape::List, "", "index ID Ads MaxValue CoinPrice"},
      {"FirstPurchaseEvent", Shape::List, "", "Type Quantity"},
      {"GiftWeekly", Shape::IdMap, "1", "ID Reward$ Quantity$ GemBuy Time"},
      {"GiftDaily", Shape::IdMap, "1", "ID Reward Quantity GemBuy Time"},

      // What comes back every day or season
      {"DailyBonus", Shape::IdMap, "1-7", "Day Coins Gems intHeart Boost"},
      {"DailyTask", Shape::GroupedMap, "1-8",
       "Lable$ Content$ Goal RewardMedal RewardType RewardNum IdTask Level"},
      {"DailyTaskGif", Shape::GroupedMap, "1", "GifBox Type1 Num1 TypeBoost1 Numboost1 TypeBoost2 Numboost2"},
      {"DailyTaskRefresh", Shape::IdMap, "1-2", "Typeprice Numprice NumAds TimeResetAds"},
      {"Achievement", Shape::IdMap, "1-39",
       "ID Title$ Content$ Level1 Level2 Level3 Level4 Level5 Reward1 Reward2 Reward3 Reward4 Reward5 "
       "NumAchivement"},
      {"SpinWheel", Shape::IdMap, "1-2",
       "ID Gem1& Gem2& Coins& Boost1& Boost2& Boost3& Boost4& Hearts& CoinsToSpine Time FreeSpin GemToSpin "
       "AdsSpin "
       "QuantitySpinAfterWatchAds"},
      {"SeasonPass", Shape::IdMap, "0-30",
       "ID Point TypeRewardBuy$ CountRewardBuy$ TypeRewardFree$ CountRewardFree$ TypeFameBuy TypeFameFree "
       "TypeBundle$ SpecialReward?"},
      {"SeasonPass_LastGift", Shape::List, "",
       "ID Point TypeReward$ CountReward$ TypeFame TypeBundle levelx3Point"},
      {"FoodFest", Shape::Object, "Point3",
       "Status Point1 Point2 Point3 TypeReward1$ TypeReward2$ TypeReward3$ CountReward1$ CountReward2$ "
       "CountReward3$"},
      {"WelcomeBack", Shape::List, "", "Type Quantity"},

      // Adverts and single rewards
      {"RateAds", Shape::Object, "Ads_Num",
       "ID StateRate Rate_Num Ads_Num Ads_Gamewin Ads_Gamepause AdsPause Ads_On SP_Num SP_On TimeLoadAds%"},
      {"Ads", Shape::Object, "VideoAds", "ID VideoAds BtnAdsmap Reward_BtnAdsmap_min Reward_BtnAdsmap_max"},
      {"RewardWatchVideo", Shape::IdMap, "1", "ID Coins Gems percent1"},
      {"WatchVideoOffer", Shape::Object, "raterewardAds1",
       "raterewardAds1 raterewardAds2 raterewardAds3 rewardAdsCoin1 rewardAdsCoin2 rewardAdsCoin3 "
       "rewardAdsCoin4 "
       "rewardAdsGem1 rewardAdsGem2 rewardAdsGem3 rewardAdsGem4"},
      {"CustomerAds", Shape::Object, "Coins",
       "CoinsWeight Coins GemsWeight Gems BoostWeight1 Boost1 BoostWeight3 Boost3 BoostWeight7 Boost7 "
       "BoostWeight8 Boost8"},
      {"FreeBoostAds", Shape::IdMap, "1-9", FREE_BOOST},
      {"FreeBoostAdsCountry", Shape::IdMap, "1-9", FREE_BOOST},
      {"AdsIntertitialReward", Shape::Object, "UpgradeCoin",
       "UpgradeAdsCount UpgradeCoin UpgradeGem WinAdsCount LoseRetryAdsCount LoseCloseAdsCount OnAdsUpgrade "
       "OnAdsWin "
       "OnAdsLose"},
      {"AdsDecoMission", Shape::List, "", "ID NumAds Type1 NumType1 Type2 NumType2 Type3 NumType3 TimeDelay"},
      {"RewardAllStar", Shape::Object, "Gem",
       "ID Heart_intiny SupperCook CookDouble DoubleCoin FastSever Paitience FastCooking NMC NMT "
       "SecondChance Cupcake "
       "EasyCombo LiveMusic HeartNomarl Coin Gem Key Card"},
      {"CompleteWorld", Shape::IdMap, "1-2", "ID World Coin Gem Heart Boost1 Boost2 Boost3 X"},
      {"RewardRest", Shape::IdMap, "2-8",
       "RestID RewardGems RewardCoins RewardIH ShowStarterPack ShowMystery"},
      {"CreateTeam", Shape::Object, "GemCreate Member", "ID GemCreate Member"},
      {"BadWords", Shape::Object, "English", "English* French* German* Portuguese* Russian* Spanish*"},
      {"FBLogin", Shape::Object, "RewardGem", "ID RewardGem RewardHeart"},
      {"GiftboxLandmark", Shape::List, "", "ID Type Quantity"},
      {"SPRest", Shape::IdMap, "1-9", "ID Name$ Status"},

      // Switches of the app
      {"Language", Shape::Object, "English",
       "ID English Vietnamese French Japanese German Spanish Italian Korean Russian Thai Chinese Indonesian"},
      {"VolumeMusic", Shape::List, "", "ID Volume% Name$"},
      {"HandController", Shape::TextMap, "OpenHand", ""},
      {"UnlockButton", Shape::Object, "", "Open_Button_AdsMap Open_Button_AdsBalloon StarterKit"},
      {"ThanksUpdate", Shape::Object, "CoinReward", "ID Text$ CoinReward"},
      {"Version", Shape::Object, "Version", "ID Version$ Title$ Content$ ForceUpdate$ State$ GemX"},
      {"VersionBundle", Shape::TextMap,
       "bundleres2 bundleres3 bundleres4 bundleres5 bundleres6 bundleres7 bundleres8 bundlemap2 "
       "bundleresort2",
       ""},
      {"TestButton", Shape::TextMap, "", "DeviceID$ State LevelUnlock Name$ MapID"},

      // Tutorials and decoration
      {"Tutorials", Shape::List, "", "Level StepTutorialLevel*"},
      {"MoreTutorialGP", Shape::List, "", "Type$ StepTutorial*"},
      {"Mission", Shape::IdMap, "1", MISSION},
      {"Mission2", Shape::IdMap, "1", MISSION},
      {"MissionBig", Shape::IdMap, "0", BIG_MISSION},
      {"MissionBig2", Shape::IdMap, "0", BIG_MISSION},
      {"ProcessMission", Shape::List, "", MISSION_STATE},
      {"ProcessMission2", Shape::List, "", MISSION_STATE},
      {"ProcessMissionBig", Shape::List, "", "Level process Rewarded?"},
      {"ProcessMissionBig2", Shape::List, "", "Level process Rewarded?"},
  };
  // Adds 8 + 16 * TIERS tables: one Upgrade table for each restaurant, and two more for each of
  // its tiers. If TIERS were 5, that would be 88.
  for (int restaurant = 1; restaurant <= 8; restaurant++) {
    // Named by restaurant alone, Upgrade1 to Upgrade8, because it stands outside the tier loop.
    tables.push_back({Cat("Upgrade", restaurant), Shape::GroupedMap, "1-9", UPGRADES});
    // Tiers count from one and TIERS itself is included, so raising that constant adds a pair of
    // tables to each restaurant without a change here.
    for (int tier = 1; tier <= TIERS; tier++) {
      // Restaurant and tier follow each other with no separator: restaurant 3, tier 2 gives
      // GamePlay32. That can be read only one way while restaurants have a single digit. The last
      // value, true, is set just for the tables of this inner loop; the other rows leave it out.
      tables.push_back({Cat("GamePlay", restaurant, tier), Shape::IdMap, "", GOALS, true});
      // Goes with the GamePlay table of the same two digits, but is grouped, where that one is a
      // plain IdMap.
      tables.push_back(
          {Cat("Cus_Order", restaurant, tier), Shape::GroupedMap, "", "IdFood1 IdFood2 IdFood3", true});
    }
  }
  return tables;
}
}  // namespace

// The reference stays good until the program ends, so callers may keep it or pointers to its
// tables. The vector is complete before it is first handed out and const afterwards, so nothing
// moves its elements.
const std::vector<Table>& Catalogue() {
  // Built at the first call rather than at program start, so it can be used even while other
  // files' globals are being initialised. The language makes sure that it is built once, even if
  // several threads arrive together.
  static const std::vector<Table> catalogue = MakeCatalogue();
  return catalogue;
}
