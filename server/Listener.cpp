/*
 * Takes connections on the loopback address, reads one HTTP request from each, and either answers
 * and hangs up or goes on as a WebSocket. Inside accepts and gives the socket to an Exchange,
 * which moves it into a WebSocket when the request asks for an upgrade and is admitted. The
 * handlers run on the one thread that runs the context, so they need no locks among themselves,
 * but a slow one holds up the other connections. Connections live as long as a pending operation
 * or someone else holds a shared pointer to them. Other threads hand in their work through Post.
 */
#include "server/Listener.h"

#include <fcntl.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <thread>

#include "server/Service.h"

namespace {
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using Tcp = asio::ip::tcp;
using Error = beast::error_code;
using Request = http::request<http::string_body>;

constexpr std::chrono::seconds patience(30);
constexpr std::chrono::milliseconds recovery(100);  // when no connection can be taken
constexpr size_t mostWaitingFrames = 1000;

// A program that starts itself again must not inherit its old port and connections.
void KeepFromHeirs(int descriptor) { fcntl(descriptor, F_SETFD, FD_CLOEXEC); }

// Browsers reach this port as well. A page tells its Origin; one whose name was made to lead to this machine
// has that name as the Host.
bool IsFromWebPage(const Request& request, int port) {
  const std::string_view host = request[http::field::host];
  const std::string end = ":" + std::to_string(port);
  return request.count(http::field::origin) || (host != "127.0.0.1" + end && host != "localhost" + end);
}

class WebSocket : public ClientSocket, public std::enable_shared_from_this<WebSocket> {
 public:
  WebSocket(Tcp::socket socket, const Listener::Handlers& handlers)
      : stream_(std::move(socket)), handlers_(handlers) {}

  void Accept(const Request& request) {
    // A copy, because the request belongs to the Exchange, which is gone by the time the later
    // handlers need the target.
    target_ = request.target();
    stream_.read_message_max(Listener::mostFrameBytes);
    stream_.async_accept(request, [this, self = shared_from_this()](Error error) {
      // Nobody has heard of this socket yet, so `closed` is not called either.
      if (error) return;
      handlers_.opened(target_, self);
      Read();
    });
  }
  void Send(std::string text) override {
    // The frame is dropped. The pending read then fails, and that tells `closed`.
    if (waiting_.size() >= mostWaitingFrames) return Close();  // it does not listen
    handlers_.sending(text);
    waiting_.push_back(std::move(text));
    // Beast allows one write at a time. Only a frame that finds the queue empty starts one; the
    // others are sent in turn as each write ends.
    if (waiting_.size() == 1) Write();
  }
  void Close() override {
    Error ignored;
    // Ends the connection at once, without a closing frame, and frames still waiting are lost.
    // `closed` is left to the failing read, so that it is told once however often this is called.
    stream_.next_layer().close(ignored);
  }

 private:
  beast::websocket::stream<Tcp::socket, false> stream_;
  const Listener::Handlers& handlers_;
  std::string target_;
  beast::flat_buffer buffer_;
  std::deque<std::string> waiting_;

  void Read() {
    stream_.async_read(buffer_, [this, self = shared_from_this()](Error error, size_t) {
      if (error) return handlers_.closed(target_, self);
      // Frames that are not text are dropped, and reading goes on.
      if (stream_.got_text()) handlers_.received(target_, self, beast::buffers_to_string(buffer_.data()));
      // The next read appends to the buffer, so without this the next message would begin with
      // this one.
      buffer_.clear();
      Read();
    });
  }
  void Write() {
    // The buffer only points at the text, which therefore stays in the queue until it is written.
    // Adding to the end of a deque does not move it.
    stream_.async_write(asio::buffer(waiting_.front()),
                        [this, self = shared_from_this()](Error error, size_t) {
                          // The failed frame stays in front, so no later Send starts a write.
                          if (error) return Close();
                          waiting_.pop_front();
                          if (!waiting_.empty()) Write();
                        });
  }
};

// One request and its answer.
class Exchange : public std::enable_shared_from_this<Exchange> {
 public:
  Exchange(Tcp::socket socket, const Listener::Handlers& handlers)
      : socket_(std::move(socket)), limit_(socket_.get_executor(), patience), handlers_(handlers) {}

