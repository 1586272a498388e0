/*
 * The tests write small JSON tables into a folder of their own, call a loader of ConnectDB or
 * Common, and compare the static members it fills, such as those of Tuning, LevelState and
 * SharedCaches, with the numbers written. A table has to be in place before its loader runs, and a
 * change to a file shows only after another load. Static members and preferences outlive a single
 * load, so several cases depend on the order of their steps. The last test writes nothing and
 * loads the tables that are already there.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <set>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/Dates.h"
#include "game/core/GameConstan.h"
#include "game/core/LevelState.h"
#include "game/core/RunState.h"
#include "game/core/SharedCaches.h"
#include "game/core/Tuning.h"
#include "game/data/Common.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

// Tables come from a folder of the test's own. `Write` makes a built-in one, `Download` one that was fetched.
class TablesTest : public testing::Test {
 protected:
  // The process id in the name keeps two runs at the same time from writing into each other's
  // tables.
  std::string folder = Cat(testing::TempDir(), "tables", int(getpid()));

  // The folders are switched before a test body can load anything. World and restaurant are
  // static, so they are set back to 1 here, and TheVideoOfferSetsOnlyItsOwnNumbers relies on that
  // 1.
  TablesTest() {
    Files::UseFolder(folder + "/user");
    Files::UseAssetFolders({folder});
    RunState::IDWorldMap = 1;
    RunState::IDRestaurant = 1;
  }
  // The user folder lies inside this one, so a single removal takes both.
  ~TablesTest() override { Files::Remove(folder); }
  void Write(const std::string& name, std::string_view text) {
    Files::Write(Cat(folder, "/database/", name, ".json"), text);
  }
  // Writing the file is not enough for it to count: the loaders also want the preference VersionDB
  // with the device's version, which a test sets itself.
  void Download(const std::string& name, std::string_view text) {
    Files::Write(Cat(Files::Data(), "/Database/", name, ".json"), text);
  }
};

TEST_F(TablesTest, ADownloadedTableCountsUnlessItIsMissingOrBroken) {
  const std::string good = R"({"ID":1,"GemCreate":70,"Member":20})";
  Write("CreateTeam", R"({"GemCreate":50,"Member":20})");
  // Loads anew at each call, so that every expectation below sees the files as they are at that
  // moment.
  auto price = [] {
    ConnectDB::LoadDataCreateTeam();
    return Tuning::_gemCreateTeam;
  };
  Download("CreateTeam", good);
  EXPECT_EQ(price(), 50);  // the download was not finished
  // With this key set, the same file that was passed over a moment ago is used, and the price goes
  // from 50 to 70.
  Preferences::SetText("VersionDB" + Device::version, "1");
  EXPECT_EQ(price(), 70);
  // Three ways to be broken: no text, an object cut off in the middle, and an array where an
  // object belongs. Each leads back to the built-in 50.
  for (const char* broken : {"", R"({"GemCreate":7)", "[3]"}) {
    Download("CreateTeam", broken);
    EXPECT_EQ(price(), 50) << broken;
  }
  // The version key is still set here, so a missing file has to be noticed by itself. Writing it
  // again brings back 70, which shows that the fallback is not remembered.
  Files::Remove(Files::Data() + "/Database/CreateTeam.json");
  EXPECT_EQ(price(), 50);
  Download("CreateTeam", good);
  EXPECT_EQ(price(), 70);
  // Announced before the load, since neither folder has this table and the loader reports that.
  ExpectError("table FBLogin is missing");
  ConnectDB::LoadRewardLoginFB();
}

TEST_F(TablesTest, GoodJsonOfAnotherFormIsBrokenToo) {
  Preferences::SetText("VersionDB" + Device::version, "1");
  Write("BoostShop", R"({"4":{"PriceBoost":4},"5":{"PriceBoost":5}})");
  // A result of 8 means the download was used, 4 that it was refused as a whole and the built-in
  // table read. A number written as text passes; a word, an array, a key that is no number, a row
  // that is no object, an empty row or a missing row does not, even if row 4 itself is good.
  const std::pair<const char*, int> cases[] = {
      {R"({"4":{"PriceBoost":"8"},"5":{"PriceBoost":9}})", 8},
      {R"({"4":{"PriceBoost":"four"},"5":{"PriceBoost":9}})", 4},
      {R"({"4":{"PriceBoost":[8]},"5":{"PriceBoost":9}})", 4},
      {R"({"4":{"PriceBoost":8},"5":{"PriceBoost":9},"six":{"PriceBoost":9}})", 4},
      {R"({"4":8,"5":{"PriceBoost":9}})", 4},
      {R"({"4":{},"5":{"PriceBoost":9}})", 4},
      {R"({"4":{"PriceBoost":8}})", 4},  // from before there was a booster 5
      {"{}", 4}};
  for (const auto& [table, price] : cases) {
    // Without this, a loader that set nothing would pass with the price of the case before.
    Tuning::PriceBoost_4 = 0;
    Download("BoostShop", table);
    ConnectDB::LoadInfoBosster();
    EXPECT_EQ(Tuning::PriceBoost_4, price) << table;
  }
}

TEST_F(TablesTest, TheVideoOfferSetsOnlyItsOwnNumbers) {
  Write("WatchVideoOffer", R"({"raterewardAds1":1,"raterewardAds2":2,"raterewardAds3":3,"IDWorldMap":7,
    "rewardAdsCoin1":1,"rewardAdsCoin2":2,"rewardAdsCoin3":3,"rewardAdsCoin4":44,
    "rewardAdsGem1":1,"rewardAdsGem2":2,"rewardAdsGem3":3,"rewardAdsGem4":4})");
  Write("CustomerAds", R"({"CoinsWeight":1,"Coins":2,"GemsWeight":3,"Gems":4,"IDWorldMap":7,"BoostWeight1":1,
    "Boost1":1,"BoostWeight3":3,"Boost3":3,"BoostWeight7":7,"Boost7":77,"BoostWeight8":8,"Boost8":8})");
  // One call reads both tables: the 44 comes from WatchVideoOffer and the 77 from CustomerAds.
  ConnectDB::LoadWatchVideoOffer();
  EXPECT_EQ(Tuning::rewardAdsCoin4, 44);
  EXPECT_EQ(Tuning::Customerads_Boost7, 77);
  // Both tables have a column with the name of this member and the value 7. The 1 from the
  // constructor must survive, or loading an offer would move the player to another world.
  EXPECT_EQ(RunState::IDWorldMap, 1);
}

TEST_F(TablesTest, ColumnsFillTheirMembers) {
  // Row and column together choose the member, and the row's number need not appear in its name:
  // Coins2 of row 18 goes to CoinsPack8Sales. The column Unknown has no member and must not
  // disturb its neighbours.
  Write("Shop", R"({"2":{"gems":20,"Gems2":25,"IH":3,"Unknown":1},"18":{"Coins2":8},"9":{"IDBoost":"1,3,11"},
                    "15":{"IDBoost":"5","AllBoost":2}})");
  ConnectDB::LoadDataShop();
  EXPECT_EQ(std::tuple(Tuning::GemsPack2, Tuning::GemsPack2Sales, Tuning::infinityHeartGemPack2),
            std::tuple(20, 25, 3));
  EXPECT_EQ(Tuning::CoinsPack8Sales, 8);
  // A text of numbers with commas becomes a list, and a single number a list of one.
  EXPECT_EQ(Tuning::lstBoostCombo3, (std::vector{1, 3, 11}));
  EXPECT_EQ(Tuning::lstBoostHelperPack, std::vector{5});

  // The same column can mean different members by row: BonusX3 is valueBoost_5 in row 5, but
  // BonusX3Boost_6 in row 6, where Infor gives valueBoost_6. The price of row 13 is that of a
  // heart.
  Write("BoostShop",
        R"({"5":{"BonusX3":50,"LevelUnlock":4},"6":{"Infor":1.5,"BonusX3":2},"13":{"PriceBoost":9}})");
  ConnectDB::LoadInfoBosster();
  EXPECT_EQ(
      std::tuple(Tuning::valueBoost_5, Tuning::valueBoost_6, Tuning::BonusX3Boost_6, Tuning::priceBuyHeart),
      std::tuple(50, 1.5, 2, 9));
  EXPECT_EQ(Tuning::LevelUnlockBoost[5], 4);

  // Offers are sorted by index, and equal ones keep the order of the table: the indexes 3, 1, 3 of
  // the IDs 1, 2, 3 give 2, 1, 3.
  Write("ExchanceCoinShop", R"([{"index":3,"ID":1},{"index":1,"ID":2},{"index":3,"ID":3}])");
  ConnectDB::LoadExchanceCoin();
  std::string order;
  for (const ItemExchanceCoinData& offer : SharedCaches::itemExchanceCoinDatas) order += Cat(offer.ID);
  EXPECT_EQ(order, "213");
}

TEST_F(TablesTest, ALevelIsReadWithItsOrders) {
  Write("GamePlay12",
        R"({"4":{"Mode":1,"CusNum":60,"TimeWait":25,"FlagHard":1,"GemRewardHard":2,"ExtraTime":5},
                          "5":{"FlagHard":1,"GemRewardHard":1,"NeedToUpgrade":"3_2,5_4"}})");
  Write("Cus_Order12", R"({"4":[{"IdFood1":1},{"IdFood1":2,"IdFood2":3}]})");
  ConnectDB::LoadInfoGameplay(4, 2);
  ConnectDB::LoadCusNum("Cus_Order12", 4);
  EXPECT_EQ(std::tuple(LevelState::Mode_Level, LevelState::CUS_NUM, LevelState::TIME_CUS),
            std::tuple(1, 60, 25.f));
  // FlagHard is 1 in both levels, so GemRewardHard decides: 2 makes level 4 super hard and not
  // hard, 1 makes level 5 hard.
  EXPECT_TRUE(LevelState::isSuperHard && !LevelState::isHardLevel);
  // Max_Cus counts the two orders of the level, while CUS_NUM is the 60 of its row. The list
  // starts at 0, so entry 1 is the second order.
  EXPECT_EQ(LevelState::Max_Cus, 2);
  EXPECT_EQ(LevelState::_infoCusLevel[1].IDFood2, 3);

  ConnectDB::LoadInfoGameplay(9, 2);  // a level that is not there leaves the last one
  EXPECT_EQ(LevelState::CUS_NUM, 60);
  ConnectDB::LoadInfoGameplay(5, 2);
  EXPECT_TRUE(LevelState::isHardLevel);

  // "3_2,5_4" asks for item 3 at level 2 and item 5 at level 4. One item below its level is enough
  // to recommend an upgrade; with 2 and 4 both are met.
  struct {
    int item3, item5;
    bool recommends;
  } cases[] = {{1, 4, true}, {2, 3, true}, {2, 4, false}};
  for (auto [item3, item5, recommends] : cases) {
    DataManager::GetDataRes(1).dataUpgrade.SetData({3, item3});
    DataManager::GetDataRes(1).dataUpgrade.SetData({5, item5});
    EXPECT_EQ(ConnectDB::CheckShowItTimeToUp(1, 5, 2), recommends) << item3 << " " << item5;
  }
}

TEST_F(TablesTest, PricesFollowUpgrades) {
  Write("Upgrade2",
        R"({"2":[{"Index":9,"TimeBurn":4.5},{"Index":7,"TimeBurn":5}],"6":[{"Index":3},{"Index":5}],
                        "7":[{"Index":2}],"8":[{"Index":10}]})");
  RunState::IDRestaurant = 2;
  Common::LoadFoodPrice(2);
  // With no upgrade saved, the first entry of each row counts.
  EXPECT_EQ(std::tuple(Common::Res2_TimeCookEgg, Common::Res2_TimeBurntEgg), std::tuple(9.f, 4.5f));
  // The dish adds up items 6, 7 and 8: 3 + 2 + 10 = 15. At level 2 item 6 gives 5 instead of 3,
  // hence 17 below.
  EXPECT_EQ(Common::GetPriceRes2(5), 15);
  DataManager::GetDataRes(2).dataUpgrade.SetData({6, 2});
  // Level 9 of a row with two entries takes the last one, so the cooking time becomes 7, and that
  // is also what the preference holds.
  DataManager::GetDataRes(2).dataUpgrade.SetData({2, 9});  // more than there is
  Common::LoadFoodPrice(2);
  EXPECT_EQ(Common::GetPriceRes2(5), 17);
  EXPECT_EQ(Preferences::Float("Res2_TimeCookEgg"), 7);
  // Doubling works on the price when it is asked for, without another load: 17 becomes 34. The tip
  // stays at 3.
  LevelState::isDoubleCoin = true;
  EXPECT_EQ(Common::GetPriceRes2(5), 34);
  EXPECT_EQ(Common::GetCoinTips(5), 3);
  EXPECT_EQ(Common::GetCoinTips(12), 0);
  Common::CheckAddScoreAchivement(1);
  Common::CheckAddScoreAchivement(5);
  EXPECT_EQ(DataManager::GetDataAchievement().GetScoreAchiment(15), 1);
}

TEST_F(TablesTest, EveryDishOfEveryRestaurantHasAPriceAndATip) {
  // Item n costs 2^(n-1), so that each sum tells its ingredients.
  std::string items;
  for (int n = 1; n <= 18; ++n)
    items += Cat(n > 1 ? "," : "", "\"", n, "\":[{\"Index\":", 1 << (n - 1), "}]");
  // The number of dishes by restaurant, with restaurant 1 at index 0.
  constexpr int dishes[] = {6, 10, 12, 10, 10, 12, 13, 22};
  for (int restaurant = 1; restaurant <= 8; ++restaurant) {
    Write(Cat("Upgrade", restaurant), "{" + items + "}");
    // GetCoinTips is given no restaurant, so the current one has to be set before it is asked.
    RunState::IDRestaurant = restaurant;
    Common::LoadFoodPrice(restaurant);
    std::set<int> prices;
    for (int dish = 1; dish <= dishes[restaurant - 1]; ++dish) {
      prices.insert(Common::GetPrice(restaurant, dish));
      EXPECT_GT(Common::GetCoinTips(dish), 0) << restaurant << " " << dish;
    }
    // A set drops duplicates, so two dishes with the same ingredients would make it smaller than
    // the number of dishes.
    EXPECT_EQ(int(prices.size()), dishes[restaurant - 1]) << restaurant;
    EXPECT_FALSE(prices.contains(0));
  }
  // Dish 17 needs the items 8 to 13, which is 8064. Dish 8 of restaurant 7 needs 9, 10 and 12,
  // which is 2816.
  EXPECT_EQ(Common::GetPriceRes8(17), (1 << 7) + (1 << 8) + (1 << 9) + (1 << 10) + (1 << 11) + (1 << 12));
  EXPECT_EQ(Common::GetPriceRes7(8), (1 << 8) + (1 << 11) + (1 << 9));
}

TEST_F(TablesTest, AchievementsAreShownByTheirProgress) {
  Write("Achievement", R"({"1":{"Level1":10,"NumAchivement":1},"2":{"Level3":60,"NumAchivement":5},
                           "3":{"Level1":0,"NumAchivement":2},"4":{"Level1":10,"NumAchivement":5}})");
  ConnectDB::LoadDataAchievement();
  DataAchievement& reached = DataManager::GetDataAchievement();
  // The third number is how many steps are done, and the next step gives the goal: 2 done of
  // achievement 2 means Level3, so 30 of 60 is 0.5.
  reached.SetData({1, 50, 1});
  reached.SetData({2, 30, 2});
  reached.SetData({4, 5, 0});
  ConnectDB::OnSetdataAchie();
  std::string order;
  for (const AchievementObj& shown : ConnectDB::ListAchivementObj)
    order += Cat(shown.archivnetType, ":", shown.percentDone, " ");
  // The furthest comes first and equal ones keep their order. A goal of 0 gives 0 and no division
  // by zero, and an achievement with all its steps done gets -1, which puts it last.
  EXPECT_EQ(order, "2:0.5 4:0.5 3:0 1:-1 ");
}

TEST_F(TablesTest, VideosPayByTheirNumberAndThenAsTheLast) {
  ExpectError("table RewardWatchVideo is missing");
  ConnectDB::LoadRewardWatchAdsRate();
  Write("RewardWatchVideo", R"({"1":{"Coins":10},"2":{"Coins":20},"3":{"Coins":30}})");
  // WatchAds counts from 0 and the rows from 1, so two watched videos pay row 3. From there on the
  // last row stays.
  int coins[] = {10, 20, 30, 30, 30};
  for (int watched = 0; watched < 5; ++watched) {
    RunState::WatchAds = watched;
    ConnectDB::LoadRewardWatchAdsRate();
    EXPECT_EQ(Tuning::CoinADS, coins[watched]);
  }

  // The table is kept after its first load, so it must be emptied for the new file to be read.
  // WatchAds is still 4 here, far past the single row.
  ConnectDB::_tableRewardVideo.clear();
  Write("RewardWatchVideo", R"({"1":{"Coins":7}})");  // with one row, too
  ConnectDB::LoadRewardWatchAdsRate();
  EXPECT_EQ(Tuning::CoinADS, 7);
}

TEST_F(TablesTest, AnOldSeasonPaysOnceWhatWasNotClaimed) {
  Write("SeasonPass", R"({"0":{"ID":0,"TypeRewardFree":"15","CountRewardFree":"1"},
                          "1":{"ID":1,"Point":5,"TypeRewardBuy":"15,1","CountRewardBuy":"10,2","TypeRewardFree":"17",
                               "CountRewardFree":"3"},
                          "2":{"ID":2,"Point":5,"TypeRewardFree":"15","CountRewardFree":"100"}})");
  Write("SeasonPass_LastGift",
        R"([{"TypeReward":"15,14","CountReward":"5,6"},{"TypeReward":"15","CountReward":"9"}])");
  Write("DailyTask", R"({"1":[],"2":[],"3":[],"4":[],"5":[],"6":[],"7":[],"8":[]})");  // gems count for them
  DataSeasonPass& pass = DataManager::GetDataModel().dataSeasonPass;
  // The points of the rows add up: 7 is enough for the 5 of row 1, but not for the 10 that row 2
  // takes. The level is therefore 1.
  pass.SSP_POINT = 7;
  pass.SSP_PURCHASE = "OK";
  // The free gift of row 0 is already taken, so its one gem must not be paid again.
  pass.Claimed(0, false) = true;
  ConnectDB::LoadSeasonPass();
  EXPECT_EQ(ConnectDB::LastGiftSSPReward,
            (std::vector<Reward>{{REWARD_TYPE::Gems, 5}, {REWARD_TYPE::Coins, 6}}));
  EXPECT_EQ(Preferences::Int("SSP_LEVEL_WHEN_STARTGAME"), 1);

  DateTime now = DateTime::Of(2026, 3, 1, 12);
  Clock::SetUtc(now);
  // A season of 29 days is still running and pays nothing; one of 31 days is over.
  pass.SSP_TIME_START = Dates::ConvertTimeToString(now.AddDays(-29));
  ConnectDB::AutoAddDataRewardSSPOutDate();
  EXPECT_EQ(GameConstan::GetGem(), 0);
  pass.SSP_TIME_START = Dates::ConvertTimeToString(now.AddDays(-31));
  // The second round must leave the same totals. The 10 gems are the bought gift of row 1, without
  // the claimed 1, the 100 of row 2 and the 5 of the last gift.
  for (int start = 0; start < 2; ++start) {
    ConnectDB::AutoAddDataRewardSSPOutDate();
    EXPECT_EQ(GameConstan::GetGem(), 10);
    EXPECT_EQ(DataManager::m_DataCurrency.Boost1, 2);
    EXPECT_EQ(DataManager::m_DataCurrency.TotalCard, 9);
  }
}

TEST_F(TablesTest, TheCountryChoosesVariantsOfTables) {
  Write("IAPCountry", R"({"1":{"CountryCode":"US"}})");
  Write("DailyTaskRefresh", R"({"1":{"Numprice":5},"2":{"Numprice":3}})");
  // A country that is in the table gets the ordinary rows, another one the variant. Case matters,
  // so "us" is not found. The case without a country has to come first, because the preference
  // stays once it is set.
  struct {
    const char* country;
    bool variant;
  } cases[] = {{"", false}, {"US", false}, {"us", true}, {"VN", true}};
  for (auto [country, variant] : cases) {
    if (*country) Preferences::SetText("PLAYER_COUNTRY", country);
    // This sets CountryAds, by which the next load chooses between row 1 with 5 and row 2 with 3,
    // so the order matters.
    ConnectDB::CheckIAPCountry();
    ConnectDB::LoadDataFreshDailyTask();
    EXPECT_EQ(Tuning::CountryAds, variant) << country;
    EXPECT_EQ(ConnectDB::DailyTaskRefresh.Numprice, variant ? 3 : 5);
  }
}

// There is no fixture and nothing is written, so a table that is absent or does not fit its loader
// shows up as an error here.
TEST(OwnTablesTest, AllLoadWithoutAnError) {
  RunState::IDRestaurant = 1;
  ConnectDB::LoadDataGame();
  for (auto load : {ConnectDB::LoadBundle, ConnectDB::GetWeekGiftShop, ConnectDB::GetDailyGiftShop,
                    ConnectDB::LoadDailyBonus, ConnectDB::OnSetdataAchie, ConnectDB::LoadSpinWheelReward,
                    ConnectDB::LoadDataCreateTeam, ConnectDB::LoadRewardLoginFB,
                    ConnectDB::LoadCoutryLanguage, ConnectDB::LoadThanksUpdate, ConnectDB::LoadInfoVersion,
                    ConnectDB::LoadVersionBundle, ConnectDB::LoadInfoTestButton, ConnectDB::LoadPriceFood})
    load();
  // These loaders take a number and so cannot stand in the list above.
  for (int kit : {1, 2}) ConnectDB::LoadStaterKit(kit);
  for (int world : {1, 2}) ConnectDB::LoadRewardWorld(world);
  EXPECT_EQ(ErrorCount(), 0);
  EXPECT_GT(Tuning::rewardAdsCoin1, 0);  // a video pays
}
