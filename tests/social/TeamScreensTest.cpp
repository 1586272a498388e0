// What the teams' window makes of what others send.
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/app/Inspection.h"
#include "engine/app/Lookup.h"
#include "engine/device/Settings.h"
#include "engine/device/SocialNetwork.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/gallery/MsgIndicatorController.h"
#include "game/net/APIServerManager.h"
#include "game/net/profile/ProfilePictures.h"
#include "game/social/EventManager.h"
#include "game/social/NotificationCenter.h"
#include "game/social/SocialDataManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/chat/ChatController.h"
#include "game/social/chat/MessageItems.h"
#include "game/social/chat/WordFilterManager.h"
#include "game/social/friends/FriendsLives.h"
#include "game/social/team/ItemBadgeController.h"
#include "game/social/team/TeamForms.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/popups/UIController.h"
#include "server/GameServer.h"

namespace {
// The player is not the owner of the team, which decides what the chat shows, and messages from
// the mate must be told from the player's own.
constexpr int player = 77, mate = 5;

// Runs frames of a tenth of a second until the real clock has moved on by the given time. The
// hundredth taken off the end absorbs rounding: ten tenths may add up to slightly less than 1,
// which would otherwise cost an eleventh frame.
void Pass(double seconds) {
  for (double end = Clock::Real() + seconds - 0.01; Clock::Real() < end;) App::Frame(0.1);
}

// The chat of a team that the mate owns. Nobody is logged in, so that nothing comes but what a test sends.
struct TeamScreens : testing::Test {
  // The process id keeps test programs that run side by side out of each other's files. It has to
  // be declared before the server, whose initializer uses it.
  const std::string folder = Cat(testing::TempDir(), "teams", getpid());
  // The comma puts the change of folder first, because Files::Data() is asked for the path of the
  // database right after it.
  GameServer server{{.file = (Files::UseFolder(folder), Files::Data() + "/server.db")}};

  TeamScreens() {
    Sprites::Open(Files::Asset("art"));
    Settings::Get().standIn = server.Origin() + "/apix/";
    Network::lockstep = true;
    Templates::Create("Prefabs/Managers");
    Pass(1);
    // The ids and the team are set by hand in place of a login, and before the window is created
    // below, so that it finds them when it starts.
    DataLoginUtils::SyncUserId = player;
    DataLoginUtils::SyncTeamId = 1;
    SocialDataManager::Instance->SetTeamData(TeamData{.id = 1, .owner_id = mate, .join_status = 0});
    Object& canvas = Object::Create("Canvas");
    canvas.Add<Canvas>();
    Templates::Create("Prefabs/UISocial", &canvas);
    Pass(0.1);
  }
  // This runs before the members are destroyed, so the objects go while the server they talk to
  // still stands.
  ~TeamScreens() override {
    Stage::Clear();
    Files::Remove(folder);
  }

  // Logs in to the social network, where a request of each of these waits under the sender's id.
  static void KeepRequests(const std::string& type, std::initializer_list<const char*> senders) {
    Json list;
    // The id of the sender also serves as the id of the request, so a test can name either with
    // one string. The data is printed to text because it travels as JSON within a string.
    for (const char* id : senders)
      list.Add(Json::Object({{"id", id},
                             {"from", Json::Object({{"id", id}, {"name", id}})},
                             {"data", Json::Object({{"type", type}}).Print()}}));
    Files::Write(Files::Data() + "/social-requests.json", Json::Object({{"data", list}}).Print());
    Preferences::SetInt("SocialNetwork", 1);
    // Fetches at once, so that the requests are already pending when the test goes on.
    Waiting(type == "ask_lives" ? TypeRequest::ASK : TypeRequest::SEND);
  }
  // Fetches the list again and returns the ids, each followed by a space, so both the order and
  // the number of requests count in a comparison: "1001 1002 ", or "" for none.
  static std::string Waiting(TypeRequest type) {
    AppRequests::Fetch(type, [] {});
    Pass(0.5);
    std::string senders;
    for (const RequetsInfo& request : InOrder(AppRequests::Pending(type))) senders += request.id + " ";
    return senders;
  }

