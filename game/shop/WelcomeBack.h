#pragma once
// The gift box for a player who comes back.
#include "game/ui/rewards/BoxReward2020.h"

// A row of the table "WelcomeBack".
struct RewardWelcomback {
  int Type = 0, Quantity = 0;  // a REWARD_TYPE, and how much of it
  FIELDS(RewardWelcomback, Type, Quantity)
};

class WelcomeBack : public BoxReward2020 {
 public:
  static inline Ref<WelcomeBack> instance;

  int PriorityP = 1;
  FIELDS(WelcomeBack, PriorityP)

  NamePopups GetNamePopup() const override { return NamePopups::WelcomeBack; }
  int GetPriority() const override { return PriorityP; }
  void OnCreated() override;
};
