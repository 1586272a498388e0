#pragma once
// How the picture of a reward flies to the counter that shows how much the player has.
#include "game/ui/rewards/ItemRewardPopup.h"

struct RewardFlight {
  // Null when it is not on the screen. Boosters have none, but the map's menu, or else this `backpack`.
  static Object* CounterOf(REWARD_TYPE type, Object* backpack = nullptr);
  static bool GoesToBackpack(REWARD_TYPE type);  // it has no counter of its own
  static void Land(REWARD_TYPE type);            // the counters catch up
  static void Count(REWARD_TYPE type);           // the same without a sound

  // Sends a copy of the cell's picture, which stands below `parent` meanwhile. False when there is no
  // counter; then nothing happens.
  static bool Send(const ItemRewardIAP2020& cell, Object& parent, std::function<void()> landed = {});
};
