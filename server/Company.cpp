// Made-up teams, and the mates in them. Nothing is planned ahead: each second they look at what the players
// who are online have done, and how long ago.
#include "engine/base/Text.h"
#include "server/Accounts.h"
#include "server/Socket.h"
#include "server/Teams.h"

namespace {
// Mates are numbered on from 20001 without gaps, recruits by 30001 plus a row number. Both ranges
// have to stay below Accounts::firstRealId, because that bound is how the queries below tell
// made-up members from real ones.
constexpr int firstMate = 20001, firstRecruit = 30001;  // accounts
// Seconds until they answer words, give (each after the other), ask a newcomer for a life and for a booster,
// decide on a request to join, and come to a player's own team.
constexpr int answerAfter = 3, giveAfter = 4, askAfter[] = {8, 60}, decideAfter = 10, comeAfter = 15;
constexpr int giveAfterAmongPlayers = 600;  // other real players get their chance first
constexpr int askAgainAfter = 4 * 3600, recruitsForEachTeam = 4;

constexpr auto home = "United States", abroad = "Germany";
// The order of the rows matters: the first becomes team 1, the next team 2, and choosyTeam and
// friendsTeams point to teams by that number. Insert new rows at the end.
constexpr struct {
  const char *name, *description, *country;
  // stars is stored with the team and is also the base for the stars of its mates; members is how
  // many mates Found makes up.
  int badge, isPrivate, stars, members;
} teams[] = {
    {"Donut Worry", "Be happy! Everybody is welcome at our counter.", home, 101010700, 0, 1, 12},
    {"Wok Stars", "Fast hands, warm hearts. We help every day.", home, 306110207, 0, 1, 23},
    {"Night Owls", "For those who bake when the town sleeps. Just knock!", home, 508140912, 1, 1, 8},
    {"Full House", "Every seat is taken, sorry.", home, 702061200, 0, 1, Teams::mostMembers},
    {"Grill Gang", "Well done is how we like our levels.", home, 204160600, 0, 30, 31},
    {"Secret Sauce", "By invitation only.", home, 1109190507, 1, 1, 5},
    {"Pasta Vista", "Three stars on every level, or we try again.", home, 907130412, 0, 120, 44},
    {"Sugar Rush", "Sweet people who like sweet things.", home, 403151000, 0, 10, 17},
    {"Brezel Bande", "Frisch aus dem Ofen. Alle sind willkommen!", abroad, 605021600, 0, 1, 19},
    {"Kaffeeklub", "Kaffee, Kuchen und ein Plausch.", abroad, 810180806, 1, 20, 27},
    {"Topfstars", "Wir kochen ganz oben mit.", abroad, 1206091407, 0, 200, Teams::mostMembers},
    {"Nudelholz", "Klein, aber fein.", abroad, 1001201700, 0, 1, 6},
};
constexpr int choosyTeam = 6;  // says no to everybody
// Account and team. These come on top of the team's own count, so team 1 starts with 12 mates and
// account 1001, and a full team must not be named here.
constexpr std::pair<int, int> friendsTeams[] = {{1001, 1}, {1002, 2}, {1004, 9}};

constexpr const char* names[] = {"Mia",   "Leo",  "Nora", "Omar", "Ines", "Theo",  "Yuki", "Pablo",
                                 "Greta", "Sam",  "Lina", "Kofi", "Rosa", "Ivan",  "Tara", "Finn",
                                 "Zoe",   "Ravi", "Elsa", "Hugo", "Maya", "Jonas", "Aiko", "Diego",
                                 "Freya", "Noah", "Lola", "Arun", "Vera"};
constexpr const char* nicknames[] = {"{}", "Chef {}", "{} Bakes", "{}", "{} Cooks"};
constexpr const char* greetings[] = {"Welcome, {}! Grab an apron.", "Hi {}, good to have you here!",
                                     "Hello {}! Ask for lives whenever you run out."};
constexpr const char* answers[] = {"Good to see you, {}!",
                                   "I just burnt three orders in a row 😅",
                                   "Upgrade your plates first, it helps a lot.",
                                   "Serve guests back to back, the combos pay well!",
                                   "One more key and my next gate opens 🔑",
                                   "Good luck with your next level, {}!",
                                   "Cooking is more fun together."};

// The same number gives the same text as long as the list keeps its length. A text without {} just
// ignores the name.
template <size_t count>
std::string Pick(const char* const (&texts)[count], int number, std::string_view name = {}) {
  std::string text = texts[size_t(number) % count];
  ReplaceAll(text, "{}", name);
  return text;
}

void MakeUp(Sql& sql, int id, int leastStars, const std::string& country) {
  // Everything follows from the id, so no chance is involved. Account 20001 takes name 20001 % 29
  // = 20 and nickname 20001 % 5 = 1, which makes "Chef Maya". In a team with 1 star it gets 1 + 20
  // + 137 = 158 stars.
  Accounts::MakeUp(sql, id, Pick(nicknames, id, Pick(names, id)), leastStars + 20 + id * 37 % 140, country);
  constexpr int avatars[] = {1, 2, 4, 2, 1, 5, 1, 2, 6, 1, 2};  // chefs, and from 4 on puppies
  sql.Run("UPDATE accounts SET avatar_id = ?, avatar_frame = ? WHERE id = ?",
          avatars[size_t(id) % std::size(avatars)], id % 7 ? 1 : 2, id);
}

void Found(ServerState& state) {
  Sql& sql = state.sql;
  // A single team in the table is enough to skip all this, so changes to the list above do not
  // reach a database that already has teams.
  if (!sql.Row("SELECT 1 FROM teams").IsNull()) return;
  int team = 0, mate = firstMate;
  for (const auto& each : teams) {
    // The owner is the team's first mate, whose account is made up just below. Team 1 belongs to
    // 20001 and has the mates up to 20012, so team 2 belongs to 20013.
    sql.Run("INSERT INTO teams VALUES (?, ?, ?, ?, ?, ?, ?, ?)", ++team, each.name, each.badge,
            each.isPrivate, each.description, each.stars, mate, each.country);
    // The end is fixed before the loop since mate itself moves on, and it is not set back for the
    // next team: no account lands in two teams.
    for (const int end = mate + each.members; mate < end; ++mate) {
      MakeUp(sql, mate, each.stars, each.country);
      sql.Run("INSERT INTO members VALUES (?, ?, 0, 0)", mate, team);
    }
  }
  for (const auto& [account, itsTeam] : friendsTeams)
    sql.Run("INSERT INTO members VALUES (?, ?, 0, 0)", account, itsTeam);
}

// The mates around one player.
struct Company {
  ServerState& state;
  int player;
  Json seat;  // the player's row of "members", with the team's owner
  // The fields from here on are worked out from the three above, in the order they are declared:
  // mates needs sql and team, and team needs seat.
  Sql& sql = state.sql;
  int team = seat["team"].Int();
  // Read once, before Act, so a recruit who joins in this second can speak or give from the next
  // one on. The fixed order lets a number lead to the same mate while the team stays the same.
  std::vector<Json> mates =
      sql.Rows("SELECT account FROM members WHERE team = ? AND account < ? AND NOT pending ORDER BY account",
               team, Accounts::firstRealId);

