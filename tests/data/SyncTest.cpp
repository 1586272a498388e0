/*
 * Checks the exchange of the save with a server: what is noted for it, what a push holds, and what
 * a save that comes from it may change here. Changes leave the mark UNSENT_CHANGES until Accepted
 * is given a ChangeCount that covers them. SaveData works the other way and puts the server's
 * values in place of the player's. Receipts, the day's preferences and the keys of the device or
 * the account are treated apart from this.
 */
#include <gtest/gtest.h>

#include <tuple>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/core/RunState.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"

class SyncTest : public testing::Test {
 protected:
  DataModel& model = DataManager::GetDataModel();
  SyncTest() { RunState::IDWorldMap = 1; }
};

TEST_F(SyncTest, TheJournalKeepsTheLastWordOnEachKey) {
  // What is sent is the last state of a key: a deletion drops the earlier change and is listed in
  // del, and a later value drops the deletion. A key that was never set needs no deletion.
  struct {
    std::vector<std::string> steps;  // "a=1" sets, "a" deletes
    const char* noted;
  } cases[] = {
      {{"a=1", "a=2"}, R"({"world1_i":"{\"ch\":{\"a\":2}}"})"},
      {{"a=1", "b=3", "a"}, R"({"world1_i":"{\"ch\":{\"b\":3},\"del\":[\"a\"]}"})"},
      {{"a=1", "a", "a=5"}, R"({"world1_i":"{\"ch\":{\"a\":5}}"})"},
      {{"never"}, "{}"},
      {{"country=4", "SyncUserId=1"}, "{}"},  // belong to the device
  };
  DataWorldmap& world = DataManager::GetDataWorld(1);
  for (const auto& [steps, noted] : cases) {
    // Deleting comes before clearing the journal, since deletions are noted too and must not count
    // for the case.
    world.DeleteAll();
    DataSyncUtils::ClearSyncDatas();
    for (const std::string& step : steps) {
      size_t equals = step.find('=');
      if (equals == step.npos) world.Delete(step);
      else world.SetInt(step.substr(0, equals), IntOf(step.substr(equals + 1)));
    }
    EXPECT_EQ(DataSyncUtils::ToJsonLite(), noted) << steps[0];
  }
  model.social.teamName = "Cooks";
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
}

TEST_F(SyncTest, OnlyWhatThePlayerDoesMakesARival) {
  const struct {
    const char* what;
    bool isPlay;
    std::function<void()> change;
  } cases[] = {
      {"a value that is first read", false, [&] { EXPECT_EQ(model.currency.Boost7, 3); }},
      {"a clock", false, [&] { model.currency.TimeHeart = "2026/06/01 08:00:00"; }},
      {"a gift", false, [&] { GrantRewards({{REWARD_TYPE::Gems, 50}, {REWARD_TYPE::Coins, 9}}, {}); }},
      {"gems that are spent", true, [&] { model.currency.CostGem(4); }},
      {"coins that are spent", true, [&] { DataManager::MinusWorldmapCoins(1, 4); }}};
  for (const auto& [what, isPlay, change] : cases) {
    // What changed so far counts as accepted, so HasPlayed below speaks of this case alone.
    DataSyncUtils::Accepted(DataSyncUtils::ChangeCount());
    change();
    // Each case leaves something unsent, but only spending makes it play that competes with the
    // server's save.
    EXPECT_TRUE(Preferences::Has("UNSENT_CHANGES")) << what;
    EXPECT_EQ(DataSyncUtils::HasPlayed(), isPlay) << what;
  }
  // Until the server has it, whatever the game writes meanwhile.
  const int sent = DataSyncUtils::ChangeCount();
  // This change comes after the count was taken, so accepting that count ends HasPlayed but not
  // the mark of unsent changes.
  model.currency.TimeHeart = "2026/06/01 08:30:00";
  DataSyncUtils::Accepted(sent - 3);
  EXPECT_TRUE(DataSyncUtils::HasPlayed());
  DataSyncUtils::Accepted(sent);
  EXPECT_FALSE(DataSyncUtils::HasPlayed());
  EXPECT_TRUE(Preferences::Has("UNSENT_CHANGES"));
}

