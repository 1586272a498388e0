#pragma once
// One category of the player's save: whole numbers, fractions and texts by key. Each of the three is stored
// as one JSON text, under the category's prefix and "_i", "_f" or "_s". Every write is stored at once and
// noted for the server.
#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

#include "game/data/Property.h"

class DataManagerBase {
 public:
  // A category with a fixed name keeps it as its prefix, whatever SetPrefix says.
  explicit DataManagerBase(std::string_view fixedName = {}) : fixedName_(fixedName) {}
  DataManagerBase(const DataManagerBase&) = delete;
  virtual ~DataManagerBase() = default;

  // Reading with a default stores it when the key is missing; reading without one stores nothing.
  int GetInt(std::string_view key, int defaultValue);
  int GetInt(std::string_view key);
  void SetInt(std::string_view key, int value);
  float GetFloat(std::string_view key, float defaultValue);
  float GetFloat(std::string_view key);
  void SetFloat(std::string_view key, float value);
  std::string GetString(std::string_view key, std::string_view defaultValue);
  std::string GetString(std::string_view key);
  void SetString(std::string_view key, std::string_view value);
  bool HasKey(std::string_view key);
  void Delete(std::string_view key);

  virtual void SetPrefix(std::string_view prefix) { m_StorageKeyPrefix = prefix; }
  const std::string& GetPrefix() const { return m_StorageKeyPrefix; }
  const std::string& StorageKeyPrefix() const { return fixedName_.empty() ? m_StorageKeyPrefix : fixedName_; }
  std::string GetIntStorageKey() const { return StorageKeyPrefix() + "_i"; }
  std::string GetFloatStorageKey() const { return StorageKeyPrefix() + "_f"; }
  std::string GetStringStorageKey() const { return StorageKeyPrefix() + "_s"; }

  // The texts as they are stored.
  std::string IntValuesToJson() { return Values(Ints).Print(); }
  std::string FloatValuesToJson() { return Values(Floats).Print(); }
  std::string StringValuesToJson() { return Values(Strings).Print(); }

  // Takes the values from these texts, or from the store where a text is empty. Stores nothing.
  virtual void LoadAllDatas(std::string_view intDatas = {}, std::string_view floatDatas = {},
                            std::string_view stringDatas = {});
  void ClearIntValues() { Clear(Ints); }
  void ClearFloatValues() { Clear(Floats); }
  void ClearStringValues() { Clear(Strings); }
  virtual void DeleteAll();  // clears all three, without a note for the server

 private:
  enum Kind { Ints, Floats, Strings };
  std::string fixedName_, m_StorageKeyPrefix;
  Json values_[3];  // null: not loaded yet

  std::string StorageKey(Kind kind) const;
  Json Parse(Kind kind, std::string_view text) const;
  Json& Values(Kind kind);
  const Json& Read(Kind kind, std::string_view key) { return Values(kind)[key]; }
  void Write(Kind kind, std::string_view key, Json value);
  void Save(Kind kind);
  void Clear(Kind kind);
};

// Play never gets beyond these. Where a save says so, somebody has edited it, and sums would overflow.
constexpr int InReach(int saved) { return std::clamp(saved, -1000, 100'000'000); }
// An id may be as large as it likes.
constexpr int InReach(std::string_view key, int saved) {
  return key.ends_with("Id") ? saved : InReach(saved);
}

// The object in a stored text; empty for an empty one. What cannot be read is logged, and the text is kept
// under a key of its own, so that the next write does not destroy it. `fits` says which members are sound.
Json ReadSavedObject(const std::string& storageKey, std::string_view text,
                     const std::function<bool(const std::string& key, const Json& value)>& fits);

template <class T>
struct SavedSource {
  using Type = T;
  DataManagerBase& owner;
  std::string key;
  Literal<T> first{};
  bool storesFirst = false;

  SavedSource(DataManagerBase& of, std::string name) : owner(of), key(std::move(name)) {}
  SavedSource(DataManagerBase& of, std::string name, Literal<T> missing)
      : owner(of), key(std::move(name)), first(missing), storesFirst(true) {}

  T Get() const {
    if constexpr (std::is_same_v<T, int>) return storesFirst ? owner.GetInt(key, first) : owner.GetInt(key);
    else if constexpr (std::is_same_v<T, float>)
      return storesFirst ? owner.GetFloat(key, first) : owner.GetFloat(key);
    else return storesFirst ? owner.GetString(key, first) : owner.GetString(key);
  }
  void Set(const T& value) {
    if constexpr (std::is_same_v<T, int>) owner.SetInt(key, value);
    else if constexpr (std::is_same_v<T, float>) owner.SetFloat(key, value);
    else owner.SetString(key, value);
  }
};

// A value of a category: Saved<int> TotalCard{*this, "total_card", 6}. The third argument is stored when the
// value is read while it is missing.
template <class T>  // int, float or std::string
using Saved = Property<SavedSource<T>>;

// A count that never falls below 0.
struct AmountSource : SavedSource<int> {
  using SavedSource::SavedSource;
  void Set(int value) { SavedSource::Set(std::max(value, 0)); }
};
using Amount = Property<AmountSource>;
