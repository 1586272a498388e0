#pragma once
// A web server for tests: one request after the other, on a port of its own.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>

#include "engine/base/Text.h"

class Server {
 public:
  std::string address;
  std::string request;  // the last one; read it once it is answered

  // Gives the whole reply, head included. An empty one: silence until the other side gives up.
  using Reply = std::function<std::string(const std::string& path)>;

  explicit Server(Reply reply) : reply_(std::move(reply)), socket_(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in at{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof at;
    bind(socket_, (sockaddr*)&at, size);
    listen(socket_, 8);
    getsockname(socket_, (sockaddr*)&at, &size);
    address = Cat("http://127.0.0.1:", ntohs(at.sin_port));
    thread_ = std::jthread([this] {
      for (int client; (client = accept(socket_, nullptr, nullptr)) >= 0; close(client)) Answer(client);
    });
  }
  ~Server() {
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    close(socket_);
  }

  static std::string Found(const std::string& body) {
    return Cat("HTTP/1.1 200 OK\r\nContent-Length: ", body.size(), "\r\n\r\n", body);
  }

 private:
  Reply reply_;
  int socket_;
  std::jthread thread_;

  void Answer(int client) {
    std::string got;
    char buffer[4096];
    // Long enough for a head, and for forms that end with "end".
    while (got.find("\r\n\r\n") == got.npos || (got.starts_with("POST") && !got.ends_with("end"))) {
      const ssize_t count = read(client, buffer, sizeof buffer);
      if (count <= 0) return;
      got.append(buffer, size_t(count));
    }
    request = got;
    const std::string reply = reply_(Split(got, ' ')[1]);
    if (reply.empty()) (void)!read(client, buffer, sizeof buffer);
    const size_t head = got.starts_with("HEAD") ? reply.find("\r\n\r\n") + 4 : reply.size();
    (void)!::send(client, reply.data(), head, MSG_NOSIGNAL);
  }
};
