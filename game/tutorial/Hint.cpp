/*
 * Finds a single helpful tap for one dish from a snapshot of the worktop. HintFor() asks the
 * cookers first, as a dish may be finished there, and then each row's plates, where OnPlates()
 * searches the recipe and Take() turns the step it finds into a move. An empty result means that
 * there is nothing useful to tap now.
 */
#include "game/tutorial/Hint.h"

#include <algorithm>
#include <map>

namespace {
using State = Worktop::State;
using Kind = Worktop::Kind;

template <class List, class Test>
std::optional<int> First(const List& list, Test fits) {
  const auto found = std::ranges::find_if(list, fits);
  return found == list.end() ? std::nullopt : std::optional(int(found - list.begin()));
}

bool IsEmpty(const Worktop::Place& place) { return place.state == State::Empty; }

// A machine is switched on only when all its cups are empty.
std::optional<Move> Start(const Worktop& top, int index) {
  const Worktop::Cooker& cooker = top.cookers[index];
  const bool free = cooker.kind == Kind::Pans ? std::ranges::any_of(cooker.places, IsEmpty)
                                              : std::ranges::all_of(cooker.places, IsEmpty);
  return cooker.startable && free ? std::optional(Move{Move::Start, index}) : std::nullopt;
}

std::optional<Move> Take(const Worktop& top, int step, bool mayStart) {
  const int cooker = top.steps[step].cooker;
  // A step without a cooker has nothing ready to collect, so adding it counts as starting
  // something.
  if (cooker < 0) return mayStart ? std::optional(Move{Move::Add, step}) : std::nullopt;
  if (const auto pan = First(top.cookers[cooker].places, &Worktop::Place::IsReady))
    return Move{Move::Add, step, *pan};
  return mayStart ? Start(top, cooker) : std::nullopt;
}

// Walks the recipe backwards, a step at a time, until it meets what lies on a plate.
std::optional<Move> OnPlates(const Worktop& top, int row, int dish, bool needsPlate) {
  const Worktop::Row& line = top.rows[row];
  const auto plateWith = [&](int holds) { return First(line.plates, [=](int on) { return on == holds; }); };
  if (const auto plate = plateWith(dish)) {
    // A finished plate is served, or goes into the oven if the row has one. With the oven full
    // there is no hint, rather than a second plate begun.
    if (line.ovens < 0) return Move{Move::ServePlate, row, *plate};
    if (std::ranges::any_of(top.cookers[line.ovens].places, IsEmpty)) return Move{Move::Bake, row, *plate};
    return {};
  }
  std::optional<int> firstStep;
  // For Nothing -> A -> B with B wanted, the first round finds A and the second finds Nothing. A
  // plate with A is thus met before an empty one. Changes must not run in a circle, or the goals
  // might never run out.
  for (std::map<int, int> goals{{dish, -1}}; !goals.empty();) {
    std::map<int, int> before;  // what leads to one of the goals, and by which step
    for (const auto& goal : goals)
      for (int step = 0; step < int(top.steps.size()); ++step)
        for (const auto& [from, to] : top.steps[step].changes)
          if (top.steps[step].row == row && top.steps[step].shown && to == goal.first)
            before.emplace(from, step);
    for (const auto& [holds, step] : before) {
      if (plateWith(holds)) return Take(top, step, true);
      // No plate is empty here, or the line above would have returned. The step is kept for the
      // end, where ready food is still hinted but a start depends on needsPlate.
      if (holds == Worktop::Nothing) firstStep = step;
    }
    goals = std::move(before);
  }
  return firstStep ? Take(top, *firstStep, !needsPlate) : std::nullopt;
}
}  // namespace

std::optional<Move> HintFor(const Worktop& top, int dish, bool needsPlate) {
  for (int index = 0; index < int(top.cookers.size()); ++index) {
    const auto& [kind, places, startable] = top.cookers[index];
    if (const auto at =
            First(places, [=](const Worktop::Place& one) { return one.dish == dish && one.IsReady(); }))
      return Move{Move::ServePlace, index, *at};
    const auto makes = [&](const Worktop::Place& one) {
      return one.dish == dish && (kind != Kind::Ovens || one.state == State::Cooking);
    };
    // The dish comes from this cooker, so the search ends here even when it can't be started, and
    // the plates are not asked.
    if (std::ranges::any_of(places, makes)) return Start(top, index);
  }
  for (int row = 0; row < int(top.rows.size()); ++row)
    if (const auto move = OnPlates(top, row, dish, needsPlate)) return move;
  return {};
}
