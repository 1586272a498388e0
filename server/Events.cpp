// A tournament and a food festival each week, and rivals whose scores grow with the clock.
#include "server/Events.h"

#include <algorithm>
#include <cmath>

#include "server/Accounts.h"
#include "server/Service.h"

namespace {
constexpr double hour = 3600, graceTime = 300;  // seconds; points still arrive after the end
constexpr int mostRows = 50, mostPoints = 100000;
// Week 0 begins here, a Monday at midnight, so every later week begins on a Monday too.
const DateTime firstMonday = DateTime::Of(1970, 1, 5);

// Sorted by lastRank, which is inclusive, because Claim takes the first tier that fits: rank 5
// passes over the first three and gets rank_to7. The names are also the keys in the reply of
// Prizes.
const struct Tier {
  const char* name;
  int lastRank;
  const char* prizes;
} tiers[] = {
    {"rank1", 1,
     R"([{"type":15,"quantity":60},{"type":14,"quantity":1500},{"type":0,"quantity":240},{"type":17,"quantity":5}])"},
    {"rank2", 2, R"([{"type":15,"quantity":40},{"type":14,"quantity":1000},{"type":0,"quantity":120}])"},
    {"rank3", 3, R"([{"type":15,"quantity":25},{"type":14,"quantity":700},{"type":0,"quantity":60}])"},
    {"rank_to7", 7, R"([{"type":15,"quantity":10},{"type":14,"quantity":400},{"type":3,"quantity":2}])"},
    {"rank_to20", 20, R"([{"type":14,"quantity":200},{"type":10,"quantity":2}])"}};

struct Standing {
  int user, score, claimed;
};

void MakeUpRivals(ServerState& state) {
  // A man and a woman in turn, as their avatars are.
  constexpr const char* names[EventWeek::rivals] = {
      "Benito", "Amara",  "Dmitri", "Clementine", "Farouk", "Elif",   "Hiro",  "Greta", "Jomo",   "Ines",
      "Luca",   "Kirsty", "Nils",   "Mei",        "Pablo",  "Odette", "Quinn", "Rosa",  "Sanjay", "Tove",
      "Ugo",    "Vera",   "Xavi",   "Wanjiru",    "Zoltan", "Yuna",   "Cosmo", "Aiko",  "Emeka",  "Birgit"};
  // The list needs as many names as there are rivals; a shorter one would leave null pointers at
  // its end. Stars run from 90 to 389 at most: rival 9 gets 90 + 333 % 300 = 123.
  for (int i = 0; i < EventWeek::rivals; ++i)
    Accounts::MakeUp(state.sql, EventWeek::firstRival + i, names[i], 90 + i * 37 % 300);
}

// Each week they take turns at being the keenest. All have a head start that a single win does not make up.
int RivalScore(EventWeek week, int rival, DateTime now) {
  // 7 and 30 share no factor, so the 30 rivals get 30 different places, from 0 to 29, and each
  // week shifts them by 11. In week 3, rival 4 has (28 + 33) % 30 = 1.
  const int place = (rival * 7 + week.id * 11) % EventWeek::rivals;
  // Stays at 1 after the end of play, so the rivals' scores stand still while late points arrive
  // and while prizes are claimed.
  const double part = std::clamp((now - week.Start()) / (week.EndOfPlay() - week.Start()), 0.0, 1.0);
  // From 0.8 to 1.2. Below 1 the points come early, above 1 late; at the end the pace makes no
  // difference.
  const double pace = 0.8 + 0.1 * ((rival * 3 + week.id) % 5);  // some start fast, some finish fast
  // Nothing is stored, since the same moment gives the same score. Place 0 climbs from 90 to 2490
  // in the week, place 29 from 32 to 74.
  return 90 - place * 2 + int(2400 * std::pow(0.87, place) * std::pow(part, pace));
}

// Highest first, and among equals the older account.
std::vector<Standing> Standings(ServerCall& call, EventWeek week) {
  // The map keeps the accounts in ascending order, and the stable sort below leaves equals in that
  // order. With another container or a plain sort, ranks could change between two calls.
  std::map<int, Standing> byUser;
  for (int rival = 0; rival < EventWeek::rivals; ++rival) {
    const int user = EventWeek::firstRival + rival;
    byUser[user] = {user, RivalScore(week, rival, call.now), 0};
  }
  // Brings in the players who have scored, with their claimed mark; rivals have 0 there.
  for (const Json& row : call.sql.Rows("SELECT * FROM scores WHERE event = ?", week.id))
    byUser[row["account"].Int()] = {row["account"].Int(), row["score"].Int(), row["claimed"].Int()};
  std::vector<Standing> all;
  for (const auto& [user, standing] : byUser) all.push_back(standing);
  std::ranges::stable_sort(all, std::greater(), &Standing::score);
  return all;
}

EventWeek WeekOf(const ServerCall& call, int id) {
  // Past weeks stay open for leaderboards and claims. Later ones are refused, as is 0, so a
  // missing week cannot pass for a real one.
  if (id < 1 || id > EventWeek::At(call.now).id) throw Refusal{"no such tournament"};
  return {id};
}

// Play ends on Sunday at 21:00 UTC, so results are final just after 21:05. AddScore and Claim both
// ask here, which keeps a score from changing once prizes can be claimed.
bool IsFinal(const ServerCall& call, EventWeek week) { return call.now - week.EndOfPlay() > graceTime; }

Json Current(ServerCall& call) {
  const EventWeek week = EventWeek::At(call.now);
  return Json::List({Json::Object({{"id", week.id},
                                   {"status", 1},
                                   {"event_name", "Cooking Cup"},
                                   {"time_from", ServerTime(week.Start())},
                                   {"time_to", ServerTime(week.EndOfPlay())},
                                   {"time_show_to", ServerTime(week.End())},
                                   {"max_user", mostRows},
                                   {"join_require", 0}})});
}

Json Prizes(ServerCall& call) {
  Json prizes = Json::Object({{"id", WeekOf(call, call.Int("event_id")).id}});
  for (const Tier& tier : tiers) prizes.Set(tier.name, tier.prizes);
  return prizes;
}

Json AddScore(ServerCall& call) {
  const int user = call.User();
  const Json sent = call.Object("list_score");
  const EventWeek week = WeekOf(call, sent["event_id"].Int());
  // With -1 as the fallback, a message without a score is refused and not taken for zero.
  const long long score = sent["score"].Long(-1);
  if (score < 0 || score > mostPoints) throw Refusal{"no such score"};
  if (IsFinal(call, week)) throw Refusal{"the tournament is over"};
  // Zero is accepted but leaves no row, so that player does not show up in the standings. Other
  // scores add up, 300 and then 200 to 500, and the cap keeps the sum within an int.
  if (score > 0)
    call.sql.Run(
        "INSERT INTO scores (event, account, score) VALUES (?1, ?2, ?3) "
        "ON CONFLICT DO UPDATE SET score = min(score + ?3, 1000000000)",
        week.id, user, score);
  return Json::Object();
}

// Who asks from further down takes the last row.
Json Leaderboard(ServerCall& call) {
  // An id of 0 asks for the plain list; with any other, the asker is whoever User() returns.
  const int asker = call.Int("user_id") == 0 ? 0 : call.User();
  Json rows = Json::List();
  int rank = 0;
  for (const Standing& standing : Standings(call, WeekOf(call, call.Int("event_id")))) {
    // The rank goes up for skipped rows as well, so an asker far down still sees the true one.
    if (++rank > mostRows && standing.user != asker) continue;
    // For an asker at rank 73, the row of rank 50 makes way and the list stays at 50. This happens
    // once at most, as nobody else gets here beyond that rank.
    if (rank > mostRows) rows.Items().pop_back();
    rows.Add(Json::Object({{"user_id", standing.user},
                           {"score", standing.score},
                           {"rank", rank},
                           {"is_claimed", standing.claimed}}));
  }
  return rows;
}

// Having nothing to claim is no refusal: clients would ask again at every start.
Json Claim(ServerCall& call) {
  const int user = call.User();
  const EventWeek week = WeekOf(call, call.Int("event_id"));
  if (!IsFinal(call, week)) throw Refusal{"the results are not final"};
  const std::vector<Standing> all = Standings(call, week);
  const auto own = std::ranges::find(all, user, &Standing::user);
  // The distance counts from 0, so rank 7 gives 6 < 7 and still gets rank_to7, while rank 8 falls
  // to rank_to20. Someone not in the list stands behind at least 30 rivals and fits no tier.
  const auto tier =
      std::ranges::find_if(tiers, [&](const Tier& each) { return own - all.begin() < each.lastRank; });
  // The check for the end has to come first, since own must not be read there.
  if (own == all.end() || own->claimed || tier == std::end(tiers)) return Json::Object();
  // Marked in the same transaction that makes the reply, so a second claim finds the mark and gets
  // the empty record.
  call.sql.Run("UPDATE scores SET claimed = 1 WHERE event = ? AND account = ?", week.id, user);
  return Json::Object({{"user_id", user}, {"is_claimed", 1}, {"reward_gift", tier->prizes}});
}

// Runs for the full week, unlike the tournament, which stops three hours earlier.
Json Festival(ServerCall& call) {
  const EventWeek week = EventWeek::At(call.now);
  return Json::Object({{"id", week.id},
                       {"status", 1},
                       {"time_from", ServerTime(week.Start())},
                       {"time_to", ServerTime(week.End())}});
}

// The primary key is what ON CONFLICT in AddScore relies on to find a player's row for the week.
const bool added = Service::Add({
    .tables = R"(CREATE TABLE IF NOT EXISTS scores (
      event INTEGER, account INTEGER, score INTEGER, claimed INTEGER DEFAULT 0, PRIMARY KEY (event, account)))",
    .prepare = MakeUpRivals,
    .protocols = {{"event_ft_get_current", Current},
                  {"event_ft_get_reward", Prizes},
                  {"event_ft_add_multi", AddScore},
                  {"event_ft_get_leaderboard", Leaderboard},
                  {"event_ft_get_leaderboard_final", Leaderboard},
                  {"event_ft_claiming_reward", Claim},
                  {"event_fsc_get_event_info_this_week", Festival}},
});
}  // namespace

// Whole weeks since the first Monday, with the rest cut off: 12 January 1970 at 0:00 gives 1, a
// second earlier 0.
EventWeek EventWeek::At(DateTime time) { return {int((time - firstMonday) / (7 * 24 * hour))}; }

DateTime EventWeek::Start() const { return firstMonday.AddDays(7.0 * id); }

DateTime EventWeek::EndOfPlay() const { return End().AddSeconds(-3 * hour); }
