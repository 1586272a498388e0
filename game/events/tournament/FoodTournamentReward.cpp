/*
 * Registers the reward box and keeps the first one created in `instance`.
 */
#include "game/events/tournament/FoodTournamentReward.h"

COMPONENT(FoodTournamentReward, BoxReward2020);

void FoodTournamentReward::OnCreated() {
  if (!instance) instance = this;
  BoxReward2020::OnCreated();
}
