/*
 * Keeps the line to the social server and turns its answers into EventManager events. InitSocket()
 * connects and sends the player's identity on "connect"; only when the server accepts it are the
 * handlers of the results table set, the team's topic joined and missed news fetched. A social
 * login and the choice between two saves announce a disconnect first and build the connection anew
 * afterwards. Requests to the present team pass through EmitToTeam(), and their answers come back
 * through the table.
 */
#include "game/social/GameSocketManager.h"

#include "engine/device/Device.h"
#include "game/core/Dates.h"
#include "game/data/DataLoginUtils.h"
#include "game/net/APIRequests.h"
#include "game/net/SavePopups.h"
#include "game/social/EventManager.h"
#include "game/social/GameSocketResult.h"
#include "game/social/SocialDataManager.h"

COMPONENT(GameSocketManager, Component);

namespace {
using Account = DataLoginUtils;
using Arguments = const SocketIo::Arguments&;

// Reads the account at the moment of the call, so a disconnect message must go out before the
// account changes.
Json Identity() {
  return Json::Object({{"login_type", Account::SyncLoginType.Get()},
                       {"username", Account::GetUserName()},
                       {"user_id", Account::SyncUserId.Get()},
                       {"device_id", Account::GetDeviceID()}});
}

std::vector<Json::Member> ChatFields(std::vector<Json::Member> content) {
  // Goes in front of the content; stickers are sent with the same CHAT type as text.
  content.insert(content.begin(), {{"request_type", int(MESSAGE_TYPE::CHAT)},
                                   {"user_id", Account::SyncUserId.Get()},
                                   {"fullname", Account::SyncFullName.Get()}});
  return content;
}

// Points into the cache of SocialDataManager, so use it at once and do not keep it. Null when
// there is no cache or no earlier team.
const TeamData* PreviousTeam() {
  const auto& cache = SocialDataManager::Instance;
  return cache && cache->prevTeamData ? &*cache->prevTeamData : nullptr;
}

// ---- Results ----

template <class Result>
Result Read(Arguments args) {
  Result result;
  result.Parse(args);
  return result;
}

void OnChatSendMsgResult(Arguments args) {
  if (!args.empty()) Log(Cat("OnChatSendMsgResult : ", args.front().Print()));
  const auto result = Read<SocketNewMsgResult>(args);
  // A success without a message raises nothing; only a failure counts as refused.
  if (result.IsSuccess() && result.msgData) EventManager::RaiseNewMsgRecieveEvent(*result.msgData);
  if (!result.IsSuccess()) EventManager::RaiseMsgRefusedEvent();
}

void OnTeamGetCurrentMsgResult(Arguments args) {
  const auto result = Read<SocketCurrentMsgResult>(args);
  if (result.IsSuccess() && result.messageDatas)
    EventManager::RaiseGetChatCurrentMsgEvent(*result.messageDatas);
}

void OnRequestChanged(Arguments args) {
  if (const auto message = Read<SocketNewMsgResult>(args).msgData)
    EventManager::RaiseNewMsgRecieveEvent(*message);
}

void OnRequestsRemoved(Arguments args) {
  const auto result = Read<GameSocketResultBase>(args);
  if (std::vector<int> ids; result.HasData() && FromJson(args.front()["data"], ids))
    EventManager::RaiseTeamHasRemoveEvent(ids);
}

void OnGiven(Arguments args) {
  auto result = Read<SocketNewMsgResult>(args);
  if (!result.msgData) return;
  // A failure is still passed on, marked with msg_error, so that listeners learn which request it
  // concerns.
  if (!result.IsSuccess()) result.msgData->msg_error = 1;
  EventManager::RaiseAcceptItemEvent(*result.msgData);
}

// A request for lives or a booster has been answered, so the times are asked for again;
// OnRequestTime() receives them.
void OnAsked(Arguments) { GameSocketManager::Instance->EmitGetUserRequestTime(); }

void OnRequestTime(Arguments args) {
  if (args.empty()) return;
  const Json& sent = args.front()["data"]["data"];
  // The times may come as an object or as a text that holds JSON; both end up as the same object.
  const Json times = sent.IsText() ? Json::Parse(sent.Text()) : sent;
  if (!times.IsObject()) return;
  // Gives back the fallback value when the key is missing or its text is empty.
  auto time = [&](const char* key, DateTime value) {
    if (const std::string text = times[key].AsText(); !text.empty()) Dates::TryParseExactFormat(text, value);
    return value;
  };
  // Read first because it is the fallback for the other two. Without "boost" in the answer, the
  // boost time equals the server time and the difference is zero; without "time_server", this
  // device's UTC clock stands in.
  const DateTime server = time("time_server", DateTime::UtcNow());
  EventManager::RaiseGetTimeRequestEvent(time("boost", server), time("heart", server), server);
}

// Links each answer's event name to its handler. Subscribing and unsubscribing both walk this
// table, so a new answer needs only a row here. The handlers are plain function pointers, so a
// lambda in it cannot capture anything.
constexpr std::pair<const char*, void (*)(Arguments)> results[] = {
    {"team_accept_request_heart_result", OnGiven},
    {"team_accept_request_boost_result", OnGiven},
    {"team_send_request_heart_result", OnAsked},
    {"team_send_request_boost_result", OnAsked},
    {"team_join_topic_result", [](Arguments) {}},
    {"team_leave_topic_result", [](Arguments) {}},
    {"team_chat_send_message_result", OnChatSendMsgResult},
    {"team_get_current_message_result", OnTeamGetCurrentMsgResult},
    {"team_has_request_change_result", OnRequestChanged},
    {"team_accept_request_join_result", [](Arguments) { EventManager::RaiseAcceptOrRejectEvent(true); }},
    {"team_reject_request_join_result", [](Arguments) { EventManager::RaiseAcceptOrRejectEvent(false); }},
    {"team_has_request_remove_result", OnRequestsRemoved},
    {"team_user_request_time_result", OnRequestTime},
    {"team_edit_result", [](Arguments) { EventManager::RaiseOnTeamEditEvent(); }},
};
}  // namespace

