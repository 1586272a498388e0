/*
 * Keeps a socket.io session going over one WebSocket at a time, moved on by StepAll. Step listens
 * on the line if there is one, and otherwise dials again when the delay is over. Receive answers
 * pings, turns events into handler calls and leads through the handshake: the server's "0" is
 * answered with "40", and the server's own "40" opens the session in Begin. due_ is the deadline
 * of a living line, but the time of the next attempt while there is none. Handlers may close or
 * reopen the socket as they run, hence the repeated looks at line_ and state_.
 */
#include "engine/network/SocketIo.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/network/Http.h"
#include "engine/network/WebSocket.h"
#include "engine/time/Clock.h"

namespace {
// How packets begin: a digit of engine.io, and after its 4 one of socket.io.
constexpr auto opened = "0", closed = "1", ping = "2", pong = "3", connected = "40", disconnected = "41",
               event = "42", refused = "44";
constexpr size_t mostHeld = 32;
constexpr double lockstepPatience = 20;  // real seconds

std::vector<std::weak_ptr<SocketIo>> all;

// Gives out shares in a list of its own, so that handlers can make or drop sockets while StepAll
// goes through it.
std::vector<std::shared_ptr<SocketIo>> Living() {
  std::erase_if(all, [](const auto& each) { return each.expired(); });
  return {all.begin(), all.end()};
}
}  // namespace

std::shared_ptr<SocketIo> SocketIo::Connect(Component& host, Options options) {
  auto socket = std::make_shared<SocketIo>();
  socket->host_ = host;
  socket->options_ = std::move(options);
  all.push_back(socket);
  if (socket->options_.autoConnect) socket->Open();
  return socket;
}

const char* SocketIo::StateName() const {
  constexpr const char* names[] = {"Initial", "Opening", "Open", "Reconnecting", "Closed"};
  return names[int(state_)];
}

// ---- The line ----

void SocketIo::Open() {
  if ((state_ != State::Initial && state_ != State::Closed) || options_.address.empty()) return;
  state_ = State::Opening;
  attempts_ = 0;
  Dial();
}

void SocketIo::Close() {
  state_ = State::Closed;
  line_ = nullptr;
  held_.clear();
}

void SocketIo::Dial() {
  const std::string& address = options_.address;
  const char* join = address.find('?') == address.npos ? "?" : "&";
  // Without a connection a line is made all the same, with an empty address; a Step that still
  // finds no connection then passes it to Lose like any other loss.
  line_ = std::make_shared<WebSocket>(Network::IsReachable() ? Cat(address, join, "EIO=4&transport=websocket")
                                                             : "");
  due_ = Clock::Real() + options_.timeout;
  nextLook_ = 0;
}

void SocketIo::Lose(std::string_view why) {
  // Both are noted before the state changes. With 2 attempts allowed, the loss after the second
  // one gives up; -1 never equals the count, so it goes on without end.
  const bool wasOpen = state_ == State::Open, givesUp = attempts_ == options_.reconnectionAttempts;
  line_ = nullptr;
  if (givesUp) Close();
  else state_ = State::Reconnecting;
  // After 2 attempts a delay of 1 doubles to 4 seconds, a randomization of 0.5 spreads that to
  // between 2 and 6, and the default maximum cuts it at 5.
  const double spread = 1 + options_.randomization * Random::Range(-1.f, 1.f);
  due_ = Clock::Real() + std::min(std::ldexp(options_.reconnectionDelay, std::min(attempts_, 16)) * spread,
                                  options_.reconnectionDelayMax);
  if (wasOpen) Raise("disconnect", {why});
  else RaiseError(Internal, why);
  Raise(givesUp ? "reconnect_failed" : "reconnecting");
}

void SocketIo::StepAll() {
  for (const auto& socket : Living())
    if (socket->host_) socket->Step();
    else socket->Close();
}

void SocketIo::Step() {
  if (line_ && !Network::IsReachable()) return Lose("no connection");
  if (line_) return Listen();
  if (state_ != State::Reconnecting || Clock::Real() < due_) return;
  ++attempts_;
  Dial();
  Raise("reconnect_attempt");
}

