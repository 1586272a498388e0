/*
 * Gives the chef's advice human timing and slips: Decide picks a pause, may swap a topping, and
 * keeps the outcome in last_, which tells the next call whether the tapping simply goes on.
 */
#include "tests/play/Person.h"

double Person::Decide(Move& move, const Worktop& top) {
  constexpr double shortest = 1, longest = 3;  // seconds that the mind is elsewhere
  double pause = GoesOn(move, top) ? habits_.follow : Between(habits_.from, habits_.to);
  // A practice of 0.2 turns 0.5 s into 0.4 s; the absent moment is added afterwards, so practice
  // never shortens it.
  pause *= 1 - practice;
  if (Chance(habits_.away)) pause += Between(shortest, longest);
  if (move.what == Move::Add && Chance(habits_.wrong)) Mistake(move, top);
  // Kept after Mistake, so the next pause depends on the topping really chosen.
  last_ = move;
  return pause;
}

double Person::Between(double from, double to) {
  return from == to ? from : from + (to - from) * double(random_()) / double(std::mt19937::max());
}

// One topping after the other, or one pan.
bool Person::GoesOn(const Move& move, const Worktop& top) const {
  if (!last_ || last_->what != move.what) return false;
  if (move.what == Move::Add) return top.steps[move.of].row == top.steps[last_->of].row;
  return move.what == Move::Start && move.of == last_->of;
}

void Person::Mistake(Move& move, const Worktop& top) {
  const auto isBowl = [&](int step) {
    return top.steps[step].cooker < 0 && top.steps[step].shown &&
           top.steps[step].row == top.steps[move.of].row;
  };
  std::vector<int> others;
  for (int step = 0; step < int(top.steps.size()); ++step)
    if (step != move.of && isBowl(step) && top.Landing(top.steps[step]) >= 0) others.push_back(step);
  // Without another fitting bowl in the row the advised move stands.
  if (!others.empty()) move = {Move::Add, others[random_() % others.size()]};
}