// ---- The connection ----

void GameSocketManager::OnStarted() {
  // Sent while the account is still the old one, since Identity() reads it on the spot.
  EventManager::onBeforeLoginEvent.Add(*this, [this] { DisconnectSocket(); });
  // Connects again whatever the login's result, because the line was given up before it.
  EventManager::onAfterLoginEvent.Add(*this, [this](bool, bool) { InitSocket(); });
  EventManager::onBeforeChooseDataEvent.Add(*this, [this] {
    // The order matters: the disconnect message goes out first, then the handlers are dropped, and
    // older waits are stopped before the new one starts, so that only one is left to reconnect.
    DisconnectSocket();
    ShutDownAllEvents();
    StopSequences();
    Run(ReturnFromOpenChoice());
  });
  EventManager::onAfterChooseDataEvent.Add(*this, [this] { InitSocket(); });
  EventManager::onTeamDataEvent.Add(*this,
                                    [this](const TeamData*, const TeamData*) { NeedJoinOrLeaveTopic(); });
}

void GameSocketManager::OnDestroyed() { CloseSocket(); }

// A choice whose popup goes with its scene has no outcome, and must not leave the line deaf.
Sequence GameSocketManager::ReturnFromOpenChoice() {
  // Gives the popup a frame to appear; otherwise the wait below could find none and end at once.
  co_await NextFrame();
  co_await Until([] { return !ConfirmLogin::Instance; });
  InitSocket();
}

void GameSocketManager::InitSocket() {
  // Ends a ReturnFromOpenChoice() that still waits when the choice has been made, which would
  // otherwise connect a second time.
  StopSequences();
  // The old socket loses its handlers before it is replaced, so it cannot answer alongside the new
  // one.
  CloseSocket();
  socialSocket =
      SocketIo::Connect(*this, {.address = APIConstants::API_SOCKET_URL(), .reconnectionDelay = 2});
  socialSocket->On("connect", [this](Arguments) { EmitSocket("user_connect_socket", {GetConnectData()}); });
  // The table's handlers are set only after this answer, so a refused player hears no team events.
  socialSocket->On("user_connect_socket_result", [this](Arguments args) {
    const bool isSuccess = Read<GameSocketResultBase>(args).IsSuccess();
    Log(Cat("result.IsSuccess() ", isSuccess ? "True" : "False"));
    if (!isSuccess) return;
    SubscribeSocialEvent();
    CatchUp();
  });
  socialSocket->On("reconnecting", [](Arguments) { Log("Reconnecting"); });
  socialSocket->On("reconnect_attempt", [](Arguments) { Log("ReconnectAttempt"); });
  socialSocket->On("reconnect_failed", [](Arguments) { Log("ReconnectFailed"); });
  Log(Cat("socialSocket ", socialSocket->StateName()));
}

// While nobody listened, a request to join may have been answered, and an open chat has gone on.
void GameSocketManager::CatchUp() {
  if (!SocialDataManager::Instance) return;
  const TeamData* team = SocialDataManager::GetMyTeamData();
  // Without a team, or with join_status 1, the team data is loaded again; with 0 the chat's
  // history is requested, but only if someone listens for it.
  if (!team || team->join_status == 1) SocialDataManager::Instance->LoadTeamDatas({}, true);
  else if (team->join_status == 0 && EventManager::onGetChatCurrentMsgEvent.IsHeard())
    EmitTeamGetCurrentMsg();
}