TEST_F(SyncTest, TheDayStaysWithWhatItHasBrought) {
  Preferences::SetInt("FREE_SPIN", 2);
  Preferences::SetText("WATCH_DAILY_GIFT", "2026/06/01 08:00:00");
  // Puts the day's preferences into the common category, from which the push below takes them.
  DataSyncUtils::PackDay();
  const Json pushed = Json::Parse(DataSyncUtils::ToJson());
  Preferences::SetInt("FREE_SPIN", 3);
  Preferences::SetText("CLAIM_GIFT_DAILYTASK1", "Ok");
  Preferences::SetText("SpinWheelOwed", "15,10,1");
  // Hands back the text that was pushed under ch. The day returns to what it was when packed:
  // FREE_SPIN goes from 3 to 2, and the entries made since then disappear.
  DataSyncUtils::SaveData(Json::Object({{"common_s", pushed["common_s"]["ch"]}}).Print());
  EXPECT_EQ(Preferences::Int("FREE_SPIN"), 2);
  EXPECT_EQ(Preferences::Text("WATCH_DAILY_GIFT"), "2026/06/01 08:00:00");
  EXPECT_FALSE(Preferences::Has("CLAIM_GIFT_DAILYTASK1"));
  EXPECT_FALSE(Preferences::Has("SpinWheelOwed"));  // the spin comes again
  // A save may bring nothing else in this way.
  DataSyncUtils::SaveData(R"({"common_s":"{\"day\":\"{\\\"SoundVol\\\":5,\\\"FREE_SPIN\\\":1}\"}"})");
  EXPECT_EQ(Preferences::Int("FREE_SPIN"), 1);
  EXPECT_FALSE(Preferences::Has("SoundVol"));
}

TEST_F(SyncTest, WhatWasPaidForMovesToTheOtherSaveOnceAnOrder) {
  const Receipt pass{
      .goods = {{REWARD_TYPE::Gems, 30}, {REWARD_TYPE::Coins, 50}, {REWARD_TYPE::HeartIntiny, 60}},
      .total = 6.99f,
      .seasonPass = true};
  Receipts::Note("a", pass);
  model.currency.Gems = 500;
  const std::string theirs = R"({"cr_i":"{\"pg\":8}"})";
  for (int time = 0; time < 2; ++time) {
    DataSyncUtils::SaveData(theirs);
    // The server's 8 and the 30 of the receipt; the 500 held here are gone. Coins are 200 at the
    // start and 50 bought. The second import begins at 8 again, so it ends at 38 too.
    EXPECT_EQ(model.currency.Gems, 38);
    EXPECT_EQ(DataManager::GetWorldmapCoins(1), 250);
    EXPECT_EQ(model.currency.NoAds, "ok");
    EXPECT_FLOAT_EQ(model.currency.TotalPurchases, 6.99f);
    EXPECT_EQ(model.dataSeasonPass.SSP_PURCHASE, "OK");
    EXPECT_FALSE(Preferences::Has("TIME_INFINITY_HEART"));  // minutes have stayed on the device
    EXPECT_TRUE(Preferences::Has("UNSENT_CHANGES"));
    // Goods granted on top of the import have yet to reach the server, but they are not play.
    EXPECT_FALSE(DataSyncUtils::HasPlayed());
    // Order a is already noted here, so it brings nothing more.
    Receipts::GrantMissing({{"a", pass}});
    EXPECT_EQ(model.currency.Gems, 38);
  }
  // The other way round: what the server's save held comes to this one.
  Receipts::GrantMissing(Receipts::In(
      R"({"store_s":"{\"receipt_b\":\"{\\\"goods\\\":[{\\\"type\\\":15,\\\"amount\\\":5}]}\",\"receipt_c\":\"5\"}"})"));
  // Receipt b adds 5 gems to the 38, while c holds a bare number and is passed over.
  EXPECT_EQ(model.currency.Gems, 43);
  EXPECT_TRUE(Receipts::Has("b") && !Receipts::Has("c"));
}

