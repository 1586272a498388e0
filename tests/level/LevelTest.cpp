// How a level runs and ends, in its real scene.
#include <gtest/gtest.h>

#include "engine/draw/Sprites.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIGameplayManager.h"
#include "tests/play/Level.h"

class LevelTest : public testing::Test {
 protected:
  LevelTest() {
    Random::Seed(1);
    Sprites::Open(Files::Asset("art"));
  }
  ~LevelTest() override { Stage::Clear(); }

  // Until the kitchen is open.
  static void Begin(const std::function<void()>& change) {
    EnterLevel(1, 1, change);
    for (int tries = 0; !GameSetting::isStartGame && tries < 600; ++tries) Wait(0.01f);
  }
  static void Wait(float seconds) {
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

TEST_F(LevelTest, IsWonWhenTheGoalIsJustReached) {
  int* counters[] = {&GameSetting::Current_Coins, &GameSetting::Current_Dishes, &GameSetting::Current_Likes};
  for (int type : {1, 2, 3})
    for (int missing : {0, 1}) {
      Begin([&] { GameSetting::Type_Level = type, GameSetting::GOAL = 7; });
      *counters[type - 1] = 7 - missing;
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
  Wait(0.3f);
  EXPECT_FALSE(Driver()._endGame);
  Wait(5);
  EXPECT_TRUE(Driver()._endGame);
}

TEST_F(LevelTest, ATimedOneCountsSecondsAndThenClears) {
  Begin([] { GameSetting::Mode_Level = 1, GameSetting::CUS_NUM = 12, GameSetting::TimeCreateCustomer = 1; });
  Wait(1.05f);
  EXPECT_EQ(GameSetting::CUS_NUM, 11);
  EXPECT_EQ(TopBar::instance->txtCUS_NUM->text, "11");
  GameSetting::OnPauseGame();
  Wait(2);
  GameSetting::UnPauseGame();
  EXPECT_EQ(GameSetting::CUS_NUM, 11);
  Wait(6);
  EXPECT_EQ(GameSetting::CUS_NUM, 5);
  const int visits = Driver().IndexCustomerWait;
  EXPECT_GT(visits, 0);
  for (const Ref<CustomerObject>& customer : std::vector(GameSetting::LstCustomerCreate))
    customer->ExitTimeLest(false);
  Wait(4.7f);
  EXPECT_EQ(Driver().IndexCustomerWait, visits);  // nobody comes any more
  EXPECT_FALSE(IsLocked());
  Wait(0.3f);
  EXPECT_TRUE(IsLocked());
  EXPECT_TRUE(GameSetting::isNeedTimer);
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
    Begin([&] { GameSetting::Condition_Level = one.rule, GameSetting::GOAL = 0; });
    Driver().CusNum_Level = 0;
    GameSetting::DestroyAllCus();
    *one.broken = true;
    Wait(0.2f);
    EXPECT_TRUE(GameSetting::isOnPause);
    EXPECT_FALSE(Driver()._endGame);
    Wait(3.5f);
    EXPECT_TRUE(GameSetting::isShowChane);

    // As the second chance does.
    *one.broken = false;
    GameSetting::isUsedChanceBoost = true;
    Driver().CusNum_Level = 2;
    GameSetting::UnPauseGame();
    Driver().UsingBoost(false);
    Wait(1);
    EXPECT_FALSE(Driver()._endGame);
    *one.broken = true;
    Wait(0.2f);
    EXPECT_TRUE(Driver()._endGame);
    Wait(3.6f);
    Driver().InitGameWin();  // it has its one result
    EXPECT_FALSE(GameSetting::isGamewin);
    EXPECT_FALSE(Driver().HasTimer("CountDownTimer"));
  }
}

TEST_F(LevelTest, GoesOnWithTheFirstOrderWhenTheLastWasGiven) {
  for (int given : {2, 3}) {
    Begin([] { GameSetting::GOAL = 100; });
    GameSetting::Max_Cus = 3;
    Driver().CountCusTus = given;
    Driver().CusNum_Level = 0;
    Wait(0.2f);
    ASSERT_TRUE(Driver()._endGame);
    GameSetting::UnPauseGame();
    Driver().CusNum_Level = Driver().totalCusLevel = 3;
    Driver().UsingBoost(true);
    EXPECT_EQ(GameSetting::LstCustomerCreate.size(), 1u);
    EXPECT_EQ(Driver().CountCusTus, given == 3 ? 1 : 3);
  }
}
