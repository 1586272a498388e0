/*
 * Carries lives between friends as requests of the social network. Fetch fills one of the two
 * tables in GameSetting, keyed by request id; Send notes today's date for the friends it reached;
 * TakeLife deletes a request and credits its life. The work ends in callbacks that run only on
 * success, so a caller hears nothing of a failure.
 */
#include "game/social/friends/AppRequests.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/social/FacebookManager.h"
#include "game/social/ManagerHeart.h"

std::map<std::string, RequetsInfo> SharedCaches::LstInfoAsk, SharedCaches::LstInfoSend;

namespace {
constexpr struct {
  const char *type, *titleTerm, *messageTerm, *buttonTerm, *dayKey;
} kinds[] = {{"send_lives", "Device/SendTitle", "F11", "F29", "timesend_"},
             {"ask_lives", "Device/AskTitle", "F28", "F15", "timeask_"}};

const auto& KindOf(TypeRequest type) { return kinds[int(type)]; }
std::string Today() { return Dates::ConvertTimeToString(DateTime::Now()).substr(0, 10); }
}  // namespace

std::string ModelAppRequestData::DayOf(TypeRequest type) const {
  return Preferences::Text(KindOf(type).dayKey + id);
}
bool ModelAppRequestData::WasAskedToday() const { return timeAsk() == Today(); }
void ModelAppRequestData::NoteToday(TypeRequest type) const {
  Preferences::SetText(KindOf(type).dayKey + id, Today());
}

AppRequests::Table& AppRequests::Pending(TypeRequest type) {
  return type == TypeRequest::SEND ? GameSetting::LstInfoSend : GameSetting::LstInfoAsk;
}

AppRequests::Table AppRequests::Read(const Json& answer, TypeRequest type) {
  const auto& kind = KindOf(type);
  Table table;
  for (const Json& request : answer["data"].Items()) {
    const std::string id = request["id"].AsText();
    // The request's data is itself a text holding JSON and needs a parse of its own. One answer
    // can hold both kinds, so those of the other type are passed over.
    if (id.empty() || Json::Parse(request["data"].Text())["type"].Text() != kind.type) continue;
    // The rank is taken from the number of requests kept so far. The map sorts by id, and InOrder
    // needs the rank to restore the network's order.
    table[id] = {request["from"]["id"].AsText(),
                 request["from"]["name"].AsText(),
                 Words::Get(kind.messageTerm),
                 Words::Get(kind.buttonTerm),
                 id,
                 int(table.size())};
  }
  return table;
}

void AppRequests::Fetch(TypeRequest type, std::function<void()> then) {
  // The old entries go before the question is asked, so after a failed fetch the table is empty.
  Pending(type).clear();
  SocialNetwork::Get("/me/apprequests?limit=20", [=](std::string_view error, const Json& answer) {
    if (!error.empty() || answer.IsNull()) return;
    Pending(type) = Read(answer, type);
    then();
  });
}

void AppRequests::Send(TypeRequest type, const Ids& friends, std::function<void(const Ids&)> then) {
  const FBAppRequestInfo info{KindOf(type).type, DataLoginUtils::SyncUserName};
  SocialNetwork::Ask(Words::Get(KindOf(type).titleTerm), "Zestoria", friends, ToJson(info).Print(),
                     [=](std::string_view error, const Json& result) {
                       if (!error.empty() || result["to"].AsText().empty()) return;
                       const Ids reached = Split(result["to"].AsText(), ',');
                       // Only friends whom the network names in its result are noted; one it left
                       // out can still be asked today.
                       for (const std::string& id : reached) ModelAppRequestData{id}.NoteToday(type);
                       then(reached);
                     });
}

void AppRequests::TakeLife(const std::string& request, std::function<void()> then) {
  SocialNetwork::Delete("/" + request, [=](std::string_view, const Json& result) {
    // The erase doubles as a guard: if the same request is confirmed twice, the second erase finds
    // nothing and no second life is added.
    if (!result["success"].Bool() || !GameSetting::LstInfoSend.erase(request)) return;
    GameConstan::AddHeart(1);
    if (ManagerHeart::Instance) ManagerHeart::Instance->PlusHeart();
    then();
  });
}
