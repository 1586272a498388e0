/*
 * Tracks which values the server has not accepted yet, and turns the save into the server's format
 * and back. Each noted write lands in dictDataSync and raises a counter, while a mark in the
 * preferences outlives the run. ToJsonLite sends the journal, ToJson the full save. In the other
 * direction IsSound checks a server save and SaveData replaces the local one with it inside a
 * transaction. The two summary methods boil the local and the server's save down to the same
 * StorageData, so that they can be compared.
 */
#include "game/data/DataSyncUtils.h"

#include <algorithm>
#include <functional>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "game/core/GameConstan.h"
#include "game/core/PlayerPrefKey.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"

namespace {
// Stands in the store from the first change until the server has accepted all.
constexpr auto unsentMark = "UNSENT_CHANGES";
constexpr auto dayKey = "day";  // in the category "common"
// Values of the unsent mark. The mark is absent when nothing is waiting for the server.
constexpr int played = 1, onlyWritten = 2;
int changes = 0, lastPlay = 0;  // as many changes had been noted by then

// Never noted for the server, as a category or as a key in any of them.
constexpr std::string_view ignoredKeys[] = {"DailyBonus",
                                            "TimeLogin",
                                            "Rate",
                                            "Intro",
                                            "key_downloaded_i",
                                            "KeyTerm",
                                            "remote_api_config",
                                            "country",
                                            "countryCode",
                                            "social_s",
                                            "social_i",
                                            "SyncUserId",
                                            "SyncUserName",
                                            "SyncLoginType",
                                            "SyncDeviceId",
                                            "SyncLastTime",
                                            "SyncForceLastDeviceId",
                                            "SyncAllDatas",
                                            "onesignal_token",
                                            "onesignal_user_id",
                                            "fb_friends_count",
                                            "SyncFullName",
                                            "player_referal_code",
                                            "invited_by_refcode",
                                            "need_retry_push_profile_data",
                                            "CustomerNew",
                                            "player_time_offset",
                                            "dl_quest",
                                            "dl_quest_i",
                                            "dl_quest_s",
                                            "evtpopup_data_i",
                                            "evtpopup_data_s",
                                            "evtpopup_data_f",
                                            "daily_task_s",
                                            "daily_task_i",
                                            "daily_task_data",
                                            "daily_task_f",
                                            "app_request_data"};

bool Contains(const auto& list, std::string_view text) {
  return std::ranges::find(list, text) != std::end(list);
}

DataSyncUtils::Changes& NoteChange(std::string_view cateId) {
  // Has to come before the mark is set: otherwise the mark of this very change would look like one
  // left by an earlier run and ask for a full push.
  DataSyncUtils::FindLostChanges();
  // An existing mark stays, so a plain write does not turn "played" back into "only written".
  if (!Preferences::Has(unsentMark)) Preferences::SetInt(unsentMark, onlyWritten);
  ++changes;
  // Creates the entry if needed. Even one without changes or deletions makes IsNeedSync true,
  // which NotePlay relies on.
  return DataSyncUtils::dictDataSync[std::string(cateId)];
}

// All that the server keeps, by the key under which it is stored.
struct Category {
  std::string id;
  // Called only when the text is needed, so listing the ids does not print the whole save.
  std::function<std::string()> text;
};
std::vector<Category> Categories() {
  std::vector<Category> all;
  auto add = [&](DataManagerBase& category) {
    // The functions hold references to categories, which stay the same objects when the data model
    // is reloaded.
    all.push_back({category.GetIntStorageKey(), [&category] { return category.IntValuesToJson(); }});
    all.push_back({category.GetStringStorageKey(), [&category] { return category.StringValuesToJson(); }});
    all.push_back({category.GetFloatStorageKey(), [&category] { return category.FloatValuesToJson(); }});
  };
  auto addRecords = [&](auto& records) {
    all.push_back({records.GetStorageKey(), [&records] { return records.UpgradeDataToJson(); }});
  };
  DataModel& model = DataManager::GetDataModel();
  for (DataManagerBase* category : model.listDatas) add(*category);
  addRecords(model.achievement);
  for (int id : GameConstan::lstIdRestaurant) {
    // GetDataRes creates restaurants nobody has asked for yet, as GetDataWorld does for worlds, so
    // the list does not depend on what was visited in this run.
    add(DataManager::GetDataRes(id));
    addRecords(DataManager::GetDataRes(id).dataUpgrade);
  }
  for (int id : GameConstan::lstIdWorldMap) {
    add(DataManager::GetDataWorld(id));
    add(DataManager::GetDataWorld(id).dataLevelStage);
    addRecords(DataManager::GetDataWorld(id).dataKeycard);
  }
  return all;
}

// The text of a category from the server as it is stored here.
std::string Imported(std::string_view id, std::string text) {
  // Records go through their class's own import. Plain value categories are stored just as they
  // come.
  if (id.starts_with("upgr_res")) return DataUpgrade::Import(text);
  if (id.starts_with("keycard_world")) return DataKeycard::Import(text);
  if (id == DataKey::DataCategory::Achievement) return DataAchievement::Import(text);
  return text;
}

// A category from the server is a text that holds its values, or those themselves.
Json ValuesOf(const Json& category) { return category.IsText() ? Json::Parse(category.Text()) : category; }

int StarsIn(const Json& levels) {
  int stars = 0;
  // Each level counts for 0 to 3 stars, whatever the save says: levels with 3, 5 and -1 add up to
  // 3 + 3 + 0 = 6.
  for (const auto& [level, won] : levels.Members()) stars += std::clamp(won.Int(), 0, 3);
  return stars;
}

bool IsCount(const Json& value) {
  // Wider than the limit of InReach: 500,000,000 still passes as sound and is cut to 100,000,000
  // when the category is loaded.
  constexpr double most = 1e9;
  return value.IsNumber() && value.Number() == value.Int() && std::abs(value.Number()) <= most;
}

bool IsSoundMember(std::string_view id, const Json::Member& member) {
  const auto& [key, value] = member;
  if (id.ends_with("_s")) return value.IsText();
  if (id.ends_with("_f")) return value.IsNumber();
  if (id.ends_with("_i")) return IsCount(value);
  // An upgrade record given as a list needs exactly 4 numbers, a key card or achievement record 3.
  // A record given as an object may have any number of members, as long as they are counts.
  const size_t fields = id.starts_with("upgr") ? 4 : 3;  // of a record
  int number = 0;
  return ReadNumber(key, number) && (value.IsObject() || value.Items().size() == fields) &&
         std::ranges::all_of(value.Items(), IsCount) &&
         std::ranges::all_of(value.Members(), IsCount, &Json::Member::second);
}
}  // namespace

