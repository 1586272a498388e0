#pragma once
// Requests that have to count once, whatever happens on their way: claims of what the server gives away, and
// points. One is noted before it is sent, and repeated until it has an answer, also after a restart. What the
// answer brings is written in one transaction with removing the note. The server knows a repeated one by its
// "request_id", and answers it like the first.
//   const bool added = Errands::Add<APIUserClaimGift>("email_id", Take, Show);
//   Errands::Send<APIUserClaimGift>(mail.id, ToJson(mail));
#include "game/core/Singleton.h"
#include "game/net/APIRequests.h"

struct Errand {
  std::string protocol;
  std::string subject;  // what it asks about: the value of the request's own field
  Json about;           // what this device has to know when the answer comes
  int user_id = 0;      // who asks; it rests while somebody else plays here
  std::string request_id;
  FIELDS(Errand, protocol, subject, about, user_id, request_id)
};

class Errands : public SingletonPersistent<Errands> {
 public:
  // Each gets the answer, also a refusal.
  using Hear = void (*)(const Errand& errand, const APIResultBase& answer);

  // `take` writes what it brings. `show` comes after that, whatever the screen shows by then.
  template <class Request>
  static bool Add(const char* field, Hear take, Hear show) {
    return Kinds().push_back({Request::Protocol, [] { return APIBase(Request()); }, field, take, show}), true;
  }
  // One that has no answer yet is not sent twice, but again.
  template <class Request>
  static void Send(std::string_view subject, Json about = {}) {
    Send(Request::Protocol, subject, std::move(about));
  }
  // The player's own that have no answer yet.
  template <class Request>
  static std::vector<Errand> Open() {
    return Open(Request::Protocol);
  }

  void OnStarted() override;

 private:
  struct Kind {
    std::string_view protocol;
    APIBase (*begin)();
    const char* field;
    Hear take, show;
  };
  std::vector<std::string> asked_;  // ids of those that are on their way
  int retries_ = 0;                 // since the last one that was answered

  static std::vector<Kind>& Kinds();
  static void Send(std::string_view protocol, std::string_view subject, Json about);
  static std::vector<Errand> Open(std::string_view protocol);
  void Ask(const Errand& errand);
  void End(const Errand& errand, const APIResultBase& answer);
  void AskAgain();
};
