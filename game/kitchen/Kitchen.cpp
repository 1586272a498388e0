/*
 * Keeps one table for each restaurant and answers what the stations, clocks and plates ask of it.
 * Tables are registered with Add and read through Of or Current, and Find then picks the rule for
 * a place or a clock. Usual and AddLine fill in the parts that many tables share. Station and
 * Plate turn the table's indices into objects of the running level, or null.
 */
#include "game/kitchen/Kitchen.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/kitchen/ItemSpine.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"

// Items fill the {} from left to right. "lv{}-idle" at level 2 gives "lv2-idle", and at level 0,
// with `least` 1, "lv1-idle". Items beyond the last {} are ignored.
std::string LevelName::Get() const {
  std::string name = text;
  for (const UpgradeLevel& item : items)
    if (const size_t place = name.find("{}"); place != std::string::npos)
      name.replace(place, 2, std::to_string(std::max<int>(item, least)));
  return name;
}

// With the usual counts, level 2 means 2 units. Level 0, or one above the list, gives 0, so End()
// equals `first` and loops over the units do nothing.
int Units::Count() const {
  const int level = item;
  return level >= 1 && level <= int(counts.size()) ? counts[level - 1] : 0;
}

// The names go in the order raw, cooked, burnt, empty, and all share the same upgrade items. The
// empty one isn't looped.
ClockRule ClockRule::Sizzling(TypeClock clock, CookTime cook, CookTime burn, CookSound sound,
                              const std::array<const char*, 4>& names,
                              const std::vector<UpgradeLevel>& items) {
  return {.clocks = {clock},
          .cook = cook,
          .burn = burn,
          .sound = sound,
          .raw = {{names[0], items}, CookAct::Looped},
          .cooked = {{names[1], items}, CookAct::Looped},
          .burnt = {{names[2], items}, CookAct::Looped},
          .empty = {{names[3], items}}};
}

// With `first` 13 and `number` 1, dish 15 turns # into 3.
std::string DishFlight::Template(int dish) const {
  std::string path = name.Get();
  ReplaceAll(path, "#", Cat(number + dish - first));
  return path;
}

std::string Recipe::Picture() const { return *picture.text ? picture.Get() : Cat("dish_", dish); }

namespace {
// Built at first use, so tables can be added while other files' statics are still being set up. A
// map also keeps references from Of valid when more kitchens are added.
std::map<int, Kitchen>& Kitchens() {
  static std::map<int, Kitchen> kitchens;
  return kitchens;
}

// Indices of -1, which the tables use for "none", end up as null here.
template <class T>
T* At(const std::vector<Ref<T>>& list, int index) {
  return index >= 0 && index < int(list.size()) ? list[index].Get() : nullptr;
}
}  // namespace

Object* ObjectList::At(const ManageRestarant& handler, int index) const {
  const Objects* objects = find_(handler);
  return objects ? ::At(*objects, index) : nullptr;
}

Kitchen Kitchen::Usual(const char* unlockKey, const char* music, const float& volume) {
  using M = ManageRestarant;
  Kitchen kitchen;
  kitchen.unlockKey = unlockKey;
  kitchen.music = music;
  // Only the address is kept, so the volume must outlive the kitchen.
  kitchen.volume = &volume;
  kitchen.reveal = {{&M::LstEffect1, 0, true}, {&M::LstFood, 0.2f}, {&M::LstEffect2, 0.4f, true}};
  return kitchen;
}

void Kitchen::AddLine(const CookLine& line) {
  // A plain dish 5 makes 6 with the first topping, 7 with the second and 8 with both. The three
  // numbers after the plain dish must therefore be free.
  const int plain = line.dish, first = plain + 1, second = plain + 2, both = plain + 3;
  const auto pan = [&](int number) { return TypeMovePos(int(line.firstPan) + number); };
  // Each topping has two changes, so both orders end at the same dish: 5 to 6 to 8, or 5 to 7 to
  // 8. A topping already on the dish has no change and is refused.
  stations.insert(stations.end(),
                  {{.places = {pan(0), pan(1), pan(2)},
                    .role = Role::Pan,
                    .plates = line.plates,
                    .changes = {{NoDish, plain}}},
                   {.places = {line.food.place},
                    .role = Role::Source,
                    .sound = &AudioManage::PlayFoodClick,
                    .units = line.pans},
                   StationRule::Topping(line.first.place, line.plates, {{plain, first}, {second, both}}),
                   StationRule::Topping(line.second.place, line.plates, {{plain, second}, {first, both}})});
  layers.insert(layers.end(), {{1, line.food.layer, {plain, first, second, both}},
                               {2, line.first.layer, {first, both}},
                               {3, line.second.layer, {second, both}}});
  recipes.insert(recipes.end(), {{plain, {}, {line.food.station}},
                                 {first, {}, {line.food.station, line.first.station}},
                                 {second, {}, {line.food.station, line.second.station}},
                                 {both, {}, {line.food.station, line.first.station, line.second.station}}});
}

// The place must already be in the table, as Find's result is used without a check. Don't keep the
// reference across AddLine, which may move the stations.
StationRule& Kitchen::Rule(TypeMovePos place) { return stations.at(size_t(Find(place) - stations.data())); }

// The first table for a restaurant stays; a second one is not stored and gives false.
bool Kitchen::Add(int restaurant, const Kitchen& kitchen) {
  return Kitchens().emplace(restaurant, kitchen).second;
}

const Kitchen& Kitchen::Of(int restaurant) {
  // An unknown restaurant gets this empty table, so callers need no check for null.
  static const Kitchen none{};
  const auto found = Kitchens().find(restaurant);
  return found == Kitchens().end() ? none : found->second;
}
const Kitchen& Kitchen::Current() { return Of(GameSetting::IDRestaurant); }

const StationRule* Kitchen::Find(TypeMovePos place) const {
  for (const StationRule& rule : stations)
    if (std::ranges::count(rule.places, place)) return &rule;
  return nullptr;
}

const ClockRule* Kitchen::Find(TypeClock clock) const {
  for (const ClockRule& rule : clocks)
    if (std::ranges::count(rule.clocks, clock)) return &rule;
  return nullptr;
}

ItemClickBase* Kitchen::Station(int index) {
  return GameManage::Instance ? At(GameManage::Instance->LstItemClick, index) : nullptr;
}

StorageBase* Kitchen::Plate(int index) {
  return GameManage::Instance ? At(GameManage::Instance->lstStorage, index) : nullptr;
}

// ClickRecycle makes the sound itself, so it is played here only when there is no bin with a
// moving piece.
void Kitchen::ThrowAway() {
  if (ItemClickBase* bin = Station(Current().bin); bin && !bin->itemSpines.empty())
    bin->itemSpines[0]->ClickRecycle();
  else AudioManage::Play(&AudioManage::PlaySoundTrash);
}
