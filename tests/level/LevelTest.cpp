// How a level runs and ends, in its real scene.
#include <gtest/gtest.h>

#include "engine/draw/Screen.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/app/GameController.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/LevelTables.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/SelfDestroy.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIGameplayManager.h"
#include "tests/play/Level.h"

// Runs levels in their real scene, in steps of 0.01 seconds and with a fixed random seed, so that
// the times in the tests can be narrow. Begin enters a level with changed settings and returns
// once play has started; tests then write counters of GameManage directly to bring about an end
// without playing through.
class LevelTest : public testing::Test {
 protected:
  LevelTest() {
    Random::Seed(1);
    Sprites::Open(Files::Asset("art"));
  }
  ~LevelTest() override { Stage::Clear(); }

  // Until the kitchen is open.
  static void Begin(const std::function<void()>& change) {
    // Entering runs first; the loop then covers the showing of the goal, which takes about three
    // seconds, and gives up after six.
    EnterLevel(1, 1, change);
    for (int tries = 0; !GameSetting::isStartGame && tries < 600; ++tries) Wait(0.01f);
  }
  static void Wait(float seconds) {
    // Stops at 0.001 rather than 0, because repeated subtraction of floats can leave a tiny rest
    // that would cost an extra frame.
    for (; seconds > 0.001f; seconds -= 0.01f) Stage::Frame(0.01);
  }
  static GameManage& Driver() { return *GameManage::Instance; }
  static bool IsLocked() { return UIGameplayManager::Instance->_lockClick->IsActive(); }
};

TEST_F(LevelTest, StartsWhenItsGoalWasSeen) {
  EnterLevel(1, 1);
  Wait(2.4f);
  EXPECT_FALSE(GameSetting::isStartGame);
  EXPECT_FALSE(TopBar::instance->iconCoins->object().IsShown());
  Wait(1);
  EXPECT_TRUE(GameSetting::isStartGame);
  EXPECT_TRUE(TopBar::instance->iconCoins->object().IsShown());
  EXPECT_EQ(Driver().IndexCustomerWait, 0);
  Wait(1.6f);
  EXPECT_EQ(Driver().IndexCustomerWait, 1);
}

TEST_F(LevelTest, EveryStationIsInReachOnEveryScreen) {
  // The size belongs to the whole program, so it is put back at the end for the tests that follow.
  const Vec2 before = Screen::Size();
  for (Vec2 size : {Vec2{1334, 750}, {1280, 800}, {1024, 768}, {1750, 750}}) {
    Screen::SetSize(int(size.x), int(size.y));
    // Entered again after each change of size, so that the stations are placed for the screen they
    // are checked on.
    Begin({});
    Stage::Root().Each(typeInfo<TriggerItemClick>, false, [&](Component& area) {
      const Rect place = Screen::Bounds(area.object());
      EXPECT_TRUE(place.min.x >= 0 && place.max.x <= size.x) << area.object().Path() << " at " << size.x;
    });
  }
  Screen::SetSize(int(before.x), int(before.y));
}

TEST_F(LevelTest, IsWonWhenTheGoalIsJustReached) {
  int* counters[] = {&GameSetting::Current_Coins, &GameSetting::Current_Dishes, &GameSetting::Current_Likes};
  for (int type : {1, 2, 3})
    for (int missing : {0, 1}) {
      // Type 1 counts coins, type 2 dishes and type 3 likes, matching the order of the counters.
      // With a goal of 7, a count of 7 wins and 6 loses.
      Begin([&] { GameSetting::Type_Level = type, GameSetting::GOAL = 7; });
      *counters[type - 1] = 7 - missing;
      // No customers left to come is what ends the level here; the result follows a little later
      // than _endGame.
      Driver().CusNum_Level = 0;
      Wait(0.2f);
      EXPECT_TRUE(Driver()._endGame);
      Wait(0.6f);
      EXPECT_EQ(GameSetting::isGamewin, missing == 0) << type;
    }
}

TEST_F(LevelTest, CustomersWhoWalkOutKeepItRunning) {
  Begin([] { GameSetting::CUS_NUM = 1; });
  while (GameSetting::LstCustomerCreate.empty() || !GameSetting::LstCustomerCreate[0]->isOrder) Wait(0.1f);
  GameSetting::LstCustomerCreate[0]->ExitTimeLest(false);
  EXPECT_EQ(Driver().totalCusLevel, 0);
  // No customer is left to count, but the one sent away is still walking out, and the level must
  // wait for it.
  Wait(0.3f);
  EXPECT_FALSE(Driver()._endGame);
  Wait(5);
  EXPECT_TRUE(Driver()._endGame);
}

