// The game's side and the server's, together.
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Settings.h"
#include "engine/device/SocialNetwork.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/GameData.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/LeftSave.h"
#include "game/data/Receipts.h"
#include "game/events/tournament/TournamentPrize.h"
#include "game/net/APIServerManager.h"
#include "game/net/Errands.h"
#include "game/net/SavePopups.h"
#include "game/net/profile/ProfilePictures.h"
#include "game/rewards/SpinPrize.h"
#include "game/social/EventManager.h"
#include "game/social/mail/MailClaim.h"
#include "server/Accounts.h"
#include "server/Mail.h"
#include "tests/play/Server.h"

namespace {
using Account = DataLoginUtils;
constexpr auto login = "user_login_by_device_id", push = "user_sync_data";

// Returns Files::Data(), not the folder's own name. The process id in the name keeps parallel runs
// apart, and the removal clears what a run with the same id may have left behind.
std::string FreshFolder() {
  const std::string folder = Cat(testing::TempDir(), "cloud", getpid());
  Files::Remove(folder);
  Files::UseFolder(folder);
  return Files::Data();
}

// Steps the game by 0.1 s until the clock is within 0.01 s of the end. That margin absorbs
// rounding: ten steps of 0.1 may add up to a hair less than 1, and Pass(1) would then run an
// eleventh frame.
void Pass(double seconds) {
  for (double end = Clock::Real() + seconds - 0.01; Clock::Real() < end;) App::Frame(0.1);
}

// Comes back without having logged in, so that a test can first prepare the save or break the
// server. Lockstep goes on before the first frame runs.
APIServerManager& StartManager() {
  GameSetting::IDWorldMap = 1;
  Network::lockstep = true;
  APIServerManager& manager = Templates::Create("Prefabs/Managers").Need<APIServerManager>();
  Pass(1);  // until it knows that there is a connection
  return manager;
}

// The order of the members is the order of the setup. FreshFolder must come first because the
// server's database lies in it, and the manager starts after the server. The address of the server
// is set in the constructor's body, when all members exist.
struct Cloud : testing::Test {
  const std::string folder = FreshFolder();
  GameServer server{{.file = folder + "/server.db"}};
  APIServerManager& manager = StartManager();
  decltype(DataCurrency::Gems)& gems = DataManager::m_DataCurrency.Gems;

  Cloud() { Settings::Get().standIn = server.Origin() + "/apix/"; }
  ~Cloud() override {
    Stage::Clear();
    Files::Remove(folder);
  }
  // The ASSERT leaves this helper and not the test that called it, so after a failed login the
  // test's remaining lines still run.
  void LogIn() {
    manager.DoLogin();
    Pass(1);
    ASSERT_TRUE(manager.IsSaveOnServer());
  }
  // As on a map. The player agrees when the other save is better.
  void Choose() {
    // A second is enough for the popup to appear. When the choice was made without asking there is
    // no instance and nothing to click, so tests of both kinds can use this. The last five seconds
    // leave time for a push or a pull that follows.
    manager.InvokeDoChooseData();
    Pass(1);
    if (ConfirmLogin::Instance) ConfirmLogin::Instance->onClickConfirm();
    Pass(5);
  }
  // The reply has status 200, so it is the body that refuses and not the transport. Without a
  // count it goes on until Mend, which the tests about flooding rely on.
  void Answer(const char* protocol, std::string body, int times = -1) {
    server.Break({.protocol = protocol, .reply = {200, "", std::move(body)}, .times = times});
  }
  // Whole seconds between the next requests.
  std::vector<int> Pauses(const char* protocol, size_t count) {
    // The first pause runs from the call and not from a request, so tests call Pauses(x, 1)
    // beforehand to begin at a request. A gap of 4.9 s gives int(5.4) = 5, and two requests within
    // one step of 0.1 s count as one. After 200 s it returns what it has, and a comparison with a
    // longer list fails instead of hanging.
    std::vector<int> pauses;
    for (double last = Clock::Real(), end = last + 200; pauses.size() < count && Clock::Real() < end;) {
      const int before = server.Count(protocol);
      Pass(0.1);
      if (server.Count(protocol) > before)
        pauses.push_back(int(Clock::Real() - std::exchange(last, Clock::Real()) + 0.5));
    }
    return pauses;
  }
  // Goes past the manager, so a test can speak as any device and with any fields. The request must
  // exist before Network::Step and the body may be read only after it, because in lockstep the
  // network moves when it is told to.
  Json Post(const std::string& protocol, APIBase::Form form) {
    const Http answer(
        {.address = Settings::Get().standIn + protocol, .method = HttpRequest::Method::Post, .form = form});
    Network::Step();
    return Json::Parse(answer.Body());
  }
  // Returns the data alone; a user of 0 stands for a device that knows no account yet.
  Json Social(const char* device, const char* id, int user) {
    return Post("user_login_by_cloud_username",
                {{"device_id", device}, {"username", id}, {"user_id", Cat(user)}})["data"];
  }
  // The text is sent as it is, so it may be broken on purpose. An empty time of the last sync is
  // the default, and a test that claims to have seen an older save passes its own.
  Json Push(const std::string& device, int user, std::string text, int forced = 0, std::string seen = {}) {
    return Post(push, {{"device_id", device},
                       {"user_id", Cat(user)},
                       {"data_sync", text},
                       {"last_time_sync", seen},
                       {"is_force_update", Cat(forced)}});
  }
};
}  // namespace

