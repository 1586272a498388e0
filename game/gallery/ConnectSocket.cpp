// For trying a chat server by hand: open the template Gallery/ConnectSocket and read the log.
#include "engine/device/Settings.h"
#include "engine/network/SocketIo.h"

// Connects to a chat server as soon as the component is created and logs the connection events and
// incoming chat messages. The socket is made with autoConnect off, gets its handlers and is opened
// last, so an early event can't arrive before its handler is there. The state check and the two
// send methods use the same socket, so they need OnCreated to have run and OnDestroyed not to
// have.
class ConnectSocket : public Component {
 public:
  std::string address;  // empty: the chat of the settings
  FIELDS(ConnectSocket, address, IsOpen, SendChatMessage, SendTimer)

  bool IsOpen() const { return socket_->GetState() == SocketIo::State::Open; }
  void SendChatMessage() { socket_->Emit("chat message", {"hello!!!"}); }
  void SendTimer() { socket_->Emit("timer", {"12321312"}); }

  void OnCreated() override {
    using Arguments = const SocketIo::Arguments&;
    socket_ = SocketIo::Connect(
        *this, {.address = address.empty() ? Settings::Get().ChatAddress() : address, .autoConnect = false});
    // Each handler captures its line by value; that is a pointer to a string literal, so it stays
    // valid after the loop.
    for (const auto& [event, line] : {std::pair{"connect", "Connected"},
                                      {"disconnect", "Disconnected"},
                                      {"reconnect", "Reconnected"},
                                      {"reconnecting", "Reconnecting"},
                                      {"reconnect_attempt", "ReconnectAttempt"},
                                      {"reconnect_failed", "ReconnectFailed"}})
      socket_->On(event, [line](Arguments) { Log(line); });
    // Expects an object with a number under "code" as the first argument. A code other than
    // Internal and User is logged as a server error.
    socket_->On("error", [](Arguments args) {
      const int code = Json::List(args)[0]["code"].Int();
      Log(code == SocketIo::Internal ? "Internal error!"
          : code == SocketIo::User   ? "Exception in an event handler!"
                                     : "server error!");
    });
    socket_->On("chat message",
                [](Arguments args) { Log("OnChatMessage : " + Json::List(args)[0].AsText()); });
    socket_->Open();
  }
  void OnDestroyed() override { socket_ = nullptr; }

 private:
  std::shared_ptr<SocketIo> socket_;
};
COMPONENT(ConnectSocket, Component);
