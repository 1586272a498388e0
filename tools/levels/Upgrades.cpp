/*
 * Finds rows in the upgrade table and raises ranks in a caller's map, either by unlock level alone
 * or by spending coins.
 */
#include "tools/levels/Upgrades.h"

#include <algorithm>

#include "engine/base/Text.h"

int RankOf(const Ranks& ranks, int item) {
  auto found = ranks.find(item);
  return found == ranks.end() ? 1 : found->second;
}

const Json& Upgrades::Row(int item, int rank) const {
  const Json& rows = table_[ToText((long long)item)];
  // Ranks beyond the table fall on its nearest row, so asking for rank 4 of three rows gives the
  // third.
  return rows[size_t(std::clamp(rank, 1, std::max(1, int(rows.Size()))) - 1)];
}

Ranks Upgrades::All(int level) const {
  Ranks ranks;
  for (int item = 1; item <= CountItems(); item++)
    for (int rank = 2; rank <= 3; rank++)
      if (Row(item, rank)["levelUnlock"].Int() <= level) ranks[item] = rank;
  return ranks;
}

double Upgrades::Buy(Ranks& ranks, double coins, int level) const {
  for (;;) {
    int best = 0, bestOrder = 1000;
    for (int item = 1; item <= CountItems(); item++) {
      int rank = RankOf(ranks, item);
      const Json& next = Row(item, rank + 1);
      if (rank >= 3 || next["levelUnlock"].Int() > level || next["Recomment"].Int() >= bestOrder) continue;
      best = item, bestOrder = next["Recomment"].Int();
    }
    if (best == 0) return coins;
    const Json &next = Row(best, RankOf(ranks, best) + 1), &top = Row(best, 3);
    // A recommendation that is too dear ends the shopping, even if something cheaper further down
    // could be paid.
    if (next["Price"].Int() > coins) return coins;
    coins -= next["Price"].Int();
    // Rows 2 and 3 with the same index and price are one purchase: from rank 1 it is paid once and
    // leads straight to rank 3.
    bool oneStep = next["Index"] == top["Index"] && next["Price"] == top["Price"];
    ranks[best] = oneStep ? 3 : RankOf(ranks, best) + 1;
  }
}
