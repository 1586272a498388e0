// The kitchens of the café, the seafood house and the diner, without customers.
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "game/core/EventDispatcher.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"
#include "tests/play/Level.h"

namespace {
// Notes what the hand is told.
class HandListener : public Component {
 public:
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
  static void WaitFor(const bool& what) {
    for (int frame = 0; !what && frame < 1000; ++frame) Stage::Frame(0.05);
    ASSERT_TRUE(what);
  }
  static Object& Find(const char* name) { return *Stage::Root().FindDeep(name); }
  static void Tap(const char* name) { Find(name).GetBelow<ItemClickBase>()->RestaurantAction(); }
  static ClockBase& ClockOf(int station) { return *Kitchen::Station(station)->_clock; }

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
  const struct {
    int restaurant, plate, plain;
    const char *first, *second, *both;
  } lines[] = {{2, 0, 2, "Bread", "Meat", "egg banhmi2 thit2 "},
               {2, 3, 6, "Sauce", "Fruit", "pancake2 sot2 qua2 "},
               {3, 0, 2, "Asparagus", "HotSauce", "Cua_lv2 Tp_Hungtay_Lv3 Tp_sotbochay_lv2 "},
               {3, 3, 6, "Lemons", "GreenSauce", "Tom_lv2 TP_chanh_lv3 Tp_sotxanh_lv2 "},
               {4, 3, 2, "Lettuce", "Tomatoes", "burger_24 "},
               {4, 0, 6, "Pickles", "Ketchup", "bm_2 xx_lv2 rau1 ketchup_top2 "}};
  for (const auto& line : lines) {
    SCOPED_TRACE(line.first);
    Enter(line.restaurant, 2);
    const auto plate = [&](int number) -> StorageBase& { return *Kitchen::Plate(line.plate + number); };
    plate(0).Put(line.plain);
    Tap(line.first);
    EXPECT_EQ(plate(0).IDFood, line.plain + 1);
    Tap(line.second);
    plate(1).Put(line.plain);
    plate(2).Put(line.plain);  // not in service
    Tap(line.second);
    EXPECT_EQ(plate(1).IDFood, line.plain + 2);
    Tap(line.first);
    Tap(line.first);
    EXPECT_EQ((std::array{plate(0).IDFood, plate(1).IDFood, plate(2).IDFood}),
              (std::array{line.plain + 3, line.plain + 3, line.plain}));
    EXPECT_EQ(Layers(line.plate), line.both);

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
  for (const char* station : {"Pan1", "Pan4", "Buns", "Buns"}) Tap(station);  // one plate takes one bun
  EXPECT_EQ(hand.told, "at 13; at 14; away; ");
  EXPECT_EQ(Kitchen::Station(13), Find("Buns").GetBelow<ItemClickBase>());
  EXPECT_EQ(Kitchen::Station(14), Find("Rolls").GetBelow<ItemClickBase>());
  EXPECT_EQ(Layers(3), "burger_1 ");

  hand.told.clear();
  Kitchen::Plate(3)->Put(3);
  Tap("Pan1");
  Tap("Tomatoes");
  EXPECT_EQ(hand.told, "");
  EXPECT_TRUE(ClockOf(0).isComplete);
}

TEST_F(Restaurants, MachinesFillTheCupsOfTheirLevelAgainAndNeverBurn) {
  for (const auto [restaurant, machine] : {std::pair{2, 13}, {4, 12}}) {
    Enter(restaurant, 2);
    ClockBase& clock = ClockOf(machine);
    for (int run = 0; run < 2; ++run) {
      Kitchen::Station(machine)->RestaurantAction();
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
  WaitFor(tap.isComplete);
  EXPECT_EQ(tap.ImgProduct->sprite, "nuoc_lv2");
  tap.object().SetActive(true);
  EXPECT_EQ(tap.ImgProduct->sprite, "nuoc_empty_lv2");
}

TEST_F(Restaurants, AnEggSetsForAsLongAsItsClockSays) {
  Enter(2, 1);
  Tap("Eggs");
  ClockBase& pan = ClockOf(1);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-dap-trung");
  Wait(pan.TimeCook - 0.3f);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-song-sang-chin");
  EXPECT_TRUE(pan.ObjProduct->IsPlaying());
  WaitFor(pan.Burn);
  Wait(1);
  EXPECT_EQ(pan.ObjProduct->Current(), "lv1-chay");
}

TEST_F(Restaurants, AnUnlockShowsWhatLaterLevelsShow) {
  const auto shown = [] {
    std::vector<std::string> pictures;
    Stage::Root().Each(typeInfo<Image>, false,
                       [&](Component& image) { pictures.push_back(image.object().Path()); });
    Stage::Root().Each(typeInfo<TriggerItemClick>, false,
                       [&](Component& area) { pictures.push_back(area.object().Path()); });
    Stage::Root().Each(typeInfo<Skeleton>, false,
                       [&](Component& image) { pictures.push_back(image.object().Path()); });
    std::ranges::sort(pictures);
    return pictures;
  };
  for (int restaurant : {2, 3, 4}) {
    Enter(restaurant, 3);
    EXPECT_EQ(ManageRestarant::Instance->soundOpenFood, restaurant != 4);
    const std::vector<std::string> first = shown();
    Enter(restaurant, 3);
    EXPECT_FALSE(ManageRestarant::Instance->soundOpenFood);
    EXPECT_EQ(shown(), first) << restaurant;
  }
}
