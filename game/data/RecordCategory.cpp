/*
 * Keeps numbered records in a map that is filled from Preferences on first use. Get hands out
 * copies, and SetData reports the change for syncing, updates the map and writes all of it back.
 * LoadAllDatas only marks the map as outdated, while Import turns records from the server into the
 * stored form without touching it. The achievement methods at the end all read a record, change
 * one field and store it.
 */
#include "game/data/RecordCategory.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/data/DataSyncUtils.h"

namespace {
// The values stand in the order of FIELDS and carry no names, so reordering a record's fields
// changes what the server's lists mean.
template <class Record>
Json ListOf(const Record& record) {
  Json list = Json::List();
  TypeOf<Record>();
  for (const Field& field : typeInfo<Record>.Fields()) list.Add(field.type->ToJson(field.In(&record)));
  return list;
}

// From an object, or from a list of all fields. All of them are whole numbers.
template <class Record>
bool ReadRecord(const Json& json, Record& record) {
  TypeOf<Record>();
  const std::vector<Field>& fields = typeInfo<Record>.Fields();
  // A list may be longer than the fields but not shorter; an object may lack some, which then keep
  // the value that the record already has.
  if (!json.IsObject() && json.Items().size() < fields.size()) return false;
  for (size_t i = 0; i < fields.size(); ++i) {
    const Json& value = json.IsObject() ? json[fields[i].name] : json[i];
    if (value.IsNull() && json.IsObject()) continue;
    // On failure the fields before this one are already overwritten, so callers must drop the
    // record.
    if (!fields[i].type->Read(fields[i].In(&record), value.AsText(), nullptr)) return false;
  }
  return true;
}

// What no kitchen or list can show comes into range.
template <class Record>
void Mend(Record& record) {
  if constexpr (std::is_same_v<Record, ModelAchievement>) {
    record.score = InReach(record.score);
    record.levelDone = std::clamp(record.levelDone, 0, 5);
  }
  // A level of 0 becomes 1, and 7 becomes 3.
  if constexpr (std::is_same_v<Record, ModelUpgradeData>) record.lvl = std::clamp(record.lvl, 1, 3);
}

template <class Record>
Record NewRecord(int id) {
  Record record;
  record.id = id;
  return record;
}
}  // namespace

template <class Record>
std::map<int, Record>& RecordCategory<Record>::Records() {
  if (loaded_) return records_;
  loaded_ = true;
  // After LoadAllDatas the map still holds the former records.
  records_.clear();
  ReadSavedObject(GetStorageKey(), Preferences::Text(GetStorageKey()),
                  [&](const std::string& key, const Json& value) {
                    int id;
                    if (!ReadNumber(key, id)) return false;
                    Record record = NewRecord<Record>(id);
                    if (!value.IsObject() || !ReadRecord(value, record)) return false;
                    Mend(record);
                    records_[id] = record;
                    return true;
                  });
  return records_;
}

template <class Record>
Record RecordCategory<Record>::Get(int id) {
  auto found = Records().find(id);
  return found == records_.end() ? NewRecord<Record>(id) : found->second;
}

template <class Record>
void RecordCategory<Record>::SetData(const Record& record) {
  DataSyncUtils::AddChangedKey(GetStorageKey(), Cat(record.id), ListOf(record));
  // Goes through Records(), not records_: the next line saves the whole map, and records that were
  // not loaded yet would be lost.
  Records()[record.id] = record;
  Preferences::SetText(GetStorageKey(), ToJson(records_).Print());
}

template <class Record>
std::string RecordCategory<Record>::UpgradeDataToJson() {
  Json all = Json::Object();
  for (const auto& [id, record] : Records()) all.Members().emplace_back(Cat(id), ListOf(record));
  return all.Print();
}

template <class Record>
void RecordCategory<Record>::LoadAllDatas(std::string_view intDatas, std::string_view floatDatas,
                                          std::string_view stringDatas) {
  DataManagerBase::LoadAllDatas(intDatas, floatDatas, stringDatas);
  loaded_ = false;
}

template <class Record>
std::string RecordCategory<Record>::Import(std::string_view text) {
  const Json json = Json::Parse(text);
  if (!json.IsObject()) return {};
  std::map<int, Record> records;
  for (const auto& [key, value] : json.Members()) {
    int id;
    Record record;
    // The key's number is set first, for objects without an id. An id in the value replaces it and
    // decides the place: "7":[5,3,0,1] is stored as record 5.
    if (ReadNumber(key, id) && (record.id = id, ReadRecord(value, record))) records[record.id] = record;
    else LogError(Cat("unreadable record ", key, " of a save from the server: ", value.Print()));
  }
  return ToJson(records).Print();
}

// The templates are defined in this file alone, so a new kind of record needs its own line here to
// link.
template class RecordCategory<ModelUpgradeData>;
template class RecordCategory<ModelKeyCardData>;
template class RecordCategory<ModelAchievement>;

void DataAchievement::AddScoreAchiment(Award award, int number) {
  const int typeAchi = int(award);
  SetScoreAchiment(typeAchi, CappedSum(Get(typeAchi).score, number));
  // Called after the score is stored, so a listener reads the new one. The check is needed because
  // calling an empty std::function throws.
  if (scoreAdded) scoreAdded();
}
void DataAchievement::SetScoreAchiment(int typeAchi, int numScore) {
  ModelAchievement record = Get(typeAchi);
  record.score = numScore;
  SetData(record);
}
void DataAchievement::SetLevelDoneAchiment(int typeAchi, int levelDone) {
  ModelAchievement record = Get(typeAchi);
  record.levelDone = levelDone;
  SetData(record);
}
