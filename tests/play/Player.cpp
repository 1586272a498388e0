#include "tests/play/Player.h"

#include <algorithm>
#include <map>

#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/level/HeartTimeLest.h"
#include "game/level/StatusObject.h"

namespace {
const std::vector<Ref<ItemClickBase>>& Stations() { return GameManage::Instance->LstItemClick; }
const StationRule* RuleOf(const ItemClickBase& station) { return Kitchen::Current().Find(station.TypePos); }

// The area that hands taps to a station or plate; null while it is not on the screen.
template <class Trigger, class Target>
const Object* AreaOf(const Target& target, Ref<Target> Trigger::* field) {
  const Object* area = nullptr;
  Stage::Root().Each(typeInfo<Trigger>, false, [&](Component& trigger) {
    if (static_cast<Trigger&>(trigger).*field == &target) area = &trigger.object();
  });
  return area;
}
const Object* AreaOf(const ItemClickBase& station) { return AreaOf(station, &TriggerItemClick::itemClick); }
const Object* AreaOf(const StorageBase& plate) { return AreaOf(plate, &TriggerStorage::stg); }

// How many taps on toppings make one dish of another; nothing when it can't be done. `first` is the first of
// them.
std::optional<int> Toppings(int from, int to, const ItemClickBase** first = nullptr) {
  struct Way {
    int taps;
    const ItemClickBase* first;
  };
  std::map<int, Way> ways{{from, {0, nullptr}}};
  for (std::vector<int> open{from}; !open.empty() && !ways.contains(to); open.erase(open.begin()))
    for (const Ref<ItemClickBase>& station : Stations()) {
      const StationRule* rule = RuleOf(*station);
      if (!rule || rule->role != Role::Topping || !station->object().IsShown()) continue;
      for (const DishChange& change : rule->changes) {
        const Way& way = ways[open.front()];
        if (change.from != open.front() || ways.contains(change.to)) continue;
        ways[change.to] = {way.taps + 1, way.first ? way.first : station.Get()};
        open.push_back(change.to);
      }
    }
  const auto way = ways.find(to);
  if (way == ways.end()) return {};
  if (first) *first = way->second.first;
  return way->second.taps;
}

}  // namespace

void Player::Look() {
  plates_.clear();
  for (const Ref<StorageBase>& plate : GameManage::Instance->lstStorage)
    if (plate->object().IsShown()) plates_.push_back({plate, plate->isFull ? plate->IDFood : 0});

  std::vector<const CustomerObject*> customers;
  for (const Ref<BarClick>& seat : GameManage::Instance->lstBar)
    if (const CustomerObject* customer = seat->ObjCustomerCurrent.Get(); customer && customer->isOrder)
      customers.push_back(customer);
  std::ranges::stable_sort(customers, {},
                           [](const CustomerObject* one) { return one->StatusObj->TimeLest->timeTemp; });
  wanted_.clear();
  missing_.clear();
  thirsty_ = 0;
  for (const CustomerObject* customer : customers)
    for (int dish : customer->ProductID) {
      const bool drink = std::ranges::any_of(Kitchen::Current().stations, [&](const StationRule& rule) {
        return rule.role == Role::Machines && rule.dish == dish;
      });
      if (drink) thirsty_ = dish;
      else wanted_.push_back(dish);
    }

  // Finished dishes first, then those that need the fewest toppings.
  auto mean = [&](int dish, bool finished) {
    Plate* best = nullptr;
    int fewest = 100;
    for (Plate& plate : plates_) {
      if (plate.holds == 0 || plate.meant != 0 || (finished && plate.holds != dish)) continue;
      const std::optional<int> taps = Toppings(plate.holds, dish);
      if (taps && *taps < fewest) best = &plate, fewest = *taps;
    }
    if (best) best->meant = dish;
    return best != nullptr;
  };
  std::vector<int> open;
  for (int dish : wanted_)
    if (!mean(dish, true)) open.push_back(dish);
  for (int dish : open)
    if (!mean(dish, false)) missing_.push_back(dish);
}

const Object* Player::Choose() const {
  if (const Object* late = TakeFood(0.75f)) return late;
  if (const Object* ready = Serve()) return ready;
  if (const Object* dough = Bake()) return dough;
  if (const Object* topping = AddTopping()) return topping;
  if (const Object* food = TakeFood(0)) return food;
  return ThrowAway();
}

