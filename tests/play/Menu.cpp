// A level in which a restaurant's whole menu is ordered.
#include <algorithm>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"
#include "tests/play/Level.h"

namespace {
constexpr int kSeats = 4, kDishesToServe = 2;  // the latter is a kind of goal

// Each dish that has a recipe is ordered once, by customers who fill the counter and never lose patience.
void OrderEverything() {
  std::vector<int> dishes;
  for (const Recipe& recipe : Kitchen::Current().recipes) dishes.push_back(recipe.dish);
  std::ranges::sort(dishes);
  const int count = int(dishes.size()), customers = std::max(kSeats, (count + 2) / 3);
  dishes.resize(size_t(customers) * 3);

  GameSetting::_infoCusLevel.clear();
  for (int i = 0; i < customers; ++i)
    GameSetting::_infoCusLevel[i] = {0, dishes[i], dishes[i + customers], dishes[i + 2 * customers]};
  GameSetting::Max_Cus = GameSetting::CUS_NUM = customers;
  GameSetting::Mode_Level = 0;  // counts customers
  GameSetting::Type_Level = kDishesToServe;
  GameSetting::GOAL = count;
  GameSetting::Condition_Level = 0;
  GameSetting::TIME_CUS = 1000;
  GameSetting::TimeCreateCustomer = 1;
}

// menu 3: the last level of restaurant 3, changed so that it is won by serving every dish once.
const bool added = Scenario::Add("menu", [](const std::string& rest) {
  const auto levels = LevelsOf(IntOf(rest, 1));
  EnterLevel(levels.last, 1, OrderEverything, levels.world);
  Scenario::Frame();
});
}  // namespace
