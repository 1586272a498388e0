// What is paid for is granted, once.
#include <gtest/gtest.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/device/DeviceCard.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "game/app/LoadAds.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/shop/AddScorePiggy.h"
#include "game/shop/IAPControler.h"
#include "game/shop/RewardIAP2020.h"
#include "game/shop/ShopAI.h"
#include "game/ui/popups/UIController.h"

using enum REWARD_TYPE;
using P = Products;

namespace {
class Purchase : public testing::Test {
 protected:
  // The process number keeps test runs side by side apart. Forked children inherit the finished
  // text and so work in their parent's folder.
  const std::string folder = Cat(testing::TempDir(), "purchase", int(getpid()));
  // Refers to the game's one static purse, so tests see what a purchase changes at once.
  DataCurrency& purse = DataManager::m_DataCurrency;

  Purchase() { Files::UseFolder(folder); }
  ~Purchase() override {
    // The stage goes first, then the preferences are closed, and only then is the folder that
    // holds their file removed.
    Stage::Clear();
    Preferences::Close();
    Files::Remove(folder);
  }

  static void Wait(double seconds = 0.1) {
    for (double time = 0; time < seconds; time += 0.02) Stage::Frame(0.02);
  }
  // On a map without a screen: what is granted stays in LstItemReward.
  IAPControler& Start() {
    // Opened here and not in the constructor, so the parent in the forking test leaves the file to
    // its children.
    Preferences::Open(Files::Data() + "/preferences.db");
    GameSetting::IDWorldMap = 1;
    GameSetting::STATUSGAME = STATUSGAME::SceneMap;
    ConnectDB::LoadDataGame();
    Templates::Create("Prefabs/Managers");
    Wait(0.5);
    return IAPControler::instance();
  }
  // Waits 0.1 s after the tap, enough for the store to answer at its usual pace. After
  // SetSlow(true) the order is still open when this returns.
  static void Buy(const std::string& product, std::function<void()> granted = {}, bool fromRow = false) {
    IAPControler::Buy(product, IAPControler::instance(), std::move(granted), fromRow);
    Wait();
  }
  // What is neither a booster nor coins or gems counts as 0.
  int Owned(REWARD_TYPE type) {
    if (BOOST_TYPE booster; FindBooster(int(type), booster)) return purse.GetBooster(booster);
    return type == Coins ? GameConstan::GetCoin() : type == Gems ? GameConstan::GetGem() : 0;
  }
};
}  // namespace

TEST_F(Purchase, EveryProductGivesWhatItShowsAndEndsAdverts) {
  IAPControler& core = Start();
  // The piggy bank pays what it holds, so it needs something in it.
  GameSetting::GemPiggy = 70;
  ASSERT_EQ(Store::Products().size(), 41u);
  for (const ShopProduct& product : ShopProduct::All()) {
    SCOPED_TRACE(product.id.Get());
    std::map<REWARD_TYPE, int> expected;
    // Kinds that a product does not show stay in the map with their old number, so a grant that is
    // not shown fails as well.
    for (int kind = 1; kind <= int(HelpingHand); ++kind)
      expected[REWARD_TYPE(kind)] = Owned(REWARD_TYPE(kind));
    const int purchases = purse.CountPurchase;
    // Cleared in each round, so that this very product has to end the adverts.
    purse.NoAds = "";
    Buy(product.id);
    EXPECT_FALSE(core.LstItemReward.empty());
    for (const Reward& shown : std::exchange(core.LstItemReward, {}))
      if (expected.contains(shown.type)) expected[shown.type] += shown.amount;
    for (auto [type, amount] : expected) EXPECT_EQ(Owned(type), amount) << NameOf(type);
    EXPECT_EQ(purse.NoAds, "ok");
    // The addresses are compared, not the names: the one exception is that very entry of the
    // product table, whatever it is called.
    EXPECT_EQ(purse.CountPurchase, purchases + (&product.id != &P::IAP_REMOVE_ADS_NORMAL));
  }
}

