// The stand-in's teams, chat and mail, as any client meets them.
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/app/App.h"
#include "engine/network/Http.h"
#include "engine/network/SocketIo.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/net/APIRequests.h"
#include "game/social/mail/MailWords.h"
#include "server/GameServer.h"

namespace {
// Names as they are sent. The answers come back under the same name with "_result" added, which
// Hear takes care of.
constexpr auto changed = "team_has_request_change", removed = "team_has_request_remove",
               said = "team_chat_send_message", give = "team_accept_request_heart";
// Teams that a new database already holds, with mates who act when the server ticks.
constexpr int openTeam = 1, privateTeam = 3, fullTeam = 4, choosyTeam = 6;

// Gives each player's socket a component to belong to and does nothing else.
class Host : public Component {};
COMPONENT(Host, Component);

struct TeamServer : testing::Test {
  const std::string file = Cat(testing::TempDir(), "teams", getpid(), ".db");
  // Optional, so that it can be shut down before its file is deleted, or be replaced within a test
  // by another one on the same file.
  std::optional<GameServer> server;

  TeamServer() {
    Network::lockstep = true;
    // The times expected in the tests are reckoned from this one, so it is set before the server
    // starts.
    Clock::SetUtc(DateTime::Of(2026, 6, 1, 8));
    server.emplace(GameServer::Options{.file = file});
  }
  // The sockets go with the objects first, then the server, which holds the file, and the file
  // last.
  ~TeamServer() override {
    Stage::Clear();
    server.reset();
    Files::Remove(file);
  }
  static void Pass(double seconds = 0.5) {
    for (double end = Clock::Real() + seconds - 0.01; Clock::Real() < end;) App::Frame(0.1);
  }
  // Pass alone does not tick the server, so whatever it does by itself, such as ending a request,
  // needs this.
  void Live(int seconds) {  // the mates' too
    while (seconds--) server->Tick(), Pass(1);
  }

  // A client without the game's own screens: it posts forms and keeps everything its socket hears.
  // The name is also the device, so a second Player of the same name logs in to the same account.
  // The socket's handlers point to this object, so it must stay where it is.
  struct Player {
    std::string origin, device;
    int id = 0, team = 0;
    std::shared_ptr<SocketIo> socket;
    std::map<std::string, std::vector<Json>> heard;  // by event, without "_result"

    Player(TeamServer& test, const std::string& name) : origin(test.server->Origin()), device(name) {
      // The login comes first because Post puts the id into each form, and it is 0 until then.
      id = Post("user_login_by_device_id")["data"]["user_id"].Int();
      Post("user_change_profile", {{"new_profile", Json::Object({{"fullname", name}}).Print()}});
      socket = SocketIo::Connect(Object::Create(name).Add<Host>(), {.address = origin + "/socket.io/"});
      // These come unasked when others do something, so they are listened to from the start; Emit
      // adds the rest when they are needed.
      for (const char* event :
           {changed, removed, said, "team_edit", "team_accept_request_join", "team_reject_request_join"})
        Hear(event);
      EXPECT_EQ(Emit("user_connect_socket", {{"user_id", id}, {"device_id", device}})["status"], 0);
    }
    // Emit calls this each time, and without the Off an answer would be written down once for each
    // earlier call.
    void Hear(const std::string& event) {
      socket->Off(event + "_result");
      socket->On(event + "_result", [=, this](const auto& args) { heard[event].push_back(args[0]); });
    }
    // Sends one event and waits half a second. An answer is known by the list having grown, so an
    // old one is not taken for it; if none came, the result is an empty Json.
    Json Emit(const std::string& event, std::vector<Json::Member> payload = {}) {
      Hear(event);
      payload.emplace_back("team_id", team);
      const size_t before = heard[event].size();
      socket->Emit(event, {Json::Object(payload).Print()});
      Pass();
      return heard[event].size() > before ? heard[event].back() : Json();
    }
    Json Post(const std::string& protocol, APIBase::Form form = {}) {
      // These go in front, so a test's own fields follow them. The team is whatever the player
      // claims, member or not, which lets a stranger try.
      form.insert(form.begin(),
                  {{"device_id", device}, {"user_id", Cat(id)}, {"team_id", Cat(team)}, {"page", "0"}});
      const Http answer(
          {.address = origin + "/apix/" + protocol, .method = HttpRequest::Method::Post, .form = form});
      Pass(0.3);
      return Json::Parse(answer.Body());
    }
    // -1 stands for an answer without a status, which none of the expected codes can be mistaken
    // for.
    int Status(const std::string& protocol, APIBase::Form form = {}) {
      return Post(protocol, form)["status"].Int(-1);
    }
    // The team comes as JSON text within the answer and has to be parsed a second time. Without a
    // team it is an empty object.
    Json Team() { return Json::Parse(Post("team_me")["data"]["team_info"].Text()); }
    // Founding and editing take the same form, so only the name and the type vary here.
    int Write(const char* protocol, const char* name, int type = 0) {
      return Status(protocol, {{"team_name", name},
                               {"team_avatar_id", "1010102"},
                               {"team_type", Cat(type)},
                               {"require_star", "1"}});
    }
    void Found(const char* name, int type = 0) {
      ASSERT_EQ(Write("team_create", name, type), 0);
      // The new id is read back from the server, since Emit sends it along and the topic could not
      // be joined without it.
      team = Team()["id"].Int();
      Emit("team_join_topic");
    }
    // Returns the answer to team_join alone. The team is noted even when that fails, and the topic
    // is tried as well; for a private team it has to be joined again after the owner has accepted.
    int Join(int other) {
      team = other;
      const int status = Status("team_join");
      Emit("team_join_topic");
      return status;
    }
    Json Last(const char* event) { return heard[event].empty() ? Json() : heard[event].back()["data"]; }
    std::vector<Json> Mails(const char* sender) {
      std::vector<Json> mails = Post("email_user_get")["data"].Items();
      std::erase_if(mails, [&](const Json& mail) { return mail["sent_by"] != Json(sender); });
      return mails;
    }
  };
};
}  // namespace