  static ChatController& Chat() { return *ChatController::instance; }
  // Inside the fixture this name hides the class Words, which a test then has to call ::Words.
  static MessageData Words(const std::string& msg) {
    return {.msg = msg, .user_id = mate, .avatar_id = 1, .request_type = MESSAGE_TYPE::CHAT};
  }
  // A request for a life that stays open for centuries unless a test changes its end; given is the
  // number of those who have helped already.
  static MessageData Request(int id, int given = 0) {
    return {.user_id = mate,
            .avatar_id = 1,
            .request_id = id,
            .request_type = MESSAGE_TYPE::HEART,
            .accepted_number = given,
            .time_expired = "2999/01/01 00:00:00"};
  }
};
}  // namespace

TEST(WordFilter, HidesWhatIsRudeAndLeavesTheRest) {
  WordFilterManager::Init();
  // The stars match the number of characters and not of bytes: "Scheiß" has six characters in
  // seven bytes and gets six stars, and each address of 13 characters gets 13. Rude words inside
  // harmless ones stay, as does a full stop without a space after it, even before "de". Of the two
  // words in capitals only the longer one is lowered, and a run of six marks is cut to three.
  const std::pair<const char*, const char*> cases[] = {
      {"You IDIOTS, so ein Scheiß!", "You ******, so ein ******!"},
      {"shiitake, Scunthorpe, 🍩 OK", "shiitake, Scunthorpe, 🍩 OK"},
      {"see https://a.b/c or Gems.COM/free", "see ************* or *************"},
      {"Done.Come on, wait...de nada", "Done.Come on, wait...de nada"},
      {"PLEASE HELP me?!?!?!", "please HELP me?!?"},
      {"", ""}};
  for (auto [typed, shown] : cases) {
    EXPECT_EQ(WordFilterManager::Replace(typed), shown);
    EXPECT_EQ(WordFilterManager::Replace(shown), shown) << "it is filtered again when it is sent";
  }
}

TEST_F(TeamScreens, BadgeCodesAreToldApartByTheirLength) {
  // Read from the right, a code is made of pairs of digits, with one or two digits left for the
  // background. Seven or eight digits hold four fields, nine or ten hold five, the last being the
  // icon's colour: 910202020 is 9, 10, 20, 20, 20. 12060304 has no such field and keeps the 20 of
  // the code before it, so the order of these cases matters. Codes that are too short or negative
  // give zeros, and in 2099990199 the fields out of range become 0 while the 1 stays.
  const std::pair<int, std::vector<int>> cases[] = {
      {1010102, {1, 1, 1, 2, 0}},       {1001010203, {10, 1, 1, 2, 0}},  // icon 1 takes no colour
      {910202020, {9, 10, 20, 20, 20}}, {12060304, {12, 6, 3, 4, 20}},  // the icon's colour of the one before
      {999, {0, 0, 0, 0, 0}},           {-1010102, {0, 0, 0, 0, 0}},    {2099990199, {0, 0, 0, 1, 0}}};
  for (const auto& [code, fields] : cases) {
    auto& badge = Templates::Create("Social/Badge").Need<ItemBadgeController>();
    UISocialHandle::instance->ConvertAvatarTeam(code, badge);
    EXPECT_EQ((std::vector{badge.typeBg, badge.typeIcon, badge.typeBorderColor, badge.typeCoreColor,
                           badge.typeIconColor}),
              fields)
        << code;
    // Where there is no icon colour, the picture must keep the default one and not what an earlier
    // code left.
    EXPECT_EQ(badge.imgBadgeIcon->color == Color(), fields[4] == 0) << code;
  }
}

TEST_F(TeamScreens, OnlyRequestsAreReplacedOrRemovedAndOnlyTheOwnerSeesWhoWantsIn) {
  // The team belongs to the mate, so this player must not see who asks to join.
  const MessageData knock{.user_id = 9, .request_id = 4, .request_type = MESSAGE_TYPE::REQUEST_JOIN};
  Chat().OnGetCurrentMsgEvent({Words("first"), Request(3), knock, Words("last")});
  EventManager::RaiseNewMsgRecieveEvent(knock);
  EventManager::RaiseNewMsgRecieveEvent(Request(3, 2));
  EventManager::RaiseNewMsgRecieveEvent({.msg = "news", .request_type = MESSAGE_TYPE::NEW_RESTAURANT});
  // Three of the first four are kept, since the knock is left out, then and when it comes alone.
  // The second Request(3) replaces the first in its place, and the news is added at the end: 3 + 1
  // = 4.
  ASSERT_EQ(Chat().messageDatas.size(), 4u);
  EXPECT_EQ(Chat().messageDatas[1].accepted_number, 2);

  // Only 3 belongs to a request in the list. 0 is what messages without a request carry, and must
  // not sweep those away; 8 is unknown.
  EventManager::RaiseTeamHasRemoveEvent({0, 3, 8});
  ASSERT_EQ(Chat().messageDatas.size(), 3u);
  EXPECT_EQ(Chat().messageDatas[0].msg, "first");
}

