/*
 * Sets up the diner as data, in a lambda that runs while static variables are initialised and
 * files the finished Kitchen under number 4. Its two cooking lines differ from a plain one in that
 * a bun has to lie on the plate first, so a local AddLine wraps Kitchen::AddLine and then rewrites
 * the pan rule and the recipes it made. Stations and recipes are assigned before these calls, or
 * the lines' entries would be lost. The plate pictures are assigned after them, in place of the
 * ones the lines brought.
 */
#include "game/kitchen/Restaurant4.h"

#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickRes4, ItemClickBase);
COMPONENT(ClockRes4, ClockBase);
COMPONENT(StorageRes4, StorageBase);
COMPONENT(ConfigFoodRes4, ConfigFoodBase);
COMPONENT(Res4Handle, ManageRestarant);

namespace {
using S = GameSetting;

// Dishes: 1 coffee; 2 a burger, 3 with lettuce, 4 with tomato, 5 with both; 6 a hot dog, 7 with pickles, 8
// with ketchup, 9 with both; 10 fries. Buns wait on their plates; nobody orders them.
constexpr int kHotDogBun = -1, kBurgerBun = 0, kCoffee = 1, kBurger = 2, kHotDog = 6, kFries = 10;

// What a line needs to know of its bun. The dish is the number a plate holds while just the bun
// lies on it, 0 or -1 here, outside the 1 to 10 that can be ordered. The station is what the pans
// come to depend on.
struct Bun {
  int dish, station;
  TypeMovePos place;
  LevelName picture;  // of the station
};

// What this line cooks goes only on a bun.
void AddLine(Kitchen& diner, const CookLine& line, const Bun& bun, const LevelName& plain) {
  // Has to come first: the pan rule and the recipes changed below exist once this call has made
  // them.
  diner.AddLine(line);
  // Finish with this reference before the push_back below, since a growing list may move its
  // elements.
  StationRule& pans = diner.Rule(line.firstPan);
  // Replaces the line's own rule, so that meat lands on a bun and not on an empty plate: 0 becomes
  // 2 for the burger, -1 becomes 6 for the hot dog.
  pans.changes = {{bun.dish, line.dish}};
  pans.needs = bun.station;
  // The bun goes on an empty plate, from NoDish to the bun's number, and uses the same plates as
  // the line.
  diner.stations.push_back(StationRule::Topping(bun.place, line.plates, {{NoDish, bun.dish}}));
  // A recipe has room for three pictures: toppings are shown going on the plain dish.
  for (Recipe& recipe : diner.recipes) {
    // For the burger, dish 2 shows bun and meat, and dishes 3 to 5 get the plain burger as their
    // first picture, with the toppings after it. Coffee at 1 and fries at 10 fall outside both
    // tests, and the later call for the hot dog leaves the burgers alone, as their numbers are
    // below 6.
    if (recipe.dish == line.dish) recipe.ingredients = {bun.picture, line.food.station};
    else if (recipe.dish > line.dish && recipe.dish <= line.dish + 3) recipe.ingredients[0] = plain;
  }
}

// The value is not read here; initialising it runs the lambda once.
const bool added = [] {
  using enum TypeMovePos;
  using M = ManageRestarant;
  // Stations, recipes, clocks and rows all take their counts from these two, so a machine and its
  // glasses or cups stay in step.
  const Units machines{0, S::Res4_JuiceMachine_Up}, cups{0, S::Res4_PotoFryer_Up};
  const LevelName fries{"potato{}", {S::Res4_Potato_Up}};
  const auto burger = [](const char* sprite) { return LevelName{sprite, {S::Res4_BunBurrger_Up}}; };
  const auto sausage = [](const char* name) { return LevelName{name, {S::Res4_HotDog_Up}}; };

  Kitchen diner = Kitchen::Usual("UnlockRes4_Food", "baking-in-the-sun", S::VolumeRes4);
  diner.bin = 17;
  // The switch and the cups carry the same machine number, 12, which ties the tap on the fryer to
  // the cups it fills.
  diner.stations = {
      {.places = {POINT9}, .role = Role::Machines, .units = machines, .dish = kCoffee},
      {.places = {POINT10}, .role = Role::Switch, .sound = &AudioManage::PlayGetPlate, .machine = 12},
      {.places = {POINT11}, .role = Role::Cups, .units = cups, .dish = kFries, .machine = 12}};
  // Just the dishes without a bun; the two AddLine calls bring the recipes for 2 to 9.
  diner.recipes = {{kCoffee, {"cocnuoc{}", {S::Res4_Juice_Up}}, {{"maynuoc{}", {machines.item}}}},
                   {kFries, fries, {{"potato-machine{}", {cups.item}}}}};
  // No plate pictures are given, since diner.layers is set as a whole further down. Pans and
  // plates are numbered crosswise: the burger has pans from 0 and plates from 3, the hot dog pans
  // from 3 and plates from 0.
  AddLine(diner,
          {.dish = kBurger,
           .firstPan = PAN1,
           .pans = {0, S::Res4_BurgerPan_Up},
           .plates = {3, S::Res4_PlateBurger_Up},
           .food = {POINT1, {"meat{}", {S::Res4_Meat_Up}}},
           .first = {POINT3, {"cheese-{}", {S::Res4_VegetableB_Up}}},
           .second = {POINT4, {"tomato{}", {S::Res4_Tomato_Up}}}},
          {kBurgerBun, 13, POINT2, burger("Base_banh_lv{}")}, {"dish_2"});
  // Unlike the burger, a hot dog is drawn in parts. Dish 9 is made of four: bun in layer 1,
  // sausage in 2, pickles in 3 and ketchup in 4. The pickles use another picture when ketchup lies
  // on them.
  AddLine(diner,
          {.dish = kHotDog,
           .firstPan = PAN4,
           .pans = {3, S::Res4_HotdogPan_Up},
           .plates = {0, S::Res4_PlateHotdog_Up},
           .food = {POINT5, sausage("sausage{}")},
           .first = {POINT7, {"veges{}", {S::Res4_VegetableH_Up}}},
           .second = {POINT8, {"ketchup_{}", {S::Res4_Ketchup_Up}}}},
          {kHotDogBun, 14, POINT6, {"Base_hotdoglv{}", {S::Res4_BunHot_Up}}}, {"dish_6"});
  // A burger is one picture, since its top moves up with each topping.
  diner.layers = {{1, burger("burger_{}"), {kBurgerBun}},
                  {1, burger("burger_{}1"), {2}},
                  {1, burger("burger_{}2"), {3}},
                  {1, burger("burger_{}3"), {4}},
                  {1, burger("burger_{}4"), {5}},
                  {1, {"bm_{}", {S::Res4_BunHot_Up}}, {kHotDogBun, 6, 7, 8, 9}},
                  {2, sausage("xx_lv{}"), {6, 7, 8, 9}},
                  {3, {"rau2"}, {7}},
                  {3, {"rau1"}, {9}},
                  {4, {"ketchup_top{}", {S::Res4_Ketchup_Up}}, {8, 9}}};

  // The sausage's animations follow its own level, the fryer's follow the level of the machine.
  // Fries have no burning time, and their batch names a picture and refills where the pier's cream
  // names a dish and plates.
  diner.clocks = {
      ClockRule::Sizzling(TypeClock::PAN1, Common::Res4_TimeCookBurger, Common::Res4_TimeBurntBurger,
                          CookSound::Pan1),
      ClockRule::Sizzling(TypeClock::PAN2, Common::Res4_TimeCookHotdog, Common::Res4_TimeBurntHotdog,
                          CookSound::Pan2, {"Lv{}_song", "Lv{}_chin", "Lv{}_chay", "Lv{}_empty"},
                          {S::Res4_HotDog_Up}),
      {.clocks = {TypeClock::PAN3},
       .cook = Common::Res4_TimeCookPotato,
       .sound = CookSound::Pan3,
       .raw = {{"lv{}-active", {cups.item}}, CookAct::Looped},
       .cooked = {{"lv{}-idle", {cups.item}}},
       .batch = CookBatch{.cups = cups, .picture = fries, .refills = true}}};

  diner.rows = {{&M::lstJuice, machines}};
  diner.machines = {{&M::ObjClockJuice, machines}};
  diner.quietUnlocks = true;
  // LstFood is one list for all: burger pans from 8, hot dog pans from 11, the fries at 14. That
  // leaves three places for each kind of pan.
  diner.unlocks = {{.key = 1,
                    .level = 1,
                    .slots = {1, 0},
                    .rows = {{&Res4Handle::lstStorageBurger, {0, S::Res4_PlateBurger_Up}},
                             {&M::LstFood, {8, S::Res4_BurgerPan_Up}}}},
                   {.key = 3,
                    .level = 3,
                    .slots = {5, 4},
                    .rows = {{&Res4Handle::lstStorageSausage, {0, S::Res4_PlateHotdog_Up}},
                             {&M::LstFood, {11, S::Res4_HotdogPan_Up}}}},
                   {.key = 4, .level = 4, .slots = {2}},
                   {.key = 5, .level = 5, .slots = {6}},
                   {.key = 6, .level = 6, .slots = {3}},
                   {.key = 7, .level = 7, .slots = {7}},
                   {.key = 8, .level = 8, .effects = {8}, .items = {{&M::LstFood, 14}}}};
  // The ranges cover dishes 1 to 10. The buns at -1 and 0 have no flight, as they do not go to a
  // customer alone.
  diner.flights = {{.first = 1, .last = 1, .name = {"Juice"}, .start = {25, 50}},
                   {.first = 2, .last = 5, .name = {"Burger#"}},
                   {.first = 6, .last = 9, .name = {"HotDog#"}, .scale = 0.65f},
                   {.first = 10, .last = 10, .name = {"Potato"}, .scale = 0.6f}};
  // Must stay below the assignment, for it reaches just the flights already in the list.
  for (DishFlight& flight : diner.flights) flight.layer = SortingLayer::TableBottom;

  diner.drink = {Common::Res4_TimeCookCoffee,
                 S::Res4_JuiceMachine_Up,
                 {"Lv{}_action", {S::Res4_Juice_Up}},
                 {"Lv{}_idle", {S::Res4_Juice_Up}},
                 {"Lv{}_empty", {S::Res4_Juice_Up}}};
  // The position gives the dish and the number after the list is its length. A bun counts as an
  // ingredient, so a plain burger is already 2. Lettuce is 9 and tomato 8, so dish 3 is {6, 7, 9}
  // and dish 4 is {6, 7, 8}.
  diner.dishes = {
      {{5}, 1},      {{6, 7}, 2},       {{6, 7, 9}, 3},    {{6, 7, 8}, 3},        {{6, 7, 8, 9}, 4},
      {{10, 11}, 2}, {{10, 11, 12}, 3}, {{10, 11, 13}, 3}, {{10, 11, 12, 13}, 4}, {{14}, 1}};
  diner.counted = {{2, 5, Award::Burgers}, {6, 9, Award::HotDogs}};
  // The rows for pans and plates also name the upgrade item that sets their number; the others
  // make do with a flag and one index.
  diner.upgraded = {{&S::isUpRes4MachineJuice, {0}},
                    {&S::isUpRes4PanMeat, {1}, S::Res4_BurgerPan_Up, 12, 13},
                    {&S::isUpRes4PanSausage, {2}, S::Res4_HotdogPan_Up, 14, 15},
                    {&S::isUpRes4PotatoPan, {3}},
                    {&S::isUpRes4Meat, {4}},
                    {&S::isUpRes4VegeB, {5}},
                    {&S::isUpRes4Tomato, {6}},
                    {&S::isUpRes4Sausage, {7}},
                    {&S::isUpRes4TuongOt, {8}},
                    {&S::isUpRes4VegeH, {9}},
                    {&S::isUpRes4BunBurger, {10}},
                    {&S::isUpRes4BunSausage, {16}},
                    {&S::isDish1Res4, {}, S::Res4_PlateBurger_Up, 19, 20, UpgradeShow::Exactly},
                    {&S::isDish2Res4, {}, S::Res4_PlateHotdog_Up, 17, 18, UpgradeShow::Exactly}};
  diner.helped = {11, 16};
  // In the order of the clocks above: burger, hot dog, fries.
  diner.lessonWaits = {Common::Res4_TimeCookBurger, Common::Res4_TimeCookHotdog, Common::Res4_TimeCookPotato};
  return Kitchen::Add(4, diner);
}();
}  // namespace
