/*
 * Describes kitchen 8 and runs its pizzas from board to customer. The table is registered while
 * static objects are initialised, and its baking entry tells the code below which boards and ovens
 * to use. Dough and sauce turn a board into a pizza, CookPizza sends it to an oven, ClockRes8
 * shows how it bakes, and ItemClickRes8 serves it or throws it away. A second tap discards food,
 * so taps elsewhere are announced with ResetIsClick to make the boards forget a first one. Other
 * events show or remove the hand that points to the next station.
 */
#include "game/kitchen/Restaurant8.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/kitchen/Kitchen.h"
#include "game/level/GameManage.h"

COMPONENT(ConfigFoodRes8, ConfigFoodBase);
COMPONENT(ClockRes8, ClockBase);
COMPONENT(ItemClickRes8, ItemClickBase);
COMPONENT(StorageRes8, StorageBase);
COMPONENT(Res8Handle, ManageRestarant);

namespace {
// Dishes. From 2 to 17 they are pizzas; 19 to 21 are pies with green olives, with brown ones, with both.
constexpr int kDough = 0, kDrink = 1, kPlainPizza = 2, kLastPizza = 17, kPie = 18, kCannoli = 22;
// What lies on the pizzas: a arugula, b black olives, c mozzarella, d salami.
constexpr std::string_view kPizzas[] = {"",  "a",  "b",  "ab", "c",   "ac",  "bc",  "abc",
                                        "d", "ad", "bd", "cd", "abd", "acd", "bcd", "abcd"};
constexpr int kDoughStation = 6, kSauceStation = 7;

// Sorts the letters because the table spells each set in one way only: "ca" becomes "ac", at index
// 5, which is dish 7. The letters must be from a to d without repeats; a set that isn't in the
// table would come out as 18, the pie.
int PizzaWith(std::string toppings) {
  std::ranges::sort(toppings);
  return kPlainPizza + int(std::ranges::find(kPizzas, toppings) - kPizzas);
}

// Assigns stations and layers outright, so it must run before AddSideDishes, which appends to
// them. It also counts on the recipes being empty, since it later finds a pizza's recipe by its
// number less 2.
void AddPizzas(Kitchen& kitchen) {
  using S = GameSetting;
  using enum TypeMovePos;
  const Units boards{0, S::Res_Item5_Up}, ovens{1, S::Res_Item2_Up};
  kitchen.baking = {boards, ovens, kPlainPizza, kLastPizza};
  // No pictures are given for raw, cooked or burnt food, because ClockRes8 plays those animations
  // itself.
  kitchen.clocks.push_back({.clocks = {TypeClock::PAN1},
                            .cook = Common::Res_TimeCookPan2,
                            .burn = Common::Res_TimeBurntPan2,
                            .sound = CookSound::Pan1,
                            .empty = {{"Idle"}, CookAct::Looped}});
  kitchen.stations = {StationRule::Topping(POINT1, boards, {{NoDish, kDough}}, &AudioManage::PlayFoodClick),
                      StationRule::Topping(POINT2, boards, {{kDough, kPlainPizza}})};

  std::vector<int> pizzas(std::size(kPizzas));
  std::iota(pizzas.begin(), pizzas.end(), kPlainPizza);
  // Dough has a base to draw but no sauce and no recipe, so it joins this list and not pizzas.
  std::vector<int> bases = pizzas;
  bases.push_back(kDough);
  // Both bases are on layer 1 but are never seen together: the first is for plates, the second for
  // the bubbles.
  kitchen.layers = {{1, {"B1_Song"}, bases, DishLayer::OnPlates},
                    {1, {"B1_Chin"}, bases, DishLayer::InBubbles},
                    {2, {"Res8/sauce"}, pizzas}};
  for (int pizza : pizzas)
    kitchen.recipes.push_back({pizza, {}, {{"Pizza{}", {S::Res_Item8_Up}}, {"Sot{}", {S::Res_Item9_Up}}}});

  const struct {
    char letter;
    TypeMovePos place;
    UpgradeLevel item;
    const char *tub, *layer;
  } toppings[] = {{'a', POINT3, S::Res_Item10_Up, "Arugula{}", "T1lv{}"},
                  {'b', POINT4, S::Res_Item11_Up, "BlackOlivering{}", "T2lv{}"},
                  {'c', POINT5, S::Res_Item12_Up, "Mozarella{}", "T3lv{}"},
                  {'d', POINT6, S::Res_Item13_Up, "Salami{}", "T4lv{}"}};
  for (const auto& topping : toppings) {
    std::vector<DishChange> changes;
    // Toppings lie above the base and the sauce: a gets layer 3 and d layer 6.
    DishLayer layer{3 + topping.letter - 'a', {topping.layer, {topping.item}}};
    for (int pizza : pizzas) {
      const std::string has(kPizzas[pizza - kPlainPizza]);
      // A pizza that has the topping gets no change, so a second helping finds nothing to do.
      if (has.find(topping.letter) != has.npos) continue;
      // For topping a on "bc", dish 8, the letters "bca" are sorted to "abc", which is dish 9. The
      // change is then 8 to 9.
      const int topped = PizzaWith(has + topping.letter);
      changes.push_back({pizza, topped});
      layer.dishes.push_back(topped);
      // A topped pizza comes up once for each of its toppings, so its recipe gains them one by
      // one, after dough and sauce and in the order a to d.
      kitchen.recipes[size_t(topped - kPlainPizza)].ingredients.push_back({topping.tub, {topping.item}});
    }
    kitchen.stations.push_back(StationRule::Topping(topping.place, boards, changes));
    kitchen.layers.push_back(layer);
  }
}

void AddSideDishes(Kitchen& kitchen) {
  using S = GameSetting;
  using enum TypeMovePos;
  const Units glasses{0, S::Res_Item1_Up}, trays{0, S::Res_Item4_Up}, plates{3, S::Res_Item6_Up};
  const LevelName drink{"Cup_lv{}", {S::Res_Item7_Up}}, cannoli{"Cannoli{}", {S::Res_Item17_Up}};
  const auto click = &AudioManage::PlayGetPlate;
  // Either olive may come first: green takes 18 to 19 and brown takes 18 to 20, and the other one
  // then leads to 21 both ways.
  kitchen.stations.insert(kitchen.stations.end(),
                          {{.places = {POINT7}, .role = Role::Cups, .units = glasses, .dish = kDrink},
                           {.places = {POINT8, POINT10}, .role = Role::Switch, .sound = click},
                           {.places = {POINT9}, .role = Role::Cups, .units = trays, .dish = kCannoli},
                           StationRule::Topping(POINT11, plates, {{18, 19}, {20, 21}}),
                           StationRule::Topping(POINT12, plates, {{18, 20}, {19, 21}})});
  // The pie batch is set out on plates from 3 on, behind the boards; the cannoli batch refills the
  // trays.
  kitchen.clocks.insert(kitchen.clocks.end(),
                        {{.clocks = {TypeClock::PAN3},
                          .cook = Common::Res_TimeCookPan3,
                          .sound = CookSound::Pan4,
                          .raw = {{"Lv{}_action", {S::Res_Item3_Up}}, CookAct::Looped},
                          .cooked = {{"Lv{}_idle", {S::Res_Item3_Up}}},
                          .batch = CookBatch{.cups = {0, plates.item}, .dish = kPie, .plates = plates.first}},
                         {.clocks = {TypeClock::PAN4},
                          .cook = Common::Res_TimeCookPan4,
                          .sound = CookSound::Pan2,
                          .raw = {{"Lv{}_song_banh{}", {S::Res_Item4_Up, S::Res_Item17_Up}}, CookAct::Looped},
                          .cooked = {{"Lv{}_chin", {S::Res_Item4_Up}}, CookAct::Looped},
                          .batch = CookBatch{.cups = trays, .picture = cannoli, .refills = true}}});
  kitchen.layers.insert(kitchen.layers.end(), {{1, drink, {kDrink}},
                                               {1, cannoli, {kCannoli}},
                                               {1, {"Baselv{}", {S::Res_Item14_Up}}, {18, 19, 20, 21}},
                                               {2, {"Lv{}_t1", {S::Res_Item15_Up}}, {19, 21}},
                                               {3, {"t1_lv{}", {S::Res_Item16_Up}}, {20, 21}}});
  const LevelName press{"Sd2_Baselv{}", {S::Res_Item3_Up}}, green{"GreenOlives{}", {S::Res_Item15_Up}},
      brown{"BrownOlives{}", {S::Res_Item16_Up}};
  kitchen.recipes.insert(kitchen.recipes.end(), {{kDrink, drink, {{"Juicer{}", {S::Res_Item1_Up}}}},
                                                 {18, {}, {press}},
                                                 {19, {}, {press, green}},
                                                 {20, {}, {press, brown}},
                                                 {21, {}, {press, green, brown}},
                                                 {kCannoli, cannoli, {{"Microwave{}", {S::Res_Item4_Up}}}}});
}

const bool added = [] {
  using S = GameSetting;
  using M = ManageRestarant;
  Kitchen pizzeria = Kitchen::Usual("UnlockRes8_Food", "GP_Res_8", S::VolumeRes8);
  pizzeria.bin = 15;
  AddPizzas(pizzeria);
  AddSideDishes(pizzeria);
  // Runs after both helpers so that it reaches the layers of pizzas and side dishes alike.
  for (DishLayer& layer : pizzeria.layers) layer.nativeSize = true;

  pizzeria.rows = {{&M::lstObjJuice, {0, S::Res_Item1_Up}}};
  pizzeria.firstUnlock = 1;
  // Each step brings the upgrade item of its number.
  for (int step = 1; step <= 17; ++step) pizzeria.unlocks.push_back({step, step, {step - 1}});
  // Finds the step by position, so the loop above must have filled the list in order: item 2, the
  // ovens, belongs to step 2 at index 1.
  for (auto [list, item] : {std::pair{&M::LstPan1, S::Res_Item2_Up},
                            {&M::LstItem, S::Res_Item4_Up},
                            {&M::lstStorage1, S::Res_Item5_Up},
                            {&M::lstStorage2, S::Res_Item6_Up}})
    pizzeria.unlocks[size_t(item.item - 1)].rows = {{list, {0, item}}};
  pizzeria.flights = {
      {.first = kDrink, .last = kDrink, .name = {"Juice"}, .shrinkTo = 0.5f},
      {.first = kPlainPizza, .last = kLastPizza, .name = {"Pizza#"}, .scale = 0.88f, .shrinkTo = 0.5f},
      {.first = kPie, .last = 21, .name = {"MeatFood#"}, .scale = 0.88f, .shrinkTo = 0.5f},
      {.first = kCannoli, .last = kCannoli, .name = {"Cannoli"}, .scale = 0.88f, .shrinkTo = 0.5f}};

  pizzeria.drink = {Common::Res_TimeCookPan1,
                    S::Res_Item1_Up,
                    {"Lv{}_action", {S::Res_Item7_Up}},
                    {"Lv{}_idle", {S::Res_Item7_Up}},
                    {"Lv{}_empty", {S::Res_Item7_Up}}};
  // Row n stands for dish n, so the pizzas must keep the order of kPizzas, in which "cd" comes
  // before "abd".
  pizzeria.dishes = {{{7}, 1},
                     {{8, 9}, 2},
                     {{8, 9, 10}, 3},
                     {{8, 9, 11}, 3},
                     {{8, 9, 10, 11}, 4},
                     {{8, 9, 12}, 3},
                     {{8, 9, 10, 12}, 4},
                     {{8, 9, 11, 12}, 4},
                     {{8, 9, 10, 11, 12}, 5},
                     {{8, 9, 13}, 3},
                     {{8, 9, 10, 13}, 4},
                     {{8, 9, 11, 13}, 4},
                     {{8, 9, 12, 13}, 4},
                     {{8, 9, 10, 11, 13}, 5},
                     {{8, 9, 10, 12, 13}, 5},
                     {{8, 9, 11, 12, 13}, 5},
                     {{8, 9, 10, 11, 12, 13}, 6},
                     {{14}, 1},
                     {{14, 15}, 2},
                     {{14, 16}, 2},
                     {{14, 15, 16}, 3},
                     {{17}, 1}};
  pizzeria.counted = {{2, 17, Award::Pizza}, {18, 21, Award::Pies}};
  pizzeria.upgraded = {{&S::UpgradeFood1, {0}},
                       {&S::UpgradeFood2, {}, S::Res_Item2_Up, 1, 2},
                       {&S::UpgradeFood3, {3}},
                       {&S::UpgradeFood4, {4}},
                       {&S::UpgradeFood8, {5}},
                       {&S::UpgradeFood9, {6}},
                       {&S::UpgradeFood10, {7}},
                       {&S::UpgradeFood11, {8}},
                       {&S::UpgradeFood12, {9}},
                       {&S::UpgradeFood13, {10}},
                       {&S::UpgradeFood14, {}},  // pies show in no place of their own
                       {&S::UpgradeFood15, {11}},
                       {&S::UpgradeFood16, {12}},
                       {&S::UpgradeFood17, {13}},
                       {&S::UpgradeFood7, {18}},
                       {&S::UpgradeFood5, {}, S::Res_Item5_Up, 14, 15},
                       {&S::UpgradeFood6, {}, S::Res_Item6_Up, 16, 17}};
  pizzeria.helped = {0, 14, 1, 2, 3};
  pizzeria.lessonWaits = {Common::Res_TimeCookPan2, Common::Res_TimeCookPan3, Common::Res_TimeCookPan4};
  return Kitchen::Add(8, pizzeria);
}();

void Tell(EventName event, const Payload& payload) { EventDispatcher::instance.Dispatch(event, payload); }
// The payload must be a Ref<Object>, the type ResetClick reads, so that the tapped board can
// recognise itself.
void TellTapped(Object& tapped) { Tell(EventName::ResetIsClick, Ref<Object>(tapped)); }

// Asks the boards in order and stops at the first that says yes. The hint checks rely on this:
// they send their event while being asked, so no more than one hand is shown in a pass.
bool AnyBoard(const std::function<bool(const StorageBase&)>& holds) {
  const Units& boards = Kitchen::Current().baking->boards;
  for (int board = boards.first; board < boards.End(); ++board)
    if (holds(*Kitchen::Plate(board))) return true;
  return false;
}
}  // namespace

