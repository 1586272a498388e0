// A team's messages: words, stickers, who came and went, and requests for lives and boosters.
#include <algorithm>

#include "engine/base/Text.h"
#include "server/Accounts.h"
#include "server/Mail.h"
#include "server/Socket.h"
#include "server/Teams.h"

namespace {
constexpr int keptMessages = 100;  // besides the open requests
constexpr size_t mostWordsBytes = 900;
// A request stays open for 14400 seconds.
constexpr int hour = 3600, requestSeconds = 4 * hour;
// Holds kinds 0 and 1 and is indexed without a check, so Ask must not be called with another kind.
// Under the second entry a player waits four more hours after the request has ended.
constexpr int cooldownSeconds[] = {4 * hour, 8 * hour};           // by kind
constexpr int boosters[] = {1, 3, 4, 5, 6, 7, 8, 9, 10, 11, 26};  // kinds of reward that a mail can bring
// Sent for a new entry that isn't plain words, and again when somebody helps.
constexpr auto changed = "team_has_request_change_result";

// Works on its own copy. A missing time becomes an empty text, and the number of helpers needed is
// 0 for a message that isn't a request.
Json Shown(Json message) {
  for (const char* key : {"time_request", "time_expired"})
    message.Set(key, message[key].IsNull() ? "" : ServerTime(message[key].Long()));
  message.Set("request_number",
              message["request_id"].Int() ? Chat::Needed(message["request_type"].Int()) : 0);
  return message;
}

// Reads through the view, which adds the sender's name, picture and request_id to the bare row.
Json Message(Sql& sql, const Json& id) {
  return Shown(sql.Row("SELECT * FROM message_list WHERE id = ?", id));
}

struct Entry {
  int team, account;
  Chat::Kind kind;
  std::string words = {};
  int sticker = 0, page = 0, booster = 0;
  // Null means that it doesn't expire: in SQL a comparison with null isn't true, so Expire passes
  // it by.
  Json expires = {};
};

// Stores the entry, trims the team's history and then tells the team. The row is read back for the
// push because the client needs the columns that the view adds.
void Post(ServerState& state, const Entry& entry) {
  const Json row = state.sql.Row(
      "INSERT INTO messages (team, user_id, request_type, msg, sticker_id, sticker_cate, object_type, "
      "time_request, time_expired) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?) RETURNING id",
      entry.team, entry.account, int(entry.kind), entry.words, entry.sticker, entry.page, entry.booster,
      state.Seconds(), entry.expires);
  // Skips the newest 100 that aren't requests and deletes the rest, so the 101st message drops the
  // oldest. SQLite takes OFFSET only after LIMIT, and -1 means no limit. The team isn't told of
  // what is trimmed.
  state.sql.Run(
      "DELETE FROM messages WHERE id IN (SELECT id FROM message_list WHERE team = ? AND NOT request_id "
      "ORDER BY id DESC LIMIT -1 OFFSET ?)",
      entry.team, keptMessages);
  Push::ToTeam(state, entry.team, entry.kind == Chat::Words ? "team_chat_send_message_result" : changed,
               Message(state.sql, row["id"]));
}

// Gathers the ids so that a team gets one push however many messages went. Without rows nothing is
// sent.
void TellRemoved(ServerState& state, const std::vector<Json>& rows) {
  std::map<int, Json> byTeam;
  for (const Json& row : rows) byTeam[row["team"].Int()].Add(row["id"]);
  for (const auto& [team, ids] : byTeam) Push::ToTeam(state, team, "team_has_request_remove_result", ids);
}

// Deletes and collects in one statement, so exactly the rows that went are announced. It runs on
// the tick and also before a history is read.
void Expire(ServerState& state) {
  TellRemoved(state, state.sql.Rows("DELETE FROM messages WHERE time_expired <= ? RETURNING team, id",
                                    state.Seconds()));
}

// A row whose time has passed isn't found and so counts as 0. It stays in the table until the next
// request of that kind replaces it.
long long CooldownEnd(ServerState& state, int account, Chat::Kind kind) {  // 0: it may ask
  return state.sql
      .Row("SELECT until FROM cooldowns WHERE account = ? AND kind = ? AND until > ?", account, int(kind),
           state.Seconds())["until"]
      .Long();
}

// ---- Events ----

// The sender's account, if it is in the team that it names.
int Member(SocketCall& call) {
  // A player without a team has 0 here and is refused, even if the message names team 0 as well.
  const int team = Teams::Of(call.sql, call.socket.account);
  if (!team || team != call.payload["team_id"].Int()) throw Refusal{"no member"};
  return call.socket.account;
}

Json JoinTopic(SocketCall& call) {
  call.socket.topic = Teams::Of(call.sql, Member(call));
  return Json::Object();
}

Json LeaveTopic(SocketCall& call) {
  // Compares first, so that a late farewell to the old team doesn't cut off the topic of a new
  // one. Membership isn't asked for, as the player may have left the team by now.
  if (call.socket.topic == call.payload["team_id"].Int()) call.socket.topic = 0;
  return Json::Object();
}

Json History(SocketCall& call) {
  const int team = Teams::Of(call.sql, Member(call));
  // Clears what has ended since the last tick, or the list could show requests that nobody can
  // answer.
  Expire(call);
  Json messages = Json::List();
  for (const Json& row : call.sql.Rows("SELECT * FROM message_list WHERE team = ? ORDER BY id", team))
    messages.Add(Shown(row));
  return messages;
}

// Whatever it says of its sender counts for nothing: the connection tells who that is.
Json Say(SocketCall& call) {
  JoinTopic(call);  // words that were held back over a new connection come before its topic
  const Json& sent = call.payload;
  Chat::Say(call, Member(call), sent["msg"].Text(), sent["sticker_id"].Int(), sent["sticker_cate"].Int());
  return {};
}

Json Cooldowns(SocketCall& call) {
  // The server's time goes along so that the client can work out the wait without trusting its own
  // clock. An empty text means that it may ask now.
  Json times = Json::Object({{"time_server", ServerTime(call.now)}});
  for (const auto& [key, kind] : {std::pair{"boost", Chat::Booster}, {"heart", Chat::Life}}) {
    const long long end = CooldownEnd(call, Member(call), kind);
    times.Set(key, end ? ServerTime(end) : "");
  }
  return Json::Object({{"data", times}});
}

// The kind is part of the function's type, so one body serves two events in the table below. For a
// life, Chat::Ask ignores "boost_id".
template <Chat::Kind kind>
Json Ask(SocketCall& call) {
  return Chat::Ask(call, Member(call), kind, call.payload["boost_id"].Int()), Json::Object();
}

template <Chat::Kind kind>
Json Give(SocketCall& call) {
  return Chat::Give(call, Member(call), kind, call.payload["request_id"].Int());
}

// The view gives requests their own id as request_id and other messages 0; trimming, EndRequests
// and Shown all depend on that. accepted_number is computed from the list of givers, so the two
// can't drift apart. AUTOINCREMENT keeps the id of a deleted message from being given to a new
// one, which a client might mistake for it.
const bool added = Service::Add({
    .tables = R"(
      CREATE TABLE IF NOT EXISTS messages (
        id INTEGER PRIMARY KEY AUTOINCREMENT, team INTEGER, user_id INTEGER, request_type INTEGER, msg TEXT,
        sticker_id INTEGER, sticker_cate INTEGER, object_type INTEGER, time_request INTEGER, time_expired INTEGER,
        accepted_users TEXT DEFAULT '[]',
        accepted_number INTEGER AS (json_array_length(accepted_users)));
      CREATE INDEX IF NOT EXISTS messages_by_team ON messages (team);
      CREATE VIEW IF NOT EXISTS message_list AS
        SELECT m.*, iif(request_type IN (0, 1, 5), m.id, 0) request_id, fullname, avatar_id, avatar_url, avatar_frame
        FROM messages m JOIN accounts a ON a.id = m.user_id;
      CREATE TABLE IF NOT EXISTS cooldowns (account INTEGER, kind INTEGER, until INTEGER, PRIMARY KEY (account, kind));
      CREATE TABLE IF NOT EXISTS helps (account INTEGER, kind INTEGER, at INTEGER);
      CREATE INDEX IF NOT EXISTS helps_by_account ON helps (account))",
    .events = {{"team_join_topic", JoinTopic},
               {"team_leave_topic", LeaveTopic},
               {"team_get_current_message", History},
               {"team_chat_send_message", Say},
               {"team_user_request_time", Cooldowns},
               {"team_send_request_heart", Ask<Chat::Life>},
               {"team_send_request_boost", Ask<Chat::Booster>},
               {"team_accept_request_heart", Give<Chat::Life>},
               {"team_accept_request_boost", Give<Chat::Booster>}},
    .tick = Expire,
});
}  // namespace