// Six logins give five pauses, which grow by about 1.4 until they stay at 14. The changed gems
// must not be pushed before a login has succeeded.
TEST_F(Cloud, FailedLoginsAndPushesWaitLongerAndLonger) {
  server.Break({.protocol = login, .reply = {201, "", "{}"}});
  manager.DoLogin();
  gems = 3;
  EXPECT_EQ(Pauses(login, 5), (std::vector{5, 7, 10, 14, 14}));
  EXPECT_EQ(server.Count(push), 0);
  server.Mend();
  // The counted breaks are used up in order. The first push meets a 502 and is skipped by
  // Pauses(push, 1). The three 502 are followed by waits of 5, 7 and 10, the two 500 by 3 and 3,
  // and the sixth push gets through. So a 500 does not lengthen the wait as a 502 does.
  server.Break({.protocol = push, .reply = {502}, .times = 3});
  server.Break({.protocol = push, .reply = {500}, .times = 2});
  Pauses(push, 1);
  EXPECT_EQ(Pauses(push, 5), (std::vector{5, 7, 10, 3, 3}));
  EXPECT_EQ(SaveDifference(server), "");
}

// The push gets no answer, and the connection goes a second later, so the retry falls into the 20
// s without one. If that retry ended the chain, the 9 gems would not arrive in the 4 s after the
// connection is back.
TEST_F(Cloud, PushingGoesOnWhenARetryFindsNoConnection) {
  LogIn();
  server.Break({.protocol = push, .reply = {0}, .times = 1});
  gems = 9;
  Pauses(push, 1);
  Pass(1);
  Network::SwitchOn(false);
  Pass(20);
  Network::SwitchOn(true);
  Pass(4);
  EXPECT_EQ(SaveDifference(server), "");
}

// One answer asks for a new login, one merely refuses and one is no JSON. After each, the change
// must still count as unsent and arrive within 7 s. The two logins at the end are the one of LogIn
// and the one that need_relogin asked for.
TEST_F(Cloud, NothingIsLostWithAPushThatIsRefused) {
  LogIn();
  for (const char* body : {R"({"status":"1","data":{"need_relogin":1}})", R"({"status":"1"})", "<html>"}) {
    Answer(push, body, 1);
    gems += 1;
    Pass(7);
    EXPECT_EQ(SaveDifference(server), "") << body;
  }
  EXPECT_EQ(server.Count(login), 2);
}

// With answers that take 10 s, the second change is made while the first push is on its way. No
// other push may start before the answer, and the answer must not mark as sent what came later, or
// the 2 gems would be lost. The following 15 s hold the second push and its answer.
TEST_F(Cloud, ASlowPushIsTheOnlyOneAndClearsOnlyWhatItCarried) {
  LogIn();
  Network::delay = [](const HttpRequest&) { return 10; };
  gems = 1;
  Pauses(push, 1);
  const int sent = server.Count(push);
  gems = 2;
  // Set after the push has left, so the answer to that push must not clear it.
  Account::SyncForceLastDeviceId = 1;
  Pass(10.5);
  EXPECT_EQ(server.Count(push), sent);
  EXPECT_EQ(Account::SyncForceLastDeviceId, 1);
  Pass(15);
  EXPECT_TRUE(manager.IsSaveOnServer());
  EXPECT_EQ(SaveDifference(server), "");
}

// The push is answered after 5 s, when the logout has already happened. Writing its time would tie
// the next game to the old account's sync. The logins are broken so that no new login can fill
// SyncLastTime instead.
TEST_F(Cloud, AnAnswerFromBeforeTheLogoutDoesNotCount) {
  LogIn();
  Network::delay = [](const HttpRequest&) { return 5; };
  gems = 1;
  Pauses(push, 1);
  server.Break({.protocol = login, .reply = {0}});
  manager.DoLogOut();
  Pass(20);
  EXPECT_EQ(Account::SyncLastTime, "");
}

// The server's save holds 5 gems and the game goes on to 9. The login's answer alone changes
// nothing; the save is replaced when the choice is invoked, without a click on a popup. Afterwards
// a new change to 6 must be pushed as usual, which shows that pushing was not left switched off.
TEST_F(Cloud, AServerThatAsksForAPullReplacesTheSaveUnaskedOnceAMapHasCome) {
  gems = 5;
  LogIn();
  Json data = Json::Object({{"need_pull", 1}, {"user_id", Account::SyncUserId.Get()}});
  server.Do([&, user = Account::SyncUserId.Get()](ServerState& state) {
    data.Set("all_data", Saves::Whole(state.sql, user));
  });
  Answer(login, Json::Object({{"status", "0"}, {"data", data}}).Print());
  gems = 9;
  manager.DoLogin();
  Pass(1);
  EXPECT_EQ(gems, 9);
  manager.InvokeDoChooseData();
  Pass(1);
  EXPECT_EQ(gems, 5);
  Pass(7);
  EXPECT_EQ(SaveDifference(server), "");  // the change that was dropped is not pushed either
  gems = 6;
  Pass(4);
  EXPECT_EQ(SaveDifference(server), "");
}

// The first new login follows at once, hence the 0, so an honest wish for a new device costs no
// time. From then on the waits grow as they do after failures. The last check shows that a new id
// really was made.
TEST_F(Cloud, AServerThatAlwaysWantsANewDeviceIsNotFlooded) {
  Answer(login, R"({"status":"1","data":{"need_create_new_device":1}})");
  const std::string device = Account::GetDeviceID();
  manager.DoLogin();
  EXPECT_EQ(Pauses(login, 4), (std::vector{0, 5, 7, 10}));
  EXPECT_NE(Account::GetDeviceID(), device);
}

