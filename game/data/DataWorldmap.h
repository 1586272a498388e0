#pragma once
// The player's progress: one category per world of the map, and one per restaurant.
#include "game/data/DataKey.h"
#include "game/data/RecordCategory.h"

class DataWorldmap : public DataManagerBase {
 public:
  const int Id;
  DataKeycard dataKeycard;         // what was earned, by level
  DataManagerBase dataLevelStage;  // stars reached, 0 to 3, by level

  explicit DataWorldmap(int id);

  Saved<int> UnlockState{*this, DataKey::WorldmapKey::UnlockState,
                         0};                                         // highest unlocked level; 0: not started
  Saved<int> KeyUnlock{*this, DataKey::WorldmapKey::KeyUnlock, 11};  // level of the next key gate
  Saved<int> TotalKeys{*this, DataKey::WorldmapKey::TotalKeys, 0};
  Saved<int> RewardWorld{*this, DataKey::WorldmapKey::RewardWorld, 0};  // 1 once claimed
  Saved<int> Levels{*this, DataKey::WorldmapKey::Levels, 0};
  Saved<int> LevelStage{*this, DataKey::WorldmapKey::LevelStage, 0};
  Saved<std::string> FIRSTPLAYMAP2{*this, DataKey::WorldmapKey::FIRSTPLAYMAP2,
                                   ""};  // UTC, of the first start here

  // Nothing keeps coins from falling below 0: callers look first.
  int Coins();
  void AddCoin(int delta, bool raiseEvents = true) { ChangeCoins(Coins() + delta, delta, raiseEvents); }
  void CostCoin(int delta, bool raiseEvents = true) { ChangeCoins(Coins() - delta, delta, raiseEvents); }
  void SetCoin(int coins, bool raiseEvents = true) { ChangeCoins(coins, coins, raiseEvents); }

  void SetPrefix(std::string_view prefix) override;
  void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                    std::string_view stringDatas = {}) override;
  void DeleteAll() override;

 private:
  void ChangeCoins(int coins, int delta, bool raiseEvents);
};

class DataRestaurant : public DataManagerBase {
 public:
  const int Id;
  DataUpgrade dataUpgrade;

  explicit DataRestaurant(int id);

  // "ok", or empty.
  Saved<std::string> UnlockRes{*this, DataKey::RestaurantKey::UnlockRes, ""};
  Saved<std::string> PlayLevelBeginRes{*this, DataKey::RestaurantKey::PlayLevelBeginRes, ""};
  Saved<std::string> RewardFullStar{*this, DataKey::RestaurantKey::RewardFullStar, ""};

  // Whether the effect of an upgrade was not yet shown in a level; the item by its number in decimal.
  bool NeedPlayEffectInGamePlay(std::string_view configName);
  void SavePlayEffectInGamePlay(std::string_view configName);

  void SetPrefix(std::string_view prefix) override;
  void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                    std::string_view stringDatas = {}) override;
  void DeleteAll() override;
};
