// Steps that make the server inside the game misbehave. PROTOCOL may be `all`, or for refuse, silent and got
// an event of the socket; with `once` at the end a fault meets the next request only.
//   server refuse PROTOCOL          status "1"
//   server answer PROTOCOL BODY     whatever stands there, with HTTP status 200
//   server fail PROTOCOL 502        that HTTP status
//   server lose PROTOCOL            does it, and hangs up
//   server delay PROTOCOL 5         does it, and the answer takes so many seconds
//   server silent PROTOCOL          does nothing, and the request runs into its time-out
//   server down, server drop        hangs up on everything from now on; closes the WebSockets
//   server up                       ends all of the above
//   server got PROTOCOL 3           expects so many requests since the start
//   server spared PROTOCOL 20       expects fewer
//   server has the save             expects it to equal the device's
//   server elsewhere world1_i unlock 12     another device pushes this value
//   server mate says WORDS          a made-up member of the player's team
//   server mate leaves
//   server mail 1 TITLE [{"type":15,"quantity":5}]      of that type, for two days; the gift may be missing
//   server scores 900               the player's in this week's tournament
//   server rivals 5                 the score of all rivals in this week's tournament
#include "tests/play/Server.h"
#include "engine/app/Scenario.h"
#include "engine/network/Http.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataSyncUtils.h"
#include "server/Accounts.h"
#include "server/Events.h"
#include "server/Mail.h"
#include "server/Teams.h"

std::string SaveDifference(GameServer& server) {
  Json there;
  const int user = DataLoginUtils::SyncUserId;
  server.Do([&](ServerState& state) { there = Json::Parse(Saves::Whole(state.sql, user)); });
  if (!DataSyncUtils::IsSound(there.Print())) return "no device would take the save";
  auto sorted = [](const Json& text) {
    const Json values = Json::Parse(text.Text());
    return std::map<std::string, Json>(values.Members().begin(), values.Members().end());
  };
  for (const Json here = Json::Parse(DataSyncUtils::ToJson()); const auto& [key, value] : here.Members())
    if (sorted(value["ch"]) != sorted(there[key]))
      return Cat(key, " is ", value["ch"].Text(), " here and ", there[key].Text(), " there");
  return {};
}

void PushElsewhere(GameServer& server, const std::string& storageKey, const std::string& key, int value) {
  const int user = DataLoginUtils::SyncUserId;
  server.Do([&](ServerState& state) {
    state.sql.Run("UPDATE saves SET text = json_set(text, '$.' || ?, ?) WHERE account = ? AND key = ?", key,
                  value, user, storageKey);
    state.sql.Run("UPDATE accounts SET last_device = 'elsewhere' WHERE id = ?", user);
  });
}

namespace {
void Delay(const std::string& protocol, double seconds, int times) {
  Network::delay = [=, others = Network::delay](const HttpRequest& request) mutable {
    if (times == 0 || !request.address.ends_with(protocol)) return others ? others(request) : 0;
    --times;
    return seconds;
  };
}

void LetMate(GameServer& server, const std::string& act) {
  server.Do([&, user = DataLoginUtils::SyncUserId.Get()](ServerState& state) {
    const int team = Teams::Of(state.sql, user);
    const Json mate =
        state.sql.Row("SELECT min(account) id FROM members WHERE team = ? AND account < ? AND NOT pending",
                      team, Accounts::firstRealId)["id"];
    if (mate.IsNull()) throw std::runtime_error("the player has no mates");
    if (act != "leaves") return Chat::Say(state, mate.Int(), act.substr(act.find(' ') + 1));
    state.sql.Run("DELETE FROM members WHERE account = ?", mate);
    Chat::Announce(state, team, mate.Int(), Chat::Left);
  });
}

void SendMail(GameServer& server, std::string_view line) {
  const size_t title = line.find(' '), gift = std::min(line.find_first_of("[{"), line.size());
  const Mail mail{.title = std::string(Trim(line.substr(title, gift - title))),
                  .content = "With best wishes from all of us in the kitchen.",
                  .type = IntOf(line.substr(0, title)),
                  .gift = Json::Parse(line.substr(gift)),
                  .days = 2};
  server.Do(
      [&, user = DataLoginUtils::SyncUserId.Get()](ServerState& state) { Mail::Send(state, user, mail); });
}

void SetScores(GameServer& server, int firstAccount, int accounts, int score) {
  server.Do([&](ServerState& state) {
    for (int i = 0; i < accounts; ++i)
      state.sql.Run("REPLACE INTO scores (event, account, score) VALUES (?, ?, ?)",
                    EventWeek::At(state.now).id, firstAccount + i, score);
  });
}

void Step(const std::string& rest) {
  if (!GameServer::inside) throw std::runtime_error("no server runs inside the game");
  GameServer& server = *GameServer::inside;
  if (rest.starts_with("mate ")) return LetMate(server, rest.substr(5));
  if (rest.starts_with("mail ")) return SendMail(server, rest.substr(5));
  std::vector<std::string> words = Split(rest, ' ');
  const int times = words.back() == "once" ? (words.pop_back(), 1) : -1;
  words.resize(4);
  const std::string &verb = words[0], protocol = words[1] == "all" ? "" : words[1];
  auto answer = [&](Listener::Reply reply, GameServer::Fault::Kind kind = {}) {
    server.Break({protocol, std::move(reply), kind, times});
  };
  if (verb == "refuse") return answer({200, "", R"({"status":"1","data":{}})"});
  if (verb == "answer") return answer({200, "", words[2]});
  if (verb == "fail") return answer({IntOf(words[2], 500)});
  if (verb == "lose") return answer({0}, GameServer::Fault::Kind::Lose);
  if (verb == "delay") return Delay(protocol, NumberOf(words[2]), times);
  if (verb == "silent") return answer({0}), Delay(protocol, 3600, times);
  if (verb == "down") return answer({0}), server.DropSockets();
  if (verb == "drop") return server.DropSockets();
  if (verb == "up") return Network::delay = nullptr, server.Mend();
  if (verb == "rivals") return SetScores(server, EventWeek::firstRival, EventWeek::rivals, IntOf(words[1]));
  if (verb == "scores") return SetScores(server, DataLoginUtils::SyncUserId, 1, IntOf(words[1]));
  if (verb == "elsewhere") return PushElsewhere(server, words[1], words[2], IntOf(words[3]));
  std::string wrong = Cat("'server ", rest, "' is no step");
  if (verb == "has") wrong = SaveDifference(server);
  if (verb == "got" || verb == "spared") {
    const int count = server.Count(protocol), named = IntOf(words[2]);
    wrong = (verb == "got" ? count == named : count < named) ? "" : Cat("it got ", count);
  }
  if (!wrong.empty()) throw std::runtime_error(wrong);
}

const bool added = Scenario::Add("server", Step);
}  // namespace
