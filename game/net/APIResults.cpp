/*
 * Turns the text of a server answer into typed records. Parse reads the envelope first, which
 * leaves the payload in dataResponse or dataJArray, and then calls the virtual ReadData, where
 * each protocol picks its fields from those two. ReadData runs even when the envelope was
 * unreadable, so it has to cope with null JSON. Most failures are logged and leave defaults
 * behind, while an unreadable table of teams throws.
 */
#include "game/net/APIResults.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/Dates.h"
#include "game/data/DataSyncUtils.h"

namespace {
void LogUnreadable(std::string_view what) { Log(Cat("APIResultBase Parse: unreadable ", what)); }

// Null counts as plain too, so an absent field passes this check.
bool IsPlain(const Json& value) { return !value.IsObject() && !value.IsList(); }

// A text as it stands, an object or a list as its JSON.
std::string TextOf(const Json& value) { return IsPlain(value) ? value.AsText() : value.Print(); }

template <class T>
void ReadRecord(const Json& json, std::optional<T>& record) {
  // Reading into a local first keeps a half-read record out of the optional, which stays empty on
  // failure.
  if (T read; FromJson(json, read)) record = std::move(read);
  else LogUnreadable(TypeName<T>());
}

template <class T>
void ReadList(const Json& json, std::vector<T>& list) {
  if (!FromJson(json, list)) LogUnreadable(Cat("list of ", TypeName<T>()));
}

// An object whose values are texts that hold records. False at the first that does not read or is not taken.
template <class T>
bool ReadTexts(const Json& table, const std::function<bool(const std::string& key, T record)>& take) {
  // All values are checked before the first is taken, so one nested object rejects the table with
  // nothing stored.
  if (!std::ranges::all_of(table.Members(), IsPlain, &Json::Member::second)) return false;
  // Each value is JSON inside a text and is parsed a second time. Empty texts and "null" are
  // passed over as if read: of the keys "7" with a record and "8" with "", only 7 reaches take. A
  // failure stops the loop, but records taken before it remain.
  return std::ranges::all_of(table.Members(), [&](const Json::Member& entry) {
    T record;
    const std::string text = entry.second.AsText();
    return text.empty() || text == "null" ||
           (FromJson(Json::Parse(text), record) && take(entry.first, std::move(record)));
  });
}

template <class T>
bool ReadTextsById(const Json& table, std::map<int, T>& records) {
  return ReadTexts<T>(table, [&](const std::string& key, T record) {
    int id = 0;
    // The comma expression stores the record and yields true. A key that is not a number, such as
    // "x", yields false and ends the table.
    return ReadNumber(key, id) && (records[id] = std::move(record), true);
  });
}
}  // namespace

// Keeps the items whose type reads as a number and whose quantity is from 1 to 1,000,000, and
// drops the others one by one. Quantities 0 and 1,000,001 both go, while the rest of the list
// survives. The type's value itself is not checked.
Json SoundRewards(const Json& list) {
  constexpr int most = 1'000'000;
  Json sound = Json::List();
  for (const Json& item : list.Items())
    if (int type = 0, quantity = 0; FromJson(item["type"], type) && FromJson(item["quantity"], quantity) &&
                                    quantity >= 1 && quantity <= most)
      sound.Add(item);
  return sound;
}

APIResultBase& APIResultBase::Parse(std::string_view json) {
  ReadEnvelope(json);
  ReadData();
  return *this;
}

void APIResultBase::ReadEnvelope(std::string_view json) {
  const Json all = Json::Parse(json);
  // Returning before status is set leaves it empty, so IsSucessRequest is false for such an
  // answer.
  if (!all.IsObject() || !IsPlain(all["status"])) return LogUnreadable("answer");
  status = all["status"].AsText();
  if (const Json& sent = all["data"]; all.Has("data")) {
    data = TextOf(sent);
    // The payload may come as nested JSON or as a text that contains JSON. Both end up as the same
    // object or list, and `data` holds the text form either way.
    Json value = IsPlain(sent) ? Json::Parse(data) : sent;
    if (IsPlain(value)) return LogUnreadable("data");
    (value.IsObject() ? dataResponse : dataJArray) = std::move(value);
  }
  if (!IsPlain(all["msg"])) return LogUnreadable("msg");
  msg = all["msg"].AsText();
  if (!IsPlain(all["msg_params"])) return LogUnreadable("msg_params");
  msg_params = all["msg_params"].AsText();
  if (dataResponse.IsObject() && !msg_params.empty() && !FromJson(Json::Parse(msg_params), msg_params_dict))
    LogUnreadable("msg_params");
}

