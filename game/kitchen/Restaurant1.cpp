/*
 * Describes the donut shop as data and registers it as kitchen 1 when the program starts. The dish
 * numbers tie the table together: a station turns one number into another, and layers, recipes and
 * flights list what belongs to each. Only the cooking time is worked out in code here, by
 * ClockRes1, which shortens it for one lesson.
 */
#include "game/kitchen/Restaurant1.h"

#include "engine/base/Text.h"
#include "game/core/GameData.h"
#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickDonut, ItemClickBase);
COMPONENT(StorageRes1, StorageBase);
COMPONENT(ConfigFoodRes1, ConfigFoodBase);
COMPONENT(ClockRes1, ClockBase);
// Its dishes count from 0, and it adds 1 before it calls the base class: index 1 becomes 2, the
// plain donut.
COMPONENT(ManageDonut, ManageRestarant);

// Dishes: 1 juice, 2 a plain donut, 3 with chocolate, 4 with strawberry, 5 with chocolate and nuts, 6 with
// strawberry and sprinkles, 7 with nuts, 8 with sprinkles. The last two are only steps on the way.
static const bool added = [] {
  using S = GameSetting;
  using enum TypeMovePos;
  using C = TypeClock;
  using M = ManageRestarant;

  const Units pans{1, S::Pan_Donut_Up, {2, 4, 4}}, plates{0, S::Res1_Storage_Up, {2, 4, 4}},
      machines{0, S::DonutMachine_Juice_Up};
  const auto pan = [](const char* animation) { return LevelName{animation, {S::Pan_Donut_Up}, 2}; };
  const auto click = &AudioManage::PlayFoodClick;

  Kitchen shop;
  shop.bin = 10;
  // Changes are pairs of the dish before and after. Two toppings that go together work in either
  // order: POINT6 turns 2 into 4 and POINT7 then 4 into 6, while POINT7 first gives 8, which
  // POINT6 turns into 6 as well. A mix without a pair, such as POINT6 on dish 3, has no result in
  // the table.
  shop.stations = {
      {.places = {PAN1, PAN2, PAN3, PAN4}, .role = Role::Pan, .plates = plates, .changes = {{NoDish, 2}}},
      {.places = {POINT1},
       .role = Role::Source,
       .sound = click,
       .moves = {"Lv{}_action", {S::Donut_Up}},
       .units = pans},
      StationRule::Topping(POINT6, plates, {{2, 4}, {8, 6}}, click),
      StationRule::Topping(POINT7, plates, {{2, 8}, {4, 6}}, click),
      StationRule::Topping(POINT8, plates, {{2, 3}, {7, 5}}, click),
      StationRule::Topping(POINT9, plates, {{2, 7}, {3, 5}}, click),
      {.places = {POINT10}, .role = Role::Machines, .units = machines, .dish = 1},
  };
  shop.clocks = {{.clocks = {C::PAN1, C::PAN2, C::PAN3, C::PAN4},
                  .cook = Common::TimeCookDonut,
                  .burn = Common::TimeBurntDonut,
                  .sound = CookSound::Pan1,
                  .raw = {pan("lv{}_song"), CookAct::WhileItCooks},
                  .cooked = {pan("lv{}_chin"), CookAct::Looped},
                  .burnt = {pan("lv{}_chay")},
                  .empty = {pan("lv{}_empty")}}};
  // A dish consists of all layers that list it: 6 is base, top1 and Top2, while 5 is base, Top3
  // and kem. Juice can share number 1 with the base because no dish has both.
  shop.layers = {
      {1, {"Donut/MainFood/base"}, {2, 3, 4, 5, 6, 7, 8}},
      {1, {"Donut/Up{}/Juice", {S::DonutJuice_Up}}, {1}, DishLayer::InBubbles},
      {2, {"Donut/MainFood/top1"}, {4, 6}},
      {3, {"Donut/MainFood/Top2_lv{}", {S::Hat2_Up}}, {6, 8}},
      {4, {"Donut/MainFood/Top3"}, {3, 5}},
      {5, {"Donut/MainFood/kem{}", {S::Hat1_Up}}, {5, 7}},
  };

  shop.music = "QK_Res1_50Volume";
  shop.volume = &S::VolumeRes1;
  // The counts 0, 2, 2 are two fewer than the 2, 4, 4 of plates and pans above, so only the extra
  // two of each are listed.
  shop.rows = {{&M::LstItem, {12, S::Res1_Storage_Up, {0, 2, 2}}},
               {&M::LstFood, {8, S::Pan_Donut_Up, {0, 2, 2}}},
               {&M::LstItem, {5, S::DonutMachine_Juice_Up}}};
  shop.machines = {{&M::lstObjJuice, machines}};
  shop.reveal = {
      {&M::LstFood, 0}, {&M::LstEffect1, 0, true}, {&M::LstItem, 0.4f}, {&M::LstEffect2, 0.7f, true}};
  shop.unlockKey = "Res1_Food";
  // Keys do not follow the levels: key 3 belongs to level 3, but key 2 to level 4.
  shop.unlocks = {
      {.key = 1, .level = 1, .slots = {2}, .items = {{&M::LstFood, 0}, {&M::LstItem, 0}, {&M::LstItem, 2}}},
      {.key = 3, .level = 3, .slots = {4}},
      {.key = 2, .level = 4, .slots = {1}},
      {.key = 5, .level = 5, .slots = {3}}};
  // Dishes 7 and 8 are absent here and from the recipes, though the layers need them for a donut
  // that is half done.
  shop.flights = {
      {.first = 1, .last = 1, .name = {"Donut/MainFood/Prefab/Food1"}, .scale = 0.6f, .start = {60, -10}},
      {.first = 2, .last = 6, .name = {"Donut/MainFood/Prefab/Food#"}, .number = 2, .scale = 0.6f}};

  const LevelName dough{"Donut/Up{}/base_sdlv", {S::Donut_Up}},
      chocolate{"Donut/Up{}/top_solv", {S::Socola_Up}}, nuts{"Donut/Up{}/top_chelv", {S::Hat1_Up}},
      cream{"Donut/Up{}/Top_kemlv", {S::Kemdau_Up}}, sprinkles{"Donut/Up{}/Top_daulv", {S::Hat2_Up}};
  shop.recipes = {
      {1, {"Donut/Up{}/Juice", {S::DonutJuice_Up}}, {{"Res1/machine_{}", {S::DonutMachine_Juice_Up}}}},
      {2, {"Res1/dish_2"}, {dough}},
      {3, {"Res1/dish_3"}, {dough, chocolate}},
      {4, {"Res1/dish_4"}, {dough, cream}},
      {5, {"Res1/dish_5"}, {dough, chocolate, nuts}},
      {6, {"Res1/dish_6"}, {dough, cream, sprinkles}}};

  shop.drink = {Common::TimeCookDonut_Juice,
                S::DonutMachine_Juice_Up,
                {"Lv{}_action", {S::DonutJuice_Up}},
                {"Lv{}_idle", {S::DonutJuice_Up}},
                {"Lv{}_empty", {S::DonutJuice_Up}}};
  // Goes by position, so the order must stay: the fifth row is dish 5. Its 4, 5 and 6 are not
  // dishes but parts, here dough, chocolate and nuts. The two empty rows hold the places of 7 and
  // 8.
  shop.dishes = {{{3}, 1},       {{4}, 1},       {{4, 5}, 2}, {{4, 7}, 2},
                 {{4, 5, 6}, 3}, {{4, 7, 8}, 3}, {{}, 2},     {{}, 2}};
  shop.counted = {{1, 6, Award::Donuts}};
  shop.upgraded = {{&S::isRes1Food1, {0}}, {&S::isRes1Food7, {1, 8}}, {&S::isRes1Food2, {4}},
                   {&S::isRes1Food4, {3}}, {&S::isRes1Food3, {2}},    {&S::isRes1Food5, {5}},
                   {&S::isRes1Food6, {7}}};
  shop.helped = {0};
  shop.fillingCups = {4, 5, 6};
  shop.lessonWaits = {Common::TimeCookDonut, Common::TimeCookDonut, {}};
  return Kitchen::Add(1, shop);
}();

// The level that teaches to bake does not keep a new player waiting.
float ClockRes1::CookSeconds(const ClockRule& rule) const {
  // Both conditions must hold, so level 4 takes the full time again once its tutorial is recorded.
  // Until then a time of 8 seconds becomes 4.
  const bool teaches =
      GameData::OnGetLevel() == 4 &&
      !GameSetting::HasTutorial(Cat("Tutorial", GameSetting::IDWorldMap, GameSetting::Num_Levels));
  return rule.cook.Get() * (teaches ? 0.5f : 1);
}
