/*
 * Keeps the state of the kitchen while a level is played. The constructor turns stations into
 * cookers or rows of plates, and dishes into steps that say how a part changes what a plate holds.
 * PassUntil moves the clock and lets food cook, warn and burn; Do carries out a move at the time
 * set by it, so it has to be called first. Cookers and timers share their indexes, while indexOf_
 * leads from a station to its cooker or its row.
 */
#include "tools/levels/Stoves.h"

#include <algorithm>
#include <bit>

namespace {
using State = Worktop::State;
using Kind = Worktop::Kind;

constexpr double WARNING = 0.75;     // share of the burn time after which a pan warns
constexpr int FIRST_HALF_DISH = 23;  // behind the numbers of all dishes
}  // namespace

Stoves::Stoves(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks, int level,
               const Help& help) {
  for (int i = 0; i < int(restaurant.stations.size()); i++) {
    auto dish = std::ranges::find(restaurant.dishes, i, &Dish::station);
    AddStation(restaurant.stations[i], dish == restaurant.dishes.end() ? Worktop::Nothing : dish->id,
               upgrades, ranks);
  }
  // Before the first drinks are started below, since Cook works out their time from these values.
  for (Timer& timer : timers_) {
    if (help.booster == Help::FastCooking) timer.cook = help.value;
    if (help.booster == Help::NoBurning) timer.burn = 0;
  }
  std::vector<bool> used(top_.cookers.size());
  for (const Dish& dish : restaurant.dishes) {
    // Cookers that only later dishes need stay unused, so they cannot be started yet.
    if (dish.level > level) continue;
    if (restaurant.stations[dish.station].gear == Gear::Plates) AddSteps(restaurant, dish);
    else used[indexOf_[dish.station]] = true;
  }
  for (const Worktop::Step& step : top_.steps) {
    if (step.cooker < 0) continue;
    used[step.cooker] = true;
    Worktop::Cooker& cooker = top_.cookers[step.cooker];
    // Cups whose content goes onto an empty plate need no places of their own: when the run ends,
    // EndRun puts it straight onto the plates.
    if (cooker.kind == Kind::Cups && step.Of(Worktop::Nothing)) cooker = {Kind::Filler};
  }
  for (int i = 0; i < int(top_.cookers.size()); i++) {
    Worktop::Cooker& cooker = top_.cookers[i];
    cooker.startable = used[i] && cooker.kind != Kind::Drinks;
    if (cooker.kind != Kind::Drinks) continue;
    // Drinks are on their way from the start. Each call takes the next empty place, so one call
    // for each place fills them all.
    for (Worktop::Place place : cooker.places) Cook(i, place.dish);
  }
}

void Stoves::AddStation(const Station& station, int dish, const Upgrades& upgrades, const Ranks& ranks) {
  const Json& row = upgrades.Row(station.item, RankOf(ranks, station.item));
  size_t count = size_t(row["Slot"].Int());
  if (station.gear == Gear::Plates) {
    indexOf_.push_back(int(top_.rows.size()));
    // The ovens must have been added before the plates that use them; Restaurant::Read sees to
    // that by looking up their name among earlier stations.
    int ovens = station.ovens < 0 ? -1 : indexOf_[station.ovens];
    return top_.rows.push_back({std::vector<int>(count, Worktop::Nothing), ovens});
  }
  Kind kind = station.gear == Gear::Pans    ? Kind::Pans
              : station.gear == Gear::Ovens ? Kind::Ovens
              : station.gear == Gear::Batch ? Kind::Cups
                                            : Kind::Drinks;
  indexOf_.push_back(int(top_.cookers.size()));
  top_.cookers.push_back({kind, std::vector<Worktop::Place>(count, {State::Empty, dish})});
  timers_.push_back({row["Index"].Number(), row["TimeBurn"].Number(), station.gear == Gear::Dispenser,
                     std::vector<double>(count, NEVER)});
}

// What all dishes of the plates have goes on in its order, the rest in any.
void Stoves::AddSteps(const Restaurant& restaurant, const Dish& dish) {
  // The parts common to all dishes of this row, also those of later levels: dishes with bits 3 and
  // 7 give 3.
  unsigned base = ~0u;
  for (const Dish& other : restaurant.dishes) {
    if (other.station == dish.station) base &= other.PartBits();
  }
  auto number = [&](unsigned parts) {
    if (parts == 0) return Worktop::Nothing;
    // Common parts go on in a fixed order, so their count is enough to tell such plates apart: one
    // part gives 0, two give -1. These numbers stay below those of dishes.
    if ((parts & base) != base) return 1 - std::popcount(parts);
    for (const Dish& other : restaurant.dishes) {
      if (other.PartBits() == parts) return other.id;
    }
    // The same parts keep the number they got first; new ones get 23, 24 and so on.
    return halfDishes_.emplace(parts, FIRST_HALF_DISH + int(halfDishes_.size())).first->second;
  };
  auto add = [&](unsigned parts, int part) {
    // A part has one step, however many dishes use it. Later dishes only add the changes that it
    // does not know yet.
    auto [known, fresh] = stepOf_.emplace(part, int(top_.steps.size()));
    int from = restaurant.parts[part].from;
    if (fresh) top_.steps.push_back({indexOf_[dish.station], {}, from < 0 ? -1 : indexOf_[from]});
    // Taken after the push_back, which may move the steps in memory.
    Worktop::Step& step = top_.steps[known->second];
    if (!step.Of(number(parts))) step.changes.push_back({number(parts), number(parts | 1u << part)});
  };
  unsigned begun = 0, toppings = dish.PartBits() & ~base;
  for (int part : dish.parts) {
    if (base & 1u << part) {
      add(begun, part);
      begun |= 1u << part;
      continue;
    }
    unsigned others = toppings & ~(1u << part);
    // For bits 6 this runs through 6, 4, 2 and 0. The test stands at the end so that the empty
    // set, a plate with only the common parts, is included.
    for (unsigned some = others;; some = (some - 1) & others) {  // each subset of them
      add(base | some, part);
      if (some == 0) break;
    }
  }
}