void APISaveResult::ReadSave() {
  showChoicePopup = dataResponse["show_choice_popup"].Int();
  needPull = dataResponse["need_pull"].Int();
  allDatas = TextOf(dataResponse["all_data"]);
  // With a damaged save on this device, the server's copy is pulled even if the server did not ask
  // for it, unless the player is to choose. This comes before the soundness check, so a pull
  // decided here is checked as well.
  if (DataSyncUtils::IsDamaged() && showChoicePopup != 1 && !allDatas.empty()) needPull = 1;
  // The save is checked only when it is about to be used. With need_pull 1 and an unsound
  // all_data, isUnreadable becomes true and both flags drop to 0, so callers neither offer nor
  // take it.
  isUnreadable = (showChoicePopup == 1 || needPull == 1) && !DataSyncUtils::IsSound(allDatas);
  if (!isUnreadable) return;
  LogUnreadable("save");
  showChoicePopup = needPull = 0;
}

void APILoginResult::ReadData() {
  ReadSave();
  const Json& from = dataResponse;
  needForcePush = from["need_force_push"].Int();
  pushNumber = from["push_number"].Int();
  userId = from["user_id"].Int();
  fullName = from["fullname"].AsText();
  syncLastTime = from["sync_last_time"].AsText();
  needCreateNewDeviceId = from["need_create_new_device"].Int();
  firstLoginCloud = from["is_first_login_cloud"].Int();
  reloginAsNew = from["relogin_cloud_as_new"].Int();
  avatar_id = from["avatar_id"].Int();
  avatar_url = from["avatar_url"].AsText();
  ref_code = from["ref_code"].AsText();
  start_version = from["start_version"].AsText();
  // If the text does not parse, serverTime keeps the device's UTC time from construction.
  DateTimeUtils::TryParseExact(from["server_time"].Text(), serverTime);
  avatar_frame = from["avatar_frame"].Int();
  // A login that reports success without a positive user id is turned into a refusal: clearing
  // status makes IsSucessRequest false.
  if (IsSucessRequest() && userId <= 0) {
    LogUnreadable("login");
    status.clear();
  }
}

void APIPushDataResult::ReadData() {
  ReadSave();
  const Json& from = dataResponse;
  needReLogin = from["need_relogin"].Int();
  lastTimeSync = from["last_time_sync"].AsText();
  fullName = from["fullname"].AsText();
  avatarId = from["avatar_id"].Int();
}

void APIUserUpdateResult::ReadData() { ReadRecord(dataResponse, datas); }
void APIUserGetTimeResult::ReadData() { ReadRecord(dataResponse, datas); }
void APIUserInfoGetListResult::ReadData() { ReadTextsById(dataResponse, memberData); }
void APIUserInfoGetListFBResult::ReadData() {
  // The keys stay texts here, so unlike in ReadTextsById a key that is not a number is accepted.
  ReadTexts<InfoFriends>(dataResponse, [&](const std::string& key, InfoFriends record) {
    return _userInfoList.emplace_back(key, std::move(record)), true;
  });
}

void APIGetEventTournament::ReadData() { ReadList(dataJArray, eventTournamentInfos); }
void APIGetEventRewardResult::ReadData() { ReadRecord(dataResponse, eventRewardInfos); }
void APIGetEventLeaderBResult::ReadData() { ReadList(dataJArray, itemLeaderboards); }
void APIGetUserRankResult::ReadData() { ReadRecord(dataResponse, itemLeaderboards); }
void APIEventGetUserDataResult::ReadData() { ReadRecord(dataResponse, datas); }
void APIGetListEmailResult::ReadData() { FromJson(dataJArray, datas); }

void APIGetEventInfoResult::ReadData() {
  // An empty object is an ordinary answer here and is neither logged nor read. TakeWeek needs a
  // record that was read and whose status is not 0.
  if (data == "{}") return;
  Log(data);
  ReadRecord(dataResponse, eventTournamentInfos);
  if (eventTournamentInfos && eventTournamentInfos->status != 0) TakeWeek(*eventTournamentInfos);
}

void APITeamGetInfoResult::ReadData() {
  // Both parts are texts holding JSON, hence the second parse. A missing part or "{}" is skipped
  // without a log entry.
  auto has = [&](const char* key) { return dataResponse.Has(key) && dataResponse[key].Text() != "{}"; };
  if (has("mem")) ReadList(Json::Parse(dataResponse["mem"].Text()), memberDatas);
  if (has("team_info")) ReadRecord(Json::Parse(dataResponse["team_info"].Text()), teamDatas);
}

void APITeamInfoGetListResult::ReadData() {
  // Empty data passes and leaves the map empty. Otherwise the exception leaves through Parse and
  // _Parse and is caught in Send.
  if (!data.empty() && !(dataResponse.IsObject() && ReadTextsById(dataResponse, teamDatas)))
    throw std::runtime_error("unreadable table of teams");
}

void APITeamSearchResult::ReadData() { FromJson(dataJArray, teamDatas); }

void DateTimeUtils::TryParseExact(std::string_view time, DateTime& returnValue) {
  if (DateTime read; Dates::TryParseExactFormat(time, read)) returnValue = read;
}

// At 14:00 this goes back to 00:00 today, on to 00:00 tomorrow and one second back, which gives
// 23:59:59 today.
DateTime DateTimeUtils::GetTomorrowTimeStamp() { return DateTime::Now().Date().AddDays(1).AddSeconds(-1); }
