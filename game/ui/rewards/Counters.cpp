/*
 * Keeps one list of counter displays, ordered by rank, and passes each request to those whose host
 * is on. Of stops at the first that has a counter for the type, while CountUp and Refresh reach
 * all that are shown.
 */
#include "game/ui/rewards/Counters.h"

#include <map>

namespace {
struct Offered {
  Ref<Component> host;
  Counters* counters;
  bool IsShown() const { return host && host->IsOn(); }
};
std::multimap<int, Offered> all;  // by rank
}  // namespace

void Counters::Offer(Component& host, Rank rank) {
  // Entries hold plain pointers to their counters, so those whose host is gone are dropped before
  // another is added.
  std::erase_if(all, [](const auto& entry) { return !entry.second.host; });
  all.emplace(int(rank), Offered{host, this});
}

Object* Counters::Of(REWARD_TYPE type) {
  for (const auto& [rank, one] : all)
    if (Object* counter = one.IsShown() ? one.counters->CounterOf(type) : nullptr) return counter;
  return nullptr;
}

void Counters::CountUp() {
  for (const auto& [rank, one] : all)
    if (one.IsShown()) one.counters->OnCountUp();
}

void Counters::Refresh() {
  for (const auto& [rank, one] : all)
    if (one.IsShown()) one.counters->OnRefresh();
}
