// The donut shop's kitchen without customers: what taps, clocks and unlocks do.
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"
#include "game/level/ManageRestarant.h"
#include "game/tutorial/TutorialManage.h"

namespace {
// The values are the item numbers under which the upgrade records are kept.
enum Upgrade { Ovens = 2, Plates = 9 };

// Enters the real kitchen scene of restaurant 1 and works it by object names and station numbers.
// Upgrades and settings that the kitchen reads on entering have to be set before Enter.
class DonutShop : public testing::Test {
 protected:
  DonutShop() {
    Sprites::Open(Files::Asset("art"));
    GameSetting::IDRestaurant = GameSetting::IDWorldMap = 1;
    GameSetting::Num_Levels = 10;
  }
  ~DonutShop() override { Stage::Clear(); }

  static void Enter() {
    Scenes::ShowNow("Kitchen");
    ManageRestarant::Instance->OpenFood();
  }
  static void Buy(Upgrade item, int level) {
    // This is a copy, so the new level counts only after SetData.
    ModelUpgradeData record = DataManager::GetDataRes(1).dataUpgrade.Get(item);
    record.lvl = level;
    DataManager::GetDataRes(1).dataUpgrade.SetData(record);
  }
  static void Wait(float seconds) {
    // Frames of 0.01 seconds. The limit lies a little above zero, because the rounding left by
    // repeated subtraction could otherwise add a frame.
    for (; seconds > 0.001f; seconds -= 0.01f) Stage::Frame(0.01);
  }

  static Object& Find(const char* name) { return *Stage::Root().FindDeep(name); }
  static void Tap(const char* name) { Find(name).GetBelow<ItemClickBase>()->RestaurantAction(); }
  static ClockBase& Oven(int number) { return *Kitchen::Station(number)->_clock; }
  // Plates are counted from 1 here and from 0 in Kitchen.
  static StorageBase& Plate(int number) { return *Kitchen::Plate(number - 1); }
  static int Baking() {
    int count = 0;
    // isNull is true while an oven holds a donut and false once it is emptied.
    for (int oven = 1; oven <= 4; ++oven) count += Oven(oven).isNull;
    return count;
  }
  // Until the donut in an oven is done or burnt.
  static void WaitFor(const bool& what) {
    // what is a reference to the clock's own flag, so it can change while the frames run. The
    // limit of 6000 frames is 60 seconds; after that the test fails instead of hanging.
    for (int frame = 0; !what && frame < 6000; ++frame) Stage::Frame(0.01);
    ASSERT_TRUE(what);
  }
};
}  // namespace

TEST_F(DonutShop, ADonutGoesFromTheBowlThroughTheOvenToAPlate) {
  Enter();
  Tap("Dough");
  EXPECT_TRUE(Oven(1).IsCooking());
  Tap("Oven1");  // not yet
  EXPECT_TRUE(Oven(1).IsCooking());
  WaitFor(Oven(1).isComplete);
  EXPECT_NEAR(Oven(1).time, Common::TimeCookDonut, 0.03f);
  Tap("Oven1");
  // Dish 2 is the plain baked donut, from which the toppings start.
  EXPECT_EQ(Plate(1).IDFood, 2);
  EXPECT_TRUE(Plate(1).isFull);
  EXPECT_FALSE(Oven(1).isNull);
}

TEST_F(DonutShop, HasAPictureForEveryDishAndLevel) {
  for (int level = 1; level <= 3; ++level) {
    for (int item = 1; item <= 9; ++item) Buy(Upgrade(item), level);
    // Entered again for each level, so that the pictures are those of the level just bought.
    Enter();
    const Kitchen& kitchen = Kitchen::Current();
    for (const DishLayer& layer : kitchen.layers)
      EXPECT_TRUE(Sprites::Has(layer.sprite.Get())) << layer.sprite.Get();
    Stage::Root().Each(typeInfo<LevelSprite>, true, [](Component& picture) {
      EXPECT_TRUE(Sprites::Has(picture.object().Need<Image>().sprite)) << picture.object().Path();
    });
    for (const CookAct& act :
         {kitchen.clocks[0].raw, kitchen.clocks[0].cooked, kitchen.clocks[0].burnt, kitchen.clocks[0].empty})
      EXPECT_TRUE(Oven(1).ObjProduct->Has(act.name.Get())) << act.name.Get();
  }
  for (int dish = 1; dish <= 6; ++dish) EXPECT_TRUE(Templates::Has(Cat("Donut/MainFood/Prefab/Food", dish)));
}

TEST_F(DonutShop, UpgradesPutOvensAndPlatesIntoService) {
  for (auto [level, ovens] : {std::pair{1, 2}, {3, 4}}) {
    Buy(Ovens, level);
    Enter();
    // Six taps are more than the ovens in service; the surplus ones must start nothing.
    for (int tap = 0; tap < 6; ++tap) Tap("Dough");
    EXPECT_EQ(Baking(), ovens) << level;
  }
  // Two plates are full: the third donut stays in its oven and burns, though there are more plates to buy.
  WaitFor(Oven(3).isComplete);
  for (const char* oven : {"Oven1", "Oven2", "Oven3"}) Tap(oven);
  EXPECT_TRUE(Plate(1).isFull && Plate(2).isFull);
  EXPECT_FALSE(Plate(3).isFull);
  WaitFor(Oven(3).Burn);
  // The level is raised without entering again, and plate 3 still takes nothing.
  Buy(Plates, 3);
  Tap("Oven4");
  EXPECT_FALSE(Plate(3).isFull);
}

