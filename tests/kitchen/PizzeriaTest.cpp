// What is the pizzeria's alone: boards, ovens, and the hand that tells what a board lacks.
#include <gtest/gtest.h>

#include "engine/draw/Sprites.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/EventDispatcher.h"
#include "game/data/LevelTables.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/Restaurant8.h"
#include "game/level/GameManage.h"
#include "tests/play/Level.h"

namespace {
// The values are the indices given to Kitchen::Station, so the order has to match the stations of
// restaurant 8.
enum Station {
  Drinks,
  Oven1,
  Oven2,
  Oven3,
  A,
  B,
  Dough,
  Sauce,
  C,
  D,
  Green,
  Brown,
  PieMachine,
  CannoliMachine,
  Tray
};

struct HandWatcher : Component {
  int at = -1;  // the station
  void Set(const Payload& error) { at = error.As<HandError>().id; }
  void Clear() { at = -1; }
};
COMPONENT(HandWatcher, Component);

class Pizzeria : public testing::Test {
 protected:
  Ref<HandWatcher> hand;

  Pizzeria() { Sprites::Open(Files::Asset("art")); }
  ~Pizzeria() override { Stage::Clear(); }

  void Enter(int upgrades) {
    SetUpgrades(8, upgrades);
    EnterKitchen(8);
    Wait(0.3f);
    // The watcher is made after the kitchen is entered and has run for a while, so it starts at -1
    // and notes only what the test itself causes.
    hand = Object::Create("Hand", &Stage::Root()).Add<HandWatcher>();
    EventDispatcher::instance.AddListener(EventName::SetHandError, {hand.Get(), &HandWatcher::Set});
    EventDispatcher::instance.AddListener(EventName::DestroyHandError, {hand.Get(), &HandWatcher::Clear});
  }
  static void Wait(float seconds) {
    // The small limit absorbs rounding: 0.3 less three times 0.1 may leave a tiny rest, which
    // would otherwise cost another frame.
    for (; seconds > 0.001f; seconds -= 0.1f) Stage::Frame(0.1);
  }
  // Taken by reference, because the frames change the flag while this waits; a copy would keep its
  // first value. It gives up after 600 frames, or 60 seconds of game time. A failed ASSERT leaves
  // only this function, so the calling test goes on.
  static void WaitFor(const bool& what) {
    for (int frame = 0; !what && frame < 600; ++frame) Stage::Frame(0.1);
    ASSERT_TRUE(what);
  }
  static void Tap(std::initializer_list<Station> stations) {
    for (Station station : stations) Kitchen::Station(station)->RestaurantAction();
  }
  // The cast is not checked, so this suits only plates that are StorageRes8.
  static StorageRes8& Board(int index) { return static_cast<StorageRes8&>(*Kitchen::Plate(index)); }
  static ClockRes8& Clock(Station station) {
    return static_cast<ClockRes8&>(*Kitchen::Station(station)->_clock);
  }
  static void Bake(int dish) {
    Board(0).Put(dish);
    Board(0).CookPizza();
  }
};
}  // namespace

TEST_F(Pizzeria, ToppingsMakeTheSamePizzaInAnyOrderAndShowOnIt) {
  Enter(1);
  // All 16 sets of the four toppings, in the order of their dish numbers from 2 on: {A, B} is at
  // index 3 and so makes dish 5, and all four make dish 17. Each set is listed in ascending order,
  // as next_permutation reaches every order only from there.
  const std::vector<std::vector<Station>> pizzas = {
      {},  {A},    {B},    {A, B}, {C},       {A, C},    {B, C},    {A, B, C},
      {D}, {A, D}, {B, D}, {C, D}, {A, B, D}, {A, C, D}, {B, C, D}, {A, B, C, D}};
  int dish = 2;
  for (std::vector<Station> toppings : pizzas) {
    do {
      Tap({Dough, Sauce});
      for (Station topping : toppings) Tap({topping, topping});  // the second time it has it already
      EXPECT_EQ(Board(0).IDFood, dish);
      // Layers 0 and 1 are not toppings; A to D have layers 2 to 5. A count of 0 or 1 stands for
      // hidden or shown.
      size_t layer = 2;
      for (Station topping : {A, B, C, D})
        EXPECT_EQ(Board(0)._configFood->Images()[layer++]->object().IsShown(),
                  std::ranges::count(toppings, topping))
            << dish;
      // Clears the board, or the next order of toppings would land on a pizza that has them
      // already.
      Board(0).ServerDone();
    } while (std::ranges::next_permutation(toppings).found);
    ++dish;
  }
}

TEST_F(Pizzeria, TheHandShowsWhatTheBoardsLack) {
  Enter(2);
  Tap({C});
  EXPECT_EQ(hand->at, Dough);
  Board(1).CookPizza();  // an empty board takes dough by itself
  EXPECT_EQ(hand->at, -1);
  Tap({C});
  EXPECT_EQ(hand->at, Sauce);  // before the dough that the first board lacks
  Tap({Sauce});
  EXPECT_EQ(hand->at, -1);
  // The second board has its sauce and the first has no dough, so there is nothing left to put
  // sauce on and the hand asks for dough.
  Tap({Sauce});
  EXPECT_EQ(hand->at, Dough);
  Tap({Dough, Green});
  EXPECT_EQ(hand->at, -1);
  // Two taps would throw away a finished pizza when no oven is free; plain dough must stay and
  // only make the hand point to the sauce.
  for (int tap = 0; tap < 2; ++tap) Board(0).CookPizza();
  EXPECT_EQ(hand->at, Sauce);
  EXPECT_TRUE(Board(0).isFull);  // plain dough is neither baked nor thrown away
  EXPECT_FALSE(Clock(Oven1).isNull);
}

