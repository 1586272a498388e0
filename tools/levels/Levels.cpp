#include "tools/levels/Levels.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <functional>
#include <stdexcept>

#include "engine/base/Text.h"
#include "tools/levels/Orders.h"
#include "tools/levels/Shift.h"

namespace {
constexpr int REPLAY_AFTER = 5;     // a player comes back for the next star about so many levels later
constexpr double SPENT = 0.7;       // share of the coins that goes into upgrades
constexpr int TIPS_FROM_LEVEL = 5;  // of the first world
constexpr int DRAWS = 40;           // of customers, until a level is given up as too fast
constexpr double SURE = 0.98;       // of the coins that a thumb makes: it wins each time
constexpr double REAL = 0.99;       // of the coins that people make here they make in the real game
constexpr double RESERVE = 1.2;     // of patience, where nobody may leave
constexpr unsigned TRIES = 20;      // by each kind of player, for a goal
constexpr unsigned MANY = 100;      // the same, where a few coins decide

// What a player has when a level is played.
struct Story {
  double coins = 0;
  double spent = SPENT;
  Habits who = kGood;
  Ranks ranks{};
  int reached = 0;  // the highest level so far

  int CountUpgrades() const {
    int count = 0;
    for (const auto& [item, rank] : ranks) count += rank - 1;
    return count;
  }
};

constexpr Habits PEOPLE[] = {kGood, kAverage, kCasual};
struct Ten {                               // levels, for the report
  int won[std::size(PEOPLE)][TIERS] = {};  // sums of percents
  int levels[TIERS] = {};
  int helped = 0;  // the first stars of casual people with the best booster
  int upgrades = 0;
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

