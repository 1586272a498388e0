#pragma once
// The player's progress: one category per world of the map, and one per restaurant.
#include "game/data/DataKey.h"
#include "game/data/RecordCategory.h"

class DataWorldmap : public DataManagerBase {
  using Key = DataKey::WorldmapKey;
  struct LevelSource : SavedSource<int> {
    using SavedSource::SavedSource;
    int Get() const { return std::clamp(SavedSource::Get(), 0, 999); }  // no world has as many
  };
  using Level = Property<LevelSource>;

 public:
  const int Id;
  DataKeycard dataKeycard;         // what was earned, by level
  DataManagerBase dataLevelStage;  // stars reached, 0 to 3, by level

  explicit DataWorldmap(int id);

  Level UnlockState{*this, Key::UnlockState, 0};  // highest unlocked level; 0: not started
  Level KeyUnlock{*this, Key::KeyUnlock, 11};     // level of the next key gate
  Saved<int> TotalKeys{*this, Key::TotalKeys, 0};
  Saved<int> RewardWorld{*this, Key::RewardWorld, 0};  // 1 once claimed
  Saved<int> Levels{*this, Key::Levels, 0}, LevelStage{*this, Key::LevelStage, 0};
  Saved<std::string> FIRSTPLAYMAP2{*this, Key::FIRSTPLAYMAP2, ""};  // UTC, of the first start here

  // Nothing keeps coins from falling below 0: callers look first.
  static constexpr int firstCoins = 200;
  int Coins();
  void AddCoin(int delta, bool raiseEvents = true) {
    ChangeCoins(CappedSum(Coins(), delta), delta, raiseEvents);
  }
  void CostCoin(int delta, bool raiseEvents = true);
  void SetCoin(int coins, bool raiseEvents = true) { ChangeCoins(coins, coins, raiseEvents); }

  void SetPrefix(std::string_view prefix) override;
  void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                    std::string_view stringDatas = {}) override;
  void DeleteAll() override;

 private:
  void ChangeCoins(int coins, int delta, bool raiseEvents);
};

class DataRestaurant : public DataManagerBase {
  using Key = DataKey::RestaurantKey;

 public:
  const int Id;
  DataUpgrade dataUpgrade;

  explicit DataRestaurant(int id);

  // "ok", or empty.
  Saved<std::string> UnlockRes{*this, Key::UnlockRes, ""},
      PlayLevelBeginRes{*this, Key::PlayLevelBeginRes, ""}, RewardFullStar{*this, Key::RewardFullStar, ""};

  // Whether the effect of an upgrade was not yet shown in a level; the item by its number in decimal.
  bool NeedPlayEffectInGamePlay(std::string_view configName);
  void SavePlayEffectInGamePlay(std::string_view configName);

  void SetPrefix(std::string_view prefix) override;
  void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                    std::string_view stringDatas = {}) override;
  void DeleteAll() override;
};
