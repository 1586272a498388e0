#include "tools/levels/Levels.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <stdexcept>

#include "engine/base/Text.h"
#include "tools/levels/Shift.h"

namespace {
constexpr int REPLAY_AFTER = 5;     // a player comes back for the next star about so many levels later
constexpr double SPENT = 0.7;       // share of the coins that goes into upgrades
constexpr int TIPS_FROM_LEVEL = 5;  // of the first world
constexpr int EXTRA_TIME = 5;       // seconds of patience for a dish while others are still missing

// What the player owns when the level is played, and what follows from playing it.
struct Story {
  Ranks ranks;
  double coins = 0;
};

class Writer {
 public:
  Writer(const Restaurant& restaurant, Tables& tables, std::string* report)
      : restaurant_(restaurant),
        tables_(tables),
        upgrades_(tables.at(Cat("Upgrade", restaurant.id))),
        report_(report) {
    const Json& combo = tables.at("CoinCombo");
    for (int step = 3; step <= 8; step++) rules_.comboCoins.push_back(combo[Cat("Combo", step)].Int());
    story_.coins = restaurant.purse;
  }

  void Write() {
    std::vector<std::pair<int, int>> levels;  // level and tier
    for (int tier = 1; tier <= TIERS; tier++) {
      goals_[tier] = orders_[tier] = Json::Object();
      for (int level = restaurant_.first; level <= restaurant_.last; level++) levels.push_back({level, tier});
    }
    auto when = [&](const std::pair<int, int>& at) {
      return at.second == TIERS ? 1000 + at.first : at.first + REPLAY_AFTER * (at.second - 1);
    };
    std::stable_sort(levels.begin(), levels.end(),
                     [&](const auto& a, const auto& b) { return when(a) < when(b); });
    int reached = 0;
    for (auto [level, tier] : levels) {
      reached = std::max(reached, level);
      rules_.tips = restaurant_.world > 1 || reached >= TIPS_FROM_LEVEL;
      WriteLevel(restaurant_.Plan(level, tier));
      if (reached > restaurant_.first) Upgrade(reached);  // the kitchen opens its shop after the second level
    }
    for (int tier = 1; tier <= TIERS; tier++) {
      // Played in another order than told.
      for (Json* table : {&goals_[tier], &orders_[tier]}) {
        std::stable_sort(table->Members().begin(), table->Members().end(),
                         [](const auto& a, const auto& b) { return IntOf(a.first) < IntOf(b.first); });
      }
      tables_[Cat("GamePlay", restaurant_.id, tier)] = goals_[tier];
      tables_[Cat("Cus_Order", restaurant_.id, tier)] = orders_[tier];
    }
  }

 private:
  void WriteLevel(LevelPlan plan) {
    std::vector<Order> orders = MakeOrders(plan);
    ShiftResult result = Play(plan, orders);
    // A decent player loses nobody and burns nothing; customers learn to wait until that holds.
    for (int tries = 0; result.left + result.burnt > 0; tries++) {
      if (tries == 10) {
        throw std::runtime_error(Cat("restaurant ", restaurant_.id, ", level ", plan.level, ", tier ",
                                     plan.tier, ": too fast, ", result.left, " customers leave"));
      }
      plan.wait += 2;
      result = Play(plan, orders);
    }
    int made = result.Of(plan.goal);
    double goal = made * std::min(0.95, plan.share + 0.06 * plan.hard);
    int step = plan.goal != Goal::Coins ? 1 : goal >= 200 ? 10 : 5;
    int rounded = std::max(step, int(goal / step) * step);

    Json& rows = orders_[plan.tier].Set(ToText((long long)plan.level), Json::List());
    for (const Order& order : orders) {
      Json row = Json::Object();
      for (size_t i = 0; i < 3; i++) {
        row.Set(Cat("IdFood", i + 1), i < order.dishes.size() ? order.dishes[i] : 0);
      }
      rows.Add(row);
    }
    goals_[plan.tier].Set(ToText((long long)plan.level),
                          Json::Object({{"Level", plan.level},
                                        {"Mode", plan.seconds > 0 ? 1 : 0},
                                        {"Type", int(plan.goal)},
                                        {"Codition", int(plan.rule)},
                                        {"CusNum", plan.seconds > 0 ? plan.seconds : plan.customers},
                                        {"Goal", rounded},
                                        {"TimeWait", plan.wait},
                                        {"TimeInit", plan.pace},
                                        {"TimeCombo", plan.combo},
                                        {"ExtraTime", EXTRA_TIME},
                                        {"RewardGem", plan.gems},
                                        {"FlagHard", plan.hard ? 1 : 0},
                                        {"GemRewardHard", plan.hard},
                                        {"Boost", plan.hard ? HelpfulBooster(plan) : -1},
                                        {"NeedToUpgrade", plan.hard ? OwnedStations() : "0"}}));
    if (report_) {
      static const char* goals[] = {"", "coins", "dishes", "likes"};
      static const char* rules[] = {"", " no-trash", " no-burn", " no-leave"};
      *report_ += Cat(restaurant_.id, " level ", plan.level, ".", plan.tier, ": ", rounded, " of ", made, " ",
                      goals[int(plan.goal)], " in ", int(result.time), " s, ", orders.size(),
                      plan.seconds > 0 ? " orders, clock" : " customers", ", every ", plan.pace, " s, wait ",
                      plan.wait, rules[int(plan.rule)], plan.hard ? " HARD" : "", "; earns ", result.coins,
                      ", purse ", int(story_.coins), ", upgrades ", CountUpgrades(), "\n");
    }
    story_.coins += result.coins * SPENT;
  }

