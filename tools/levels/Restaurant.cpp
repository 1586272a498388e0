/*
 * Turns a restaurant's text description into stations, parts and dishes, and works out the plan of
 * a level and tier from it. The constructor strips comments and hands each line to Read, which
 * goes by the first word. Names become indexes into the lists read so far, so a station must stand
 * above the parts and dishes that name it, and a part above its dishes. Lines with "levels" or
 * "tier" are kept as words; Plan lays those that fit over a default plan, so a mistake in their
 * settings throws there and not while loading.
 */
#include "tools/levels/Restaurant.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {
[[noreturn]] void Fail(const std::string& place, std::string_view what) {
  throw std::runtime_error(Cat(place, ": ", what));
}

// Takes words from the front of a line.
class Reader {
 public:
  Reader(const std::vector<std::string>& words, std::string place, size_t at = 0)
      : words_(words), place_(std::move(place)), at_(at) {}

  bool More() const { return at_ < words_.size(); }
  // Looks at the next word without taking it, so that a caller can stop before a word that belongs
  // to something else.
  bool MoreNumbers() const {
    double number;
    return More() && ReadNumber(words_[at_], number);
  }
  std::string Word() {
    if (!More()) Fail(place_, "something is missing at the end of the line");
    return words_[at_++];
  }
  double Number() {
    std::string word = Word();
    double number;
    if (!ReadNumber(word, number)) Fail(place_, Cat("'", word, "' should be a number"));
    return number;
  }
  // Cuts off a fraction: 2.9 gives 2.
  int Int() { return int(Number()); }
  // Moves on only when the word matches. The increment comes last and is never 0 there, so it does
  // not spoil the result.
  bool Takes(std::string_view word) { return More() && words_[at_] == word && ++at_; }
  bool HasPair() const { return at_ + 1 < words_.size() && isdigit((unsigned char)words_[at_][0]); }
  // 3 5 8-10
  std::vector<int> Levels() {
    std::vector<int> levels;
    while (More() && isdigit((unsigned char)words_[at_][0])) {
      // A single number has the same front and back, so "5" gives just 5, while "8-10" gives 8, 9
      // and 10.
      std::vector<std::string> ends = Split(Word(), '-');
      for (int level = IntOf(ends.front()); level <= IntOf(ends.back()); level++) levels.push_back(level);
    }
    return levels;
  }
  template <class T>
  using Choices = std::initializer_list<std::pair<std::string_view, T>>;
  template <class T>
  bool HasChoice(const Choices<T>& choices) const {
    return More() && std::any_of(choices.begin(), choices.end(),
                                 [&](const auto& choice) { return choice.first == words_[at_]; });
  }
  template <class T>
  T Choice(const Choices<T>& choices) {
    std::string word = Word();
    for (const auto& [name, value] : choices) {
      if (name == word) return value;
    }
    Fail(place_, Cat("unknown word '", word, "'"));
  }

 private:
  // Only a reference: the list of words must outlive the reader.
  const std::vector<std::string>& words_;
  std::string place_;
  size_t at_;
};

constexpr std::initializer_list<std::pair<std::string_view, Goal>> GOALS = {
    {"coins", Goal::Coins}, {"dishes", Goal::Dishes}, {"likes", Goal::Likes}};

constexpr std::initializer_list<std::pair<std::string_view, Gear>> GEARS = {
    {"machines", Gear::Machines}, {"dispenser", Gear::Dispenser}, {"batch", Gear::Batch},
    {"pans", Gear::Pans},         {"ovens", Gear::Ovens},         {"plates", Gear::Plates}};

template <class List>
int IndexOf(const List& list, const std::string& name, const std::string& place) {
  // The index stays right later because Read only ever appends to these lists.
  auto found = std::find_if(list.begin(), list.end(), [&](const auto& item) { return item.name == name; });
  if (found == list.end()) Fail(place, Cat("'", name, "' is not described above"));
  return int(found - list.begin());
}

