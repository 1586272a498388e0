/*
 * Checks that hiding and showing the tank neither leaves tweens behind nor stacks up new ones, and
 * that a fish swims over and back.
 */
#include <gtest/gtest.h>

#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/level/FishTankControl.h"

TEST(FishTank, EachFishSwimsOnceHoweverOftenTheTankIsShown) {
  Object& tank = Templates::Create("Prefabs/FishTank");
  const int movements = Tween::Count();
  for (int round = 0; round < 3; ++round) {
    for (int i = 0; i < 50; ++i) Stage::Frame(0.1);
    tank.SetActive(false);
    // A frame passes before the count, which must be zero while hidden.
    Stage::Frame(0.1);
    EXPECT_EQ(Tween::Count(), 0);
    tank.SetActive(true);
    EXPECT_EQ(Tween::Count(), movements);
  }
  // A quarter of its way there, then on its way back.
  const Object& fish = tank.Need<FishTankControl>().imgFish1->object();
  for (int i = 0; i < 25; ++i) Stage::Frame(0.1);
  EXPECT_LT(fish.LocalPos().x, -100);
  EXPECT_EQ(fish.scale.x, 1);
  // 2.5 s plus these 8 s make 10.5 s since the last showing.
  for (int i = 0; i < 80; ++i) Stage::Frame(0.1);
  EXPECT_GT(fish.LocalPos().x, 200);
  EXPECT_EQ(fish.scale.x, -1);
}
