#pragma once
// A socket.io client: engine.io 4 over a WebSocket, the root namespace, text only. It connects as it is made,
// and again whenever the line is lost. Handlers run in Network::Step, while their host lives.
//   socket = SocketIo::Connect(*this, {.address = "https://example.org/socket.io/"});
//   socket->On("connect", [this](const SocketIo::Arguments&) { socket->Emit("hello", {"world"}); });
//
// Its own events: "connect" (each time), "disconnect", "reconnecting", "reconnect_attempt", "reconnect",
// "reconnect_failed", and "error" with {"code", "message"}.
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/objects/Component.h"

class WebSocket;

// An event on the wire: the list of its name and its arguments.
struct JsonSocketEncoder {
  static std::string Encode(std::vector<Json> list) { return Json::List(std::move(list)).Print(); }
  static std::vector<Json> Decode(std::string_view json) { return Json::Parse(json).Items(); }  // or empty
};

class SocketIo {
 public:
  enum class State { Initial, Opening, Open, Reconnecting, Closed };
  enum Errors { Server = 0, Internal = 4, User = 5 };  // it refuses; the line fails; a handler has thrown
  using Arguments = std::vector<Json>;
  using Handler = std::function<void(const Arguments&)>;

  struct Options {
    std::string address;  // http or https; an empty one never opens
    bool autoConnect = true;
    double reconnectionDelay = 1, reconnectionDelayMax = 5;  // seconds; it doubles with each attempt
    double randomization = 0.5;                              // of the delay, either way
    int reconnectionAttempts = -1;                           // -1: without end
    double timeout = 20;                                     // seconds for each attempt
  };
  static std::shared_ptr<SocketIo> Connect(Component& host, Options options);

  void Open();   // nothing while it is open or on its way there
  void Close();  // without an event
  State GetState() const { return state_; }
  const char* StateName() const;

  void On(std::string event, Handler handler);
  void Off(std::string_view event);
  void Off() { handlers_.clear(); }
  // While it connects a few are held back; they follow what the handlers of "connect" send.
  void Emit(std::string_view event, Arguments arguments = {});

  static void StepAll();  // for Network::Step
  // Seconds of a scenario between two looks at the line, each of which waits for the stand-in.
  static inline double lockstepInterval = 0.25;

 private:
  Ref<Component> host_;
  Options options_;
  State state_ = State::Initial;
  std::vector<std::pair<std::string, std::shared_ptr<Handler>>> handlers_;
  std::shared_ptr<WebSocket> line_;  // none between attempts
  int attempts_ = 0;                 // since it was last open
  double due_ = 0;                   // real time at which the line counts as lost, or the next one is tried
  double patience_ = 0;              // seconds from one ping of the server to the latest next one
  double nextLook_ = 0;              // in lockstep: real time at which it listens again
  std::vector<std::string> held_;

  void Dial();
  void Step();
  void Listen();
  void Send(std::string packet);
  void Begin();
  void Receive(std::string_view packet);
  void Lose(std::string_view why);
  void Raise(std::string_view event, const Arguments& arguments = {});
  void RaiseError(Errors code, std::string_view message);
};
