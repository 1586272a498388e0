/*
 * Sets up the pier restaurant as data and adds the few behaviours that are its own. While static
 * variables are initialised, a lambda fills one Kitchen with stations, pictures, recipes, clocks,
 * unlocks and upgrades, then files it under number 3. Dish numbers tie these tables together: what
 * a station or clock makes is drawn, flown and counted by the same number. Lists assigned with =
 * have to come before AddLine, which puts its own entries into them. The methods at the end
 * shorten the crab's cooking during the tutorial, fit the juice animation to the drink's time and
 * serve on a tap.
 */
#include "game/kitchen/Restaurant3.h"

#include "engine/base/Text.h"
#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/Kitchen.h"
#include "game/tutorial/TutorialManage.h"

// The second name repeats the base class given in the header, so the two must change together.
COMPONENT(ItemClickRes3, ItemClickBase);
COMPONENT(ConfigFoodRes3, ConfigFoodBase);
COMPONENT(Res3Handle, ManageRestarant);
COMPONENT(ClockRes3, ClockBase);
COMPONENT(ItemSpineRes3, ItemSpine);
COMPONENT(StorageRes3, StorageBase);

namespace {
// Dishes: 1 juice; 2 a crab, 3 with asparagus, 4 with hot sauce, 5 with both; 6 a lobster, 7 with lemon, 8
// with green sauce, 9 with both; 10 cream, 11 with chocolate, 12 with cherries.
constexpr int kJuice = 1, kCrab = 2, kLobster = 6, kCream = 10, kChocolate = 11, kCherry = 12;

// Nothing here reads the value; initialising it is what runs the lambda and gets the kitchen
// registered.
const bool added = [] {
  using S = GameSetting;
  using enum TypeMovePos;
  using M = ManageRestarant;
  // A Units pairs a first index with the upgrade item that says how many there are. Cups and cream
  // plates share Pan_Cream_Up, so they grow together. Cream plates start at 6 because the crab has
  // its plates from 0 and the lobster from 3, which leaves three places for each.
  const Units machines{0, S::Res3_MachineJuice_Up}, cups{0, S::Pan_Cream_Up}, creamPlates{6, S::Pan_Cream_Up};
  const auto cream = [](const char* sprite) { return LevelName{sprite, {S::Cream_Up}}; };
  // Both toppings start from plain cream, 10 to 11 or 10 to 12. No rule starts from 11 or 12, so a
  // cream takes one topping at most.
  const auto onCream = [&](TypeMovePos place, int dish) {
    return StationRule::Topping(place, creamPlates, {{kCream, dish}}, &AudioManage::PlayGetGlass);
  };

  Kitchen pier = Kitchen::Usual("UnlockRes3_Food", "QK_Res3_50Volume", S::VolumeRes3);
  pier.bin = 16;
  pier.stations = {
      {.places = {POINT7}, .role = Role::Machines, .units = machines, .dish = kJuice},
      {.places = {POINT8}, .role = Role::Switch, .sound = &AudioManage::PlayGetPlate, .machine = 13},
      onCream(POINT9, kChocolate),
      onCream(POINT10, kCherry)};
  // Every cream dish is one whole picture, once for the plates and once for the bubbles. The level
  // goes where {} stands, so at level 2 chocolate is "kemlv2_top2" on a plate and "Kem21" in a
  // bubble. Mind the last digit, which is not the level: chocolate is 2 on plates but 1 in
  // bubbles, and cherries are the other way round.
  pier.layers = {{1, cream("kemlv{}"), {kCream}, DishLayer::OnPlates},
                 {1, cream("kemlv{}_top2"), {kChocolate}, DishLayer::OnPlates},
                 {1, cream("kemlv{}_top1"), {kCherry}, DishLayer::OnPlates},
                 {1, cream("Kem{}"), {kCream}, DishLayer::InBubbles},
                 {1, cream("Kem{}1"), {kChocolate}, DishLayer::InBubbles},
                 {1, cream("Kem{}2"), {kCherry}, DishLayer::InBubbles}};
  // The machine's picture follows the item that also sets its number of cups, not the level of the
  // cream.
  const LevelName freezer{"maykemlv{}", {cups.item}};
  pier.recipes = {{kJuice, {"nuoclv{}", {S::Res3_Juice_Up}}, {{"base_nuoclv{}", {machines.item}}}},
                  {kCream, cream("Kem{}"), {freezer}},
                  {kChocolate, cream("Kem{}1"), {freezer, {"so_lv{}", {S::Cream_Socola_Up}}}},
                  {kCherry, cream("Kem{}2"), {freezer, {"che_lv{}", {S::Cream_Cherry_Up}}}}};
  // The line takes four dish numbers in a row: 2 plain, 3 with the first topping, 4 with the
  // second, 5 with both. The asparagus on the plate has no {} in its name, so it looks the same at
  // each level, while its station changes.
  pier.AddLine(
      {.dish = kCrab,
       .firstPan = PAN1,
       .pans = {1, S::Pan_Crab_Up},
       .plates = {0, S::Res3_Storage1_Up},
       .food = {POINT1, {"base_cua_lv{}", {S::Crab_Up}}, {"Cua_lv{}", {S::Crab_Up}}},
       .first = {POINT2, {"raulv{}", {S::Crab_Vege_Up}}, {"Tp_Hungtay_Lv3"}},
       .second = {POINT3, {"sotlv{}", {S::Crab_Sauce_Up}}, {"Tp_sotbochay_lv{}", {S::Crab_Sauce_Up}}}});
  // Pans from 4 and plates from 3 follow straight on the crab's, so neither line can have more
  // than three without running into the next.
  pier.AddLine(
      {.dish = kLobster,
       .firstPan = PAN4,
       .pans = {4, S::Pan_Lobster_Up},
       .plates = {3, S::Res3_Storage2_Up},
       .food = {POINT4, {"base_tomlv{}", {S::Lobster_Up}}, {"Tom_lv{}", {S::Lobster_Up}}},
       .first = {POINT5, {"chanhlv{}", {S::Lobster_Lemon_Up}}, {"TP_chanh_lv3"}},
       .second = {POINT6, {"xanhlv{}", {S::Lobster_Sauce_Up}}, {"Tp_sotxanh_lv{}", {S::Lobster_Sauce_Up}}}});

  // TypeClock counts kinds of pan, not single pans: the lobster's clock is PAN2 though its first
  // pan is at PAN4. The prefix is needed because a bare PAN1 here means a TypeMovePos. Cream is
  // given no burning time, and its batch goes out as dish 10 to the plates from 6 on.
  pier.clocks = {
      ClockRule::Sizzling(TypeClock::PAN1, Common::Res3_TimeCookCrab, Common::Res3_TimeBurntCrab,
                          CookSound::Pan1),
      ClockRule::Sizzling(TypeClock::PAN2, Common::Res3_TimeCookLobster, Common::Res3_TimeBurntLobster,
                          CookSound::Pan2, {"lv2_song", "lv2_chin", "lv2_chay", "lv2_empty"}),
      {.clocks = {TypeClock::PAN3},
       .cook = Common::Res3_TimeCookCream,
       .sound = CookSound::Pan3,
       .raw = {{"lv{}_action", {cups.item}}, CookAct::WhileItCooks},
       .cooked = {{"lv{}_idle", {cups.item}}},
       .batch = CookBatch{.cups = cups, .dish = kCream, .plates = creamPlates.first}}};

  // The first index counts within the named list, so the lobster pans start at 0 here although
  // AddLine numbers them from 4.
  pier.rows = {{&M::lstJuice, machines},
               {&Res3Handle::lstPanCrab, {0, S::Pan_Crab_Up}},
               {&Res3Handle::lstPanLobster, {0, S::Pan_Lobster_Up}},
               {&Res3Handle::lstStorageCrab, {0, S::Res3_Storage1_Up}},
               {&Res3Handle::lstStorageLobster, {0, S::Res3_Storage2_Up}}};
  pier.machines = {{&M::ObjClockJuice, machines}};
  // The cream plates in lstDishBanh come with key 8 and not with the rows above, sized by the same
  // cups as the machine.
  pier.unlocks = {{.key = 1,
                   .level = 1,
                   .slots = {0, 3},
                   .effects = {9, 10},
                   .items = {{&M::LstItem, 0}, {&M::LstItem, 3}}},
                  FoodUnlock::Ingredient(4, 1),
                  FoodUnlock::Ingredient(5, 4),
                  FoodUnlock::Ingredient(6, 2),
                  FoodUnlock::Ingredient(7, 5),
                  {.key = 8,
                   .level = 8,
                   .effects = {6},
                   .items = {{&M::LstItem, 6}, {&M::LstItem, 9}, {&M::LstFood, 6}},
                   .rows = {{&Res3Handle::lstDishBanh, cups}}},
                  FoodUnlock::Ingredient(9, 7),
                  FoodUnlock::Ingredient(10, 8)};
  // Both ends of a range belong to it. Together the four cover dishes 1 to 12 without gap or
  // overlap, so a new dish number needs a place in one of them.
  pier.flights = {{.first = 1, .last = 1, .name = {"Juice{}", {S::Res3_Juice_Up}}, .scale = 0.8f},
                  {.first = 2, .last = 5, .name = {"Crab#"}, .scale = 0.5f},
                  {.first = 6, .last = 9, .name = {"Lobster#"}, .number = 2, .scale = 0.5f},
                  {.first = 10, .last = 12, .name = {"Soup#"}, .scale = 1.2f}};

  // ItemSpineRes3 below builds the same active, idle and empty names by hand from Res3_Juice_Up,
  // so a renamed animation has to be changed in both places.
  pier.drink = {Common::Res3_TimeCookJuice,
                S::Res3_MachineJuice_Up,
                {"lv{}-active", {S::Res3_Juice_Up}},
                {"lv{}-idle", {S::Res3_Juice_Up}},
                {"lv{}-empty", {S::Res3_Juice_Up}},
                {"nuoc_lv{}", {S::Res3_Juice_Up}},
                {"nuoc_empty_lv{}", {S::Res3_Juice_Up}}};
  // An entry's position gives its dish: the first is dish 1, the fifth is dish 5, crab with both
  // toppings. The number after the list is the length of the list, here 3 for {5, 6, 7}.
  pier.dishes = {{{14}, 1},   {{5}, 1},     {{5, 6}, 2},     {{5, 7}, 2}, {{5, 6, 7}, 3}, {{8}, 1},
                 {{8, 9}, 2}, {{8, 10}, 2}, {{8, 9, 10}, 3}, {{11}, 1},   {{11, 12}, 2},  {{11, 13}, 2}};
  // A dish counts the same with or without toppings; juice and cream count for no award here.
  pier.counted = {{2, 5, Award::Crab}, {6, 9, Award::Lobster}};
  pier.upgraded = {{&S::isUpgradeRes3MachineJuice, {0}},
                   {&S::isUpgradeRes3PanLobster, {1}, S::Pan_Crab_Up, 12, 13},
                   {&S::isUpgradeRes3PanSquids, {2}, S::Pan_Lobster_Up, 14, 15},
                   {&S::isUpgradeRes3PanSoup, {3}},
                   {&S::isUpgradeRes3Squid, {4}},
                   {&S::isUpgradeRes3SoupMilk, {16}},
                   {&S::isUpgradeRes3SoupVege, {17}},
                   {&S::isUpgradeRes3SquidTomato, {5}},
                   {&S::isUpgradeRes3SquidAsparaus, {6}},
                   {&S::isUpgradeRes3Lobster, {7}},
                   {&S::isUpgradeRes3LobsterWasabi, {8}},
                   {&S::isUpgradeRes3LobsterLemon, {9}},
                   {&S::isUpgradeRes3Juice, {10}},
                   {&S::isDish1Res3, {}, S::Res3_Storage1_Up, 20, 21, UpgradeShow::Exactly},
                   {&S::isDish2Res3, {}, S::Res3_Storage2_Up, 18, 19, UpgradeShow::Exactly}};
  pier.helped = {0};
  pier.fillingCups = {6, 7};
  // The same times as in the clocks, in the order PAN1, PAN2, PAN3.
  pier.lessonWaits = {Common::Res3_TimeCookCrab, Common::Res3_TimeCookLobster, Common::Res3_TimeCookCream};
  return Kitchen::Add(3, pier);
}();
}  // namespace

