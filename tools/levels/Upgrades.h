#pragma once
// What a restaurant's upgrade table says, and how a player goes shopping in it.
#include <climits>
#include <map>

#include "engine/base/Json.h"

using Ranks = std::map<int, int>;  // upgrade item → rank; 1 when it is missing
int RankOf(const Ranks& ranks, int item);

class Upgrades {
 public:
  explicit Upgrades(const Json& table) : table_(table) {}
  const Json& Row(int item, int rank) const;  // rank 1 to 3
  int CountItems() const { return int(table_.Size()); }
  Ranks All(int level = INT_MAX) const;  // that can be bought at this level

  // Buys what the upgrade screen recommends at this level, as long as the coins last. Returns what is left.
  double Buy(Ranks& ranks, double coins, int level) const;

 private:
  Json table_;
};