void Res8Handle::OpenFood() {
  ObjClockJuice.at(0)->Need<ClockBase>().PlayAnimRot();
  ManageRestarant::OpenFood();
}

void ConfigFoodRes8::Config() {
  // An oven without a food id shows plain dough. The number kept in id is what ServerFood later
  // offers to the customer.
  const int dish = _idFood == IDFOOD::NONE ? kDough : DishOf(_idFood);
  ShowLayers(dish);
  id = dish;
}

void ConfigFoodRes8::ResetFood() {
  ConfigFoodBase::ResetFood();
  imgChay->object().SetActive(false);
  id = 0;
}

// ---- Ovens ----

void ClockRes8::PlayOven(const char* animation, float speed) {
  for (const Ref<Skeleton>& part : {ObjProduct, ObjPan}) part->Play(animation, true, speed);
}

void ClockRes8::SetData() {
  ClockBase::SetData();
  if (!ConfigFood) return;
  ConfigFood->object().SetActive(true);
  // Stretches the animation to last as long as the baking: a clip of 2 seconds with a TimeCook of
  // 4 runs at speed 0.5. Without a baking time it runs at 1, which avoids dividing by zero.
  PlayOven("Song", TimeCook > 0 ? ObjProduct->Length("Song") / TimeCook : 1);
}

