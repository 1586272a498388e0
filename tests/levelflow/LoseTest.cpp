// A lost level: the offers to go on, what the loss costs, and another try.
#include "engine/base/Log.h"
#include "engine/device/DeviceCard.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/DontGiveUp.h"
#include "game/levelflow/GameLost.h"
#include "game/levelflow/LevelFailed.h"
#include "game/levelflow/LostLevel.h"
#include "game/ui/popups/UIController.h"
#include "tests/levelflow/ShopWithPopups.h"

// A running level 12 with three lives, so a single loss shows as 2. The offers and the popups of a
// loss are reached through their static instances, as the game itself opens them.
class LoseTest : public ShopWithPopups {
 protected:
  LoseTest() : ShopWithPopups(12, 12) {
    ConnectDB::LoadDataGame();
    GameSetting::GOAL = 50;
    GameConstan::SetHeart(3);
  }
  void Open() {
    OpenCounter();
    Templates::Create("Prefabs/Managers");
    Wait(2);
  }
  // Counts the popups of a loss on the whole stage, which shows whether one loss was reported
  // twice.
  static int Losses() { return int(Stage::Root().AllBelow<LevelFailed>().size()); }
};

TEST_F(LoseTest, ABoosterAPurchaseOrAVideoGoesOnWithTheLevel) {
  GameSetting::PriceBoost_7 = 8;
  Purse().Boost7 = 1;
  Purse().Gems = 8;
  Open();
  UIGameplayManager& host = *UIGameplayManager::Instance;
  // The order is booster, gems, video. The offer must be open, as its instance is used unchecked.
  auto shown = [] {
    const NeedBuyCus& offer = *NeedBuyCus::intance;
    return std::array{offer.btnOK->object().IsShown(), offer.btnBuy1->object().IsShown(),
                      offer.btnWatch->object().IsShown()};
  };
  // The level goes on when the offer is closed, both marks are lowered and the new customers are
  // counted in. One of them comes in at once, so 3 new ones leave 2 still to come.
  auto goesOn = [](int customers) {
    return !NeedBuyCus::intance && !GameSetting::isNeedCus && !GameSetting::isOnPause &&
           GameManage::Instance->totalCusLevel == customers &&
           GameManage::Instance->CusNum_Level == customers - 1;  // one comes at once
  };
  host.onShowNMC();
  EXPECT_TRUE(GameSetting::isNeedCus && GameSetting::isOnPause);
  // Whoever owns the booster is offered nothing else; gems and video appear only when the stock is
  // empty.
  EXPECT_EQ(shown(), (std::array{true, false, false}));
  NeedBuyCus::intance->OnClickUseBoostItem();
  EXPECT_TRUE(goesOn(3));
  EXPECT_EQ(Purse().Boost7, 0);

  host.onShowNMC();
  EXPECT_EQ(shown(), (std::array{false, true, true}));
  NeedBuyCus::intance->onClickBuy1Button();
  EXPECT_TRUE(goesOn(3));
  EXPECT_EQ(Purse().Gems, 0);
  // The booster and the purchase are counted here. The videos are not, as the same 2 after all of
  // them shows.
  EXPECT_EQ(GameSetting::Count_NMC, 2);

  const int videos = GameSetting::FreeBoostAdsQuantity;
  for (int video = 0; video < videos; ++video) {
    host.onShowNMC();
    EXPECT_TRUE(shown()[2]) << video;
    if (video == 0) {  // left before its end
      // The first video is broken off. The offer stays open, and the attempt does not use up one
      // of the day's videos, since the loop still gets its full number of them.
      DeviceCard::answers = {0};
      NeedBuyCus::intance->WatchAds();
      Wait(0.1f);
      EXPECT_TRUE(NeedBuyCus::intance);
    }
    NeedBuyCus::intance->WatchAds();
    Wait(0.1f);
    EXPECT_TRUE(goesOn(GameSetting::CusRewardNMC)) << video;
  }
  host.onShowNMC();
  EXPECT_EQ(shown(), (std::array{false, true, false})) << "no more videos today";
  EXPECT_EQ(GameSetting::Count_NMC, 2);

  // Back from the gem shop, which had to lower the mark.
  NeedBuyCus::intance->onClickBuy1Button();
  EXPECT_TRUE(NeedBuyCus::intance) << "too few gems";
  // The mark is lowered by hand, as the shop would leave it. Showing the offer again must raise it
  // and also bring the buttons up to date, now that two boosters are there.
  GameSetting::isNeedCus = false;
  Purse().Boost7 = 2;
  host.onShowNMC();
  EXPECT_EQ(shown(), (std::array{true, false, false}));
  EXPECT_TRUE(GameSetting::isNeedCus);
}

