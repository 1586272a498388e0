/*
 * Builds the list of orders that customers bring to a level. MakeOrders starts with the orders
 * written into the plan and fills the rest from a weighted menu, in which MakeMenu repeats a dish
 * id as often as it should be likely. One generator, seeded from the arguments, makes the draws in
 * sequence, so an added or moved draw changes the orders after it.
 */
#include "tools/levels/Orders.h"

#include <algorithm>
#include <random>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {
constexpr int LOTS = 100;  // in the menu for each share of the mix

bool IsNew(const Dish& dish, const LevelPlan& plan) { return plan.tier == 1 && dish.level == plan.level; }

// Each dish as often as it is likely: new and rich ones more often.
std::vector<int> MakeMenu(const Restaurant& restaurant, const LevelPlan& plan) {
  std::map<int, int> lots, ofStation;
  for (const Dish& dish : restaurant.dishes) {
    if (dish.level > plan.level || (!plan.only.empty() && !std::ranges::count(plan.only, dish.id))) continue;
    bool fresh = IsNew(dish, plan) && plan.level > restaurant.first;
    ofStation[dish.station] += lots[dish.id] = 1 + int(dish.parts.size());
    if (fresh) lots[dish.id] = plan.mix.empty() ? 5 : 2 * lots[dish.id];
  }
  std::vector<int> menu;
  for (auto [dish, count] : lots) {
    int station = restaurant.FindDish(dish)->station;
    // With a mix of 3 for a station whose dishes have 4 and 2 lots, these get 4 * 100 * 3 / 6 =
    // 200 and 100 entries. A station outside the mix gets none.
    if (!plan.mix.empty())
      count = count * LOTS * (plan.mix.contains(station) ? plan.mix.at(station) : 0) / ofStation[station];
    menu.insert(menu.end(), size_t(count), dish);
  }
  if (menu.empty()) throw std::runtime_error(Cat("level ", plan.level, " has no dishes"));
  return menu;
}
}  // namespace

std::vector<Order> MakeOrders(const Restaurant& restaurant, const LevelPlan& plan, int draw) {
  std::mt19937 random(unsigned(draw * 100000 + restaurant.id * 10000 + plan.level * 10 + plan.tier));
  std::vector<int> menu = MakeMenu(restaurant, plan);
  std::vector<Order> orders = plan.first;
  // The first customer asks for one dish only: the plainest new one, if there is any.
  auto fresh = std::ranges::find_if(restaurant.dishes, [&](const Dish& dish) { return IsNew(dish, plan); });
  if (orders.empty() && fresh != restaurant.dishes.end()) orders.push_back({{fresh->id}});
  size_t count = plan.seconds > 0 ? size_t(plan.seconds / plan.pace + 4) : size_t(plan.customers);
  while (orders.size() < count) {
    // A size of 1.4 gives two dishes in about 40 of 100 draws and one in the others.
    double size = orders.empty() ? 1 : plan.size + double(random() % 1000) / 1000;
    Order order;
    // A dish already in the order is drawn again; the limit ends this when the menu has too few
    // different dishes.
    for (int tries = 0; tries < 20 && int(order.dishes.size()) < std::min(3, int(size)); tries++) {
      int dish = menu[random() % menu.size()];
      if (!std::ranges::count(order.dishes, dish)) order.dishes.push_back(dish);
    }
    orders.push_back(order);
  }
  orders.resize(count);
  return orders;
}