void ClockRes8::Cooking() {
  ClockBase::Cooking();
  if (!ConfigFood) return;
  PlayOven("Chin");
  ConfigFood->img1->SetSprite("B1_Chin");
  _clickEffect->OnClick();
}

void ClockRes8::CookingBurn() {
  ClockBase::CookingBurn();
  PlayOven("Idle");
  ConfigFood->imgChay->object().SetActive(true);
}

// Undoes what the other stages switched on, the burnt picture included, so that the next pizza
// finds a clean, idle oven.
void ClockRes8::GetFood() {
  ClockBase::GetFood();
  if (!ConfigFood) return;
  PlayOven("Idle");
  ConfigFood->ResetFood();
  ConfigFood->object().SetActive(false);
}

// ---- Stations ----

void ItemClickRes8::RestaurantAction() {
  const StationRule* rule = Kitchen::Current().Find(TypePos);
  // Cups are left out because a tap on them may serve nothing; ServeReady announces those once a
  // dish has really gone out. The announcement comes before the base class acts on the tap.
  if (IsOven() || (rule && rule->role != Role::Cups)) TellTapped(object());
  ItemClickBase::RestaurantAction();
  if (IsOven()) TapOven();
}

void ItemClickRes8::TapOven() {
  AudioManage::Play(&AudioManage::PlayFoodClick);
  // Burnt food is dealt with first, so it can only be removed, never served.
  if (_clock->Burn) return CheckRemoveFood([this] { _clock->ThrowAway(); });
  if (!_clock->isComplete) return;
  // The first tap tries to serve. If the pizza is still there when Tap reports a second one, it is
  // thrown away.
  if (!bakedTaps_.Tap()) return ServerFood();
  GameSetting::isItemRecebin = true;
  _clock->ThrowAway();
}

