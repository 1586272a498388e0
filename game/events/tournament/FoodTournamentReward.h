#pragma once
// The reward box for a tournament that is over. It gives nothing itself.
#include "game/ui/rewards/BoxReward2020.h"

class FoodTournamentReward : public BoxReward2020 {
 public:
  static inline Ref<FoodTournamentReward> instance;

  NamePopups GetNamePopup() const override { return NamePopups::WelcomeBack; }
  int GetPriority() const override { return 1; }
  void OnCreated() override;
};