TEST_F(SyncTest, ALevelToWhichAMailHasMovedThePlayerIsReachedInTheOtherSaveToo) {
  for (const auto& [there, expected] : {std::pair{12, 35}, {40, 40}}) {
    Receipts::Note("mail-1", {.progress = {{1, 35}, {9, 5}, {2, 999}}, .isGift = true});  // no such places
    DataSyncUtils::SaveData(Cat(R"({"world1_i":"{\"unlock\":)", there, R"(,\"total_keys\":11}"})"));
    EXPECT_EQ(DataManager::GetWorldmapLevels(1), expected);
    // The mail had moved the player to level 35. A save at 12 is lifted there, and its 11 keys
    // become 34, one for each level before. A save at 40 is further on and keeps its 11.
    EXPECT_EQ(DataManager::GetWorldMapKeys(1), there < 35 ? 34 : 11);
    EXPECT_EQ(DataManager::GetWorldmapLevels(2), 0);
  }
}

TEST_F(SyncTest, ChangesThatTheServerNeverAcceptedAreSentByTheNextRun) {
  Preferences::SetInt("UNSENT_CHANGES", 1);  // left by a run that was killed
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
  // The journal of the killed run is gone, so its single changes can't be told any more, and a
  // push of everything makes up for them.
  EXPECT_EQ(DataLoginUtils::SyncAllDatas, 1);
}

TEST_F(SyncTest, TheMarkOfUnsentChangesGoesOnceAllAreAccepted) {
  model.currency.Gems = 1;
  EXPECT_EQ(DataLoginUtils::SyncAllDatas, 0);
  // The count at the moment of a push. What changes while the push is under way lies beyond it and
  // stays marked.
  int sent = DataSyncUtils::ChangeCount();
  model.currency.Gems = 2;
  DataSyncUtils::Accepted(sent);
  EXPECT_TRUE(Preferences::Has("UNSENT_CHANGES"));
  DataSyncUtils::Accepted(DataSyncUtils::ChangeCount());
  EXPECT_FALSE(Preferences::Has("UNSENT_CHANGES"));
}

TEST_F(SyncTest, AFullPushCanBeTakenOverByAnotherDevice) {
  model.currency.Gems = 12;
  DataManager::GetDataWorld(2).UnlockState = 7;
  DataManager::SetLevelStage(2, 6, 3);
  // Goes to the current world, 1, and is read back from there, while the stars above belong to
  // world 2.
  DataManager::SyncKey(6, 1);
  DataUpgrade& upgrades = DataManager::GetDataRes(5).dataUpgrade;
  upgrades.SetData({3, 2, 0, 1});
  model.achievement.AddScoreAchiment(Award::LevelsPassed, 40);
  const Json sent = Json::Parse(DataSyncUtils::ToJson());
  // A full push has every category, even one without values such as store_f.
  EXPECT_EQ(sent.Size(), DataSyncUtils::GetAllDatasCategory().size());
  EXPECT_EQ(sent["upgr_res5"]["ch"].Text(), R"({"3":[3,2,0,1]})");
  EXPECT_EQ(sent["store_f"]["ch"].Text(), "{}");

  Json answer = Json::Object();  // by category the text that was pushed for it
  for (const auto& [id, value] : sent.Members()) answer.Set(id, value["ch"]);
  // Store and memory are both emptied, as on a new device, so that what is found later can only
  // come from the answer.
  Preferences::DeleteAll();
  model.LoadAllDatas();
  EXPECT_EQ(model.currency.Gems, 0);
  DataSyncUtils::SaveData(answer.Print());
  EXPECT_EQ(model.currency.Gems, 12);
  EXPECT_EQ(DataManager::GetLevelStage(2, 6), 3);
  EXPECT_EQ(DataManager::GetItemKeyData(1, 6), 1);
  EXPECT_EQ(DataManager::GetItemUpgradeData(5, 3), 2);
  // The 1 is effgp, the last number of the record; eff is 0 here.
  EXPECT_EQ(DataManager::GetEffectUpgradeData(5, 3), 1);
  EXPECT_EQ(model.achievement.GetScoreAchiment(23), 40);
}

TEST_F(SyncTest, RecordsComeAsListsOrObjectsAndBadOnesStayOut) {
  ExpectError("unreadable record 8");
  ExpectError("unreadable record 9");
  // A category may come as an object or as a text that holds one, and a record as a list of its
  // four fields or with their names. Record 8 is one field short and 9 has a word for its level,
  // so both stay out. The fields that 10 does not name become 0.
  DataSyncUtils::SaveData(R"({"upgr_res3":{"7":[7,4,1,0],"8":[8,4,1],"9":[9,"x",0,0],"10":{"id":10,"lvl":2}},
                              "keycard_world1":"{\"12\":[12,1,1]}"})");
  EXPECT_EQ(Preferences::Text("upgr_res3"),
            R"({"7":{"id":7,"lvl":4,"eff":1,"effgp":0},"10":{"id":10,"lvl":2,"eff":0,"effgp":0}})");
  EXPECT_EQ(Preferences::Text("keycard_world1"), R"({"12":{"id":12,"key":1,"card":1}})");
}