// In lockstep the stand-in is asked for a pong, which comes behind all else that it has to say by now.
void SocketIo::Listen() {
  const std::shared_ptr<WebSocket> line = line_;  // a handler may replace it
  if (Network::IsInLockstep(options_.address)) {
    if (Clock::Real() < nextLook_) return;
    nextLook_ = Clock::Real() + lockstepInterval;
    line->Send(ping);
    line->Await(pong, lockstepPatience);
  }
  const WebSocket::News news = line->Take();
  for (const std::string& packet : news.messages)
    if (line_ == line) Receive(packet);
  // Looked at after the packets, because each one received while open moves due_ on.
  if (line_ == line && (news.end || Clock::Real() > due_)) Lose(news.end.value_or("no answer in time"));
}

// ---- Packets ----

void SocketIo::Send(std::string packet) {
  line_->Send(std::move(packet));
  // In lockstep, the next step then listens at once instead of waiting out the interval.
  nextLook_ = 0;
}

void SocketIo::Receive(std::string_view packet) {
  // Any packet counts as a sign of life. Before the session is open the deadline set by Dial
  // stands, so the whole handshake must fit into the timeout.
  if (state_ == State::Open) due_ = Clock::Real() + patience_;
  if (packet == ping) return Send(pong);
  if (packet == closed || packet == disconnected) return Lose("the server has hung up");
  if (packet.starts_with(opened) && state_ != State::Open) {
    const Json terms = Json::Parse(packet.substr(1));
    // The terms are in milliseconds: 25000 and 20000 make 45 seconds.
    patience_ = (terms["pingInterval"].Number(25000) + terms["pingTimeout"].Number(20000)) / 1000;
    if (terms.IsObject()) Send(connected);
  } else if (packet.starts_with(connected) && state_ != State::Open) {
    Begin();
  } else if (packet.starts_with(refused)) {
    RaiseError(Server, Json::Parse(packet.substr(2))["message"].Text());
    // If a handler of "error" has closed the socket, Lose would set it to reconnecting again.
    if (line_) Lose("the server has refused");
  } else if (packet.starts_with(event) && state_ == State::Open) {
    // The digits ask for an acknowledgement, which we never give.
    Arguments list = JsonSocketEncoder::Decode(
        packet.substr(std::min(packet.find_first_not_of("0123456789"), packet.size())));
    if (list.empty() || !list.front().IsText()) return Log("a broken socket packet was dropped");
    Raise(list.front().Text(), {list.begin() + 1, list.end()});
  }
}

void SocketIo::Begin() {
  state_ = State::Open;
  due_ = Clock::Real() + patience_;
  // Set back to 0 first, so the next loss starts again with the shortest delay.
  if (std::exchange(attempts_, 0) > 0) Raise("reconnect");
  Raise("connect");
  if (state_ != State::Open) return;
  // The state is already Open, so what the handlers of "connect" emitted went out directly, ahead
  // of these.
  for (std::string& packet : std::exchange(held_, {})) Send(std::move(packet));
}

void SocketIo::Emit(std::string_view name, Arguments arguments) {
  arguments.insert(arguments.begin(), name);
  std::string packet = event + JsonSocketEncoder::Encode(std::move(arguments));
  if (state_ == State::Open) Send(std::move(packet));
  else if (state_ != State::Closed && held_.size() < mostHeld) held_.push_back(std::move(packet));
}

// ---- Handlers ----

void SocketIo::On(std::string name, Handler handler) {
  handlers_.emplace_back(std::move(name), std::make_shared<Handler>(std::move(handler)));
}

void SocketIo::Off(std::string_view name) {
  std::erase_if(handlers_, [&](const auto& each) { return each.first == name; });
}

void SocketIo::Raise(std::string_view name, const Arguments& arguments) {
  // Goes through a copy, since handlers may call On and Off. The count skips those that were
  // removed meanwhile, and the shared pointer keeps a handler alive that removes itself.
  for (const auto& each : std::vector(handlers_)) {
    if (each.first != name || !host_ || !std::ranges::count(handlers_, each)) continue;
    try {
      (*each.second)(arguments);
    } catch (const std::exception& problem) {
      if (host_) ReportError(*host_, name, std::current_exception());
      // A handler of "error" that throws is only reported, or it would raise itself without end.
      if (name != "error") RaiseError(User, problem.what());
    }
  }
}

void SocketIo::RaiseError(Errors code, std::string_view message) {
  Raise("error", {Json::Object({{"code", int(code)}, {"message", message}})});
}
