#pragma once
// HTTP and WebSocket on a loopback port, served by a thread of its own. It knows nothing of the game.
#include <functional>
#include <memory>
#include <string>

class ClientSocket;

class Listener {
 public:
  struct Reply {
    int status = 200;  // 0: hangs up without a word
    std::string type, body;
  };
  using Socket = const std::shared_ptr<ClientSocket>&;
  struct Handlers {
    std::function<Reply(std::string_view target, std::string_view body)> answer;
    std::function<bool(std::string_view target)> admits;  // a WebSocket
    std::function<void(std::string_view target, Socket)> opened, closed;
    std::function<void(std::string_view target, Socket, std::string_view text)> received;
    std::function<void(std::string& text)> sending;  // to a WebSocket; it may change the text
  };
  static constexpr size_t mostBodyBytes = 4 << 20, mostFrameBytes = 64 << 10;

  explicit Listener(int port);  // 0: any; throws when it is taken
  ~Listener();
  int Port() const;
  void Serve(Handlers handlers);
  void Post(std::function<void()> work);  // to its thread

 private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