TEST_F(SyncTest, AnImportTakesOnlyASaveThatReadsAndOnlyTheSaveOfIt) {
  Preferences::SetText("invited_by_refcode", "friend");
  model.currency.Gems = 3;
  ExpectError("the server's save is unreadable");
  DataSyncUtils::SaveData("<html>");
  DataSyncUtils::SaveData("");
  EXPECT_EQ(model.currency.Gems, 3);

  // The server may not set what belongs to the device.
  DataSyncUtils::SaveData(R"({"cr_i":"{\"pg\":8}","SyncUserId":"1","remote_api_config":"http://elsewhere"})");
  EXPECT_EQ(model.currency.Gems, 8);
  EXPECT_EQ(DataLoginUtils::SyncUserId, 0);
  EXPECT_FALSE(Preferences::Has("remote_api_config"));
  // Noted as a plain preference before the import, and found in the common category after it.
  EXPECT_EQ(model.common.GetString("invited_by"), "friend");
}

TEST_F(SyncTest, WhatStaysBesideASaveDependsOnWhoseItIs) {
  // The device's keys outlast everything here. Those of the account stay while the save remains
  // with it, and those of the save go with an import as well as with a logout.
  const std::vector<const char*> ofDevice = {"SyncDeviceId",     "SoundVol",          "SetCurrentLanguage",
                                             "VersionDB3.1.3",   "QK_BundleRes5_133", "country",
                                             "FirstInteraction", "BundleMap2_140"},
                                 ofAccount = {"Day3",       "TIME_INFINITY_HEART", "SpinWheelOwed",
                                              "DailyBonus", "Score_Event294",      "GEMPIGGYBANK_COLLECT",
                                              "Buy_NoAds",  "OfANewerVersion"},
                                 ofSave = {"KeyDone1_5", "Granted_1-2", "Res2_PriceEgg", "cr_f"};
  enum Change { SameAccount, FirstLogin, OtherAccount, LoggedOut };
  for (Change change : {SameAccount, FirstLogin, OtherAccount, LoggedOut}) {
    Preferences::DeleteAll();
    model.LoadAllDatas();
    ExpectError("unknown preference OfANewerVersion");  // which is then taken for the account's
    for (const auto* keys : {&ofDevice, &ofAccount, &ofSave})
      for (const char* key : *keys) Preferences::SetInt(key, 5);
    model.currency.TimeHeartInfinity = "2026/06/01 08:00:00";
    DataLoginUtils::SyncUserId = 7;
    // SyncUserId is who is logged in, SaveUserId whose save this is. On a first login the save has
    // no owner yet and counts as that account's, so the account's keys stay.
    if (change != FirstLogin) DataLoginUtils::SaveUserId = change == OtherAccount ? 6 : 7;

    if (change == LoggedOut) DataSyncUtils::DeleteAllKeyWithIgnore();
    else DataSyncUtils::SaveData(R"({"cr_s":"{\"time_heart_infinity1\":\"2020/01/01 00:00:00\"}"})");
    const bool stays = change == SameAccount || change == FirstLogin;
    for (const char* key : ofDevice) EXPECT_EQ(Preferences::Int(key), 5) << key << change;
    for (const char* key : ofAccount) EXPECT_EQ(Preferences::Has(key), stays) << key << change;
    for (const char* key : ofSave) EXPECT_FALSE(Preferences::Has(key)) << key << change;
    // The time set here outlasts the one from 2020 in the imported save.
    if (stays) EXPECT_EQ(model.currency.TimeHeartInfinity, "2026/06/01 08:00:00");
    // The import makes this the save of account 7, and logging out leaves it without an owner.
    EXPECT_EQ(DataLoginUtils::SaveUserId, change == LoggedOut ? 0 : 7);
  }
}

