// socket.io over engine.io 4, as far as the game speaks it: WebSocket only, the root namespace, text. An
// event comes with one argument, a JSON text, and is answered by the event NAME_result with an object.
#include "server/Socket.h"

#include <set>

#include "engine/base/Text.h"

namespace {
using Socket = const std::shared_ptr<ClientSocket>&;
constexpr int pingSeconds = 25, pongSeconds = 20;

std::string Packet(std::string_view event, Json data, int status = 0, std::string_view why = {}) {
  // 4 is a message of engine.io, 2 an event of socket.io. The text goes on as ["NAME", {"status":
  // 0, "msg": "", "data": …}].
  return "42" +
         Json::List({event, Json::Object({{"status", status}, {"msg", why}, {"data", std::move(data)}})})
             .Print();
}

void ForEachSocket(ServerMemory& memory, const std::function<void(ClientSocket&)>& step) {
  // A connection that is gone leaves an expired pointer here, which is skipped.
  for (const auto& each : memory.sockets)
    if (const auto socket = each.lock()) step(*socket);
}

// For the sockets whose `key` has this value by the end of the transaction.
void Tell(ServerState& state, int ClientSocket::* key, int value, std::string packet) {
  ServerMemory& memory = state.memory;
  // Sent only once the transaction holds, so nobody hears of what was taken back. The packet is
  // copied into the step, while the key is read when the step runs: a socket that joins the team
  // in this transaction gets the packet too.
  memory.onCommit.push_back([=, &memory] {
    ForEachSocket(memory, [&](ClientSocket& socket) {
      // 0 stands for no account or no team, and must not reach all sockets that have none.
      if (value && socket.*key == value) socket.Send(packet);
    });
  });
}

void Answer(ServerState& state, Socket socket, const Json& sent, Json (*handler)(SocketCall&)) {
  const ServerMemory::Mood mood = state.memory.meet(sent[0].Text());
  // The handler does not run either, so nothing is changed.
  if (mood == ServerMemory::Mood::Silent) return;
  const std::string result = sent[0].Text() + "_result";
  try {
    if (mood == ServerMemory::Mood::Refusing) throw Refusal{"not now"};
    SocketCall call{state, *socket, Json::Parse(sent[1].Text())};
    if (!call.payload.IsObject()) throw Refusal{"unreadable payload"};
    const Json data = handler(call);
    // The answer goes before what it has caused.
    auto& steps = state.memory.onCommit;
    // The handler may already have queued packets for others, hence the place in front. The step
    // holds its own shared pointer to the socket.
    if (!data.IsNull()) steps.insert(steps.begin(), [=] { socket->Send(Packet(result, data)); });
  } catch (const Refusal& refusal) {
    // Sent right away, as the queued steps are forgotten with the transaction. Throwing on is what
    // has the handler's writes taken back.
    socket->Send(Packet(result, refusal.data, refusal.status, refusal.why));
    throw;
  }
}

void Greet(ServerState& state, Socket socket) {
  // The opening packet of engine.io, due before anything else. Its times are in milliseconds:
  // 25000 and 20000.
  socket->Send("0" + Json::Object({{"sid", Cat("line", state.now.ms)},
                                   {"upgrades", Json::List()},
                                   {"pingInterval", pingSeconds * 1000},
                                   {"pingTimeout", pongSeconds * 1000}})
                         .Print());
}

void Receive(ServerState& state, Socket socket, std::string_view packet) {
  if (packet == "2") return socket->Send("3");  // how a scenario waits for all that was sent before
  // Only this answer to a ping resets the count; other packets do not show that the client is
  // alive.
  if (packet == "3") socket->quietTicks = 0;
  if (packet == "1" || packet == "41") return socket->Close();
  if (packet == "40" || packet.starts_with("40{")) return socket->Send(R"(40{"sid":"root"})");
  if (!packet.starts_with("42")) return;
  const Json sent = Json::Parse(packet.substr(2));
  // The first handler with this name gets the event. One that no service knows is left without an
  // answer.
  for (const Service& service : Service::All())
    for (const auto& [name, handler] : service.events)
      if (name == sent[0].Text()) return Answer(state, socket, sent, handler);
}

void Ping(ServerState& state) {
  ForEachSocket(state.memory, [](ClientSocket& socket) {
    // One tick is about a second. The comparison with == sends a single ping, at the 25th quiet
    // tick; without an answer the socket is closed at the 46th.
    if (++socket.quietTicks == pingSeconds) socket.Send("2");
    if (socket.quietTicks > pingSeconds + pongSeconds) socket.Close();
  });
}

Json Disconnect(SocketCall& call) {
  call.socket.account = call.socket.topic = 0;
  return Json::Object();
}

Json Connect(SocketCall& call) {
  // The socket is in memory, which no refusal takes back. Forgetting the old account first leaves
  // a socket with a refused claim belonging to nobody.
  Disconnect(call);
  const Json& claim = call.payload;
  // Builds a form from the claim, so that sockets pass the same check of device and account as
  // posted requests.
  call.socket.account =
      ServerCall{call, {{"user_id", claim["user_id"].AsText()}, {"device_id", claim["device_id"].Text()}}}
          .User();
  return Json::Object();
}

const bool added = Service::Add({
    .events = {{"user_connect_socket", Connect}, {"user_disconnect_socket", Disconnect}},
    .socketPath = "/socket.io/",
    .opened = Greet,
    .received = Receive,
    .tick = Ping,
});
}  // namespace

void Push::ToTeam(ServerState& state, int team, std::string_view event, Json data) {
  Tell(state, &ClientSocket::topic, team, Packet(event, std::move(data)));
}

void Push::ToAccount(ServerState& state, int account, std::string_view event, Json data) {
  Tell(state, &ClientSocket::account, account, Packet(event, std::move(data)));
}

void Push::EndTopic(ServerState& state, int account) {
  // Steps run in the order in which they were queued: a packet to the team queued before this
  // still reaches the account, a later one does not.
  state.memory.onCommit.push_back([account, &memory = state.memory] {
    ForEachSocket(memory, [&](ClientSocket& socket) {
      if (socket.account == account) socket.topic = 0;
    });
  });
}

std::vector<int> Push::Online(ServerState& state) {
  // A set, because one account may have several sockets. Those that have not proved an account
  // stand under 0, which is removed below.
  std::set<int> accounts;
  ForEachSocket(state.memory, [&](ClientSocket& socket) { accounts.insert(socket.account); });
  accounts.erase(0);
  return {accounts.begin(), accounts.end()};
}
