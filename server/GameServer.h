#pragma once
// A stand-in for the game's server, for one machine: it listens on loopback alone, since the protocol proves
// nobody's identity. What it answers stands in the files that add a Service.
#include "server/Listener.h"
#include "server/Service.h"

class GameServer {
 public:
  struct Options {
    std::string file;
    int port = 0;  // 0: the one of the last time, so that stored addresses stay good; if that is taken, any
    std::function<DateTime()> clock = DateTime::UtcNow;  // asked on the server's thread
  };
  explicit GameServer(Options options);  // throws when it cannot have its file or port

  // Starts one beside the game and makes the settings lead to it, unless they name another server or none.
  static void StartInsideTheGame();
  static inline std::unique_ptr<GameServer> inside;

  const std::string& Origin() const { return origin_; }
  void Tick();                                             // about once a second; does not wait
  void Do(const std::function<void(ServerState&)>& work);  // on its thread, after all before; waits for it

  // For tests: how it fails at a protocol or an event, or at everything when that is empty.
  struct Fault {
    enum class Kind { Answer, Lose };  // in place of doing it; or does it and hangs up
    std::string protocol;
    Listener::Reply reply;
    Kind kind = Kind::Answer;
    int times = -1;  // -1: until Mend
  };
  void Break(Fault fault);
  void Mend();
  // Gets at every answer before it leaves, and at every packet of a socket, whose protocol is empty.
  using Tampering = std::function<void(std::string_view protocol, std::string& text)>;
  void Tamper(Tampering tamper);
  void DropSockets();
  int Count(const std::string& protocol);  // requests so far

 private:
  Options options_;
  Sql sql_;
  std::string origin_;
  std::vector<Fault> faults_;
  Tampering tamper_;
  std::map<std::string, int, std::less<>> counts_;
  ServerMemory memory_;
  std::unique_ptr<Listener> listener_;  // ends first

  void Listen();
  void Transact(const std::function<void(ServerState&)>& work);
  void TransactLogged(const std::function<void(ServerState&)>& work);
  const Fault* Meet(std::string_view protocol);
  Listener::Reply Answer(std::string_view target, std::string_view body);
  Listener::Reply Work(std::string_view path, std::string_view protocol, std::string_view body);
  Listener::Handlers Handlers();
};
