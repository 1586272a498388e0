#pragma once
// One WebSocket to a server, served by a thread of its own: no call here waits for the network, but Await.
// Text messages only; others, and those longer than `mostBytes`, are dropped.
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <vector>

class WebSocket {
 public:
  static constexpr size_t mostBytes = 1 << 20;

  // ws, wss, http or https. The server's certificate has to be good for its name.
  explicit WebSocket(const std::string& address);
  ~WebSocket();  // hangs up

  void Send(std::string text);  // as soon as it is open

  struct News {
    std::vector<std::string> messages;
    std::optional<std::string> end;  // why the line has ended, after these
  };
  News Take();  // what has come since the last time
  // Waits until this message has come or the line has ended, for so many seconds at most.
  void Await(const std::string& message, double seconds);

 private:
  struct Line;
  std::shared_ptr<Line> line_;
  std::thread thread_;
};