bool DataSyncUtils::IsIgnoredKey(std::string_view cateId, std::string_view key) {
  // One match is enough: "social_s" shuts out a whole set, while "country" shuts out that key in
  // every category.
  return Contains(ignoredKeys, cateId) || Contains(ignoredKeys, key);
}

void DataSyncUtils::AddChangedKey(std::string_view cateId, std::string_view k, Json v) {
  if (IsIgnoredKey(cateId, k)) return;
  Changes& noted = NoteChange(cateId);
  noted.ch[std::string(k)] = std::move(v);
  // A key is either changed or deleted in the journal, never both, so the last action wins.
  // Deleting a value and then setting it leaves just the change.
  if (auto deleted = noted.del.find(k); deleted != noted.del.end()) noted.del.erase(deleted);
}

void DataSyncUtils::AddDeletedKey(std::string_view cateId, std::string_view k) {
  if (IsIgnoredKey(cateId, k)) return;
  Changes& noted = NoteChange(cateId);
  noted.del.emplace(k);
  if (auto changed = noted.ch.find(k); changed != noted.ch.end()) noted.ch.erase(changed);
}

bool DataSyncUtils::IsNeedSync() {
  FindLostChanges();
  // Tells of this run's journal alone. Changes lost with an earlier run show up in SyncAllDatas
  // instead.
  return !dictDataSync.empty();
}

// A run that was ended before the server accepted its changes left the mark, but no journal.
void DataSyncUtils::FindLostChanges() {
  static bool looked = false;
  // Looks once per run. Later the mark may come from this run, whose changes are still in the
  // journal.
  if (std::exchange(looked, true)) return;
  if (Preferences::Has(unsentMark)) DataLoginUtils::SyncAllDatas = 1;
}

int DataSyncUtils::ChangeCount() { return changes; }
// changeCount is the value of ChangeCount that the accepted push covered. If it covered 12 and
// there are 15 by now, the mark stays, because 3 changes are still unsent. If the last play was
// noted at 10, that play has arrived, so "played" is lowered to "only written". The journal itself
// is not touched here.
void DataSyncUtils::Accepted(int changeCount) {
  if (changeCount == changes) Preferences::Delete(unsentMark);
  else if (changeCount >= lastPlay && HasPlayed()) Preferences::SetInt(unsentMark, onlyWritten);
}

bool DataSyncUtils::HasPlayed() { return Preferences::Int(unsentMark) == played; }
// Reads the same mark from a set of preferences given as JSON, not from this device's store.
bool DataSyncUtils::HasPlayed(const Json& preferences) { return preferences[unsentMark].Int() == played; }

void DataSyncUtils::NotePlay() {
  NoteChange("common_i");  // so that the server hears of it, even if nothing else has changed
  // Comes after NoteChange, which would otherwise take this mark for one of an earlier run, and
  // replaces the weaker mark that NoteChange may have set.
  Preferences::SetInt(unsentMark, played);
  // Taken after NoteChange has counted this play, so only a push that includes it satisfies the
  // check in Accepted.
  lastPlay = changes;
}

