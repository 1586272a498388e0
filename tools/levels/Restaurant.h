#pragma once
// What a restaurant's description says (assets/database/levels/README.md explains the words).
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

inline constexpr int TIERS = 4;           // a level's three star ranks, then the extra job
inline constexpr int EXTRA_PATIENCE = 5;  // seconds for a dish while others are still missing

// Written into the columns "Type" and "Codition".
enum class Goal { Coins = 1, Dishes = 2, Likes = 3 };
enum class Rule { None, NoTrash, NoBurn, NoLeave };

enum class Gear { Machines, Dispenser, Batch, Pans, Ovens, Plates };

struct Station {
  std::string name;
  Gear gear;
  int item = 0;    // its number in the restaurant's upgrade table, which tells how many and how fast
  int ovens = -1;  // of plates: the station that bakes their dishes
};

struct Part {
  std::string name;
  int item = 0;   // the upgrade item that holds its price
  int level = 0;  // there from this level on
  int from = -1;  // the station that cooks it for a plate
};

struct Dish {
  int id = 0;
  int station = 0;  // its plates, or the machine that serves it
  int tip = 0;
  int level = 0;  // the first level at which all of it is there
  std::vector<int> parts;

  unsigned PartBits() const;
};

struct Order {
  std::vector<int> dishes;  // one to three ids
};

struct LevelPlan {
  int level = 0, tier = 0;
  Goal goal = Goal::Coins;
  Rule rule = Rule::None;
  int customers = 0;
  int seconds = 0;  // above 0: the level runs against the clock
  int pace = 0;     // seconds between two customers
  int wait = 0;     // seconds a customer waits
  int combo = 0;    // seconds until a combo ends
  double size = 1;  // dishes in an order, on average
  // Percent of the tries that such people win (tests/play/Person.h); 0: does not matter.
  double good = 0, average = 0, casual = 0;
  double helped = 0;         // casual ones with the booster that helps most
  int hard = 0;              // 1 hard, 2 super-hard; as many gems for the win
  int gems = 0;              // for the win, besides
  int key = 1, card = 1;     // the tier whose win gives them
  std::vector<int> only;     // the only dishes ordered; all that are there when empty
  std::map<int, int> mix;    // by station: how often its dishes are ordered
  std::vector<Order> first;  // what the first customers order
};

class Restaurant {
 public:
  int id = 0, world = 0, first = 0, last = 0;  // first and last level
  int purse = 0;                               // coins that a player brings along
  std::vector<int> food;                       // the levels "Food1", "Food2" ... at which the kitchen grows
  std::vector<Station> stations;
  std::vector<Part> parts;
  std::vector<Dish> dishes;

  // Throws with file and line when the description makes no sense.
  Restaurant(const std::string& file, std::string_view description);

  LevelPlan Plan(int level, int tier) const;
  const Dish* FindDish(int id) const;
  Json FoodRow() const;  // its row of the table "Food"

 private:
  using Words = std::vector<std::string>;
  struct Setting {
    std::vector<int> levels, tiers;
    Words words;
    std::string place;  // file and line
  };
  void Read(const Words& words, const std::string& place);
  void Apply(const Setting& setting, LevelPlan& plan) const;

  std::vector<Setting> settings_;  // later ones win
};
