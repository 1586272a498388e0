// The kitchens of restaurants 2 to 7, without customers.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/base/Text.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/EventDispatcher.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"
#include "game/level/SelfDestroy.h"
#include "game/upgrades/UpgradeItem.h"
#include "game/upgrades/UpgradePurchase.h"
#include "tests/play/Level.h"

namespace {
// Notes what the hand is told.
class HandListener : public Component {
 public:
  // Collects the calls in order, so a test can compare the whole sequence as one text such as "at
  // 13; away; ".
  std::string told;

  void Set(const Payload& error) { told += Cat("at ", error.As<HandError>().id, "; "); }
  void Remove() { told += "away; "; }
};

class Restaurants : public testing::Test {
 protected:
  Restaurants() { Sprites::Open(Files::Asset("art")); }
  ~Restaurants() override { Stage::Clear(); }

  static void Enter(int restaurant, int upgrades) {
    SetUpgrades(restaurant, upgrades);
    EnterKitchen(restaurant);
    Wait(1.1f);
  }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) Stage::Frame(0.05);
  }
  // The reference lets the loop see the flag change during the frames. The limit is 1000 frames,
  // or 50 seconds of game time, and a failure ends this helper but not the test that called it.
  static void WaitFor(const bool& what) {
    for (int frame = 0; !what && frame < 1000; ++frame) Stage::Frame(0.05);
    ASSERT_TRUE(what);
  }
  static Object& Find(const char* name) { return *Stage::Root().FindDeep(name); }
  // Takes the click item at or below the named object, so the tests can name stations as the scene
  // does. The name has to exist there.
  static void Tap(const char* name) { Find(name).GetBelow<ItemClickBase>()->RestaurantAction(); }
  static ClockBase& ClockOf(int station) { return *Kitchen::Station(station)->_clock; }

  static std::array<int, 3> Dishes(int first) {  // on three plates
    return {Kitchen::Plate(first)->IDFood, Kitchen::Plate(first + 1)->IDFood,
            Kitchen::Plate(first + 2)->IDFood};
  }
  // Lists the pictures that are shown, in the order of the layers, with a space after each. The
  // expected texts therefore end in a space as well.
  static std::string Layers(int plate) {
    std::string shown;
    for (const Ref<Image>& layer : Kitchen::Plate(plate)->_configFood->Images())
      if (layer && layer->object().IsShown()) shown += Cat(layer->sprite, " ");
    return shown;
  }
};
}  // namespace

COMPONENT(HandListener, Component);

// What a customer pays for has to be what lies on the plate.
TEST_F(Restaurants, EachToppingMakesItsOwnDishInAnyOrder) {
  // Plain is the dish number without toppings; the first topping adds 1, the second 2, both 3.
  // With plain 2 that gives 3, 4 and 5. The last text is what Layers must tell for a plate with
  // both.
  const struct {
    int restaurant, plate, plain;
    const char *first, *second, *both;
  } lines[] = {{2, 0, 2, "Bread", "Meat", "egg banhmi2 thit2 "},
               {2, 3, 6, "Sauce", "Fruit", "pancake2 sot2 qua2 "},
               {3, 0, 2, "Asparagus", "HotSauce", "Cua_lv2 Tp_Hungtay_Lv3 Tp_sotbochay_lv2 "},
               {3, 3, 6, "Lemons", "GreenSauce", "Tom_lv2 TP_chanh_lv3 Tp_sotxanh_lv2 "},
               {4, 3, 2, "Lettuce", "Tomatoes", "burger_24 "},
               {4, 0, 6, "Pickles", "Ketchup", "bm_2 xx_lv2 rau1 ketchup_top2 "},
               {5, 0, 2, "Potatoes", "Beans", "duck_lv2 beanfood2 potato2 "},
               {5, 3, 6, "Avocado", "Caviar", "tuna avocado_2 cava_2 "},
               {6, 3, 6, "Olives", "Tomatoes", "banh2 Res6/olives Res6/tomatoes "}};
  for (const auto& line : lines) {
    SCOPED_TRACE(line.first);
    Enter(line.restaurant, 2);
    const auto plate = [&](int number) -> StorageBase& { return *Kitchen::Plate(line.plate + number); };
    plate(0).Put(line.plain);
    Tap(line.first);
    EXPECT_EQ(plate(0).IDFood, line.plain + 1);
    // The first plate now has both toppings. The other two are filled only after that, so the next
    // taps have to pass over the first plate.
    Tap(line.second);
    plate(1).Put(line.plain);
    plate(2).Put(line.plain);  // not in service
    Tap(line.second);
    EXPECT_EQ(plate(1).IDFood, line.plain + 2);
    Tap(line.first);
    // Nothing in service lacks this topping any more. The third plate would show it if the tap
    // reached a plate that is not bought.
    Tap(line.first);
    // The extra parentheses are needed because the macro would take the commas inside the braces
    // as separators of its arguments.
    EXPECT_EQ((std::array{plate(0).IDFood, plate(1).IDFood, plate(2).IDFood}),
              (std::array{line.plain + 3, line.plain + 3, line.plain}));
    EXPECT_EQ(Layers(line.plate), line.both);

    // There are no customers, so two taps throw the dish away, and its layers have to vanish with
    // it.
    plate(0).OnClickServe();
    plate(0).OnClickServe();
    EXPECT_FALSE(plate(0).isFull);
    EXPECT_EQ(Layers(line.plate), "");
  }
}