std::string DataSyncUtils::ToJsonLite() {
  Json all = Json::Object();
  // Each category becomes an object with "ch" for changed values and "del" for deleted keys, and
  // goes out as text. Setting pg to 50 and deleting boost1 yields, under cr_i, the text of an
  // object whose "ch" holds pg and whose "del" lists boost1. Empty parts are left out, so a bare
  // note of play is sent as "{}".
  for (const auto& [id, noted] : dictDataSync) {
    Json entry = Json::Object();
    if (!noted.ch.empty()) {
      Json& values = entry.Set("ch", Json::Object());
      for (const auto& [key, value] : noted.ch) values.Members().emplace_back(key, value);
    }
    if (!noted.del.empty()) entry.Set("del", Json::List({noted.del.begin(), noted.del.end()}));
    all.Members().emplace_back(id, entry.Print());
  }
  return all.Print();
}

std::vector<std::string> DataSyncUtils::GetAllDatasCategory() {
  std::vector<std::string> ids;
  for (const Category& category : Categories()) ids.push_back(category.id);
  return ids;
}

void DataSyncUtils::Examine() {
  Preferences::Transaction together;
  // Writes only numbers that are out of reach, so a sound store is left as it is.
  for (const std::string& key : Preferences::Keys())  // what is counted beside the save
    if (const int saved = Preferences::Int(key); saved != InReach(key, saved))
      Preferences::SetInt(key, InReach(key, saved));
  // The text is not used. Printing all categories loads those not yet in memory, and loading logs
  // damaged texts and puts them aside.
  ToJson();
}

void DataSyncUtils::PackDay() {
  DataManagerBase& common = DataManager::GetDataModel().common;
  const std::string day = PlayerPrefKey::Pack({PlayerPrefKey::Life::Day});
  // Written only when it differs, since each write is noted as a change and would call for another
  // sync. SaveData unpacks this text again.
  if (day != common.GetString(dayKey)) common.SetString(dayKey, day);
}

std::string DataSyncUtils::ToJson() {
  Json all = Json::Object();
  // Unlike in ToJsonLite, "ch" holds the complete values of the category as a text, and the entry
  // around it stays an object.
  for (const Category& category : Categories())
    all.Members().emplace_back(category.id, Json::Object({{"ch", category.text()}}));
  return all.Print();
}

bool DataSyncUtils::IsSound(std::string_view jsonData) {
  const Json data = Json::Parse(jsonData);
  for (const std::string& id : GetAllDatasCategory()) {
    // A category may be missing. One that is there has to be sound in all its members, or the
    // whole save is refused.
    if (data[id].IsNull()) continue;
    const Json values = ValuesOf(data[id]);
    if (!values.IsObject() || !std::ranges::all_of(values.Members(), std::bind_front(IsSoundMember, id)))
      return false;
  }
  // Cross-check between two categories: stars won in world 1 while its unlocked level is 0
  // contradict each other, so such a save is refused. The currency numbers must be there as a text
  // as well.
  const Json stars = ValuesOf(data["lvlstg_world1_i"]);
  const bool hasWon =
      std::ranges::any_of(stars.Members(), [](const auto& level) { return level.second.Int() > 0; });
  return data["cr_i"].IsText() && (!hasWon || Json::Parse(data["world1_i"].Text())["unlock"].Int() > 0);
}