TEST_F(Purchase, TheWelcomePackHasBoostersOnlyInTheShop) {
  IAPControler& core = Start();
  GameSetting::IDRestaurant = 3;
  // Bought outside the shop's row it gives coins and gems and notes the purchase under the
  // restaurant's number. The same product from the row adds two of Boost3 and uses the key without
  // a number.
  Buy(P::IAP_WELCOMEPACK_SALE);
  EXPECT_EQ(core.LstItemReward, (std::vector<Reward>{{Coins, 800, 1}, {Gems, 80}}));
  EXPECT_TRUE(Preferences::Has("BUY_STARTER_PACK_3") && !Preferences::Has("BUY_STARTER_PACK"));
  EXPECT_FLOAT_EQ(core.Price, 3.99f);
  EXPECT_EQ(purse.TypeUser, "PUR_2.99");
  Buy(P::IAP_WELCOMEPACK_SALE, {}, true);
  EXPECT_EQ(purse.Boost3, 2);
  EXPECT_TRUE(Preferences::Has("BUY_STARTER_PACK"));
}

TEST_F(Purchase, PacksSkipBoostersThatAreNotSold) {
  IAPControler& core = Start();
  // Five numbers go in and two rewards of 3 come out: 2 and 12 are left out, and 4 counts once
  // although it is given twice. The second call leaves out 2 and 12 in the same way.
  core.SetReward({{26, 2, 12, 4, 4}, 3}, 0, 0, "test");
  core.SetListReward({2, 12, 27, 13}, {1, 1, 1, 1}, 0, 0, "test");
  EXPECT_EQ(core.LstItemReward, (std::vector<Reward>{{FastServe, 3}, {HelpingHand, 3}, {Heart, 1}}));
  EXPECT_EQ(purse.Boost2 + purse.Boost12, 0);
}

TEST_F(Purchase, OneThatIsToldLateGetsItsOwnGrantAsItWasAtTheTap) {
  Start();
  const int gems = GameConstan::GetGem();
  std::string told;
  Store::SetSlow(true);
  // The bank holds 70 at the tap and nothing when the store answers. The grant must follow the
  // tap.
  GameSetting::GemPiggy = 70;
  Buy(P::IAP_PiggyBank, [&] { told += "piggy"; });
  GameSetting::GemPiggy = 0;
  // Answers the next card at once, and the order for the vault comes to nothing: no gems and no
  // callback.
  DeviceCard::answers = {1};
  Buy(P::IAP_GEM_PACK8, [&] { told += "vault"; });
  // The first order for this product is still open, so a second one is not taken.
  Buy(P::IAP_PiggyBank, [&] { told += "twice"; });
  Store::SetSlow(false);
  Wait();
  EXPECT_EQ(GameConstan::GetGem(), gems + 70);
  EXPECT_EQ(told, "piggy");
}

TEST_F(Purchase, OneWheelTurnsOnThePriceWhileTheStoreWorks) {
  Start();
  Text& price = Object::Create("price").Add<Text>();
  // Asks for the price three times in a row, as frames would, to show that the wheel is not added
  // again with each call.
  auto wheels = [&] {
    for (int frame = 0; frame < 3; ++frame) PackLabels::ShowPrice(price, P::IAP_PiggyBank);
    return price.object().AllBelow<LoadAds>(false).size();
  };
  EXPECT_EQ(wheels(), 0u);
  // The second order shows that the wheel can come back after it was taken away.
  for (int order = 0; order < 2; ++order) {
    Store::SetSlow(true);
    Buy(P::IAP_PiggyBank);
    EXPECT_EQ(wheels(), 1u);
    EXPECT_EQ(price.text, "");
    Store::SetSlow(false);
    Wait();
    EXPECT_EQ(wheels(), 0u);
    EXPECT_EQ(price.text, "$2.99");
  }
}