void Chat::Say(ServerState& state, int account, const std::string& words, int sticker, int page) {
  // A sticker needs words too. The length is measured before OneLine changes the text.
  if (words.empty() || words.size() > mostWordsBytes) throw Refusal{"no such message"};
  Post(state, {Teams::Of(state.sql, account), account, Words, OneLine(words), sticker, page});
}

// Both checks come before the cooldown is written, so a refused request costs no waiting time. The
// cooldown belongs to the account and stays with it through a change of team.
void Chat::Ask(ServerState& state, int account, Kind kind, int booster) {
  if (CooldownEnd(state, account, kind)) throw Refusal{"too early"};
  if (kind == Booster && !std::ranges::count(boosters, booster)) throw Refusal{"no such booster"};
  state.sql.Run("REPLACE INTO cooldowns VALUES (?, ?, ?)", account, int(kind),
                state.Seconds() + cooldownSeconds[kind]);
  // Asked at second 10000, it expires at 24400; with the longer cooldown the player may ask again
  // at 38800.
  Post(state, {.team = Teams::Of(state.sql, account),
               .account = account,
               .kind = kind,
               .booster = kind == Booster ? booster : 0,
               .expires = state.Seconds() + requestSeconds});
}

// Anyone in the team but the asker can help once, until enough have. Each help is rewarded by mail
// at once, without waiting for the others.
Json Chat::Give(ServerState& state, int account, Kind kind, int request) {
  const int team = Teams::Of(state.sql, account);
  // Team and kind are part of the search, so a request of another team is treated like one that is
  // gone.
  const Json row = state.sql.Row("SELECT * FROM message_list WHERE id = ? AND team = ? AND request_type = ?",
                                 request, team, int(kind));
  Json givers = Json::Parse(row["accepted_users"].Text());
  const int asker = row["user_id"].Int();
  // The game shows these terms to the player.
  const char* objection = row["time_expired"].Long() <= state.Seconds()            ? "Social/HELP_ENDED"
                          : asker == account                                       ? "Social/HELP_OWN"
                          : std::ranges::count(givers.Items(), Json(Cat(account))) ? "Social/HELP_GIVEN"
                          : int(givers.Size()) >= Needed(kind)                     ? "Social/HELP_COMPLETE"
                                                                                   : nullptr;
  if (objection) {
    // A request that is gone has no row to show, so the answer carries just its id and kind,
    // enough for the client to find it.
    Json message =
        row.IsNull() ? Json::Object({{"request_id", request}, {"request_type", int(kind)}}) : Shown(row);
    message.Set("msg", objection);
    throw Refusal{objection, message};
  }
  givers.Add(Cat(account));
  state.sql.Run("UPDATE messages SET accepted_users = ? WHERE id = ?", givers, request);
  state.sql.Run("INSERT INTO helps VALUES (?, ?, ?)", account, int(kind), state.Seconds());

  const std::string giver = Accounts::Find(state.sql, account)["fullname"].Text();
  if (kind == Life)
    Mail::Send(state, asker,
               {.sender = "Social",
                .title = "A life for you",
                .content = "You have received one life from " + giver,
                .gift = Mail::Gift({{Mail::Life, 1}})});
  else
    Mail::Send(state, asker,
               {.sender = "Your team",
                .title = "A booster for you",
                .content = giver + " has sent the booster that you asked for. Happy cooking!",
                .gift = Mail::Gift({{row["object_type"].Int(), 1}})});
  // Read again, as `row` still has the old givers. A complete request isn't deleted here; it stays
  // until it expires or is ended.
  const Json message = Message(state.sql, request);
  Push::ToTeam(state, team, changed, message);
  return message;
}

// The name becomes part of the text, so a later change of name doesn't alter it. Any kind besides
// Joined and Left is worded as a wish to join.
void Chat::Announce(ServerState& state, int team, int account, Kind kind) {
  const char* deed = kind == Joined ? " joined the team"
                     : kind == Left ? " left the team"
                                    : " wants to join the team";
  Post(state, {team, account, kind, Accounts::Find(state.sql, account)["fullname"].Text() + deed});
}

// Ordinary messages have request_id 0, which is no message's id, so the player's words stay and
// only the requests go.
void Chat::EndRequests(ServerState& state, int team, int account) {
  TellRemoved(state, state.sql.Rows("DELETE FROM messages WHERE id IN (SELECT request_id FROM message_list "
                                    "WHERE team = ? AND user_id = ?) RETURNING team, id",
                                    team, account));
}