// Each login succeeds and the next push asks for another, so a success must not set the wait back
// to its beginning. After Mend, 20 s outlast the longest wait seen here, 14.
TEST_F(Cloud, AServerThatWantsANewLoginAtEachPushIsNotFlooded) {
  LogIn();
  Answer(push, R"({"status":"1","data":{"need_relogin":1}})");
  gems = 1;
  Pauses(login, 1);
  EXPECT_EQ(Pauses(login, 4), (std::vector{5, 7, 10, 14}));
  server.Mend();
  Pass(20);
  EXPECT_EQ(SaveDifference(server), "");
}

// The other device has reached 4 while this one is at 3, so a choice is due. Until a map comes
// nothing may be pushed, not even the level won meanwhile. The choice then has to compare 4 with 4
// and not the old 3 with 4; otherwise the server's save would replace the 5 gems.
TEST_F(Cloud, AChoiceWaitsAndThenCountsWhatWasWonMeanwhile) {
  GameData::OnSetLevelUnlock(1, 3);
  LogIn();
  PushElsewhere(server, "world1_i", "unlock", 4);
  gems = 5;
  DataSyncUtils::NotePlay();
  Pass(10);
  const int sent = server.Count(push);
  GameData::OnSetLevelUnlock(1, 4);
  Pass(10);
  EXPECT_EQ(server.Count(push), sent);
  std::string events;
  EventManager::onBeforeChooseDataEvent.Add(manager, [&] { events += "before "; });
  EventManager::onAfterChooseDataEvent.Add(manager, [&] { events += "after"; });
  manager.InvokeDoChooseData();
  Pass(1);
  EXPECT_EQ(events, "before after");
  EXPECT_EQ(gems, 5);
  EXPECT_EQ(SaveDifference(server), "");
}

// A choice for this save counts for the server's save as it was then. If its push fails and the
// other device goes on to 4 in the meantime, a late retry must not overwrite that with 3. The
// second round does the same without a connection, and there this save starts at 5.
TEST_F(Cloud, AChoiceThatDidNotReachTheServerIsMadeAnew) {
  GameData::OnSetLevelUnlock(1, 3);
  LogIn();
  for (const bool isOffline : {false, true}) {
    PushElsewhere(server, "world1_i", "unlock", 2);
    DataSyncUtils::NotePlay();
    Pass(4);
    if (isOffline) Network::SwitchOn(false);
    server.Break({.protocol = push, .reply = {500}});
    manager.InvokeDoChooseData();  // this save is ahead
    Pass(10);
    PushElsewhere(server, "world1_i", "unlock", 4);
    // Thirty seconds give a wrongly kept retry time to arrive, so the 4 found below means that
    // there was none.
    server.Mend();
    Network::SwitchOn(true);
    Pass(30);
    server.Do([](ServerState& state) {
      const Json row = state.sql.Row("SELECT text ->> 'unlock' level FROM saves WHERE key = 'world1_i'");
      EXPECT_EQ(row["level"].Int(), 4) << "the other device got there meanwhile";
    });
    // Now ahead of the server's 4 again, so the renewed choice goes to this save and has to reach
    // the server.
    GameData::OnSetLevelUnlock(1, 5);
    DataSyncUtils::NotePlay();
    manager.InvokeDoChooseData();
    Pass(5);
    EXPECT_EQ(SaveDifference(server), "");
  }
}

// No NotePlay is called here, so the 900 gems do not defend this save and even 50 replace them.
// The second push lowers 100 to 50 after the login, which shows that the choice takes the save as
// it is at that moment and not the one the login saw.
TEST_F(Cloud, ADeviceOnWhichNobodyHasPlayedTakesTheNewestSave) {
  gems = 900;
  LogIn();
  Pass(4);
  PushElsewhere(server, "cr_i", "pg", 100);
  manager.DoLogin();
  Pass(1);
  PushElsewhere(server, "cr_i", "pg", 50);  // while the choice waits for a map
  manager.InvokeDoChooseData();
  Pass(5);
  EXPECT_EQ(gems, 50);
  EXPECT_EQ(SaveDifference(server), "");
}

// Both saves are at level 5. With 1 star against 1 the gems decide, and 500 beats 20. With 2 stars
// against 1 the server's save is taken, although it has just 20 gems.
TEST_F(Cloud, AtTheSameLevelMoreStarsWinBeforeMoreGems) {
  GameData::OnSetLevelUnlock(1, 5);
  DataManager::SetLevelStage(1, 4, 1);
  gems = 500;
  LogIn();
  for (const auto& [stars, expected] : {std::pair{1, 500}, {2, 20}}) {
    PushElsewhere(server, "lvlstg_world1_i", "4", stars);
    PushElsewhere(server, "cr_i", "pg", 20);
    DataSyncUtils::NotePlay();
    Pass(4);
    Choose();
    EXPECT_EQ(gems, expected);
    EXPECT_EQ(SaveDifference(server), "");
  }
}

