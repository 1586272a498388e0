// Boosters in the middle of a level: those of the bar, their purchase, and those of the pause.
#include "game/core/GameConstan.h"
#include "game/data/DataManager.h"
#include "game/level/TopBar.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/PauseGameControll.h"
#include "game/levelflow/UIBoostInfo.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"
#include "tests/levelflow/ShopWithPopups.h"

// Each test starts at level 20 with a fixed set of booster marks, and Open then brings the counter
// to four waiting customers. Purse() is the player's stock, so a test fills it before the booster
// is used and reads it again to see what was spent.
class Boosters : public ShopWithPopups {
 protected:
  // Level 20 lies above mark 7 and below mark 100, so boosters 11 and 26 stay beyond the reached
  // level here.
  Boosters() : ShopWithPopups(20, 20) {
    for (int booster : {1, 3, 4, 5, 6, 10}) Unlock(booster, 7);
    for (int booster : {11, 26}) Unlock(booster, 100);
    GameSetting::PriceBoost_5 = 10;
  }
  static void Unlock(int booster, int level) { GameSetting::LevelUnlockBoost[size_t(booster)] = level; }

  // Four people wait for donuts.
  void Open() {
    bar = Templates::Create("Prefabs/BoostGameplay", &OpenCounter()).Get<BoostGameplay>();
    Wait(9);
    // A failed ASSERT leaves only Open; the test that called it still runs on.
    for (int seat = 0; seat < 4; ++seat) ASSERT_TRUE(At(seat)->isOrder) << seat;
  }
  // The seat must be taken, since nothing here checks for an empty one; Open sees to that for
  // seats 0 to 3.
  static HeartTimeLest& PatienceAt(int seat) { return *At(seat)->StatusObj->TimeLest; }

  Ref<BoostGameplay> bar;
};

TEST_F(Boosters, FastServiceServesAllWhoWait) {
  Purse().Boost4 = 2;
  Open();
  bar->UsingBoost4();
  Wait(0.2f);
  // The first use took the stock from 2 to 1 and its service is still on the way after 0.2
  // seconds, so this second use must cost nothing.
  bar->UsingBoost4();
  EXPECT_EQ(Purse().Boost4, 1) << "spent on those to whom it is on its way";
  Purse().Boost4 = 0;
  // With an empty stock a use would normally open the offer, but everybody here is already being
  // served.
  bar->UsingBoost4();
  EXPECT_FALSE(UIBoostInfo::Instance) << "offers more to a double click";
  Purse().Boost4 = 1;
  Wait(2);
  // People may have come in since the booster was used, so only those with an index up to 4 have
  // to be served.
  for (const auto& customer : GameSetting::LstCustomerCreate)
    if (customer->IndexCustomer <= 4) EXPECT_TRUE(customer->isServe) << customer->IndexCustomer;

  GameSetting::DestroyAllCus();
  bar->UsingBoost4();
  EXPECT_EQ(Purse().Boost4, 1) << "spent on nobody";
}

TEST_F(Boosters, ACupcakeGoesToTheOneWhoIsAboutToLeave) {
  Purse().Boost10 = 3;
  Open();
  // Seat 2 has the least time left, 6 against 9, which makes it the one the cupcake has to pick.
  for (int seat = 0; seat < 4; ++seat) PatienceAt(seat).timeTemp = seat == 2 ? 6 : 9;
  bar->UsingBoost10();
  bar->UsingBoost10();  // the first one has not arrived
  EXPECT_EQ(Purse().Boost10, 2);
  Wait(2);
  // The time runs down by itself, so a value above 17 can only come from the cupcake, while seat 1
  // has sunk below its 9.
  EXPECT_GT(PatienceAt(2).timeTemp, 17);
  EXPECT_LT(PatienceAt(1).timeTemp, 9);
  // Once the first cupcake has arrived the next one may be spent, which takes the stock from 2 to
  // 1.
  bar->UsingBoost10();
  EXPECT_EQ(Purse().Boost10, 1);
}

TEST_F(Boosters, PatienceIsForAll) {
  Purse().Boost5 = 1;
  Open();
  for (int seat = 0; seat < 4; ++seat) PatienceAt(seat).timeTemp = 5;
  bar->UsingBoost5();
  Wait(2);
  for (int seat = 0; seat < 4; ++seat) EXPECT_GT(PatienceAt(seat).timeTemp, 17) << seat;
  EXPECT_EQ(Purse().Boost5, 0);
  EXPECT_EQ(GameSetting::Count_Pacitence, 1);
}