TEST_F(TeamServer, ARequestThatIsRepeatedIsDoneOnceAndAnsweredLikeTheFirst) {
  Player ana(*this, "Ana"), ben(*this, "Ben");
  const std::string mail = ana.Mails("Zestoria").at(0)["id"].AsText();
  const auto claim = [&](Player& who, const char* request) {
    return who.Status("email_user_claim_gift", {{"email_id", mail}, {"request_id", request}});
  };
  // Ben's claim fails because the mail is Ana's. That he used the request id "1" must not spoil
  // hers, nor may her success under "1" later answer him.
  EXPECT_EQ(claim(ben, "1"), 1);
  EXPECT_EQ(claim(ana, "1"), 0);
  // The same request id gets the first answer again, 0, though the gift has already gone.
  EXPECT_EQ(claim(ana, "1"), 0);
  EXPECT_EQ(claim(ana, "2"), 1) << "a new claim finds nothing";
  EXPECT_EQ(claim(ben, "1"), 1) << "nor does somebody else's";
}

TEST_F(TeamServer, OnlyMembersHearAndSpeakAndUnderTheirOwnName) {
  Player ana(*this, "Ana"), ben(*this, "Ben"), eve(*this, "Eve");
  ana.Found("Bakers");
  ben.Join(ana.team);
  EXPECT_EQ(ana.Last(changed)["msg"], "Ben joined the team");
  // Eve names the team without having joined it.
  eve.team = ana.team;
  for (const char* event : {"team_join_topic", "team_get_current_message", said, "team_send_request_heart"})
    EXPECT_EQ(eve.Emit(event, {{"msg", "psst"}})["status"], 1) << event;
  EXPECT_EQ(eve.Emit("user_connect_socket", {{"user_id", ana.id}, {"device_id", "Eve"}})["status"], 1);
  // The failed attempt to connect as Ana must not have made her a member by the back door.
  EXPECT_EQ(eve.Emit("team_join_topic")["status"], 1);

  // The id and name sent along are Ana's, but the message has to carry Ben's, whose socket it is.
  ben.Emit(said, {{"msg", "Hi 🍩"}, {"user_id", ana.id}, {"fullname", "Ana"}});
  ASSERT_EQ(ana.heard[said].size(), 1);
  EXPECT_EQ(ana.Last(said), ben.Last(said));
  EXPECT_EQ(ana.Last(said)["fullname"], "Ben");
  EXPECT_EQ(ana.Last(said)["msg"], "Hi 🍩");
  EXPECT_EQ(ana.Last(said)["request_id"], 0);
  EXPECT_EQ(eve.heard[said].size(), 1);  // her refusal

  // Line breaks and control characters each turn into one space: "\r\n" gives two, and so do the
  // line separator and the escape character before "three". The emoji stays whole.
  ben.Post("user_change_profile", {{"new_profile", R"({"fullname":"B\ne\u0085n"})"}});
  ben.Emit(said, {{"msg", "one\r\ntwo\u2028\x1bthree 🍩"}});
  EXPECT_EQ(ana.Last(said)["fullname"], "B e n");
  EXPECT_EQ(ana.Last(said)["msg"], "one  two  three 🍩");

  ben.Status("team_leave");
  ana.Emit(said, {{"msg", "Gone?"}});
  // His own two messages; the one sent after he left is not among them.
  EXPECT_EQ(ben.heard[said].size(), 2);
}