TEST_F(TeamScreens, OneRowOffersHelpOnlyWhileItIsWanted) {
  MessageData helped = Request(1, 1), over = Request(1), own = Request(1);
  helped.accepted_users = Cat("[\"", player, "\"]");
  over.time_expired = "2000/01/01 00:00:00";
  own.user_id = player;
  // Three helpers are enough, so with two given one more is wanted. The others are refused because
  // the player has helped already, the time is over, or the request is the player's own. Hidden
  // and shown take turns, since the button has to come back as well as go.
  const std::pair<MessageData, bool> cases[] = {{Request(1, 3), false}, {Request(1, 2), true},
                                                {helped, false},        {Request(1), true},
                                                {over, false},          {own, false}};
  for (const auto& [message, offers] : cases) {
    Chat().OnGetCurrentMsgEvent({message});
    EXPECT_EQ(Chat().scrollMsg->RowOf(0)->Need<ItemMsgHeart>().btnHelp->IsShown(), offers)
        << ToJson(message).Print();
  }
  // A refusal comes as the same kind of message, with msg_error set and a key in msg, which the
  // player must see as a sentence.
  own.msg = "Social/HELP_OWN";
  own.msg_error = 1;
  EventManager::RaiseAcceptItemEvent(own);
  EXPECT_TRUE(Lookup::Find("\"You can't answer your own request.\""));
}

TEST_F(TeamScreens, ALateFaceIsNotShownForSomebodyElse) {
  MessageData pictured = Words("Hello");
  pictured.avatar_url = server.Origin() + "/1001/picture";
  // Reads the sprite from the row anew at each call, so it tells what is shown at that moment.
  auto face = [] { return Chat().scrollMsg->RowOf(0)->Need<ItemChat>().portrait->imgAvatar->sprite; };
  Chat().OnGetCurrentMsgEvent({pictured});
  // No frame runs between the two lists, so the picture is still on its way when the row already
  // belongs to a message without one.
  Chat().OnGetCurrentMsgEvent({Words("Hi")});
  const std::string plain = face();
  Pass(1);
  EXPECT_EQ(face(), plain);
  // By now the picture has arrived and is kept, so it shows without another wait.
  Chat().OnGetCurrentMsgEvent({pictured});
  EXPECT_NE(face(), plain);
}

TEST_F(TeamScreens, OddMessagesShowNoHolesAndTheLastOneIsInSight) {
  MessageData sticker = Words("9"), booster = Request(2);
  // A sticker and a booster with numbers far out of range, for which a picture has to be found all
  // the same or left out.
  sticker.sticker_id = sticker.sticker_cate = 99;
  booster.request_type = MESSAGE_TYPE::BOOST;
  booster.object_type = 99;
  std::vector<MessageData> messages(300, Words(std::string(299, 'W')));
  // The braces copy messages[0], so the push_back below cannot pull it away. Each round leaves its
  // message in the list, which grows from 300 to 304, and the newest has to be the one in sight.
  for (const MessageData& last : {Words("<size=900>a"), sticker, booster, messages[0]}) {
    messages.push_back(last);
    Chat().OnGetCurrentMsgEvent(messages);
    Pass(0.5);
    EXPECT_EQ(Inspection::MissingPictures(), "");
    // 0 is the lower end of the list.
    EXPECT_NEAR(Chat().scrollMsg->object().Need<ScrollView>().Part(), 0, 1e-4);
  }
}