  long long Since(const Json& time) const { return state.Seconds() - time.Long(); }
  // Needs at least one mate, or the remainder would divide by zero. Act returns on an empty list
  // before it calls the methods that use this.
  int Mate(int number) const { return mates[size_t(number) % mates.size()]["account"].Int(); }

  void Act() {
    // Comes before the check for pending, since the player's own request may be among those to
    // decide. The seat was read earlier, so a player let in here still counts as waiting until the
    // next tick.
    if (seat["owner_id"].Int() < Accounts::firstRealId) Decide();
    if (seat["pending"].Int()) return;
    // Comes before the check for mates, because a player's new team has none and could otherwise
    // never get its first.
    if (seat["owner_id"].Int() == player) Come();
    if (mates.empty()) return;
    Answer();
    Give();
    for (const Chat::Kind kind : {Chat::Life, Chat::Booster}) Ask(kind);
  }

  void Decide() {
    for (const Json& row : sql.Rows("SELECT account FROM members WHERE team = ? AND pending AND since <= ?",
                                    team, state.Seconds() - decideAfter)) {
      // Asked again for each request, as every yes may take a seat: with one left and two waiting,
      // the first gets in and the second does not.
      const bool hasRoom =
          sql.Row("SELECT member FROM team_list WHERE id = ?", team)["member"].Int() < Teams::mostMembers;
      Teams::Answer(state, team, row["account"].Int(), hasRoom && team != choosyTeam);
    }
  }

  // One after the other, and none while somebody waits for the owner's answer.
  void Come() {
    const Json now = sql.Row(
        "SELECT count(*) members, max(pending) pending, max(since) since FROM members WHERE team = ?", team);
    const Json before = sql.Row("SELECT count(*) count, max(at) at FROM recruits WHERE team = ?", team);
    // The smaller of the two times counts: if the last member came 40 seconds ago but the last
    // recruit 9, nobody comes yet. The limit counts rows of recruits and not seats, so recruits
    // who have left the team still count.
    if (now["pending"].Int() || now["members"].Int() >= Teams::mostMembers ||
        before["count"].Int() >= recruitsForEachTeam ||
        std::min(Since(now["since"]), Since(before["at"])) < comeAfter)
      return;
    // The row number runs over all teams, so two teams never get the same recruit. It starts at 1,
    // which makes 30002 the first account.
    const int recruit =
        firstRecruit +
        sql.Row("INSERT INTO recruits VALUES (?, ?) RETURNING rowid id", team, state.Seconds())["id"].Int();
    MakeUp(sql, recruit, 0, home);
    Teams::Join(state, recruit, team);
  }