TEST_F(Restaurants, APattyAsksForItsBunWhileThereIsRoomForOne) {
  Enter(4, 1);
  auto& hand = Object::Create("Hand").Add<HandListener>();
  EventDispatcher::instance.AddListener(EventName::SetHandError, {&hand, &HandListener::Set});
  EventDispatcher::instance.AddListener(EventName::DestroyHandError, {&hand, &HandListener::Remove});
  Tap("Patties");
  Tap("Sausages");
  WaitFor(ClockOf(0).isComplete);
  WaitFor(ClockOf(3).isComplete);
  // Each pan with something ready and no bun for it sends the hand to its own kind of bread. The
  // first bun sends the hand away, and the second finds the only plate taken and must not cause
  // another note.
  for (const char* station : {"Pan1", "Pan4", "Buns", "Buns"}) Tap(station);  // one plate takes one bun
  EXPECT_EQ(hand.told, "at 13; at 14; away; ");
  EXPECT_EQ(Kitchen::Station(13), Find("Buns").GetBelow<ItemClickBase>());
  EXPECT_EQ(Kitchen::Station(14), Find("Rolls").GetBelow<ItemClickBase>());
  EXPECT_EQ(Layers(3), "burger_1 ");

  hand.told.clear();
  // Dish 3 has its patty already, so there is neither a use for the one in the pan nor room for a
  // new bun. The hand must stay quiet and the patty stay in the pan.
  Kitchen::Plate(3)->Put(3);
  Tap("Pan1");
  Tap("Tomatoes");
  EXPECT_EQ(hand.told, "");
  EXPECT_TRUE(ClockOf(0).isComplete);
}

TEST_F(Restaurants, MachinesFillTheCupsOfTheirLevelAgainAndNeverBurn) {
  // Pairs of a restaurant and the index of its machine among the stations.
  for (const auto [restaurant, machine] : {std::pair{2, 13}, {4, 12}, {5, 6}, {6, 3}, {7, 7}}) {
    Enter(restaurant, 2);
    ClockBase& clock = ClockOf(machine);
    // The second run starts with the first cup empty and the second still full, so it shows that a
    // machine tops up what is missing.
    for (int run = 0; run < 2; ++run) {
      Kitchen::Station(machine)->RestaurantAction();
      // Long enough to fill the cups and then to let them stand, which is when burning would show.
      Wait(40);
      EXPECT_EQ(clock.LstCoffee, (std::vector{1, 1, 0})) << restaurant;
      EXPECT_TRUE(clock.FriedFood[0]->IsShown() && !clock.Burn);
      clock.EmptyCup(0);
      EXPECT_FALSE(clock.FriedFood[0]->IsShown());
    }
  }
}