// A server can send anything, and a bubble never grows beyond the chat.
TEST_F(TeamScreens, AWordWithoutEndDoesNotStopTheGame) {
  // std::clock counts processor time, so a busy machine does not spoil the result. The limit is
  // wide on purpose: it tells slow from endless, not fast from slow.
  const std::clock_t start = std::clock();
  Chat().OnGetCurrentMsgEvent({Words(std::string(400000, 'W'))});
  Pass(0.5);
  // Drawing belongs to the measured time, as the endless word has to be laid out for it.
  Screen::Draw();
  EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 30);
  EXPECT_TRUE(Lookup::FindComponent("ItemChat"));
}

TEST_F(TeamScreens, TheLengthOfAMessageCountsAnEmojiTwice) {
  // An emoji outside the basic plane takes two UTF-16 units: 297 + 2 = 299 still passes, while 298
  // + 2 = 300 is too long. Counted as characters, both would pass as 298 and 299.
  Chat().OnKeyBoardSubmit(std::string(297, 'a') + "🍩");
  EXPECT_FALSE(Lookup::Find("\"This message is too long.\""));
  Chat().OnKeyBoardSubmit(std::string(298, 'a') + "🍩");
  EXPECT_TRUE(Lookup::Find("\"This message is too long.\""));
}

TEST_F(TeamScreens, TheAgeOfAMessageGoesOnInThePlayersLanguage) {
  MessageData message = Words("Hello");
  // 118 seconds is still one minute, two seconds short of the next.
  message.time_request = Dates::ConvertTimeToString(DateTime::UtcNow().AddSeconds(-118));
  Chat().OnGetCurrentMsgEvent({message});
  EXPECT_TRUE(Lookup::Find("\"a minute ago\""));
  ::Words::SetLanguage("German");
  // The age grows to 128 seconds and so passes two minutes. No new list is sent, so the row has to
  // renew its own text, and in the language that was chosen meanwhile.
  Clock::SetUtc(DateTime::UtcNow().AddSeconds(10));
  Pass(1.5);
  EXPECT_TRUE(Lookup::Find("\"vor 2 Minuten\""));
}

TEST_F(TeamScreens, ABubbleTakesTapsUntilItsTimeIsUp) {
  std::string heard;
  // The 3 takes the place of {0} in the sentence. OnShow(2) gives the bubble two seconds: after
  // one it can still be tapped, and after two and a half it has gone.
  MsgIndicatorController::CreateWithMulti(
      "{0} days ago", {{"", "3"}}, [&] { heard += "tap "; }, [&] { heard += "gone"; },
      [](MsgIndicatorController& bubble) { bubble.OnShow(2); }, &Chat().object());
  Pass(1);
  EXPECT_TRUE(Lookup::Find("\"3 days ago\""));
  Lookup::Call("MsgIndicatorController.Click()");
  Pass(1.5);
  // The tap alone does not end the bubble, and its end is reported once, after the tap.
  EXPECT_EQ(heard, "tap gone");
  EXPECT_FALSE(Lookup::Find("MsgIndicatorController"));
}

TEST_F(TeamScreens, ASendThatReachesOnlySomeKeepsTheAsksOfTheOthers) {
  KeepRequests("ask_lives", {"1001", "4711", "1002"});  // the second is no friend any more
  UISocialHandle::instance->OpenUISendLives();
  SendHeartController& page = *SendHeartController::Instance;
  page.SelectAll();
  // That leaves 1001 and 4711 chosen, and only the first of them can be reached.
  page.lstItemSend.at(2)->OnDisSelect();
  page.OnClickBtnSend();
  Pass(1);
  // Whoever was not reached stays chosen and gets no time of sending, so another try is possible
  // at once.
  EXPECT_EQ(GameSetting::LstIDSendHeart, std::vector<std::string>{"4711"});
  EXPECT_EQ(page.lstItemSend.size(), 2u);
  EXPECT_NE(ModelAppRequestData{"1001"}.timeSend(), "");
  EXPECT_EQ(ModelAppRequestData{"4711"}.timeSend(), "");
  // Only the ask that was answered has gone. 1002 was not chosen, and 4711 got nothing.
  EXPECT_EQ(Waiting(TypeRequest::ASK), "4711 1002 ");
}

