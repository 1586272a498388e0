// Teams and who is in them. A player is in one team, or waits for the answer of one, or neither.
#include "server/Teams.h"

#include "engine/base/Text.h"
#include "server/Accounts.h"
#include "server/Socket.h"

namespace {
constexpr int pageSize = 50, offers = 20, mostDescriptionBytes = 1024;
constexpr int weekSeconds = 7 * 86400;

// Reads the view, so the result has the counted fields such as member and score too. It throws
// instead of returning null, and callers use the fields unchecked.
Json Find(Sql& sql, int id) {
  Json team = sql.Row("SELECT * FROM team_list WHERE id = ?", id);
  if (team.IsNull()) throw Refusal{"no such team"};
  return team;
}

// The gate for what only an owner may do: Edit and both answers to a request take their team from
// here, not straight from the call.
Json Owned(ServerCall& call) {
  Json team = Find(call.sql, call.Int("team_id"));
  if (team["owner_id"].Int() != call.User()) throw Refusal{"not the owner"};
  return team;
}

// ---- What is shown ----

// Lives and boosters of the last seven days. Made-up players have always given some.
int Given(ServerState& state, int account, Chat::Kind kind) {
  const Json row = state.sql.Row("SELECT count(*) n FROM helps WHERE account = ? AND kind = ? AND at > ?",
                                 account, int(kind), state.Seconds() - weekSeconds);
  // The made-up share depends on the id alone, so it is the same at each call: account 5, if
  // made-up, adds 35 % 19 = 16 lives or 35 % 4 = 3 boosters.
  return row["n"].Int() +
         (account >= Accounts::firstRealId ? 0 : account * 7 % (kind == Chat::Life ? 19 : 4));
}

// Reached through Accounts::describe, which is set at prepare below. The member must have its id
// and star already. Without a team the row is null and team_id becomes 0; an application does not
// count as a team.
void Describe(ServerState& state, Json& member) {
  const int id = member["id"].Int();
  const Json team = state.sql.Row(
      "SELECT t.id, owner_id FROM members m JOIN teams t ON t.id = m.team WHERE account = ? AND NOT pending",
      id);
  member.Set("team_id", team["id"].Int());
  member.Set("leader", int(team["owner_id"].Int() == id));
  member.Set("score", member["star"].Int());
  member.Set("heart_point", Given(state, id, Chat::Life));
  member.Set("boost_point", Given(state, id, Chat::Booster));
}

Json Details(ServerCall& call, int id) {
  Json team = Find(call.sql, id), members = Json::List();
  int lives = 0, boosters = 0;
  for (const Json& account : call.sql.Rows("SELECT a.* FROM members m JOIN accounts a ON a.id = m.account "
                                           "WHERE team = ? AND NOT pending ORDER BY stars DESC, a.id",
                                           id)) {
    Json member = Accounts::Member(call, account);
    // Size is taken before the member is added, so the first gets rank 1. Equal stars are ordered
    // by id and still get different ranks.
    member.Set("rank", int(members.Size()) + 1);
    lives += member["heart_point"].Int();
    boosters += member["boost_point"].Int();
    members.Add(std::move(member));
  }
  team.Set("total_help_heart", lives);
  team.Set("total_help_boost", boosters);
  const Json own =
      call.sql.Row("SELECT pending FROM members WHERE account = ? AND team = ?", call.User(), id);
  // 0 for a member, 1 for a player who waits for an answer, -1 for one who has no row in this
  // team.
  team.Set("join_status", own["pending"].Int(-1));
  // Both values are JSON printed into a string, not nested objects. Mine keeps the same shape when
  // there is no team.
  return Json::Object({{"team_info", team.Print()}, {"mem", members.Print()}});
}

Json Mine(ServerCall& call) {
  // Does not ask about pending, so an applicant is shown the team that it waits for.
  const Json own = call.sql.Row("SELECT team FROM members WHERE account = ?", call.User());
  return own.IsNull() ? Json::Object({{"team_info", "{}"}, {"mem", "[]"}}) : Details(call, own["team"].Int());
}

Json ListByIds(ServerCall& call) {
  Json found = Json::Object();
  // Ids without a team are left out, so the answer can be shorter than the list that was sent.
  for (const Json& id : call.List("team_ids"))
    if (const Json team = call.sql.Row("SELECT * FROM team_list WHERE id = ?", id.Int()); !team.IsNull())
      found.Set(team["id"].AsText(), team.Print());
  return found;
}

// The best first. An empty text or country leaves none out.
Json Ranked(ServerCall& call, const std::string& part, const std::string& country) {
  // Pages count from 0: page 2 skips 50 * 2 = 100 teams. The id settles equal scores, so that the
  // order is the same from one page to the next.
  return Json::List(
      call.sql.Rows("SELECT * FROM team_list WHERE instr(lower(name), lower(?1)) AND ?2 IN ('', country) "
                    "ORDER BY score DESC, id LIMIT ?3 OFFSET ?3 * ?4",
                    Trim(part), country, pageSize, call.Int("page")));
}

// Those with room: first those that the player has the stars for, and among them those of real players.
Json Offer(ServerCall& call) {
  // A comparison gives 0 or 1, and 0 sorts first: with 10 stars, a team that requires 8 comes
  // before one that requires 12. A player without stars counts as having 1, the least that Write
  // stores.
  return Json::List(
      call.sql.Rows("SELECT * FROM team_list WHERE member < ? ORDER BY require_star > ?, owner_id < ?, type, "
                    "require_star, id LIMIT ?",
                    Teams::mostMembers, std::max(Accounts::Find(call.sql, call.User())["stars"].Int(), 1),
                    Accounts::firstRealId, offers));
}

// ---- What is done ----

// Three to twelve 16-bit units, as the forms count them, and nobody else's.
std::string NameFor(ServerCall& call, int team) {
  const std::string& sent = call.Text("team_name");
  const std::string name(Trim(OneLine(sent)));
  int units = 0;
  bool isPrintable = !name.empty();
  // Counts the text as it was sent, blanks at its ends included, while the trimmed name is what
  // gets compared and stored. NextLetter moves the position on.
  for (size_t at = 0; at < sent.size();) {
    const char32_t letter = NextLetter(sent, at);
    // Letters beyond 0xffff take two units in UTF-16, so six of them fill a name.
    units += letter > 0xffff ? 2 : 1;
    // Refuses control characters and U+FFFD, the sign that stands for text that could not be
    // decoded.
    isPrintable &= letter >= ' ' && letter != 0xfffd;
  }
  // The name column is NOCASE, so "Cooks" is taken once there is a "cooks". Leaving out the team's
  // own id lets an edit keep the name.
  if (!isPrintable || units < 3 || units > 12 ||
      !call.sql.Row("SELECT 1 FROM teams WHERE name = ? AND id != ?", name, team).IsNull())
    throw Refusal{.why = "no such name", .status = 2};
  return name;
}

// Fills in what the form decides, for new and old teams alike; owner and country stay as they are.
// NameFor throws before the UPDATE starts, so a refused name changes nothing here.
void Write(ServerCall& call, int team) {
  call.sql.Run(
      "UPDATE teams SET name = ?, avatar_id = ?, type = ?, description = ?, require_star = ? WHERE id = ?",
      NameFor(call, team), call.Int("team_avatar_id"), int(call.Int("team_type") != 0),
      call.Text("team_description", mostDescriptionBytes), std::max(call.Int("require_star"), 1), team);
}

// Does nothing without an open application. RETURNING tells which team it was for, which could not
// be looked up once the row is deleted.
void Withdraw(ServerState& state, int account) {
  for (const Json& row :
       state.sql.Rows("DELETE FROM members WHERE account = ? AND pending RETURNING team", account))
    Chat::EndRequests(state, row["team"].Int(), account);
}

// The checks come before Withdraw, so that a refusal leaves an older application standing.
// Withdraw must come before the INSERT: account is the primary key, and a pending row would
// collide with the new one. Only members count towards the limit, so a team with 49 takes one more
// however many have applied.
void Enter(ServerState& state, int account, int team, bool isPending) {
  if (Teams::Of(state.sql, account)) throw Refusal{"in a team already"};
  if (Find(state.sql, team)["member"].Int() >= Teams::mostMembers) throw Refusal{"the team is full"};
  Withdraw(state, account);
  state.sql.Run("INSERT INTO members VALUES (?, ?, ?, ?)", account, team, isPending, state.Seconds());
  Chat::Announce(state, team, account, isPending ? Chat::Application : Chat::Joined);
}

Json Create(ServerCall& call) {
  const int owner = call.User();
  // The row comes first because Write and Enter need its id. Either can still refuse, for a bad
  // name or an owner who is in a team already, so the caller's transaction has to take this row
  // back.
  const int team =
      call.sql
          .Row(
              "INSERT INTO teams (owner_id, country) SELECT id, country FROM accounts WHERE id = ? "
              "RETURNING id",
              owner)["id"]
          .Int();
  Write(call, team);
  Enter(call, owner, team, false);
  return Json::Object();
}

Json Edit(ServerCall& call) {
  const int team = Owned(call)["id"].Int();
  Write(call, team);
  Push::ToTeam(call, team, "team_edit_result");
  return Json::Object();
}

Json Join(ServerCall& call) { return Teams::Join(call, call.User(), call.Int("team_id")), Json::Object(); }

Json Cancel(ServerCall& call) {
  // The owner may have accepted before the cancel arrived. Withdraw would then find nothing
  // pending, and the player would be told of a success while being a member.
  if (Teams::Of(call.sql, call.User())) throw Refusal{"accepted meanwhile"};
  return Withdraw(call, call.User()), Json::Object();
}

template <bool accepted>
Json Answer(ServerCall& call) {
  return Teams::Answer(call, Owned(call)["id"].Int(), call.Int("user_id_request"), accepted), Json::Object();
}

// For a team whose last member has left: the rows that remain are applications, and Teams::Answer
// throws for any other. Each applicant is turned down and told before the team's row goes.
void Dissolve(ServerState& state, int team) {
  for (const Json& applicant : state.sql.Rows("SELECT account FROM members WHERE team = ?", team))
    Teams::Answer(state, team, applicant["account"].Int(), false);
  state.sql.Run("DELETE FROM messages WHERE team = ?", team);
  state.sql.Run("DELETE FROM teams WHERE id = ?", team);
}

Json Leave(ServerCall& call) {
  const int account = call.User(), team = call.Int("team_id");
  // The number of deleted rows is the check: 0 for a stranger, for another team's id and for a
  // mere applicant.
  if (!call.sql.Run("DELETE FROM members WHERE account = ? AND team = ? AND NOT pending", account, team))
    throw Refusal{"no member"};
  Push::EndTopic(call, account);
  Chat::EndRequests(call, team, account);
  // Who has been there longest, a real player before all others.
  const Json heir =
      call.sql.Row("SELECT account FROM members WHERE team = ? AND NOT pending ORDER BY account < ?, since",
                   team, Accounts::firstRealId);
  if (heir.IsNull()) return Dissolve(call, team), Json::Object();
  // Matches only if the one who left was the owner; otherwise no row changes and nobody is told.
  if (call.sql.Run("UPDATE teams SET owner_id = ? WHERE id = ? AND owner_id = ?", heir["account"], team,
                   account))
    Push::ToAccount(call, heir["account"].Int(), "team_edit_result");  // whose chat may be closed
  Chat::Announce(call, team, account, Chat::Left);
  return Json::Object();
}

// Initialising this constant registers the tables and protocols. The primary key of members holds
// each account to one row, be it a membership or an application. Counts and score in team_list are
// worked out at each read, so no code has to keep them in step. IF NOT EXISTS leaves existing
// tables as they are: a column added here does not reach an older file.
const bool added = Service::Add({
    .tables = R"(
      CREATE TABLE IF NOT EXISTS teams (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT COLLATE NOCASE, avatar_id INTEGER, type INTEGER,
        description TEXT, require_star INTEGER, owner_id INTEGER, country TEXT);
      CREATE TABLE IF NOT EXISTS members (account INTEGER PRIMARY KEY, team INTEGER, pending INTEGER, since INTEGER);
      CREATE INDEX IF NOT EXISTS members_by_team ON members (team);
      CREATE VIEW IF NOT EXISTS team_list AS
        SELECT t.*, '' avatar_url, o.fullname owner_name, o.avatar_id owner_avatar_id, o.avatar_url owner_avatar_url,
          (SELECT count(*) FROM members WHERE team = t.id AND NOT pending) member,
          (SELECT count(*) FROM members WHERE team = t.id AND pending) request,
          (SELECT coalesce(sum(stars), 0) FROM members JOIN accounts a ON a.id = account
           WHERE team = t.id AND NOT pending) score
        FROM teams t JOIN accounts o ON o.id = t.owner_id)",
    .prepare = [](ServerState&) { Accounts::describe = Describe; },
    .protocols = {{"team_me", Mine},
                  {"team_get_info", [](ServerCall& call) { return Details(call, call.Int("team_id")); }},
                  {"team_info_get_list", ListByIds},
                  {"team_offer_join", Offer},
                  {"team_search", [](ServerCall& call) { return Ranked(call, call.Text("name"), ""); }},
                  {"team_top_global", [](ServerCall& call) { return Ranked(call, "", ""); }},
                  {"team_top_country",
                   [](ServerCall& call) { return Ranked(call, "", call.Text("country")); }},
                  {"team_create", Create},
                  {"team_edit", Edit},
                  {"team_join", Join},
                  {"team_leave", Leave},
                  {"team_request_cancel", Cancel},
                  {"team_request_accept", Answer<true>},
                  {"team_request_reject", Answer<false>}},
});
}  // namespace

int Teams::Of(Sql& sql, int account) {
  return sql.Row("SELECT team FROM members WHERE account = ? AND NOT pending", account)["team"].Int();
}

void Teams::Join(ServerState& state, int account, int team) {
  // Type 0 lets the player in at once, any other makes it an application. An unknown team is
  // refused before anything changes.
  Enter(state, account, team, Find(state.sql, team)["type"].Int() != 0);
}

// Accepting goes through Enter, which removes the pending row and inserts a new one, so since
// counts from the acceptance. It can still refuse if the team has filled up meanwhile.
void Teams::Answer(ServerState& state, int team, int applicant, bool accepted) {
  // Asks for account and team together, so an application that was withdrawn or moved to another
  // team cannot be answered here.
  if (state.sql.Row("SELECT 1 FROM members WHERE account = ? AND team = ? AND pending", applicant, team)
          .IsNull())
    throw Refusal{"no such request"};
  if (accepted) Enter(state, applicant, team, false);
  else Withdraw(state, applicant);
  Push::ToAccount(state, applicant,
                  accepted ? "team_accept_request_join_result" : "team_reject_request_join_result");
}
