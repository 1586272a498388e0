#pragma once
// The player's save as all features read and write it.
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/data/DataCategories.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataSyncUtils.h"
#include "game/data/DataWorldmap.h"

ENUM(DATA_CURRENCY, COINS, GEMS)

// Tells who wants to know when coins or gems change.
class DataManagerEvent {
 public:
  using OnCurrencyChange = std::function<void(DATA_CURRENCY type, int delta)>;
  static inline std::vector<OnCurrencyChange> onCurrencyChange;
  static void RaiseCurrencyEvents(DATA_CURRENCY type, int delta);
};

// All categories. They are read from the store when they are first needed.
class DataModel {
 public:
  DataCurrency currency;
  DataDecorateSync decorate;
  DataManagerBase dailyBonus{DataKey::DataCategory::DailyBonus};
  DataAchievement achievement;
  DataManagerBase common{"common"};  // booster statistics, who invited the player
  DataSocial social;
  DataManagerBase happiness{"happiness"}, store{"store"}, downloadKey{"key_downloaded"},
      starterPack{"starter_pack"}, tutorial{DataKey::DataCategory::Tutorial}, evtPopupData{"evtpopup_data"},
      unlockState{"unl_state"};
  DataSeasonPass dataSeasonPass;
  std::map<int, DataRestaurant> restaurants;
  std::map<int, DataWorldmap> worldmaps;

  // Those that the server gets besides worlds and restaurants, in its order.
  const std::vector<DataManagerBase*> listDatas = {&common,   &achievement, &dailyBonus,    &currency,
                                                   &decorate, &happiness,   &store,         &starterPack,
                                                   &tutorial, &unlockState, &dataSeasonPass};

  // Forgets what is in memory, so that all is read anew from the store. The categories stay the same objects.
  void LoadAllDatas();
  // Empties what belongs to the player as a whole, in memory alone: the store keeps it until the next write.
  // Worlds, restaurants and records are read anew.
  void ReloadDatas();
};

// Changes of the save in its scope are kept together or not at all: a game that is killed before its end
// never made them, and an exception that leaves the scope takes them back.
class SaveTransaction {
 public:
  SaveTransaction();
  ~SaveTransaction();

 private:
  Preferences::Transaction transaction_;  // ends last
  int exceptions_;
  DataSyncUtils::Journal journal_;
};

class DataManager {
 public:
  static inline DataModel dataModel;
  static inline DataCurrency& m_DataCurrency = dataModel.currency;
  static inline DataDecorateSync& m_DataDecorate = dataModel.decorate;
  static inline DataManagerBase& m_DataDailyBonus = dataModel.dailyBonus;
  static inline DataSocial& m_DataSocial = dataModel.social;

  static DataModel& GetDataModel() { return dataModel; }
  static DataCurrency& GetDataCurrency() { return dataModel.currency; }
  static DataDecorateSync& GetDataDecorate() { return dataModel.decorate; }
  static DataAchievement& GetDataAchievement() { return dataModel.achievement; }
  static DataWorldmap& GetDataWorld(int mapId);
  static DataWorldmap& GetDataWorldmapManager(int worldmapId) { return GetDataWorld(worldmapId); }
  static DataRestaurant& GetDataRes(int resId);
  static DataRestaurant& GetDataRestaurantManagerForRest(int restaurantId) {
    return GetDataRes(restaurantId);
  }

  // Worlds.
  static int GetWorldMapKeys(int worldId) { return GetDataWorld(worldId).TotalKeys; }
  static void SetWorldMapKeys(int mapId, int num) { GetDataWorld(mapId).TotalKeys = num; }
  static void AddWorldmapKeys(int mapId, int num) { GetDataWorld(mapId).TotalKeys += num; }
  static int GetWorldmapLevels(int mapId) { return GetDataWorld(mapId).UnlockState; }  // 0: not started
  static void SetWorldmapLevels(int mapId, int levelId);
  static int GetNewestMapId();  // of the worlds that were started
  static int GetNewestMapIdByOrder() { return GetNewestMapId(); }

  // Coins of a world.
  static int GetWorldmapCoins(int mapId) { return GetDataWorld(mapId).Coins(); }
  static void SetWorldmapCoins(int mapId, int coins, bool raiseEvents = true) {
    GetDataWorld(mapId).SetCoin(coins, raiseEvents);
  }
  static void AddWorldmapCoins(int mapId, int delta, bool raiseEvents = true) {
    GetDataWorld(mapId).AddCoin(delta, raiseEvents);
  }
  static void MinusWorldmapCoins(int mapId, int delta, bool raiseEvents = true) {
    GetDataWorld(mapId).CostCoin(delta, raiseEvents);
  }

  // Stars reached on a level, 0 to 3. They never fall, but 0 resets the level.
  static int GetLevelStage(int mapId, int levelId);
  static void SetLevelStage(int mapId, int levelId, int levelStage);

  // Whether the key or card of a level was earned: 1 or 0. Sync… writes to the current world.
  static int GetItemKeyData(int mapId, int levelId);
  static void SetItemKeyData(int mapId, int levelId, int num);
  static int GetItemCardData(int mapId, int levelId);
  static void SyncKey(int id, int num);
  static void SyncCard(int id, int num);

  // Upgrades: the level of an item, 1 at first, and whether its effect was shown in a level.
  static int GetItemUpgradeData(int restaurantId, int itemId);
  static int GetEffectUpgradeData(int restaurantId, int itemId);

  static int GetTutorial(std::string_view key);
  static void SetTutorial(std::string_view key, int state);

  FIELDS(DataManager, GetWorldMapKeys, SetWorldMapKeys, AddWorldmapKeys, GetWorldmapLevels, SetWorldmapLevels,
         GetNewestMapId, GetWorldmapCoins, SetWorldmapCoins, GetLevelStage, SetLevelStage, GetItemKeyData,
         GetItemCardData, SyncKey, SyncCard, GetItemUpgradeData, GetEffectUpgradeData, GetTutorial,
         SetTutorial)
};
