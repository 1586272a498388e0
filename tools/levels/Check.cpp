/*
 * Compares the finished tables with their catalogue, then replays the levels to see whether their
 * goals can be reached. CheckTables gives each catalogued table that is there to a Checker of its
 * own, which goes from the shape to the needed keys, the rows and the rewards, and gathers its
 * complaints. CheckLevels rebuilds orders and a plan from the rows of each level and lets
 * PlayShift play them. Mistakes in the data become lines of text, so one run can list many of
 * them, and an empty result means that there is nothing to complain about.
 */
#include "tools/levels/Check.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "tools/levels/Catalogue.h"
#include "tools/levels/Shift.h"

namespace {
// Kinds of rewards and their amounts, one or a list of each.
constexpr std::pair<const char*, const char*> REWARDS[] = {{"TypeRewardBuy", "CountRewardBuy"},
                                                           {"TypeRewardFree", "CountRewardFree"},
                                                           {"TypeReward", "CountReward"},
                                                           {"TypeReward1", "CountReward1"},
                                                           {"TypeReward2", "CountReward2"},
                                                           {"TypeReward3", "CountReward3"},
                                                           {"LstIDBoost", "LstQuantityReward"},
                                                           {"Reward", "Quantity"},
                                                           {"RewardType", "RewardNum"},
                                                           {"TypeReward1", "NumberReward1"},
                                                           {"TypeReward2", "NumberReward2"},
                                                           {"TypeReward3", "NumberReward3"},
                                                           {"Type1", "Num1"},
                                                           {"TypeBoost1", "Numboost1"},
                                                           {"TypeBoost2", "Numboost2"},
                                                           {"Type", "Quantity"}};

// A value that is no list is read as text with commas, so "3,5" gives 3 and 5. A part that is no
// number becomes -2 and not -1, because CheckRewards skips -1 as "none" and would pass over it.
std::vector<int> ReadList(const Json& list) {
  std::vector<int> values;
  for (const Json& item : list.Items()) values.push_back(item.Int());
  if (!list.IsList()) {
    for (const std::string& item : Split(list.AsText(), ',')) values.push_back(IntOf(item, -2));
  }
  return values;
}

// Double cooking, live music, keys and medals are given nowhere.
bool IsReward(int kind) {
  return kind >= 0 && kind <= 27 && kind != 2 && kind != 12 && kind != 16 && kind != 18;
}

// The signs are those of Table::fields. A column without a sign arrives here as ' ' and must be an
// Int, so 2.5 is refused there but fits '%'.
bool HasKind(const Json& value, char kind) {
  switch (kind) {
    case '$':
      return value.IsText();
    case '%':
      return value.IsNumber();
    case '?':
      return value.GetKind() == Json::Kind::Bool;
    case '*':
      return value.IsList();
    case '&':
      return value.IsObject();
    default:
      return value.GetKind() == Json::Kind::Int;
  }
}

// Serves a single table and keeps only a reference to it, so the catalogue entry must outlive the
// checker.
class Checker {
 public:
  explicit Checker(const Table& table) : table_(table) {
    for (std::string field : Split(table.fields, ' ')) {
      if (field.empty()) continue;
      // A last character that is neither letter nor digit is the sign: "Name$" becomes column
      // "Name" of kind '$'. The cast is needed because isalnum is undefined for negative
      // characters.
      char kind = isalnum((unsigned char)field.back()) ? ' ' : field.back();
      if (kind != ' ') field.pop_back();
      kinds_[field] = kind;
    }
  }

  void Check(const Json& json) {
    bool isList = table_.shape == Shape::List;
    // Stops at once, since everything below reads the table by its shape.
    if (isList ? !json.IsList() : !json.IsObject()) return Say("", "has another shape");
    for (const std::string& keys : Split(table_.needed, ' ')) CheckNeeded(json, keys);
    if (table_.shape == Shape::Object) return CheckRow("", json);
    // Complaints count the rows of a list from 1, so json[0] is row 1.
    for (size_t i = 0; i < json.Items().size(); i++) CheckRow(ToText((long long)i + 1), json[i]);
    for (const auto& [key, value] : json.Members()) {
      if (table_.shape != Shape::TextMap && Number(key) < 0) Say(key, "is no number");
      if (table_.shape == Shape::GroupedMap) {
        if (value.Size() == 0) Say(key, "is an empty group");
        for (const Json& row : value.Items()) CheckRow(key, row);
      } else {
        CheckRow(key, value);
      }
    }
  }

