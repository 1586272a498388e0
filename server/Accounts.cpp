// Logins and profiles. A device belongs to one account, the last that it has logged in to. Clients also log
// in only to read their profile, so a login never changes who pushed last.
#include "server/Accounts.h"

#include "engine/base/Text.h"

namespace {
// These count bytes, not letters: a name whose letters take three bytes each in UTF-8 can have 32
// of them.
constexpr size_t mostNameBytes = 96, mostAddressBytes = 512, mostInfoBytes = 4096;

// The flag serves both as the reason and as a field of the answer, such as
// {"need_create_new_device": 1}.
[[noreturn]] void RefuseWith(const char* flag) { throw Refusal{flag, Json::Object({{flag, 1}})}; }

// An empty id would be one key shared by every client that sends none, so it is refused before it
// reaches the table.
const std::string& DeviceOf(const ServerCall& call) {
  const std::string& device = call.Text("device_id");
  if (device.empty()) throw Refusal{"no device"};
  return device;
}

// Null when the device has not logged in before, which both logins take as a case of its own.
Json AccountOfDevice(ServerCall& call) {
  return call.sql.Row("SELECT a.* FROM devices d JOIN accounts a ON a.id = d.account WHERE d.id = ?",
                      DeviceOf(call));
}

// The next id is one above the highest, but at least firstRealId. With just the made-up 1001 to
// 1005 in the table, 1006 loses to 100001; the next player then gets 100002. An empty table also
// gives 100001, since coalesce turns the missing maximum into 0. The hooks run after the insert,
// so they can rely on the row.
int Create(ServerCall& call) {
  const Json client = Json::Parse(call.Text("client_info", mostInfoBytes));
  const int id = call.sql
                     .Row(
                         "INSERT INTO accounts (id, start_version, country) "
                         "SELECT max(coalesce(max(id) + 1, 0), ?), ?, ? FROM accounts RETURNING id",
                         Accounts::firstRealId, client["app_version"].AsText(),
                         client["country"].AsText("United States"))["id"]
                     .Int();
  for (auto* tell : Accounts::onCreated) tell(call, id);
  return id;
}

// Names the columns that may go out, so that others, such as social_id and last_device, stay
// behind.
Json Profile(const Json& account) {
  Json profile;
  for (const char* key : {"avatar_id", "avatar_url", "fullname", "avatar_frame"})
    profile.Set(key, account[key]);
  return profile;
}

// The common end of both logins. It first moves the device to this account, whichever it belonged
// to before, because the later steps look up the device's row. The upsert leaves must_choose as it
// was.
Json Welcome(ServerCall& call, int id) {
  const std::string& device = DeviceOf(call);
  call.sql.Run("INSERT INTO devices (id, account) VALUES (?1, ?2) ON CONFLICT DO UPDATE SET account = ?2",
               device, id);
  const std::string save = Saves::Whole(call.sql, id);
  Json data = Json::Object({{"all_data", save}});
  // An account without a save asks the client to push its own. Otherwise the save goes out as it
  // is only if the client already plays as this account and has seen the newest push; in the other
  // cases the choice replaces "all_data" altogether.
  if (save.empty()) {
    data.Set("need_force_push", 1);
  } else if (call.Int("user_id") != id || !Saves::IsInStep(call.sql, id, device)) {
    // Remembered, or a game that ends before it has chosen would come back as if it were in step.
    call.sql.Run("UPDATE devices SET must_choose = 1 WHERE id = ?", device);
    data = Saves::Choice(call.sql, id);
  }
  const Json account = Accounts::Find(call.sql, id);
  // The profile has a name in the loop because, before C++23, a temporary here would be destroyed
  // before its members were walked through.
  for (const Json profile = Profile(account); const auto& [key, value] : profile.Members())
    data.Set(key, value);
  data.Set("user_id", id);
  // Counted for this device, not for the account, which other devices may have pushed to since.
  data.Set("push_number", Saves::LastPush(call.sql, device));
  data.Set("ref_code", Cat("ZEST", id));
  data.Set("start_version", account["start_version"]);
  data.Set("server_time", ServerTime(call.now));
  return data;
}

// An unknown device gets a new account. A known one gets its account back, unless the client
// claims no user, doesn't report a lost one, and the account is tied to a social id: then it has
// logged out and is told to start as a new device. With "has_lost_user" filled in, the same client
// is let in, and Welcome offers a choice if there is a save, as 0 differs from the id.
Json LoginByDevice(ServerCall& call) {
  const int claimed = call.Int("user_id");
  const Json account = AccountOfDevice(call);
  if (account.IsNull()) return Welcome(call, Create(call));
  const bool hasLoggedOut = claimed == 0 && call.Text("has_lost_user").empty();
  if (hasLoggedOut && !account["social_id"].IsNull()) RefuseWith("need_create_new_device");
  return Welcome(call, account["id"].Int());
}

Json LoginBySocialId(ServerCall& call) {
  const std::string& social = call.Text("username");
  if (social.empty()) throw Refusal{"no username"};
  const Json own = AccountOfDevice(call);
  // True when the client plays as the very account that its device belongs to.
  const bool isOwn = !own.IsNull() && own["id"].Int() == call.Int("user_id");
  // AsText falls back to `social` for an account without a social id, so a guest passes and can be
  // tied to it below. An account tied to another id is refused.
  if (isOwn && own["social_id"].AsText(social) != social) RefuseWith("relogin_cloud_as_new");

  int id = call.sql.Row("SELECT id FROM accounts WHERE social_id = ?", social)["id"].Int();
  // The made-up friends have social ids too, but nobody can log in as them.
  if (id && id < Accounts::firstRealId) throw Refusal{"somebody else"};
  if (!id) {
    // A social id seen for the first time goes to the guest account being played, which keeps its
    // progress, or else to a fresh one. An account that already has a different social id can't
    // get here, so none is overwritten.
    id = isOwn ? own["id"].Int() : Create(call);
    call.sql.Run("UPDATE accounts SET social_id = ? WHERE id = ?", social, id);
  }
  Json data = Welcome(call, id);
  // Fills the gap in this answer alone; the row keeps its empty address until the profile is
  // changed.
  if (data["avatar_url"].Text().empty()) data.Set("avatar_url", call.Text("avatar_url", mostAddressBytes));
  return data;
}

Json ChangeProfile(ServerCall& call) {
  const int id = call.User();
  const Json profile = call.Object("new_profile");
  const std::string &name = profile["fullname"].Text(), &address = profile["avatar_url"].Text();
  if (!profile["fullname"].IsText() || name.size() > mostNameBytes || address.size() > mostAddressBytes)
    throw Refusal{"no such profile"};
  // SQLite's max gives null if one argument is null, so coalesce puts in the stored frame first. A
  // profile without a frame keeps, say, 4, while a frame of 0 becomes 1.
  call.sql.Run(
      "UPDATE accounts SET fullname = ?, avatar_url = ?, avatar_id = max(1, ?), "
      "avatar_frame = max(1, coalesce(?, avatar_frame)) WHERE id = ?",
      OneLine(name), address, profile["avatar_id"].Int(),
      profile["avatar_frame"].IsNull() ? Json() : profile["avatar_frame"].Int(), id);
  return Json::Object();
}

// By id, what `show` makes of each account that "user_ids" names.
Json ListAccounts(ServerCall& call, bool bySocialId, const std::function<Json(const Json&)>& show) {
  // Starts as an object so that the answer is {} and not null when nobody is found.
  Json found = Json::Object();
  for (const Json& id : call.List("user_ids")) {
    const Json account = bySocialId ? call.sql.Row("SELECT * FROM accounts WHERE social_id = ?", id.AsText())
                                    : Accounts::Find(call.sql, id.Int());
    // The key is the account's id even when the search was by social id. Unknown ids are left out
    // and repeated ones fall together.
    if (!account.IsNull()) found.Set(account["id"].AsText(), show(account));
  }
  return found;
}

// Here each value is the member printed as text, JSON within JSON, while "user_data_get_list_id"
// gives plain objects.
template <bool bySocialId>
Json ListMembers(ServerCall& call) {
  return ListAccounts(call, bySocialId,
                      [&](const Json& account) { return Accounts::Member(call, account).Print(); });
}

// The network knows who is friends with whom, so there is nothing to keep.
Json AddFriends(ServerCall& call) { return call.List("friend_fb_ids"), Json::Object(); }

// The friends whom the social network of this machine has.
void MakeUpFriends(ServerState& state) {
  int id = 1001;
  for (const char* name : {"Ada", "Bruno", "Chiara", "Deniz", "Emeka"}) {
    // Stars fall by 41 from friend to friend: 1001 % 10 * 41 is 41, which leaves 199, and the
    // fifth has 35.
    Accounts::MakeUp(state.sql, id, name, 240 - id % 10 * 41);
    // MakeUp skips rows that exist, so this runs apart from it and brings the picture addresses in
    // line with the current origin at each start.
    state.sql.Run("UPDATE accounts SET social_id = ?, avatar_id = 3, avatar_url = ? WHERE id = ?", Cat(id),
                  Cat(state.origin, "/", id, "/picture?type=square&height=256&width=256"), id);
    ++id;
  }
}

// The initialiser does the registering; the value itself has no use. As the tables are created
// only if absent, a column added here doesn't reach a database that has them already.
const bool added = Service::Add({
    .tables = R"(
      CREATE TABLE IF NOT EXISTS accounts (
        id INTEGER PRIMARY KEY, social_id TEXT UNIQUE, fullname TEXT DEFAULT '', avatar_id INTEGER DEFAULT 1,
        avatar_url TEXT DEFAULT '', avatar_frame INTEGER DEFAULT 1, country TEXT, start_version TEXT DEFAULT '',
        stars INTEGER DEFAULT 0, level INTEGER DEFAULT 1,
        last_device TEXT, last_sync TEXT DEFAULT '', client_info TEXT DEFAULT '{}');
      CREATE TABLE IF NOT EXISTS devices (id TEXT PRIMARY KEY, account INTEGER, must_choose INTEGER DEFAULT 0))",
    .prepare = MakeUpFriends,
    .protocols = {{"user_login_by_device_id", LoginByDevice},
                  {"user_login_by_cloud_username", LoginBySocialId},
                  {"user_change_profile", ChangeProfile},
                  {"user_info_get_list", ListMembers<false>},
                  {"user_info_get_list_facebook", ListMembers<true>},
                  {"user_data_get_list_id",
                   [](ServerCall& call) { return ListAccounts(call, false, Profile); }},
                  {"friend_add_facebook_friends", AddFriends}},
});
}  // namespace

