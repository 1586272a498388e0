#pragma once
// Web requests that never hold up the game. In a sequence:
//   Http answer({.address = "res5.zip", .file = Files::Data() + "/res5.zip"});
//   co_await answer;
//   if (answer.Ok()) ...
// Elsewhere:
//   Http::Send(*this, {...}, [this](const Http& answer) { ... });
//
// Only http and https are spoken. Any other address is a name below the content address of the settings;
// where that is a folder, its files are served as if they were downloaded, some frames long.
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/time/Sequence.h"

struct HttpRequest {
  enum class Method { Get, Post, Head };
  std::string address;
  Method method = Method::Get;
  std::vector<std::pair<std::string, std::string>> form = {};  // what a post sends
  std::vector<std::string> headers = {};                       // such as "Accept: application/json"
  std::string file = {};        // gets the answer in place of memory: whole, or not at all
  double timeout = 0;           // seconds for all of it; 0: until nothing has come for half a minute
  long long limit = 256 << 20;  // bytes; a longer answer is an error
  std::string host = {};        // such as "https://pictures.example/": redirects lead nowhere else
};

// One request on its way. Copies are the same one; it stops once the last is dropped, unless it was sent for
// a host. It gets done in Network::Step only.
class Http {
 public:
  Http() = default;  // none: done, without an answer
  explicit Http(HttpRequest request);
  // Calls `answered` once, in whatever way it ended. Not after Cancel, nor when the host is destroyed.
  static Http Send(Component& host, HttpRequest request, std::function<void(const Http&)> answered);

  void Cancel();
  bool Done() const;
  Wait WaitFor() const;
  float Progress() const;      // 0 to 1; stays 0 while the length is unknown
  long long Received() const;  // bytes

  bool Ok() const { return Done() && Status() != 0 && Error().empty(); }
  int Status() const;                // 200 and so on; 0 when no answer came
  const std::string& Error() const;  // also for a status of 400 and above
  const std::string& Body() const;
  long long Length() const;  // as the server told it, so that Head can ask; 0 when it did not

 private:
  friend class Network;
  struct Exchange;
  std::shared_ptr<Exchange> exchange_;
};

class Network {
 public:
  static void Step();  // once a frame: answers all requests that have ended, then serves the sockets
  // While false, every request fails. Anyone who wants to see how the game does without can switch it off.
  static bool IsReachable();
  static void SwitchOn(bool on);

  // For scenarios, whose frames are faster than any server: a request to this machine is worked off as it is
  // sent, and answered in the next frame, or as many seconds later as `delay` says.
  static inline bool lockstep = false;
  static bool IsInLockstep(std::string_view address);
  static inline std::function<double(const HttpRequest&)> delay;
};

// For a part of an address or a form: UTF-8 and reserved characters as %XX, a blank as "+".
std::string EscapeUrl(std::string_view text);