  // A level is made for a good player with the least coins. A hard one is a close call, and is eased where
  // average people, who earn less, would have to buy their way past it.
  void Write() {
    Tell("plays each level until its key", {double(restaurant_.purse)}, Straight());
    Tell("does so as an average person", {double(restaurant_.purse), REAL * SPENT, kAverage}, Straight());
    tens_.clear();
    Tell("wants all stars, then the extra jobs", {double(restaurant_.purse)}, AllStars(TIERS));
    if (report_) ReportPeople(), ReportBoosters();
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

  // Plays these levels one after the other, and makes those that are not there yet. Average people ease hard
  // ones.
  Story Tell(std::string_view player, Story story, const Turns& turns) {
    if (report_) *report_ += Cat("restaurant ", restaurant_.id, ", somebody who ", player, "\n");
    for (auto [number, tier] : turns) {
      story.reached = std::max(story.reached, number);
      // Who comes back at once has no tips for the second star either.
      rules_.tips = restaurant_.world > 1 || number >= TIPS_FROM_LEVEL || tier == TIERS;
      Level& level = levels_[{number, tier}];
      if (level.orders.empty())
        level = Make(restaurant_.Plan(number, tier), tier < TIERS ? story.ranks : upgrades_.All());
      else if (level.plan.hard > 0 && story.who.name == kAverage.name) Ease(level, story.ranks);
      ShiftResult result = Play(level, story.ranks, Person(story.who));
      if (report_) Report(level, result, story);
      story.coins += result.coins * story.spent;
      // The donut shop sells nothing before its second level is won.
      if (restaurant_.id > 1 || story.reached > 1)
        story.coins = upgrades_.Buy(story.ranks, story.coins, story.reached);
    }
    return story;
  }

  // The highest goal that people still reach as often as the plan says. Other customers come until there is
  // one, and learn to wait longer. A thumb that never rests loses nobody and burns nothing.
  Level Make(const LevelPlan& plan, const Ranks& ranks) {
    const unsigned tries = plan.tier < TIERS ? TRIES : MANY;
    for (int draw = 0; draw < DRAWS; draw++) {
      Level level{plan, MakeOrders(restaurant_, plan, draw), 0, ranks};
      level.plan.wait += std::min(draw, plan.wait);
      bool fair = true;
      int made = INT_MAX;
      for (double tap : {0.3, kTap, 0.4, 0.45}) {
        ShiftResult result = Play(level, ranks, Person({"", tap, tap, tap}));
        fair = fair && result.left + result.burnt == 0;
        made = std::min(made, result.Of(plan.goal));
      }
      if (!fair || (plan.average > 0 && !Play(level, ranks, Person(kAverage)).Keeps(plan.rule))) continue;
      double goal = plan.goal == Goal::Coins ? SURE * made : made - 1;
      for (auto [who, wins] :
           {std::pair{&kGood, plan.good}, {&kAverage, plan.average}, {&kCasual, plan.casual}})
        if (wins > 0) goal = std::min(goal, double(Reached(Tries(level, ranks, *who, {}, tries), wins)));
      if (plan.helped > 0) {
        int best = 0;
        for (const Help& help : Boosters(plan.level))
          best = std::max(best, Reached(Tries(level, ranks, kCasual, help), plan.helped));
        goal = std::min(goal, double(best));
      }
      // Too few likes leave nothing to chance.
      if (goal < 1 || (plan.goal == Goal::Likes && goal < 0.35 * made)) continue;
      level.goal = GoalFor(plan, goal);
      // In the real game it takes less to lose somebody.
      if (plan.rule == Rule::NoLeave) level.plan.wait = int(RESERVE * level.plan.wait);
      return level;
    }
    throw std::runtime_error(
        Cat("restaurant ", restaurant_.id, ", level ", plan.level, ", tier ", plan.tier, ": too fast"));
  }

  // Until average people with these upgrades win it as often as its plan says.
  void Ease(Level& level, const Ranks& ranks) {
    const int reached = Reached(Tries(level, ranks, kAverage, {}, MANY), level.plan.average);
    level.goal = std::min(level.goal, GoalFor(level.plan, reached));
  }

  static int GoalFor(const LevelPlan& plan, double result) {
    constexpr int step = 5;  // coins
    return plan.goal == Goal::Coins ? std::max(step, int(REAL * result / step) * step) : int(result);
  }

  // What such players make in each of their tries, the best first. Nothing counts with a broken rule.
  std::vector<int> Tries(const Level& level, const Ranks& ranks, const Habits& who, const Help& help = {},
                         unsigned tries = TRIES) {
    rules_.help = help;
    std::vector<int> made;
    for (unsigned seed = 1; seed <= tries; seed++) {
      ShiftResult result = Play(level, ranks, Person(who, seed));
      made.push_back(result.Keeps(level.plan.rule) ? result.Of(level.plan.goal) : 0);
    }
    rules_.help = {};
    std::ranges::sort(made, std::greater());
    return made;
  }

  static int Reached(const std::vector<int>& tries, double percent) {
    return tries[size_t(std::ceil(percent / 100 * double(tries.size()))) - 1];
  }

  int PercentWon(const Level& level, const Ranks& ranks, const Habits& who, const Help& help = {}) {
    const std::vector<int> made = Tries(level, ranks, who, help);
    return int(100 * std::ranges::count_if(made, [&](int one) { return one >= level.goal; }) / TRIES);
  }

  ShiftResult Play(const Level& level, const Ranks& ranks, const Person& person) const {
    return PlayShift(restaurant_, upgrades_, ranks, level.plan, level.orders, rules_, person);
  }

  void Report(const Level& level, const ShiftResult& result, const Story& story) {
    static const char* goals[] = {"", "coins", "dishes", "likes"};
    static const char* rules[] = {"", " no-trash", " no-burn", " no-leave"};
    const LevelPlan& plan = level.plan;
    ShiftResult bare = Play(level, {}, Person(kThumb));
    const Ranks& ranks = plan.tier < TIERS ? story.ranks : level.ranks;
    Ten& ten = tens_[(plan.level + 9) / 10 * 10];
    std::string wins;
    for (size_t i = 0; i < std::size(PEOPLE); i++) {
      const int percent = PercentWon(level, ranks, PEOPLE[i]);
      ten.won[i][plan.tier - 1] += percent;
      wins += Cat(PEOPLE[i].name, " ", percent, " %, ");
    }
    ten.levels[plan.tier - 1]++;
    if (plan.tier == 1) {
      ten.helped += PercentWon(level, ranks, kCasual, BestHelp(level));
      ten.upgrades = story.CountUpgrades();
    }
    *report_ +=
        Cat("  ", plan.level, ".", plan.tier, ": ", level.goal, " of ", result.Of(plan.goal), " ",
            goals[int(plan.goal)], " in ", int(result.time), " s, ",
            plan.seconds > 0 ? "clock" : Cat(plan.customers, " customers"), ", every ", plan.pace,
            " s, wait ", plan.wait, rules[int(plan.rule)], plan.hard ? " HARD" : "", "; ", wins, "earns ",
            result.coins, ", purse ", int(story.coins), ", upgrades ", story.CountUpgrades(),
            bare.Of(plan.goal) < level.goal || !bare.Keeps(plan.rule) ? ", lost without" : "", "\n");
  }

  // The table of assets/database/levels/README.md: the three stars and the extra job, for who wants them all.
  void ReportPeople() {
    if (restaurant_.id == 1)
      *report_ +=
          "| levels | upgrades | good | average | casual | with a booster |\n|---|---|---|---|---|---|\n";
    for (const auto& [end, ten] : tens_) {
      *report_ += Cat("| ", restaurant_.world, "-", end - 9, " to ", end, " | ", ten.upgrades, " of ",
                      2 * upgrades_.CountItems(), " |");
      for (const auto& won : ten.won) {
        for (int tier = 0; tier < TIERS; tier++)
          *report_ += Cat(" ", won[tier] / std::max(1, ten.levels[tier]));
        *report_ += " |";
      }
      *report_ += Cat(" ", ten.helped / std::max(1, ten.levels[0]), " |\n");
    }
  }

  // What they are worth: how often casual people win the first two stars with each, and what it costs.
  void ReportBoosters() {
    const Json& shop = tables_.at("BoostShop");
    std::vector<Help> boosters = Boosters(restaurant_.last);
    boosters.insert(boosters.begin(), Help{});
    *report_ += "casual people win";
    for (const Help& help : boosters) {
      int won = 0, count = 0;
      for (const auto& [at, level] : levels_)
        if (at.second < TIERS - 1) won += PercentWon(level, level.ranks, kCasual, help), count++;
      const Json& row = shop[ToText((long long)help.booster)];
      *report_ += help.booster ? Cat(", ", won / count, " % with ", row["NameBoost"].AsText(), " for ",
                                     row["PriceBoost"].Int())
                               : Cat(" ", won / count, " % alone");
    }
    *report_ += "\n";
  }

  int HelpfulBooster(const Level& level) {
    const int booster = BestHelp(level).booster;
    return booster ? booster : -1;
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

  Json GoalRow(const Level& level) {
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
                         {"Boost", plan.hard ? HelpfulBooster(level) : -1},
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

  // Those that can be chosen before a level, the cheapest first.
  std::vector<Help> Boosters(int level) const {
    std::vector<Help> boosters;
    const Json& shop = tables_.at("BoostShop");
    for (int booster : {Help::NoBurning, Help::DoubleCoins, Help::FastCooking, Help::EasyCombo, Help::Hand}) {
      const Json& row = shop[ToText((long long)booster)];
      if (row["LevelUnlock"].Int() <= level || restaurant_.world > 1)
        boosters.push_back({booster, row["Infor"].Number()});
    }
    std::ranges::stable_sort(boosters, {}, [&](const Help& help) {
      return shop[ToText((long long)help.booster)]["PriceBoost"].Int();
    });
    return boosters;
  }

  // With which casual people come closest to the goal.
  Help BestHelp(const Level& level) {
    Help best;
    int most = 0;
    for (const Help& help : Boosters(level.plan.level)) {
      int made = 0;
      for (const int one : Tries(level, level.ranks, kCasual, help)) made += std::min(one, level.goal);
      if (made > most) most = made, best = help;
    }
    return best;
  }

  const Restaurant& restaurant_;
  Tables& tables_;
  Upgrades upgrades_;
  std::string* report_;
  ShiftRules rules_;
  std::map<std::pair<int, int>, Level> levels_;  // by level and tier
  std::map<int, Ten> tens_;                      // by their last level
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
