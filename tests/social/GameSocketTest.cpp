// The game's end of the team's socket, against the stand-in.
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "game/data/DataLoginUtils.h"
#include "game/net/APIServerManager.h"
#include "game/net/SavePopups.h"
#include "game/social/EventManager.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialDataManager.h"
#include "server/GameServer.h"
#include "server/Teams.h"

namespace {
// Runs the server in this process with its data in memory, and gathers what the game's events tell
// as one text in heard.
struct GameSocket : testing::Test {
  GameServer server{{.file = ":memory:"}};
  Ref<GameSocketManager> line;
  std::string heard;

  GameSocket() {
    GameSetting::IDWorldMap = 1;
    Network::lockstep = true;
    // The address has to be set before the managers are created and log in. The team comes after
    // the login, which provides the user's id.
    Settings::Get().standIn = server.Origin() + "/apix/";
    line = Templates::Create("Prefabs/Managers").Need<GameSocketManager>();
    Pass(1);
    APIServerManager::Instance->DoLogin();
    Pass(1);
    server.Do([user = DataLoginUtils::SyncUserId.Get()](ServerState& state) { Teams::Join(state, user, 1); });
    SocialDataManager::Instance->LoadTeamDatas({}, true);
    Pass(1);

    // Each handler writes in a form of its own: bare words, "error" with a number, a printed list,
    // the length of the history with its first name, or two spans in seconds.
    EventManager::onNewMsgRecieveEvent.Add(*line,
                                           [this](const MessageData& message) { heard += message.msg; });
    EventManager::onAcceptItemResultEvent.Add(
        *line, [this](const MessageData& message) { heard += Cat("error ", message.msg_error); });
    EventManager::onTeamHasRemoveEvent.Add(
        *line, [this](const std::vector<int>& ids) { heard += ToJson(ids).Print(); });
    EventManager::onGetChatCurrentMsgEvent.Add(
        *line, [this](const auto& all) { heard += Cat(all.size(), all.empty() ? "" : all[0].fullname); });
    EventManager::onGetRequestTimeEvent.Add(*line, [this](DateTime boost, DateTime heart, DateTime now) {
      heard += Cat(boost - now, " ", heart - now);
    });
  }
  ~GameSocket() override { Stage::Clear(); }

  // Waits in real time, because the answers come over a real connection, and returns what was
  // heard while emptying it for the next step.
  std::string Pass(double seconds = 1) {
    for (double end = Clock::Real() + seconds; Clock::Real() < end;) App::Frame(0.1);
    return std::exchange(heard, "");
  }
  // The word travels to the server and back, so hearing it proves that the line works both ways.
  std::string Echo() {
    line->SendChatMsg("hi");
    return Pass();
  }
  // Sends a result as the server would, over the newest connection, which must still be open. An
  // empty result leaves out the second element altogether.
  std::string Push(const std::string& event, const std::string& result) {
    server.Do([&](ServerState& state) {
      state.memory.sockets.back().lock()->Send(
          Cat("42[\"team_", event, "_result\"", result.empty() ? "" : ",", result, "]"));
    });
    return Pass();
  }
};
}  // namespace

