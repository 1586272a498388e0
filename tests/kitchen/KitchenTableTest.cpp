// A restaurant that is nothing but a table: burgers whose patties need a bun, and a fryer for what lies on
// them.
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"
#include "game/level/ManageRestarant.h"
#include "game/levelflow/UIGameplayManager.h"

namespace {
constexpr int kRestaurant = 20;
constexpr float kSecond = 1;
// Dish numbers as they appear in IDFood and in the text that Plates returns. The bun is 0, so a
// plate's dish number alone does not tell that it is empty.
constexpr int kBun = 0, kBurger = 2, kWithFries = 3;

// The initializer runs before main, so the kitchen is registered by the time a fixture asks for
// it; the variable exists only to make that call happen.
const bool added = [] {
  using enum TypeMovePos;
  using M = ManageRestarant;
  const Units plates{0, {}, {2, 2, 2}}, cups{0, {}, {2, 2, 2}};
  Kitchen stand;
  // The order counts: the tests fetch the pan as station 0 and the fryer as station 3, and machine
  // = 3 ties the cups to that fryer. The changes form a chain: an empty plate becomes a bun (0),
  // then a burger (2), then a burger with fries (3).
  stand.stations = {
      {.places = {PAN1}, .role = Role::Pan, .plates = plates, .changes = {{kBun, kBurger}}},
      {.places = {POINT1}, .role = Role::Source, .units = {0, {}, {1, 1, 1}}},
      {.places = {POINT2}, .role = Role::Topping, .plates = plates, .changes = {{NoDish, kBun}}},
      {.places = {POINT3}, .role = Role::Switch},
      {.places = {POINT4},
       .role = Role::Cups,
       .units = cups,
       .plates = plates,
       .changes = {{kBurger, kWithFries}},
       .machine = 3},
  };
  // Only the first clock has a time to burn. The second fills a batch of cups, and a test below
  // lets it stand for 30 seconds to see that it does not burn.
  stand.clocks = {{.clocks = {TypeClock::PAN1}, .cook = kSecond, .burn = kSecond},
                  {.clocks = {TypeClock::PAN2}, .cook = kSecond, .batch = CookBatch{.cups = cups}}};
  stand.unlockKey = "UnlockRes9_Food";
  stand.reveal = {{&M::LstFood, 0}, {&M::LstEffect1, 0, true}};
  // Key 1 names only an effect, keys 2 and 3 name slots. Keys 1 and 3 both point at index 0, so a
  // test can tell an effect that shines alone from a dish that appears.
  stand.unlocks = {{.key = 1, .level = 1, .effects = {0}},
                   {.key = 2, .level = 2, .slots = {1}},
                   {.key = 3, .level = 3, .slots = {0}}};
  stand.firstUnlock = 1;
  stand.quietUnlocks = true;
  return Kitchen::Add(kRestaurant, stand);
}();

class KitchenTable : public testing::Test {
 protected:
  Object& shop = Object::Create("Shop");

  KitchenTable() {
    // The shop stays inactive while it is put together, and each test switches it on once its own
    // preparations are done.
    shop.SetActive(false);
    GameSetting::IDRestaurant = kRestaurant;
    GameSetting::isStartGame = true;
    auto& screen = shop.Add<UIGameplayManager>();
    screen._parent = Object::Create("Restaurant", &shop);
    screen._lockClick = Object::Create("Lock", &shop);
    screen.ObjectTut = Object::Create("Tutorials", &shop);
    shop.Add<GameManage>();
    AddStation(TypeMovePos::PAN1, TypeClock::PAN1);
    AddStation(TypeMovePos::POINT1);
    AddStation(TypeMovePos::POINT2);
    ItemClickBase& fryer = AddStation(TypeMovePos::POINT3, TypeClock::PAN2);
    AddStation(TypeMovePos::POINT4);
    // Cups belong to the fryer's clock and start hidden; plates hang on the shop itself. There are
    // two of each.
    for (int cup = 0; cup < 2; ++cup) {
      fryer._clock->FriedFood.push_back(Object::Create("Cup", &shop));
      fryer._clock->FriedFood.back()->SetActive(false);
      Object::Create("Plate", &shop).Add<StorageBase>();
    }
  }
  ~KitchenTable() override { Stage::Clear(); }

  // The default, NUOC1, has no entry in stand.clocks, so a station that names no clock gets one
  // that is not configured here.
  ItemClickBase& AddStation(TypeMovePos place, TypeClock clock = TypeClock::NUOC1) {
    Object& object = Object::Create("Station", &shop);
    Object& timer = Object::Create("Clock", &object);
    timer.SetActive(false);
    auto& station = object.Add<ItemClickBase>();
    station.TypePos = place;
    station._clock = timer.Add<ClockBase>();
    station._clock->_typeClock = clock;
    return station;
  }
  // Stations are found by their place and not by their index, so this works only after GameManage
  // has its list, that is, with the shop active.
  static void Tap(TypeMovePos place) {
    for (const Ref<ItemClickBase>& station : GameManage::Instance->LstItemClick)
      if (station->TypePos == place) station->RestaurantAction();
  }
  static void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.01f) Stage::Frame(0.01);
  }
  // One character for each plate: "-" for an empty one, otherwise the dish number. "20" is a
  // burger on the first plate and a bun on the second.
  static std::string Plates() {
    std::string holds;
    for (int i = 0; i < 2; ++i) holds += Kitchen::Plate(i)->isFull ? Cat(Kitchen::Plate(i)->IDFood) : "-";
    return holds;
  }
};
}  // namespace

