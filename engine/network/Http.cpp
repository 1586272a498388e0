/*
 * Runs web requests that the main thread settles once a frame. Begin resolves the address and
 * either marks the request as local or hands its Transfer to the network thread. Network::Step
 * serves the local ones piece by piece, notices which transfers have ended, marks their exchanges
 * as done and then calls the handlers. Status, error and body stay hidden until an exchange is
 * done, because the network thread may be writing them until then.
 */
#include "engine/network/Http.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <cstdio>

#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/network/SocketIo.h"
#include "engine/network/Transfer.h"
#include "engine/objects/Component.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

// The content folder is served by the main thread, a piece each frame, so that it takes the same frames in
// every run.
namespace {
// A file of 40 MiB goes in pieces of 2 MiB. Below 1.25 MiB the smallest piece applies, and the
// file takes fewer than 20 frames.
constexpr long long localPieces = 20, smallestPiece = 1 << 16;  // frames for a file, and bytes

bool IsWeb(std::string_view address) {
  return EqualNoCase(address.substr(0, 7), "http://") || EqualNoCase(address.substr(0, 8), "https://");
}

// The colon belongs to the match: an address without a port does not count, nor does a longer host
// name that merely begins with localhost.
bool IsThisMachine(std::string_view address) {
  return address.starts_with("http://127.0.0.1:") || address.starts_with("http://localhost:");
}

// Whether this device is connected to anything at all.
bool HasConnection() {
  ifaddrs* all = nullptr;
  // If the interfaces cannot be listed, a connection is assumed, so that requests are at least
  // tried.
  if (getifaddrs(&all) != 0) return true;
  bool found = false;
  // An interface may come without an address. Loopback runs even on a device that is cut off, so
  // it proves nothing.
  for (ifaddrs* each = all; each; each = each->ifa_next)
    found |= each->ifa_addr && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
  freeifaddrs(all);
  return found;
}
}  // namespace

// What the game sees of a request.
struct Http::Exchange {
  std::shared_ptr<Transfer> transfer = std::make_shared<Transfer>();
  bool done = false;
  Ref<Component> host;
  std::function<void(const Http&)> answered;
  OpenFile source;  // of the content folder
  bool local = false;
  double due = 0;  // real time before which its answer is held back

  // The network thread holds its own share of the transfer, so it outlives this; the flag makes
  // that thread give it up.
  ~Exchange() { transfer->cancelled = true; }
  void Begin(HttpRequest request);
  void Serve();
  void Await();
  void End(std::string why);  // before the transfer did

  struct Running {
    std::weak_ptr<Exchange> exchange;
    std::shared_ptr<Exchange> kept;  // one with a host stays until it is answered
  };
  static inline std::vector<Running> running;
};

namespace {
bool switchedOn = true, connected = true;
double checked = -1;  // real time of the last look at the connection
}  // namespace

void Http::Exchange::Begin(HttpRequest request) {
  const std::string& content = Settings::Get().content;
  std::string& address = request.address;
  if (!IsWeb(address)) {
    // If there are only slashes, the search gives npos and the whole address is erased, which the
    // next test catches.
    address.erase(0, address.find_first_not_of('/'));
    // What players say is for servers only.
    if (request.method == HttpRequest::Method::Post || address.empty()) {
      transfer->End("no server is set");
    } else if (IsWeb(content)) {
      address = Cat(content, content.ends_with('/') ? "" : "/", address);
    } else {
      local = true;
    }
  }
  transfer->request = std::move(request);
  // What is not sent here is left to Network::Step, which serves it, passes on its error or ends
  // it with "no connection".
  if (local || transfer->ended || !switchedOn) return;
  Transfer::Send(transfer);
  if (Network::IsInLockstep(transfer->request.address)) Await();
}

// Blocks the caller until the network thread is through, and only then touches the transfer. A
// `delay` of 3 seconds holds the answer back that long; one of 40 without a timeout becomes an
// error after 30.
void Http::Exchange::Await() {
  transfer->ended.wait(false);
  const double delay = Network::delay ? Network::delay(transfer->request) : 0;
  const double timeout = transfer->request.timeout > 0 ? transfer->request.timeout : 30;
  due = Clock::Real() + std::min(delay, timeout);
  if (delay < timeout) return;
  transfer->status = 0;
  transfer->error = "no answer in time";
}

// Called once a frame until the transfer has ended. The first call opens the file and also reads
// the first piece.
void Http::Exchange::Serve() {
  Transfer& to = *transfer;
  if (!source) {
    // "a.json?v=2" is served from a.json.
    std::string name = to.request.address.substr(0, to.request.address.find_first_of("?#"));
    std::string path = Files::Join(Settings::Get().ContentFolder(), name);
    long long length = path.empty() ? -1 : Files::Size(path);
    if (length >= 0) source.reset(std::fopen(path.c_str(), "rb"));
    to.status = source ? 200 : 404;
    to.length = std::max(length, 0LL);
    // For a missing file End makes an error out of the 404. Head ends here too, with the length
    // already set.
    if (!source || to.request.method == HttpRequest::Method::Head || !to.Begin()) return to.End();
  }
  std::string piece(size_t(std::max(to.length / localPieces, smallestPiece)), '\0');
  piece.resize(std::fread(piece.data(), 1, piece.size(), source.get()));
  if (std::ferror(source.get())) return to.End("cannot read the content folder");
  // Comparing with the length saves a frame when the last piece fills its buffer exactly, as the
  // end of the file is not noticed until a read falls short.
  if (!to.Receive(piece.data(), piece.size()) || std::feof(source.get()) || to.received >= to.length)
    to.End();
}

