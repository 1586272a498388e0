#include "game/net/Errands.h"

#include <random>

#include "game/core/GameConstan.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/social/EventManager.h"

COMPONENT(Errands, Component);

namespace {
constexpr auto notes = "ERRANDS";

std::vector<Errand> Noted() {
  std::vector<Errand> all;
  FromJson(Json::Parse(Preferences::Text(notes)), all);
  return all;
}

void Note(const std::vector<Errand>& all) {
  if (all.empty()) Preferences::Delete(notes);
  else Preferences::SetText(notes, ToJson(all).Print());
}

std::string NewId() {
  std::random_device random;
  return Cat(random(), "-", random());
}

// An answer that says nothing of the request is none: a broken one, and the wish for a new login.
bool Answers(const APIResultBase& answer) {
  return !answer.status.empty() && answer.dataResponse["need_relogin"].Int() != 1;
}

// Where the player sees what comes, and no other save is about to replace this one.
bool IsGoodTime() {
  const APIServerManager& server = *APIServerManager::Instance;
  return UIMapHandle::Instance && server.isLogin && !server.IsChooseData && GameConstan::HasInternet();
}
}  // namespace

std::vector<Errands::Kind>& Errands::Kinds() {
  static std::vector<Kind> kinds;
  return kinds;
}

void Errands::OnStarted() {
  EventManager::onAfterLoginEvent.Add(*this, [this](bool, bool) { AskAgain(); });
  EventManager::onAfterChooseDataEvent.Add(*this, [this] { AskAgain(); });  // such a login tells only this
}

std::vector<Errand> Errands::Open(std::string_view protocol) {
  std::vector<Errand> open = Noted();
  std::erase_if(open, [&](const Errand& each) {
    return each.user_id != DataLoginUtils::SyncUserId || (!protocol.empty() && each.protocol != protocol);
  });
  return open;
}

void Errands::Send(std::string_view protocol, std::string_view subject, Json about) {
  if (DataLoginUtils::SyncUserId == 0) return;  // the server would not know whose it is
  const std::vector<Errand> open = Open(protocol);
  auto errand = std::ranges::find(open, subject, &Errand::subject);
  if (errand != open.end()) return Instance->Ask(*errand);
  std::vector<Errand> all = Noted();
  all.push_back(
      {std::string(protocol), std::string(subject), std::move(about), DataLoginUtils::SyncUserId, NewId()});
  Note(all);
  Instance->Ask(all.back());
}

void Errands::Ask(const Errand& errand) {
  const auto kind = std::ranges::find(Kinds(), errand.protocol, &Kind::protocol);
  if (kind == Kinds().end() || std::ranges::count(asked_, errand.request_id)) return;
  asked_.push_back(errand.request_id);
  APIBase request = kind->begin();
  request.AddField(kind->field, errand.subject);
  request.AddField("request_id", errand.request_id);
  APIServerManager::Instance->SendPostAPI(
      request.protocol, request.data,
      [this, errand](const APIResultBase& answer) {
        std::erase(asked_, errand.request_id);
        // Another account's save is no place for it. The answer comes again when this one is back.
        if (Answers(answer) && errand.user_id == DataLoginUtils::SyncUserId) End(errand, answer);
        else AskAgain();
      },
      [this, errand](long, std::string_view) {
        std::erase(asked_, errand.request_id);
        AskAgain();
      });
}

void Errands::End(const Errand& errand, const APIResultBase& answer) {
  const auto kind = std::ranges::find(Kinds(), errand.protocol, &Kind::protocol);
  {
    SaveTransaction together;
    std::vector<Errand> all = Noted();
    std::erase_if(all, [&](const Errand& each) { return each.request_id == errand.request_id; });
    Note(all);
    kind->take(errand, answer);
  }
  // The server is there again for the others, too.
  retries_ = 0;
  StopTimer("AskAgain");
  AskAgain();
  kind->show(errand, answer);
}

// A pause that ends in a level leaves the next map to ask. A new one would mostly end in a level, too.
void Errands::AskAgain() {
  if (HasTimer("AskAgain") || Open({}).empty()) return;
  Every("AskAgain", APIConstants::PatientDelay(retries_), 1, [this] {
    if (!IsGoodTime()) return;
    StopTimer("AskAgain");
    ++retries_;
    for (const Errand& errand : Open({})) Ask(errand);
    AskAgain();
  });
}