TEST_F(Cloud, APushThatWasOvertakenOnItsWayReplacesNothing) {
  LogIn();
  const int user = Account::SyncUserId;
  // Hides the constant of the same name, so the protocol is written out. The value of data_sync is
  // JSON whose entries are JSON texts again: an amount of 40 gives cr_i the text {"ch":{"pg":40}}.
  auto push = [&](int number, int amount) {
    return Post("user_sync_data", {{"device_id", Account::GetDeviceID()},
                                   {"user_id", Cat(user)},
                                   {"data_sync", Cat(R"({"cr_i":"{\"ch\":{\"pg\":)", amount, "}}\"}")},
                                   {"is_force_update", "0"},
                                   {"push_number", Cat(number)}})["status"]
        .Text();
  };
  const int number = Account::PushNumber;
  // The higher number arrives first and is accepted. The lower one comes late and is refused, or
  // its 0 would replace the 40.
  EXPECT_EQ(push(number + 2, 40), "0");
  EXPECT_EQ(push(number + 1, 0), "1");
  // Counting on from 0 would make each new push look overtaken. The login has to lift the number
  // above what the server has seen before the 41 gems can get through.
  Account::PushNumber = 0;  // as after the loss of all preferences
  LogIn();
  gems = 41;
  Pass(4);
  EXPECT_EQ(SaveDifference(server), "");
}

// The pushes fail until after the logout, so the server lacks the gems and the hearts. The logout
// sets the save aside and empties the game, and the next login with its choice brings it back.
// Once it is back, nothing may be left aside for this account.
TEST_F(Cloud, WhatTheServerHasNotHeardOfComesBackAfterALogout) {
  GameData::OnSetLevelUnlock(1, 12);
  gems = 10;
  LogIn();
  server.Break({.protocol = push, .reply = {500}});
  GameConstan::AddInfinityHeart(720);
  const std::string unlimited = DataManager::m_DataCurrency.TimeHeartInfinity;
  gems = 3310;
  // The 3300 are already part of the 3310. Paying the receipt once more on the way back would give
  // 6610.
  Receipts::Note("order", {.goods = {{REWARD_TYPE::Gems, 3300}}});
  Pass(10);
  manager.DoLogOut();
  EXPECT_EQ(gems, 0);
  server.Mend();
  Pass(5);
  Choose();
  EXPECT_EQ(gems, 3310);
  EXPECT_EQ(GameData::OnGetLevel(1), 12);
  EXPECT_EQ(Preferences::Int("TIME_INFINITY_HEART"), 720);
  EXPECT_EQ(DataManager::m_DataCurrency.TimeHeartInfinity, unlimited);
  EXPECT_EQ(SaveDifference(server), "");
  EXPECT_EQ(LeftSave::Of(Account::SyncUserId), "");
}

// Claim marks the prize without paying it: the gems stand at exactly 60 afterwards. The mark must
// not hold back the payment, as what counts for GrantMissing is that there is no receipt for
// tournament-1.
TEST_F(Cloud, APrizeThatAnotherDeviceHasClaimedStillComesWithItsReceipt) {
  LogIn();
  TournamentPrize::Claim(1);
  Pass(1);
  ASSERT_TRUE(TournamentPrize::IsClaimed(1));
  Receipts::GrantMissing({{"tournament-1", {.goods = {{REWARD_TYPE::Gems, 60}}, .isGift = true}}});
  EXPECT_EQ(gems, 60);
}

// Another device that takes the save pays what is owed there. Lives that were paid would not go with a save.
TEST_F(Cloud, APrizeOfTheWheelIsOwedInTheSaveUnlessItIsLives) {
  // Reads the server's copy, not the game's. The save holds the text common_s, which holds the
  // text day, so three layers have to be parsed.
  auto owed = [&] {
    Json save;
    server.Do([&](ServerState& state) { save = Json::Parse(Saves::Whole(state.sql, Account::SyncUserId)); });
    return Json::Parse(Json::Parse(save["common_s"].Text())["day"].Text())["SpinWheelOwed"].Text();
  };
  LogIn();
  SpinPrize::Owe({REWARD_TYPE::Gems, 10, 1});
  Pass(4);
  // The kind of reward as its number, then the amount and the last value given to Owe.
  EXPECT_EQ(owed(), "15,10,1");
  // There is one place for an owed prize. By the time the lives stand in it, the 10 gems have been
  // paid. The lives stay owed on this device while the server's copy is empty.
  SpinPrize::Owe({REWARD_TYPE::HeartIntiny, 15, 1});
  Pass(4);
  EXPECT_EQ(owed(), "");
  EXPECT_EQ(gems, 10);
  EXPECT_EQ(SpinPrize::Owed(), Reward(REWARD_TYPE::HeartIntiny, 15, 1));
  SpinPrize::Pay();
  EXPECT_FALSE(SpinPrize::Owed());
}

// The game played after the logout is another one, and the login does not weigh its level 12
// against the account's 5. It is set aside and returns with the next logout.
TEST_F(Cloud, AGameThatGotFurtherAfterTheLogoutWaitsForTheNextOne) {
  GameData::OnSetLevelUnlock(1, 5);
  LogIn();
  GameConstan::AddInfinityHeart(720);
  Pass(4);
  manager.DoLogOut();
  GameData::OnSetLevelUnlock(1, 12);
  Clock::SetUtc(DateTime::UtcNow().AddSeconds(3600));
  Pass(5);
  Choose();
  EXPECT_EQ(GameData::OnGetLevel(1), 5);
  // The hour added to the clock also counts for the account that was away: 720 minutes less 60 are
  // 660, compared in seconds. The 90 s of tolerance cover the time that the test itself passes.
  EXPECT_NEAR(GameSetting::ImmortalHeartLeft(), 660 * 60, 90);
  manager.DoLogOut();
  EXPECT_EQ(GameData::OnGetLevel(1), 12);
}

// The account has 50 gems and the device's own game 9. The second login ends before the choice, so
// the 9 must still be there, and they must not have been pushed to the account: the third login
// finds its 50.
TEST_F(Cloud, ALogoutBeforeTheChoiceLeavesBothGamesAsTheyAre) {
  auto logIn = [&] {
    SocialNetwork::LogIn({}, {});
    manager.LoginByFacebook();
    Pass(4);
  };
  logIn();
  gems = 50;
  Pass(4);
  manager.DoLogOut();
  Pass(4);
  gems = 9;
  Pass(4);
  logIn();
  manager.DoLogOut();
  EXPECT_EQ(gems, 9);
  Pass(4);
  logIn();
  Choose();
  EXPECT_EQ(gems, 50);
}

TEST_F(Cloud, ADamagedSaveIsReplacedByTheServersAndNeverPushed) {
  GameData::OnSetLevelUnlock(1, 12);
  DataManager::SetLevelStage(1, 11, 3);
  LogIn();
  // The closing brace is missing, so the text cannot be read once the data are loaded again.
  Preferences::SetText("lvlstg_world1_i", R"({"11":3)");
  DataSyncUtils::ReloadGameDatas();
  ExpectError("saved text lvlstg_world1_i");
  // The gems are won after the damage, so no push carries them. The three stars come back from the
  // server's save, while the 40 gems come back through the receipt.
  Receipts::Note("order", {.goods = {{REWARD_TYPE::Gems, 40}}});
  GrantRewards({{REWARD_TYPE::Gems, 40}}, {});
  Account::SyncAllDatas = 1;  // whose push is the first to read all of it
  Pass(5);
  Choose();
  EXPECT_EQ(DataManager::GetLevelStage(1, 11), 3);
  EXPECT_EQ(gems, 40);
  EXPECT_EQ(SaveDifference(server), "");
}

// As failed pushes leave unsent changes, the logout would normally set this save aside and the
// next login would prefer it. With cr_i unreadable that would lose the gems, so the server's 10
// must win.
TEST_F(Cloud, ADamagedSaveThatWasLeftByALogoutIsNotTakenBack) {
  GameData::OnSetLevelUnlock(1, 12);
  gems = 10;
  LogIn();
  Pass(4);
  server.Break({.protocol = push, .reply = {500}});
  GameData::OnSetLevelUnlock(1, 13);
  DataSyncUtils::NotePlay();
  Preferences::SetText("cr_i", R"({"pg")");
  DataSyncUtils::ReloadGameDatas();
  ExpectError("saved text cr_i");
  DataSyncUtils::Examine();
  manager.DoLogOut();
  server.Mend();
  Pass(5);
  Choose();
  EXPECT_EQ(gems, 10);
  EXPECT_EQ(SaveDifference(server), "");
}

TEST_F(Cloud, ADamagedFileThatForgotWhoPlaysStillComesBackToTheAccount) {
  SocialNetwork::LogIn({}, {});
  manager.LoginByFacebook();
  Pass(2);
  const int user = Account::SyncUserId;
  auto loseAll = [] {
    Preferences::DeleteAll();
    DataSyncUtils::ReloadGameDatas();
  };
  // The mark is set after the loss because one of the losses deletes all preferences, and the mark
  // with them. It is how the next login can tell damage from a game that is new.
  auto logInAfter = [&](const std::function<void()>& loss) {
    loss();
    Preferences::SetInt(Preferences::lossMark, 1);
    manager.DoLogin();
    Pass(1);
    Choose();
  };
  auto loseId = [] { DataManager::m_DataSocial.fbId = ""; };
  auto loseType = [] { Preferences::Delete("SyncLoginType"); };
  // Here the id in the save and the session of the network are both gone, so neither can name the
  // account.
  auto loseNetwork = [&] { loseId(), SocialNetwork::LogOut(); };
  for (const auto& loss :
       std::initializer_list<std::function<void()>>{loseId, loseType, loseNetwork, loseAll}) {
    // The 7 are pushed, while the 0 is set without a frame before the loss and never reaches the
    // server. Finding 7 again therefore proves that the account's save came back.
    gems = 7;
    Pass(4);
    gems = 0;
    logInAfter(loss);
    EXPECT_EQ(gems, 7);
    EXPECT_EQ(Account::SyncUserId, user);
    EXPECT_EQ(SaveDifference(server), "");
  }
  manager.DoLogOut();
  // The same losses after a logout must lead to another account, or damage would undo what the
  // player chose.
  for (const auto& loss : std::initializer_list<std::function<void()>>{loseType, loseAll}) {
    logInAfter(loss);
    EXPECT_NE(Account::SyncUserId, user) << "who has logged out stays so";
  }
}

// The server's text is broken, so there is nothing to compare with and the choice stays open. The
// game remains logged in but may not push over a save it could not read. It does not log in over
// and over either: the two logins are those made by this test.
TEST_F(Cloud, ASaveThatDoesNotReadLetsOnlyPushesRest) {
  LogIn();
  const int user = Account::SyncUserId;
  auto keep = [&](const char* text) {
    server.Do([&](ServerState& state) {
      state.sql.Run("UPDATE saves SET text = ? WHERE account = ? AND key = 'cr_i'", text, user);
      // Another last device makes the server ask for a choice at the next login.
      state.sql.Run("UPDATE accounts SET last_device = 'elsewhere' WHERE id = ?", user);
    });
  };
  keep("{broken");
  manager.isLogin = false;
  manager.DoLogin();
  Pass(1);
  gems = 7;
  DataSyncUtils::NotePlay();
  const int pushes = server.Count(push);
  Pass(20);
  EXPECT_TRUE(manager.isLogin && !manager.IsSaveOnServer());
  EXPECT_EQ(server.Count(push), pushes);
  EXPECT_EQ(server.Count(login), 2);
  // Once the text can be read, the same choice works without a new login, and 7 gems win against
  // 3.
  keep(R"({"pg":3})");
  manager.InvokeDoChooseData();
  Pass(5);
  EXPECT_EQ(gems, 7);
  EXPECT_EQ(SaveDifference(server), "");
}

// Two answers are lost. Waits of 5 and 7 s, as after other failed logins, add up to 12 and leave
// time for the third try within the 15.
TEST_F(Cloud, ALoginByTheNetworkIsTriedAgainWhenItsAnswerIsLost) {
  LogIn();
  server.Break({.protocol = "user_login_by_cloud_username", .reply = {0}, .times = 2});
  manager.LoginByFacebook();
  Pass(15);
  EXPECT_EQ(Account::SyncLoginType, 1);
  EXPECT_TRUE(manager.IsSaveOnServer());
}

// A refusal is an answer, so unlike a lost one it ends the attempt. The type stays 0, and the 6
// gems have to reach the device's own account.
TEST_F(Cloud, ALoginByTheNetworkThatIsRefusedLeavesTheDevicesOwnAccount) {
  LogIn();
  Answer("user_login_by_cloud_username", R"({"status":"1"})");
  manager.LoginByFacebook();
  Pass(10);
  EXPECT_EQ(Account::SyncLoginType, 0);
  gems = 6;
  Pass(4);
  EXPECT_EQ(SaveDifference(server), "");
}

// A logout before the answer would leave the game to an account that nobody can log in to.
TEST_F(Cloud, AnotherTryOfALoginByTheNetworkCountsOnceItIsAnswered) {
  constexpr auto social = "user_login_by_cloud_username";
  LogIn();
  Answer(social, R"({"status":"1"})", 1);
  manager.LoginByFacebook();
  Pass(10);
  // The first try was refused, and this one fails once before it succeeds. The type must still be
  // 0 after a second, as nothing has been answered yet; the retry then sets it to 1 and brings the
  // name.
  server.Break({.protocol = social, .reply = {500}, .times = 1});
  manager.LoginByFacebook();
  Pass(1);
  EXPECT_EQ(Account::SyncLoginType, 0);
  Pass(10);
  EXPECT_EQ(Account::SyncLoginType, 1);
  EXPECT_EQ(Account::SyncFullName, Settings::Get().socialName);
}

// The server's name wins over the one kept here. If a login wrote its own name each time, this
// device would turn Zoe back into Ann.
TEST_F(Cloud, ANameThatWasChangedOnAnotherDeviceStays) {
  Account::SyncFullName = "Ann";
  DataManager::m_DataSocial.fbId = "ann";
  manager.SendAPILoginByFacebook();
  Pass(2);
  const int user = Account::SyncUserId;
  std::string name;
  auto ask = [&](ServerState& state) { name = Accounts::Find(state.sql, user)["fullname"].Text(); };
  server.Do(ask);
  EXPECT_EQ(name, "Ann");
  server.Do(
      [&](ServerState& state) { state.sql.Run("UPDATE accounts SET fullname = 'Zoe' WHERE id = ?", user); });
  manager.DoLogin();
  Pass(2);
  server.Do(ask);
  EXPECT_EQ(name, "Zoe");
  EXPECT_EQ(Account::SyncFullName, "Zoe");
}

TEST_F(Cloud, OnlyPicturesAreKept) {
  int shown = 0, downloaded = 0;
  const std::string picture = server.Origin() + "/7/picture", words = server.Origin() + "/apix/country";
  const std::string elsewhere = Cat("http://localhost:", Split(picture, ':').back());  // answers as well
  // The first load downloads and shows, the second shows from the cache, and the other three do
  // neither: 2 shown, 1 downloaded. The words come from the right server but are no picture,
  // elsewhere has another host name for the same port, and the last is no full address.
  for (const std::string& address : {picture, picture, words, elsewhere, std::string("res5.zip")}) {
    ProfilePictures::Load(manager, address, [&](auto&) { ++shown; }, [&](auto&) { ++downloaded; });
    Pass(0.2);
  }
  EXPECT_EQ(std::pair(shown, downloaded), std::pair(2, 1));
  EXPECT_TRUE(Files::Exists(ProfilePictures::CacheFile(picture)));
  EXPECT_FALSE(Files::Exists(ProfilePictures::CacheFile(words)));
}

TEST_F(Cloud, TheServerLetsOneDeviceAtATimePush) {
  const int user = Social("a", "ann", 0)["user_id"].Int();
  // Changes may be nested either way: here ch is a text inside an object, and below ch is an
  // object inside a text.
  EXPECT_EQ(Push("a", user, R"({"k":{"ch":"{\"x\":1,\"y\":2}"}})")["status"].Text(), "0");
  EXPECT_EQ(Social("b", "ann", 0)["show_choice_popup"].Int(), 1);
  // Device a may still push, since b has logged in but not chosen. The patch sets z and deletes x,
  // so x:1, y:2 becomes y:2, z:[3], which is what b is then shown.
  EXPECT_EQ(Push("a", user, R"({"k":"{\"ch\":{\"z\":[3]},\"del\":[\"x\"]}"})")["status"].Text(), "0");
  EXPECT_EQ(Json::Parse(Push("b", user, "{}")["data"]["all_data"].Text())["k"].Text(), R"({"y":2,"z":[3]})");
  // Forcing is refused when the time of the last sync is older than the server's save. Without a
  // time the force is accepted, b takes over, and from then on a is the one that has to choose.
  EXPECT_EQ(Push("b", user, "{}", 1, "2026/01/01 08:00:00")["status"].Text(), "1") << "there is a newer one";
  EXPECT_EQ(Push("b", user, "{}", 1)["status"].Text(), "0");
  EXPECT_EQ(Push("a", user, "{}")["data"]["show_choice_popup"].Int(), 1);
  EXPECT_EQ(Social("a", "bob", user)["relogin_cloud_as_new"].Int(), 1);

  // A device that has lost its save, and ends before it has chosen, must not wipe the server's.
  EXPECT_EQ(Social("b", "ann", 0)["show_choice_popup"].Int(), 1);
  // Coming back with the right user id does not count as a choice, so the unforced push that
  // follows is still refused.
  EXPECT_EQ(Social("b", "ann", user)["show_choice_popup"].Int(), 1);
  EXPECT_EQ(Push("b", user, "{}")["status"].Text(), "1");
}

TEST_F(Cloud, BrokenAndHostileRequestsChangeNothing) {
  LogIn();
  // Ends in a comma, so it needs an addition to be complete. Its 99 gems would show up in the last
  // comparison if the server applied the readable part before it found the bad one.
  const std::string device = Account::GetDeviceID(), good = R"({"cr_i":{"ch":"{\"pg\":99}"},)";
  const int user = Account::SyncUserId;
  for (const std::string& text :
       {good, good + R"("k":5})", good + R"("k":"{\"del\":1}"})", good + R"("":{"ch":"{}"}})",
        std::string(5000, '['), good + R"("k":{"ch":")" + std::string(2 << 20, 'x') + "\"}}"})
    EXPECT_EQ(Push(device, user, text, 1)["status"].Text(), "1") << text.substr(0, 60);
  // At 5 MiB it is enough that the status is not "0", whatever kind of answer comes back.
  EXPECT_NE(Push(device, user, std::string(5 << 20, 'x'), 1)["status"].Text(), "0");
  // A device that does not own the account is told to log in anew, even when it forces. The quotes
  // in the second name must be taken as plain characters of a name.
  for (const char* stranger : {"other", "' OR '1'='1", ""})
    EXPECT_EQ(Push(stranger, user, good + R"("k":"{}"})", 1)["data"]["need_relogin"].Int(), 1);
  EXPECT_EQ(Post("nothing", {})["status"].Text(), "1");
  EXPECT_TRUE(Social("x", "", 0).Members().empty());
  EXPECT_NE(Social("x", "new", user)["user_id"].Int(), user);
  EXPECT_EQ(SaveDifference(server), "");
}