void Http::Exchange::End(std::string why) {
  if (done) return;
  done = true;
  transfer->cancelled = true;
  transfer = std::make_shared<Transfer>();  // the old one may still be busy
  transfer->error = std::move(why);
}

Http::Http(HttpRequest request) : exchange_(std::make_shared<Exchange>()) {
  exchange_->Begin(std::move(request));
  // Held weakly: once the last copy of the Http is dropped, the exchange goes too, and Step
  // strikes the entry.
  Exchange::running.push_back({exchange_, nullptr});
}

Http Http::Send(Component& host, HttpRequest request, std::function<void(const Http&)> answered) {
  Http sent(std::move(request));
  sent.exchange_->host = host;
  sent.exchange_->answered = std::move(answered);
  // The constructor has just added its entry, so the last one is ours. The strong pointer keeps
  // the request going even if the caller drops the result.
  Exchange::running.back().kept = sent.exchange_;
  return sent;
}

void Http::Cancel() {
  if (!exchange_) return;
  // Cleared first, so that the handler is not called even if Step has already gathered this
  // answer.
  exchange_->answered = nullptr;
  exchange_->End("cancelled");
}
bool Http::Done() const { return !exchange_ || exchange_->done; }
Wait Http::WaitFor() const {
  // The condition holds a share of the exchange, so a sequence that waits keeps its request alive.
  return Until([exchange = exchange_] { return !exchange || exchange->done; });
}

long long Http::Received() const { return exchange_ ? exchange_->transfer->received.load() : 0; }
float Http::Progress() const {
  if (Ok()) return 1;
  long long length = exchange_ ? exchange_->transfer->length.load() : 0;
  return length > 0 ? std::min(float(Received()) / float(length), 1.f) : 0;
}

int Http::Status() const { return exchange_ && exchange_->done ? exchange_->transfer->status : 0; }
const std::string& Http::Error() const {
  static const std::string none;
  return exchange_ && exchange_->done ? exchange_->transfer->error : none;
}
const std::string& Http::Body() const {
  static const std::string none;
  return exchange_ && exchange_->done ? exchange_->transfer->body : none;
}
long long Http::Length() const { return exchange_ ? exchange_->transfer->length.load() : 0; }

void Network::Step() {
  using Exchange = Http::Exchange;
  // Handlers are called after the sweep, since they may send new requests and so change `running`
  // while erase_if walks through it.
  std::vector<Http> ended;
  std::erase_if(Exchange::running, [&](Exchange::Running& each) {
    std::shared_ptr<Exchange> exchange = each.exchange.lock();
    if (!exchange || exchange->done) return true;
    if (each.kept && !exchange->host) exchange->End("whoever asked is gone");
    if (!switchedOn) exchange->End("no connection");
    if (!exchange->done) {
      if (exchange->local && !exchange->transfer->ended) exchange->Serve();
      if (!exchange->transfer->ended || Clock::Real() < exchange->due) return false;
      // Moves a finished file to its name before anyone sees the request as done; a failed move
      // still becomes its error.
      exchange->transfer->Keep();
      exchange->done = true;
    }
    if (each.kept) ended.emplace_back().exchange_ = exchange;
    return true;
  });
  for (const Http& answer : ended) {
    // Taking the handler out keeps it from being called twice, and frees it even if it holds a
    // copy of this Http. The host is looked at again because an earlier handler may have destroyed
    // it.
    auto answered = std::exchange(answer.exchange_->answered, nullptr);
    if (!answered || !answer.exchange_->host) continue;
    Guarded(*answer.exchange_->host, "answer from the network", [&] { answered(answer); });
  }
  SocketIo::StepAll();
}

bool Network::IsInLockstep(std::string_view address) { return lockstep && IsThisMachine(address); }

bool Network::IsReachable() {
  const Settings& settings = Settings::Get();
  const auto isFar = [](std::string_view address) { return IsWeb(address) && !IsThisMachine(address); };
  if (!isFar(settings.server) && !isFar(settings.content)) return switchedOn;  // all there is, is here
  // Listing the interfaces is repeated at most once a second, so a lost connection may show up
  // that much later.
  if (checked < 0 || Clock::Real() - checked > 1) {
    checked = Clock::Real();
    connected = HasConnection();
  }
  return switchedOn && connected;
}
void Network::SwitchOn(bool on) { switchedOn = on; }

std::string EscapeUrl(std::string_view text) {
  std::string escaped;
  for (char letter : text) {
    // A negative char is not allowed in isalnum and would give a wrong index below. The two bytes
    // of "ü" become %C3%BC.
    auto code = (unsigned char)letter;
    if (std::isalnum(code) || std::string_view("-_.~").find(letter) != std::string_view::npos) {
      escaped += letter;
    } else if (letter == ' ') {
      escaped += '+';
    } else {
      escaped += '%';
      escaped += "0123456789ABCDEF"[code >> 4];
      escaped += "0123456789ABCDEF"[code & 15];
    }
  }
  return escaped;
}
