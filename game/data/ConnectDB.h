#pragma once
// Reads the configuration tables. Their numbers go to GameSetting and Common under the names that features
// know; what features need row by row stays here. A downloaded table that is missing or broken is replaced by
// the built-in one, table by table.
#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/AppTables.h"
#include "game/data/LevelTables.h"
#include "game/data/RewardTables.h"
#include "game/data/ShopTables.h"

class ConnectDB {
 public:
  static void LoadDataGame();  // all that the game needs from its start on; an error ends only its own table

  // A whole table as its type tells: a row, std::map<int, Row>, std::vector<Row>, std::map<int,
  // std::vector<Row>>. `needed` are rows that must be there: "1-8 13".
  template <class Table>
  static Table Load(std::string_view name, std::string_view needed = {}) {
    Table table{};
    Read(name, needed, TypeOf<Table>(), &table);
    return table;
  }
  template <class Table>
  static void LoadOnce(Table& table, std::string_view name, std::string_view needed = {}) {
    if (table.empty()) Read(name, needed, TypeOf<Table>(), &table);
  }
  static std::string LoadFileJson(std::string_view fileName);  // as text

  // Levels. Choose GameSetting.IDRestaurant first.
  static void LoadInfoGameplay(int idLevels, int tier);
  static void SetDataGameplay(const std::map<int, TableGameplay>& tableGameplay, int idLevels);
  static void CalcExtraTime();
  static void LoadCusNum(std::string_view table, int idLevel);         // "Cus_Order" + restaurant + tier
  static std::map<int, TableControlKey>* LoadIndexRankKey(int mapId);  // null for maps that do not exist
  static int GetKeyLevel(int levelId, int mapId);  // with which star the level gives its key
  static int GetCardLevel(int levelId, int mapId);
  static void LoadControMoveCus();
  static void LoadCoinCombo();
  static void InitStar();  // GameSetting.LstStar for the current map
  static void LoadStarLevel();
  static inline std::map<int, TableGameplay> _tableGameplay;
  static inline std::map<int, TableControlKey> _tableControKey1, _tableControKey2, _tableControKey3;

  // Upgrades. Lookups answer for the current restaurant; for an item that it lacks, as the last time.
  static const std::map<int, std::vector<TableUpgrade>>& SetUpgradeRest(int idRest);
  static std::map<int, std::vector<TableUpgrade>> LoadUpgradeRes(std::string_view fileJson);
  static std::array<float, 2> GetCookingTime(int id, int rank);  // seconds to cook, seconds to burn
  static int GetPriceFood(int id, int rank);
  static int GetSlotMachine(int id, int rank);
  static void LoadPriceFood();  // what restaurant 1 keeps in the preferences
  static void LoadUnlockFood(int IDRes);
  // Whether the level recommends an upgrade that the player lacks.
  static bool CheckShowItTimeToUp(int idRes, int idLevel, int rank);
  static void LoadGemMapConvert();
  static int GetGemRestConvert(int idRest);  // how many coins one gem pays for
  static inline std::map<int, std::vector<TableUpgrade>> _tableUpgrade;
  static inline int _currentResUpgrade = 0;
  static inline std::array<float, 2> _cookingTime{};
  static inline int _price = 0, _slot = 0;
  static inline std::map<int, TableFood> _tableFood;
  static inline std::map<int, TableConvertGem> LstGemMapConvert;

  // Shop.
  static void LoadDataShop();
  static void LoadInfoBosster();
  static void LoadStaterKit(int idPack);
  static void LoadPiggy();
  static void LoadBundle();
  static void LoadKeyIAP();
  static void LoadKeysBundle();
  static void LoadFeaturePack();
  static void LoadNoAds();
  static void CheckIAPCountry();
  static void LoadExchanceCoin();
  static void LoadDataFPE();
  static void GetWeekGiftShop();
  static void GetDailyGiftShop();
  static inline std::map<int, TableShop> _tableShop;
  static inline std::map<int, TableStarterKit> _tblStarterKit;
  static inline std::map<int, TableBundle> _tableBundle;
  static inline std::map<int, FeatureData> _dicFeatureData;
  static inline IAPObject _objIAP;
  static inline std::vector<ItemExchanceCoinData> _tableExchancoinData;
  static inline std::vector<FirstPurchaseData> firstPurchaseDatas;
  static inline std::map<int, TableWeeklyGift> tableWeeklyGift;
  static inline std::map<int, TableDailyGift> tableDailyGift;

  // Daily rewards, achievements, season pass, food festival.
  static void LoadDailyBonus();
  static void LoadDataDailyTask();
  static void LoadGiftDailyTask();
  static void LoadDataFreshDailyTask();
  static void LoadDataAchievement();
  static void OnSetdataAchie();  // ListAchivementObj, the nearest to its next tier first
  static void LoadSpinWheelReward();
  static void LoadSeasonPass();
  static bool Reward(int type, int number);  // as the pass pays; false for the kinds that it does not give
  static void LoadFoodFestData();
  // See game/events/seasonpass/PointSeasonPass.cpp.
  static void SetLevelSSPFirstPlay();
  static void AutoAddDataRewardSSPOutDate();  // pays out a season that ended, once
  static inline std::map<int, std::vector<TableDailyTask>> _tableDailyTask;
  static inline std::map<int, std::vector<GiftBoxDaily>> _tableGiftDailyTask;
  static inline ::DailyTaskRefresh DailyTaskRefresh;
  static inline std::map<int, TableAchievement> _tableAchievement;
  static inline std::vector<AchievementObj> ListAchivementObj;
  static inline std::map<int, SeasonPassItemData> SeasonPassData;
  static inline std::map<int, SeasonPassRewards> SeasonPassRewardData;
  static inline std::vector<LastGiftSSPData> LasGiftSSPData;
  static inline std::vector<::Reward> LastGiftSSPReward;  // each kind once
  static inline ::FoodFestData FoodFestData;
  static inline std::vector<int> NAMES_3(IDReward), NAMES_3(CountReward);  // the festival's boxes

  // Adverts, rewards for progress, switches of the app.
  static void LoadRateAds();
  static void LoadMaxAds();
  static void LoadRewardWatchAdsRate();
  static void LoadWatchVideoOffer();
  static void LoadFreeBoostAdsData(int idAds);
  static void LoadDataAdsIntertitialAds();
  static void LoadAdsDecoMission();
  static void LoadRewardFullStarRes();
  static void LoadRewardWorld(int id);
  static void LoadDataCreateTeam();
  static void LoadRewardLoginFB();
  static void LoadDataGiftLanmark();
  static void LoadShowSPRest();
  static void LoadCoutryLanguage();
  static void LoadVolumeMusic();
  static void LoadHandController();
  static void LoadUnlockButton();
  static void LoadThanksUpdate();
  static void LoadInfoVersion();
  static void LoadVersionBundle();
  static void LoadInfoTestButton();
  static inline std::map<int, TableRewardVideo> _tableRewardVideo;
  static inline std::map<int, TableFreeBoostAds> _tableFreeBoostAds;
  static inline ::TableRewardIntertitialAds TableRewardIntertitialAds;
  static inline TableRewardFullStarRes _tableRewardFullStarRes;
  static inline ::UnlockButton UnlockButton;
  static inline TableCompleteWorld _currentWorld;
  static inline std::vector<GiftboxLandmarkData> _tableGiftboxLandmark;
  static inline std::vector<TableVolumeMusic> _tableVolumeMusic;

 private:
  static void Read(std::string_view name, std::string_view needed, const ValueType& type, void* table);
};