  // The poorest of a few plays that differ in how fast the thumb is.
  ShiftResult Play(const LevelPlan& plan, const std::vector<Order>& orders) {
    ShiftResult worst;
    for (double tap : {0.35, 0.3, 0.4, 0.45}) {
      rules_.tap = tap;
      ShiftResult result = PlayShift(restaurant_, upgrades_, story_.ranks, plan, orders, rules_);
      bool first = tap == 0.35;
      auto poorest = [&](int ShiftResult::* value) {
        worst.*value = first ? result.*value : std::min(worst.*value, result.*value);
      };
      poorest(&ShiftResult::coins), poorest(&ShiftResult::dishes), poorest(&ShiftResult::likes);
      worst.left = std::max(worst.left, result.left);
      worst.burnt = std::max(worst.burnt, result.burnt);
      worst.time = std::max(worst.time, result.time);
    }
    return worst;
  }

  std::vector<Order> MakeOrders(const LevelPlan& plan) {
    std::mt19937 random(unsigned(restaurant_.id * 10000 + plan.level * 10 + plan.tier));
    std::vector<int> menu;  // a new dish and the later ones stand in it more often
    for (const Dish& dish : restaurant_.dishes) {
      if (dish.level > plan.level) continue;
      if (!plan.only.empty() && std::find(plan.only.begin(), plan.only.end(), dish.id) == plan.only.end())
        continue;
      bool fresh = plan.tier == 1 && dish.level == plan.level && plan.level > restaurant_.first;
      menu.insert(menu.end(), fresh ? 5 : 1 + dish.parts.size(), dish.id);
    }
    if (menu.empty()) throw std::runtime_error(Cat("level ", plan.level, " has no dishes"));
    std::vector<Order> orders = plan.first;
    size_t count = plan.seconds > 0 ? size_t(plan.seconds / plan.pace + 4) : size_t(plan.customers);
    while (orders.size() < count) {
      // The first customer asks for one dish only.
      double size = orders.empty() ? 1 : plan.size + double(random() % 1000) / 1000;
      Order order;
      for (int tries = 0; tries < 20 && int(order.dishes.size()) < std::min(3, int(size)); tries++) {
        int dish = menu[random() % menu.size()];
        bool twice = std::find(order.dishes.begin(), order.dishes.end(), dish) != order.dishes.end();
        if (!twice) order.dishes.push_back(dish);
      }
      orders.push_back(order);
    }
    orders.resize(count);
    return orders;
  }

  // Buys what the upgrade screen recommends, as long as the coins last.
  void Upgrade(int reached) {
    for (;;) {
      int best = 0, bestOrder = 1000;
      for (int item = 1; item <= upgrades_.CountItems(); item++) {
        int rank = Rank(item);
        const Json& next = upgrades_.Row(item, rank + 1);
        if (rank >= 3 || next["levelUnlock"].Int() > reached || next["Recomment"].Int() >= bestOrder)
          continue;
        best = item, bestOrder = next["Recomment"].Int();
      }
      if (best == 0) return;
      const Json& next = upgrades_.Row(best, Rank(best) + 1);
      if (next["Price"].Int() > story_.coins) return;
      story_.coins -= next["Price"].Int();
      bool oneStep = next["Index"] == upgrades_.Row(best, 3)["Index"] &&
                     next["Price"] == upgrades_.Row(best, 3)["Price"];
      story_.ranks[best] = oneStep ? 3 : Rank(best) + 1;
    }
  }

  int Rank(int item) const {
    auto found = story_.ranks.find(item);
    return found == story_.ranks.end() ? 1 : found->second;
  }
  int CountUpgrades() const {
    int count = 0;
    for (const auto& [item, rank] : story_.ranks) count += rank - 1;
    return count;
  }

  // "2_2,9_3": the machines and plates with which the goal was found.
  std::string OwnedStations() const {
    std::string text;
    for (const auto& [item, rank] : story_.ranks) {
      bool station = std::any_of(restaurant_.stations.begin(), restaurant_.stations.end(),
                                 [&](const Station& s) { return s.item == item || s.plateItem == item; });
      if (station && rank > 1) text += Cat(text.empty() ? "" : ",", item, "_", rank);
    }
    return text.empty() ? "0" : text;
  }

  // Of those that are chosen before a level.
  int HelpfulBooster(const LevelPlan& plan) const {
    int booster = plan.rule == Rule::NoBurn ? 1 : plan.goal == Goal::Coins ? 3 : 6;
    bool unlocked = tables_.at("BoostShop")[ToText((long long)booster)]["LevelUnlock"].Int() <= plan.level;
    return unlocked || restaurant_.world > 1 ? booster : -1;
  }

  const Restaurant& restaurant_;
  Tables& tables_;
  Upgrades upgrades_;
  std::string* report_;
  ShiftRules rules_;
  Story story_;
  Json goals_[TIERS + 1], orders_[TIERS + 1];  // by tier
};
}  // namespace

void AddLevelTables(const Restaurant& restaurant, Tables& tables, std::string* report) {
  Writer(restaurant, tables, report).Write();
}

Json KeyTable(const std::vector<Restaurant>& restaurants, int world) {
  Json table = Json::Object();
  for (const Restaurant& restaurant : restaurants) {
    if (restaurant.world != world) continue;
    for (int level = restaurant.first; level <= restaurant.last; level++) {
      LevelPlan plan = restaurant.Plan(level, 1);
      table.Set(ToText((long long)level),
                Json::Object({{"Level", level}, {"Key", plan.key}, {"Card", plan.card}}));
    }
  }
  return table;
}