TEST_F(Cloud, WebPagesAreTurnedAway) {
  const std::string port = Split(server.Origin(), ':').back();
  const std::vector<std::string> upgrade = {"Connection: Upgrade", "Upgrade: websocket",
                                            "Sec-WebSocket-Version: 13",
                                            "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==", "Origin: null"};
  const std::pair<std::vector<std::string>, int> cases[] = {{{}, 200},
                                                            {{"Host: localhost:" + port}, 200},
                                                            {{"Origin: https://game.example"}, 403},
                                                            {{"Origin: " + server.Origin()}, 403},
                                                            {{"Host: game.example:" + port}, 403},
                                                            {{"Host: 127.0.0.1"}, 403},
                                                            {{"Host:"}, 403},  // none at all
                                                            {upgrade, 403}};
  for (const auto& [headers, status] : cases) {
    const Http answer({.address = server.Origin() + "/socket.io/", .headers = headers});
    const Http country({.address = server.Origin() + "/apix/country", .headers = headers});
    Network::Step();
    EXPECT_EQ(country.Status(), status) << (headers.empty() ? "" : headers.back());
    // Compared only where a refusal is due, as /socket.io/ need not answer a plain request with
    // 200. The cases with 403 have at least one header, so back() is valid.
    if (status == 403) EXPECT_EQ(answer.Status(), 403) << headers.back();
  }
}

