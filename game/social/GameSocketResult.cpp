/*
 * Turns the arguments of a socket event into records. The base Parse keeps the printed JSON of
 * three fields, which IsSuccess and HasData then judge; the derived ones run it first and read
 * their typed payload only if it found data. A payload that does not fit leaves its optional as it
 * was.
 */
#include "game/social/GameSocketResult.h"

#include "game/net/APIResults.h"

void GameSocketResultBase::Parse(const std::vector<Json>& args) {
  if (args.empty()) return;
  const Json& result = args.front();
  if (!result.IsObject()) return Log("GameSocketResultBase : no object");
  for (const auto& [key, text] : {std::pair{"msg", &msg}, {"status", &status}, {"data", &data}})
    if (result.Has(key)) *text = result[key].Print();
  // msg_params is itself a text that holds JSON, hence the second parse; it is read only when data
  // is an object.
  if (result.Has("msg_params") && data.starts_with('{') &&
      !FromJson(Json::Parse(result["msg_params"].Text()), msg_params_dict))
    Log("GameSocketResultBase : unreadable msg_params");
}

void SocketNewMsgResult::Parse(const std::vector<Json>& args) {
  GameSocketResultBase::Parse(args);
  if (MessageData message; HasData() && FromJson(args.front()["data"], message)) msgData = std::move(message);
}

void SocketCurrentMsgResult::Parse(const std::vector<Json>& args) {
  GameSocketResultBase::Parse(args);
  if (!HasData()) return;
  if (std::vector<MessageData> list; FromJson(args.front()["data"], list)) messageDatas = std::move(list);
  else Log("OnTeamGetCurrentMsgResult : no list of messages");
}

// ---- A message ----

namespace {
// An unreadable text gives the first day of year 1, which lies before real dates.
DateTime TimeOf(const std::string& text) {
  DateTime time = DateTime::Of(1, 1, 1);
  DateTimeUtils::TryParseExact(text, time);
  return time;
}
}  // namespace

DateTime MessageData::GetExpiredTime() const { return TimeOf(time_expired); }
DateTime MessageData::GetExpiredTimeRequest() const { return TimeOf(time_request); }

std::vector<std::string> MessageData::ParseAcceptedUsers() const {
  std::vector<std::string> users;
  for (const Json list = Json::Parse(accepted_users); const Json& user : list.Items())
    users.push_back(user.AsText());
  return users;
}