const Object* Player::Serve() const {
  for (int dish : wanted_)
    for (const Plate& plate : plates_)
      if (plate.holds == dish) return AreaOf(*plate.plate);
  if (thirsty_ == 0) return nullptr;
  for (const Ref<ItemClickBase>& station : Stations())
    for (const Ref<ClockBase>& machine : station->Lstclock)
      if (machine->isComplete) return AreaOf(*station);
  return nullptr;
}

// A topping lands on the first plate that takes it. One that looks the same will do.
const Object* Player::AddTopping() const {
  for (const Plate& plate : plates_) {
    const ItemClickBase* station = nullptr;
    if (plate.meant == 0 || plate.meant == plate.holds || !Toppings(plate.holds, plate.meant, &station))
      continue;
    const auto lands = std::ranges::find_if(plates_, [&](const Plate& other) {
      return std::ranges::count(RuleOf(*station)->changes, other.holds, &DishChange::from) > 0;
    });
    if (lands->holds == plate.holds) return AreaOf(*station);
  }
  return nullptr;
}

const Object* Player::TakeFood(float late) const {
  if (std::ranges::count(plates_, 0, &Plate::holds) == 0) return nullptr;
  for (const Ref<ItemClickBase>& station : Stations())
    if (const ClockBase* clock = station->_clock.Get();
        clock && clock->isComplete && !clock->Burn &&
        clock->time >= clock->TimeCook + late * clock->TimeBurnt)
      return AreaOf(*station);
  return nullptr;
}

// Keeps one portion more on the way than is asked for.
const Object* Player::Bake() const {
  int free = 0, coming = int(std::ranges::count_if(
                    plates_, [](const Plate& plate) { return plate.holds != 0 && plate.meant == 0; }));
  const ItemClickBase* dough = nullptr;
  for (const Ref<ItemClickBase>& station : Stations()) {
    const StationRule* rule = RuleOf(*station);
    if (!rule || !station->object().IsShown()) continue;
    if (rule->role == Role::Source) dough = station.Get();
    if (rule->role != Role::Pan) continue;
    if (!station->_clock->isNull) ++free;
    else if (!station->_clock->Burn) ++coming;
  }
  return dough && free > 0 && coming <= int(missing_.size()) ? AreaOf(*dough) : nullptr;
}

// Burnt food, and a plate that nobody wants while all are full. It takes two taps.
const Object* Player::ThrowAway() const {
  if (GameSetting::Condition_Level == 1) return nullptr;
  for (const Ref<ItemClickBase>& station : Stations())
    if (station->_clock && station->_clock->Burn) return AreaOf(*station);
  if (missing_.empty() || std::ranges::count(plates_, 0, &Plate::holds) > 0) return nullptr;
  const auto useless = std::ranges::find(plates_, 0, &Plate::meant);
  return useless == plates_.end() ? nullptr : AreaOf(*useless->plate);
}

bool Player::Play(float seconds, const std::function<bool()>& enough) {
  const double end = Clock::Now() + seconds;
  double next = 0;
  Ref<const Object> target;
  while (!GameManage::Instance->_endGame) {
    if (Clock::Now() > end) return false;
    if (target && Clock::Now() >= next) {
      const Vec2 point = Screen::Bounds(*target).Center();
      Scenario::TapAt(point.x, point.y);
      target = nullptr;
    } else {
      Scenario::Frame();
    }
    if (enough && enough()) return true;
    if (target) continue;
    Look();
    target = Choose();
    next = Clock::Now() + kTap;
  }
  return true;
}

// play: until the level has its result. Also: play 20, for so many seconds; play until Popup.
static const bool added = Scenario::Add("play", [](const std::string& rest) {
  constexpr float longest = 300;
  if (double seconds; ReadNumber(rest, seconds)) return void(Player().Play(float(seconds)));
  std::string seen;
  std::function<bool()> enough;
  if (rest.starts_with("until ")) enough = [&] { return Lookup::Holds(rest.substr(6), seen); };
  if (!Player().Play(longest, enough)) throw std::runtime_error(Cat("played for ", longest, " s; ", seen));
  if (!rest.empty() && !enough()) throw std::runtime_error(Cat("the level is over; ", seen));
});