TEST_F(Cloud, WithoutFreeFileHandlesTheServerRests) {
  const sockaddr_in place{.sin_family = AF_INET,
                          .sin_port = htons(uint16_t(IntOf(Split(server.Origin(), ':').back()))),
                          .sin_addr = {htonl(INADDR_LOOPBACK)}};
  // Made before the handles run out, because afterwards no socket could be opened to connect with.
  const int client = socket(AF_INET, SOCK_STREAM, 0);
  rlimit usual{};
  getrlimit(RLIMIT_NOFILE, &usual);
  const rlimit few{256, usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &few);
  std::vector<int> taken;
  // Copies the handle until dup fails, which leaves none for the server, as it runs in this same
  // process. The kernel still completes the connection, but the server cannot accept it.
  for (int one; (one = dup(client)) >= 0;) taken.push_back(one);
  EXPECT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
  const clock_t before = clock();
  usleep(500'000);
  // clock() counts the processor time of the whole process, not the time that passes. A loop that
  // retried accept without a rest would burn up to 0.5 s during the sleep; less than 0.04 s is
  // allowed.
  EXPECT_LT(clock() - before, CLOCKS_PER_SEC / 25);
  for (int one : taken) close(one);
  setrlimit(RLIMIT_NOFILE, &usual);
  EXPECT_EQ(Post(login, {{"device_id", "later"}, {"user_id", "0"}})["status"].Text(), "0");
  close(client);
}

// What the map does every few seconds.
static void AskAgain() {
  // Sends the same subjects again, so an answer lost in a kill is asked for once more, and it is
  // up to the server not to give twice.
  for (const Errand& open : Errands::Open<APIUserClaimGift>()) Errands::Send<APIUserClaimGift>(open.subject);
}

TEST(CloudAtRisk, GameAndServerAreKilledAHundredTimes) {
  const std::string folder = FreshFolder(), file = folder + "/server.db";
  const EmailData gem{.email_type = EMAIL_TYPE::GIFT, .gift = R"([{"type":15,"quantity":1}])"};
  constexpr int gems = 2000;
  // Lies in memory shared by the processes, as a fork would otherwise give each its own copy. The
  // mapping starts as zeros, and a port of 0 is what the game waits on until the server is up.
  struct Shared {
    std::atomic<int> port, confirmed;  // wins
  };
  auto& shared = *static_cast<Shared*>(
      mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  auto openGame = [&](const std::string& origin) -> APIServerManager& {
    Settings::Get().standIn = origin + "/apix/";
    Preferences::Open(folder + "/save.db");
    APIServerManager& manager = StartManager();
    manager.DoLogin();
    return manager;
  };
  // Returns in the parent alone. The child stays in one of the two endless loops until it is
  // killed, so it never runs the checks below.
  auto start = [&](int which) {
    if (const pid_t child = fork()) return child;
    alarm(100);  // should the test itself be killed
    if (which == 0) {
      GameServer server({.file = file});
      server.Do([&](ServerState& state) {
        // A server that starts again finds the mails and sends no second batch, which would spoil
        // the sum at the end.
        if (state.sql.Row("SELECT 1 FROM mails").IsNull())
          for (int i = 0; i < gems; ++i)
            Mail::Send(state, Accounts::firstRealId, {.title = "A gem", .gift = Json::Parse(gem.gift)});
      });
      shared.port = IntOf(Split(server.Origin(), ':').back());
      for (;;) pause();
    }
    while (!shared.port) usleep(1000);
    for (openGame("");; Pass(1)) {
      // Read again at each turn, as a restarted server publishes its port anew.
      Settings::Get().standIn = Cat("http://127.0.0.1:", shared.port.load(), "/apix/");
      const int wins = DataManager::m_DataCurrency.GetInt("wins") + 1;
      {
        // Both values are saved or neither is. The scope ends before confirmed is raised, so a win
        // is announced only once it has been saved. A kill in between leaves the save one ahead,
        // which is why the check at the end allows more.
        SaveTransaction together;
        DataManager::m_DataCurrency.SetInt("wins", wins);
        DataManager::GetDataWorld(1).SetInt(Cat("won", wins % 50), wins);
      }
      shared.confirmed = wins;
      AskAgain();
      EmailData mail = gem;
      // The nth win claims the mail with the id n, so the claims move on through the mails.
      mail.id = wins;
      MailClaim::Send(mail);
    }
  };
  // SIGKILL gives the child no chance to tidy up. Waiting for its end makes sure that the old
  // process has let go of the files before a new one opens them.
  auto end = [](pid_t child) { kill(child, SIGKILL), waitpid(child, nullptr, 0); };
  pid_t running[] = {start(0), start(1)};
  for (int round = 0; round < 100; ++round) {
    // The goal lies 0 to 11 wins ahead, and the victim is 0 for the server or 1 for the game. The
    // wait ends after 10,000 times 0.5 ms, about 5 s, should no win come. The extra 0 to 8 ms let
    // the kill fall at varying points of a turn.
    const int goal = shared.confirmed + Random::Range(0, 12), which = Random::Range(0, 2);
    for (int waited = 0; shared.confirmed < goal && waited < 10'000; ++waited) usleep(500);
    usleep(unsigned(Random::Range(0, 8000)));
    end(running[which]);
    running[which] = start(which);
  }
  for (pid_t child : running) end(child);

  // Opened in this process only after both children are dead, so nobody else uses the two
  // databases.
  GameServer server({.file = file});
  const APIServerManager& manager = openGame(server.Origin());
  Pass(1);
  // Settles the claims that the last kill left open, before the sums are compared.
  AskAgain();
  Pass(5);
  server.Do([&](ServerState& state) {
    // A claimed mail is gone from the table. With 1700 left, 300 were claimed and the player must
    // have exactly 300 gems: fewer means a lost gift, more one that was paid twice. The check for
    // over 100 claims keeps an idle run from passing.
    const int left = state.sql.Row("SELECT count(*) n FROM mails WHERE title = 'A gem'")["n"].Int();
    EXPECT_LT(left, gems - 100);
    EXPECT_EQ(DataManager::m_DataCurrency.Gems, gems - left) << "each is the player's, once";
  });
  EXPECT_TRUE(manager.IsSaveOnServer());
  EXPECT_GT(shared.confirmed, 100);
  EXPECT_GE(DataManager::m_DataCurrency.GetInt("wins"), shared.confirmed);
  EXPECT_EQ(SaveDifference(server), "");
  Stage::Clear();
  Preferences::Close();
  Files::Remove(folder);
}
