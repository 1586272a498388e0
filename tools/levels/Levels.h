#pragma once
// Writes a restaurant's level tables: who orders what, and which goal is fair.
#include <string>

#include "tools/levels/Check.h"
#include "tools/levels/Restaurant.h"

// Adds "GamePlay" and "Cus_Order" of every tier. Needs the restaurant's "Upgrade" table, "CoinCombo" and
// "BoostShop" among the tables. With a report, every level is told in one line of it.
// `savings` are the coins that a thrifty player brings along from the world's last restaurant, and takes on
// to the next. Throws when they leave nothing to save for, or a level is too fast.
void AddLevelTables(const Restaurant& restaurant, Tables& tables, double& savings,
                    std::string* report = nullptr);

// The table "ControlKey_" of a world: the tiers whose wins give the key and the card.
Json KeyTable(const std::vector<Restaurant>& restaurants, int world);
