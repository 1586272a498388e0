/*
 * Tries out the store, adverts, friends, the log of what is sent, links and settings, with all
 * files in a folder of the test's own. The services answer in a later frame: their callbacks
 * append to one text, and AfterFrames runs three frames and hands that text over. DeviceCard's
 * show and answers play the person at the device, and Network::SwitchOn takes the connection away
 * or gives it back. Settings are tested by writing their file before they are read.
 */
#include "engine/device/Device.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Advert.h"
#include "engine/device/DeviceCard.h"
#include "engine/device/Reports.h"
#include "engine/device/Settings.h"
#include "engine/device/SocialNetwork.h"
#include "engine/device/Store.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"

class DeviceTest : public testing::Test {
 protected:
  std::string folder = Cat(testing::TempDir(), "device", int(getpid()));
  std::string told;  // what the services answered, in order

  DeviceTest() { Files::UseFolder(folder); }
  ~DeviceTest() override { Files::Remove(folder); }

  std::string AfterFrames() {
    for (int i = 0; i < 3; ++i) Stage::Frame(1 / 60.0);
    // Takes the text and leaves it empty, so the next check sees just what came since.
    return std::exchange(told, {});
  }
};

TEST_F(DeviceTest, TheStoreAsksOnceAndTellsWhatBecameOfIt) {
  auto open = [&] {
    Store::Open({{"gems", 1.99}, {"kit", 14.99}},
                {.opened = [&](bool good) { told += good ? "open " : "shut "; },
                 .bought = [&](const Store::Purchase& paid) { told += paid.product.id + " bought "; },
                 .failed = [&](const Store::Product& product,
                               std::string_view why) { told += Cat(product.id, " ", why, " "); }});
  };
  open();
  // The store is not open until its answer has come in a frame; after that it is the unknown
  // product that is refused.
  EXPECT_FALSE(Store::Buy("gems"));
  EXPECT_EQ(AfterFrames(), "open ");
  EXPECT_FALSE(Store::Buy("nothing"));

  std::vector<DeviceCard> cards;
  // Holds the cards back unanswered. The lambda refers to the local list of cards, so show is
  // reset before the test ends.
  DeviceCard::show = [&](DeviceCard card) { cards.push_back(std::move(card)); };
  EXPECT_TRUE(Store::Buy("kit"));
  EXPECT_TRUE(Store::Buy("kit"));  // a second tap while it asks
  ASSERT_EQ(cards.size(), 1u);
  EXPECT_NE(cards[0].text.find("14.99 USD"), std::string::npos);
  EXPECT_EQ(AfterFrames(), "");
  // Answer 0 pays; answer 1, given further down, cancels.
  cards[0].answer(0);
  EXPECT_EQ(AfterFrames(), "kit bought ");

  DeviceCard::show = nullptr;
  DeviceCard::answers = {1};
  Store::Buy("gems");
  EXPECT_EQ(AfterFrames(), "gems UserCancelled ");
  Network::SwitchOn(false);
  Store::Buy("gems");
  EXPECT_EQ(AfterFrames(), "gems NetworkUnavailable ");
  open();
  EXPECT_EQ(AfterFrames(), "shut ");
  EXPECT_FALSE(Store::IsOpen());
}

TEST_F(DeviceTest, AnAdvertRewardsWhoStaysAndMustBeLoadedEachTime) {
  auto advert = std::make_unique<Advert>(Advert::Kind::Rewarded, "slot 1");
  advert->loaded = [&](bool good) { told += good ? "loaded " : "none "; };
  advert->opened = [&] { told += "opened "; };
  advert->closed = [&](bool rewarded) { told += rewarded ? "rewarded " : "left "; };
  EXPECT_FALSE(advert->Show());
  advert->Load();
  EXPECT_EQ(AfterFrames(), "loaded ");
  EXPECT_TRUE(advert->Show());
  EXPECT_FALSE(advert->Show());
  EXPECT_EQ(AfterFrames(), "opened rewarded ");

  advert->Load();
  AfterFrames();
  // Answer 0 leaves before the reward; with no answer given, as above, the reward is earned.
  DeviceCard::answers = {0};
  advert->Show();
  EXPECT_EQ(AfterFrames(), "opened left ");

  Network::SwitchOn(false);
  advert->Load();
  EXPECT_EQ(AfterFrames(), "none ");
  Network::SwitchOn(true);
  advert->Load();
  AfterFrames();
  advert->Show();
  // Gone right after Show: none of its callbacks may run any more.
  advert.reset();
  EXPECT_EQ(AfterFrames(), "");
}

