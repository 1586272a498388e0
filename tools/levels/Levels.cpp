#include "tools/levels/Levels.h"

#include <algorithm>
#include <climits>
#include <stdexcept>

#include "engine/base/Text.h"
#include "tools/levels/Orders.h"
#include "tools/levels/Shift.h"

namespace {
constexpr int REPLAY_AFTER = 5;     // a player comes back for the next star about so many levels later
constexpr double SPENT = 0.7;       // share of the coins that goes into upgrades
constexpr int TIPS_FROM_LEVEL = 5;  // of the first world
constexpr int DRAWS = 40;           // of customers, until a level is given up as too fast

// What a player has when a level is played.
struct Story {
  double coins = 0;
  double spent = SPENT;
  Ranks ranks{};
  int reached = 0;  // the highest level so far

  int CountUpgrades() const {
    int count = 0;
    for (const auto& [item, rank] : ranks) count += rank - 1;
    return count;
  }
};

struct Level {
  LevelPlan plan;
  std::vector<Order> orders;
  int goal = 0;
  Ranks ranks;  // with which the goal was found
};

class Writer {
 public:
  Writer(const Restaurant& restaurant, Tables& tables, std::string* report)
      : restaurant_(restaurant),
        tables_(tables),
        upgrades_(tables.at(Cat("Upgrade", restaurant.id))),
        report_(report),
        rules_(tables.at("CoinCombo")) {}

  // A level is made for the poorest player who has to win it.
  void Write() {
    Tell("plays each level until its key", {double(restaurant_.purse)}, Straight());
    Tell("wants all stars, then the extra jobs", {double(restaurant_.purse)}, AllStars(TIERS));
    for (int tier = 1; tier <= TIERS; tier++) {
      Json goals = Json::Object(), orders = Json::Object();
      for (int level = restaurant_.first; level <= restaurant_.last; level++) {
        goals.Set(ToText((long long)level), GoalRow(levels_.at({level, tier})));
        orders.Set(ToText((long long)level), OrderRows(levels_.at({level, tier})));
      }
      tables_[Cat("GamePlay", restaurant_.id, tier)] = goals;
      tables_[Cat("Cus_Order", restaurant_.id, tier)] = orders;
    }
  }

  // The richest player wastes nothing and brings along what the last restaurant left. Returns what this one
  // leaves.
  double CheckPrices(double savings) {
    int lastThird = restaurant_.last - (restaurant_.last - restaurant_.first) / 3;
    Turns turns = AllStars(TIERS - 1);
    auto split = std::ranges::find(turns, std::pair{lastThird, 1});
    Story story = Tell("has saved up", {savings + restaurant_.purse, 1}, {turns.begin(), split});
    Story spree = story;
    upgrades_.Buy(spree.ranks, spree.coins, restaurant_.last);
    if (spree.CountUpgrades() == 2 * upgrades_.CountItems())
      throw std::runtime_error(
          Cat("restaurant ", restaurant_.id, ": nothing to save for at level ", lastThird));
    return Tell("has saved up, in the last third", story, {split, turns.end()}).coins;
  }

 private:
  using Turns = std::vector<std::pair<int, int>>;  // level and tier

  Turns Straight() const {
    Turns turns;
    for (int level = restaurant_.first; level <= restaurant_.last; level++) {
      for (int tier = 1; tier <= restaurant_.Plan(level, 1).key; tier++) turns.push_back({level, tier});
    }
    return turns;
  }

  Turns AllStars(int tiers) const {
    Turns turns;
    for (int tier = 1; tier <= tiers; tier++) {
      for (int level = restaurant_.first; level <= restaurant_.last; level++) turns.push_back({level, tier});
    }
    std::ranges::stable_sort(turns, {}, [](const std::pair<int, int>& at) {
      return at.second == TIERS ? 1000 + at.first : at.first + REPLAY_AFTER * (at.second - 1);
    });
    return turns;
  }

  // Plays these levels one after the other, and makes those that are not there yet.
  Story Tell(std::string_view player, Story story, const Turns& turns) {
    if (report_) *report_ += Cat("restaurant ", restaurant_.id, ", somebody who ", player, "\n");
    for (auto [number, tier] : turns) {
      story.reached = std::max(story.reached, number);
      rules_.tips = restaurant_.world > 1 || story.reached >= TIPS_FROM_LEVEL;
      Level& level = levels_[{number, tier}];
      if (level.orders.empty()) level = Make(restaurant_.Plan(number, tier), story.ranks);
      ShiftResult result = Play(level, story.ranks, QUICK_TAP);
      if (report_) Report(level, result, story);
      story.coins += result.coins * story.spent;
      // The donut shop sells nothing before its second level is won.
      if (restaurant_.id > 1 || story.reached > 1)
        story.coins = upgrades_.Buy(story.ranks, story.coins, story.reached);
    }
    return story;
  }

