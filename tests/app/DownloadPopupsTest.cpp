// The popups that fetch bundles, against a content folder that the test fills.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "game/app/ListUrl.h"
#include "game/app/NoInternet.h"
#include "game/app/download/DownloadBundleMap.h"
#include "game/app/download/DownloadBundleRestaurant.h"
#include "game/core/GameSetting.h"
#include "game/services/SkeletonIRVExample.h"
#include "game/ui/popups/UIController.h"

namespace {
// Each test gets a folder named after the process, with data for what is installed and content for
// what is on offer. Since content is a path and not a web address, the tests need no server.
struct DownloadPopups : testing::Test {
  std::string folder = Cat(testing::TempDir(), "popups", getpid());

  DownloadPopups() {
    Files::UseFolder(folder + "/data");
    Settings::Get().content = folder + "/content";
    Sprites::Open(Files::Asset("art"));
    Scenes::ShowNow("Popups");
    Object::Create("Connection").Add<SkeletonIRVExample>();
    Pass(1);
    GameSetting::versionBundleRes6 = GameSetting::versionBundleMap2 = "1";
  }
  ~DownloadPopups() override {
    Stage::Clear();
    Files::Remove(folder);
  }

  // An archive with one template.
  void Offer(const char* address, const char* bundle, const char* object) {
    // Clears what was packed before, so that the archive holds this bundle alone.
    Files::Remove(folder + "/new");
    Files::Write(Cat(folder, "/new/", bundle, "/templates/Egg2.xml"), Cat("<Object name=\"", object, "\"/>"));
    Files::Write(Settings::Get().content + address, "");
    PackFolder(folder + "/new", Settings::Get().content + address);
  }
  // The reference is good only while the popup lives; after a successful download Instance is
  // null.
  static DownloadBundleRestaurant& Fetch6() {
    UIController::Instance->InitDownloadBundleRest();
    DownloadBundleRestaurant::Instance->StartDownloadRes(6);
    return *DownloadBundleRestaurant::Instance;
  }
  // Plays time in frames of 0.05 seconds, so Pass(1) is about twenty of them. Unpacking runs in
  // real time, hence the wait before each frame: otherwise simulated seconds would run out before
  // it is done.
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) {
      while (Unpacking::IsAnyRunning()) usleep(1000);
      Network::Step();
      Stage::Frame(0.05);
    }
  }
};
}  // namespace

TEST_F(DownloadPopups, ABrokenArchiveInstallsNothingAndOnlyThePlayerTriesAgain) {
  Files::Write(Settings::Get().content + ListUrl::UrlBundleRes6, "no archive");
  // Announced beforehand, since an unexpected logged error fails a test.
  ExpectError("res6.zip");
  DownloadBundleRestaurant& popup = Fetch6();
  Pass(1);
  // From here on a good archive is there. That fifteen seconds change nothing shows that the popup
  // does not try again by itself.
  Offer(ListUrl::UrlBundleRes6, "res6", "Fried");
  Pass(15);
  EXPECT_TRUE(popup.ConnectError->IsShown());
  EXPECT_FALSE(GameSetting::HasBundleRes(6) || Files::Exists(Files::Data() + "/res6"));
  EXPECT_FALSE(DownloadHandle::CheckStateDownload());

  popup.Reload();
  Pass(1);
  EXPECT_TRUE(GameSetting::HasBundleRes(6) && DownloadHandle::CheckStateDownload());
  EXPECT_FALSE(DownloadBundleRestaurant::Instance);
}

TEST_F(DownloadPopups, ALostConnectionEndsTheRequest) {
  Offer(ListUrl::UrlBundleRes6, "res6", "Fried");
  DownloadBundleRestaurant& popup = Fetch6();
  // Comes before any frame has passed, so the request is still open although a good archive waits
  // for it.
  popup.CheckDisconnect();
  Pass(1);
  EXPECT_TRUE(popup.ConnectError->IsShown());
  EXPECT_FALSE(GameSetting::HasBundleRes(6));
  popup.CloseDownload();
  EXPECT_TRUE(DownloadHandle::CheckStateDownload());
}

TEST_F(DownloadPopups, ANewVersionTakesThePlaceOfTheOneThatIsOpen) {
  // The version is also the name of the template's object, so the name of the created one tells
  // which archive is in use. In the second round "Fried" is installed while "Poached" is wanted,
  // so HasBundleRes must say no.
  for (const char* version : {"Fried", "Poached"}) {
    Offer(ListUrl::UrlBundleRes6, "res6", version);
    GameSetting::versionBundleRes6 = version;
    EXPECT_FALSE(GameSetting::HasBundleRes(6));
    Fetch6();
    Pass(1);
    GameSetting::CheckLoadBundleRes(6);
    EXPECT_EQ(Templates::Create("Egg2").Name(), Cat(version, "(Clone)"));
  }
}

TEST_F(DownloadPopups, ARestaurantWhoseFolderIsMissingIsFetchedAgain) {
  Offer(ListUrl::UrlBundleRes6, "res6", "Fried");
  Fetch6();
  Pass(1);
  // The noted version stays behind, so HasBundleRes has to look for the folder too.
  Files::Remove(Files::Data() + "/res6");  // only the save was taken to another computer
  EXPECT_FALSE(GameSetting::HasBundleRes(6));
  Fetch6();
  Pass(1);
  EXPECT_TRUE(GameSetting::HasBundleRes(6));
}

TEST_F(DownloadPopups, NobodyWaitsForTheMapOnceItsDownloadHasEnded) {
  UIController& popups = *UIController::Instance;
  popups.InitDownloadBundle();
  // No map has been offered yet, so this download fails and brings up the popup about the
  // connection.
  DownloadBundleMap::Instance->StartDownloadMap3("SyncData");
  Pass(1);
  ASSERT_TRUE(UINoInternetHandle::Instance);
  UINoInternetHandle::Instance->OnClickCloseButton();  // tries again, in vain
  // The flag is up while the new try runs and must come down when that fails as well, or whoever
  // waits for the map would wait on.
  EXPECT_TRUE(popups.isLoadMapDone);
  Pass(1);
  EXPECT_FALSE(popups.isLoadMapDone);

  Offer(ListUrl::UrlBundleMap2, "map2", "Map");
  UINoInternetHandle::Instance->OnClickCloseButton();
  Pass(1);
  EXPECT_TRUE(GameSetting::HasMap2());
  EXPECT_FALSE(popups.isLoadMapDone || DownloadBundleMap::Instance);
}
