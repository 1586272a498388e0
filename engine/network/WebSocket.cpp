/*
 * Runs one WebSocket connection on a thread of its own, which looks up the server, connects,
 * secures the line if asked and then lives in the io_context until that is stopped. Sending
 * reaches this thread as posted handlers, so the stream and the outbox need no lock; what arrives
 * crosses back through the news, which are guarded by one. The Line is shared with the thread, so
 * it can outlast the WebSocket. A failed step and an exception both lead to End, which stops the
 * context and leaves the reason in the news.
 */
#include "engine/network/WebSocket.h"

#include <fcntl.h>

#include <algorithm>
#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <variant>

namespace {
namespace asio = boost::asio;
namespace beast = boost::beast;
using Tcp = asio::ip::tcp;
using Error = beast::error_code;
using Plain = beast::websocket::stream<Tcp::socket, false>;
using Secure = beast::websocket::stream<asio::ssl::stream<Tcp::socket>, false>;

// The count limits unread messages and the outbox alike; the bytes, 16 MiB, limit only what is
// unread.
constexpr size_t mostWaiting = 4096, mostWaitingBytes = 16 << 20;

struct Address {
  bool isSecure = false;
  std::string authority, host, port, target;  // the first is host and port as they were written

  // For the scheme wss followed by host:8443?a=1, the host is "host", the port "8443" and the
  // target "/?a=1".
  explicit Address(const std::string& text) {
    isSecure = text.starts_with("wss://") || text.starts_with("https://");
    if (!isSecure && !text.starts_with("ws://") && !text.starts_with("http://"))
      throw std::runtime_error("no web address");
    // Without a path or query the search gives npos, which min turns into the end of the text.
    const size_t begin = text.find("//") + 2, end = std::min(text.find_first_of("/?", begin), text.size());
    authority = text.substr(begin, end - begin);
    // At the end of the text, text[end] is the null character, so a missing path becomes "/".
    target = (text[end] == '/' ? "" : "/") + text.substr(end);
    // An IPv6 address has colons of its own: "[::1]" ends with its bracket and has no port, while
    // in "[::1]:8080" the last colon starts it.
    const size_t colon = authority.ends_with(']') ? text.npos : authority.rfind(':');
    host = authority.substr(0, colon);
    port = colon != text.npos ? authority.substr(colon + 1) : isSecure ? "443" : "80";
    if (host.starts_with('[')) host = host.substr(1, host.size() - 2);
  }
};
}  // namespace

struct WebSocket::Line {
  asio::io_context context{1};
  // True from the start, so that a thread that has not begun yet also counts as one that can't be
  // joined quickly.
  std::atomic<bool> isLookingUp = true;

  std::mutex lock;  // for these
  std::condition_variable changed;
  News news;
  size_t newsBytes = 0;

  // The rest is the thread's.
  std::optional<asio::ssl::context> tls;
  std::variant<std::monostate, Plain, Secure> line;
  bool isOpen = false, isDropping = false;
  beast::flat_buffer message;
  std::deque<std::string> outbox;

  // Handlers run inside context.run(), so what they throw ends up in the catch below too.
  void Work(const std::string& text) try {
    const Address address(text);
    if (address.isSecure) PrepareTls(address.host);
    else line.emplace<Plain>(context);
    // This blocks and does not heed context.stop(). If the context was stopped meanwhile, run()
    // returns at once.
    const auto places = Tcp::resolver(context).resolve(address.host, address.port);
    isLookingUp = false;
    // The handlers keep references to the address; it lives in this frame until run() has
    // returned.
    With([&](auto& stream) { Connect(stream, address, places); });
    context.run();
  } catch (const std::exception& problem) {
    End(problem.what());
  }

  // All of this has to be set before the handshake, which checks the certificate and sends the
  // host's name.
  void PrepareTls(const std::string& host) {
    tls.emplace(asio::ssl::context::tls_client).set_default_verify_paths();
    auto& stream = line.emplace<Secure>(context, *tls).next_layer();
    stream.set_verify_mode(asio::ssl::verify_peer);
    stream.set_verify_callback(asio::ssl::host_name_verification(host));
    SSL_set_tlsext_host_name(stream.native_handle(), host.c_str());
  }

  void With(auto step) {
    if (auto* plain = std::get_if<Plain>(&line)) step(*plain);
    else step(std::get<Secure>(line));
  }

