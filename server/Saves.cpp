// The players' saves: for each storage key of the game a dictionary. The device that pushed last may go on;
// any other has to see that save first, and then pushes with force, unless there is a newer one by then.
#include "engine/base/Text.h"
#include "server/Accounts.h"

namespace {
constexpr size_t mostKeys = 256, mostKeyBytes = 64;
constexpr long long mostSaveBytes = 2 << 20;

Json ObjectIn(const Json& text) {
  Json object = Json::Parse(text.Text());
  if (!object.IsObject()) throw Refusal{"unreadable save"};
  return object;
}

// A text is a delta, {"ch": {…}, "del": […]}; an object {"ch": text} holds the whole dictionary.
Json Changed(Sql& sql, int account, const std::string& key, const Json& sent) {
  // {"ch": ""} empties the key. Nothing of the old save is read here, as the new dictionary
  // replaces it.
  if (!sent.IsText()) return sent["ch"] == Json("") ? Json::Object() : ObjectIn(sent["ch"]);
  const Json delta = ObjectIn(sent);
  if ((delta.Has("ch") && !delta["ch"].IsObject()) || (delta.Has("del") && !delta["del"].IsList()))
    throw Refusal{"unreadable delta"};
  const Json old = Json::Parse(
      sql.Row("SELECT text FROM saves WHERE account = ? AND key = ?", account, key)["text"].Text());
  // {"a": 1, "b": 2} with the delta {"ch": {"b": 3, "c": 4}, "del": ["a"]} becomes {"b": 3, "c":
  // 4}. Deletions come last, so a name in both lists is gone.
  std::map<std::string, Json> values(old.Members().begin(), old.Members().end());
  for (const auto& [name, value] : delta["ch"].Members()) values[name] = value;
  for (const Json& name : delta["del"].Items()) values.erase(name.AsText());
  return Json::Object({values.begin(), values.end()});
}

// What other players see of a save.
void NoteProgress(Sql& sql, int account) {
  // Reads the saves as they are now, so it has to run after they are written. total() gives 0
  // where sum() would give NULL, and a player without progress is at level 1. The level adds up
  // the worlds: 5 unlocked in one and 3 in another make 8.
  sql.Run(R"(UPDATE accounts SET
      stars = (SELECT cast(total(value) AS INTEGER) FROM saves, json_each(text)
               WHERE account = ?1 AND saves.key GLOB 'lvlstg_world[0-9]_i'),
      level = (SELECT max(1, cast(total(text ->> 'unlock') AS INTEGER)) FROM saves
               WHERE account = ?1 AND key GLOB 'world[0-9]_i')
      WHERE id = ?1)",
          account);
}

// A client that does not say what it has seen is believed.
bool HasSeenNewest(ServerCall& call, int account) {
  const std::string& seen = call.Text("last_time_sync");
  return seen.empty() || seen == Accounts::Find(call.sql, account)["last_sync"].AsText();
}

// Checks and writes alternate here, which works because a Refusal takes back all rows written in
// this call, the push number included. Keys that were not sent keep their saves.
Json Push(ServerCall& call) {
  const int account = call.User();
  const std::string& device = call.Text("device_id");
  const bool isForced = call.Int("is_force_update") == 1;
  if (const int number = IntOf(call.Text("push_number")); number > 0) {  // earlier clients have none
    // Pushes of one device can overtake each other. After number 7, another 7 or a late 6 is
    // refused, and 8 goes on.
    if (number <= Saves::LastPush(call.sql, device)) throw Refusal{"a newer push was faster"};
    call.sql.Run("REPLACE INTO pushes VALUES (?, ?)", device, number);
  }
  const Json sent = call.Object("data_sync");
  if (sent.Size() > mostKeys) throw Refusal{"too many keys"};
  // Force counts only together with the newest save's time; without either, the device has to be
  // in step. If device B is refused, it gets the save and its time T, and may then push with force
  // and T. If device A pushes in between, the time has moved on and B has to choose again.
  if (!(isForced && HasSeenNewest(call, account)) && !Saves::IsInStep(call.sql, account, device))
    throw Refusal{"another device has pushed", Saves::Choice(call.sql, account)};

  for (const auto& [key, value] : sent.Members()) {
    if (key.empty() || key.size() > mostKeyBytes) throw Refusal{"no such key"};
    call.sql.Run("REPLACE INTO saves VALUES (?, ?, ?)", account, key, Changed(call.sql, account, key, value));
  }
  // Counted after writing, since the size of a merged delta is not known before. It covers the
  // whole save, not just the keys that were sent.
  const Json size =
      call.sql.Row("SELECT count(*) keys, sum(length(text)) bytes FROM saves WHERE account = ?", account);
  if (size_t(size["keys"].Int()) > mostKeys || size["bytes"].Long() > mostSaveBytes)
    throw Refusal{"the save is too large"};

  // One text for both the table and the answer: HasSeenNewest compares what the client sends back
  // with it letter by letter.
  const std::string now = ServerTime(call.now);
  const Json client = Json::Parse(call.Text("client_info", 4096));
  // From here on this is the device in step, and others are not. Of the client's description only
  // the device's name is kept; if it is unreadable, the earlier one stays.
  call.sql.Run(
      "UPDATE accounts SET last_device = ?, last_sync = ?, client_info = coalesce(?, client_info) WHERE id = "
      "?",
      device, now, client.IsObject() ? Json::Object({{"device_name", client["device_name"]}}) : Json(),
      account);
  call.sql.Run("UPDATE devices SET must_choose = 0 WHERE id = ?", device);
  NoteProgress(call.sql, account);
  return Json::Object({{"last_time_sync", now}});
}

const bool added = Service::Add({
    .tables = R"(
      CREATE TABLE IF NOT EXISTS saves (account INTEGER, key TEXT, text TEXT, PRIMARY KEY (account, key));
      CREATE TABLE IF NOT EXISTS pushes (device TEXT PRIMARY KEY, number INTEGER))",
    .protocols = {{"user_sync_data", Push}},
});
}  // namespace

int Saves::LastPush(Sql& sql, const std::string& device) {
  return sql.Row("SELECT number FROM pushes WHERE device = ?", device)["number"].Int();
}

// The keys of the game with their dictionaries still as texts, so a client has to parse twice. An
// account without saves gives an empty text, not "null".
std::string Saves::Whole(Sql& sql, int account) {
  Json all;
  for (const Json& row : sql.Rows("SELECT key, text FROM saves WHERE account = ? ORDER BY key", account))
    all.Members().emplace_back(row["key"].Text(), row["text"]);
  return all.IsNull() ? "" : all.Print();
}

// Sent with the refusal of a push. The "last_time_sync" in it is what the client has to return
// with its forced push.
Json Saves::Choice(Sql& sql, int account) {
  const Json row = Accounts::Find(sql, account);
  return Json::Object({{"show_choice_popup", 1},
                       {"all_data", Whole(sql, account)},
                       {"other_info", row["client_info"]},
                       {"last_time_sync", row["last_sync"]}});
}

bool Saves::IsInStep(Sql& sql, int account, const std::string& device) {
  // While nobody has pushed to the account, each known device is in step. An unknown account or
  // device gives no row, and so is not.
  return !sql.Row(
                 "SELECT 1 FROM accounts a, devices d WHERE a.id = ? AND d.id = ? "
                 "AND (a.last_device IS NULL OR (a.last_device = d.id AND NOT d.must_choose))",
                 account, device)
              .IsNull();
}
