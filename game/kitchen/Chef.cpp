/*
 * Picks the next tap by planning anew on each call from what the worktop holds at that moment. The
 * constructor works out once, for each row, the ways from one plate holding to another, so the
 * steps must stay as they were. Next first lets Assign match the wanted dishes to finished food
 * and to plates, which fills the serves, claims, demand and shortage that the later stages read.
 * Then the stages are asked in order of urgency, and the first that has a move ends the search.
 */
#include "game/kitchen/Chef.h"

#include <algorithm>

namespace {
using State = Worktop::State;
using Kind = Worktop::Kind;
constexpr int Nothing = Worktop::Nothing;

constexpr int kHoldings = 32;  // that are told apart: nothing, and the numbers from -1 on
// Packs a pair into one number: Nothing counts as 0 and any other holding as itself plus 2. From
// Nothing to dish 5 is 0 * 32 + 7 = 7, and from 0 to 5 is 2 * 32 + 7 = 71. Holdings must lie
// between -1 and 29, or different pairs would share a number.
int Index(int from, int to) {
  const auto of = [](int holds) { return holds == Nothing ? 0 : holds + 2; };
  return of(from) * kHoldings + of(to);
}

bool IsDish(int holds) { return holds > 0; }
// Judges by the first change alone, so a step must have at least one.
bool Begins(const Worktop::Step& step) { return !IsDish(step.changes.front().first); }
unsigned Bit(int index) { return 1u << index; }

int FirstIn(const Worktop::Cooker& cooker, State state) {
  for (int place = 0; place < int(cooker.places.size()); ++place)
    if (cooker.places[place].state == state) return place;
  return -1;
}

// Burnt food is left out, so a pan that holds it counts as giving nothing.
int CountFood(const Worktop::Cooker& cooker) {
  int count = 0;
  for (const Worktop::Place& place : cooker.places) count += place.state == State::Cooking || place.IsReady();
  return count;
}
}  // namespace

std::optional<int> Worktop::Step::Of(int holds) const {
  for (const auto& [from, to] : changes)
    if (from == holds) return to;
  return {};
}

int Worktop::Landing(const Step& step) const {
  const std::vector<int>& plates = rows[step.row].plates;
  for (int plate = 0; plate < int(plates.size()); ++plate)
    if (step.Of(plates[plate])) return plate;
  return -1;
}

int Worktop::Offered(const Move& move) const {
  if (move.what == Move::ServePlate) return rows[move.of].plates[move.at];
  return move.what == Move::ServePlace ? cookers[move.of].places[move.at].dish : 0;
}

// ---- Recipes ----

Chef::Chef(const Worktop& worktop) : top_(worktop), ways_(worktop.rows.size()) {
  for (int row = 0; row < int(ways_.size()); ++row) {
    ways_[row].resize(kHoldings * kHoldings);
    Learn(row, Nothing);
  }
}

// What has to be cooked goes on first: a plate that waits for it is then still good for any other dish.
void Chef::Learn(int row, int from) {
  std::vector<std::optional<Way>>& ways = ways_[row];
  // The way from a holding to itself, with no steps, is entered before the recursion and marks the
  // holding as learnt. So recipes that meet again or run in a circle end here.
  if (ways.at(Index(from, from))) return;
  ways[Index(from, from)] = Way{};
  for (int index = 0; index < int(top_.steps.size()); ++index) {
    const Worktop::Step& step = top_.steps[index];
    const std::optional<int> next = step.row == row ? step.Of(from) : std::nullopt;
    if (!next) continue;
    Learn(row, *next);
    const unsigned cooker = step.cooker < 0 ? 0 : Bit(step.cooker);
    // The ways onward from the next holding are known by now, and each is one step longer from
    // here. A step from a bowl only fills a gap, while one from a cooker replaces what an earlier
    // step found.
    for (int to = -1; to < kHoldings - 2; ++to)
      if (const Way* rest = Find(row, *next, to); rest && (cooker || !Find(row, from, to)))
        ways[Index(from, to)] = Way{rest->steps + 1, index, rest->cookers | cooker};
  }
}

const Chef::Way* Chef::Find(int row, int from, int to) const {
  const std::optional<Way>& way = ways_[row].at(Index(from, to));
  return way ? &*way : nullptr;
}

const Worktop::Step* Chef::StepFrom(int cooker) const {
  for (const Worktop::Step& step : top_.steps)
    if (step.cooker == cooker) return &step;
  return nullptr;
}

// ---- What is meant for whom ----

