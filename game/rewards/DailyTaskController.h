#pragma once
// The tasks of the day.
#include <vector>

#include "engine/controls/Particles.h"
#include "game/ui/rewards/Counters.h"

class DailyTaskController : public Component, Counters {
 public:
  static inline Ref<DailyTaskController> intance;

  int CoinReward = 0, GemReward = 0, BootReward = 0;  // just earned: the reward box counts up by them
  Ref<Object> Medal;
  std::vector<Ref<Particles>> lstEffectSpaw;  // when a medal arrives

  void OnCreated() override { Offer(*this, Rank::InPopup); }

 private:
  Object* CounterOf(REWARD_TYPE type) override { return type == REWARD_TYPE::Medal ? Medal.Get() : nullptr; }
};