  // The last word is never the player's for long. A sticker gets a sticker.
  void Answer() {
    // Joining counts only for this player. Otherwise the arrival of a recruit would hide the
    // player's words and they would stay without an answer.
    const Json last = sql.Row(
        "SELECT * FROM message_list WHERE team = ? AND (request_type = ? OR (request_type = ? AND user_id = "
        "?)) "
        "ORDER BY id DESC LIMIT 1",
        team, int(Chat::Words), int(Chat::Joined), player);
    // Once a mate has answered, that answer is the last message, so this also keeps the mates from
    // talking on among themselves.
    if (last["user_id"].Int() != player || Since(last["time_request"]) < answerAfter) return;
    // The message's id picks both who answers and what. With 12 mates, message 10 goes to the mate
    // at index 10 and gets answer 10 % 7 = 3, the one about combos.
    const int number = last["id"].Int();
    const std::string& name = last["fullname"].Text();
    if (last["sticker_id"].Int())
      return Chat::Say(state, Mate(number), Cat(1 + number % 3), 1 + number % 3, 1);
    if (last["request_type"].Int() == Chat::Words)
      return Chat::Say(state, Mate(number), Pick(answers, number, name));
    Chat::Say(state, Mate(number),
              seat["owner_id"].Int() == player ? Cat("Thanks for having me, ", name, "!")
                                               : Pick(greetings, number, name));
  }

  void Give() {
    // Only full members count, so another real player who still waits to be let in does not slow
    // the mates down.
    const bool isAlone =
        sql.Row("SELECT 1 FROM members WHERE team = ? AND account >= ? AND account != ? AND NOT pending",
                team, Accounts::firstRealId, player)
            .IsNull();
    for (const Json& request :
         sql.Rows("SELECT * FROM messages WHERE team = ? AND user_id = ? AND time_expired > ?", team, player,
                  state.Seconds())) {
      const int given = request["accepted_number"].Int(), kind = request["request_type"].Int();
      // Help number n is due n waits after the request: alone, after 4, 8 and 12 seconds. Help
      // from real players moves given on too, and so puts off the next mate.
      if (given >= Chat::Needed(kind) ||
          Since(request["time_request"]) < (given + 1) * (isAlone ? giveAfter : giveAfterAmongPlayers))
        continue;
      // Starts at a mate chosen by the request's id and goes round the list once, so each mate is
      // tried at most once.
      for (int i = 0; i < int(mates.size()); ++i) {
        const int mate = Mate(request["id"].Int() + i);
        // The quotes belong to the search: without them a short account number would also be found
        // inside a longer one.
        if (request["accepted_users"].Text().find(Cat('"', mate, '"')) != std::string::npos) continue;
        Chat::Give(state, mate, Chat::Kind(kind), request["id"].Int());
        break;
      }
    }
  }

  void Ask(Chat::Kind kind) {
    // The kind is used as an index, so Life and Booster have to be 0 and 1. The query covers every
    // made-up account of the team: one request of a kind holds back all mates for four hours.
    if (Since(seat["since"]) < askAfter[kind] ||
        !sql.Row("SELECT 1 FROM messages WHERE team = ? AND request_type = ? AND user_id < ? AND "
                 "time_request > ?",
                 team, int(kind), Accounts::firstRealId, state.Seconds() - askAgainAfter)
             .IsNull())
      return;
    // The turn moves on by one every four hours, and adding the kind lets different mates ask for
    // lives and boosters if there are two or more. For turn 2001 and 12 mates, the mate at index 9
    // asks, with 3 + 1 = 4 as the last value.
    const int turn = int(state.Seconds() / askAgainAfter) + kind, mate = Mate(turn);
    sql.Run("DELETE FROM cooldowns WHERE account = ?", mate);
    Chat::Ask(state, mate, kind, 3 + turn % 4);
  }
};

void Tick(ServerState& state) {
  for (const int player : Push::Online(state)) {
    // Someone with no team yields no row and is skipped; someone who waits to join does yield one,
    // which Act relies on. Two players in one team each get their own Company, and the second sees
    // what the first has written.
    const Json seat = state.sql.Row(
        "SELECT m.*, owner_id FROM members m JOIN teams t ON t.id = m.team WHERE account = ?", player);
    if (!seat.IsNull()) Company{state, player, seat}.Act();
  }
}

const bool added = Service::Add({
    .tables = "CREATE TABLE IF NOT EXISTS recruits (team INTEGER, at INTEGER)",
    .prepare = Found,
    .tick = Tick,
});
}  // namespace