TEST_F(GameSocket, ResultsBecomeEventsOnlyWhenTheyCanBeRead) {
  // Event, result and what is heard, where an empty text means that no event was raised. A status
  // written as text is refused for a chat word, while has_request_change ignores its status. The
  // name Old becomes Ada by a look-up. An empty time counts as now, and 10:30 is 1800 s after
  // 10:00.
  const char* cases[][3] = {
      {"chat_send_message", R"({"status":0,"data":{"msg":"a"}})", "a"},
      {"chat_send_message", R"({"status":"0","data":{"msg":"a"}})", ""},
      {"chat_send_message", R"({"status":0,"data":[1]})", ""},
      {"chat_send_message", "", ""},
      {"has_request_change", R"({"status":7,"data":{"msg":"b"}})", "b"},
      {"has_request_change", R"({"status":0,"data":{}})", ""},
      {"accept_request_heart", R"({"status":1,"data":{"request_id":4}})", "error 1"},
      {"accept_request_boost", R"({"status":0,"data":{"request_id":4}})", "error 0"},
      {"has_request_remove", R"({"data":[12,15]})", "[12,15]"},
      {"has_request_remove", R"({"status":0,"data":{}})", ""},
      {"get_current_message", R"({"status":0,"data":[]})", "0"},
      {"get_current_message", R"({"status":0,"data":{}})", ""},
      {"get_current_message", R"({"status":0,"data":[{"user_id":1001,"fullname":"Old"}]})", "1Ada"},
      {"user_request_time",
       R"({"data":{"data":{"time_server":"2026/01/01 10:00:00","boost":"","heart":"2026/01/01 10:30:00"}}})",
       "0 1800"},
      {"user_request_time", R"({"data":{"data":"{}"}})", "0 0"},
      {"user_request_time", R"({"data":{}})", ""},
  };
  for (const auto& [event, result, expected] : cases)
    EXPECT_EQ(Push(event, result), expected) << event << result;

  // When the look-up fails, the history is still delivered, with the name that came in it.
  server.Break({.protocol = "user_data_get_list_id", .reply = {502}});
  EXPECT_EQ(Push("get_current_message", R"({"status":0,"data":[{"user_id":1001,"fullname":"Old"}]})"),
            "1Old");

  // What comes while the names are looked up is newer than the history, and must not be replaced by it.
  Network::delay = [](const HttpRequest&) { return 2.5; };
  EXPECT_EQ(Push("get_current_message", R"({"status":0,"data":[]})"), "");
  EXPECT_EQ(Echo(), "");
  EXPECT_EQ(Pass(), "0hi");
}

TEST_F(GameSocket, ALostLineComesBackAndLosesNoWordAndDoublesNone) {
  EXPECT_EQ(Echo(), "hi");
  const int joins = server.Count("team_join_topic");
  server.DropSockets();
  Pass(0.5);
  EXPECT_FALSE(line->IsOpen());
  // Said without a line, it is kept and sent once the line is back. What is heard may go on with
  // the history that is fetched again.
  line->SendChatMsg("meanwhile");
  EXPECT_TRUE(Pass(4).starts_with("meanwhile"));
  EXPECT_EQ(server.Count("team_get_current_message"), 1) << "for what the others have said meanwhile";
  EXPECT_EQ(server.Count("team_join_topic"), joins + 1);
  EXPECT_EQ(Echo(), "hi");

  // The next registration gets a bare 200 and is not repeated within 30 s. The line is open again,
  // yet a word does not come back.
  server.Break({.protocol = "user_connect_socket", .reply = {200}, .times = 1});
  server.DropSockets();
  Pass(30);
  EXPECT_TRUE(line->IsOpen());
  EXPECT_EQ(server.Count("user_connect_socket"), 3);
  EXPECT_EQ(Echo(), "");
}

TEST_F(GameSocket, ItIsDeafWhileASaveIsChosenEvenIfNoneIs) {
  Object& popup = Templates::Create("Prefabs/UIConfirmLogin");
  popup.SetActive(true);
  // The game signs off at the server and ignores what is still pushed.
  EventManager::RaiseBeforeChooseDataEvent();
  EXPECT_EQ(Push("has_request_change", R"({"data":{"msg":"b"}})"), "");
  EXPECT_EQ(server.Count("user_disconnect_socket"), 1);
  // Closing the popup without a choice must be enough to make it listen again.
  popup.Destroy();
  Pass();
  EXPECT_EQ(Echo(), "hi");
}

TEST_F(GameSocket, AnAcceptanceThatFoundNoLineIsLearntWhenItIsBack) {
  const int user = DataLoginUtils::SyncUserId, privateTeam = 3;
  // Moves the user out of the first team and lets him ask for a private one, which has to accept
  // him first.
  server.Do([&](ServerState& state) {
    state.sql.Run("DELETE FROM members WHERE account = ?", user);
    Teams::Join(state, user, privateTeam);
  });
  SocialDataManager::Instance->LoadTeamDatas({}, true);
  Pass();
  server.DropSockets();
  // The acceptance is given while the line is down, so the game can learn of it only after
  // connecting again.
  server.Do([&](ServerState& state) { Teams::Answer(state, privateTeam, user, true); });
  Pass(5);
  EXPECT_EQ(DataLoginUtils::SyncTeamId, privateTeam);
}
