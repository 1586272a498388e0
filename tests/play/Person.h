#pragma once
// How somebody taps who is no machine. The same people play the real game (Player) and the levels while they
// are made (tools/levels).
#include <random>
#include <string_view>

#include "game/kitchen/Chef.h"

struct Habits {
  std::string_view name;
  double from, to;   // seconds from seeing something to the tap on it
  double follow;     // the same, when the tap goes on with what the last one began
  double wrong = 0;  // share of toppings that are mistaken for another
  double away = 0;   // share of taps before which the mind is elsewhere for a moment
};
inline constexpr double kTap = 0.35;  // seconds between two taps that belong together
inline constexpr Habits kThumb{"thumb", kTap, kTap, kTap}, kDrowsy{"drowsy", 4, 4, 4},
    kGood{"good", 0.5, 0.7, 0.35, 0.005, 0.005}, kAverage{"average", 0.8, 1.2, 0.5, 0.02, 0.02},
    kCasual{"casual", 1.5, 2.0, 0.7, 0.04, 0.04};

class Person {
 public:
  explicit Person(const Habits& habits, unsigned seed = 1) : habits_(habits), random_(seed) {}

  double practice = 0;  // who has played a level before is faster by this share

  // Seconds until the first tap of a move that the chef advises. Now and then it becomes a wrong one.
  double Decide(Move& move, const Worktop& top);

 private:
  double Between(double from, double to);  // any number
  bool Chance(double share) { return share > 0 && Between(0, 1) < share; }
  bool GoesOn(const Move& move, const Worktop& top) const;
  void Mistake(Move& move, const Worktop& top);

  Habits habits_;
  std::mt19937 random_;
  std::optional<Move> last_;
};
