/*
 * Takes requests and socket events from a Listener, finds the Service that handles them and runs
 * the handler in a database transaction. The database, faults, counts and memory are used on the
 * listener's thread once it serves; other threads get there by posting work, with Do waiting for
 * it and Tick not. Startup therefore has a fixed order: port, tables, preparations, and only then
 * serving. A request goes from Answer, which applies test faults and tampering, through Work to
 * the handler, and comes back in a JSON envelope.
 */
#include "server/GameServer.h"

#include <algorithm>
#include <charconv>
#include <future>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "server/Repeats.h"

namespace {
constexpr std::string_view protocolPath = "/apix/";
constexpr size_t mostFields = 64;

std::string Unescape(std::string_view text) {
  std::string plain;
  for (size_t at = 0; at < text.size(); ++at) {
    // Goes through unsigned char so that bytes above 127 do not turn into huge numbers.
    unsigned code = text[at] == '+' ? ' ' : static_cast<unsigned char>(text[at]);
    if (text[at] == '%') {
      // At the end of the text this holds fewer than two characters, so a cut-off "%4" is refused
      // like "%zz". "a%20b+c" becomes "a b c".
      const std::string_view digits = text.substr(at + 1, 2);
      if (std::from_chars(digits.begin(), digits.end(), code, 16).ptr - digits.begin() != 2)
        throw Refusal{"broken form"};
      at += 2;
    }
    plain += char(code);
  }
  return plain;
}

ServerCall ReadForm(const ServerState& state, std::string_view body) {
  // 64 fields have 63 separators, so 64 separators are already one field too many. Counted before
  // anything is split or stored.
  if (size_t(std::ranges::count(body, '&')) >= mostFields) throw Refusal{"too many fields"};
  ServerCall call{state, {}};
  // Split first and unescaped after, so that %26 or %3D inside a value does not cut it. A field
  // without = is left out, and of two with the same name the later one stays.
  for (std::string_view field : Split(body, '&'))
    if (const size_t equals = field.find('='); equals != field.npos)
      call.form[Unescape(field.substr(0, equals))] = Unescape(field.substr(equals + 1));
  return call;
}

// HTTP says 200 even for a refusal; how it went stands in the inner status, which is sent as text,
// with 0 for success.
Listener::Reply Envelope(int status, Json data, std::string_view why = {}) {
  return {200, "application/json",
          Json::Object({{"status", Cat(status)}, {"msg", why}, {"data", std::move(data)}}).Print()};
}

const Service* SocketService(std::string_view target) {
  for (const Service& service : Service::All())
    if (service.socketPath && target.starts_with(service.socketPath)) return &service;
  return nullptr;
}
}  // namespace

GameServer::GameServer(Options options) : options_(std::move(options)), sql_(options_.file) {
  Listen();
  Transact([](ServerState& state) {
    // All tables come before the first preparation, because a service may prepare rows in the
    // tables of another, as the tournaments do with their rivals' accounts.
    for (const Service& service : Service::All()) state.sql.RunAll(service.tables);
    for (const Service& service : Service::All())
      if (service.prepare) service.prepare(state);
  });
  listener_->Serve(Handlers());
}

void GameServer::Listen() {
  sql_.RunAll("CREATE TABLE IF NOT EXISTS listener (id INTEGER PRIMARY KEY, port INTEGER)");
  try {
    const int last = sql_.Row("SELECT port FROM listener")["port"].Int();
    listener_ = std::make_unique<Listener>(options_.port ? options_.port : last);
  } catch (const std::exception&) {
    // A port that was asked for is a must, so its failure goes to the caller. A remembered one may
    // be taken by now, and then any free port will do.
    if (options_.port) throw;
    listener_ = std::make_unique<Listener>(0);
  }
  // Stores the port the listener really got, which matters when it was opened with 0.
  sql_.Run("REPLACE INTO listener VALUES (1, ?)", listener_->Port());
  origin_ = Cat("http://127.0.0.1:", listener_->Port());
}

