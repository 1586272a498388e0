/*
 * Runs a drink machine through simulated frames and checks which glass it fills, where its arm
 * stands and when it stops. The fixture gives the clock an arm and two bought glasses; the test
 * then starts it, empties glasses and lets time pass. The steps build on each other, so a changed
 * wait shifts the checks after it.
 */
#include <gtest/gtest.h>

#include "engine/objects/Stage.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"
#include "game/kitchen/ClockJuice.h"

// A dispenser with as many glasses as its upgrade allows.
class Dispenser : public testing::Test {
 protected:
  ClockJuice& clock = Object::Create("Clock").Add<ClockJuice>();
  Object& arm = Object::Create("Arm");

  Dispenser() {
    clock.object().SetActive(false);
    clock.TypeJuice = TypeJuice::Type1;
    clock.ImgProduct = arm.Add<Image>();
    clock.rest = {30, -23};
    clock.PosCup1_lv2 = {100, 0}, clock.PosCup2_lv2 = {200, 0};
    for (int cup = 0; cup < 3; ++cup) clock.FriedFood.push_back(Object::Create("Cup"));
    GameSetting::IDRestaurant = 8;
    GameSetting::isStartGame = true;
    Common::Res_TimeCookPan1 = 1;
    // Get fills a local copy here, so the new level counts only once SetData has written it back.
    ModelUpgradeData machine = DataManager::GetDataRes(8).dataUpgrade.Get(1);
    machine.lvl = 2;
    DataManager::GetDataRes(8).dataUpgrade.SetData(machine);
  }
  ~Dispenser() override { Stage::Clear(); }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.01f) Stage::Frame(0.01);
  }
};

TEST_F(Dispenser, FillsGlassAfterGlassAndRests) {
  clock.PlayAnimRot();
  Wait(0.5f);
  EXPECT_EQ(arm.pos, Vec2(100, 0));
  EXPECT_EQ(clock.idCup, 0);
  clock.PlayAnimRot();  // it is at work
  EXPECT_EQ(clock.idCup, 0);
  // With one second a glass, 1.5 seconds in all means that the first is full and the second half
  // done.
  Wait(1);
  EXPECT_EQ(arm.pos, Vec2(200, 0));
  EXPECT_EQ(clock.LstCoffee, (std::vector{1, 0, 0}));

  clock.EmptyCup(0);  // waits until the other one is full
  EXPECT_EQ(clock.idCup, 1);
  Wait(1);
  EXPECT_EQ(clock.idCup, 0);
  EXPECT_EQ(clock.LstCoffee, (std::vector{0, 1, 0}));
  Wait(1.5f);
  EXPECT_EQ(clock.LstCoffee, (std::vector{1, 1, 0}));  // the third one is not bought yet
  EXPECT_EQ(arm.pos, clock.rest);
  EXPECT_FALSE(clock.object().IsActive());
  clock.EmptyCup(1);
  EXPECT_EQ(clock.idCup, 1);
}
