#pragma once
// Categories that keep a record per number: upgrades, achievements, keys and cards of levels. They are stored
// as one JSON object of records, and sent to the server as lists of the records' fields.
#include <map>

#include "engine/base/Values.h"
#include "game/core/Award.h"
#include "game/data/DataManagerBase.h"

// An upgrade of a restaurant.
struct ModelUpgradeData {
  int id = 0;
  int lvl = 1;    // 1: not upgraded
  int eff = 0;    // carried along
  int effgp = 0;  // 1 once its effect was shown in a level
  FIELDS(ModelUpgradeData, id, lvl, eff, effgp)
};

struct ModelAchievement {
  int id = 0;
  int score = 0;
  int levelDone = 0;  // tiers that were claimed
  FIELDS(ModelAchievement, id, score, levelDone)
};

// What was earned on a level: 1 or 0.
struct ModelKeyCardData {
  int id = 0;
  int key = 0;
  int card = 0;
  FIELDS(ModelKeyCardData, id, key, card)
};

// The first field of a record is its number.
template <class Record>
class RecordCategory : public DataManagerBase {
 public:
  using DataManagerBase::DataManagerBase;

  // The record, or a new one that is not stored. Change it and hand it to SetData.
  Record Get(int id);
  void SetData(const Record& record);

  virtual std::string GetStorageKey() const { return GetPrefix(); }
  std::string UpgradeDataToJson();  // {"5":[5,3,0,1]}
  void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                    std::string_view stringDatas = {}) override;

  // The stored form of records that come as lists or as objects; empty when they are unreadable.
  static std::string Import(std::string_view text);

 private:
  std::map<int, Record> records_;
  bool loaded_ = false;
  std::map<int, Record>& Records();
};

class DataUpgrade : public RecordCategory<ModelUpgradeData> {
 public:
  DataUpgrade() : RecordCategory("upgr") {}
  ModelUpgradeData GetUpgradeData(int itemId) { return Get(itemId); }
};

class DataKeycard : public RecordCategory<ModelKeyCardData> {
 public:
  DataKeycard() : RecordCategory("keycard") {}
  ModelKeyCardData GetKeycardData(int itemId) { return Get(itemId); }
  std::string KeycardDataToJson() { return UpgradeDataToJson(); }
};

class DataAchievement : public RecordCategory<ModelAchievement> {
 public:
  bool ShowAchieNotice = false;                    // a tier was reached and not announced yet
  static inline std::function<void()> scoreAdded;  // set by the map while it is open

  DataAchievement() : RecordCategory("achi") {}
  std::string GetStorageKey() const override { return "achi"; }
  ModelAchievement GetAchievement(int itemId) { return Get(itemId); }
  void AddScoreAchiment(Award award, int number);
  int GetScoreAchiment(int typeAchi) { return Get(typeAchi).score; }
  void SetScoreAchiment(int typeAchi, int numScore);
  int GetLevelDoneAchiment(int typeAchi) { return Get(typeAchi).levelDone; }
  void SetLevelDoneAchiment(int typeAchi, int levelDone);
  void ReloadData() { LoadAllDatas(); }
};
