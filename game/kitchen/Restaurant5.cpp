/*
 * Sets up the bistro as data: a lambda, run while static variables are initialised, fills one
 * Kitchen and files it under number 5. The duck and fish lines are added first, and the stations,
 * layers and recipes for juice and macarons are then inserted behind them, since an assignment
 * would throw the lines' entries away. Dish numbers join the tables, from the station that makes a
 * dish to the award that counts it. The classes add no behaviour of their own here.
 */
#include "game/kitchen/Restaurant5.h"

#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickRes5, ItemClickBase);
COMPONENT(ClockRes5, ClockBase);
COMPONENT(ConfigFoodRes5, ConfigFoodBase);
COMPONENT(StorageRes5, StorageBase);
COMPONENT(Res5Handle, ManageRestarant);

namespace {
// Dishes: 1 juice; 2 duck, 3 with potatoes, 4 with beans, 5 with both; 6 fish, 7 with avocado, 8 with caviar,
// 9 with both; 10 a macaron.
constexpr int kJuice = 1, kDuck = 2, kFish = 6, kMacaron = 10;

// Initialising this constant is what runs the lambda; its value is not read here.
const bool added = [] {
  using S = GameSetting;
  using enum TypeMovePos;
  using M = ManageRestarant;
  constexpr int machine = 6;  // the station that makes macarons
  // Shared by stations, recipes, clocks and rows, so that one upgrade item sets the count in all
  // of them.
  const Units glasses{0, S::Res5_JuiceMachine_Up}, cups{0, S::Res5_MacaronMachine_Up};
  // The same picture serves as drawn dish and as recipe, and the macaron's also for the batch in
  // its machine.
  const LevelName juice{"coc{}", {S::Res5_Juice_Up}}, macaron{"banh-macaron{}", {S::Res5_Macaron_Up}};
  const auto duck = [](const char* name) { return LevelName{name, {S::Res5_Duck_Up}}; };

  Kitchen bistro = Kitchen::Usual("UnlockRes5_Food", "Res5Music", S::VolumeRes5);
  bistro.bin = 15;
  // Duck takes dishes 2 to 5: plain, with potatoes, with beans, with both. Its plates start at 0
  // and its pans at 8; the fish follows with 3 and 11, which leaves three of each for the duck.
  bistro.AddLine(
      {.dish = kDuck,
       .firstPan = PAN1,
       .pans = {8, S::Res5_DuckPan_Up},
       .plates = {0, S::Res5_PlateDuck_Up},
       .food = {POINT1, duck("duck{}"), duck("duck_lv{}")},
       .first = {POINT2, {"potatoes{}", {S::Res5_Potatoes_Up}}, {"potato{}", {S::Res5_Potatoes_Up}}},
       .second = {POINT3, {"bean{}", {S::Res5_Bean_Up}}, {"beanfood{}", {S::Res5_Bean_Up}}}});
  // Works by position and so relies on the duck's line being the first one added. Just the image
  // field changes places; everything else in the two layers stays as it was.
  std::swap(bistro.layers[1].image, bistro.layers[2].image);  // the potatoes lie on the beans
  // The fish on the plate is "tuna" without {}, so it looks the same at each level, while the
  // picture at its station changes.
  bistro.AddLine(
      {.dish = kFish,
       .firstPan = PAN4,
       .pans = {11, S::Res5_FishPan_Up},
       .plates = {3, S::Res5_PlateFish_Up},
       .food = {POINT4, {"tuna{}", {S::Res5_Fish_Up}}, {"tuna"}},
       .first = {POINT5, {"avocado{}", {S::Res5_Avocado_Up}}, {"avocado_{}", {S::Res5_Avocado_Up}}},
       .second = {POINT6, {"caviar{}", {S::Res5_Caviar_Up}}, {"cava_{}", {S::Res5_Caviar_Up}}}});
  // Switch and cups must carry the same machine number, as the one starts what fills the other.
  bistro.stations.insert(
      bistro.stations.end(),
      {{.places = {POINT7}, .role = Role::Machines, .units = glasses, .dish = kJuice},
       {.places = {POINT9}, .role = Role::Switch, .sound = &AudioManage::PlayGetPlate, .machine = machine},
       {.places = {POINT10}, .role = Role::Cups, .units = cups, .dish = kMacaron, .machine = machine}});
  // The macaron's layer is for bubbles alone; in the machine its picture comes from the batch
  // below.
  bistro.layers.insert(bistro.layers.end(), {{1, juice, {kJuice}, DishLayer::Anywhere, true},
                                             {1, macaron, {kMacaron}, DishLayer::InBubbles, true}});
  bistro.recipes.insert(bistro.recipes.end(), {{kJuice, juice, {{"chai_lv{}", {glasses.item}}}},
                                               {kMacaron, macaron, {{"macaron-machine{}", {cups.item}}}}});

  // Duck animations carry the level of the duck, at level 2 "lv2_song", while the fish keeps the
  // "Lv1" names and the macaron machine has no level in its names at all. Macarons are given no
  // burning time.
  bistro.clocks = {ClockRule::Sizzling(TypeClock::PAN1, Common::Res5_TimeCookDuck, Common::Res5_TimeBurntDuck,
                                       CookSound::Pan1, {"lv{}_song", "lv{}_chin", "lv{}_chay", "lv{}_empty"},
                                       {S::Res5_Duck_Up}),
                   ClockRule::Sizzling(TypeClock::PAN2, Common::Res5_TimeCookFish, Common::Res5_TimeBurntFish,
                                       CookSound::Pan2, {"Lv1_song", "Lv1_chin", "Lv1_chay", "Lv1_empty"}),
                   {.clocks = {TypeClock::PAN3},
                    .cook = Common::Res5_TimeCookMacaron,
                    .sound = CookSound::Pan3,
                    .raw = {{"action"}, CookAct::WhileItCooks},
                    .cooked = {{"idle"}},
                    .batch = CookBatch{.cups = cups, .picture = macaron, .refills = true}}};
  // Position 1 is the fish; if the clocks are reordered, this index has to move too.
  bistro.clocks[1].burnFace = 5;

  bistro.rows = {{&M::lstJuice, glasses}};
  bistro.machines = {{&M::ObjClockJuice, glasses}};
  // Entries carry their key, and the list is not sorted by it: 8 stands before 6 and 7. In LstFood
  // the duck pans start at 6, the fish pans at 9, and the macarons take 12, so each kind of pan
  // has three places.
  bistro.unlocks = {FoodUnlock::Ingredient(1, 0,
                                           {{&Res5Handle::lstStorageDuck, {0, S::Res5_PlateDuck_Up}},
                                            {&M::LstFood, {6, S::Res5_DuckPan_Up}}}),
                    FoodUnlock::Ingredient(3, 3,
                                           {{&Res5Handle::lstStorageFish, {0, S::Res5_PlateFish_Up}},
                                            {&M::LstFood, {9, S::Res5_FishPan_Up}}}),
                    FoodUnlock::Ingredient(4, 2),
                    FoodUnlock::Ingredient(5, 4),
                    {.key = 8, .level = 8, .effects = {6}, .items = {{&M::LstFood, 12}, {&M::LstItem, 6}}},
                    FoodUnlock::Ingredient(6, 1),
                    FoodUnlock::Ingredient(7, 5)};
  // Both ends belong to a range, and the four cover dishes 1 to 10 without a gap.
  bistro.flights = {{.first = 1, .last = 1, .name = {"Juice"}, .scale = 0.75f},
                    {.first = 2, .last = 5, .name = {"Duck#"}, .scale = 0.8f, .shrinkTo = 0.75f},
                    {.first = 6, .last = 9, .name = {"Fish#"}, .scale = 0.8f, .shrinkTo = 0.6f},
                    {.first = 10, .last = 10, .name = {"Macaron"}, .scale = 0.8f}};

  bistro.drink = {Common::Res5_TimeCookJuice,          S::Res5_JuiceMachine_Up,
                  {"lv{}-active", {S::Res5_Juice_Up}}, {"lv{}-idle", {S::Res5_Juice_Up}},
                  {"lv{}-empty", {S::Res5_Juice_Up}},  {"coc{}", {S::Res5_Juice_Up}},
                  {"coc{}b", {S::Res5_Juice_Up}}};
  // The first entry is dish 1, the last dish 10. The number after each list is its length, as in
  // {8, 9, 10} with 3 for duck with potatoes and beans.
  bistro.dishes = {{{7}, 1},  {{8}, 1},      {{8, 9}, 2},   {{8, 10}, 2},      {{8, 9, 10}, 3},
                   {{11}, 1}, {{11, 12}, 2}, {{11, 13}, 2}, {{11, 12, 13}, 3}, {{14}, 1}};
  // Toppings make no difference to the count: dishes 2 to 5 are all one duck. Juice and macarons
  // are left out.
  bistro.counted = {{2, 5, Award::Duck}, {6, 9, Award::Fish}};
  // The isUpFood flags repeat the pairs of the unlocks above: key 4 goes with 2 there, and
  // isUpFood4 with 2 here. Change one and the other has to follow.
  bistro.upgraded = {{&S::isRes5PanDuck, {8}, S::Res5_DuckPan_Up, 9, 10},
                     {&S::isRes5PanFish, {11}, S::Res5_FishPan_Up, 12, 13},
                     {&S::isUpFood1, {0}},
                     {&S::isUpFood3, {3}},
                     {&S::isUpFood4, {2}},
                     {&S::isUpFood5, {4}},
                     {&S::isUpFood6, {1}},
                     {&S::isUpFood7, {5}},
                     {&S::isUpFood8, {6}},
                     {&S::isDish1Res5, {}, S::Res5_PlateDuck_Up, 16, 17, UpgradeShow::Exactly},
                     {&S::isDish2Res5, {}, S::Res5_PlateFish_Up, 14, 15, UpgradeShow::Exactly}};
  bistro.helped = {7, 14};
  // The cooking times of the three clocks, in their order.
  bistro.lessonWaits = {Common::Res5_TimeCookDuck, Common::Res5_TimeCookFish, Common::Res5_TimeCookMacaron};
  // Comes last, when every table is filled; 5 is the number the kitchen is filed under.
  return Kitchen::Add(5, bistro);
}();
}  // namespace
