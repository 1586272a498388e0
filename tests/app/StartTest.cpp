/*
 * Runs the start of the game from the "DownloadData" scene in simulated time and checks which
 * scene it leads to. The fixture gives each test its own data folder and a local folder as content
 * source; a test then sets preferences, unlocked levels and the network switch, and only
 * afterwards shows the scene. Pass drives network, scenes and stage step by step, and Begin
 * returns the scene reached after eight simulated seconds. Network switch, stage and folder are
 * shared state, so the destructor resets them. Some tests call the version file, the language
 * event or the address check directly, without going through the scene.
 */
#include <gtest/gtest.h>

#include "engine/app/Lookup.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/app/CheckNewVersion.h"
#include "game/app/DataController.h"
#include "game/app/EasyDownloaderExample.h"
#include "game/app/NoInternet.h"
#include "game/app/VersionFile.h"
#include "game/app/Zestoria.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ComingSoon.h"
#include "tests/Server.h"

namespace {
struct Listener : Component {
  std::string heard;
  // Notes each payload in order, so that one string shows both what was sent and how often.
  void Hear(const Payload& english) { heard += english.As<bool>() ? "English " : "other "; }
};
COMPONENT(Listener, Component);

struct StartTest : testing::Test {
  // The process id keeps test processes that run side by side out of each other's files.
  std::string folder = Cat(testing::TempDir(), "start", getpid());

  // The folder is emptied and put in use before Zestoria is constructed, so that nothing left on
  // disk by an earlier run with the same id is found.
  StartTest() {
    Files::Remove(folder);
    Files::UseFolder(folder + "/data");
    Settings::Get().content = folder + "/content";
    Zestoria();
  }
  ~StartTest() override {
    Network::SwitchOn(true);
    Stage::Clear();
    Files::Remove(folder);
  }
  // Advances the game by simulated seconds in steps of 0.05, so Pass(8) is about 160 frames.
  // Unpacking goes on in real time, hence the real sleep before each step: otherwise the simulated
  // seconds could run out before the files are there.
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) {
      while (Unpacking::IsAnyRunning()) usleep(1000);
      Network::Step();
      Scenes::Step();
      Stage::Frame(0.05);
    }
  }
  static std::string Begin() {
    Scenes::ShowNow("DownloadData");
    Pass(8);
    return Scenes::Current();
  }
};
}  // namespace

TEST_F(StartTest, ANewPlayerBeginsInTheFirstLevelWithoutAConnection) {
  Network::SwitchOn(false);
  EXPECT_EQ(Begin(), "Gameplay");
  EXPECT_EQ(GameSetting::Num_Levels, 1);
  EXPECT_EQ(GameData::OnGetLevel(1), 1);
}

TEST_F(StartTest, WhoHasWonALevelIsOnTheMapAlsoWhenTheSaveLacksTheTutorial) {
  GameData::OnSetLevelUnlock(1, 45);
  EXPECT_EQ(Begin(), "Map1");
  EXPECT_EQ(GameData::OnGetLevel(1), 45);
  EXPECT_EQ(GameSetting::IDRestaurant, 3);
}

// The stored world 3 is overruled, and the player lands on Map1 instead of being stuck on the way.
TEST_F(StartTest, AWorldWithoutAMapLeadsToOneThatHasIt) {
  GameData::OnSetLevelUnlock(1, 90);
  Preferences::SetInt("WorldMap", 3);
  EXPECT_EQ(Begin(), "Map1");
}

TEST_F(StartTest, WithoutAConnectionTheWayToWorld2CanBeLeft) {
  GameData::OnSetLevelUnlock(1, 90);
  GameData::OnSetLevelUnlock(2, 5);
  Preferences::SetInt("WorldMap", 2);
  Network::SwitchOn(false);
  // World 2 can't be entered offline, so the start halts with the popup. Closing it leads back to
  // Map1, and the progress of world 2 has to survive that detour.
  EXPECT_EQ(Begin(), "DownloadData");
  ASSERT_TRUE(UINoInternetHandle::Instance);
  UINoInternetHandle::Instance->OnClickCloseButton();
  Pass(5);
  EXPECT_EQ(Scenes::Current(), "Map1");
  EXPECT_EQ(GameData::OnGetLevel(2), 5);
}

TEST_F(StartTest, TheVersionFileSaysWhatIsCurrentAndWhatIsOn) {
  Preferences::SetText("QK_BundleRes5_133", "3");
  // Covers four kinds of entry: a version that is given, one that is missing, a number with a
  // fraction, and a text that is no number. The "?" ends as 2 in ModeExtra, and the missing switch
  // OpenLoginFb as 0.
  VersionFile::Apply({{"bundleres6", "8"}, {"TimeDelayCus", "0.5"}, {"OpenPiggy", "1"}, {"modeExtra", "?"}});
  EXPECT_EQ(GameSetting::versionBundleRes5, "3");  // what is installed, since the file lacks it
  EXPECT_EQ(GameSetting::versionBundleRes6, "8");
  EXPECT_FLOAT_EQ(GameSetting::_timeDelayInitCus, 0.5f);
  EXPECT_EQ(GameSetting::OpenPiggy, 1);
  EXPECT_EQ(GameSetting::OpenLoginFb, 0);
  EXPECT_EQ(Preferences::Int("ModeExtra"), 2);
}

