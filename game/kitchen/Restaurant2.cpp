/*
 * Sets up restaurant 2, with eggs, pancakes, juice and yogurt, and adds what its components do in
 * code. The table starts from Kitchen::Usual and is registered when the program starts; AddLine
 * describes the two foods that are made in pans, while the machines are listed one by one.
 * ClockRes2 fits the filling of the cups to the cooking time, ConfigFoodRes2 raises toppings to
 * the top of the pancakes, and SetPosJuice shows as many glasses as the juice machine's level
 * allows.
 */
#include "game/kitchen/Restaurant2.h"

#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickRes2, ItemClickBase);
COMPONENT(StorageRes2, StorageBase);
COMPONENT(Res2Handle, ManageRestarant);
COMPONENT(ClockRes2, ClockBase);
COMPONENT(ConfigFoodRes2, ConfigFoodBase);
COMPONENT(FoodEffectRes2, Component);
COMPONENT(SetPosJuice, Component);

namespace {
using S = GameSetting;

// Dishes: 1 juice; 2 a fried egg, 3 with bread, 4 with meat, 5 with both; 6 pancakes, 7 with sauce, 8 with
// fruit, 9 with both; 10 yogurt.
constexpr int kJuice = 1, kEgg = 2, kPancake = 6, kYogurt = 10;
// How much each level of the flour above the first raises the topping.
constexpr float kPancakeHeight = 11;

const bool added = [] {
  using enum TypeMovePos;
  using M = ManageRestarant;
  const Units machines{0, S::Res2_Machine_Juice_Up}, cups{0, S::Res2_MachineYogurt_Up};
  const LevelName yogurt{"kem_lv{}", {S::Res2_Yogurt_Up}};

  Kitchen cafe = Kitchen::Usual("UnlockRes2_Food", "QK_Res2_50Volume", S::VolumeRes2);
  cafe.bin = 14;
  // Switch and cups both name machine 13, so KitchenView makes one cooker of them: POINT8 starts
  // it and POINT9 gives out the yogurt. The cups have no changes and therefore hold dish 10 ready
  // to serve, without a plate.
  cafe.stations = {
      {.places = {POINT7}, .role = Role::Machines, .units = machines, .dish = kJuice},
      {.places = {POINT8}, .role = Role::Switch, .sound = &AudioManage::PlayFoodClick, .machine = 13},
      {.places = {POINT9}, .role = Role::Cups, .units = cups, .dish = kYogurt, .machine = 13}};
  cafe.recipes = {{kJuice, {"Juice_{}", {S::Res2_Juice_Up}}, {{"juice-machine{}", {machines.item}}}},
                  {kYogurt, yogurt, {{"cream-machine-{}", {cups.item}}}}};
  // The four dishes of a line are numbered on from `.dish`: 2 is the plain egg, 3 has `first`, 4
  // has `second` and 5 has both.
  cafe.AddLine({.dish = kEgg,
                .firstPan = PAN1,
                .pans = {1, S::Pan_Egg_Up},
                .plates = {0, S::Res2_Storage1_Up},
                .food = {POINT1, {"base-b{}", {S::Res2_Egg_Up}}, {"egg"}},
                .first = {POINT2, {"bread_{}", {S::Res2_Bread_Up}}, {"banhmi{}", {S::Res2_Bread_Up}}},
                .second = {POINT3, {"meat_{}", {S::Res2_Meat_Up}}, {"thit{}", {S::Res2_Meat_Up}}}});
  // Gives dishes 6 to 9. Pans begin at 4 and plates at 3, which leaves three of each to the eggs.
  cafe.AddLine({.dish = kPancake,
                .firstPan = PAN4,
                .pans = {4, S::Pan_Flour_Up},
                .plates = {3, S::Res2_Storage2_Up},
                .food = {POINT4, {"base-a{}", {S::Res2_Flour_Up}}, {"pancake{}", {S::Res2_Flour_Up}}},
                .first = {POINT5, {"jam_{}", {S::Res2_Sauce_Up}}, {"sot{}", {S::Res2_Sauce_Up}}},
                .second = {POINT6, {"fruit_{}", {S::Res2_Fruit_Up}}, {"qua{}", {S::Res2_Fruit_Up}}}});
  // Changes the rule that the line above brought for POINT4, so it has to come after it.
  cafe.Rule(POINT4).moves = {"lv{}-active", {S::Res2_Flour_Up}};

  // One rule for each clock type. The third belongs to the yogurt machine, though its time is
  // named after bread: its batch fills the cups, and it has neither a burn time nor a burnt
  // animation.
  cafe.clocks = {{.clocks = {TypeClock::PAN1},
                  .cook = Common::Res2_TimeCookEgg,
                  .burn = Common::Res2_TimeBurntEgg,
                  .sound = CookSound::Pan1,
                  .startSound = &AudioManage::PlayBeatEggSound,
                  .start = {{"lv1-dap-trung"}, CookAct::Once, 2},
                  .raw = {{"lv1-song-sang-chin"}, CookAct::WhileItCooks},
                  .cooked = {{"lv1-chin-cooking"}, CookAct::Looped},
                  .burnt = {{"lv1-chin-sang-chay"}},
                  .empty = {{"empty"}}},
                 {.clocks = {TypeClock::PAN2},
                  .cook = Common::Res2_TimeCookFlour,
                  .burn = Common::Res2_TimeBurntFlour,
                  .sound = CookSound::Pan2,
                  .start = {{"dong"}, CookAct::Once, 2},
                  .raw = {{"song"}, CookAct::WhileItCooks},
                  .cooked = {{"mo"}},
                  .burnt = {{"chay"}},
                  .empty = {{"empty"}}},
                 {.clocks = {TypeClock::PAN3},
                  .cook = Common::Res2_TimeCookBread,
                  .sound = CookSound::Pan3,
                  .raw = {{"active"}, CookAct::Looped},
                  .cooked = {{"idle"}},
                  .batch = CookBatch{.cups = cups, .picture = yogurt, .refills = true}}};

  // The pans share LstItem with the unlocks below. They begin at 1 and 7, and the unlocks use 0, 4
  // to 6 and 10 to 13, so there is room for three pans in each row and no more.
  cafe.rows = {{&M::lstJuice, machines},
               {&Res2Handle::lstMachineSlot, cups},
               {&M::LstItem, {1, S::Pan_Egg_Up}},
               {&M::LstItem, {7, S::Pan_Flour_Up}},
               {&Res2Handle::lstStorageEgg, {0, S::Res2_Storage1_Up}},
               {&Res2Handle::lstStorageFlour, {0, S::Res2_Storage2_Up}}};
  cafe.machines = {{&M::ObjClockJuice, machines}};
  cafe.unlocks = {{.key = 1, .level = 1, .slots = {0, 3}, .items = {{&M::LstItem, 0}, {&M::LstItem, 6}}},
                  {.key = 4, .level = 4, .slots = {1}, .items = {{&M::LstItem, 4}}},
                  {.key = 6, .level = 6, .slots = {4}, .items = {{&M::LstItem, 10}}},
                  {.key = 5, .level = 5, .slots = {2}, .items = {{&M::LstItem, 5}}},
                  {.key = 7, .level = 7, .slots = {5}, .items = {{&M::LstItem, 11}}},
                  {.key = 8,
                   .level = 8,
                   .effects = {6},
                   .items = {{&M::LstItem, 12}, {&M::LstItem, 13}, {&M::LstFood, 6}}}};
  // The ranges cover dishes 1 to 10 without gap or overlap; dish 7, for example, falls under the
  // third row.
  cafe.flights = {
      {.first = 1, .last = 1, .name = {"Egg_1_{}", {S::Res2_Juice_Up}}, .shrinkTo = 0.75f, .start = {50, 0}},
      {.first = 2, .last = 5, .name = {"Egg#"}, .number = 2, .scale = 0.8f, .shrinkTo = 0.5f},
      {.first = 6, .last = 9, .name = {"Flour#"}, .number = 6, .scale = 0.75f, .shrinkTo = 0.5f},
      {.first = 10, .last = 10, .name = {"Egg_10_{}", {S::Res2_Yogurt_Up}}, .scale = 0.7f}};

  cafe.drink = {Common::Res2_TimeCookJuice,
                S::Res2_Machine_Juice_Up,
                {"lv{}-active", {S::Res2_Juice_Up}},
                {"lv{}-idle", {S::Res2_Juice_Up}},
                {"empty"}};
  // By position again: the ninth row is dish 9, made of the parts 9, 10 and 11, which are pancake,
  // sauce and fruit. Part numbers are not dish numbers, even where they look alike.
  cafe.dishes = {{{5}, 1},     {{6}, 1},     {{6, 7}, 2},      {{6, 8}, 2}, {{6, 7, 8}, 3}, {{9}, 1},
                 {{9, 10}, 2}, {{9, 11}, 1}, {{9, 10, 11}, 3}, {{12}, 1},   {{}, 2}};
  // Juice and yogurt, 1 and 10, lie outside both ranges and count towards neither award.
  cafe.counted = {{2, 5, Award::Eggs}, {6, 9, Award::Pancakes}};
  cafe.upgraded = {{&S::isUpgradeRes2MachineJuice, {0}},
                   {&S::isUpgradeRes2PanEgg, {1}, S::Pan_Egg_Up, 12, 13},
                   {&S::isUpgradeRes2PanFlour, {2}, S::Pan_Flour_Up, 14, 15},
                   {&S::isUpgradeRes2MachineBread, {3}},
                   {&S::isUpgradeRes2Egg, {4}},
                   {&S::isUpgradeRes2Bread, {5}},
                   {&S::isUpgradeRes2Meat, {6}},
                   {&S::isUpgradeRes2Flour, {7}},
                   {&S::isUpgradeRes2Sauce, {8}},
                   {&S::isUpgradeRes2Fruit, {9}},
                   {&S::isUpgradeRes2Juice, {10}},
                   {&S::isDish1Res2, {}, S::Res2_Storage1_Up, 17, 18, UpgradeShow::Exactly},
                   {&S::isDish2Res2, {}, S::Res2_Storage2_Up, 20, 21, UpgradeShow::Exactly}};
  cafe.helped = {0, 15};
  cafe.fillingCups = {7, 8, 9};
  cafe.lessonWaits = {Common::Res2_TimeCookEgg, Common::Res2_TimeCookFlour, Common::Res2_TimeCookBread};
  return Kitchen::Add(2, cafe);
}();
}  // namespace