void DataSyncUtils::SaveData(std::string_view jsonData) {
  if (jsonData.empty()) return;
  std::string error;
  const Json data = Json::Parse(jsonData, &error);
  // Returns before anything is deleted, so an unreadable answer leaves the local save as it was.
  if (!data.IsObject()) return LogError(Cat("the server's save is unreadable: ", error));

  SaveTransaction together;
  const std::vector<std::string> known = GetAllDatasCategory();
  const int user = DataLoginUtils::SyncUserId, owner = DataLoginUtils::SaveUserId;
  // An owner of 0 means the local save is nobody's yet, so it is treated as belonging to the user
  // who logs in.
  const bool isSameAccount = owner == 0 || owner == user;
  // Read before the deletion and handed to GrantMissing at the very end, when the imported save is
  // in place.
  const Receipts::Book paid = Receipts::Here();
  // Lives and unlimited minutes are counted outside of the save. These are their clocks.
  DataCurrency& currency = DataManager::m_DataCurrency;
  // These are copies of the texts, taken before the deletion empties the store beneath them.
  const std::string refillSince = currency.TimeHeart, unlimitedSince = currency.TimeHeartInfinity;
  DeleteAllKeyWithIgnore(isSameAccount);
  DataLoginUtils::SaveUserId = user;
  for (const auto& [id, value] : data.Members()) {
    if (value.IsNull()) continue;
    // Ids become storage keys as they stand, so unknown ones are skipped. Otherwise an entry named
    // SyncUserId would overwrite the login on this device.
    if (!Contains(known, id)) {
      Log(Cat("left out of the server's save: ", id));
      continue;
    }
    std::string text = Imported(id, value.IsText() ? value.Text() : value.Print());
    // With an empty text the key stays deleted and the category starts without values.
    if (!text.empty()) Preferences::SetText(id, text);
  }
  // The categories in memory still hold the old values, and the next write would store those over
  // the import.
  ReloadGameDatas();
  if (isSameAccount) {
    // Written through the category, so the local clocks are also noted and reach the server. For
    // another account the imported clocks stand.
    currency.TimeHeart = refillSince;
    currency.TimeHeartInfinity = unlimitedSince;
  }
  // Needs the reload above, as the text comes from the imported "common" category.
  if (const std::string day = DataManager::GetDataModel().common.GetString(dayKey); !day.empty())
    PlayerPrefKey::Unpack(day, {PlayerPrefKey::Life::Day});  // saves of earlier versions have none
  if (std::string code = Preferences::Text("invited_by_refcode"); !code.empty())
    DataManager::GetDataModel().common.SetString("invited_by", code);
  Receipts::GrantMissing(paid, !isSameAccount);
}

void DataSyncUtils::DeleteAllKeyWithIgnore(bool keepsAccount) {
  using enum PlayerPrefKey::Life;
  Preferences::Transaction together;
  ClearSyncDatas();  // whoever logs in next does not get these changes
  for (const std::string& key : Preferences::Keys()) {
    const PlayerPrefKey::Life life = PlayerPrefKey::LifeOf(key);
    // Derived keys always go and Device keys always stay. Keys of any other life go only when the
    // account changes.
    if (life == Derived || (life != Device && !keepsAccount)) Preferences::Delete(key);
  }
}

void DataSyncUtils::ReloadGameDatas() { DataManager::GetDataModel().LoadAllDatas(); }

StorageData DataSyncUtils::GetLocalStorageData() {
  StorageData summary;
  summary.playerGem = DataManager::m_DataCurrency.Gems;
  summary.deviceName = Device::Name();
  summary.lastTimeSync = DataLoginUtils::SyncLastTime;
  summary.mapId = DataManager::GetNewestMapId();
  // A world that was not started counts as level 1, as in GetServerStorageData, so both summaries
  // start from the same point.
  summary.levelId = std::max(DataManager::GetWorldmapLevels(summary.mapId), 1);
  summary.coins = DataManager::GetWorldmapCoins(summary.mapId);
  // Stars are summed over all worlds, while level and coins come from the newest one alone.
  for (int world : GameConstan::lstIdWorldMap)
    summary.stars += StarsIn(Json::Parse(DataManager::GetDataWorld(world).dataLevelStage.IntValuesToJson()));
  return summary;
}

StorageData DataSyncUtils::GetServerStorageData(std::string_view allDatas, const Json& dataResponse) {
  StorageData summary;
  const Json all = Json::Parse(allDatas);
  // Stands in when the server's save has no currency numbers, so the comparison shows no
  // difference in gems.
  summary.playerGem = DataManager::m_DataCurrency.Gems;
  if (all.Has("cr_i")) {
    const Json currency = Json::Parse(all["cr_i"].Text());
    summary.playerGem = currency["pg"].Int();
    summary.newUser = currency["newUser"].Int(310);
  }
  for (int world : GameConstan::lstIdWorldMap) {
    summary.stars += StarsIn(ValuesOf(all[Cat("lvlstg_world", world, "_i")]));
    const Json values = Json::Parse(all[Cat("world", world, "_i")].Text());
    int unlocked = values["unlock"].Int();
    // Later worlds in the list overwrite earlier ones, so the last one started decides map, level
    // and coins. With the list 1, 2, 3 and unlocked levels 40, 12 and 0, the summary shows world 2
    // at level 12.
    if (unlocked == 0) continue;
    summary.mapId = world;
    summary.levelId = unlocked;
    // A missing coin entry counts as the starting amount, not as 0.
    summary.coins = values["map_coin"].Int(DataWorldmap::firstCoins);
  }
  // other_info is a JSON text inside the response, so it is parsed a second time.
  summary.deviceName = Json::Parse(dataResponse["other_info"].Text())["device_name"].AsText();
  summary.lastTimeSync = dataResponse["last_time_sync"].AsText();
  // Without any started world the loop leaves map and level unset, and both are raised to 1.
  summary.levelId = std::max(summary.levelId, 1);
  summary.mapId = std::max(summary.mapId, 1);
  return summary;
}
