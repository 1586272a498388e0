/*
 * Translates the running level into a Worktop, and a chosen Move back into something to tap. The
 * constructor goes through the stations once and adds cookers, rows of plates and steps by the
 * role each station has in the kitchen's table. Look then only refreshes their states. TargetOf
 * can go the other way because cookers_, bowls_ and firstPlates_ run parallel to top_.cookers,
 * top_.steps and top_.rows: the same index means the same thing in both.
 */
#include "game/kitchen/KitchenView.h"

#include <algorithm>

#include "game/kitchen/Restaurant8.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/HeartTimeLest.h"
#include "game/level/StatusObject.h"

namespace {
using State = Worktop::State;
using Kind = Worktop::Kind;
// Dish numbers pass into the Worktop unconverted, so both sides need the same number for an empty
// plate.
static_assert(NoDish == Worktop::Nothing);

// Against its name, `isNull` is true while the pan is in use. Burn is asked before isComplete, so
// burnt food is never reported as ready.
State StateOf(const ClockBase& pan) {
  if (!pan.isNull) return State::Empty;
  if (pan.Burn) return State::Burnt;
  return !pan.isComplete ? State::Cooking : pan.OpenEffectBurn ? State::Late : State::Ready;
}
}  // namespace

KitchenView::KitchenView() {
  for (const Ref<ItemClickBase>& station : GameManage::Instance->LstItemClick)
    if (const StationRule* rule = Kitchen::Current().Find(station->TypePos)) Add(*station, *rule);
  if (const std::optional<Baking>& baking = Kitchen::Current().baking) {
    const int boards = RowOf(baking->boards);
    top_.rows[boards].ovens = AddPans(Kind::Ovens, nullptr, baking->ovens);
  }
}

void KitchenView::Add(ItemClickBase& station, const StationRule& rule) {
  switch (rule.role) {
    // A source only fills the pans. Where their food goes, and as which dish, stands in the rule
    // of the first pan, which speaks for all of them.
    case Role::Source: {
      const StationRule& pan = *Kitchen::Current().Find(Kitchen::Station(rule.units.first)->TypePos);
      return AddStep(pan, nullptr, AddPans(Kind::Pans, &station, rule.units));
    }
    case Role::Topping:
      return AddStep(rule, &station, -1);
    case Role::Machines: {
      const int count = rule.units.Count();
      const auto first = station.Lstclock.begin();
      AddCooker(Kind::Drinks, {.stations = {size_t(count), station}, .clocks = {first, first + count}});
      return top_.cookers.back().places.assign(count, {.dish = rule.dish});
    }
    case Role::Cups: {
      const int machine = MachineOf(station, rule);
      cookers_[machine].stations.assign(rule.units.Count(), station);
      // Cups without changes hold a finished dish. With changes their places hold none, and a step
      // brings the content to the plates.
      top_.cookers[machine].places.assign(rule.units.Count(),
                                          {.dish = rule.changes.empty() ? rule.dish : NoDish});
      if (!rule.changes.empty()) AddStep(rule, nullptr, machine);
      return;
    }
    case Role::Switch: {
      const int machine = MachineOf(station, rule);
      cookers_[machine].starter = station;
      const CookBatch& batch = *Kitchen::Current().Find(cookers_[machine].machine->_typeClock)->batch;
      // The clock's rule must have a batch by here. If its `plates` is below 0 the machine only
      // has cups; otherwise a step turns an empty plate into the batch's dish.
      top_.cookers[machine].kind = batch.plates < 0 ? Kind::Cups : Kind::Filler;
      if (batch.plates < 0) return;
      const Units plates{batch.plates, batch.cups.item, batch.cups.counts};
      return AddStep({.plates = plates, .changes = {{NoDish, batch.dish}}}, nullptr, machine);
    }
    default:  // a pan comes with its source, and the plates of a counter can be tapped themselves
      return;
  }
}

int KitchenView::AddPans(Kind kind, ItemClickBase* source, const Units& pans) {
  Cooker cooker{.starter = source};
  for (int pan = pans.first; pan < pans.End(); ++pan) {
    cooker.stations.push_back(Kitchen::Station(pan));
    cooker.clocks.push_back(cooker.stations.back()->_clock);
  }
  return AddCooker(kind, cooker);
}

// One that has no switch refills itself.
int KitchenView::MachineOf(const ItemClickBase& station, const StationRule& rule) {
  const Ref<ClockBase> machine = (rule.machine < 0 ? &station : Kitchen::Station(rule.machine))->_clock;
  // Cups and switch are matched by their clock, so whichever station comes first makes the cooker
  // and the other completes it.
  for (int known = 0; known < int(cookers_.size()); ++known)
    if (cookers_[known].machine == machine) return known;
  return AddCooker(Kind::Drinks, {.machine = machine});
}