TEST_F(SyncTest, SummariesTellWhichSaveIsAhead) {
  model.currency.Gems = 4;
  DataManager::GetDataWorld(1).UnlockState = 12;
  DataManager::GetDataWorld(1).SetCoin(350);
  DataSyncUtils::ClearSyncDatas();
  StorageData here = DataSyncUtils::GetLocalStorageData();
  EXPECT_EQ(std::tuple(here.mapId, here.levelId, here.coins, here.playerGem), std::tuple(1, 12, 350, 4));

  // An unreadable save yields map 1, level 1 and no coins, but the gems of the local save. A
  // readable one without gems yields 0, as the last case shows. There the newest world is 2, so
  // its level 3 and its 200 starting coins count, not the 5 coins of world 1.
  struct {
    const char* all;
    int map, level, coins, gems, newUser;
  } cases[] = {
      {"broken", 1, 1, 0, 4, 0},
      {R"({"cr_i":"{\"pg\":9}"})", 1, 1, 0, 9, 310},
      {R"({"cr_i":"{\"newUser\":1}","world1_i":"{\"unlock\":90,\"map_coin\":5}","world2_i":"{\"unlock\":3}"})",
       2, 3, 200, 0, 1},
  };
  const Json reply = Json::Parse(R"({"other_info":"{\"device_name\":\"Tablet\"}","last_time_sync":"now"})");
  DataSyncUtils::ClearSyncDatas();
  for (const auto& [all, map, level, coins, gems, newUser] : cases) {
    StorageData there = DataSyncUtils::GetServerStorageData(all, reply);
    EXPECT_EQ(std::tuple(there.mapId, there.levelId, there.coins, there.playerGem, there.newUser),
              std::tuple(map, level, coins, gems, newUser))
        << all;
    EXPECT_EQ(there.deviceName, "Tablet");
  }
  // Looking at the server's save must note no changes, or a mere comparison would lead to a push.
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
}

TEST_F(SyncTest, ASaveFromTheServerIsTrustedOnlyWhenAllOfItReads) {
  // Has categories of numbers, of texts and of records, the latter as lists and with names. The
  // unknown name newer is no flaw.
  const Json sound =
      Json::Parse(R"({"cr_i":"{\"pg\":8}","world1_i":"{\"unlock\":3}","cr_s":"{\"NoAds\":\"\"}",
                                     "upgr_res1":"{\"7\":[7,2,0,0]}","achi":{"1":{"score":4}},"lvlstg_world1_i":"{\"1\":3}",
                                     "newer":5})");
  EXPECT_TRUE(DataSyncUtils::IsSound(sound.Print()));
  EXPECT_FALSE(DataSyncUtils::IsSound(sound.Print().substr(0, 40)));
  // One flaw each: no value, a text cut off, a number given as text, a number out of reach, a text
  // given as number, a world without its level, a record one field short, and a truth value among
  // numbers.
  const std::pair<const char*, Json> flaws[] = {{"cr_i", {}},
                                                {"cr_i", R"({"pg":8)"},
                                                {"cr_i", R"({"pg":"8"})"},
                                                {"cr_i", R"({"pg":2147483647})"},
                                                {"cr_s", R"({"NoAds":1})"},
                                                {"world1_i", "{}"},
                                                {"upgr_res1", R"({"7":[7,2,0]})"},
                                                {"achi", R"({"1":[1,true,0]})"}};
  for (const auto& [id, value] : flaws) {
    // A fresh copy for each flaw, so that none is refused because of the one before.
    Json broken = sound;
    broken.Set(id, value);
    EXPECT_FALSE(DataSyncUtils::IsSound(broken.Print())) << id << " " << value.Print();
  }
}
