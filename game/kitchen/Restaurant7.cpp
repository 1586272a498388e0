/*
 * Describes kitchen 7 as one table, filled and registered by a lambda while static objects are
 * initialised. Its meat dishes are numbered as sets of sides, and two helpers turn that numbering
 * into the lists of dishes and changes that the stations, layers and recipes need. Toast and fruit
 * come from clocks that cook in batches, while meat and cabbage are cooked in pans and can burn.
 * The only step taken during play is the plate's reaction to landing food.
 */
#include "game/kitchen/Restaurant7.h"

#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickRes7, ItemClickBase);
COMPONENT(ClockRes7, ClockBase);
COMPONENT(ConfigFoodRes7, ConfigFoodBase);
COMPONENT(StorageRes7, StorageBase);
COMPONENT(Res7Handle, ManageRestarant);

namespace {
// Dishes: 1 juice, 2 fruit, 3 to 10 meat, to whose number each side adds its own; 11 toast, 12 with sausages,
// 13 with cheese.
constexpr int kJuice = 1, kFruit = 2, kMeat = 3, kToast = 11, kSausages = 12, kCheese = 13;
// Each side is a separate bit, so a sum names exactly one set of sides. Meat with cabbage and
// dumplings is 3 + 1 + 4 = 8. A fourth side would have to be 8, and 3 + 8 is already toast.
constexpr int kCabbage = 1, kBroccoli = 2, kDumplings = 4, kAllSides = 7;

// The meat dishes that have these sides, and maybe more.
std::vector<int> MeatWith(int sides) {
  std::vector<int> dishes;
  // Goes through the eight possible sets of sides in rising order. For broccoli, 2, the sets 2, 3,
  // 6 and 7 match, which gives dishes 5, 6, 9 and 10; for 0 all the meat dishes match.
  for (int has = 0; has <= kAllSides; ++has)
    if ((has & sides) == sides) dishes.push_back(kMeat + has);
  return dishes;
}

// Lists how a side changes the dishes that lack it. Subtraction is enough because MeatWith returns
// only dishes that have the side: for dumplings the changes are 3 to 7, 4 to 8, 5 to 9 and 6 to
// 10. No change starts from a dish that has the side already, so it can't be added twice.
std::vector<DishChange> Adding(int side) {
  std::vector<DishChange> changes;
  for (int dish : MeatWith(side)) changes.push_back({dish - side, dish});
  return changes;
}

const bool added = [] {
  using S = GameSetting;
  using enum TypeMovePos;
  using M = ManageRestarant;
  constexpr int oven = 1, chopper = 7;  // stations
  // Toast plates begin at 3, after the meat plates, though toasts and toast plates share one
  // upgrade item.
  const Units mugs{0, S::Res7_JuiceMachine_Up}, cups{0, S::Res7_FruitMachine_Up},
      meatPlates{0, S::Res7_PlateMeat_Up}, toasts{0, S::Res7_PlateToas_Up},
      toastPlates{3, S::Res7_PlateToas_Up};
  const LevelName juice{"coclv{}", {S::Res7_Juice_Up}}, fruit{"Sdlv{}", {S::Res7_Fruits_Up}};
  const auto click = &AudioManage::PlayFoodClick, clink = &AudioManage::PlayGetPlate;

  Kitchen inn = Kitchen::Usual("UnlockRes7_Food", "GP_Res_7", S::VolumeRes7);
  inn.bin = 16;
  // The first three pans start a dish, from NoDish to meat; the other three only add cabbage to
  // meat that is already on a plate. Broccoli and dumplings also need meat first, but the sides
  // may come in any order. Toast takes sausages or cheese, as no change leads from 12 or 13.
  inn.stations = {
      {.places = {PAN1, PAN2, PAN3},
       .role = Role::Pan,
       .sound = click,
       .plates = meatPlates,
       .changes = {{NoDish, kMeat}}},
      {.places = {PAN4, PAN5, PAN6},
       .role = Role::Pan,
       .sound = click,
       .plates = meatPlates,
       .changes = Adding(kCabbage)},
      {.places = {POINT1}, .role = Role::Source, .sound = click, .units = {9, S::Res7_MeatPan_Up}},
      {.places = {POINT2}, .role = Role::Source, .sound = click, .units = {12, S::Res7_RedCabbagePan_Up}},
      {.places = {POINT3}, .role = Role::Switch, .sound = clink, .machine = oven},
      StationRule::Topping(POINT4, meatPlates, Adding(kBroccoli)),
      StationRule::Topping(POINT5, meatPlates, Adding(kDumplings)),
      {.places = {POINT6}, .role = Role::Machines, .units = mugs, .dish = kJuice},
      {.places = {POINT8}, .role = Role::Switch, .sound = clink, .machine = chopper},
      {.places = {POINT9}, .role = Role::Cups, .units = cups, .dish = kFruit, .machine = chopper},
      StationRule::Topping(POINT10, toastPlates, {{kToast, kSausages}}),
      StationRule::Topping(POINT11, toastPlates, {{kToast, kCheese}})};

  const auto pan = [](TypeClock clock, CookTime cook, CookTime burn, CookSound sound) {
    return ClockRule{.clocks = {clock},
                     .cook = cook,
                     .burn = burn,
                     .sound = sound,
                     .raw = {{"song"}, CookAct::WhileItCooks},
                     .cooked = {{"chin"}, CookAct::Looped},
                     .burnt = {{"chay"}},
                     .empty = {{"empty"}, CookAct::Looped}};
  };
  // Only the first two clocks have a burning time. The toast batch is a dish set out on plates
  // from 3 on; the fruit batch refills the cups and so names a picture instead.
  inn.clocks = {pan(TypeClock::PAN1, Common::Res7_TimeCookMeat, Common::Res7_TimeBurntMeat, CookSound::Pan1),
                pan(TypeClock::PAN2, Common::Res7_TimeCookRedCabbage, Common::Res7_TimeBurntRedCabbage,
                    CookSound::Pan2),
                {.clocks = {TypeClock::PAN3},
                 .cook = Common::Res7_TimeCookBread,
                 .sound = CookSound::Pan3,
                 .raw = {{"Lv{}_song", {S::Res7_Owen_Up}}, CookAct::Looped},
                 .cooked = {{"Lv{}_empty", {S::Res7_Owen_Up}}},
                 .batch = CookBatch{.cups = toasts, .dish = kToast, .plates = toastPlates.first}},
                {.clocks = {TypeClock::PAN4},
                 .cook = Common::Res7_TimeCookFruit,
                 .sound = CookSound::Pan4,
                 .raw = {{"Lv{}_song", {cups.item}}, CookAct::Looped},
                 .cooked = {{"Lv{}_chin", {cups.item}}, CookAct::Looped},
                 .batch = CookBatch{.cups = cups, .picture = fruit, .refills = true}}};

  // The parts of a dish are stacked by the number in front. Dish 9, with broccoli and dumplings,
  // uses layers 1, 3 and 4; the gap left by the cabbage does no harm.
  inn.layers = {{1, juice, {kJuice}, DishLayer::Anywhere, true},
                {1, fruit, {kFruit}, DishLayer::Anywhere, true},
                {1, {"B1_lv{}", {S::Res7_Meat_Up}}, MeatWith(0)},
                {2, {"B2_lv{}", {S::Res7_RedCabbage_Up}}, MeatWith(kCabbage)},
                {3, {"T2_lv{}", {S::Res7_Broccoli_Up}}, MeatWith(kBroccoli)},
                {4, {"T1_lv{}", {S::Res7_Dumplings_Up}}, MeatWith(kDumplings)},
                {1, {"B_lv{}", {S::Res7_Bread_Up}}, {kToast, kSausages, kCheese}},
                {2, {"Top1_lv{}", {S::Res7_Sausage_Up}}, {kSausages}},
                {3, {"Top2_lv{}", {S::Res7_Cheese_Up}}, {kCheese}}};

  const LevelName toaster{"lonuong{}", {S::Res7_Owen_Up}};
  inn.recipes = {{kJuice, juice, {{"may{}", {mugs.item}}}},
                 {kFruit, fruit, {{"Lobanh{}", {cups.item}}}},
                 {kToast, {}, {toaster}},
                 {kSausages, {}, {toaster, {"Sd2_top2lv{}", {S::Res7_Sausage_Up}}}},
                 {kCheese, {}, {toaster, {"Sd2_top1lv{}", {S::Res7_Cheese_Up}}}}};
  const std::pair<int, LevelName> sides[] = {{kCabbage, {"lv{}", {S::Res7_RedCabbage_Up}}},
                                             {kBroccoli, {"Mf_toping2lv{}", {S::Res7_Broccoli_Up}}},
                                             {kDumplings, {"Mf_top1lv{}", {S::Res7_Dumplings_Up}}}};
  // The recipe is pushed before its sides are added, because back() must be the one for this dish.
  // Taking 3 from the dish gives back the set: for 8 that is 5, so cabbage and dumplings follow
  // the meat.
  for (int dish : MeatWith(0)) {
    inn.recipes.push_back({dish, {}, {{"Mf_base1lv{}", {S::Res7_Meat_Up}}}});
    for (const auto& [side, picture] : sides)
      if ((dish - kMeat) & side) inn.recipes.back().ingredients.push_back(picture);
  }

  // LstItem begins with the three fruit cups; the stations of the slots follow.
  inn.rows = {{&M::lstJuice, mugs}, {&M::LstItem, cups}};
  inn.machines = {{&M::ObjClockJuice, mugs}};
  // The offset of 3 skips the fruit cups at the head of LstItem: slot 0 is item 3, and slot 6 is
  // item 9.
  const auto ingredient = [](int step, int slot, const std::vector<KitchenRow>& rows = {}) {
    return FoodUnlock{
        .key = step, .level = step, .slots = {slot}, .items = {{&M::LstItem, 3 + slot}}, .rows = rows};
  };
  inn.unlocks = {
      ingredient(1, 0, {{&Res7Handle::lstStorageMeat, meatPlates}, {&M::LstFood, {9, S::Res7_MeatPan_Up}}}),
      {.key = 4,
       .level = 4,
       .effects = {1},
       .items = {{&M::LstFood, 1}},
       .rows = {{&Res7Handle::lstStorageToas, toasts}}},
      ingredient(5, 2, {{&M::LstFood, {12, S::Res7_RedCabbagePan_Up}}}),
      ingredient(6, 3),
      ingredient(7, 4),
      ingredient(8, 5),
      ingredient(9, 6),
      {.key = 3, .level = 3, .effects = {7}, .items = {{&M::LstFood, 8}, {&M::LstFood, 7}}}};
  inn.flights = {
      {.first = 1, .last = 1, .name = {"Juice"}, .scale = 0.75f, .shrinkTo = 0.75f, .start = {0, 25}},
      {.first = 2, .last = 2, .name = {"Fruit"}, .scale = 0.7f, .shrinkTo = 0.75f},
      {.first = 3, .last = 10, .name = {"Meat#"}, .scale = 0.75f, .shrinkTo = 0.5f},
      {.first = 11, .last = 13, .name = {"Bread#"}, .scale = 0.75f, .shrinkTo = 0.5f}};

  inn.drink = {Common::Res7_TimeCookJuice,
               S::Res7_JuiceMachine_Up,
               {"Lv{}_action", {S::Res7_Juice_Up}},
               {"Lv{}_idle", {S::Res7_Juice_Up}},
               {"lv{}-empty", {S::Res7_Juice_Up}}};
  // Row n stands for dish n, so the order must match the sets of sides. Dish 8 is the eighth row:
  // 9 for the meat, 10 for cabbage and 12 for dumplings.
  inn.dishes = {{{8}, 1},         {{13}, 1},     {{9}, 1},         {{9, 10}, 2},     {{9, 11}, 2},
                {{9, 10, 11}, 3}, {{9, 12}, 2},  {{9, 10, 12}, 3}, {{9, 11, 12}, 3}, {{9, 10, 11, 12}, 4},
                {{14}, 1},        {{14, 15}, 2}, {{14, 16}, 2}};
  inn.counted = {{2, 10, Award::Meat}, {11, 13, Award::Toast}};
  inn.upgraded = {{&S::isUpRes7Pan2, {9}, S::Res7_MeatPan_Up, 10, 11},
                  {&S::isUpRes7Pan3, {12}, S::Res7_RedCabbagePan_Up, 13, 14},
                  {&S::isUpRes7Pan4, {7}},
                  {&S::isUpRes7Pan5, {1}},
                  {&S::isUpRes7Food1, {16}, S::Res7_PlateMeat_Up, 17, 18},
                  {&S::isUpRes7Food2, {19}, S::Res7_PlateToas_Up, 20, 21},
                  {&S::isUpRes7Food3, {0}},
                  {&S::isUpRes7Food4, {2}},
                  {&S::isUpRes7Food5, {4}},
                  {&S::isUpRes7Food6, {6}},
                  {&S::isUpRes7Food9, {3}},
                  {&S::isUpRes7Food10, {5}},
                  {&S::isUpRes7Pan1, {15}}};
  inn.helped = {8, 15};
  inn.lessonWaits = {Common::Res7_TimeCookMeat, Common::Res7_TimeCookRedCabbage, Common::Res7_TimeCookBread};
  return Kitchen::Add(7, inn);
}();
}  // namespace

// The dish makes no difference here, so meat and toast land alike.
void StorageRes7::Land() { _clickEffect->OnClickScaleStorage({}); }