int KitchenView::AddCooker(Kind kind, Cooker cooker) {
  // Must come before the move below, which empties `cooker`. Both lists grow together, so the
  // returned index fits either.
  top_.cookers.push_back({kind, std::vector<Worktop::Place>(cooker.stations.size())});
  cookers_.push_back(std::move(cooker));
  return int(cookers_.size()) - 1;
}

int KitchenView::RowOf(const Units& plates) {
  // A row is known by the number of its first plate, so all toppings for the same plates share it.
  // Only the first caller sets its length.
  const int row = int(std::ranges::find(firstPlates_, plates.first) - firstPlates_.begin());
  if (row == int(firstPlates_.size())) {
    firstPlates_.push_back(plates.first);
    top_.rows.push_back({std::vector<int>(plates.Count())});
  }
  return row;
}

void KitchenView::AddStep(const StationRule& rule, ItemClickBase* bowl, int cooker) {
  Worktop::Step step{RowOf(rule.plates), {}, cooker};
  for (const auto& [from, to] : rule.changes) step.changes.emplace_back(from, to);
  top_.steps.push_back(std::move(step));
  bowls_.push_back(bowl);
}

const Worktop& KitchenView::Look() {
  for (size_t index = 0; index < cookers_.size(); ++index) {
    const auto& [starter, stations, clocks, machine] = cookers_[index];
    Worktop::Cooker& seen = top_.cookers[index];
    // A machine whose object is active is already at work and cannot be started once more.
    seen.startable = starter && starter->object().IsShown() && !(machine && machine->object().IsActive());
    for (size_t at = 0; at < seen.places.size(); ++at) {
      State& state = seen.places[at].state;
      // LstCoffee may be shorter than the list of places; a place beyond its end counts as empty.
      if (machine)
        state = at < machine->LstCoffee.size() && machine->LstCoffee[at] ? State::Ready : State::Empty;
      else if (seen.kind == Kind::Drinks) state = clocks[at]->isComplete ? State::Ready : State::Cooking;
      else state = StateOf(*clocks[at]);
      // Ovens have no fixed dish as drinks do, so it is read anew at each look.
      if (seen.kind == Kind::Ovens)
        seen.places[at].dish = clocks[at]->object().Need<ClockRes8>().ConfigFood->id;
    }
  }
  for (size_t row = 0; row < firstPlates_.size(); ++row)
    for (int index = firstPlates_[row]; int& holds : top_.rows[row].plates) {
      const StorageBase& plate = *Kitchen::Plate(index++);
      holds = plate.isFull ? plate.IDFood : NoDish;
    }
  for (size_t step = 0; step < bowls_.size(); ++step)
    top_.steps[step].shown = !bowls_[step] || bowls_[step]->object().IsShown();
  return top_;
}

Component& KitchenView::TargetOf(const Move& move) const {
  // What `of` counts depends on the move: steps for Add, cookers for Start, ServePlace and
  // ThrowPlace, rows of plates for the rest. `at` is the place or plate within it.
  switch (move.what) {
    case Move::Start:
      return *cookers_[move.of].starter;
    case Move::Add:
      return bowls_[move.of] ? *bowls_[move.of] : *cookers_[top_.steps[move.of].cooker].stations[move.at];
    case Move::ServePlace:
    case Move::ThrowPlace:
      return *cookers_[move.of].stations[move.at];
    default:
      return *Kitchen::Plate(firstPlates_[move.of] + move.at);
  }
}

Object& KitchenView::AreaOf(const Component& target) {
  const Object& restaurant = GameManage::Instance->object();
  // Areas are matched by the address of their target. A target that no area names takes its taps
  // on its own object.
  for (const TriggerItemClick* area : restaurant.AllBelow<TriggerItemClick>(false))
    if (area->itemClick.Get() == &target) return area->object();
  for (const TriggerStorage* area : restaurant.AllBelow<TriggerStorage>(false))
    if (area->stg.Get() == &target) return area->object();
  return target.object();
}

std::vector<int> KitchenView::Wanted() {
  std::vector<const CustomerObject*> customers;
  for (const Ref<BarClick>& seat : GameManage::Instance->lstBar)
    if (const CustomerObject* customer = seat->ObjCustomerCurrent.Get(); customer && customer->isOrder)
      customers.push_back(customer);
  // Customers are sorted, not dishes: if the one with the smallest timeTemp wants 2 and 5, both
  // come before the 3 of the next. A dish ordered twice stays in the list twice.
  std::ranges::sort(customers, {},
                    [](const CustomerObject* one) { return one->StatusObj->TimeLest->timeTemp; });
  std::vector<int> wanted;
  for (const CustomerObject* customer : customers)
    wanted.insert(wanted.end(), customer->ProductID.begin(), customer->ProductID.end());
  return wanted;
}
