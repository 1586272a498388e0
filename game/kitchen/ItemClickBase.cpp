/*
 * Turns a tap on a station into cooking or serving, as the kitchen's table says. RestaurantAction
 * finds the rule for TypePos, gives the click's feedback and then branches on the role. Pans and
 * toppings look for a plate with FindPlate and change it with ChangePlate, while machines, cups
 * and counters go through ServeReady to GameManage or, for some cups, to a plate. A plate is
 * sought before the food leaves its pan or cup, so nothing is lost when none fits.
 */
#include "game/kitchen/ItemClickBase.h"

#include <algorithm>

#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/EventDispatcher.h"
#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/ItemSpine.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/GameManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(ItemClickBase, Component);
COMPONENT(TriggerItemClick, Component);

bool DoubleTap::Tap() {
  const double now = Clock::Now(), passed = now - timeClick;
  // With a delay of 0.5, taps at 10.0 and 10.4 make a pair, as 0.4 < 0.501. The pair clears
  // onClick, so a third tap starts anew; a late tap leaves it set and only moves the time.
  const bool second = onClick && passed < delay + 0.001;  // the end of the time counts
  onClick = !second;
  timeClick = now;
  return second;
}

// The first tap of a pair does nothing here. At the second, the flag and the stored key are dealt
// with before the callback runs.
void ItemClickBase::CheckRemoveFood(std::function<void()> callBack) {
  if (!taps_.Tap()) return;
  GameSetting::isItemRecebin = true;
  Preferences::Delete("BurnCondition");
  if (callBack) callBack();
}

void ItemClickBase::RestaurantAction() {
  if (_clickEffect) _clickEffect->OnClick();
  const StationRule* rule = Kitchen::Current().Find(TypePos);
  if (!rule) return;
  if (rule->sound && AudioManage::instance) (AudioManage::instance.Get()->*rule->sound)();
  // An empty text means that the rule has no move; only the first piece plays it.
  if (*rule->moves.text && !itemSpines.empty()) itemSpines[0]->itemEffect->Play(rule->moves.Get());
  switch (rule->role) {
    case Role::Pan:
      // GetFood waits until a plate is found, so cooked food stays in the pan when none fits. A
      // tap on food that is neither done nor burnt does nothing.
      if (_clock->isComplete && !_clock->Burn) {
        if (StorageBase* plate = FindPlate(*rule)) {
          _clock->GetFood();
          ChangePlate(*rule, *plate);
        }
      } else if (_clock->Burn) {
        CheckRemoveFood([this] { _clock->ThrowAway(); });
      }
      break;
    case Role::Source:
      // Only pans in service are looked at, and the return keeps it to one pan for each tap. A
      // free pan is one whose clock says isNull.
      for (int pan = rule->units.first; pan < rule->units.End(); ++pan)
        if (ItemClickBase* station = Kitchen::Station(pan); station && !station->_clock->isNull)
          return station->_clock->object().SetActive(true);
      break;
    case Role::Topping:
      if (StorageBase* plate = FindPlate(*rule)) ChangePlate(*rule, *plate);
      break;
    case Role::Machines:
    case Role::Cups:
    case Role::Counter:
      ServeReady();
      break;
    case Role::Switch:
      if (ClockBase* machine = Machine(*rule)) machine->object().SetActive(true);
      break;
  }
}

// Looks the rule up again because it can also be called without a tap. Other roles pass through
// without effect.
void ItemClickBase::ServeReady() {
  const StationRule* rule = Kitchen::Current().Find(TypePos);
  if (!rule) return;
  if (rule->role == Role::Machines) ServeDrink(*rule);
  if (rule->role == Role::Cups) TakeCup(*rule);
  if (rule->role == Role::Counter) ServePlate(*rule);
}

ClockBase* ItemClickBase::Machine(const StationRule& rule) const {
  const ItemClickBase* station = rule.machine < 0 ? this : Kitchen::Station(rule.machine);
  return station ? station->_clock.Get() : nullptr;
}

namespace {
// An empty plate counts as NoDish whatever its IDFood says. So a change from NoDish is what lets a
// station fill an empty plate, and a topping without one passes over it.
const DishChange* FindChange(const StationRule& rule, const StorageBase& plate) {
  const int holds = plate.isFull ? plate.IDFood : NoDish;
  for (const DishChange& change : rule.changes)
    if (change.from == holds) return &change;
  return nullptr;
}
}  // namespace