// An empty list stands for no restriction. That is how a "levels" line holds for all tiers and a
// "tier" line for all levels.
bool Has(const std::vector<int>& list, int value) {
  return list.empty() || std::find(list.begin(), list.end(), value) != list.end();
}
}  // namespace

// One bit for each part index, so parts 0 and 3 give 9. The index must stay below the number of
// bits in an unsigned.
unsigned Dish::PartBits() const {
  unsigned bits = 0;
  for (int part : parts) bits |= 1u << part;
  return bits;
}

Restaurant::Restaurant(const std::string& file, std::string_view description) {
  int line = 0;
  for (const std::string& text : Split(description, '\n')) {
    // Counted before empty lines are dropped, so that messages name the true line.
    line++;
    Words words = Split(text.substr(0, text.find('#')), ' ');
    std::erase(words, "");
    if (!words.empty()) Read(words, Cat(file, ":", line));
  }
  // An id of 0 counts as missing, so a restaurant's number cannot be 0.
  if (id == 0 || dishes.empty() || settings_.empty()) Fail(file, "no restaurant, dishes or levels");
}

void Restaurant::Read(const Words& words, const std::string& place) {
  Reader reader(words, place, 1);
  const std::string& kind = words[0];
  if (kind == "restaurant") {
    id = reader.Int();
    while (reader.More()) {
      std::string word = reader.Word();
      if (word == "world") world = reader.Int();
      else if (word == "levels") first = reader.Int(), last = reader.Int();
      else if (word == "purse") purse = reader.Int();
      else Fail(place, Cat("unknown word '", word, "'"));
    }
  } else if (Reader gear(words, place); gear.HasChoice(GEARS)) {
    // Two readers share the line: gear begins at the first word, reader at the second. The braces
    // evaluate from left to right, which keeps the name before the number.
    Station station{reader.Word(), gear.Choice(GEARS), reader.Int()};
    if (reader.Takes("into")) station.ovens = IndexOf(stations, reader.Word(), place);
    stations.push_back(station);
  } else if (kind == "food") {
    food = reader.Levels();
  } else if (kind == "part") {
    // A part is there from the restaurant's first level unless a step says otherwise, so the
    // "restaurant" line has to come before the parts.
    Part part{reader.Word(), reader.Int(), first};
    if (reader.Takes("from")) part.from = IndexOf(stations, reader.Word(), place);
    if (reader.Takes("step")) {
      // Steps count from 1: with "food 1 5 9", step 2 means level 5. A 0 in the list is a step
      // that does not exist.
      size_t step = size_t(reader.Int());
      if (step < 1 || step > food.size() || food[step - 1] == 0) Fail(place, "no such step of 'food'");
      part.level = food[step - 1];
    }
    if (reader.More()) Fail(place, Cat("unknown word '", reader.Word(), "'"));
    parts.push_back(part);
  } else if (kind == "dish") {
    Dish dish{reader.Int()};
    dish.tip = reader.Int();
    dish.station = IndexOf(stations, reader.Word(), place);
    while (reader.More()) {
      dish.parts.push_back(IndexOf(parts, reader.Word(), place));
      // A dish waits for its latest part: parts from levels 1, 5 and 3 make it a dish of level 5.
      dish.level = std::max(dish.level, parts[size_t(dish.parts.back())].level);
    }
    if (dish.parts.empty()) Fail(place, "a dish needs a part");
    dishes.push_back(dish);
  } else if (kind == "levels" || kind == "tier") {
    Setting setting{{}, {}, words, place};
    if (kind == "tier") setting.tiers = {reader.Int()};
    else setting.levels = reader.Levels();
    settings_.push_back(std::move(setting));
  } else {
    Fail(place, Cat("unknown word '", kind, "'"));
  }
}

