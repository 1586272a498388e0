#pragma once
// Writes a restaurant's level tables: who orders what, and which goal is fair.
#include <string>

#include "tools/levels/Check.h"
#include "tools/levels/Restaurant.h"

// Adds "GamePlay" and "Cus_Order" of every tier. Needs the restaurant's "Upgrade" table, "CoinCombo" and
// "BoostShop" among the tables. With a report, every level is told in one line of it.
void AddLevelTables(const Restaurant& restaurant, Tables& tables, std::string* report = nullptr);

// The table "ControlKey_" of a world: the tiers whose wins give the key and the card.
Json KeyTable(const std::vector<Restaurant>& restaurants, int world);
