#pragma once
// A way into a level for tests and scenarios, without the map before it.
#include <functional>

// Level 1 to 10 of the donut shop as somebody meets it who has won all levels before it and `tier` - 1 stars
// in this one. Upgrades stay as they are.
// `change` comes between the tables and the scene.
void EnterLevel(int level, int tier, const std::function<void()>& change = {});

// Buys upgrades of the donut shop in the order in which they are recommended, as long as the coins last and
// the level allows them. Returns what is left.
int BuyUpgrades(int coins, int level);