TEST_F(StartTest, TheLanguageEventTellsWhetherItIsEnglish) {
  auto& listener = Object::Create("Listener").Add<Listener>();
  EventDispatcher::instance.AddListener(EventName::ChangeLanguage, {&listener, &Listener::Hear});
  auto& start = Object::Create("Start").Add<EasyDownloaderExample>();
  // Index 0 means English whatever name comes with it; only from index 1 on is the name stored.
  start.SetLanguage(0, "French");
  EXPECT_EQ(Preferences::Text("SetCurrentLanguage"), "English");
  start.SetLanguage(1, "French");
  EXPECT_EQ(Preferences::Text("SetCurrentLanguage"), "French");
  EXPECT_EQ(listener.heard, "English other ");
}

TEST_F(StartTest, WhoWantsToPlayDoesNotWaitForASilentHost) {
  Server host([](const std::string&) { return ""; });
  Settings::Get().content = host.address;
  GameData::OnSetLevelUnlock(1, 5);
  Scenes::ShowNow("DownloadData");
  Pass(4);
  EXPECT_EQ(Scenes::Current(), "DownloadData");
  // Four seconds alone don't leave the loading scene. Hurry is called while the scene is still up,
  // and the map has to follow within eight more.
  EasyDownloaderExample::Instance->Hurry();
  Pass(8);
  EXPECT_EQ(Scenes::Current(), "Map1");
}

TEST_F(StartTest, AnUpdateThatWasPutOffIsOfferedAgainInTheNextRun) {
  Preferences::SetText("isUpdateAvailable", "ok");
  Scenes::ShowNow("DownloadData");
  // There is no Pass before this check: the mark has to be gone as soon as ShowNow returns.
  EXPECT_FALSE(Preferences::Has("isUpdateAvailable"));
}

TEST_F(StartTest, ChangesThatTheLastRunDidNotSendAreFoundAtOnce) {
  Preferences::SetInt("UNSENT_CHANGES", 1);
  // A second Zestoria is made because the fixture constructed its own before the preference was
  // set.
  Zestoria().start();
  EXPECT_EQ(DataLoginUtils::SyncAllDatas, 1);
}

TEST_F(StartTest, ACompulsoryUpdateStaysWithoutAConnection) {
  // The demand to update comes from a file on disk, since the network is off. The level unlocked
  // below would otherwise lead to the map.
  Files::Write(Files::Data() + "/Database/Version.json",
               R"({"Version":"9.0.0","State":"ON","ForceUpdate":"YES"})");
  Preferences::SetText("VersionDB" + Device::version, "1");
  Preferences::SetText("CurrentVersion", Device::version);
  GameData::OnSetLevelUnlock(1, 5);
  Network::SwitchOn(false);
  EXPECT_EQ(Begin(), "DownloadData");
  // Offline, the update button brings up the connection popup. Its OK may dismiss that popup only:
  // the loading scene and the CheckNewVersion object have to remain, or the player would get round
  // the compulsory update.
  DataController::Instance->ObjUpdate->OnClick();
  UINoInternetHandle::Instance->object().Find("BG/OK")->Need<Button>().onClick.Invoke();
  Pass(5);
  EXPECT_EQ(Scenes::Current(), "DownloadData");
  EXPECT_FALSE(UINoInternetHandle::Instance);
  EXPECT_TRUE(Lookup::Find("CheckNewVersion"));
}

// The parameters are the stored record, the scene expected, and the value expected in CurentKey2.
struct WaitingRecord : StartTest, testing::WithParamInterface<std::tuple<const char*, const char*, int>> {};

TEST_P(WaitingRecord, LeadsToItsWorldAndAlwaysStartsTheGame) {
  const auto [record, scene, gate] = GetParam();
  // Puts back the default content source in place of the fixture's folder.
  Settings::Get().content = Settings().content;
  GameData::OnSetLevelUnlock(1, 5);
  Preferences::SetText("SYNC_DATA_CLOUD", record);
  Scenes::ShowNow("DownloadData");
  Pass(0.1);
  DataController::Instance->UpdateUISync();
  // Stops at the first change of scene, with 30 simulated seconds as the limit, so a start that
  // hangs fails instead of looping on.
  for (int seconds = 0; seconds < 30 && Scenes::Current() == "DownloadData"; ++seconds) Pass(1);
  EXPECT_EQ(Scenes::Current(), scene);
  EXPECT_EQ(Preferences::Int("CurentKey2"), gate);
}

// The player's own save is at level 5, so Map2 can only come from the record. 210 and 211 lie on
// both sides of the step at which CurentKey2 goes from 0 to 120. The last text is no JSON, and the
// game still starts, on Map1.
INSTANTIATE_TEST_SUITE_P(, WaitingRecord,
                         testing::Values(std::tuple{R"({"MAX_LEVEL":"90-1"})", "Map1", 0},
                                         std::tuple{R"({"MAX_LEVEL":"210-1"})", "Map2", 0},
                                         std::tuple{R"({"MAX_LEVEL":"211-1"})", "Map2", 120},
                                         std::tuple{"no record", "Map1", 0}));

TEST_F(StartTest, OnlyAWholeAddressSignsTheGuestBook) {
  // Spaces around the address are forgiven, spaces within are not. A last part of five letters
  // ("store") passes, one of six ("museum") doesn't.
  for (const char* good : {"ana.b@example.de", " a-b@mail.example.store "})
    EXPECT_TRUE(UIComingSoonHandle::IsAddress(good)) << good;
  for (const char* bad : {"", "ana@example", "ana@example.museum", "a b@example.de"})
    EXPECT_FALSE(UIComingSoonHandle::IsAddress(bad)) << bad;
}
