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
};

// What every handler works with.
struct ServerState {
  Sql& sql;
  DateTime now;        // UTC
  std::string origin;  // "http://127.0.0.1:PORT"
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

struct Service {
  Sql::Statement tables = "";
  void (*prepare)(ServerState&) = nullptr;  // at each start, once all tables are there
  // Each gives the "data" of an answer with status "0".
  std::vector<std::pair<const char*, Json (*)(ServerCall&)>> protocols;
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

std::string ServerTime(DateTime time);  // "2026/06/01 08:00:00"