TEST_F(Restaurants, AGlassIsEmptyWhileItIsFilled) {
  Enter(3, 2);
  ClockBase& tap = *Kitchen::Station(0)->Lstclock[0];
  // This tap fills its glass without being touched, so waiting is enough.
  WaitFor(tap.isComplete);
  EXPECT_EQ(tap.ImgProduct->sprite, "nuoc_lv2");
  // Switching the clock on starts a new filling, which has to change the picture back to the empty
  // glass.
  tap.object().SetActive(true);
  EXPECT_EQ(tap.ImgProduct->sprite, "nuoc_empty_lv2");
}

TEST_F(Restaurants, AnEggSetsForAsLongAsItsClockSays) {
  Enter(2, 1);
  Tap("Eggs");
  ClockBase& pan = ClockOf(1);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-dap-trung");
  // Shortly before the cooking time ends the setting animation must still be playing; one that
  // kept its own speed could be over too early.
  Wait(pan.TimeCook - 0.3f);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-song-sang-chin");
  EXPECT_TRUE(pan.ObjProduct->IsPlaying());
  WaitFor(pan.Burn);
  Wait(1);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-chay");
}

TEST_F(Restaurants, HamIsCarvedFirstAndWaitsForBread) {
  Enter(6, 2);
  ClockBase& carver = ClockOf(3);
  Kitchen::Plate(0)->Put(3);
  Tap("Meat");
  // No ham has been carved yet, so the bread with cheese stays dish 3.
  EXPECT_EQ(Dishes(0), (std::array{3, 0, 0}));

  Tap("Ham");
  WaitFor(carver.isComplete);
  Tap("Meat");
  // The first tap has made dish 5 on the only bread there is. This one has no bread to go to, so
  // the second portion must remain.
  Tap("Meat");
  EXPECT_EQ(Layers(0), "banhmy2 cheese2 Thit2 ");
  EXPECT_EQ(carver.LstCoffee, (std::vector{0, 1, 0}));
  Kitchen::Plate(1)->Put(2);
  Tap("Meat");
  // The second bread gets its meat first and its cheese after that, and ends as the same dish 5 as
  // the first.
  Tap("Cheese");
  EXPECT_EQ(Dishes(0), (std::array{5, 5, 0}));
  EXPECT_EQ(carver.LstCoffee, (std::vector{0, 0, 0}));
}

// Each oven fills two plates, because two are in service at upgrade level 2; the 0 expected for
// the third shows that it is left out.
TEST_F(Restaurants, OvensFillTheEmptyPlatesInService) {
  const struct {
    int restaurant, oven, plate;
    const char *first, *second;
    int plain;
    const char* topped;
  } ovens[] = {{6, 14, 6, "Berries", "Chocolate", 10, "kem2-OQ2 "},
               {7, 1, 3, "Sausages", "Cheese", 11, "B_lv2 Top2_lv2 "}};
  for (const auto& one : ovens) {
    Enter(one.restaurant, 2);
    const auto bake = [&] {
      Tap("Oven");
      WaitFor(ClockOf(one.oven).isComplete);
    };
    bake();
    // The first topping goes on the first plate and makes plain + 1, the second has to go on to
    // the next plate and makes plain + 2, and the third tap finds no plate that would take it.
    for (const char* topping : {one.first, one.second, one.first}) Tap(topping);  // each takes only one
    EXPECT_EQ(Dishes(one.plate), (std::array{one.plain + 1, one.plain + 2, 0}));
    // Only the first plate is cleared, so the next batch must fill that one and leave the topped
    // dish beside it as it is.
    Kitchen::Plate(one.plate)->ServerDone();
    bake();
    EXPECT_EQ(Dishes(one.plate), (std::array{one.plain, one.plain + 2, 0}));
    EXPECT_EQ(Layers(one.plate + 1), one.topped);
  }
}