void Chef::Assign(const std::vector<int>& wanted) {
  serves_.clear();
  claims_.clear();
  taken_.assign(top_.cookers.size(), 0);
  demand_.assign(top_.cookers.size(), 0);
  short_ = 0;
  // All finished food is handed out before any plate is claimed for making. Otherwise the first
  // dish could claim, as its beginning, a plate that is already the finished dish of the second.
  std::vector<int> open;
  for (int dish : wanted)
    if (!ClaimFinished(dish)) open.push_back(dish);
  for (int dish : open) ClaimPlate(dish);
}

// True when the dish needs no plate to be made on.
bool Chef::ClaimFinished(int dish) {
  int maker = -1;
  // Each state is tried in the whole kitchen before the next one, so food that burns soon is given
  // out before fresh food, and food still cooking before another portion is asked for.
  for (State state : {State::Late, State::Ready, State::Cooking, State::Empty})
    for (int cooker = 0; cooker < int(top_.cookers.size()); ++cooker)
      for (int at = 0; at < int(top_.cookers[cooker].places.size()); ++at) {
        const Worktop::Place& place = top_.cookers[cooker].places[at];
        if (place.dish != dish || place.state != state) continue;
        // Even a place that is empty or taken shows that this cooker makes the dish. Ovens don't
        // count, as they need a plate with the dish first.
        if (top_.cookers[cooker].kind != Kind::Ovens) maker = cooker;
        if (state == State::Empty || taken_[cooker] & Bit(at)) continue;
        taken_[cooker] |= Bit(at);
        // Demand includes the portions that are already there, because Start compares it with all
        // the food in the cooker. With two drinks wanted and one glass ready it ends at 2, against
        // a count of 1.
        ++demand_[cooker];
        if (place.IsReady()) serves_.push_back({Move::ServePlace, cooker, at});
        return true;
      }
  if (maker >= 0) return ++demand_[maker], true;

  for (int row = 0; row < int(top_.rows.size()); ++row)
    for (int plate = 0; plate < int(top_.rows[row].plates.size()); ++plate) {
      if (top_.rows[row].plates[plate] != dish || IsClaimed(row, plate)) continue;
      claims_.push_back({row, plate, dish});
      // Where the row has ovens there is only the claim, and Advance bakes the plate.
      if (top_.rows[row].ovens < 0) serves_.push_back({Move::ServePlate, row, plate});
      return true;
    }
  return false;
}

// The one that lacks least.
void Chef::ClaimPlate(int dish) {
  for (int row = 0; row < int(top_.rows.size()); ++row) {
    // Begins with the way from an empty plate: it tells whether the row can make the dish at all,
    // and which cookers are needed when no plate is free.
    const Way* way = Find(row, Nothing, dish);
    if (!way) continue;
    const std::vector<int>& plates = top_.rows[row].plates;
    int best = -1;
    for (int plate = 0; plate < int(plates.size()); ++plate) {
      const Way* rest = IsClaimed(row, plate) ? nullptr : Find(row, plates[plate], dish);
      // The first plate with a way is taken whatever its length. After that only a shorter way
      // wins, so of equal plates the first stays.
      if (rest && (best < 0 || rest->steps < way->steps)) best = plate, way = rest;
    }
    if (best >= 0) claims_.push_back({row, best, dish});
    else short_ |= Bit(row);
    for (int cooker = 0; cooker < int(top_.cookers.size()); ++cooker) {
      // A bit in the way was set by a step of that cooker, so StepFrom finds one here and is not
      // null.
      if (!(way->cookers & Bit(cooker))) continue;
      // A side dish would burn while it waits for the main one.
      const bool side = top_.cookers[cooker].kind == Kind::Pans && !Begins(*StepFrom(cooker));
      if (!side || (best >= 0 && IsDish(plates[best]))) ++demand_[cooker];
    }
    return;
  }
}

bool Chef::IsClaimed(int row, int plate) const {
  for (const Claim& claim : claims_)
    if (claim.row == row && claim.plate == plate) return true;
  return false;
}

bool Chef::HasStock(int row) const {
  const std::vector<int>& plates = top_.rows[row].plates;
  for (int plate = 0; plate < int(plates.size()); ++plate)
    if (IsDish(plates[plate]) && !IsClaimed(row, plate)) return true;
  return false;
}

// ---- What to do first ----

std::optional<Move> Chef::Next(const std::vector<int>& wanted) {
  Assign(wanted);
  if (const auto move = Rescue()) return move;
  if (!serves_.empty()) return serves_.front();
  if (const auto move = Start()) return move;
  // Only when no topping can be added without harm may one spoil a plate that nobody has claimed.
  if (const auto move = Advance(false)) return move;
  if (const auto move = Advance(true)) return move;
  if (const auto move = StockUp()) return move;
  return ThrowAway();
}

