/*
 * Describes kitchen 6 as one table and adds steps for landing food and for a running figure. A
 * lambda fills the table while static objects are initialised: stations change one dish number
 * into another, clocks cook, and layers and recipes supply the pictures. The dish numbers tie
 * these lists together, so a new dish has to be entered in several of them. During play, Land lets
 * a plate react to its food, and two methods keep the figure moving by starting each other.
 */
#include "game/kitchen/Restaurant6.h"

#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/Kitchen.h"

COMPONENT(ItemClickRes6, ItemClickBase);
COMPONENT(ClockRes6, ClockBase);
COMPONENT(ConfigFoodRes6, ConfigFoodBase);
COMPONENT(StorageRes6, StorageBase);
COMPONENT(Res6Handle, ManageRestarant);

namespace {
// Dishes: 1 juice; 2 bread, 3 with cheese, 4 with ham, 5 with both; 6 an omelette, 7 with olives, 8 with
// tomatoes, 9 with both; 10 a cake, 11 with berry cream, 12 with chocolate.
constexpr int kJuice = 1, kBread = 2, kEgg = 6, kCake = 10, kBerries = 11, kChocolate = 12;
constexpr float kBoyScale = 45, kBoySeconds = 6;  // for one way

const bool added = [] {
  using S = GameSetting;
  using enum TypeMovePos;
  using M = ManageRestarant;
  constexpr int carver = 3;  // the station that fills the board with ham
  // Holds the index of the first unit and the upgrade item behind the row. Cakes and their plates
  // share an item but not a start: the plates begin at 6, after those for bread at 0 and omelettes
  // at 3.
  const Units glasses{0, S::Res6_JuiceMachine_Up}, portions{0, S::Res6_FoodCook_Up},
      cakes{0, S::Res6_CakeMachine_Up}, cakePlates{6, S::Res6_CakeMachine_Up};
  const auto bread = [](const char* name) { return LevelName{name, {S::Res6_Bread_Up}}; };
  const auto egg = [](const char* name) { return LevelName{name, {S::Res6_Egg_Up}}; };
  const auto ham = [](const char* name) { return LevelName{name, {S::Res6_Meat_Up}}; };
  const auto oven = [&](const char* name) { return LevelName{name, {cakes.item}}; };
  // The single change starts from plain cake, so 10 becomes 11 or 12, but a cake with berries
  // can't take chocolate as well.
  const auto onCake = [&](TypeMovePos place, int dish) {
    return StationRule::Topping(place, cakePlates, {{kCake, dish}}, &AudioManage::PlayGetGlass);
  };
  const LevelName juice{"cocnuoc{}", {S::Res6_Juice_Up}}, cake{"icream2_{}", {S::Res6_Cake_Up}},
      withBerries{"catalan-cream{}_b{}", {S::Res6_Cake_Up, S::Res6_kemdau_Up}},
      withChocolate{"kem{}-OQ{}", {S::Res6_Cake_Up, S::Res6_Socola_Up}};

  Kitchen bar = Kitchen::Usual("UnlockRes6_Food", "bgm_res6", S::VolumeRes6);
  bar.bin = 18;
  // Replaces the whole list, so it must come before the AddLine calls, which append stations of
  // their own. POINT11 isn't listed here, yet Rule finds it after the first AddLine.
  bar.stations = {
      {.places = {POINT7}, .role = Role::Machines, .units = glasses, .dish = kJuice},
      {.places = {POINT3}, .role = Role::Switch, .sound = &AudioManage::PlayGetPlate, .machine = carver},
      {.places = {POINT9}, .role = Role::Switch, .sound = &AudioManage::PlayGetPlate},
      {.places = {POINT10}, .role = Role::Counter, .plates = cakePlates, .dish = kCake},
      onCake(POINT12, kBerries),
      onCake(POINT13, kChocolate)};
  bar.layers = {{1, juice, {kJuice}, DishLayer::Anywhere, true},
                {1, cake, {kCake}},
                {1, withBerries, {kBerries}},
                {1, withChocolate, {kChocolate}}};
  bar.recipes = {{kJuice, juice, {{"maynuoc{}", {glasses.item}}}},
                 {kCake, cake, {oven("Lo{}")}},
                 {kBerries, withBerries, {oven("Lo{}"), {"BlueBerry{}", {S::Res6_kemdau_Up}}}},
                 {kChocolate, withChocolate, {oven("Lo{}"), {"Ocque{}", {S::Res6_Socola_Up}}}}};
  // Toppings count up from the dish of the line: the first adds 1, the second 2. From bread at 2,
  // cheese gives 3, ham 4 and both 5, so a line takes four numbers in a row.
  bar.AddLine({.dish = kBread,
               .firstPan = PAN1,
               .pans = {8, S::Res6_BreadPan_Up},
               .plates = {0, S::Res6_PlateBread_Up},
               .food = {POINT1, bread("Bread{}"), bread("banhmy{}")},
               .first = {POINT2, {"cheeseGP{}", {S::Res6_Cheese_Up}}, {"cheese{}", {S::Res6_Cheese_Up}}},
               .second = {POINT11, ham("ThitUp{}"), ham("Thit{}")}});
  // Ham is a topping only once it is carved.
  StationRule& board = bar.Rule(POINT11);
  // Changes the ham station in place; fields not named here stay as AddLine set them. The board
  // now uses the portions that the PAN4 clock refills. Don't use the reference after the next
  // AddLine, because adding stations may move those already in the list.
  board.role = Role::Cups;
  board.sound = nullptr;
  board.units = portions;
  board.machine = carver;
  bar.AddLine({.dish = kEgg,
               .firstPan = PAN4,
               .pans = {11, S::Res6_EggPan_Up},
               .plates = {3, S::Res6_PlateEgg_Up},
               .food = {POINT4, egg("trung{}"), egg("banh{}")},
               .first = {POINT5, {"olive{}", {S::Res6_Olive_Up}}, {"Res6/olives"}},
               .second = {POINT6, {"cachua{}", {S::Res6_Tomato_Up}}, {"Res6/tomatoes"}}});

  // TypeClock is written out because a bare PAN1 here means the place in TypeMovePos. Bread and
  // omelettes have a burning time, while cake and ham name none and cook in batches: cake goes
  // onto plates from 6 on, ham refills the portions.
  bar.clocks = {{.clocks = {TypeClock::PAN1},
                 .cook = Common::Res6_TimeCookBread,
                 .burn = Common::Res6_TimeBurntBread,
                 .sound = CookSound::Pan2,
                 .raw = {bread("naubanh{}"), CookAct::WhileItCooks},
                 .cooked = {bread("chin{}"), CookAct::Looped},
                 .burnt = {bread("chay{}")},
                 .empty = {{"chao-idle"}, CookAct::Looped}},
                {.clocks = {TypeClock::PAN2},
                 .cook = Common::Res6_TimeCookEgg,
                 .burn = Common::Res6_TimeBurntEgg,
                 .sound = CookSound::Pan1,
                 .raw = {{"banhsong"}, CookAct::WhileItCooks},
                 .cooked = {egg("chin{}"), CookAct::Looped},
                 .burnt = {{"chay"}},
                 .empty = {{"chao-idle"}, CookAct::Looped}},
                {.clocks = {TypeClock::PAN3},
                 .cook = Common::Res6_TimeCookCake,
                 .sound = CookSound::Pan3,
                 .raw = {oven("Lo{}-nau"), CookAct::Looped},
                 .cooked = {oven("Lo{}-idle")},
                 .batch = CookBatch{.cups = cakes, .dish = kCake, .plates = cakePlates.first}},
                {.clocks = {TypeClock::PAN4},
                 .cook = Common::Res6_TimeCookFood,
                 .sound = CookSound::Pan4,
                 .raw = {{"ChanGio"}, CookAct::WhileItCooks},
                 .cooked = {{"Idle"}},
                 .batch = CookBatch{.cups = portions, .picture = ham("Meat{}"), .refills = true}}};

  bar.machines = {{&M::lstJuice, glasses}, {&M::ObjClockJuice, glasses}};
  const auto cream = [](int step, int slot, int picture) {
    return FoodUnlock{
        .key = step, .level = step, .effects = {slot}, .pictures = {picture}, .items = {{&M::LstItem, slot}}};
  };
  bar.unlocks = {FoodUnlock::Ingredient(1, 0,
                                        {{&Res6Handle::lstStorageBread, {0, S::Res6_PlateBread_Up}},
                                         {&M::LstFood, {10, S::Res6_BreadPan_Up}}}),
                 FoodUnlock::Ingredient(3, 4,
                                        {{&Res6Handle::lstStorageEgg, {0, S::Res6_PlateEgg_Up}},
                                         {&M::LstFood, {7, S::Res6_EggPan_Up}}}),
                 FoodUnlock::Ingredient(4, 1),
                 FoodUnlock::Ingredient(5, 5),
                 {.key = 8, .level = 8, .effects = {7}, .items = {{&M::LstFood, 13}, {&M::LstItem, 7}}},
                 {.key = 6, .level = 6, .slots = {3, 2}, .items = {{&M::LstItem, 3}, {&M::LstItem, 2}}},
                 FoodUnlock::Ingredient(7, 6),
                 cream(9, 8, 14),
                 cream(10, 9, 15)};
  bar.flights = {{.first = 1, .last = 1, .name = {"Juice"}, .scale = 0.9f},
                 {.first = 2, .last = 5, .name = {"Bread#"}, .scale = 0.6f},
                 {.first = 6, .last = 9, .name = {"Egg#"}, .scale = 0.6f},
                 {.first = 10, .last = 10, .name = {"Cake"}, .scale = 0.8f},
                 {.first = 11, .last = 12, .name = {"Cake#"}, .scale = 0.8f}};

  bar.drink = {Common::Res6_TimeCookJuice,
               S::Res6_JuiceMachine_Up,
               {"cup-lv{}-active", {S::Res6_Juice_Up}},
               {"cup-lv{}-idle", {S::Res6_Juice_Up}},
               {"lv{}-empty", {S::Res6_Juice_Up}}};
  // Row n belongs to dish n, though no number says so, and the order must be kept. The fifth row
  // is bread with both toppings: three parts, hence the 3.
  bar.dishes = {{{8}, 1},          {{12}, 1}, {{12, 13}, 2}, {{12, 14}, 2},
                {{12, 13, 14}, 3}, {{9}, 1},  {{9, 10}, 2},  {{9, 11}, 2},
                {{9, 10, 11}, 3},  {{15}, 1}, {{15, 16}, 2}, {{15, 17}, 2}};
  bar.counted = {{2, 5, Award::Bread}, {6, 9, Award::SpanishEggs}};
  // Where a row has two more numbers after its item, they run on from its place: 8, then 9 and 10.
  // Together the rows use 0 to 22 once each.
  bar.upgraded = {{&S::isRes6Pan2, {8}, S::Res6_BreadPan_Up, 9, 10},
                  {&S::isRes6Pan3, {11}, S::Res6_EggPan_Up, 12, 13},
                  {&S::isUpRes6Food9, {20}, S::Res6_PlateBread_Up, 21, 22},
                  {&S::isUpRes6Food10, {17}, S::Res6_PlateEgg_Up, 18, 19},
                  {&S::isUpRes6Food1, {4}},
                  {&S::isUpRes6Food2, {5}},
                  {&S::isUpRes6Food3, {6}},
                  {&S::isUpRes6Food4, {0}},
                  {&S::isUpRes6Food5, {1}},
                  {&S::isUpRes6Food6, {2}},
                  {&S::isUpRes6Food7, {14}},
                  {&S::isUpRes6Food8, {16}},
                  {&S::isRes6Pan4, {15}},
                  {&S::isRes6Pan5, {3}},
                  {&S::isRes6Pan1, {7}}};
  bar.helped = {7};
  bar.lessonWaits = {Common::Res6_TimeCookEgg, Common::Res6_TimeCookBread, Common::Res6_TimeCookCake};
  return Kitchen::Add(6, bar);
}();
}  // namespace

// Bread makes its plate jump, an omelette wobbles, a cake stands still.
void StorageRes6::Land() {
  // The second test is reached only from 6 up, so the order of the tests matters: 5 jumps, 9
  // wobbles, and 10 passes both without effect.
  if (IDFood < kEgg) _clickEffect->OnClickScaleStorage({});
  else if (IDFood < kCake) GameSetting::AnimFood(_configFood->object(), -0.015f);
}

// Starts a lap from a fixed point and leaves it to the end of the move to begin the way back.
void Res6Handle::OnMoveBoyPos() {
  rectBoy->pos = startBoyPos;
  rectBoy->scale = {kBoyScale, kBoyScale};
  callBack1 = Tween::Move(*rectBoy, endBoyPos, kBoySeconds).OnEnd([this] { OnMoveBoyBack(); });
}

// A negative x scale mirrors the picture for the return run. Its end calls OnMoveBoyPos again, so
// a round trip takes 12 seconds.
void Res6Handle::OnMoveBoyBack() {
  rectBoy->scale = {-kBoyScale, kBoyScale};
  callBack2 = Tween::Move(*rectBoy, startBoyPos, kBoySeconds).OnEnd([this] { OnMoveBoyPos(); });
}