double Stoves::NextChange() const {
  double next = NEVER;
  // Each timer needs at least one place, as an empty list has no minimum.
  for (const Timer& timer : timers_) next = std::min({next, timer.done, std::ranges::min(timer.due)});
  return next;
}

std::vector<Move> Stoves::Finished() const {
  std::vector<Move> moves;
  for (int i = 0; i < int(top_.cookers.size()); i++)
    for (int at = 0; at < int(top_.cookers[i].places.size()); at++)
      if (const Worktop::Place& place = top_.cookers[i].places[at]; place.IsReady() && place.dish > 0)
        moves.push_back({Move::ServePlace, i, at});
  // Plates that still have to go into an oven are left out. Half-made dishes may be listed; Serve
  // turns down what nobody wants.
  for (int i = 0; i < int(top_.rows.size()); i++)
    for (int at = 0; at < int(top_.rows[i].plates.size()); at++)
      if (top_.rows[i].plates[at] > 0 && top_.rows[i].ovens < 0) moves.push_back({Move::ServePlate, i, at});
  return moves;
}

void Stoves::PassUntil(double now) {
  now_ = now;
  for (int i = 0; i < int(timers_.size()); i++) {
    Timer& timer = timers_[i];
    if (timer.done <= now) EndRun(i);
    // A place moves on by one state in a call, so the clock should stop at each NextChange. With a
    // burn time of 8, food ready at 10 warns at 16 and is burnt at 18. Adding to the due time and
    // not to now keeps a late call from stretching this.
    for (size_t at = 0; at < timer.due.size(); at++) {
      double& due = timer.due[at];
      if (due > now) continue;
      State& state = top_.cookers[i].places[at].state;
      if (state == State::Cooking) state = State::Ready, due += timer.burn > 0 ? WARNING * timer.burn : NEVER;
      else if (state == State::Ready) state = State::Late, due += (1 - WARNING) * timer.burn;
      else state = State::Burnt, due = NEVER, burnt_++;
    }
  }
}

void Stoves::EndRun(int cooker) {
  timers_[cooker].done = NEVER;
  top_.cookers[cooker].startable = true;
  // A run fills all cups together, and they have no due time, so they never burn.
  for (Worktop::Place& cup : top_.cookers[cooker].places) cup.state = State::Ready;
  if (top_.cookers[cooker].kind != Kind::Filler) return;
  const Worktop::Step& step = *std::ranges::find(top_.steps, cooker, &Worktop::Step::cooker);
  // Only plates that are empty at this moment are filled.
  std::ranges::replace(top_.rows[step.row].plates, Worktop::Nothing, *step.Of(Worktop::Nothing));
}

void Stoves::Cook(int cooker, int dish) {
  std::vector<Worktop::Place>& places = top_.cookers[cooker].places;
  Timer& timer = timers_[cooker];
  double begin = now_;
  // A machine that works in turn begins after the last drink under way: with 3 seconds each, three
  // places are ready at 3, 6 and 9.
  for (size_t at = 0; timer.inTurn && at < places.size(); at++) {
    if (places[at].state == State::Cooking) begin = std::max(begin, timer.due[at]);
  }
  // There must be an empty place, as the result is used without a check.
  auto free = std::ranges::find(places, State::Empty, &Worktop::Place::state);
  *free = {State::Cooking, dish};
  timer.due[size_t(free - places.begin())] = begin + timer.cook;
}

void Stoves::Empty(int cooker, int at) {
  Worktop::Place& place = top_.cookers[cooker].places[at];
  place.state = State::Empty;
  timers_[cooker].due[at] = NEVER;
  // The place is free by now, so the drink refills itself with the same dish, without a move.
  if (top_.cookers[cooker].kind == Kind::Drinks) Cook(cooker, place.dish);
}

void Stoves::Do(const Move& move) {
  switch (move.what) {
    case Move::Start:
      // A pan is started one place at a time, other cookers as a whole run with a single end.
      if (top_.cookers[move.of].kind == Kind::Pans) return Cook(move.of, Worktop::Nothing);
      top_.cookers[move.of].startable = false;
      timers_[move.of].done = now_ + timers_[move.of].cook;
      return;
    case Move::Add: {
      const Worktop::Step& step = top_.steps[move.of];
      // The kitchen may have changed between the choice of the move and the tap. If no plate takes
      // the part or the food is not ready, nothing happens and nothing is used up.
      if (top_.Landing(step) < 0) return;
      if (step.cooker >= 0 && !top_.cookers[step.cooker].places[move.at].IsReady()) return;
      if (step.cooker >= 0) Empty(step.cooker, move.at);
      int& holds = top_.rows[step.row].plates[top_.Landing(step)];
      holds = *step.Of(holds);
      return;
    }
    case Move::Bake:
      // The oven has to get the dish before the plate is cleared by the case below.
      Cook(top_.rows[move.of].ovens, top_.rows[move.of].plates[move.at]);
      [[fallthrough]];
    case Move::ServePlate:
    case Move::ThrowPlate:
      top_.rows[move.of].plates[move.at] = Worktop::Nothing;
      return;
    case Move::ServePlace:
    case Move::ThrowPlace:
      return Empty(move.of, move.at);
  }
}