void Restaurant::Apply(const Setting& setting, LevelPlan& plan) const {
  Reader reader(setting.words, setting.place, 1);
  // Read has already used these numbers to choose the levels or tier; here they are only skipped.
  reader.Levels();
  // "from > to" changes evenly from the restaurant's first level to its last.
  auto ramp = [&]() -> double {
    // One number holds for all levels. With 10 and 20 on levels 1 to 11, level 6 gets 10 + 10 * 5
    // / 10 = 15. The max avoids a division by 0 in a restaurant with a single level.
    double from = reader.Number();
    if (!reader.MoreNumbers()) return from;
    double to = reader.Number();
    return from + (to - from) * (plan.level - first) / std::max(1, last - first);
  };
  auto round = [](double value) { return int(std::lround(value)); };
  // Words take effect from left to right. "customers" also sets the seconds to 0, so it replaces a
  // clock set earlier, and "seconds" goes to the nearest 5: 63 becomes 65.
  while (reader.More()) {
    std::string word = reader.Word();
    if (word == "on") {
      // For other tiers the rest of the line is dropped, but what stood before "on" has been
      // applied already.
      if (!Has(reader.Levels(), plan.tier)) return;
    } else if (word == "goals") {  // in turn, level after level; each tier begins one further
      std::vector<Goal> goals;
      do {
        goals.push_back(reader.Choice<Goal>(GOALS));
      } while (reader.HasChoice(GOALS));
      // With three goals, the second level at tier 2 takes index (1 + 2 - 1) % 3 = 2, the last of
      // them.
      plan.goal = goals[size_t(plan.level - first + plan.tier - 1) % goals.size()];
    } else if (word == "rule") {
      plan.rule = reader.Choice<Rule>({{"none", Rule::None},
                                       {"no-trash", Rule::NoTrash},
                                       {"no-burn", Rule::NoBurn},
                                       {"no-leave", Rule::NoLeave}});
    } else if (word == "customers") plan.customers = round(ramp()), plan.seconds = 0;
    else if (word == "seconds") plan.seconds = 5 * round(ramp() / 5);
    else if (word == "pace") plan.pace = round(ramp());
    else if (word == "wait") plan.wait = round(ramp());
    else if (word == "combo") plan.combo = round(ramp());
    else if (word == "size") plan.size = ramp();
    else if (word == "good") plan.good = ramp();
    else if (word == "average") plan.average = ramp();
    else if (word == "casual") plan.casual = ramp();
    else if (word == "helped") plan.helped = ramp();
    else if (word == "hard") plan.hard = 1;
    else if (word == "super") plan.hard = 2;
    else if (word == "gems") plan.gems = reader.Int();
    else if (word == "key") plan.key = reader.Int();
    else if (word == "card") plan.card = reader.Int();
    else if (word == "only") plan.only = reader.Levels();
    else if (word == "mix") {
      // A later mix replaces an earlier one as a whole; the two are not merged.
      plan.mix.clear();
      while (reader.HasPair()) {
        int often = reader.Int();
        plan.mix[IndexOf(stations, reader.Word(), setting.place)] = often;
      }
    } else if (word == "orders") {
      // Takes all words to the end of the line, so nothing can follow it. "3+5 7" gives two
      // customers, the first with two dishes. Unlike a mix, the orders of several matching lines
      // add up.
      while (reader.More()) {
        Order order;
        for (const std::string& dish : Split(reader.Word(), '+')) order.dishes.push_back(IntOf(dish));
        plan.first.push_back(order);
      }
    } else {
      Fail(setting.place, Cat("unknown word '", word, "'"));
    }
  }
}

LevelPlan Restaurant::Plan(int level, int tier) const {
  LevelPlan plan{level, tier};
  for (const Setting& setting : settings_) {
    if (Has(setting.levels, level) && Has(setting.tiers, tier)) Apply(setting, plan);
  }
  return plan;
}

// The pointer leads into the list of dishes and holds only as long as that list is unchanged. An
// unknown id gives null.
const Dish* Restaurant::FindDish(int id) const {
  for (const Dish& dish : dishes) {
    if (dish.id == id) return &dish;
  }
  return nullptr;
}

Json Restaurant::FoodRow() const {
  Json row = Json::Object({{"IDRestaurant", id}});
  // The row has 18 columns whatever the description says; steps beyond its list are written as 0.
  for (size_t step = 1; step <= 18; step++)
    row.Set(Cat("Food", step), step <= food.size() ? food[step - 1] : 0);
  return row;
}