void GameServer::StartInsideTheGame() {
  if (!Settings::Get().server.empty()) return;
  try {
    inside = std::make_unique<GameServer>(Options{.file = Files::Data() + "/server.db"});
  } catch (const std::exception& problem) {
    // standIn is left as it was, so the settings do not lead to a server that is not there.
    return LogError(Cat("the game goes on without its server: ", problem.what()));
  }
  Settings::Get().standIn = Cat(inside->Origin(), protocolPath);
  App::OnFrame([next = 0.0]() mutable {
    if (!inside || Clock::Real() < next) return;
    next = Clock::Real() + 1;
    inside->Tick();
    // Posted work runs in order, so waiting for this empty piece means waiting for the tick before
    // it. In lockstep no frame runs ahead of the server.
    if (Network::lockstep) inside->Do([](ServerState&) {});
  });
}

// ---- On its thread ----

void GameServer::Transact(const std::function<void(ServerState&)>& work) {
  // The clock is read once, so everything within one transaction sees the same moment.
  ServerState state{sql_, options_.clock(), origin_, memory_};
  // Work that threw may have left steps behind; they must not run after somebody else's commit.
  memory_.onCommit.clear();
  sql_.Transaction([&] { work(state); });
  // Reached only when the transaction did not throw. The list is emptied first, so a step can add
  // to it without disturbing this loop.
  for (const auto& step : std::exchange(memory_.onCommit, {})) step();
}

// For work that nobody waits for.
void GameServer::TransactLogged(const std::function<void(ServerState&)>& work) {
  try {
    Transact(work);
  } catch (const Refusal& refusal) {
    Log(Cat("server: ", refusal.why));
  } catch (const std::exception& problem) {
    LogError(Cat("server: ", problem.what()));
  }
}

const GameServer::Fault* GameServer::Meet(std::string_view protocol) {
  // Counts the request even if a fault stops it. Names that no service has registered are not
  // counted.
  if (auto count = counts_.find(protocol); count != counts_.end()) ++count->second;
  const auto fault = std::ranges::find_if(faults_, [&](const Fault& each) {
    return each.times != 0 && (each.protocol.empty() || each.protocol == protocol);
  });
  if (fault == faults_.end()) return nullptr;
  // A negative number is left alone and so lasts until Mend. One that reaches 0 stays in the list
  // but no longer matches.
  if (fault->times > 0) --fault->times;
  return &*fault;
}

Listener::Reply GameServer::Answer(std::string_view target, std::string_view body) {
  const std::string_view path = target.substr(0, target.find('?'));
  const std::string_view protocol = path.starts_with(protocolPath) ? path.substr(protocolPath.size()) : "";
  const Fault* fault = Meet(protocol);
  // The work is done and its reply dropped, so the client gets the fault's reply although the
  // change was made. The other kind skips the work.
  if (fault && fault->kind == Fault::Kind::Lose) Work(path, protocol, body);
  Listener::Reply reply = fault ? fault->reply : Work(path, protocol, body);
  if (tamper_) tamper_(protocol.empty() ? "page" : protocol, reply.body);
  return reply;
}

Listener::Reply GameServer::Work(std::string_view path, std::string_view protocol, std::string_view body) {
  try {
    // Stands if nobody takes the request. A protocol ends the search at its first match, while
    // pages are asked of every service and the last one to answer wins.
    Listener::Reply reply =
        protocol.empty() ? Listener::Reply{404} : Envelope(1, Json::Object(), "no such protocol");
    Transact([&](ServerState& state) {
      for (const Service& service : Service::All()) {
        for (const auto& [name, handler] : service.protocols)
          if (name == protocol) {
            ServerCall call = ReadForm(state, body);
            reply = Envelope(0, Repeats::Answer(call, handler));
            return;
          }
        if (!service.page) continue;
        if (auto [type, page] = service.page(state, path); !type.empty()) reply = {200, type, page};
      }
    });
    return reply;
  } catch (const Refusal& refusal) {
    // The client learns the reason for a refusal; for other failures it gets a general text and
    // the details go to the log.
    return Envelope(refusal.status, refusal.data, refusal.why);
  } catch (const std::exception& problem) {
    LogError(Cat("server: ", problem.what()));
    return Envelope(1, Json::Object(), "the server has failed");
  }
}