TEST_F(TeamServer, AnOwnerAnswersEditsAndHandsOver) {
  Player ana(*this, "Ana"), ben(*this, "Ben"), eve(*this, "Eve");
  // "ab" has two characters and "thirteen long" has thirteen, "   " is blank and "a\nb" holds a
  // line break. Status 2 tells a refused name from other refusals, which are 1.
  for (const char* name : {"ab", "   ", "donut worry", "thirteen long", "a\nb"})
    EXPECT_EQ(ana.Write("team_create", name), 2) << name;
  EXPECT_EQ(ana.Team(), Json::Object());
  // Two emojis pass where two letters did not, so an emoji counts for more than one.
  ana.Found("🍩🍩", 1);
  EXPECT_EQ(ana.Write("team_create", "Second"), 1);

  ben.Join(ana.team);
  // In a private team joining only asks, and the owner hears of it as a request of type 5.
  EXPECT_EQ(ben.Team()["join_status"], 1);
  const Json request = ana.Last(changed);
  EXPECT_EQ(request["request_type"], 5);
  // Neither can Ben let himself in, nor Ana let in somebody who has not asked.
  EXPECT_EQ(ben.Status("team_request_accept", {{"user_id_request", Cat(ben.id)}}), 1);
  EXPECT_EQ(ana.Status("team_request_accept", {{"user_id_request", Cat(eve.id)}}), 1);
  EXPECT_EQ(ana.Status("team_request_accept", {{"user_id_request", Cat(ben.id)}}), 0);
  EXPECT_EQ(ana.Last(removed), Json::List({request["request_id"]}));
  EXPECT_EQ(ben.heard["team_accept_request_join"].size(), 1);
  // The topic refused him while he was only asking, so he joins it now that he is a member.
  ben.Emit("team_join_topic");

  EXPECT_EQ(ben.Write("team_edit", "Mine"), 1);
  EXPECT_EQ(ana.Write("team_edit", "Ours", 1), 0);
  EXPECT_EQ(ben.heard["team_edit"].size(), 1);
  ana.Status("team_leave");
  // Ben is the one who is left and becomes the owner, which he hears as a second "team_edit".
  EXPECT_EQ(ben.Team()["owner_id"], ben.id);
  EXPECT_EQ(ben.heard["team_edit"].size(), 2);
  eve.Join(ben.team);
  // With its last member gone the team ends: Eve's open request is turned down and a search finds
  // nothing.
  ben.Status("team_leave");
  EXPECT_EQ(eve.heard["team_reject_request_join"].size(), 1);
  EXPECT_EQ(eve.Post("team_search", {{"name", "ours"}})["data"], Json::List());
}

TEST_F(TeamServer, ThreeGiveALifeOnceEachAndEachMailPaysOnce) {
  Player ana(*this, "Ana");
  ana.Found("Bakers");
  EXPECT_EQ(ana.Emit("team_send_request_heart")["status"], 0);
  const Json::Member request{"request_id", ana.Last(changed)["request_id"]};
  // One request at a time: the first is still open.
  EXPECT_EQ(ana.Emit("team_send_request_heart")["status"], 1);
  EXPECT_EQ(ana.Emit(give, {request})["data"]["msg"], "Social/HELP_OWN");
  for (const std::string name : {"Ben", "Cem", "Dee", "Eve"}) {
    Player mate(*this, name);
    mate.Join(ana.team);
    EXPECT_EQ(mate.Emit("team_accept_request_boost", {request})["status"], 1);
    // Three lives fill the request. Ben, Cem and Dee get 0 and then hear that they have given
    // already; Eve, the fourth, comes too late both times.
    EXPECT_EQ(mate.Emit(give, {request})["status"], int(name == "Eve"));
    EXPECT_EQ(mate.Emit(give, {request})["data"]["msg"],
              name == "Eve" ? "Social/HELP_COMPLETE" : "Social/HELP_GIVEN");
  }
  const std::vector<Json> mails = ana.Mails("Social");
  ASSERT_EQ(mails.size(), 3);
  EXPECT_EQ(mails[0]["gift"], R"([{"type":13,"quantity":1}])");
  const APIBase::Form mail{{"email_id", mails[0]["id"].AsText()}};
  EXPECT_EQ(Player(*this, "Thief").Status("email_user_claim_gift", mail), 1);
  EXPECT_EQ(ana.Status("email_user_claim_gift", mail), 0);
  // Without a request_id the server cannot know a repeated claim from a new one, so the second is
  // refused.
  EXPECT_EQ(ana.Status("email_user_claim_gift", mail), 1);
  EXPECT_EQ(ana.Team()["total_help_heart"], 3);

  const Json times = ana.Emit("team_user_request_time")["data"]["data"];
  // Four hours after the request, which was made shortly after eight. The seconds are left out, as
  // they depend on how many frames have run.
  EXPECT_TRUE(times["heart"].Text().starts_with("2026/06/01 12:00:"));
  EXPECT_EQ(times["boost"], "");
  Clock::SetUtc(DateTime::Of(2026, 6, 1, 12, 1));
  // The clock alone changes nothing: it takes a tick to end the request, tell the members and make
  // room for a new one.
  Live(1);
  EXPECT_EQ(ana.Last(removed), Json::List({request.second}));
  EXPECT_EQ(ana.Emit("team_send_request_heart")["status"], 0);
}