TEST_F(LevelTest, ATimedOneCountsSecondsAndThenClears) {
  // With Mode_Level 1 CUS_NUM holds seconds instead of customers: 12 here.
  Begin([] { GameSetting::Mode_Level = 1, GameSetting::CUS_NUM = 12, GameSetting::TimeCreateCustomer = 1; });
  Wait(1.05f);
  EXPECT_EQ(GameSetting::CUS_NUM, 11);
  EXPECT_EQ(TopBar::instance->txtCUS_NUM->text, "11");
  GameSetting::OnPauseGame();
  // Two seconds that must not count. After 1.05 and 6 running seconds 7 are gone, which leaves 5
  // of the 12.
  Wait(2);
  GameSetting::UnPauseGame();
  EXPECT_EQ(GameSetting::CUS_NUM, 11);
  Wait(6);
  EXPECT_EQ(GameSetting::CUS_NUM, 5);
  const int visits = Driver().IndexCustomerWait;
  EXPECT_GT(visits, 0);
  // Walks over a copy, so the loop stays valid even if a customer drops out of the list while it
  // is sent away.
  for (const Ref<CustomerObject>& customer : std::vector(GameSetting::LstCustomerCreate))
    customer->ExitTimeLest(false);
  // Brings the running time to 11.75 seconds, just before the end. The next 0.3 pass the twelfth
  // second, and only then are clicks locked.
  Wait(4.7f);
  EXPECT_EQ(Driver().IndexCustomerWait, visits);  // nobody comes any more
  EXPECT_FALSE(IsLocked());
  Wait(0.3f);
  EXPECT_TRUE(IsLocked());
  EXPECT_TRUE(GameSetting::isNeedTimer);
  // The level does not end with the clock: those still inside get time to leave, and the list must
  // be empty by the end.
  Wait(6);
  EXPECT_TRUE(Driver()._endGame);
  EXPECT_TRUE(GameSetting::LstCustomerCreate.empty());
}

TEST_F(LevelTest, ABrokenRuleComesBeforeTheEndAndTheSecondOneLoses) {
  struct Case {
    int rule;
    bool* broken;
  };
  for (Case one :
       {Case{1, &GameSetting::isItemRecebin}, {2, &GameSetting::isItemFire}, {3, &GameSetting::isHungry}}) {
    // A goal of 0 is reached from the start, so without the broken rule this level would be won as
    // soon as no customers are left.
    Begin([&] { GameSetting::Condition_Level = one.rule, GameSetting::GOAL = 0; });
    Driver().CusNum_Level = 0;
    GameSetting::DestroyAllCus();
    *one.broken = true;
    Wait(0.2f);
    // The first break only pauses the level and, some seconds later, offers the second chance.
    EXPECT_TRUE(GameSetting::isOnPause);
    EXPECT_FALSE(Driver()._endGame);
    Wait(3.5f);
    EXPECT_TRUE(GameSetting::isShowChane);

    // As the second chance does.
    *one.broken = false;
    GameSetting::isUsedChanceBoost = true;
    // Customers must be left again, or the level would end for lack of them and not because of the
    // rule.
    Driver().CusNum_Level = 2;
    GameSetting::UnPauseGame();
    Driver().UsingBoost(false);
    Wait(1);
    EXPECT_FALSE(Driver()._endGame);
    *one.broken = true;
    // The chance is used up, so the same break now ends the level.
    Wait(0.2f);
    EXPECT_TRUE(Driver()._endGame);
    Wait(3.6f);
    // The goal of 0 would make this a win if the result could still be changed.
    Driver().InitGameWin();  // it has its one result
    EXPECT_FALSE(GameSetting::isGamewin);
    EXPECT_FALSE(Driver().HasTimer("CountDownTimer"));
  }
}

TEST_F(LevelTest, GoesOnWithTheFirstOrderWhenTheLastWasGiven) {
  // There are three orders. After the second the third comes next, and after the third it starts
  // again with the first. In the running game of SpawnTest the second follows the last one
  // instead.
  for (int given : {2, 3}) {
    Begin([] { GameSetting::GOAL = 100; });
    GameSetting::Max_Cus = 3;
    Driver().CountCusTus = given;
    Driver().CusNum_Level = 0;
    Wait(0.2f);
    ASSERT_TRUE(Driver()._endGame);
    GameSetting::UnPauseGame();
    // Gives the ended level three more customers.
    Driver().CusNum_Level = Driver().totalCusLevel = 3;
    Driver().UsingBoost(true);
    // Nothing is waited for here: UsingBoost itself must bring in the first customer.
    EXPECT_EQ(GameSetting::LstCustomerCreate.size(), 1u);
    EXPECT_EQ(Driver().CountCusTus, given == 3 ? 1 : 3);
  }
}

TEST_F(LevelTest, TheHelpingHandServesWhatIsReady) {
  Begin([] {
    GameSetting::useBoost26 = true;
    GameSetting::_infoCusLevel[0] = {0, 1, 2};
    // Holds back the first customer long enough for the juice to be ready before anybody can want
    // it.
    GameSetting::_timeDelayInitCus = 7;
  });
  auto served = [] { return GameSetting::Current_Dishes; };
  Wait(7);
  EXPECT_EQ(served(), 0);  // the juice is ready, but nobody sits there
  while (!Driver().lstBar[1]->ObjCustomerCurrent) Wait(0.1f);
  GameSetting::OnPauseGame();
  // A pause far longer than the hand needs, to show that its time stands still too.
  Wait(4);
  EXPECT_EQ(served(), 0);
  GameSetting::UnPauseGame();
  // The hand does not serve in the same moment: the dish goes out between 0.5 and 0.7 seconds
  // after the pause.
  Wait(0.5f);
  EXPECT_EQ(served(), 0);
  Wait(0.2f);
  EXPECT_EQ(served(), 1);
  // The second dish of the order is put into the storage by the test; the hand needs 0.4 to 0.6
  // seconds to give it out.
  Driver().lstStorage[0]->Put(2);
  Wait(0.4f);
  EXPECT_EQ(served(), 1);
  Wait(0.2f);
  EXPECT_EQ(served(), 2);
}

