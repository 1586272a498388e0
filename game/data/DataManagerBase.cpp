/*
 * Loads, checks and stores the three value sets of a category. Each set is parsed from its stored
 * text at the first access through Values and stays in memory from then on. A change through Write
 * or Delete goes to the sync journal, then into memory, and then the whole set is printed and
 * stored again. Damaged texts are copied aside by ReadSavedObject before a later write can replace
 * them, and the sound members live on.
 */
#include "game/data/DataManagerBase.h"

#include "engine/base/Log.h"
#include "game/core/PlayerPrefKey.h"
#include "game/data/DataSyncUtils.h"

Json ReadSavedObject(const std::string& storageKey, std::string_view text,
                     const std::function<bool(const std::string& key, const Json& value)>& fits) {
  Json sound = Json::Object();
  if (text.empty()) return sound;
  std::string error;
  const Json read = Json::Parse(text, &error);
  // One bad member costs only itself: the others are still returned.
  for (const auto& [key, value] : read.Members())
    if (fits(key, value)) sound.Members().emplace_back(key, value);
  if (read.IsObject() && sound.Size() == read.Size()) return sound;

  std::string kept = storageKey + "_unreadable";
  // Stops at the first name that is free or already holds this same text, so reading the same
  // damage again adds no further copy. If "_unreadable" holds another text, "_unreadable2" is
  // tried next.
  for (int i = 2; Preferences::Has(kept) && Preferences::Text(kept) != text; ++i)
    kept = Cat(storageKey, "_unreadable", i);
  Preferences::SetText(kept, text);
  if (PlayerPrefKey::LifeOf(storageKey) == PlayerPrefKey::Life::Derived)
    Preferences::SetInt(Preferences::lossMark, 1);
  LogError(Cat("saved text ", storageKey, " has ",
               read.IsObject() ? "unreadable members" : "no values: " + error, "; all of it is kept as ",
               kept));
  return sound;
}

std::string DataManagerBase::StorageKey(Kind kind) const {
  // Indexed by Kind, so the order has to match Ints, Floats, Strings.
  constexpr const char* ends[] = {"_i", "_f", "_s"};
  return StorageKeyPrefix() + ends[kind];
}

Json DataManagerBase::Parse(Kind kind, std::string_view text) const {
  Json read = ReadSavedObject(StorageKey(kind), text, [&](const std::string&, const Json& value) {
    if (kind == Strings) return value.IsText();
    // Whole numbers must be whole: 3 passes as an Int, 3.5 is treated as unreadable.
    return value.IsNumber() && (kind == Floats || value.Number() == value.Int());
  });
  // An Int of 250,000,000 is loaded as 100,000,000 and -5000 as -1000. The stored text keeps the
  // old number until the next write.
  if (kind == Ints)
    for (auto& [key, value] : read.Members()) value = InReach(key, value.Int());
  return read;
}

Json& DataManagerBase::Values(Kind kind) {
  // Null means not loaded. A category without values is an empty object instead, so it is not
  // parsed again at each access.
  if (values_[kind].IsNull()) values_[kind] = Parse(kind, Preferences::Text(StorageKey(kind)));
  return values_[kind];
}

void DataManagerBase::Write(Kind kind, std::string_view key, Json value) {
  // Noted first: a change that was stored but not noted would never reach the server.
  DataSyncUtils::AddChangedKey(StorageKey(kind), key, value);
  Values(kind).Set(key, std::move(value));
  Save(kind);
}

void DataManagerBase::Save(Kind kind) { Preferences::SetText(StorageKey(kind), Values(kind).Print()); }

void DataManagerBase::Clear(Kind kind) {
  Preferences::SetText(StorageKey(kind), "");
  // Back to not loaded: the next access reads the empty text just stored and gets an empty object.
  values_[kind] = {};
}

int DataManagerBase::GetInt(std::string_view key, int defaultValue) {
  // Storing the default goes through Write, so even this read can put an entry into the sync
  // journal.
  if (Read(Ints, key).IsNull()) Write(Ints, key, defaultValue);
  return GetInt(key);
}
int DataManagerBase::GetInt(std::string_view key) { return Read(Ints, key).Int(); }
void DataManagerBase::SetInt(std::string_view key, int value) { Write(Ints, key, value); }

float DataManagerBase::GetFloat(std::string_view key, float defaultValue) {
  if (Read(Floats, key).IsNull()) Write(Floats, key, double(defaultValue));
  return GetFloat(key);
}
float DataManagerBase::GetFloat(std::string_view key) { return float(Read(Floats, key).Number()); }
void DataManagerBase::SetFloat(std::string_view key, float value) { Write(Floats, key, double(value)); }

std::string DataManagerBase::GetString(std::string_view key, std::string_view defaultValue) {
  if (Read(Strings, key).IsNull()) Write(Strings, key, defaultValue);
  return GetString(key);
}
std::string DataManagerBase::GetString(std::string_view key) { return Read(Strings, key).Text(); }
void DataManagerBase::SetString(std::string_view key, std::string_view value) { Write(Strings, key, value); }

bool DataManagerBase::HasKey(std::string_view key) {
  return Values(Strings).Has(key) || Values(Floats).Has(key) || Values(Ints).Has(key);
}

void DataManagerBase::Delete(std::string_view key) {
  // The same key may exist in more than one set, so all three are searched, and only those that
  // have it are noted and stored.
  for (Kind kind : {Ints, Floats, Strings}) {
    if (!Values(kind).Has(key)) continue;
    DataSyncUtils::AddDeletedKey(StorageKey(kind), key);
    Values(kind).Remove(key);
    Save(kind);
  }
}

void DataManagerBase::LoadAllDatas(std::string_view intDatas, std::string_view floatDatas,
                                   std::string_view stringDatas) {
  std::string_view texts[] = {intDatas, floatDatas, stringDatas};
  // An empty text leaves the set null, to be read from the store when needed. Any other text
  // replaces the values in memory, without a note for the server.
  for (Kind kind : {Ints, Floats, Strings})
    values_[kind] = texts[kind].empty() ? Json() : Parse(kind, texts[kind]);
}

void DataManagerBase::DeleteAll() {
  for (Kind kind : {Ints, Strings, Floats}) Clear(kind);
}