TEST_F(KitchenTable, APattyWaitsForItsBun) {
  shop.SetActive(true);
  Tap(TypeMovePos::POINT1);
  // Longer than the second it takes to cook and shorter than the two after which it would be
  // burnt.
  Wait(1.1f);
  Tap(TypeMovePos::PAN1);
  EXPECT_EQ(Plates(), "--");
  Tap(TypeMovePos::POINT2);
  Tap(TypeMovePos::POINT2);
  Tap(TypeMovePos::POINT2);  // no plate is left
  EXPECT_EQ(Plates(), "00");
  // The same tap that did nothing without a bun now turns the first 0 into 2 and leaves the other
  // bun alone.
  Tap(TypeMovePos::PAN1);
  EXPECT_EQ(Plates(), "20");
  // Despite its name, isNull is false when there is nothing in the pan, so this checks that the
  // patty has left it.
  EXPECT_FALSE(Kitchen::Station(0)->_clock->isNull);
}

TEST_F(KitchenTable, AMachineFillsItsEmptyCupsAndStops) {
  shop.SetActive(true);
  ClockBase& fryer = *Kitchen::Station(3)->_clock;
  // The two waits add up to 1.1 seconds, just over the cooking time. Had the second tap started
  // the machine anew, it would still be active at the end.
  const auto run = [&] {
    Tap(TypeMovePos::POINT3);
    Wait(0.5f);
    Tap(TypeMovePos::POINT3);  // it runs already
    Wait(0.6f);
    EXPECT_FALSE(fryer.object().IsActive());
  };
  run();
  EXPECT_EQ(fryer.LstCoffee, (std::vector{1, 1}));
  Tap(TypeMovePos::POINT4);  // nothing to put it on
  EXPECT_EQ(fryer.LstCoffee, (std::vector{1, 1}));
  // Only the second plate has a burger, so the fries must skip the first plate and use up one cup.
  Kitchen::Plate(1)->Put(kBurger);
  Tap(TypeMovePos::POINT4);
  EXPECT_EQ(Plates(), "-3");
  EXPECT_EQ(fryer.LstCoffee, (std::vector{0, 1}));
  // The second cup is still full, so this run has to fill only the first.
  run();
  EXPECT_EQ(fryer.LstCoffee, (std::vector{1, 1}));
  Wait(30);
  EXPECT_FALSE(fryer.Burn);
}

TEST_F(KitchenTable, ANewDishCanShineAlone) {
  auto& handler = shop.Add<ManageRestarant>();
  // Each list gets two hidden parts, since the unlocks refer to indices 0 and 1.
  for (auto* list : {&handler.LstFood, &handler.LstEffect1})
    for (int slot = 0; slot < 2; ++slot) {
      list->push_back(Object::Create("Part", &shop));
      list->back()->SetActive(false);
    }
  GameSetting::UnlockFood1 = GameSetting::UnlockFood2 = GameSetting::Num_Levels = 1;
  GameSetting::UnlockFood3 = 0;  // this one never comes
  shop.SetActive(true);
  handler.OpenFood();
  // Index 0 has its effect but no dish: key 1 names just the effect, and key 3, which would bring
  // the dish, is off.
  EXPECT_FALSE(handler.LstFood[0]->IsActive());
  EXPECT_TRUE(handler.LstEffect1[0]->IsActive() && handler.LstFood[1]->IsActive());
  EXPECT_FALSE(handler.soundOpenFood);
  // After a little more than a second the effects are gone, while the dish that was unlocked
  // stays.
  Wait(1.1f);
  EXPECT_FALSE(handler.LstEffect1[0]->IsActive() || handler.LstEffect1[1]->IsActive());
  EXPECT_TRUE(handler.LstFood[1]->IsActive());
}

TEST(Upgrades, MakeRoomForMore) {
  Object& cup = Object::Create("Cup");
  cup.SetActive(false);
  cup.pos = {9, 9};
  auto& place = cup.Add<LevelPlace>();
  place.restaurant = 6, place.item = 1;
  cup.SetActive(true);
  // Without any places the object keeps the position it had.
  EXPECT_EQ(cup.pos, Vec2(9, 9));
  place.places = {{-5, -74}, {-50, -80}};
  // The place is applied when the object is switched on, so it must go off and on again after the
  // list has changed.
  cup.SetActive(false);
  cup.SetActive(true);
  EXPECT_EQ(cup.pos, Vec2(-5, -74));
}