TEST_F(LevelTest, WhatIsEarnedFliesToTheGoal) {
  struct Case {
    const char* what;
    int type;
    std::function<void()> earn;
    float seconds;  // until it counts
    const char* counter;
  };
  const Case cases[] = {
      {"the price of a dish", 1,
       [] { EventDispatcher::instance.Dispatch(EventName::InitCoinPrice, CoinPrice{12, {}}); }, 1.8f,
       "12/99"},
      {"a tip", 1,
       [] { EventDispatcher::instance.Dispatch(EventName::InitCoinTips, CoinTips{7, {}, false}); }, 3,
       "7/99"},
      {"a tip where coins don't count", 2,
       [] { EventDispatcher::instance.Dispatch(EventName::InitCoinTips, CoinTips{7, {}, false}); }, 3,
       "0/99"},
      {"a dish", 2, [] { EventDispatcher::instance.Dispatch(EventName::InitDishDW, Vec2{}); }, 1.8f, "1/99"},
      {"a like", 3,
       [] {
         EventDispatcher::instance.Dispatch(EventName::FlyLikeGameplay, Ref(*Object::FindAny("GoalIcon")));
       },
       1.4f, "1/99"},
  };
  GameSetting::SetTutorial("TUTORIAL_TIPS", 1);
  for (const Case& one : cases) {
    Begin([&] { GameSetting::Type_Level = one.type, GameSetting::GOAL = 99; });
    // For dishes and likes the display shows these counters, hence "1/99". For coins it adds up
    // the amounts that arrive, so the 1 does not appear in "12/99".
    GameSetting::Current_Coins = GameSetting::Current_Dishes = GameSetting::Current_Likes = 1;
    one.earn();
    // Looks 0.1 seconds before and after the expected arrival: for 1.8 seconds at 1.7 and at 1.9.
    Wait(one.seconds - 0.1f);
    EXPECT_EQ(TopBar::instance->txtCoins->text, "0/99") << one.what;
    Wait(0.2f);
    EXPECT_EQ(TopBar::instance->txtCoins->text, one.counter) << one.what;

    // It does not follow into the next level.
    one.earn();
    // One second before the arrival the level is entered anew. Begin alone takes more than two
    // seconds, so a surviving flight would have landed by the time of the check.
    Wait(one.seconds - 1);
    Begin([&] { GameSetting::Type_Level = one.type, GameSetting::GOAL = 99; });
    EXPECT_EQ(TopBar::instance->txtCoins->text, "0/99") << one.what;
  }
}

// By the place of the effects in the restaurant's list.
TEST_F(LevelTest, ShowsOnceWhatWasUpgraded) {
  struct Case {
    int restaurant, item, level;
    bool* flag;
    std::vector<int> shown;
  };
  // The level of the item decides what is shown: item 2 of restaurant 2 lights effects 1, 12 and
  // 13 at level 3. The last row lights nothing, yet its flag must be cleared as well.
  const Case cases[] = {{1, 2, 2, &GameSetting::isRes1Food7, {1, 8}},
                        {2, 2, 3, &GameSetting::isUpgradeRes2PanEgg, {1, 12, 13}},
                        {2, 13, 3, &GameSetting::isDish1Res2, {18}},
                        {8, 2, 1, &GameSetting::UpgradeFood2, {}}};
  for (const Case& one : cases) {
    Object& kitchen = Object::Create("Kitchen");
    GameManage& driver = kitchen.Add<GameManage>();
    // All effects start inactive, so those active afterwards were switched on by LoadItem.
    for (int i = 0; i < 22; ++i) {
      SelfDestroy& effect = Object::Create("Effect", &kitchen).Add<SelfDestroy>();
      effect.object().SetActive(false);
      driver.LstUpgradeEffect.push_back(effect);
    }
    GameSetting::IDRestaurant = one.restaurant;
    // A copy of the record is changed and stored again, since LoadItem is to find the new level in
    // the data.
    ModelUpgradeData record = DataManager::GetDataRes(one.restaurant).dataUpgrade.Get(one.item);
    record.lvl = one.level;
    DataManager::GetDataRes(one.restaurant).dataUpgrade.SetData(record);
    *one.flag = true;
    driver.LoadItem();
    std::vector<int> shown;
    for (int i = 0; i < 22; ++i)
      if (driver.LstUpgradeEffect[size_t(i)]->object().IsActive()) shown.push_back(i);
    EXPECT_EQ(shown, one.shown) << one.restaurant;
    EXPECT_FALSE(*one.flag);
  }
}