TEST_F(LoseTest, ASecondChanceForgivesWhatWasBroken) {
  GameSetting::Condition_Level = 3;
  Open();
  Wait(7);
  // The lines below reach into this customer, so the test stops here if nobody has ordered yet.
  ASSERT_TRUE(At(0) && At(0)->isOrder);
  HeartTimeLest& patience = *At(0)->StatusObj->TimeLest;
  // Almost out of time, so a value above 19 later on can only come from the second chance.
  patience.timeTemp = 2;
  GameSetting::isHungry = GameSetting::isItemFire = true;
  UIGameplayManager::Instance->onShowChance(int(LEVEL_TYPE::NO_CUSTOMER_LEAVE));
  EXPECT_EQ(UIChanceHandle::Instance->txtTitle->GetCurrentContent(), Words::Get("2nd4"));
  UIChanceHandle::Instance->OnClickUseBoostItem();
  EXPECT_FALSE(GameSetting::isHungry || GameSetting::isItemFire || GameSetting::isNeedBoostChance);
  // The chance is noted as used, while the marks of what went wrong are cleared.
  EXPECT_TRUE(GameSetting::isUsedChanceBoost && GameSetting::isUseBoost9);
  EXPECT_GT(patience.timeTemp, 19);
}

TEST_F(LoseTest, GivingUpWithTwoOffersOpenLosesTheLevelOnce) {
  Open();
  UIGameplayManager::Instance->onShowNMC();
  UIGameplayManager::Instance->onShowChance(int(LEVEL_TYPE::NO_BURN));
  UIController::Instance->InitDontGiveUp();
  // Staying closes only the question; both offers behind it remain and nothing is lost yet.
  DontGiveUp::Instance->KeepPlay();
  EXPECT_TRUE(!DontGiveUp::Instance && NeedBuyCus::intance && UIChanceHandle::Instance);
  EXPECT_EQ(Losses(), 0);
  UIController::Instance->InitDontGiveUp();
  // Giving up closes both offers with the question. Each of them could report the loss, but only
  // one loss and one life may be counted, from 3 to 2.
  DontGiveUp::Instance->Hide();
  EXPECT_FALSE(DontGiveUp::Instance || NeedBuyCus::intance || UIChanceHandle::Instance);
  EXPECT_FALSE(GameSetting::isNeedCus || GameSetting::isNeedBoostChance);
  EXPECT_EQ(Losses(), 1);
  EXPECT_EQ(GameConstan::GetHeart(), 2);
}