TEST_F(Purchase, CoinsGoToTheWorldWhereTheyWereOrdered) {
  Start();
  const int here = DataManager::GetWorldmapCoins(1), there = DataManager::GetWorldmapCoins(2);
  Store::SetSlow(true);
  Buy(P::IAP_COMBO2);
  // The player changes worlds while the order is open. The coins belong to world 1, and world 2
  // must keep its number.
  GameSetting::IDWorldMap = 2;
  Store::SetSlow(false);
  Wait();
  EXPECT_GT(DataManager::GetWorldmapCoins(1), here);
  EXPECT_EQ(DataManager::GetWorldmapCoins(2), there);
}

TEST_F(Purchase, OneThatIsToldLateIsNoReasonToKeepThisSave) {
  Start();
  const int gems = GameConstan::GetGem();
  Store::SetSlow(true);
  // Written into the store's own file by hand while it is slow: an open order of which the game
  // has no note.
  const Json books =
      Json::Object({{"unfinished",
                     Json::List({Json::Object({{"product", P::IAP_GEM_PACK3.Get()}, {"receipt", "old"}})})}});
  ASSERT_TRUE(Files::Write(Files::Data() + "/store.json", books.Print()));
  // Removes what Start may have marked, so that HasPlayed could only become true through the late
  // grant.
  Preferences::Delete("UNSENT_CHANGES");
  Store::SetSlow(false);
  Wait();
  EXPECT_GT(GameConstan::GetGem(), gems);
  EXPECT_FALSE(DataSyncUtils::HasPlayed());
}

TEST_F(Purchase, NamesThatATableChangesCostNothing) {
  Start();
  // Copies of the names, since the products themselves are renamed below.
  const std::string third = P::IAP_GEM_PACK3, fifth = P::IAP_GEM_PACK5, file = Files::Data() + "/store.json";
  const int gems = GameConstan::GetGem();
  Store::SetSlow(true);
  Buy(P::IAP_GEM_PACK3);
  // An earlier version noted no name of its own.
  Json books = Json::Parse(*Files::Read(file)), unfinished = books["unfinished"];
  unfinished.Add(Json::Object({{"product", fifth}, {"receipt", "old"}, {"note", R"({"piggy":7})"}}));
  books.Set("unfinished", unfinished);
  ASSERT_TRUE(Files::Write(file, books.Print()));

  // The old name of pack 3 now belongs to pack 4. The order placed before must still pay as pack
  // 3, so the name alone cannot decide what is granted.
  P::IAP_GEM_PACK3 = "emeralds";
  P::IAP_GEM_PACK4 = third;
  P::IAP_GEM_PACK5 = "rubies";
  // The store learns the new names in DoReInit; until then there is no price and the button says
  // Buy.
  EXPECT_EQ(PackLabels::Price("emeralds"), Words::Get("Buy"));
  IAPControler::DoReInit();
  Wait();
  EXPECT_EQ(PackLabels::Price("emeralds"), "$9.99");
  EXPECT_EQ(GameConstan::GetGem(), gems + GameSetting::GemsPack3Sales + GameSetting::GemsPack5Sales);
}