  void Read() {
    // Holds the exchange weakly, or the timer would keep a finished one and its connection open
    // for the full 30 seconds. It is set once and so limits reading and writing together.
    limit_.async_wait([weak = weak_from_this()](Error cancelled) {
      if (auto self = weak.lock(); self && !cancelled) self->socket_.close(cancelled);
    });
    parser_.body_limit(Listener::mostBodyBytes);
    http::async_read(socket_, buffer_, parser_, [this, self = shared_from_this()](Error error, size_t) {
      if (error) return Write({error == http::error::body_limit ? 413 : 400});
      const Request& request = parser_.get();
      if (IsFromWebPage(request, socket_.local_endpoint(error).port())) return Write({403});
      if (!beast::websocket::is_upgrade(request))
        return Write(handlers_.answer(request.target(), request.body()));
      if (!handlers_.admits(request.target())) return Write({404});
      // The socket moves out, and this Exchange ends with its timer when the callback returns. The
      // 30 seconds do not apply to the WebSocket.
      std::make_shared<WebSocket>(std::move(socket_), handlers_)->Accept(request);
    });
  }

 private:
  Tcp::socket socket_;
  asio::steady_timer limit_;
  const Listener::Handlers& handlers_;
  beast::flat_buffer buffer_;
  http::request_parser<http::string_body> parser_;
  std::string reply_;

  void Write(const Listener::Reply& reply) {
    // With no operation left to hold it, the Exchange is destroyed, which closes the socket.
    if (!reply.status) return;
    // Kept in a member because the write only points at it. {404} becomes "HTTP/1.1 404 Not Found"
    // with a Content-Length of 0 and no Content-Type.
    reply_ = "HTTP/1.1 " + std::to_string(reply.status) + " " +
             std::string(http::obsolete_reason(http::int_to_status(unsigned(reply.status)))) +
             (reply.type.empty() ? "" : "\r\nContent-Type: " + reply.type) +
             "\r\nContent-Length: " + std::to_string(reply.body.size()) + "\r\nConnection: close\r\n\r\n" +
             reply.body;
    // The empty callback is there to hold the Exchange until the reply is out; letting go of it
    // closes the connection.
    asio::async_write(socket_, asio::buffer(reply_), [self = shared_from_this()](Error, size_t) {});
  }
};
}  // namespace

// The order of the members matters: they are destroyed from the last to the first. The thread is
// joined before the context goes, and the handlers, to which connections hold references, go last.
struct Listener::Inside {
  Handlers handlers;
  asio::io_context context{1};
  Tcp::acceptor acceptor;
  asio::steady_timer pause{context};
  std::jthread thread;

  explicit Inside(int port) : acceptor(context, {asio::ip::address_v4::loopback(), uint16_t(port)}) {
    KeepFromHeirs(acceptor.native_handle());
  }
  void Accept() {
    acceptor.async_accept([this](Error error, Tcp::socket socket) {
      if (error) {  // most likely all file handles are in use
        pause.expires_after(recovery);
        // The connection that could not be taken still waits, so trying again at once would keep
        // the thread spinning.
        return pause.async_wait([this](Error) { Accept(); });
      }
      KeepFromHeirs(socket.native_handle());
      socket.set_option(Tcp::no_delay(true), error);
      std::make_shared<Exchange>(std::move(socket), handlers)->Read();
      Accept();
    });
  }
};

Listener::Listener(int port) : inside_(std::make_unique<Inside>(port)) {}
// Makes run() return, after which destroying `inside_` joins the thread. A handler that is still
// running is waited for, so the thread must not destroy its own Listener.
Listener::~Listener() { inside_->context.stop(); }
int Listener::Port() const { return inside_->acceptor.local_endpoint().port(); }

void Listener::Serve(Handlers handlers) {
  // Before the first Accept and before the thread starts, as connections refer to these handlers
  // without a lock.
  inside_->handlers = std::move(handlers);
  inside_->Accept();
  inside_->thread = std::jthread([inside = inside_.get()] { inside->context.run(); });
}

// Queued even when called on that thread, never run within the call. Work posted before Serve
// waits for it.
void Listener::Post(std::function<void()> work) { asio::post(inside_->context, std::move(work)); }