TEST_F(DeviceTest, FriendsSendWhatTheyAreAskedForAndSomeAskBack) {
  auto tell = [&](std::string_view error, const Json& result) { told += Cat(error, result.Print()); };
  SocialNetwork::Get("me/friends", tell);
  EXPECT_EQ(AfterFrames(), "not logged innull");
  SocialNetwork::LogIn({"user_friends"}, nullptr);
  AfterFrames();
  EXPECT_TRUE(SocialNetwork::IsLoggedIn());
  SocialNetwork::Ask("Ask for Lives!", "Zestoria", {"1001", "1004", "unknown"}, R"({"type":"ask_lives"})",
                     tell);
  EXPECT_EQ(AfterFrames(), R"({"to":"1001,1004"})");

  Json waiting;
  SocialNetwork::Get("/me/apprequests?limit=20", [&](std::string_view, const Json& all) { waiting = all; });
  AfterFrames();
  // Two friends were asked and three requests wait: the lives from 1001 come first, and the last
  // is a wish of 1004's own.
  ASSERT_EQ(waiting["data"].Size(), 3u);
  EXPECT_EQ(waiting["data"][0]["from"]["id"].Text(), "1001");
  EXPECT_EQ(waiting["data"][0]["data"].Text(), R"({"type":"send_lives","userId":"1001"})");
  EXPECT_EQ(waiting["data"][2]["data"].Text(), R"({"type":"ask_lives","userId":"1004"})");
  Network::SwitchOn(false);
  // Without a connection nothing is deleted, so the same id can be deleted afterwards, which
  // leaves two of the three.
  SocialNetwork::Delete("/" + waiting["data"][0]["id"].Text(), tell);
  EXPECT_EQ(AfterFrames(), "no connectionnull");
  Network::SwitchOn(true);
  SocialNetwork::Delete("/" + waiting["data"][0]["id"].Text(), tell);
  EXPECT_EQ(AfterFrames(), R"({"success":true})");
  SocialNetwork::Get("me/apprequests", [&](std::string_view, const Json& all) { waiting = all; });
  AfterFrames();
  EXPECT_EQ(waiting["data"].Size(), 2u);
}

TEST_F(DeviceTest, WhatIsSentStandsInALogThatDoesNotGrowForever) {
  Analytics::Event("level_start", Json::Object({{"level", 3}}));
  std::string line = Files::Read(SentLog::Path()).value_or("");
  EXPECT_NE(line.find(R"("to":"analytics","what":"level_start","with":{"level":3}})"), std::string::npos)
      << line;
  // 3000 events of 1000 letters are over 3 MB, so the log has to start anew more than once on the
  // way, and just one older file may stay beside it.
  for (int i = 0; i < 3000; ++i) Attribution::Event(std::string(1000, 'x'));
  EXPECT_LT(Files::Size(SentLog::Path()), 1'100'000);
  EXPECT_EQ(Files::List(folder).size(), 3u);  // the log, the one before, config
}

TEST_F(DeviceTest, OnlyPagesAndMailsAreOpened) {
  EXPECT_TRUE(Device::OpenUrl("https://zestoria.example/privacy"));
  EXPECT_TRUE(Device::OpenUrl("mailto:support@zestoria.example?subject=Hello"));
  for (const char* address : {"file:///etc/passwd", "/bin/sh", "javascript:alert(1)", ""}) {
    ExpectError("will not open");
    EXPECT_FALSE(Device::OpenUrl(address));
  }
}

TEST_F(DeviceTest, SettingsWithoutASoundValueKeepTheirDefault) {
  // The key "mine" is no setting and the height is no number. Neither may spoil the width or the
  // content.
  Files::Write(
      Files::Config() + "/settings.json",
      R"({"width": 900, "mine": [1, 2], "content": "https://content.example/zt", "height": "tall"})");
  const Settings& settings = Settings::Get();
  EXPECT_EQ(settings.width, 900);
  EXPECT_EQ(settings.height, 750);
  EXPECT_EQ(settings.content, "https://content.example/zt");
}

TEST_F(DeviceTest, UnreadableSettingsAreNotUsed) {
  const std::string file = Files::Config() + "/settings.json";
  // Cut off within a string. The width stands before the cut, yet nothing of the file is used.
  Files::Write(file, R"({"width": 900, "server": "https://)");
  ExpectError(file);
  EXPECT_EQ(Settings::Get().width, 1334);
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

TEST_F(DeviceTest, SettingsThatNeverEndDoNotHoldUpTheStart) {
  const std::string file = Files::Config() + "/settings.json";
  // Opening a pipe for reading waits for a writer, and /dev/zero has no end, so either would hang
  // a plain read. std::function gives the two lambdas one type to loop over.
  for (const auto& make : {std::function([&] { return mkfifo(file.c_str(), 0600); }),
                           std::function([&] { return symlink("/dev/zero", file.c_str()); })}) {
    ASSERT_EQ(make(), 0);
    ExpectError("cannot read " + file);
    EXPECT_FALSE(Files::Read(file));
    // mkfifo and symlink fail when the path exists, so it is cleared for the next round.
    Files::Remove(file);
  }
  EXPECT_EQ(OpenExpectedErrors(), 0);
}

TEST_F(DeviceTest, AWindowThatNoScreenCanHaveGetsTheUsualSize) {
  Files::Write(Files::Config() + "/settings.json",
               R"({"width": 2000000000, "height": 700, "socialId": "7"})");
  const Settings& settings = Settings::Get();
  // One impossible side drops both: 700 would do alone but gives way to 750. The other setting is
  // kept.
  EXPECT_EQ(std::pair(settings.width, settings.height), std::pair(1334, 750));
  EXPECT_EQ(settings.socialId, "7");
}