StorageBase* ItemClickBase::FindPlate(const StationRule& rule) {
  StorageBase* found = nullptr;
  bool room = false;
  // Ends at the first plate that fits; until then it notes whether any plate was empty.
  for (int i = rule.plates.first; i < rule.plates.End() && !found; ++i) {
    StorageBase* plate = Kitchen::Plate(i);
    if (plate && FindChange(rule, *plate)) found = plate;
    room |= plate && !plate->isFull;
  }
  // If a topping needs a plain dish and a plate is still empty, the hand points at the station in
  // `needs`. When all plates are full of other dishes, there is no hint.
  if (!found && room && rule.needs >= 0)
    EventDispatcher::instance.Dispatch(EventName::SetHandError, HandError{rule.needs});
  OnPlateSought(rule, found);
  return found;
}

// The plate must come from FindPlate with the same rule, because the change found is used without
// a check for null.
void ItemClickBase::ChangePlate(const StationRule& rule, StorageBase& plate) {
  plate.Put(FindChange(rule, plate)->to);
  // The hand goes away only if some rule names this station in `needs`. An index of -1 gives null,
  // which never equals this station.
  const auto waits = [this](const StationRule& other) { return Kitchen::Station(other.needs) == this; };
  if (std::ranges::any_of(Kitchen::Current().stations, waits))
    EventDispatcher::instance.Dispatch(EventName::DestroyHandError, 0);
}

void ItemClickBase::ServeDrink(const StationRule& rule) {
  for (int i = 0; i < rule.units.Count() && i < int(Lstclock.size()); ++i) {
    const Ref<ClockBase> machine = Lstclock[i];
    if (!machine->isComplete) continue;
    // The flight starts at the first of the three that is set. ObjProduct is not checked, so a
    // machine without the other two must have it.
    const Vec2 cup = machine->item         ? machine->item->WorldPos()
                     : machine->ImgProduct ? machine->ImgProduct->object().WorldPos()
                                           : machine->ObjProduct->object().WorldPos();
    // Holds its own Ref to the machine, so it doesn't rely on the locals of this call. isComplete
    // is cleared before the machine is switched on again.
    const auto refill = [machine] {
      AudioManage::Play(&AudioManage::PlayGetDrink);
      machine->isComplete = false;
      machine->object().SetActive(true);
    };
    return GameManage::Instance->ServeCustomer(rule.dish, cup, refill, nullptr, true, true, true);
  }
}

void ItemClickBase::TakeCup(const StationRule& rule) {
  const Ref<ClockBase> machine = Machine(rule);
  if (!machine) return;
  for (int cup = 0; cup < rule.units.Count() && cup < int(machine->LstCoffee.size()); ++cup) {
    if (!machine->LstCoffee[cup]) continue;
    // Without changes the cup goes straight to a customer, and emptying it is left to the
    // callback. With changes it goes onto a plate and is emptied here.
    if (rule.changes.empty()) {
      const auto empty = [machine, cup] {
        AudioManage::Play(&AudioManage::PlayGetDrink);
        machine->EmptyCup(cup);
      };
      const Vec2 from = machine->FriedFood.at(cup)->WorldPos();
      return GameManage::Instance->ServeCustomer(rule.dish, from, empty, nullptr, true, true, true);
    }
    AudioManage::Play(&AudioManage::PlayGetPlate);
    if (StorageBase* plate = FindPlate(rule)) {
      ChangePlate(rule, *plate);
      machine->EmptyCup(cup);
    }
    // Stops at the first full cup even if no plate took it, so one tap never tries two cups.
    return;
  }
}

void ItemClickBase::ServePlate(const StationRule& rule) {
  const auto sound = [] { AudioManage::Play(&AudioManage::PlayGetDrink); };
  for (int i = rule.plates.first; i < rule.plates.End(); ++i)
    if (StorageBase* plate = Kitchen::Plate(i); plate && plate->isFull && plate->IDFood == rule.dish)
      return GameManage::Instance->ServeCustomer(rule.dish, {}, sound, plate, true, true, true);
}

void ItemClickBase::OnClickSpineBBQ() {
  for (const Ref<ItemSpine>& piece : itemSpines) piece->PlayItemClickEffect();
}

void ItemClickBase::OnPlayEffect() {
  // The steps begin at 0, 0.1, 0.2 and 0.3, stretching one axis while the other shrinks or rests;
  // the last brings both back to 1.
  for (const Motion& motion : std::vector<Motion>{{Motion::ScaleX, 1.1f, 0, 0.1f},
                                                  {Motion::ScaleY, 0.95f, 0, 0.1f},
                                                  {Motion::ScaleX, 1, 0.1f, 0.1f},
                                                  {Motion::ScaleY, 1.2f, 0.1f, 0.1f},
                                                  {Motion::ScaleX, 1.1f, 0.2f, 0.1f},
                                                  {Motion::ScaleY, 0.95f, 0.2f, 0.1f},
                                                  {Motion::Scale, 1, 0.3f, 0.1f}})
    motion.Play(object());
}

void TriggerItemClick::OnPressed(const Tap& tap) { itemClick->RestaurantAction(); }
