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

// Empty when the table could be read.
std::string Fault(const std::string& path, std::string_view needed, const ValueType& type, void* table) {
  if (path.empty() || !Files::Exists(path)) return "is missing";
  std::string error;
  const Json json = Json::Parse(Files::Read(path).value_or(""), &error);
  if (json.IsNull()) return Cat("is broken: ", error);
  if (std::string row = MissingRow(json, needed); !row.empty()) return Cat("has no row ", row);
  return type.FromJson(table, json) ? "" : "has another form";
}
}  // namespace

void ConnectDB::Read(std::string_view name, std::string_view needed, const ValueType& type, void* table) {
  std::string file = Cat(name, ".json"), downloaded = Files::Data() + "/Database";
  if (Preferences::Has("VersionDB" + Device::version) && Files::Exists(downloaded)) {
    std::string fault = Fault(Cat(downloaded, "/", file), needed, type, table);
    if (fault.empty()) return;
    Log(Cat("downloaded table ", name, " ", fault, "; the built-in one is taken"));
  }
  std::string fault = Fault(Files::Asset("database/" + file), needed, type, table);
  if (!fault.empty()) LogError(Cat("table ", name, " ", fault));
}

std::string ConnectDB::LoadFileJson(std::string_view fileName) { return Load<Json>(fileName).Print(); }

void ConnectDB::LoadDataGame() {
  for (const Loader& loader : startLoaders) {
    try {
      loader.load();
    } catch (const std::exception& error) {
      LogError(Cat(loader.name, ": ", error.what()));
    }
  }
}
