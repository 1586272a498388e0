/*
 * Checks the save as the game keeps it: categories such as cr_i, each stored as one JSON text in
 * the preferences, with changes noted in a journal for the server. Tests write through the models,
 * or put a text into the preferences and load it, then compare values, stored text and journal.
 * Some give the save extreme or broken contents, and one kills a child process while it grants
 * rewards, to see what its file holds.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/DailyTasks.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/LevelProgress.h"
#include "game/core/RunState.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/UserRecord.h"

// Each test begins without a save, in world 1. Preferences live in memory.
class SaveTest : public testing::Test {
 protected:
  DataModel& model = DataManager::GetDataModel();
  DataCurrency& currency = DataManager::m_DataCurrency;
  SaveTest() { RunState::IDWorldMap = 1; }

  // What is noted for the server, and then forgotten.
  static std::string Journal() {
    std::string noted = DataSyncUtils::ToJsonLite();
    DataSyncUtils::ClearSyncDatas();
    return noted;
  }
  // A dash stands for a missing key, which would otherwise look like an empty text.
  static std::string Stored(std::string_view key) { return Preferences::Text(key, "-"); }
};

TEST_F(SaveTest, OnlyReadingWithADefaultStoresIt) {
  // Reading Gems gives 0 and writes nothing. TotalCard has a default, 6, and its first read stores
  // that and notes it as a change.
  EXPECT_EQ(currency.Gems, 0);
  EXPECT_EQ(Stored("cr_i"), "-");
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
  EXPECT_EQ(currency.TotalCard, 6);
  EXPECT_EQ(Stored("cr_i"), R"({"total_card":6})");
  EXPECT_EQ(Journal(), R"({"cr_i":"{\"ch\":{\"total_card\":6}}"})");
  EXPECT_EQ(currency.TypeUser, "KM");
  EXPECT_EQ(Stored("cr_s"), R"({"TypeUser":"KM"})");
}

TEST_F(SaveTest, CountsNeverFallBelowNothing) {
  currency.Gems = 30;
  currency.Gems -= 50;
  EXPECT_EQ(currency.Gems, 0);
  currency.AddBooster(BOOST_TYPE::BOOST5, -1);
  EXPECT_EQ(currency.GetBooster(BOOST_TYPE::BOOST5), 0);
  EXPECT_EQ(currency.GetBooster(BOOST_TYPE(13)), 0);
  EXPECT_EQ(currency.TotalBoost(), 12);  // three each of 7, 8, 9 and 26
}

TEST_F(SaveTest, MarksOfLevelsKeepTheKeysOfOlderSaves) {
  DataSeasonPass& pass = model.dataSeasonPass;
  pass.Claimed(3, true) = true;
  EXPECT_FALSE(pass.Claimed(4, true));
  // The last two arguments are joined without a separator: 15 and 0 end the key in 150. Older
  // saves hold such keys, so this form must stay.
  pass.Of(1, 15, 0).firstWin = true;
  EXPECT_EQ(Stored("season_pass_1_s"),
            R"({"SSP_CLAIM_BUY_3":"CLAIMED","SSP_CLAIM_BUY_4":"","SSP_WIN_FIRST1_150":"OK"})");
}

TEST_F(SaveTest, RecordsAreStoredAsObjectsAndNotedAsLists) {
  DataUpgrade& upgrades = DataManager::GetDataRes(3).dataUpgrade;
  // An item without a record counts as level 1, and unlike the default of TotalCard this is not
  // noted as a change.
  EXPECT_EQ(DataManager::GetItemUpgradeData(3, 4), 1);
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
  // A copy, so nothing is saved until SetData gets it back. The store names the fields, while the
  // journal sends a bare list in the same order: id 4, level 3, then eff and effgp.
  ModelUpgradeData record = upgrades.GetUpgradeData(4);
  record.lvl = 3;
  upgrades.SetData(record);
  EXPECT_EQ(Stored("upgr_res3"), R"({"4":{"id":4,"lvl":3,"eff":0,"effgp":0}})");
  EXPECT_EQ(Journal(), R"({"upgr_res3":"{\"ch\":{\"4\":[4,3,0,0]}}"})");

  RunState::IDWorldMap = 2;
  // Key and card share the record of level 12, so the second call must keep what the first wrote.
  DataManager::SyncKey(12, 1);
  DataManager::SyncCard(12, 1);
  EXPECT_EQ(Stored("keycard_world2"), R"({"12":{"id":12,"key":1,"card":1}})");
  model.achievement.AddScoreAchiment(Award::MoreCustomers, 5);
  model.achievement.SetLevelDoneAchiment(7, 2);
  EXPECT_EQ(Stored("achi"), R"({"7":{"id":7,"score":5,"levelDone":2}})");
}

TEST_F(SaveTest, StarsOfALevelRiseOrAreReset) {
  struct {
    int before, set, after;
  } cases[] = {{0, 1, 1}, {3, 2, 3}, {2, 2, 2}, {2, 3, 3}, {3, 0, 0}};
  // Each case gets a level of its own through level++ in the check, so no stars carry over. A 2
  // leaves 3 stars at 3, but a 0 clears them.
  for (int level = 1; auto [before, set, after] : cases) {
    DataManager::SetLevelStage(1, level, before);
    DataManager::SetLevelStage(1, level, set);
    EXPECT_EQ(DataManager::GetLevelStage(1, level++), after) << before << " then " << set;
  }
}

TEST_F(SaveTest, TheNewestWorldIsTheLastOneStarted) {
  EXPECT_EQ(DataManager::GetNewestMapId(), 1);
  DataManager::GetDataWorld(1).UnlockState = 40;
  EXPECT_EQ(DataManager::GetNewestMapId(), 1);
  DataManager::GetDataWorld(2).UnlockState = 1;
  EXPECT_EQ(DataManager::GetNewestMapId(), 2);
}

TEST_F(SaveTest, CoinsBelongToAWorldAndTellOfTheirChange) {
  std::vector<std::pair<DATA_CURRENCY, int>> heard;
  // The handler refers to a local list, so it has to be removed before the test ends.
  DataManagerEvent::onCurrencyChange.push_back(
      [&](DATA_CURRENCY type, int delta) { heard.push_back({type, delta}); });
  EXPECT_EQ(DataManager::GetWorldmapCoins(1), 200);
  RunState::IDWorldMap = 2;
  EXPECT_EQ(DataManager::GetWorldmapCoins(2), 200);
  DataManager::AddWorldmapCoins(2, 50);
  // 250 less 270 gives -20: coins, unlike gems, may fall below zero. The false keeps this change
  // quiet, so only the 50 is heard.
  DataManager::MinusWorldmapCoins(2, 270, false);
  EXPECT_EQ(DataManager::GetWorldmapCoins(2), -20);
  EXPECT_EQ(heard, (decltype(heard){{DATA_CURRENCY::COINS, 50}}));
  DataManagerEvent::onCurrencyChange.clear();
}

TEST_F(SaveTest, AnUnreadableSaveLosesOnlyWhatIsBad) {
  // The first text can be parsed, so it loses just its bad values: a word in place of a number,
  // and a number too large for an int. The others are cut off or no object, and nothing of them is
  // kept.
  struct {
    const char *key, *text, *after;  // once one value was written
  } cases[] = {
      {"cr_i", R"({"pg":5,"total_stars":"many","big":99999999999})", R"({"pg":5,"total_card":7})"},
      {"cr_i", R"({"pg":5,"total_)", R"({"total_card":7})"},
      {"cr_i", "[1,2]", R"({"total_card":7})"},
  };
  int kept = 0;
  for (auto [key, text, after] : cases) {
    Preferences::SetText(key, text);
    model.LoadAllDatas();
    ExpectError("saved text cr_i");
    currency.TotalCard = 7;
    EXPECT_EQ(Stored(key), after);
    // Each bad text is put aside whole under a name of its own, cr_i_unreadable and then the same
    // with 2 and 3 behind it, so that none overwrites another.
    EXPECT_EQ(Stored(Cat("cr_i_unreadable", ++kept == 1 ? "" : Cat(kept))), text);
  }
  // Item 1 keeps its level beside two bad neighbours, one whose key is no number and one whose
  // level is a word. The latter reads as level 1.
  Preferences::SetText("upgr_res2",
                       R"({"1":{"id":1,"lvl":3},"two":{"id":2,"lvl":2},"3":{"id":3,"lvl":"x"}})");
  ExpectError("saved text upgr_res2");
  EXPECT_EQ(DataManager::GetItemUpgradeData(2, 1), 3);
  EXPECT_EQ(DataManager::GetItemUpgradeData(2, 3), 1);
}

TEST_F(SaveTest, UpgradesThatNoKitchenHasComeIntoRange) {
  Preferences::SetText("upgr_res2", R"({"1":{"lvl":0},"2":{"lvl":2},"3":{"lvl":4},"4":{"lvl":-7}})");
  std::vector<int> levels;
  for (int item : {1, 2, 3, 4}) levels.push_back(DataManager::GetItemUpgradeData(2, item));
  // Levels are held between 1 and 3: 0 and -7 rise to 1, and 4 falls to 3.
  EXPECT_EQ(levels, (std::vector{1, 2, 3, 1}));
}

TEST_F(SaveTest, CategoriesStayValidWhenTheSaveIsReadAnew) {
  DataWorldmap& world = DataManager::GetDataWorld(1);
  world.TotalKeys = 3;
  Preferences::SetText("world1_i", R"({"total_keys":9})");
  Preferences::SetText("lvlstg_world1_i", R"({"5":2})");
  model.LoadAllDatas();
  // The reference was taken before the reload and must show the new 9, not the 3 it had set. The
  // next write must build on the 9 as well.
  EXPECT_EQ(world.TotalKeys, 9);
  EXPECT_EQ(DataManager::GetLevelStage(1, 5), 2);
  world.UnlockState = 4;
  EXPECT_EQ(Stored("world1_i"), R"({"total_keys":9,"unlock":4})");
  world.LoadAllDatas(R"({"5":1})");  // its own values alone
  EXPECT_EQ(DataManager::GetLevelStage(1, 5), 2);
}

TEST_F(SaveTest, ReloadingEmptiesTheMemoryAndSparesTheStore) {
  currency.Gems = 5;
  DataManager::SetLevelStage(1, 2, 3);
  model.ReloadDatas();
  // Memory gives 0 while the store still has 5, and this reading must not write the 0 back.
  // LoadAllDatas then brings the 5 again.
  EXPECT_EQ(currency.Gems, 0);
  EXPECT_EQ(DataManager::GetLevelStage(1, 2), 3);
  EXPECT_EQ(Stored("cr_i"), R"({"pg":5})");
  model.LoadAllDatas();
  EXPECT_EQ(currency.Gems, 5);
}

TEST_F(SaveTest, ChangesOfATransactionAreTakenBackTogether) {
  currency.Gems = 10;
  Journal();
  try {
    SaveTransaction together;
    currency.Gems = 99;
    DataManager::SetLevelStage(1, 1, 3);
    // The exception leaves the block that holds the transaction, and with it go the gems, the
    // stars and what was noted for the server.
    throw std::runtime_error("killed");
  } catch (const std::runtime_error&) {
  }
  EXPECT_EQ(currency.Gems, 10);
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());
  EXPECT_EQ(DataManager::GetLevelStage(1, 1), 0);
}

TEST_F(SaveTest, TheTokenOfTheSocialNetworkLeavesTheSave) {
  Preferences::SetText("social_s", R"({"fbId":"7","fbToken":"secret"})");
  // Once the token has been read it is gone from the stored text, yet the caller still gets it.
  EXPECT_EQ(model.social.fbToken, "secret");
  EXPECT_EQ(Stored("social_s"), R"({"fbId":"7"})");
  model.social.fbToken = "other";
  EXPECT_EQ(model.social.fbToken, "other");
  model.social.fbToken = "";
  EXPECT_EQ(model.social.fbToken, "");
}

TEST_F(SaveTest, EveryKindOfRewardReachesThePlayer) {
  // Some amounts start above zero to show that rewards are added: 1 key and 4 more make 5, 2
  // hearts and 2 more make 4.
  DataManager::GetDataWorld(2).TotalKeys = 1;
  GameConstan::SetHeart(2);
  std::vector<Reward> all;
  // Two of each kind. No world is named, so the keys and coins among them go to world 1; the two
  // entries that follow name world 2.
  for (int type = 0; type < 28; ++type) all.push_back({REWARD_TYPE(type), 2});
  all.push_back({REWARD_TYPE::keys, 4, 2});
  all.push_back({REWARD_TYPE::Coins, 30, 2});
  int boosters = currency.TotalBoost();
  GrantRewards(all, {"Test", "", ""});

  // Thirteen of the kinds are boosters, at two each, on top of the twelve that a new save has.
  EXPECT_EQ(currency.TotalBoost(), boosters + 2 * 13);
  EXPECT_EQ(Preferences::Int("TIME_INFINITY_HEART"), 2);
  EXPECT_EQ(GameConstan::GetHeart(), 4);
  EXPECT_EQ(GameConstan::GetCoin(), 202);
  EXPECT_EQ(GameConstan::GetCoin(true, 2), 230);  // 200 when it is first read from world 1
  EXPECT_EQ(GameConstan::GetGem(), 2);
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), 2);
  EXPECT_EQ(DataManager::GetWorldMapKeys(2), 5);
  EXPECT_EQ(currency.TotalCard, 8);
  for (auto* owned :
       {&currency.Frame_puppy, &currency.Avartar_puppy_1, &currency.Avartar_puppy_2,
        &currency.Avartar_puppy_3, &currency.Emoji_puppy_1, &currency.Emoji_puppy_2, &currency.Emoji_puppy_3})
    EXPECT_EQ(*owned, "owned");
  EXPECT_EQ(currency.NoAds, "ok");
  ExpectError("no reward of kind 28");
  GrantRewards({{REWARD_TYPE(28), 1}}, {});
}

TEST_F(SaveTest, AProfilesListsComeAsTexts) {
  APIUserDataModel profile{.levelStarPassed = "[3,5]", .upgrade_list = R"({"a":1})"};
  EXPECT_EQ(profile.ListLevelStarPassed(), (std::vector{3, 5}));
  EXPECT_EQ(profile.UpgradeListDict(), (std::map<std::string, int>{{"a", 1}}));
  profile.upgrade_list = "{";
  ExpectError("unreadable list of a profile");
  EXPECT_TRUE(profile.UpgradeListDict().empty());
}

// A child is given rewards and tells of each list through a pipe, until it is killed in the middle.
TEST_F(SaveTest, AKilledGameHasEveryRewardThatItConfirmedAndNoneByHalf) {
  const std::string folder = Cat(testing::TempDir(), "save", int(getpid())),
                    file = folder + "/preferences.db";
  Files::MakeFolder(folder);
  int pipes[2];
  ASSERT_EQ(pipe(pipes), 0);
  const pid_t child = fork();
  if (child == 0) {
    Preferences::Open(file);
    // Only the kill or a failed write ends this loop, so the child never runs on into the rest of
    // the test.
    for (int given = 1;; ++given) {
      GrantRewards({{REWARD_TYPE::Gems, 1}, {REWARD_TYPE::SupperCook, 1}, {REWARD_TYPE::keys, 1}}, {});
      // Sent once GrantRewards is back, so a number in the pipe confirms that many finished
      // grants.
      if (write(pipes[1], &given, sizeof given) != sizeof given) _exit(1);
    }
  }
  // If the parent kept this end open, a read after the child's death would wait for ever instead
  // of reporting the end.
  close(pipes[1]);
  int confirmed = 0;
  while (confirmed < 1000) ASSERT_EQ(read(pipes[0], &confirmed, sizeof confirmed), int(sizeof confirmed));
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
  // The child may have written further numbers before it died, and the last of them is the one
  // that counts.
  while (read(pipes[0], &confirmed, sizeof confirmed) == sizeof confirmed) {
  }
  close(pipes[0]);

  Preferences::Open(file);
  EXPECT_GE(currency.Gems, confirmed);
  // One more is possible when the kill falls between a grant and its message. The three rewards of
  // a list must agree in number even then.
  EXPECT_LE(currency.Gems, confirmed + 1);
  EXPECT_EQ(currency.Boost1, currency.Gems);
  EXPECT_EQ(DataManager::GetWorldMapKeys(1), currency.Gems);
  EXPECT_FALSE(DataSyncUtils::IsNeedSync());   // the journal is gone,
  EXPECT_EQ(DataLoginUtils::SyncAllDatas, 1);  // so the server gets everything
  Preferences::Close();
  Files::Remove(folder);
}

// Somebody has edited the save.
TEST_F(SaveTest, SumsStayAtTheLargestNumber) {
  constexpr int most = std::numeric_limits<int>::max();
  DataWorldmap& world = DataManager::GetDataWorld(1);
  world.SetCoin(most - 1);
  // The sum would pass the largest int by 4, so it stops there instead of overflowing. CostCoin
  // below meets the smallest int in the same way.
  world.AddCoin(5);
  EXPECT_EQ(world.Coins(), most);
  world.SetCoin(-most);
  world.CostCoin(5);
  EXPECT_EQ(world.Coins(), -most - 1);
  currency.Gems = most - 1;
  currency.AddGem(5);
  EXPECT_EQ(currency.Gems, most);
  Preferences::SetInt("ScoreTask3", most - 1);
  DailyTasks::AddScoreDailyTask(DailyTask::DoubleCoinLevels, 5);
  EXPECT_EQ(DailyTasks::GetScoreDailyTask(3), most);
  DataAchievement& achievements = DataManager::GetDataAchievement();
  achievements.SetScoreAchiment(1, most - 1);
  achievements.AddScoreAchiment(Award::DaysPlayed, 5);
  EXPECT_EQ(achievements.GetScoreAchiment(1), most);
}

TEST_F(SaveTest, NumbersThatNoPlayReachesComeIntoReach) {
  for (const int edited : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
    for (const char* counted : {"CountWatchAdsMap", "SyncTeamId"}) Preferences::SetInt(counted, edited);
    for (const auto& [key, text] : {std::pair{"cr_i", R"({"boost1":#,"boost2":#})"},
                                    {"world1_i", R"({"unlock":#,"total_keys":#})"},
                                    {"world2_i", R"({"total_keys":#})"},
                                    {"social_i", R"({"avatarTeamId":#})"},
                                    {"lvlstg_world1_i", R"({"1":#,"2":#})"},
                                    {"achi", R"({"1":{"id":1,"score":#,"levelDone":#}})"}}) {
      std::string values = text;
      ReplaceAll(values, "#", Cat(edited));
      Preferences::SetText(key, values);
    }
    model.LoadAllDatas();
    DataSyncUtils::Examine();
    const bool isMost = edited > 0;
    // Two levels, held to 3 stars each, make 6 however large the stored numbers are; negative ones
    // count as 0.
    EXPECT_EQ(DataSyncUtils::GetLocalStorageData().stars, isMost ? 6 : 0);
    EXPECT_EQ(GameData::OnGetLevel(1), isMost ? LevelCount(1) : 0);
    EXPECT_EQ(DataManager::GetWorldMapKeys(1) + DataManager::GetWorldMapKeys(2) > 0, isMost);
    EXPECT_EQ(currency.TotalBoost() > 0, isMost);
    // With the raw numbers this sum, or the difference in the next check, would overflow.
    // levelDone is held between 0 and 5, which gives 6 or 1.
    EXPECT_EQ(model.achievement.GetLevelDoneAchiment(1) + 1, isMost ? 6 : 1);
    EXPECT_EQ(5 - RunState::WatchAds < 0, isMost);
    EXPECT_EQ(Preferences::Int("SyncTeamId"), edited);  // an id is no count
    EXPECT_EQ(model.social.avatarTeamId, edited);
  }
}