TEST_F(Pizzeria, WithAllOvensBusyAPizzaStaysOnItsBoardUntilADoubleTap) {
  Enter(1);
  Bake(13);
  EXPECT_EQ(Clock(Oven1).ConfigFood->id, 13);
  EXPECT_FALSE(Board(0).isFull);
  Bake(3);
  // Topping B turns dish 3 into dish 5 and also breaks the double tap: the next tap counts as a
  // first one, so the pizza goes only with the tap after it.
  Tap({B});  // comes between two taps
  Board(0).CookPizza();
  EXPECT_EQ(Board(0).IDFood, 5);
  EXPECT_FALSE(GameSetting::isItemRecebin);
  Board(0).CookPizza();
  EXPECT_FALSE(Board(0).isFull);
  EXPECT_TRUE(GameSetting::isItemRecebin);
  EXPECT_EQ(Clock(Oven1).ConfigFood->id, 13);
}

TEST_F(Pizzeria, AnOvenIsEmptiedByTwoTapsOnTheSameStateOfItsPizza) {
  Enter(1);
  ClockRes8& oven = Clock(Oven1);
  Bake(4);
  // Two taps on a pizza that is still baking leave it in the oven.
  Tap({Oven1, Oven1});
  EXPECT_TRUE(oven.IsCooking());
  WaitFor(oven.isComplete);
  Tap({Oven1, Oven1});  // nobody wants it
  // False means that the oven is empty, so the finished pizza has been thrown away.
  EXPECT_FALSE(oven.isNull);
  EXPECT_TRUE(GameSetting::isItemRecebin);

  Bake(4);
  WaitFor(oven.isComplete);
  Tap({Oven1});
  // Puts the clock at the end of the burning time, so the next frames burn the pizza without a
  // long wait.
  oven.time = oven.TimeCook + oven.TimeBurnt;
  WaitFor(oven.Burn);
  // The tap before the pizza burnt no longer counts, so this one is a first tap again and the
  // burnt pizza stays until the next.
  Tap({Oven1});
  EXPECT_TRUE(oven.ConfigFood->imgChay->object().IsShown());
  Tap({Oven1});
  Bake(2);
  // The new pizza must not take over the burnt state or the burnt picture of the one before it.
  EXPECT_TRUE(oven.IsCooking() && !oven.Burn);
  EXPECT_FALSE(oven.ConfigFood->imgChay->object().IsShown());
}

TEST_F(Pizzeria, PiesComeToEmptyPlatesAndCannoliToEveryTray) {
  Enter(2);
  // This plate is taken, so the pie machine has to pass it by and fill the next one. The third
  // plate stays at 0, as it is not in service at this level.
  Board(3).Put(19);
  Tap({PieMachine, CannoliMachine});
  WaitFor(Clock(PieMachine).isComplete);
  WaitFor(Clock(CannoliMachine).isComplete);
  Tap({Green, Brown});
  EXPECT_EQ(std::vector({Board(3).IDFood, Board(4).IDFood, Board(5).IDFood}), std::vector({21, 19, 0}));
  EXPECT_EQ(Clock(CannoliMachine).LstCoffee, std::vector({1, 1, 0}));
}

// Everything is prepared once and then left alone for 25 seconds, so whatever leaves the oven, the
// plates and the tray is the work of the boost.
TEST_F(Pizzeria, TheHelpingHandServesWhatIsReadyButNeverARawPizza) {
  SetUpgrades(8, 3);
  EnterLevel(
      130, 1,
      [] {
        GameSetting::_infoCusLevel = {{0, {0, 1, 22, 17}}, {1, {0, 18, 2, 0}}};
        GameSetting::Max_Cus = 2;
        GameSetting::TIME_CUS = 200;
        GameSetting::useBoost26 = true;
      },
      2);
  WaitFor(GameSetting::isStartGame);
  Wait(0.3f);
  Bake(17);
  // Dish 2 is also on order, so finding it on the board at the end shows that it was held back for
  // being raw.
  Board(0).Put(2);
  Tap({PieMachine, CannoliMachine});
  Wait(25);
  EXPECT_FALSE(Clock(Oven1).isNull);
  EXPECT_FALSE(GameSetting::isItemFire);
  EXPECT_EQ(Board(0).IDFood, 2);
  // One of the three cannoli has been served; the other two remain on the tray.
  EXPECT_EQ(Clock(CannoliMachine).LstCoffee, std::vector({0, 1, 1}));
  EXPECT_FALSE(Board(3).isFull);
  EXPECT_GE(GameSetting::Current_Dishes, 5);  // the second order repeats
}
