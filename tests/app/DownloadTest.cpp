/*
 * Follows ArchiveDownload from the request to the installed folder. The fixture packs a good
 * archive and counts the callbacks, Start asks for two contents of which that archive holds only
 * map2, and Pass moves network and stage on through simulated time. The tests spoil the archive,
 * the connection or the reply, then compare files, noted versions and counters.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/draw/Words.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/app/ArchiveDownload.h"
#include "game/services/SkeletonIRVExample.h"
#include "tests/Server.h"

namespace {
struct DownloadTest : testing::Test {
  std::string folder = Cat(testing::TempDir(), "download", getpid());
  std::string archive = folder + "/content/map.zip";
  int installed = 0, offline = 0, failed = 0;
  ArchiveDownload* download;

  DownloadTest() {
    Files::Remove(folder);
    Files::UseFolder(folder + "/data");
    Settings::Get().content = folder + "/content";
    Files::Write(folder + "/new/map2/words.txt", "new");
    Files::MakeFolder(folder + "/content");
    PackFolder(folder + "/new", archive);
    Object& host = Object::Create("Host");
    host.Add<SkeletonIRVExample>();
    download = &host.Add<ArchiveDownload>();
    download->onInstalled = [this] { ++installed; };
    download->onOffline = [this] { ++offline; };
    download->onFailed = [this] { ++failed; };
  }
  ~DownloadTest() override {
    // The switch outlives the test, so one that ends offline would leave the next without a
    // connection.
    Network::SwitchOn(true);
    Stage::Clear();
    Files::Remove(folder);
  }

  // Each content is a folder, the preference that notes its version, and that version. With again
  // the download keeps trying after a failure; without it, it gives up and calls onFailed.
  void Start(bool again = true) {
    download->Start({.address = "map.zip",
                     .file = "map2.zip",
                     .location = "Test",
                     .contents = {{"map2", "BundleMap2_140", "7"}, {"res5", "QK_BundleRes5_133", "3"}},
                     .again = again});
  }
  static void Pass(double seconds) {
    for (double t = 0; t < seconds; t += 0.05) {
      while (Unpacking::IsAnyRunning()) usleep(1000);
      Network::Step();
      Stage::Frame(0.05);
    }
  }
  std::string Content() { return Files::Read(folder + "/data/map2/words.txt").value_or(""); }
};
}  // namespace

TEST_F(DownloadTest, NotesTheVersionsOfWhatTheArchiveBrought) {
  Start();
  Pass(3);
  EXPECT_EQ(installed, 1);
  EXPECT_EQ(Content(), "new");
  EXPECT_EQ(Preferences::Text("BundleMap2_140"), "7");
  // The archive has no res5, so no version may be noted for it, though it was asked for.
  EXPECT_FALSE(Preferences::Has("QK_BundleRes5_133"));
  EXPECT_FALSE(Files::Exists(folder + "/data/map2.zip"));
}

TEST_F(DownloadTest, ABrokenArchiveLeavesTheOldContentAndIsFetchedAgain) {
  Files::Write(folder + "/data/map2/words.txt", "old");
  const std::string good = Files::Read(archive).value_or("");
  // A ZIP archive has its directory at the end, so the first half alone cannot be unpacked.
  Files::Write(archive, good.substr(0, good.size() / 2));
  int errors = 0;  // it may try more than once
  WatchErrors([&](std::string_view error) {
    errors += error.find("cannot unpack") != error.npos;
    return false;
  });
  Start();
  Pass(1.2);
  EXPECT_EQ(Content(), "old");
  EXPECT_FALSE(Preferences::Has("BundleMap2_140"));
  Files::Write(archive, good);
  Pass(10);
  // The watcher refers to the local errors and must be gone before the test returns.
  WatchErrors(nullptr);
  EXPECT_GT(errors, 0);
  EXPECT_EQ(installed, 1);
  EXPECT_EQ(Content(), "new");
}

TEST_F(DownloadTest, WhatIsMissingIsTriedAtGrowingIntervalsOrGivenUp) {
  Files::Remove(archive);
  Start(false);
  Pass(2);
  EXPECT_EQ(failed, 1);
  EXPECT_FALSE(download->IsRunning());
  Start();
  // Twenty seconds of failures do not end a download that may try again; only Cancel does.
  Pass(20);
  EXPECT_TRUE(download->IsRunning());
  download->Cancel();
  EXPECT_FALSE(download->IsRunning());
  EXPECT_EQ(installed, 0);
}

TEST_F(DownloadTest, AnErrorsPageIsNoProgressAndIsTold) {
  // The 9000 bytes of the error page would show up as progress if they were counted as part of the
  // archive.
  Server host([](const std::string&) {
    return "HTTP/1.1 404 Not Found\r\nContent-Length: 9000\r\n\r\n" + std::string(9000, '.');
  });
  Settings::Get().content = host.address;
  float most = 0;
  download->onChanged = [&] { most = std::max(most, download->Progress()); };
  Start();
  // The server answers from its own thread in real time, so each round also sleeps for 5 ms.
  // Without three failures it stops after 400 rounds, which is 20 simulated seconds and at least 2
  // real ones.
  for (int frames = 0; frames < 400 && download->Failures() < 3; ++frames) usleep(5000), Pass(0.05);
  EXPECT_EQ(DownloadText(download), Words::Get("Download/NotNow"));
  EXPECT_EQ(most, 0);
}

TEST_F(DownloadTest, WaitsForAConnection) {
  Network::SwitchOn(false);
  Start();
  Pass(1);
  EXPECT_EQ(offline, 1);
  Network::SwitchOn(true);
  Start();
  Pass(3);
  EXPECT_EQ(installed, 1);
}

TEST_F(DownloadTest, AnArchiveReplacesOnlyWhatWasAskedFor) {
  Files::Write(folder + "/data/save.db", "progress");
  Files::Write(folder + "/data/res5/words.txt", "older");
  // The archive now brings a save.db that is not among the contents asked for, so the player's own
  // must survive.
  Files::Write(folder + "/new/save.db", "nothing");
  PackFolder(folder + "/new", archive);
  Start(false);
  Pass(3);
  EXPECT_EQ(installed, 1);
  EXPECT_EQ(Files::Read(folder + "/data/save.db"), "progress");
  EXPECT_FALSE(Preferences::Has("QK_BundleRes5_133"));

  // With a file where the folder should be, the install must fail and keep the map2 of the first
  // half.
  Files::Remove(folder + "/new/map2");
  Files::Write(folder + "/new/map2", "a file in place of the folder");
  PackFolder(folder + "/new", archive);
  ExpectError("it holds no folder map2");
  Start(false);
  Pass(3);
  EXPECT_EQ(failed, 1);
  EXPECT_EQ(Content(), "new");
}
