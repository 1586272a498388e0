#pragma once
// Whatever shows what the player has offers itself here, so that rewards fly to it and it catches up with
// them.
#include "engine/objects/Object.h"
#include "game/data/Rewards.h"

class Counters {
 public:
  // Of those that are on the screen, the one in front. Null when there is none.
  static Object* Of(REWARD_TYPE type);
  static void CountUp();  // all count from what they show to what the player has
  static void Refresh();  // the same, without ado where that is possible

 protected:
  enum class Rank { OverPopups, InPopup, OnMap };  // from the front
  void Offer(Component& host, Rank rank);          // for as long as the host lives

  virtual Object* CounterOf(REWARD_TYPE type) = 0;
  virtual void OnCountUp() {}
  virtual void OnRefresh() { OnCountUp(); }
  ~Counters() = default;
};