std::string GameSocketManager::GetConnectData() {
  Json data = Identity();
  data.Set("client_type", "LinuxPlayer");
  data.Set("client_version", Device::version);
  return data.Print();
}

// Only tells the server; the socket itself stays open until CloseSocket(). A player known to have
// no team sends nothing, but while SocialDataManager does not exist the message goes out anyway.
void GameSocketManager::DisconnectSocket() {
  if (!SocialDataManager::Instance || SocialDataManager::GetMyTeamData())
    EmitSocket("user_disconnect_socket", {Identity().Print()});
}

// Also drops the handlers for "connect" and its result, so nothing is heard until InitSocket()
// builds a new socket.
void GameSocketManager::ShutDownAllEvents() {
  if (socialSocket) socialSocket->Off();
}

void GameSocketManager::CloseSocket() {
  if (!socialSocket) return;
  // Handlers go first, so that closing cannot call back into this object, which may be on its way
  // out through OnDestroyed().
  socialSocket->Off();
  socialSocket->Close();
}

void GameSocketManager::SubscribeSocialEvent() {
  // The server can accept the player more than once on the same socket; without this, handlers
  // could pile up and raise each event twice.
  UnsubscribeSocialEvent();
  for (const auto& [event, handler] : results) socialSocket->On(event, handler);
  socialSocket->Open();
  NeedJoinOrLeaveTopic();
}

void GameSocketManager::UnsubscribeSocialEvent() {
  for (const auto& [event, handler] : results) socialSocket->Off(event);
}

// Compares the present team with the one before. Moving from team 5 to team 8, both with
// join_status 0, joins 8 and then leaves 5; staying in 5 only joins again, and leaving 5 for no
// team only leaves.
void GameSocketManager::NeedJoinOrLeaveTopic() {
  const TeamData *current = SocialDataManager::GetMyTeamData(), *previous = PreviousTeam();
  if (current && current->join_status == 0) EmitTeamJoinTopic();
  if (previous && previous->join_status == 0 && (!current || current->id != previous->id))
    EmitTeamLeaveTopic();
}

// ---- Requests ----

void GameSocketManager::EmitSocket(std::string_view eventName, std::vector<Json> args) {
  if (socialSocket) socialSocket->Emit(eventName, std::move(args));
}

// Puts the team's id in front and sends all fields as one JSON text. SendRequestBoost(3) in team
// 12 sends team_id 12 and boost_id 3. Without a team the request is silently dropped.
void GameSocketManager::EmitToTeam(std::string_view eventName, std::vector<Json::Member> more) {
  const TeamData* team = SocialDataManager::GetMyTeamData();
  if (!team) return;
  more.insert(more.begin(), {"team_id", team->id});
  EmitSocket(eventName, {Json::Object(std::move(more)).Print()});
}

void GameSocketManager::EmitTeamLeaveTopic() {
  // Takes the earlier team instead of using EmitToTeam(), which would name the present one.
  if (const TeamData* team = PreviousTeam())
    EmitSocket("team_leave_topic", {Json::Object({{"team_id", team->id}}).Print()});
}
void GameSocketManager::EmitTeamJoinTopic() { EmitToTeam("team_join_topic"); }
void GameSocketManager::EmitTeamGetCurrentMsg() { EmitToTeam("team_get_current_message"); }
void GameSocketManager::EmitGetUserRequestTime() { EmitToTeam("team_user_request_time"); }

void GameSocketManager::SendChatMsg(const std::string& msg) {
  EmitToTeam("team_chat_send_message", ChatFields({{"msg", msg}}));
}
// The sticker's id is also sent as the text: sticker 14 of category 2 has the msg "14".
void GameSocketManager::SendStickerMsg(int idsticker, int cateId) {
  EmitToTeam("team_chat_send_message",
             ChatFields({{"sticker_id", idsticker}, {"sticker_cate", cateId}, {"msg", Cat(idsticker)}}));
}

void GameSocketManager::SendRequestHearts() { EmitToTeam("team_send_request_heart"); }
void GameSocketManager::SendRequestBoost(int boostId) {
  EmitToTeam("team_send_request_boost", {{"boost_id", boostId}});
}
void GameSocketManager::AcceptRequestHeart(int requestId) {
  EmitToTeam("team_accept_request_heart", {{"request_id", requestId}});
}
void GameSocketManager::AcceptRequestBoost(int requestId) {
  EmitToTeam("team_accept_request_boost", {{"request_id", requestId}});
}