// An existing row stays untouched. The level grows by one for every three stars: 0 stars give
// level 1, 7 give level 3.
void Accounts::MakeUp(Sql& sql, int id, const std::string& name, int stars, const std::string& country) {
  sql.Run(
      "INSERT OR IGNORE INTO accounts (id, fullname, avatar_id, stars, level, country) VALUES (?, ?, ?, ?, "
      "?, ?)",
      id, name, 1 + id % 2, stars, 1 + stars / 3, country);
}

Json Accounts::Find(Sql& sql, int id) { return sql.Row("SELECT * FROM accounts WHERE id = ?", id); }

Json Accounts::Member(ServerState& state, const Json& account) {
  Json member =
      Json::Object({{"id", account["id"]},
                    {"name", account["fullname"]},
                    {"star", account["stars"]},
                    {"level", account["level"].AsText()},
                    {"avatar_id", account["avatar_id"]},
                    {"avatar_url", account["avatar_url"]},
                    {"avatar_frame", account["avatar_frame"]},
                    {"username", account["social_id"].AsText()},  // never a device id: that is a proof
                    {"login_type", account["social_id"].IsNull() ? 0 : 1},
                    {"team_id", 0}});
  // Comes last so that it can replace the defaults above, such as the team id of 0.
  if (describe) describe(state, member);
  return member;
}