void ClockRes2::SetData() {
  ClockBase::SetData();
  const std::string fills = Cat("lv", S::Res2_Yogurt_Up.Get(), "-active");
  // Plays once, at a speed that makes it last as long as the cooking: a clip of 2 seconds and a
  // TimeCook of 8 give 0.25. TimeCook must not be 0 here.
  for (const Ref<Skeleton>& cup : animCream) cup->Play(fills, false, cup->Length(fills) / TimeCook);
}

void ClockRes2::Cooking() {
  DropHint();
  ClockBase::Cooking();
  for (const Ref<Skeleton>& cup : animCream) cup->Play("idle", true);
  // Stands after the base call, so this animation has the last word for the pancakes when isNofire
  // is set.
  if (_typeClock == TypeClock::PAN2 && S::isNofire) ObjProduct->Play("chin", true);
}

void ConfigFoodRes2::Config() {
  ConfigFoodBase::Config();
  const bool pancakes = DishOf(_idFood) >= kPancake;
  // Flour levels 1, 2 and 3 give 0, 11 and 22. Eggs get an explicit 0, so that a component used
  // again does not keep the height of an earlier dish.
  parentTopping->pos.y = pancakes ? kPancakeHeight * float(S::Res2_Flour_Up - 1) : 0;
  // The richest sauce would hide a single pancake in an order.
  if (pancakes && isFoodBubble && S::Res2_Flour_Up == 1 && S::Res2_Sauce_Up == 3) img2->SetSprite("sot2");
}

void SetPosJuice::OnEnabled() {
  for (int i = 0; i < int(glasses.size()); ++i) {
    Skeleton& glass = *glasses[size_t(i)];
    // At machine level 2, glasses 0 and 1 are shown. Hidden ones are prepared in the same way.
    glass.object().SetActive(i < S::Res2_Machine_Juice_Up);
    // Must be set before Initialize, which builds the skeleton from it; only then is there an
    // animation to play.
    glass.data = "MayNuoc";
    glass.Initialize();
    glass.Play(Cat("lv", S::Res2_Juice_Up.Get(), "-active"));
  }
}