TEST_F(DonutShop, AToppingGoesToTheFirstPlateThatFits) {
  Enter();
  const struct {
    const char* topping;
    std::array<int, 2> before, after;
  } cases[] = {
      {"Chocolate", {2, 2}, {3, 2}}, {"Chocolate", {3, 7}, {3, 5}}, {"Nuts", {4, 3}, {4, 5}},
      {"Nuts", {2, 3}, {7, 3}},      {"Cream", {8, 2}, {6, 2}},     {"Cream", {5, 2}, {5, 4}},
      {"Sprinkles", {4, 2}, {6, 2}}, {"Sprinkles", {3, 5}, {3, 5}}, {"Sprinkles", {6, 2}, {6, 8}},
  };
  // A plate that can't take the topping is passed over: with 3 and 7, chocolate skips the 3 and
  // turns the 7 into 5. The order of toppings doesn't matter: 2 becomes 5 through 3 or through 7,
  // and 6 through 4 or through 8. If neither plate fits, as with sprinkles on 3 and 5, nothing
  // changes.
  for (const auto& [topping, before, after] : cases) {
    for (int i : {0, 1}) Plate(i + 1).Put(before[size_t(i)]);
    Tap(topping);
    EXPECT_EQ((std::array{Plate(1).IDFood, Plate(2).IDFood}), after) << topping;
  }
  Plate(1).ServerDone();
  Plate(2).ServerDone();
  // Empty plates take no topping.
  Tap("Cream");
  EXPECT_FALSE(Plate(1).isFull || Plate(2).isFull);
}

TEST_F(DonutShop, TwoTapsInHalfASecondThrowAway) {
  Enter();
  // Set here to see that throwing the burnt donut away removes it.
  Preferences::SetText("BurnCondition", "1");
  Tap("Dough");
  WaitFor(Oven(1).Burn);
  EXPECT_TRUE(GameSetting::isItemFire);
  Tap("Oven1");
  // Slightly too long for a pair, so the next tap counts as a new first one. The third tap comes
  // 0.5 seconds after that and completes the pair.
  Wait(0.52f);
  Tap("Oven1");
  EXPECT_TRUE(Oven(1).Burn);
  EXPECT_FALSE(GameSetting::isItemRecebin);
  Wait(0.5f);
  Tap("Oven1");
  EXPECT_FALSE(Oven(1).Burn || Oven(1).isNull);
  EXPECT_TRUE(GameSetting::isItemRecebin);
  EXPECT_FALSE(Preferences::Has("BurnCondition"));

  // Cleared so that the check below sees the throw from the plate and not the one from the oven.
  GameSetting::isItemRecebin = false;
  Plate(1).Put(3);
  Plate(1).OnClickServe();
  EXPECT_TRUE(Plate(1).isFull);
  Plate(1).OnClickServe();
  EXPECT_FALSE(Plate(1).isFull);
  EXPECT_TRUE(GameSetting::isItemRecebin);
  // The taps on the old dish don't count for the next one.
  Plate(1).Put(3);
  Plate(1).OnClickServe();
  EXPECT_TRUE(Plate(1).isFull);
}

TEST_F(DonutShop, ClocksStandStillWithTheLevel) {
  Enter();
  Tap("Dough");
  // Either flag alone must stop the clock. Afterwards it goes on from where it stood, without
  // making up for the second that was missed.
  for (bool* still : {&GameSetting::isOnPause, &GameSetting::isNeedTimer}) {
    const float before = Oven(1).time;
    *still = true;
    Wait(1);
    EXPECT_EQ(Oven(1).time, before);
    *still = false;
    Wait(1);
    EXPECT_NEAR(Oven(1).time, before + 1, 0.02f);
  }
}

TEST_F(DonutShop, EveryBurningIsWarnedOf) {
  Enter();
  // The second donut shows that the warning comes again in an oven that has already given one.
  for (int donut = 0; donut < 2; ++donut) {
    Tap("Dough");
    WaitFor(Oven(1).isComplete);
    EXPECT_FALSE(Oven(1).OpenEffectBurn);
    WaitFor(Oven(1).OpenEffectBurn);
    // The warning comes when three quarters of the burning time have passed.
    EXPECT_NEAR(Oven(1).time, Common::TimeCookDonut + 0.75f * Common::TimeBurntDonut, 0.03f);
    // The second chance.
    Oven(1).ResetUsingBoost();
    // A few frames for the warning to go out; after that the same donut must raise it once more.
    Wait(0.1f);
    EXPECT_FALSE(Oven(1).OpenEffectBurn);
    WaitFor(Oven(1).OpenEffectBurn);
    Tap("Oven1");
  }
}

