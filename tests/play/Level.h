#pragma once
// A way into a level for tests and scenarios, without the map before it.
#include <functional>

// A level of a world as somebody meets it who has won all levels before it and `tier` - 1 stars in this one.
// Its restaurant is open and installed; upgrades stay as they are. `change` comes between the tables and the
// scene.
void EnterLevel(int level, int tier, const std::function<void()>& change = {}, int world = 1);

// A restaurant without customers, with all its dishes unlocked and its kitchen open.
void EnterKitchen(int restaurant);

void SetUpgrades(int restaurant, int level);  // of all its items, for nothing and without their effects

// Buys upgrades in the order in which they are recommended, as long as the coins last and
// the level allows them. Returns what is left.
int BuyUpgrades(int restaurant, int coins, int level);
bool CanBuyUpgrade(int restaurant);  // the next one in that order