// Nothing while the step has no food to add, or no plate for it.
std::optional<Move> Chef::Add(int index) const {
  const Worktop::Step& step = top_.steps[index];
  if (!step.shown || top_.Landing(step) < 0) return {};
  if (step.cooker < 0) return Move{Move::Add, index};
  // What burns soonest is used first.
  for (State state : {State::Late, State::Ready})
    if (const int place = FirstIn(top_.cookers[step.cooker], state); place >= 0)
      return Move{Move::Add, index, place};
  return {};
}

std::optional<Move> Chef::Rescue() const {
  for (const Move& serve : serves_)
    if (serve.what == Move::ServePlace && top_.cookers[serve.of].places[serve.at].state == State::Late)
      return serve;
  // Late food that begins a dish goes on a plate even if nobody wants it yet.
  for (int index = 0; index < int(top_.steps.size()); ++index) {
    const Worktop::Step& step = top_.steps[index];
    if (step.cooker < 0 || !Begins(step) || FirstIn(top_.cookers[step.cooker], State::Late) < 0) continue;
    if (const auto move = Add(index)) return move;
  }
  return {};
}

std::optional<Move> Chef::Start() const {
  for (int index = 0; index < int(top_.cookers.size()); ++index) {
    const Worktop::Cooker& cooker = top_.cookers[index];
    if (!cooker.startable) continue;
    const Worktop::Step* step = StepFrom(index);
    // A portion more is kept on the way than is wanted.
    const bool ahead = step && Begins(*step)
                           ? !HasStock(step->row) && (cooksAhead || cooker.kind != Kind::Pans)
                           : cooker.kind == Kind::Cups;
    // A filler isn't asked for an empty place, since what it fills are plates.
    const bool room = cooker.kind == Kind::Filler || FirstIn(cooker, State::Empty) >= 0;
    // The flag adds one as a number: with a demand of 1 and one portion cooking, 1 < 1 + 1 starts
    // another, and with two cooking 2 < 2 stops it.
    if (room && CountFood(cooker) < demand_[index] + ahead) return Move{Move::Start, index};
  }
  return {};
}

// A topping lands on the first plate that takes it. One that looks the same will do; when spoiling, so will
// one that is meant for nobody, since nothing else gets past it.
std::optional<Move> Chef::Advance(bool spoiling) const {
  for (const auto& [row, plate, dish] : claims_) {
    const Worktop::Row& line = top_.rows[row];
    if (line.plates[plate] == dish) {
      if (line.ovens >= 0 && FirstIn(top_.cookers[line.ovens], State::Empty) >= 0)
        return Move{Move::Bake, row, plate};
      continue;
    }
    // There is a way, because the plate was claimed for having one, and it has a first step,
    // because a finished plate was dealt with above.
    const int step = Find(row, line.plates[plate], dish)->first;
    const int lands = top_.Landing(top_.steps[step]);
    // The landing is not -1, as the claimed plate itself fits. Say that plate 2 is claimed and
    // holds 1, while the step also fits plate 0, which holds 4: the topping would go to plate 0.
    // That is refused at first, and allowed when spoiling if plate 0 has no claim.
    if (line.plates[lands] != line.plates[plate] && (!spoiling || IsClaimed(row, lands))) continue;
    if (const auto move = Add(step)) return move;
  }
  return {};
}

// Puts on the plates what all their dishes begin with.
std::optional<Move> Chef::StockUp() const {
  for (int index = 0; index < int(top_.steps.size()); ++index)
    if (const auto move = Begins(top_.steps[index]) ? Add(index) : std::nullopt) return move;
  return {};
}

// Burnt food, a baked dish that nobody wants, and such a plate when plates are short.
std::optional<Move> Chef::ThrowAway() const {
  if (!throwsAway) return {};
  for (int index = 0; index < int(top_.cookers.size()); ++index) {
    const Worktop::Cooker& cooker = top_.cookers[index];
    for (int at = 0; at < int(cooker.places.size()); ++at) {
      // A ready oven dish that somebody wants is in serves_, and Next doesn't come this far while
      // that holds anything.
      const bool unwanted = cooker.kind == Kind::Ovens && cooker.places[at].IsReady();
      if (unwanted || cooker.places[at].state == State::Burnt) return Move{Move::ThrowPlace, index, at};
    }
  }
  // A row is short only when none of its unclaimed plates led to the dish, so no empty plate is
  // hit here.
  for (int row = 0; row < int(top_.rows.size()); ++row)
    for (int plate = 0; short_ & Bit(row) && plate < int(top_.rows[row].plates.size()); ++plate)
      if (!IsClaimed(row, plate)) return Move{Move::ThrowPlate, row, plate};
  return {};
}