// The next start may find another device's save, which knows nothing of the purchase.
TEST_F(Purchase, AKilledGameGrantsOnceOrWasNeverCharged) {
  // The exit code of a child that starts the game and does this; -1 when it was killed.
  auto run = [&](const std::function<int()>& play) {
    const pid_t child = fork();
    // _exit ends the child without destructors, so it does not clear away the folder that its
    // parent and the next child still need.
    if (child == 0) Start(), _exit(play());
    int status = 0;
    waitpid(child, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  };
  bool ended = false;
  // The time until the kill grows by about a third, 20, 26, 34, 45 and so on, until a child gets
  // to its end unharmed. The bound keeps it below a full second, which is as much as the
  // microseconds field can hold.
  for (int delay = 20; !ended && delay < 1'000'000; delay += delay / 3) {
    Files::Remove(Files::Data());
    Files::MakeFolder(Files::Data());
    ended = run([&] {
              // An empty interval makes the timer fire once. Nothing handles its signal, so it
              // kills the child wherever the purchase stands.
              const itimerval alarm{{}, {0, delay}};
              setitimer(ITIMER_REAL, &alarm, nullptr);
              Buy(P::IAP_StarterKit1_Sale);
              return 0;
            }) == 0;
    const bool isElsewhereAhead = delay % 2 == 0;
    const int granted = run([&] {
      if (isElsewhereAhead) {
        // A save that is further on, with level 9 reached and no trace of the purchase, takes the
        // place of this one before the count.
        DataSyncUtils::SaveData(R"({"cr_i":"{\"pg\":8}","world1_i":"{\"unlock\":9}"})");
        Wait();
        EXPECT_EQ(GameData::OnGetLevel(1), 9);
      }
      const int times = purse.CountPurchase;
      // Boosters, key and count must agree. 99 marks a purchase that was granted in part, a number
      // that cannot match what the store sold.
      return purse.Boost3 == 2 * times && Preferences::Has("BuyStarterKitPack1") == (times > 0) ? times : 99;
    });
    // A child killed early may leave no books at all, which counts as nothing sold.
    const std::string books = Files::Data() + "/store.json";
    const Json charged = Files::Exists(books) ? Json::Parse(*Files::Read(books)) : Json();
    EXPECT_EQ(granted, charged["sold"].Int()) << "killed after " << delay << " microseconds";
    // A killed child may have been charged or not, but one that ran to its end must have its
    // single grant.
    EXPECT_TRUE(granted == 1 || !ended);
    EXPECT_EQ(charged["unfinished"].Size(), 0u);
  }
  // Without this the loop could run out of delays and never have seen an undisturbed purchase.
  EXPECT_TRUE(ended);
}

// A crash can swallow the word that an order was granted. Then the store tells the order again.
TEST_F(Purchase, AnOrderThatIsToldAgainIsGrantedOnceAlsoOverImports) {
  Start();
  const std::string books = Files::Data() + "/store.json";
  Store::SetSlow(true);
  Buy(P::IAP_GEM_PACK3);
  // The books as they were with the order still open. Writing them back later makes the store
  // forget that it was granted.
  const std::string unfinished = *Files::Read(books);
  const int before = GameConstan::GetGem();
  Store::SetSlow(false);
  Wait();
  const int pack = GameConstan::GetGem() - before;
  EXPECT_GT(pack, 0);
  auto gemsAfterTellingAgain = [&] {
    EXPECT_TRUE(Files::Write(books, unfinished));
    IAPControler::DoReInit();
    Wait();
    return GameConstan::GetGem();
  };
  EXPECT_EQ(gemsAfterTellingAgain(), before + pack);
  // Turns the save that this device would send into the form that SaveData takes, by keeping the
  // "ch" part of each category. After this import the order must still be known as granted.
  Json theirs = Json::Object();
  const Json pushed = Json::Parse(DataSyncUtils::ToJson());
  for (const auto& [id, category] : pushed.Members()) theirs.Set(id, category["ch"]);
  DataSyncUtils::SaveData(theirs.Print());
  EXPECT_EQ(gemsAfterTellingAgain(), before + pack);
  // This save holds 8 gems and does not know the order, so telling it again has to grant the pack
  // once more: 8 + pack.
  DataSyncUtils::SaveData(R"({"cr_i":"{\"pg\":8}","world1_i":"{\"unlock\":9}"})");
  EXPECT_EQ(gemsAfterTellingAgain(), 8 + pack);
}

TEST_F(Purchase, ARestoreEndsAdvertsOnlyWhenItBringsSomething) {
  IAPControler& core = Start();
  auto restored = [&] {
    // Emptied before each attempt, so a filled text can only come from this restore.
    purse.NoAds = "";
    core.RestorePurchases();
    Wait();
    return !purse.NoAds.empty();
  };
  Store::canRestore = true;
  EXPECT_FALSE(restored());
  Buy(P::IAP_GEM_PACK1);
  EXPECT_TRUE(restored());
  Network::SwitchOn(false);
  EXPECT_FALSE(restored());
}

TEST_F(Purchase, PricesReadAsPeopleWriteThem) {
  // Whole amounts go without decimals and others have two. A currency without a known sign puts
  // its code in front, and thousands are parted by commas.
  EXPECT_EQ(IAPControler::PriceText({"", 5}), "$5");
  EXPECT_EQ(IAPControler::PriceText({"", 0.99, "EUR"}), "€0.99");
  EXPECT_EQ(IAPControler::PriceText({"", 1234200.5, "XYZ"}), "XYZ1,234,200.50");
  EXPECT_EQ(PackLabels::Discount(4.99f, 2.99f), 40);
  // 3.99 is 33.4 percent below 5.99 and is shown as 35, the nearest step of five; the 40.1 percent
  // above becomes 40. A normal price of 0 gives 0 instead of a division by it.
  EXPECT_EQ(PackLabels::Discount(5.99f, 3.99f), 35);
  EXPECT_EQ(PackLabels::Discount(0, 3.99f), 0);
}

TEST_F(Purchase, AnOfferFromAYearAheadLastsItsHoursFromNow) {
  const DateTime now = DateTime::Of(2027, 1, 1, 12);
  // An end up to 75 hours ahead is kept, also one that has passed. Anything later, as after a
  // clock that was set wrong, is cut to 75 hours from now.
  for (auto [hoursLeft, kept] : {std::pair{-2, true}, {75, true}, {76, false}, {24 * 365, false}}) {
    const DateTime end = PackLabels::Begin("COUNT_DOWN_TIME", now, hoursLeft);
    EXPECT_EQ(PackLabels::EndOf("COUNT_DOWN_TIME", now, 75), kept ? end : now.AddSeconds(75 * 3600))
        << hoursLeft;
  }
}

TEST_F(Purchase, TablesPromiseTheDiscountsThatTheStoreGives) {
  Start();
  // Normal product, sale product and the discount that the tables promise. Whoever changes one of
  // the prices has to change the promise with it.
  const std::tuple<std::string, std::string, int> offers[] = {
      {P::IAP_WELCOMEPACK, P::IAP_WELCOMEPACK_SALE, GameSetting::MoreStarterPack},
      {P::IAP_SUPER_WELCOMEPACK, P::IAP_SUPER_WELCOMEPACK_SALE, GameSetting::MoreSpecialPack},
      {P::IAP_MEGA_WELCOMEPACK, P::IAP_MEGA_WELCOMEPACK_SALE, GameSetting::MoreMegaPack},
      {P::IAP_REMOVE_ADS, P::IAP_REMOVE_ADS_SALE, ConnectDB::_objIAP.Bonus},
      {P::IAP_FEATURE_PACK1, P::IAP_FEATURE_PACK1_SALE, ConnectDB::_dicFeatureData[1].Bonus},
      {P::IAP_FEATURE_PACK2, P::IAP_FEATURE_PACK2_SALE, ConnectDB::_dicFeatureData[2].Bonus},
      {P::IAP_FEATURE_PACK3, P::IAP_FEATURE_PACK3_SALE, ConnectDB::_dicFeatureData[3].Bonus}};
  for (const auto& [normal, sale, bonus] : offers)
    EXPECT_EQ(PackLabels::Discount(GameSetting::getIAPPriceInt(normal), GameSetting::getIAPPriceInt(sale)),
              bonus)
        << sale;
}

TEST_F(Purchase, LargerPacksGiveAsManyMoreGemsForTheMoneyAsTheySay) {
  Start();
  auto gemsForADollar = [](int pack) {
    return float(GameSetting::Member<int>(Cat("GemsPack", pack, "Sales"))) /
           GameSetting::getIAPPriceInt(IAPItem::ProductOf(IAPItem::TypeOf("IAP_GEMPACK", pack)));
  };
  // Pack 1 is the measure, so the check begins at 2. With 1.2 times its gems for a dollar, a pack
  // may promise 15 to 25 percent more.
  for (int pack = 2; pack <= 8; ++pack)
    EXPECT_NEAR(GameSetting::Member<int>(Cat("SavePack", pack)),
                (gemsForADollar(pack) / gemsForADollar(1) - 1) * 100, 5)
        << pack;
}

TEST_F(Purchase, TheSmallShopOffersTheTwoSmallestPacksThatAreEnough) {
  Start();
  UIController& popups = Object::Create("popups").Add<UIController>();
  // The limits are exact: 40 missing gems are covered by pack 1, 41 need pack 2. Beyond 1500 only
  // pack 8 is left, and it fills both places.
  for (auto [missing, first, second] :
       {std::tuple{0, 1, 2}, {40, 1, 2}, {41, 2, 3}, {1500, 7, 8}, {1501, 8, 8}}) {
    popups.InitShopAI(missing);
    EXPECT_EQ(ShopAI::Instance->itemShopGem1->idPack, first) << missing;
    EXPECT_EQ(NameOf(ShopAI::Instance->iapItem2->iapType), Cat("IAP_GEMPACK", second)) << missing;
    // Closed so that the next round opens a new shop for its own number.
    ShopAI::Instance->Close();
  }
}

TEST_F(Purchase, TheRewardPopupClosesWithAnyNumberOfCells) {
  Start();
  // Without cells the popup has to go by itself, since no tap follows. With cells, 3 s let them
  // appear before the tap.
  for (auto [cells, oneByOne] : {std::pair{0, false}, {16, false}, {3, true}}) {
    auto& popup = Templates::Create("Prefabs/RewardIAP2020Popup").Need<RewardIAP2020>();
    popup.oneByOne = oneByOne;
    for (int i = 0; i < cells; ++i) popup.CreateOneItems(Cupcake, 1);
    Wait(3);
    if (cells) {
      EXPECT_EQ(popup.Parent->AllBelow<ItemRewardIAP2020>(false).size(), size_t(cells));
      popup.btnTaptocontinue->Click();
    }
    Wait(2);
    EXPECT_FALSE(RewardIAP2020::Instance) << cells;
  }
}

TEST_F(Purchase, WinsFillThePiggyBankWhileItsTimeRuns) {
  Start();
  struct Case {
    const char* why;
    int reached, won, stage, hoursLeft, before, after;
    bool bought = false;
  };
  // With these limits, 59 is still below the minimum and takes its full step of 5 to 64, past the
  // maximum. From 60 on the maximum holds, so 65 becomes 62.
  GameSetting::GemPiggyMin = 60, GameSetting::GemPiggyMax = 62;
  for (const Case& c : {Case{"too early", 11, 10, 1, 1, 0, 0},
                        {"the first step is not capped", 13, 12, 1, 1, 59, 64},
                        {"the second is", 13, 12, 1, 1, 60, 62},
                        {"it has run out", 13, 12, 1, -1, 20, 20},
                        {"it was bought", 13, 12, 1, 1, 20, 20, true},
                        {"a replay begins no new one", 32, 31, 2, -1, 20, 20},
                        {"a first win does", 32, 31, 1, -1, 20, 0},
                        {"also after a purchase", 32, 31, 1, 1, 20, 0, true}}) {
    GameData::OnSetLevelUnlock(1, c.reached);
    GameSetting::Num_Levels = c.won;
    // Leftovers of the case before are removed, so the rows do not depend on their order.
    Preferences::Delete(AddScorePiggy::boughtKey);
    if (c.bought) Preferences::SetText(AddScorePiggy::boughtKey, "Ok");
    Preferences::SetInt(AddScorePiggy::GEMPIGGYBANK_COLLECT, c.before);
    // A negative number of hours puts the end into the past, which is how a bank that has run out
    // is made.
    PackLabels::Begin(AddScorePiggy::endKey, DateTime::UtcNow(), c.hoursLeft);
    AddScorePiggy::AddPiggyBankPoint(c.stage);
    EXPECT_EQ(Preferences::Int(AddScorePiggy::GEMPIGGYBANK_COLLECT), c.after) << c.why;
  }
}