  // A step that follows another one, unless that has failed.
  auto Then(std::function<void()> step) {
    // The ignored arguments are byte counts or endpoints, so one wrapper fits connecting,
    // handshakes, reading and writing.
    return [this, step = std::move(step)](Error error, auto&&...) { error ? End(error.message()) : step(); };
  }

  template <class Stream>
  void Connect(Stream& stream, const Address& address, const Tcp::resolver::results_type& places) {
    const auto upgrade = [&] {
      // 0 lifts the library's own limit, which would fail the connection; Read drops long messages
      // and goes on.
      stream.read_message_max(0);
      stream.async_handshake(address.authority, address.target, Then([&] {
                               isOpen = true;
                               Read(stream);
                               Write();
                             }));
    };
    Tcp::socket& socket = beast::get_lowest_layer(stream);
    asio::async_connect(socket, places, Then([&, upgrade] {
                          // Keeps programs started by this process from inheriting the socket.
                          fcntl(socket.native_handle(), F_SETFD, FD_CLOEXEC);
                          socket.set_option(Tcp::no_delay(true));
                          if constexpr (std::is_same_v<Stream, Plain>) upgrade();
                          else
                            stream.next_layer().async_handshake(asio::ssl::stream_base::client,
                                                                Then(upgrade));
                        }));
  }

  // Takes a message in pieces of at most 64 KiB. Once one passes 1 MiB, isDropping stays set and
  // each further piece is cleared, until the end of the message resets it for the next one.
  void Read(auto& stream) {
    stream.async_read_some(message, 1 << 16, Then([&] {
                             isDropping |= message.size() > mostBytes || !stream.got_text();
                             if (isDropping) message.clear();
                             if (stream.is_message_done() && !std::exchange(isDropping, false)) Deliver();
                             Read(stream);
                           }));
  }

  // Throws instead of calling End, which would take the same lock again; the guard is released on
  // the way to Work's catch.
  void Deliver() {
    const std::lock_guard guard(lock);
    newsBytes += message.size();
    if (news.messages.size() >= mostWaiting || newsBytes > mostWaitingBytes)
      throw std::runtime_error("more comes than is read");
    news.messages.push_back(beast::buffers_to_string(message.data()));
    message.clear();
    changed.notify_all();
  }

  // A text stays at the front of the outbox until it is written, so a size of 1 after adding means
  // that no write is under way. Two at once are not allowed on a stream.
  void Queue(std::string text) {
    if (outbox.size() >= mostWaiting) return End("the server does not listen");
    outbox.push_back(std::move(text));
    if (isOpen && outbox.size() == 1) Write();
  }

  void Write() {
    if (outbox.empty()) return;
    With([&](auto& stream) {
      stream.async_write(asio::buffer(outbox.front()), Then([this] {
                           outbox.pop_front();
                           Write();
                         }));
    });
  }

  void End(std::string why) {
    isLookingUp = false;
    context.stop();
    const std::lock_guard guard(lock);
    news.end = std::move(why);
    changed.notify_all();
  }
};

WebSocket::WebSocket(const std::string& address)
    : line_(std::make_shared<Line>()), thread_([line = line_, address] { line->Work(address); }) {}

WebSocket::~WebSocket() {
  line_->context.stop();
  // The detached thread holds its own share of the Line and finds the context stopped once the
  // lookup returns.
  if (line_->isLookingUp) thread_.detach();  // which nothing can cut short
  else thread_.join();
}

// A plain pointer will do, since the handler is stored in the Line's own context; a shared one
// would keep the Line alive in a circle.
void WebSocket::Send(std::string text) {
  asio::post(line_->context,
             [line = line_.get(), text = std::move(text)]() mutable { line->Queue(std::move(text)); });
}

WebSocket::News WebSocket::Take() {
  const std::lock_guard guard(line_->lock);
  line_->newsBytes = 0;
  // The end is copied, not taken, so each later call reports it again.
  return {std::exchange(line_->news.messages, {}), line_->news.end};
}

void WebSocket::Await(const std::string& message, double seconds) {
  std::unique_lock guard(line_->lock);
  line_->changed.wait_for(guard, std::chrono::duration<double>(seconds), [&] {
    return line_->news.end || std::ranges::count(line_->news.messages, message);
  });
}