TEST_F(DonutShop, BoostersForBaking) {
  GameSetting::valueBoost_6 = 1;
  GameSetting::isNofire = true;
  Enter();
  Tap("Dough");
  Wait(2);
  // Switched on in the middle of baking: the donut must be done within five frames.
  GameSetting::isUsingFaskcook = true;  // from the pause popup
  Wait(0.05f);
  EXPECT_TRUE(Oven(1).isComplete);
  Wait(60);
  EXPECT_FALSE(Oven(1).Burn || GameSetting::isItemFire);
  Tap("Oven1");
  EXPECT_EQ(Plate(1).IDFood, 2);
  Tap("Dough");
  // A donut begun with the booster on gets the short time from the start.
  EXPECT_EQ(Oven(1).TimeCook, 1);
}

TEST_F(DonutShop, NoBurningAlsoSavesWhatWasCookedBefore) {
  Enter();
  Tap("Dough");
  WaitFor(Oven(1).OpenEffectBurn);
  // The warning is already showing, yet the donut must stay good and reach the plate as dish 2.
  GameSetting::isNofire = true;  // from the pause popup
  Wait(30);
  EXPECT_TRUE(Oven(1).isComplete);
  EXPECT_FALSE(Oven(1).Burn || GameSetting::isItemFire);
  Tap("Oven1");
  EXPECT_EQ(Plate(1).IDFood, 2);
}

TEST_F(DonutShop, FastCookingEndsWithItsLevel) {
  GameSetting::valueBoost_6 = 1;
  GameSetting::IDRestaurant = 2;
  Object& kitchen = Object::Create("Kitchen");
  kitchen.Add<ManageRestarant>();
  // The cooking time is a shared value that the booster shortens, so it is noted before that.
  const float seconds = Common::Res2_TimeCookEgg;
  GameSetting::UsingBoostCook();
  EXPECT_LT(Common::Res2_TimeCookEgg, seconds);
  // Off and on again stands for leaving the level and entering another, after which the full time
  // must be back.
  kitchen.SetActive(false);
  kitchen.SetActive(true);
  EXPECT_EQ(Common::Res2_TimeCookEgg, seconds);
}

TEST_F(DonutShop, TheSoundOfBakingEndsWithTheLastOven) {
  Enter();
  const auto works = [] { return ManageSoundPan1::Instance->object().Get<AudioSource>()->IsPlaying(); };
  Tap("Dough");
  // The second oven starts two seconds later, so there is a while when the first is done and the
  // second still bakes. The sound must last through it.
  Wait(2);
  Tap("Dough");
  EXPECT_TRUE(works());
  WaitFor(Oven(1).isComplete);
  EXPECT_TRUE(works());
  WaitFor(Oven(2).isComplete);
  EXPECT_FALSE(works());
}

TEST_F(DonutShop, NewDishesAppearOnceAndStay) {
  // The fixture has set level 10: what unlocks at 1 or 4 is there, what unlocks at 20 is not.
  GameSetting::UnlockFood1 = 1, GameSetting::UnlockFood3 = 4;
  GameSetting::UnlockFood4 = GameSetting::UnlockFood5 = 20;
  const auto shown = [](const char* name) {
    // 1 for the picture plus 2 for the station: 3 is a dish ready for use, 1 one that is still
    // appearing, 0 one that is hidden.
    return Find(name).Find("Picture")->IsShown() + 2 * Find(name).Find("Station")->IsShown();
  };
  Enter();
  EXPECT_EQ(shown("Dough"), 3);  // the first level needs it at once
  EXPECT_EQ(shown("Cream"), 1);
  EXPECT_TRUE(Find("Cream").Find("Rays")->IsShown());
  Wait(1.1f);
  EXPECT_EQ(shown("Cream"), 3);
  EXPECT_FALSE(Find("Cream").Find("Rays")->IsShown() || Find("Cream").Find("Sparks")->IsShown());
  EXPECT_EQ(shown("Nuts"), 0);
  EXPECT_EQ(Preferences::Text("Res1_Food3"), "OK");

  // The dish was noted in the preferences, so on the second visit it is there at once, without the
  // show or its sound.
  Scenes::ShowNow("Kitchen");
  EXPECT_EQ(shown("Cream"), 3);
  EXPECT_FALSE(ManageRestarant::Instance->soundOpenFood);
  // Reaching exactly the unlock level is enough.
  GameSetting::Num_Levels = 20;
  ManageRestarant::Instance->OpenFood();
  EXPECT_EQ(shown("Nuts"), 1);
  EXPECT_TRUE(ManageRestarant::Instance->soundOpenFood);
}

TEST_F(DonutShop, WhatIsCookedDuringATutorialWaitsWithAnEmptyDial) {
  Enter();
  Object::Create("Overlay").Add<TutorialManage>().isTutorial = true;
  Tap("Dough");
  WaitFor(Oven(1).isComplete);
  // Baking itself goes on in a tutorial, as the wait above shows; what stands still is the burning
  // after it.
  Wait(20);
  EXPECT_FALSE(Oven(1).Burn);
  EXPECT_EQ(Oven(1).ImgClockFull->fillAmount, 0);
}