  // A good player loses nobody and burns nothing, and the slowest one that is to win keeps the rule. Other
  // customers come until that holds, and learn to wait longer.
  Level Make(const LevelPlan& plan, const Ranks& ranks) {
    for (int draw = 0; draw < DRAWS; draw++) {
      Level level{plan, MakeOrders(restaurant_, plan, draw), 0, ranks};
      level.plan.wait += draw / 2;
      ShiftResult slow = Play(level, ranks, plan.thumb);
      bool fair = slow.Keeps(plan.rule);
      int made = INT_MAX;
      for (double tap : {0.3, QUICK_TAP, 0.4, 0.45}) {
        ShiftResult result = Play(level, ranks, tap);
        fair = fair && result.left + result.burnt == 0;
        made = std::min(made, result.Of(plan.goal));
      }
      double share = std::min(0.9, plan.share + 0.04 * plan.hard);
      // Without a clock, dishes are only lost with their customer.
      if (plan.goal == Goal::Dishes && plan.seconds == 0) share = (1 + share) / 2;
      double goal = std::min(made * share, 0.95 * slow.Of(plan.goal));
      // Too few likes leave nothing to chance.
      if (!fair || (plan.goal == Goal::Likes && goal < 0.3 * double(level.orders.size()))) continue;
      int step = plan.goal != Goal::Coins ? 1 : goal >= 200 ? 10 : 5;
      level.goal = std::max(step, int(goal / step) * step);
      return level;
    }
    throw std::runtime_error(
        Cat("restaurant ", restaurant_.id, ", level ", plan.level, ", tier ", plan.tier, ": too fast"));
  }

  ShiftResult Play(const Level& level, const Ranks& ranks, double tap) {
    rules_.tap = tap;
    return PlayShift(restaurant_, upgrades_, ranks, level.plan, level.orders, rules_);
  }

  void Report(const Level& level, const ShiftResult& result, const Story& story) {
    static const char* goals[] = {"", "coins", "dishes", "likes"};
    static const char* rules[] = {"", " no-trash", " no-burn", " no-leave"};
    const LevelPlan& plan = level.plan;
    ShiftResult bare = Play(level, {}, QUICK_TAP);
    *report_ += Cat("  ", plan.level, ".", plan.tier, ": ", level.goal, " of ", result.Of(plan.goal), " ",
                    goals[int(plan.goal)], " in ", int(result.time), " s, ",
                    plan.seconds > 0 ? "clock" : Cat(plan.customers, " customers"), ", every ", plan.pace,
                    " s, wait ", plan.wait, rules[int(plan.rule)], plan.hard ? " HARD" : "", "; earns ",
                    result.coins, ", purse ", int(story.coins), ", upgrades ", story.CountUpgrades(),
                    bare.Of(plan.goal) < level.goal || !bare.Keeps(plan.rule) ? ", lost without" : "", "\n");
  }

  static Json OrderRows(const Level& level) {
    Json rows = Json::List();
    for (const Order& order : level.orders) {
      Json row = Json::Object();
      for (size_t i = 0; i < 3; i++)
        row.Set(Cat("IdFood", i + 1), i < order.dishes.size() ? order.dishes[i] : 0);
      rows.Add(row);
    }
    return rows;
  }

  Json GoalRow(const Level& level) const {
    const LevelPlan& plan = level.plan;
    return Json::Object({{"Level", plan.level},
                         {"Mode", plan.seconds > 0 ? 1 : 0},
                         {"Type", int(plan.goal)},
                         {"Codition", int(plan.rule)},
                         {"CusNum", plan.seconds > 0 ? plan.seconds : plan.customers},
                         {"Goal", level.goal},
                         {"TimeWait", plan.wait},
                         {"TimeInit", plan.pace},
                         {"TimeCombo", plan.combo},
                         {"ExtraTime", EXTRA_PATIENCE},
                         {"RewardGem", plan.gems},
                         {"FlagHard", plan.hard ? 1 : 0},
                         {"GemRewardHard", plan.hard},
                         {"Boost", plan.hard ? HelpfulBooster(plan) : -1},
                         {"NeedToUpgrade", plan.hard ? OwnedStations(level.ranks) : "0"}});
  }

  // "2_2,9_3": the machines and plates with which the goal was found.
  std::string OwnedStations(const Ranks& ranks) const {
    std::string text;
    for (const auto& [item, rank] : ranks) {
      if (std::ranges::count(restaurant_.stations, item, &Station::item))
        text += Cat(text.empty() ? "" : ",", item, "_", rank);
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
  std::map<std::pair<int, int>, Level> levels_;  // by level and tier
};
}  // namespace

void AddLevelTables(const Restaurant& restaurant, Tables& tables, double& savings, std::string* report) {
  Writer writer(restaurant, tables, report);
  writer.Write();
  savings = writer.CheckPrices(savings);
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
