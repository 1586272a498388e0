/*
 * Has the reward box keep its counters while a FoodFestController exists.
 */
#include "game/events/FoodFestController.h"

#include "game/ui/rewards/BoxReward2020.h"

bool BoxReward2020::AreCountersKept() { return bool(FoodFestController::Instance); }
