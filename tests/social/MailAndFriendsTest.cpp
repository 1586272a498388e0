/*
 * Checks what the gift in a mail gives, how a mail is claimed from a server, and how friends'
 * requests are read. The gift tests build a MailGift straight from JSON text, grant it and look at
 * the saved worlds and keys. The mailbox test runs a GameServer in memory, logs in, fetches the
 * mails and claims one through the window, with frames between the steps so that the answers can
 * arrive. World progress and keys are global and carry over from one step to the next, so the
 * steps within a test cannot be reordered.
 */
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/device/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/net/APIServerManager.h"
#include "game/social/friends/AppRequests.h"
#include "game/social/mail/MailGift.h"
#include "game/social/mail/MailManage.h"
#include "game/ui/popups/UIController.h"
#include "server/GameServer.h"

namespace {
MailGift GiftOf(int type, std::string gift) {
  return MailGift({.email_type = EMAIL_TYPE(type), .gift = std::move(gift)});
}
}  // namespace

TEST(MailGift, HoldsOnlyWhatAMailCanGive) {
  for (int kind = -1; kind < 30; ++kind) {
    // The loop runs past both ends, from -1 to 29, so that unknown kinds are shown to give nothing
    // too.
    const bool gives = (kind >= 0 && kind <= 17 && kind != 2 && kind != 12) || kind == 26;
    EXPECT_EQ(GiftOf(1, Cat(R"([{"quantity":1,"map_id":2,"type":)", kind, "}]")).IsEmpty(), !gives) << kind;
  }
  // Besides broken text there are a negative quantity, type 14 without a map_id, type 16 for a
  // third map, and a list wrapped in "reward", where a mail of type 1 has the bare list.
  for (const char* gift :
       {"", "[", "{}", R"([{"type":15,"quantity":-5}])", R"([{"type":14,"quantity":5}])",
        R"([{"type":16,"quantity":5,"map_id":3}])", R"({"reward":[{"type":15,"quantity":5}]})"})
    EXPECT_TRUE(GiftOf(1, gift).IsEmpty()) << gift;
  // The place in "map" is the number of the world. The first entry is locked and the second has no
  // level; the third has both but stands for a third world, which gives nothing.
  EXPECT_TRUE(GiftOf(3, R"({"map":[{"unlock":0,"level":5},{"unlock":1,"level":0},{"unlock":1,"level":5}]})")
                  .IsEmpty());
}

TEST(MailGift, SetsProgressAndKeysWhereAGiftAddsThem) {
  GameSetting::IDWorldMap = 1;
  // The gate is the next level that ends in 1, or the level itself if it does, and at most 130: 35
  // gives 41, 31 stays 31, and 125 would give 131 but stops at 130.
  for (const auto& [level, gate] : {std::pair{30, 31}, {31, 31}, {35, 41}, {125, 130}, {999, 130}}) {
    GiftOf(4, Cat(R"({"map":[{},{"unlock":1,"level":)", level, "}]}")).Grant();
    EXPECT_EQ(DataManager::GetWorldmapLevels(2), std::min(level, 130));
    EXPECT_EQ(DataManager::GetDataWorld(2).KeyUnlock, gate);
    EXPECT_EQ(Preferences::Has("KeyDone2_30"), level > 30);
  }
  // The keys on the way are taken, also after another device has got the save.
  Preferences::Delete("KeyDone2_30");
  // With the stored mark deleted, the answer has to come from the progress that was saved, which
  // stands at 130: past 30, but not past 130 itself.
  EXPECT_TRUE(GameSetting::CheckKeyDone(2, 30) && !GameSetting::CheckKeyDone(2, 130));
  // A level this far out is dropped altogether, while 999 above was cut down to 130.
  EXPECT_TRUE(GiftOf(4, R"({"map":[{"unlock":1,"level":2000000000}]})").progress.empty());
  EXPECT_TRUE(GiftOf(1, R"([{"quantity":40},{"type":15,"quantity":2147483647}])").IsEmpty());
  const std::string keys = R"([{"type":16,"quantity":4,"map_id":1}])";
  DataManager::SetWorldMapKeys(1, 10);
  GiftOf(1, keys).Grant();
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 14);
  // Type 1 adds, so 10 + 4 = 14, while type 3 sets, so the same four keys leave 4.
  GiftOf(3, Cat(R"({"map":[{}],"reward":)", keys, "}")).Grant();
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 4);
}

TEST(Mailbox, AGiftExpiresByTheServersClock) {
  const DateTime now = DateTime::Of(2026, 6, 1, 8);
  GameServer server{{.file = ":memory:", .clock = [=] { return now; }}};
  Settings::Get().standIn = server.Origin() + "/apix/";
  Network::lockstep = true;
  // Forty days ahead, so that the mail, good for thirty, would be long over by the device's clock.
  Clock::SetUtc(now.AddDays(40));  // the device's
  auto pass = [] {
    for (int frame = 0; frame < 10; ++frame) App::Frame(0.1);
  };
  Sprites::Open(Files::Asset("art"));
  APIServerManager& manager = Templates::Create("Prefabs/Managers").Need<APIServerManager>();
  pass();
  manager.DoLogin();
  pass();
  // The list has to be in GameSetting::datas before RefreshData fills the mailbox.
  manager.SendPostAPI(APIGetListEmail(),
                      [](const APIGetListEmailResult& all) { GameSetting::datas = all.datas; });
  pass();
  Object& canvas = Object::Create("Canvas");
  canvas.Add<Canvas>();
  canvas.Add<UIController>()._parent = canvas;
  auto& mailbox = Templates::Create("Prefabs/UIMailbox", &canvas).Need<MailManage>();
  mailbox.RefreshData();
  mailbox.lstEmailItem.at(0)->Select();  // it came with the account, for thirty days
  EXPECT_EQ(mailbox.mailDetail->txtExpireTime->Shown(), "Expires in 29 days");
  const int gems = GameConstan::GetGem();
  mailbox.mailDetail->ClaimGift();
  pass();
  EXPECT_EQ(GameConstan::GetGem(), gems + 3);
  Stage::Clear();
}

TEST(AppRequests, OneThatCannotBeReadHidesNoOther) {
  // The first three entries cannot be used: one has no data, one is a bare number, and one carries
  // broken JSON in its data, which is itself JSON in a string.
  const Json answer = Json::Parse(R"({"data":[{"id":"i"}, 5, {"id":"b","data":"{"},
      {"id":"r9","from":{"id":"1","name":"Ada"},"data":"{\"type\":\"send_lives\"}"},
      {"id":"a","from":{"id":"2","name":"Bo"},"data":"{\"type\":\"ask_lives\"}"},
      {"id":"r10","from":{"id":"3","name":"Cy"},"data":"{\"type\":\"send_lives\"}"}]})");
  const std::vector<RequetsInfo> lives = InOrder(AppRequests::Read(answer, TypeRequest::SEND));
  ASSERT_EQ(lives.size(), 2);
  // Ada's r9 comes before Cy's r10; sorted as text, "r10" would be first.
  EXPECT_EQ(lives[0].title + lives[1].title, "AdaCy");
  // The key is the id of the request, but the id inside the entry is that of the sender.
  EXPECT_EQ(AppRequests::Read(answer, TypeRequest::ASK).at("a").id, "2");
}