void ItemClickRes8::ServeReady() {
  if (IsOven()) return ServerFood();
  // The base class doesn't report success here, so the count of dishes before and after the call
  // tells whether something was served.
  const int served = GameSetting::Current_Dishes;
  ItemClickBase::ServeReady();
  if (GameSetting::Current_Dishes != served) TellTapped(object());
}

void ItemClickRes8::ServerFood() {
  // Checks the state again because ServeReady comes here without looking at the oven. Emptying is
  // left to the callback handed to ServeCustomer; nothing here clears the oven directly.
  if (!_clock->isComplete || _clock->Burn) return;
  const ConfigFoodRes8& pizza = *_clock->object().Need<ClockRes8>().ConfigFood;
  const auto taken = [this] {
    _clock->GetFood();
    bakedTaps_ = {};  // the first tap on the next pizza is no second one
  };
  GameManage::Instance->ServeCustomer(pizza.id, pizza.object().WorldPos(), taken, nullptr, true, true, true);
}

void ItemClickRes8::OnPlateSought(const StationRule& rule, StorageBase* plate) {
  // Pie plates start at 3 and the boards at 0, so comparing the first index tells them apart. For
  // boards, a failed search brings up a hint, while success at the dough or sauce station removes
  // the one on the dough.
  if (rule.plates.first != Kitchen::Current().baking->boards.first) return;  // for pies
  const bool begins = TypePos == TypeMovePos::POINT1 || TypePos == TypeMovePos::POINT2;
  if (!plate) SetAutoHand();
  else if (begins) Tell(EventName::DestroyHandError, kDoughStation);
}