TEST_F(TeamServer, MatesDecideAnswerAskAndGive) {
  Player ana(*this, "Ana");
  EXPECT_EQ(ana.Join(fullTeam), 1);
  ana.Join(choosyTeam);
  Live(11);
  // Eleven seconds later the player still has no team, whereas the private team takes her in after
  // the same time.
  EXPECT_EQ(ana.Team(), Json::Object());
  ana.Join(privateTeam);
  Live(11);
  ana.Emit("team_join_topic");
  ana.Emit("team_send_request_heart");
  EXPECT_EQ(ana.Emit("team_send_request_boost", {{"boost_id", 15}})["status"], 1);  // those are gems
  ana.Emit("team_send_request_boost", {{"boost_id", 5}});
  Live(70);
  // Within seventy seconds the mates say one thing, give the three lives that a request can take,
  // and send the booster once.
  EXPECT_EQ(ana.heard[said].size(), 1);
  EXPECT_EQ(ana.Mails("Social").size(), 3);
  EXPECT_EQ(ana.Mails("Your team").at(0)["gift"], R"([{"type":5,"quantity":1}])");

  Words::SetLanguage("German");  // the game says them all in its own words
  for (const char* sender : {"Your team", "Zestoria"})
    for (const char* part : {"title", "content"}) {
      const std::string sentence = ana.Mails(sender).at(0)[part].Text();
      // A sentence the game has no words for would come back unchanged, so a difference shows that
      // it was translated.
      EXPECT_NE(MailWords::Say(sentence), sentence);
    }
  Words::SetLanguage("English");
  const std::string thanks = ana.Mails("Your team").at(0)["content"].Text();
  EXPECT_EQ(MailWords::Say(thanks), thanks);  // with the giver's name

  // All of it outlives the server, and a long chat never pushes an open request out.
  for (int line = 0; line < 110; ++line)
    ana.socket->Emit(said, {Json::Object({{"team_id", ana.team}, {"msg", Cat(line)}}).Print()});
  Pass();
  // emplace destroys the old server before it starts the new one, so the file is not open in both.
  server.emplace(GameServer::Options{.file = file});
  Player again(*this, "Ana");
  again.team = ana.team;
  const Json history = again.Emit("team_get_current_message")["data"];
  // 110 lines were sent and 104 entries are left, so old chat has been dropped. The filled request
  // for lives is older than all those lines and still comes first, and the newest line is the
  // last.
  ASSERT_EQ(history.Size(), 104);
  EXPECT_EQ(history[0]["accepted_number"], 3);
  EXPECT_EQ(history[103]["msg"], "109");
}

TEST_F(TeamServer, MatesApplyToThePlayersPrivateTeamOneAtATime) {
  Player ana(*this, "Ana");
  ana.Found("Bakers", 1);
  Live(40);
  // Forty seconds would be time for several to apply, but while one request is open no second one
  // comes.
  ASSERT_EQ(ana.heard[changed].size(), 1);
  ana.Status("team_request_accept", {{"user_id_request", ana.Last(changed)["user_id"].AsText()}});
  EXPECT_EQ(ana.Team()["member"], 2);
  const Json abroad = ana.Post("team_top_country", {{"country", "Germany"}})["data"];
  ASSERT_EQ(abroad.Size(), 4);
  EXPECT_GT(abroad[0]["score"].Int(), abroad[1]["score"].Int());
  // The answer is kept in the loop's own variable, as the items belong to it.
  for (const Json offers = ana.Post("team_offer_join"); const Json& team : offers["data"].Items())
    EXPECT_NE(team["id"], fullTeam);
  ana.Status("team_leave");
  // Having left her own team, she gets into an open one at once, without a request.
  EXPECT_EQ(ana.Join(openTeam), 0);
}
