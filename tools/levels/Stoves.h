#pragma once
// A restaurant's kitchen without its pictures: it obeys a chef's moves, and cooks while time passes.
#include <vector>

#include "game/kitchen/Chef.h"
#include "tools/levels/Restaurant.h"
#include "tools/levels/Upgrades.h"

inline constexpr double NEVER = 1e9;  // seconds

struct Help {  // that is taken along
  enum { None = 0, NoBurning = 1, DoubleCoins = 3, FastCooking = 6, EasyCombo = 11, Hand = 26 };
  int booster = None;
  double value = 0;  // its "Infor"
};

class Stoves {
 public:
  Stoves(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks, int level,
         const Help& help = {});

  const Worktop& Top() const { return top_; }
  int CountBurnt() const { return burnt_; }
  std::vector<Move> Finished() const;  // serves each dish that is done

  double NextChange() const;  // when something gets ready or burns
  void PassUntil(double now);

  void Do(const Move& move);  // nothing happens when it came too late

 private:
  struct Timer {  // of a cooker
    double cook = 0, burn = 0;
    bool inTurn = false;      // its places are filled one after the other
    std::vector<double> due;  // by place: when its state changes
    double done = NEVER;      // when the machine's run ends
  };
  void AddStation(const Station& station, int dish, const Upgrades& upgrades, const Ranks& ranks);
  void AddSteps(const Restaurant& restaurant, const Dish& dish);
  void Cook(int cooker, int dish);  // in its first free place
  void Empty(int cooker, int place);
  void EndRun(int cooker);

  Worktop top_;
  std::vector<Timer> timers_;
  std::vector<int> indexOf_;            // by station: its cooker or row
  std::map<int, int> stepOf_;           // by part
  std::map<unsigned, int> halfDishes_;  // numbers for what lies on a plate on the way, by its parts
  double now_ = 0;
  int burnt_ = 0;
};