  std::vector<std::string> complaints;

 private:
  // Both ends of a range belong to it: "3-5" asks for "3", "4" and "5". The first dash makes a
  // range, so a needed name cannot contain one.
  void CheckNeeded(const Json& json, const std::string& keys) {  // a name, or 1-8
    size_t dash = keys.find('-');
    if (dash == keys.npos) {
      if (!keys.empty() && !json.Has(keys)) Say(keys, "is missing");
      return;
    }
    for (int key = IntOf(keys.substr(0, dash)); key <= IntOf(keys.substr(dash + 1)); key++) {
      if (!json.Has(ToText((long long)key))) Say(ToText((long long)key), "is missing");
    }
  }

  void CheckRow(const std::string& key, const Json& row) {
    // Without catalogued columns the rewards and boosters below go unchecked too.
    if (kinds_.empty()) return;  // plain values
    if (!row.IsObject()) return Say(key, "is no row");
    // Goes through the columns that the row has, so a catalogued column that is absent brings no
    // complaint.
    for (const auto& [field, value] : row.Members()) {
      auto found = kinds_.find(field);
      if (found == kinds_.end()) Say(key, Cat("has an unknown '", field, "'"));
      else if (!HasKind(value, found->second)) Say(key, Cat("'", field, "' has another kind of value"));
    }
    // Unlike the rewards, -1 is no way to say "none" here.
    if (row.Has("IDBoost")) {
      for (int id : ReadList(row["IDBoost"])) {
        if ((id < 1 || id > 12) && id != 26) Say(key, "'IDBoost' names no booster");
      }
    }
    // Comes after the checks of columns and "IDBoost", which therefore still apply to these
    // tables.
    if (table_.name.starts_with("FreeBoostAds")) return;  // their "Reward" is an amount
    for (auto [kindField, amountField] : REWARDS) {
      // Both columns must be there, because names like "Type" have other uses: in the "GamePlay"
      // tables it is the goal, and no "Quantity" stands beside it.
      if (row.Has(kindField) && row.Has(amountField)) CheckRewards(key, row, kindField, amountField);
    }
  }

  void CheckRewards(const std::string& key, const Json& row, const char* kindField, const char* amountField) {
    std::vector<int> kinds = ReadList(row[kindField]), amounts = ReadList(row[amountField]);
    if (kinds.size() != amounts.size())
      Say(key, Cat("'", kindField, "' and '", amountField, "' differ in length"));
    // Kinds 3,-1,3 with amounts 5,0,0 bring three complaints: the last 3 gives nothing, and each 3
    // is told to repeat itself. The -1 is skipped before its amount is looked at, and may occur
    // more than once.
    for (size_t i = 0; i < kinds.size(); i++) {
      if (kinds[i] == -1) continue;  // none
      if (!IsReward(kinds[i])) Say(key, Cat("'", kindField, "' ", kinds[i], " is no reward"));
      else if (i < amounts.size() && amounts[i] < 1) Say(key, Cat("'", amountField, "' gives nothing"));
      if (std::count(kinds.begin(), kinds.end(), kinds[i]) > 1)
        Say(key, Cat("'", kindField, "' repeats itself"));
    }
  }

  static int Number(const std::string& key) { return IntOf(key, -1); }
  // With an empty key the complaint is about the whole table and names no row.
  void Say(const std::string& key, std::string_view what) {
    complaints.push_back(Cat(table_.name, key.empty() ? " " : ", row ", key, key.empty() ? "" : ": ", what));
  }

  const Table& table_;
  std::map<std::string, char> kinds_;  // by column
};
}  // namespace

