#pragma once
// How the daily rewards reach the player.
#include <functional>
#include <vector>

#include "engine/objects/Object.h"
#include "game/data/Rewards.h"

struct Presents {
  static void OpenCounters(const std::vector<Reward>& rewards);  // of the kinds that are among them

  // Grants the rewards in one transaction with what `mark` writes, and shows them in the gift box, which
  // gives back the counters that were opened for it. No other box may be open.
  static void Give(const std::vector<Reward>& rewards, const RewardSource& source,
                   const std::function<void()>& mark);

  // Coins, gems or unlimited lives fly to their counter. `landed` is called while `owner` is there.
  static void Fly(Component& owner, REWARD_TYPE type, const Object& from, float seconds,
                  std::function<void()> landed);

  static std::string Amount(const Reward& reward);  // "80", and "15m" of unlimited lives
};