TEST_F(Boosters, AreOpenAfterTheirLevelOrTheirTutorial) {
  struct Case {
    int level, reached;
    bool taught, open4, open5;
  };
  Unlock(4, 12);
  Unlock(5, 12);
  // Both marks are 12. Booster 4 goes by the level reached in the world and opens at 12 itself;
  // booster 5 goes by the level being played and opens from 13 on. That is why a replay of level 3
  // with 30 reached opens only booster 4. A finished tutorial opens either one, whatever the
  // level.
  for (auto [level, reached, taught, open4, open5] : {Case{11, 11, false, false, false},
                                                      {12, 12, false, true, false},
                                                      {13, 13, false, true, true},
                                                      {3, 30, false, true, false},
                                                      {3, 3, true, true, true}}) {
    GameSetting::Num_Levels = level;
    DataManager::GetDataWorld(1).UnlockState = reached;
    for (const char* tutorial : {"TUTORIAL_BOOST_4", "TUTORIAL_BOOST_5"})
      DataManager::SetTutorial(tutorial, taught);
    const BoostGameplay& slots = Templates::Create("Prefabs/BoostGameplay").Need<BoostGameplay>();
    // An active lock means a closed slot, so the two values have to differ.
    EXPECT_NE(slots.modelBooster4.imgLock->object().IsActive(), open4) << level;
    EXPECT_NE(slots.modelBooster5.imgLock->object().IsActive(), open5) << level;
  }
}

TEST_F(Boosters, AreSoldByThreeAndTheFirstOneWorksAtOnce) {
  Open();
  Purse().Gems = 30;
  bar->UsingBoost5();  // none left
  UIBoostInfo& offer = *UIBoostInfo::Instance;
  EXPECT_TRUE(GameSetting::isOnPause);
  EXPECT_EQ(offer.txtPrice3->Shown(), "<sprite=gem> 30");
  // The label is changed to show that the price does not come from it: three times 10 gems are
  // still taken, which leaves 0 of 30.
  offer.txtPrice3->SetText("1");
  offer.BuyBoost();
  EXPECT_EQ(GameConstan::GetGem(), 0);
  // Three were bought and one of them went to work at once.
  EXPECT_EQ(Purse().Boost5, 2);
  EXPECT_FALSE(GameSetting::isOnPause);
  EXPECT_FALSE(UIBoostInfo::Instance);
}

TEST_F(Boosters, OfThePauseAreSpentWhenTheLevelGoesOn) {
  Purse().Boost6 = 1;
  Purse().Boost1 = 5;
  // Booster 1 is already at work in this level, so going on must not touch its stock of 5.
  GameSetting::isNofire = true;
  Open();
  UIGameplayManager::Instance->onShowGamePause();
  PauseGameControll& pause = *PauseGameControll::Instance;
  // Each click turns the choice over, so three clicks leave it chosen. Nothing is paid before
  // ContinusGame.
  pause.OnclickBoost6();
  pause.OnclickBoost6();
  pause.OnclickBoost6();
  EXPECT_EQ(Purse().Boost6, 1);
  EXPECT_TRUE(pause.usingBoost6);
  pause.ContinusGame();
  EXPECT_EQ(Purse().Boost6, 0);
  EXPECT_EQ(Purse().Boost1, 5);
  EXPECT_TRUE(GameSetting::isUsingFaskcook && GameSetting::isUseBoost6);
  EXPECT_FALSE(GameSetting::isOnPause);
  EXPECT_FALSE(PauseGameControll::Instance);
}

TEST_F(Boosters, ATutorialLendsOnlyTheFastService) {
  Open();
  Object::Create("Overlay").Add<TutorialManage>().isTutorial = true;
  // Neither booster was put in the purse: booster 5 still leads to its offer, while booster 4
  // works without any stock.
  bar->UsingBoost5();
  ASSERT_TRUE(Object::FindAny<UIBoostInfo>());  // which sells it
  bar->UsingBoost4();
  Wait(2);
  EXPECT_TRUE(GameSetting::LstCustomerCreate[0]->isServe);
}

TEST_F(Boosters, ThoseTakenAlongStartSideBySideAndLandOnTheirMarks) {
  Open();
  Object& canvas = *Object::FindAny("Canvas");
  Templates::Create("Prefabs/GameController");
  Templates::Create("Gameplay/TopBar", &canvas);
  GameManage::Instance->InitEffectBoost1();
  GameManage::Instance->InitEffectBoost3(0);
  GameManage::Instance->InitEffectBoost26(0);
  Wait(0.25f);
  const auto flying = canvas.AllBelow<BoostpriceEffect>(false);
  ASSERT_EQ(flying.size(), 3u);
  for (size_t i = 0; i < 3; ++i) {
    const Object& one = flying[i]->object();
    EXPECT_LT(one.LocalPos().y, -250);
    // The neighbour of the last one is the first, so all three pairs are compared; each must be
    // further apart than one is wide.
    EXPECT_GT((one.LocalPos() - flying[(i + 1) % 3]->object().LocalPos()).Length(), one.Size().x);
  }
  // By now the flights are over, and each mark in the top bar has been switched on by its arrival.
  Wait(1.5f);
  const TopBar& display = *TopBar::instance;
  EXPECT_TRUE(display.noFire->IsActive() && display.x2Coin->IsActive() && display.Boost26->IsActive());
}
