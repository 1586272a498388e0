#pragma once
// How a family of requests joins the server: its file names its tables and handlers, and nothing else has to
// know of it.
//   const bool added = Service::Add({.tables = "CREATE TABLE IF NOT EXISTS mails (...)",
//                                    .protocols = {{"email_user_get", ListMails}}});
// All of it runs on the server's one thread, each call in a transaction of its own.
#include <map>
#include <memory>

#include "engine/time/Clock.h"
#include "server/Sql.h"

// A WebSocket to a client. Text frames only.
class ClientSocket {
 public:
  virtual ~ClientSocket() = default;
  virtual void Send(std::string text) = 0;
  virtual void Close() = 0;

  int account = 0;  // whose it is, once that is proved
  int topic = 0;    // the team to which it listens
  int quietTicks = 0;
};

// What the server keeps in memory while it runs.
struct ServerMemory {
  std::vector<std::weak_ptr<ClientSocket>> sockets;
  std::vector<std::function<void()>> onCommit;  // of this transaction; forgotten when that is taken back
  // Counts an event of a socket. For tests it may be refused, or get no answer.
  enum class Mood { Willing, Refusing, Silent };
  std::function<Mood(std::string_view event)> meet;
};

// What every handler works with.
struct ServerState {
  Sql& sql;
  DateTime now;        // UTC
  std::string origin;  // "http://127.0.0.1:PORT"
  ServerMemory& memory;

  long long Seconds() const { return now.ms / 1000; }  // as tables keep the time
};

// Thrown by a handler: what it has written is taken back, and the client gets this status.
struct Refusal {
  std::string why;
  Json data = Json::Object();
  int status = 1;
};

// A form that was posted. What is missing or unreadable in it is refused.
struct ServerCall : ServerState {
  std::map<std::string, std::string, std::less<>> form;

  const std::string& Text(std::string_view name, size_t mostBytes = 256) const;  // empty when it is missing
  int Int(std::string_view name) const;
  Json Object(std::string_view name) const;
  std::vector<Json> List(std::string_view name) const;  // of at most 1,000
  int User() const;  // the account of "user_id", once "device_id" has logged in to it
};

// An event that came over the socket.
struct SocketCall : ServerState {
  ClientSocket& socket;
  Json payload;
};

struct Service {
  Sql::Statement tables = "";
  void (*prepare)(ServerState&) = nullptr;  // at each start, once all tables are there
  // Each gives the "data" of an answer with status "0".
  std::vector<std::pair<const char*, Json (*)(ServerCall&)>> protocols;
  // Each gives the "data" of the event NAME_result for the sender; null when it has told what is to be told.
  std::vector<std::pair<const char*, Json (*)(SocketCall&)>> events;
  // Answers a path outside of the protocols with a type of content and a body; with an empty type when the
  // path is not its own.
  std::pair<std::string, std::string> (*page)(ServerState&, std::string_view path) = nullptr;

  // WebSockets whose address begins with this path.
  const char* socketPath = nullptr;
  void (*opened)(ServerState&, const std::shared_ptr<ClientSocket>&) = nullptr;
  void (*received)(ServerState&, const std::shared_ptr<ClientSocket>&, std::string_view text) = nullptr;
  void (*closed)(ServerState&, const std::shared_ptr<ClientSocket>&) = nullptr;
  void (*tick)(ServerState&) = nullptr;  // about once a second

  static bool Add(Service service) { return All().push_back(std::move(service)), true; }
  static std::vector<Service>& All();
};

// For names and messages: line breaks and other control characters become blanks.
std::string OneLine(std::string_view text);

std::string ServerTime(DateTime time);  // "2026/06/01 08:00:00"
inline std::string ServerTime(long long seconds) { return ServerTime(DateTime{seconds * 1000}); }
