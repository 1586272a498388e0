// What dishes bring, from the tables of the kitchens.
#include "game/core/LevelState.h"
#include "game/data/DataManager.h"
#include "game/kitchen/Kitchen.h"

namespace {
const DishPrice* FindDish(int restaurant, int dish) {
  // Dishes count from 1, so dish 1 is entry 0; any number outside 1 to the table's size gives
  // null.
  const std::vector<DishPrice>& dishes = Kitchen::Of(restaurant).dishes;
  return dish >= 1 && dish <= int(dishes.size()) ? &dishes[size_t(dish - 1)] : nullptr;
}

// The first matching entry of the price column wins, and an item without one adds nothing to its
// dish.
int PriceOf(int restaurant, int item) {
  for (const KitchenNumber& number : KitchenNumber::All())
    if (number.IsOf(restaurant) && number.item == item && number.column == KitchenColumn::price)
      return int(number.get());
  return 0;
}
}  // namespace

int Common::GetPrice(int idRes, int idFood) {
  static int _currentPrice = 0;  // also the answer for dishes that do not exist
  const DishPrice* dish = FindDish(idRes, idFood);
  const bool isSold = dish && !dish->items.empty();
  // The static keeps the last price. Only a sold dish, or any dish of restaurant 1, clears it
  // first; elsewhere an unsold dish gives the price of the previous call.
  if (isSold || idRes == 1) _currentPrice = 0;
  if (isSold)
    for (int item : dish->items) _currentPrice += PriceOf(idRes, item);
  // Doubled on the way out, so the kept value stays the single price.
  return LevelState::isDoubleCoin ? 2 * _currentPrice : _currentPrice;
}

int Common::GetCoinTips(int idFood) {
  const DishPrice* dish = FindDish(RunState::IDRestaurant, idFood);
  return dish ? dish->tip : 0;
}

void Common::CheckAddScoreAchivement(int idFood) {
  // Every range is checked, so a dish that lies in two of them counts for both.
  for (const CountedDishes& counted : Kitchen::Current().counted)
    if (idFood >= counted.first && idFood <= counted.last)
      DataManager::GetDataAchievement().AddScoreAchiment(counted.achievement, 1);
}