std::vector<std::string> CheckTables(const Tables& tables) {
  std::vector<std::string> complaints;
  std::map<std::string, int> known;
  for (const Table& table : Catalogue()) {
    // Noted before the lookup, for the search for uncatalogued names at the end.
    known[table.name]++;
    auto found = tables.find(table.name);
    if (found == tables.end()) {
      if (!table.optional) complaints.push_back(Cat(table.name, " is missing"));
      continue;
    }
    Checker checker(table);
    checker.Check(found->second);
    complaints.insert(complaints.end(), checker.complaints.begin(), checker.complaints.end());
  }
  for (const auto& [name, json] : tables) {
    if (!known.count(name)) complaints.push_back(Cat(name, " is in no one's catalogue"));
  }
  return complaints;
}

// The upgrade, combo, goal and order tables must exist: at() throws for a missing one instead of
// adding a complaint.
std::vector<std::string> CheckLevels(const Restaurant& restaurant, const Tables& tables) {
  std::vector<std::string> complaints;
  Upgrades upgrades(tables.at(Cat("Upgrade", restaurant.id)));
  ShiftRules rules(tables.at("CoinCombo"));
  for (int tier = 1; tier <= TIERS; tier++) {
    const Json& goals = tables.at(Cat("GamePlay", restaurant.id, tier));
    const Json& orderTable = tables.at(Cat("Cus_Order", restaurant.id, tier));
    for (int level = restaurant.first; level <= restaurant.last; level++) {
      auto say = [&](std::string_view what) {
        complaints.push_back(
            Cat("restaurant ", restaurant.id, ", level ", level, ", tier ", tier, ": ", what));
      };
      const Json& row = goals[ToText((long long)level)];
      std::vector<Order> orders;
      bool good = true;
      for (const Json& customer : orderTable[ToText((long long)level)].Items()) {
        Order order;
        for (const char* field : {"IdFood1", "IdFood2", "IdFood3"}) {
          int id = customer[field].Int();
          // An unused place in the order, as OrderRows fills it.
          if (id == 0) continue;
          const Dish* dish = restaurant.FindDish(id);
          if (!dish || dish->level > level) good = false, say(Cat("dish ", id, " is not there yet"));
          // An unknown dish is added as well, so that its customer is not also said to order
          // nothing. PlayShift never gets it, as the level is skipped below.
          order.dishes.push_back(id);
        }
        if (order.dishes.empty()) good = false, say("a customer orders nothing");
        orders.push_back(order);
      }
      if (!row.IsObject() || orders.empty()) say("is missing");
      if (!good || !row.IsObject() || orders.empty()) continue;

      // Reads back what GoalRow in Levels.cpp writes: "CusNum" holds seconds when "Mode" is 1, and
      // customers otherwise.
      LevelPlan plan{level, tier, Goal(row["Type"].Int()), Rule(row["Codition"].Int())};
      (row["Mode"].Int() == 1 ? plan.seconds : plan.customers) = row["CusNum"].Int();
      plan.pace = row["TimeInit"].Int();
      plan.wait = row["TimeWait"].Int();
      plan.combo = row["TimeCombo"].Int();
      // Only levels without a clock need exactly one order for each customer.
      if (plan.seconds == 0 && plan.customers != int(orders.size()))
        say("customers and orders differ in number");
      // The clock shows minutes from 30 on, whatever it counts.
      if (plan.seconds > 0 ? plan.seconds < 30 : plan.customers >= 30)
        say("the counter would show the wrong unit");
      // Must agree with the rule in Writer::Tell, or goals would be checked with other tips than
      // they were made with. It is set anew for each level because `rules` is shared by all of
      // them.
      rules.tips = restaurant.world > 1 || level >= 5 || tier == TIERS;
      // The last tier is played with All() without a level, the same ranks with which Writer::Tell
      // has its goals made.
      ShiftResult best = PlayShift(restaurant, upgrades, tier < TIERS ? upgrades.All(level) : upgrades.All(),
                                   plan, orders, rules);
      // A goal equal to the result still passes: with a result of 240, 240 is accepted and 245 is
      // not.
      if (row["Goal"].Int() < 1 || row["Goal"].Int() > best.Of(plan.goal)) {
        say(Cat("the goal is ", row["Goal"].Int(), ", a good player makes ", best.Of(plan.goal)));
      }
      if (!best.Keeps(plan.rule)) say("its rule cannot be kept");
    }
  }
  return complaints;
}