void ItemClickRes8::SetAutoHand() {
  // Two passes give dough without sauce priority over an empty board, whatever their order. With
  // board 0 empty and board 1 holding dough, the hand points to the sauce. If all boards hold
  // sauced pizzas, no hint appears.
  if (!AnyBoard([this](const StorageBase& board) { return CheckStorageToShowHand(board); }))
    AnyBoard([this](const StorageBase& board) { return CheckStorageToShowHandFullFalse(board); });
}

bool ItemClickRes8::CheckStorageToShowHand(const StorageBase& board) {
  // Dough is dish 0, so the number alone doesn't show that something lies on the board; isFull has
  // to be checked too.
  const bool plain = board.isFull && board.IDFood == kDough;
  if (plain) Tell(EventName::SetHandError, HandError{kSauceStation});
  return plain;
}

bool ItemClickRes8::CheckStorageToShowHandFullFalse(const StorageBase& board) {
  if (!board.isFull) Tell(EventName::SetHandError, HandError{kDoughStation});
  return !board.isFull;
}

// ---- Boards and plates ----

void StorageRes8::OnEnabled() {
  EventDispatcher::instance.AddListener(EventName::ResetIsClick, {this, &StorageRes8::ResetClick});
}
void StorageRes8::OnDisabled() {
  // Must name the same object and method as OnEnabled for the listener to be found.
  EventDispatcher::instance.RemoveListener(EventName::ResetIsClick, {this, &StorageRes8::ResetClick});
}

void StorageRes8::ResetClick(const Payload& tapped) {
  // The tapped board hears its own announcement too. Without this test it would forget its first
  // tap at once, and a second could never be recognised.
  if (tapped.Or(Ref<Object>()).Get() != &object()) taps_.onClick = false;
}

void StorageRes8::Land() { _clickEffect->OnClickScaleStorage({}); }

void StorageRes8::OnClickServe() {
  StorageBase::OnClickServe();
  TellTapped(object());
}

void StorageRes8::CookPizza() {
  AudioManage::Play(&AudioManage::PlayGetPlate);
  // Stands before Tap so that tapping unsauced dough isn't counted: it brings up the hint and
  // can't throw the dough away.
  if (isFull && IDFood == kDough) return Tell(EventName::SetHandError, HandError{kSauceStation});
  if (taps_.Tap()) {
    GameSetting::isItemRecebin = true;
    Kitchen::ThrowAway();
    return ServerDone();
  }
  TellTapped(object());
  // A sauced pizza goes to an oven if one can take it; only an empty board gets new dough.
  if (isFull) return CheckPanPizza();
  Put(kDough);
  Tell(EventName::DestroyHandError, kDoughStation);
}

void StorageRes8::CheckPanPizza() {
  if (!isFull || IDFood == kDough) return;
  const Units& ovens = Kitchen::Current().baking->ovens;
  for (int oven = ovens.first; oven < ovens.End(); ++oven) {
    ClockRes8& clock = Kitchen::Station(oven)->_clock->object().Need<ClockRes8>();
    // The first oven not skipped takes the pizza, and the return keeps it from going into a second
    // one. If all are skipped, ServerDone isn't reached and the pizza stays on its board for
    // another try.
    if (clock.isNull) continue;
    clock.object().SetActive(true);
    clock.ConfigFood->SetFood(PictureOf(IDFood));
    return ServerDone();
  }
}