TEST_F(LoseTest, ARefusalWarnsOfWhatElseWouldBeLost) {
  DataManager::GetDataWorld(1).UnlockState = 40;
  GameSetting::EventInfo = {.id = 5, .status = 1};
  GameSetting::EventInfo.time_to = GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(1));
  EXPECT_EQ(Stakes::Now().tournament, 0);
  // The event's id 5 is part of both keys used here.
  Preferences::SetInt("Score_Event5", 7);
  GameSetting::ScorePlus = 4;
  EXPECT_EQ(Stakes::Now().tournament, 0);  // the invitation was not seen
  Preferences::SetText("ShowEvent5", "Ok");
  // The 7 points already saved and the 4 of this level are both at stake.
  EXPECT_EQ(Stakes::Now().tournament, 11);
  GameSetting::EventInfo.status = 0;
  EXPECT_EQ(Stakes::Now().tournament, 0);

  GameSetting::OpenFoodFest = 1;
  Preferences::SetText("TIME_END_FOODFEST", GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(1)));
  EXPECT_FALSE(Stakes::Now().festival);
  // A single point is enough to have something to lose at the festival.
  Preferences::SetInt("SCORE_FOODFEST", 1);
  EXPECT_TRUE(Stakes::Now().festival);
  // Once the last box is reached its points can no longer be lost, so there is nothing to warn of.
  Preferences::SetInt("SCORE_FOODFEST", ConnectDB::FoodFestData.Point3);
  EXPECT_FALSE(Stakes::Now().festival);

  auto& start = DataManager::dataModel.dataSeasonPass.SSP_TIME_START;
  start = GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(-5));
  GameManage::CheckFirlPlayLevel();
  EXPECT_GT(Stakes::Now().season, 0);
  // After 32 days the season is over, and its stake falls back to 0.
  start = GameSetting::ConvertTimeToString(DateTime::UtcNow().AddDays(-32));
  EXPECT_EQ(Stakes::Now().season, 0);
}

TEST_F(LoseTest, ALossCostsOneLifeForEachAttempt) {
  Open();
  UIGameplayManager::Instance->onShowLevelFail();
  // A second report within the same attempt takes no further life.
  UIGameplayManager::Instance->onShowLevelFail();
  EXPECT_EQ(GameConstan::GetHeart(), 2);
  // A new attempt begins here, so it is the unlimited lives, and not the attempt already paid for,
  // that keep the count at 2.
  GameSetting::ResetGP();
  GameConstan::AddInfinityHeart(10);
  UIGameplayManager::Instance->onShowLevelFail();
  EXPECT_EQ(GameConstan::GetHeart(), 2);
  EXPECT_TRUE(GameSetting::isGameLose);
}

TEST_F(LoseTest, ANewTryTakesTheChosenBoostersAlong) {
  Open();
  Purse().Boost3 = 1;
  GameSetting::SetTutorial("TUTORIAL_BOOST_3", 1);
  GameManage::Instance->InitGameLose(1);
  LevelFailed& failed = *Stage::Root().GetBelow<LevelFailed>();
  EXPECT_EQ(failed.txtLevel->Shown(), "Level 12-1");
  EXPECT_EQ(failed.txtCurrent->Shown(), "0");
  // Closes the popup of the loss and brings up the screen where boosters are chosen for the next
  // try.
  failed.Retry();
  EXPECT_EQ(Losses(), 0);
  GameLost& screen = *GameLost::Instance;
  screen.UsingBosster3();
  EXPECT_TRUE(GameSetting::isDoubleCoin);

  GameConstan::SetHeart(0);
  // Without a life the try does not start, and a warning appears instead.
  screen.Replay();
  EXPECT_FALSE(LoadingNew::isStartLoading);
  EXPECT_TRUE(Object::FindAny("Popups")->FindDeep("WarningReply(Clone)"));
  GameConstan::SetHeart(1);
  screen.Replay();
  // The second click falls into the switch that has already begun and changes nothing.
  screen.Replay();
  // The chosen booster outlives the reset that clears the mark of the loss.
  EXPECT_TRUE(LoadingNew::isStartLoading && GameSetting::isDoubleCoin && !GameSetting::isGameLose);
  Pass(2);
  EXPECT_FALSE(GameLost::Instance);
  // The new try itself is free; a life is taken by a loss.
  EXPECT_EQ(GameConstan::GetHeart(), 1);
}

TEST_F(LoseTest, UpgradesAreOfferedWhileThereAreSome) {
  // Restaurant 1 has nothing left to offer at 16 steps and restaurant 3 at 32; one step less still
  // leaves an upgrade.
  for (auto [restaurant, done, can] :
       {std::tuple{1, 15, true}, {1, 16, false}, {3, 31, true}, {3, 32, false}}) {
    GameSetting::IDRestaurant = restaurant;
    Preferences::SetInt(Cat("UPGRADE_PROGRESS_RES", restaurant), done);
    EXPECT_EQ(LostLevel::CanUpgrade(), can) << restaurant << " " << done;
  }
}
