/*
 * Reads tables through one gate. Read tries the downloaded copy first, lets Fault check it for
 * presence, syntax, needed rows and form, and on a fault logs it and fills the same table from the
 * built-in copy. LoadDataGame runs the start loaders one after the other, and some later ones
 * build on what earlier ones set.
 */
#include "game/data/ConnectDB.h"

#include <exception>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace {
struct Loader {
  std::string_view name;
  void (*load)();
};

// In this order: the country decides which variants of tables are read, and the season pass is read before an
// old season is paid out.
#define LOADER(name) {#name, &ConnectDB::name}
constexpr Loader startLoaders[] = {
    LOADER(LoadControMoveCus),
    LOADER(CheckIAPCountry),
    LOADER(LoadDataShop),
    LOADER(LoadInfoBosster),
    LOADER(LoadMaxAds),
    LOADER(LoadRewardWatchAdsRate),
    LOADER(LoadWatchVideoOffer),
    LOADER(LoadRateAds),
    LOADER(LoadShowSPRest),
    LOADER(LoadKeyIAP),
    LOADER(LoadKeysBundle),
    LOADER(LoadPiggy),
    LOADER(LoadCoinCombo),
    LOADER(LoadRewardFullStarRes),
    LOADER(LoadDataAchievement),
    LOADER(LoadDataDailyTask),
    LOADER(LoadGiftDailyTask),
    LOADER(LoadAdsDecoMission),
    LOADER(LoadVolumeMusic),
    LOADER(LoadDataGiftLanmark),
    LOADER(LoadDataFreshDailyTask),
    LOADER(LoadDataAdsIntertitialAds),
    LOADER(LoadDataFPE),
    LOADER(LoadExchanceCoin),
    LOADER(LoadSeasonPass),
    LOADER(LoadGemMapConvert),
    {"LoadFreeBoostAdsData", [] { ConnectDB::LoadFreeBoostAdsData(1); }},
    LOADER(AutoAddDataRewardSSPOutDate),
    LOADER(LoadFoodFestData),
    LOADER(LoadHandController),
    LOADER(LoadFeaturePack),
    LOADER(LoadNoAds),
    LOADER(LoadUnlockButton),
};
#undef LOADER

// The first of the rows that must be there and is not: "1-8 13" or names.
std::string MissingRow(const Json& table, std::string_view needed) {
  // For "1-8 13" the part 1-8 asks for rows 1 to 8, and 13 for the key 13. A dash without numbers
  // on both sides belongs to a name, which is looked up as it stands.
  for (const std::string& part : Split(needed, ' ')) {
    if (part.empty()) continue;
    size_t dash = part.find('-');
    int first = 0, last = 0;
    if (dash == part.npos || !ReadNumber(part.substr(0, dash), first) ||
        !ReadNumber(part.substr(dash + 1), last)) {
      if (!table.Has(part)) return part;
      continue;
    }
    for (int row = first; row <= last; ++row)
      if (!table.Has(Cat(row))) return Cat(row);
  }
  return {};
}

// As FromJson, but every row, key and field must have its form.
bool ReadStrictly(const ValueType& type, void* value, const Json& json) {
  // Unknown columns pass and a null leaves the field as it is, but an object with no columns at
  // all is refused.
  if (const TypeInfo* record = type.Record())
    return json.IsObject() && json.Size() > 0 && std::ranges::all_of(json.Members(), [&](const auto& member) {
             const Field* field = record->FindField(member.first);
             return !field || member.second.IsNull() ||
                    ReadStrictly(*field->type, field->In(value), member.second);
           });
  if (const auto* rows = dynamic_cast<const MapType*>(&type)) {
    // A faulty download may have left rows behind before the built-in copy is read into the same
    // table.
    rows->Clear(value);
    return json.IsObject() && std::ranges::all_of(json.Members(), [&](const auto& member) {
             void* row = rows->Put(value, member.first);
             return row && ReadStrictly(*type.Item(), row, member.second);
           });
  }
  if (const auto* list = dynamic_cast<const ListType*>(&type); list && json.IsList()) {
    list->Clear(value);
    return std::ranges::all_of(json.Items(), [&](const Json& item) {
      return ReadStrictly(*type.Item(), list->AddItem(value), item);
    });
  }
  // Json takes any shape; every other type that gets here takes a single value only, so an object
  // or list in its place is a fault.
  return (&type == &TypeOf<Json>() || (!json.IsObject() && !json.IsList())) && type.FromJson(value, json);
}

// Empty when the table could be read.
std::string Fault(const std::string& path, std::string_view needed, const ValueType& type, void* table) {
  if (path.empty() || !Files::Exists(path)) return "is missing";
  std::string error;
  const Json json = Json::Parse(Files::Read(path).value_or(""), &error);
  if (json.IsNull()) return Cat("is broken: ", error);
  // Checked before the table is touched; a missing row thus leaves it as it was.
  if (std::string row = MissingRow(json, needed); !row.empty()) return Cat("has no row ", row);
  return ReadStrictly(type, table, json) ? "" : "has another form";
}

// The rows that this version of the game may ask a table for: those of its own copy. Lists of countries and
// devices may shrink.
std::string RowsOf(std::string_view name, const std::string& builtIn, const ValueType& type) {
  std::string rows;
  if (!dynamic_cast<const MapType*>(&type) || name == "IAPCountry" || name == "TestButton") return rows;
  // Keys 1, 2 and 13 give "1 2 13 "; MissingRow skips an empty part such as the one at the end.
  const Json table = Json::Parse(Files::Read(builtIn).value_or(""));
  for (const auto& [row, fields] : table.Members()) rows += row + " ";
  return rows;
}
}  // namespace

void ConnectDB::Read(std::string_view name, std::string_view needed, const ValueType& type, void* table) {
  const std::string file = Cat(name, ".json"), downloaded = Files::Data() + "/Database";
  const std::string builtIn = Files::Asset("database/" + file);
  // The preference is named after the game's version, so without one for this version a download
  // is passed over.
  if (Preferences::Has("VersionDB" + Device::version) && Files::Exists(downloaded)) {
    // A caller's own list replaces the one from the built-in copy, so naming just "1" lets a
    // download drop the other rows.
    const std::string rows = needed.empty() ? RowsOf(name, builtIn, type) : std::string(needed);
    std::string fault = Fault(Cat(downloaded, "/", file), rows, type, table);
    if (fault.empty()) return;
    Log(Cat("downloaded table ", name, " ", fault, "; the built-in one is taken"));
  }
  std::string fault = Fault(builtIn, needed, type, table);
  // Nothing is thrown here: the caller goes on with what was read so far, perhaps an empty table,
  // and must cope with it.
  if (!fault.empty()) LogError(Cat("table ", name, " ", fault));
}

std::string ConnectDB::LoadFileJson(std::string_view fileName) { return Load<Json>(fileName).Print(); }

void ConnectDB::LoadDataGame() {
  for (const Loader& loader : startLoaders) {
    // Caught per loader, so that a failure, such as a row missing for at(), does not keep the
    // later tables from loading.
    try {
      loader.load();
    } catch (const std::exception& error) {
      LogError(Cat(loader.name, ": ", error.what()));
    }
  }
}
