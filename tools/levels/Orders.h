#pragma once
// Who orders what. The same plan always gives the same customers.
#include "tools/levels/Restaurant.h"

// `draw` gives other customers for the same plan.
std::vector<Order> MakeOrders(const Restaurant& restaurant, const LevelPlan& plan, int draw);