Listener::Handlers GameServer::Handlers() {
  for (const Service& service : Service::All()) {
    // Enters every known name before serving starts, since Meet only raises counts that exist and
    // Count throws for the others.
    for (const auto& protocol : service.protocols) counts_[protocol.first] = 0;
    for (const auto& event : service.events) counts_[event.first] = 0;
  }
  memory_.meet = [this](std::string_view event) {
    using enum ServerMemory::Mood;
    // Asking counts the event and uses up one turn of a limited fault, so ask once for each event.
    // A fault with reply status 0 means silence, any other a refusal.
    const Fault* fault = Meet(event);
    return !fault ? Willing : fault->reply.status ? Refusing : Silent;
  };
  auto tell = [this](auto Service::* hook) {
    return [this, hook](std::string_view target, Listener::Socket socket, auto... text) {
      // Relies on admits having turned away targets without a service, as the pointer is not
      // checked here. A service without this hook is passed over.
      if (const auto handler = SocketService(target)->*hook)
        TransactLogged([&](ServerState& state) { handler(state, socket, text...); });
    };
  };
  return {.answer = std::bind_front(&GameServer::Answer, this),
          .admits =
              [this](std::string_view target) {
                // Looks at the faults without Meet, so that a connection neither counts nor uses
                // one up. Only a fault for everything keeps sockets out.
                const auto isDown = [](const Fault& fault) {
                  return fault.times != 0 && fault.protocol.empty();
                };
                return SocketService(target) && std::ranges::none_of(faults_, isDown);
              },
          .opened =
              [this, opened = tell(&Service::opened)](std::string_view target, Listener::Socket socket) {
                // The list holds sockets weakly, and this is where the dead ones leave it. The new
                // one is added before the service hears of it, so its handler already finds it
                // there.
                std::erase_if(memory_.sockets, [](const auto& each) { return each.expired(); });
                memory_.sockets.push_back(socket);
                opened(target, socket);
              },
          .closed = tell(&Service::closed),
          .received = tell(&Service::received),
          .sending =
              [this](std::string& packet) {
                if (tamper_) tamper_("", packet);
              }};
}

// ---- From other threads ----

void GameServer::Tick() {
  listener_->Post([this] {
    // Each service has its own transaction, so one that fails does not keep the others from their
    // tick.
    for (const Service& service : Service::All())
      if (service.tick) TransactLogged(service.tick);
  });
}

void GameServer::Do(const std::function<void(ServerState&)>& work) {
  // Shared because a packaged task cannot be copied, which the posted function may need. Capturing
  // work by reference holds since this method waits until it has run.
  const auto task = std::make_shared<std::packaged_task<void()>>([&] { Transact(work); });
  std::future<void> done = task->get_future();
  listener_->Post([task] { (*task)(); });
  // Also throws here whatever the work threw. Never call Do on the server's own thread: it would
  // wait for work that cannot start before it returns.
  done.get();
}

void GameServer::Break(Fault fault) {
  Do([&](ServerState&) { faults_.push_back(std::move(fault)); });
}
void GameServer::Mend() {
  Do([&](ServerState&) { faults_.clear(); });
}
void GameServer::Tamper(Tampering tamper) {
  Do([&](ServerState&) { tamper_ = std::move(tamper); });
}
void GameServer::DropSockets() {
  Do([&](ServerState&) {
    // The pointers are weak, so a socket that is already gone is skipped.
    for (const auto& each : memory_.sockets)
      if (const auto socket = each.lock()) socket->Close();
  });
}
int GameServer::Count(const std::string& protocol) {
  int count = 0;
  // A name no service has registered throws, and Do hands that on to the caller.
  Do([&](ServerState&) { count = counts_.at(protocol); });
  return count;
}