TEST_F(Restaurants, SidesAddUpInAnyOrderAndCabbageWaitsForMeat) {
  Enter(7, 2);
  ClockBase& pot = ClockOf(12);
  // The names are in alphabetical order, from which next_permutation goes through all six orders.
  std::array<std::string, 3> sides{"Broccoli", "Dumplings", "Pan4"};
  // Each side has its own power of two, so every mix has its own number. From dish 3, broccoli
  // makes 5, dumplings 9 and cabbage 10.
  const std::map<std::string, int> adds{{"Pan4", 1}, {"Broccoli", 2}, {"Dumplings", 4}};
  do {
    Tap("Cabbage");
    WaitFor(pot.isComplete);
    Tap("Pan4");  // there is no meat, or only some that has cabbage already
    ASSERT_TRUE(pot.isComplete);
    int dish = 3;
    // Replaces the full dish that the round before has left on the plate.
    Kitchen::Plate(0)->Put(dish);
    for (const std::string& side : sides) {
      Tap(side.c_str());
      Tap(side.c_str());
      // The expected dish is added up within the check itself. Each side is tapped twice before
      // it, so a side that counted twice would show here.
      EXPECT_EQ(Dishes(0), (std::array{dish += adds.at(side), 0, 0}));
    }
    // The cabbage has left the pot: isNull is false when it holds nothing.
    EXPECT_FALSE(pot.isNull);
  } while (std::ranges::next_permutation(sides).found);
  EXPECT_EQ(Layers(0), "B1_lv2 B2_lv2 T2_lv2 T1_lv2 ");
}

TEST_F(Restaurants, TheBoyOfTheSquareLooksWhereHeRuns) {
  Enter(6, 1);
  const Object& boy = Find("Boy");
  // Each way takes six seconds, 0.5 to see the direction and 5.5 for the rest. The middle one
  // leads to the left, where the negative scale mirrors the picture.
  for (int way = 0; way < 3; ++way) {
    const float before = boy.pos.x;
    Wait(0.5f);
    EXPECT_EQ(boy.pos.x > before, way != 1);
    EXPECT_EQ(boy.scale.x, way == 1 ? -45 : 45);
    Wait(5.5f);
  }
}

TEST_F(Restaurants, AnUnlockShowsWhatLaterLevelsShow) {
  // Gathers the paths of all pictures, click triggers and skeletons below the kitchen and sorts
  // them, so that two visits can be compared whatever the order they were found in.
  const auto shown = [] {
    std::vector<std::string> pictures;
    for (const TypeInfo* type : {&typeInfo<Image>, &typeInfo<TriggerItemClick>, &typeInfo<Skeleton>})
      Find("Kitchen").Each(*type, false, [&](Component& one) { pictures.push_back(one.object().Path()); });
    std::ranges::sort(pictures);
    return pictures;
  };
  for (int restaurant : {2, 3, 4, 5, 6, 7}) {
    Enter(restaurant, 3);
    // The first visit unlocks dishes and plays the sound, except in restaurant 4, which is
    // expected to stay quiet.
    EXPECT_EQ(ManageRestarant::Instance->soundOpenFood, restaurant != 4);
    const std::vector<std::string> first = shown();
    // By now the unlocks are known, so there is no sound, but the same things must be on show as
    // after the unlock.
    Enter(restaurant, 3);
    EXPECT_FALSE(ManageRestarant::Instance->soundOpenFood);
    EXPECT_EQ(shown(), first) << restaurant;
  }
}

// Before that the cover of the scene would hide it.
TEST_F(Restaurants, WhateverWasBoughtShinesAsTheLevelBegins) {
  // Counts the components that remove their own object after a time, which the shining effects
  // carry.
  const auto shining = [] {
    int count = 0;
    Find("Kitchen").Each(typeInfo<SelfDestroy>, false, [&](Component&) { ++count; });
    return count;
  };
  for (int restaurant = 1; restaurant <= 8; ++restaurant) {
    Enter(restaurant, 1);
    for (const UpgradeItem& item : UpgradeItem::Of(restaurant)) {
      // The second pair of parentheses keeps the macro from splitting its argument at the commas
      // within the braces.
      ASSERT_TRUE((UpgradePurchase{item, 5, 2, 5}.Buy(0, 0)));
      // Loads the kitchen anew for each item, so effects left from the item before are not
      // counted. Nothing may shine until OpenFood is called.
      Scenes::ShowNow("Kitchen");
      EXPECT_EQ(shining(), 0) << restaurant << ", item " << item.id;
      ManageRestarant::Instance->OpenFood();
      EXPECT_GT(shining(), 0) << restaurant << ", item " << item.id;
    }
  }
}