// Who is being taught does not wait long for a crab.
float ClockRes3::CookSeconds(const ClockRule& rule) const {
  // The whole condition picks the factor: a crab set to 8 seconds takes 4 while the tutorial runs,
  // and all other clocks keep their full time.
  return rule.cook.Get() * (_typeClock == TypeClock::PAN1 && TutorialManage::IsRunning() ? 0.5f : 1);
}

// Pouring is played at the animation's length divided by the drink's time: 2 seconds of animation
// for a drink of 4 seconds run at speed 0.5 and so end with it. That time must not be zero.
// OnEnabled comes here with false, so a glass starts empty whenever it is enabled.
void ItemSpineRes3::JuiceEffect(bool isopen) {
  if (!itemEffect) return;
  const std::string name = Cat("lv", GameSetting::Res3_Juice_Up.Get(), isopen ? "-active" : "-empty");
  itemEffect->Play(name, false, isopen ? itemEffect->Length(name) / Common::Res3_TimeCookJuice : 1);
}

// Leaves the glass in its idle animation, at the juice level read at this moment; without an
// itemEffect nothing happens.
void ItemSpineRes3::StopJuiceEffect() {
  if (itemEffect) itemEffect->Play(Cat("lv", GameSetting::Res3_Juice_Up.Get(), "-idle"));
}

// The click effect is optional and runs before Serve, whatever comes of the serving.
void StorageRes3::OnClickServeSoup() {
  if (_clickEffect) _clickEffect->OnClick();
  Serve();
}