TEST_F(TeamScreens, OnlyADeletedRequestBringsALife) {
  KeepRequests("send_lives", {"1001", "1002"});
  GameConstan::SetHeart(0);
  // The second 1001 is sent before the first has been answered, and "unknown" was never there, so
  // of three calls one brings a life.
  for (const char* request : {"1001", "1001", "unknown"}) AppRequests::TakeLife(request, [] {});
  Pass(0.5);
  SocialNetwork::LogOut();
  // Logged out, nothing can be deleted, so the life is not given and the request still waits after
  // the next login.
  AppRequests::TakeLife("1002", [] {});
  Pass(0.5);
  EXPECT_EQ(GameConstan::GetHeart(), 1);
  Preferences::SetInt("SocialNetwork", 1);
  EXPECT_EQ(Waiting(TypeRequest::SEND), "1002 ");
}

TEST_F(TeamScreens, MembersAreFetchedOnceAndForgottenAtLogout) {
  APIServerManager::Instance->DoLogin();
  Pass(1);
  SocialDataManager& cache = *SocialDataManager::Instance;
  int posts = 0, found = 0;
  NotificationCenter2::DefaultInstance().AddObserver(this, NotificationCenterEvent::MEMBER_DATA_LOAD,
                                                     [&] { ++posts; });
  for (int time = 0; time < 2; ++time) {
    cache.CheckMemberDataExits({{.id = 1001}, {.id = 1002}});
    Pass(1);
  }
  // The second call finds both members in the cache, yet it must post as well, since whoever waits
  // for the data cannot know where it comes from. The server is asked once.
  EXPECT_EQ(posts, 2);
  EXPECT_EQ(server.Count("user_info_get_list"), 1);
  cache.GetUserData(1002, [&](const MemberData& member) { found += member.id; });
  EventManager::RaiseLogoutEvent();
  cache.GetUserData(1002, [&](const MemberData& member) { found += member.id; });
  // The ids are added up: a member still known after the logout would make it 2004.
  EXPECT_EQ(found, 1002);
}

// A founding that never reached the server, and one after another device has founded a team.
TEST_F(TeamScreens, OnlyWhoeverFoundsATeamPaysForIt) {
  APIServerManager::Instance->DoLogin();
  Pass(1);
  DataManager::m_DataCurrency.Gems = 100;
  CreateTeam& form = *CreateTeam::instance;
  form.inputTeamName->SetText("Bakers");
  // Spoils the answer to the next team_create and to no other, so the second founding below gets a
  // real one.
  server.Break({.protocol = "team_create", .reply = {0}, .times = 1});
  form.OnCreateTeam();
  Pass(1);
  // Nothing may be left owed after a founding that failed, or the price could still be taken for a
  // team that does not exist.
  EXPECT_FALSE(Preferences::Has("TeamPriceOwed"));

  APICreateTeam elsewhere;
  // Sent past the form, which therefore learns nothing of the new team, just as if another device
  // had founded it.
  elsewhere.AddField("team_name", "Cooks");
  for (const char* field : {"team_avatar_id", "team_type", "require_star"}) elsewhere.AddField(field, 1);
  APIServerManager::Instance->SendPostAPI(elsewhere);
  Pass(1);
  form.OnCreateTeam();
  Pass(1);
  // The server allows one team for a player, so "Bakers" is refused. The form takes up the team
  // that exists, and all hundred gems are still there.
  EXPECT_EQ(SocialDataManager::GetMyTeamData()->name, "Cooks");
  EXPECT_EQ(GameConstan::GetGem(), 100);
  EXPECT_FALSE(Preferences::Has("TeamPriceOwed"));
}

TEST_F(TeamScreens, PicturesOutliveALogoutWhileTheSceneMayShowThem) {
  // A picture is stored under the MD5 of its address. Adding a sprite of that name beforehand
  // makes it count as loaded, so nothing has to come from the network.
  const std::string address = "https://example.org/face.jpg", sprite = Md5Utils::CreateMD5Hash(address);
  Sprites::Add(sprite, 1, 1, {255, 255, 255, 255});
  SocialResouces::Instance->LoadFaceBookOrGoogleAvatar(address, {});
  Object& scene = Object::Create("Scene");
  scene.Add<UIController>();
  // While a scene with a UIController stands, the logout must leave the picture alone; once the
  // scene is destroyed it is dropped, without a second logout.
  EventManager::RaiseLogoutEvent();
  Pass(0.5);
  EXPECT_TRUE(Sprites::Has(sprite));
  scene.Destroy();
  Pass(0.2);
  EXPECT_FALSE(Sprites::Has(sprite));
}
