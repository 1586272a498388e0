#include "game/data/Common.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "game/core/LevelState.h"
#include "game/core/RunState.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

SHARED(Common);

namespace {
struct Counted {  // dishes that count for an achievement
  int first, last, achievement;
};
struct Restaurant {
  const char* price = "";   // the member for an ingredient
  const char* dishes = "";  // their ingredients, from dish 1 on
  std::vector<int> tips;
  std::vector<Counted> counted;
};
const Restaurant restaurants[] = {
    {},
    {"*_Price",
     "DonutJuice, Donut, Donut+Socola, Donut+Kemdau, Donut+Socola+Hat1, Donut+Kemdau+Hat2",
     {1, 1, 2, 2, 3, 3, 2, 2},
     {{1, 6, 9}}},
    {"Res2_Price*",
     "Juice, Egg, Egg+Bread, Egg+Meat, Egg+Meat+Bread, Flour, Flour+Sauce, Flour+Fruit, "
     "Flour+Sauce+Fruit, Yogurt",
     {1, 1, 2, 2, 3, 1, 2, 1, 3, 1, 2},
     {{2, 5, 15}, {6, 9, 14}}},
    {"Res3_*Price",
     "Juice, Crab, Crab+CrabVege, Crab+CrabSauce, Crab+CrabVege+CrabSauce, Lobster, Lobster+Lemon, "
     "Lobster+LobsterSauce, Lobster+LobsterSauce+Lemon, Cream, Cream+Socola, Cream+Cherry",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1, 2, 2},
     {{2, 5, 12}, {6, 9, 11}}},
    {"Res4_*Price",
     "Coffee, BunBurger+Meat, BunBurger+Meat+VegeB_, BunBurger+Meat+Tomato, "
     "BunBurger+Meat+Tomato+VegeB_, Hotdog+BunHotdog, Hotdog+BunHotdog+VegeH_, Hotdog+BunHotdog+Tuong, "
     "Hotdog+BunHotdog+VegeH_+Tuong, Potato",
     {1, 2, 3, 3, 4, 2, 3, 3, 4, 1},
     {{2, 5, 25}, {6, 9, 26}}},
    {"Res5_*Price",
     "Juice, Duck, Duck+Potatoes, Duck+Bean, Duck+Potatoes+Bean, Fish, Fish+Avocado, Fish+Caviar_, "
     "Fish+Avocado+Caviar_, Macaron",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1},
     {{2, 5, 28}, {6, 9, 29}}},
    {"Res6_*Price",
     "Juice, Bread, Bread+Cheese, Bread+Meat, Bread+Cheese+Meat, Egg, Egg+Olive, Egg+Tomato, "
     "Egg+Olive+Tomato, Cake, Cake+Kemdau, Cake+Socola",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1, 2, 2},
     {{2, 5, 31}, {6, 9, 32}}},
    {"Res7_*Price",
     "Juice, Fruit, Meat, Meat+RedCabbage, Meat+Broccoli, Meat+RedCabbage+Broccoli, Meat+Dumplings, "
     "Meat+Dumplings+RedCabbage, Meat+Broccoli+Dumplings, Meat+RedCabbage+Broccoli+Dumplings, Bread, "
     "Bread+Sausage, Bread+Cheese",
     {1, 1, 1, 2, 2, 3, 2, 3, 3, 4, 1, 2, 2},
     {{2, 10, 34}, {11, 13, 35}}},
    {"Res_Price_Item*",
     "7, 8+9, 8+9+10, 8+9+11, 8+9+10+11, 8+9+12, 8+9+10+12, 8+9+11+12, 8+9+10+11+12, 8+9+13, 8+9+10+13, "
     "8+9+11+13, 8+9+12+13, 8+9+10+11+13, 8+9+10+12+13, 8+9+11+12+13, 8+9+10+11+12+13, 14, 14+15, 14+16, "
     "14+15+16, 17",
     {1, 2, 3, 3, 4, 3, 4, 4, 5, 3, 4, 4, 4, 5, 5, 5, 6, 1, 2, 2, 3, 1},
     {{2, 17, 37}, {18, 21, 38}}},
    {"", "", {1, 1, 2, 2, 2, 3, 3, 3, 1, 2, 2, 2, 3, 3, 3, 1, 1, 1, 1}, {}},
};

const Restaurant& Of(int restaurant) {
  return restaurants[restaurant >= 1 && restaurant <= 9 ? restaurant : 0];
}

int PriceNamed(std::string_view name) {
  const Field* member = FindSharedType("Common")->FindField(name);
  if (!member) throw std::runtime_error(Cat("Common has no member ", name));
  return member->type->ToJson(member->shared).Int();
}

// An item of the current restaurant at the player's upgrade.
float ItemValue(int restaurant, KitchenColumn column, int item) {
  const int rank = DataManager::GetItemUpgradeData(restaurant, item);
  if (column == KitchenColumn::price) return float(ConnectDB::GetPriceFood(item, rank));
  return ConnectDB::GetCookingTime(item, rank)[column == KitchenColumn::burn];
}

constexpr KitchenNumber numbers[] = {
#define N(restaurant, column, item, name) {restaurant, KitchenColumn::column, item, #name, nullptr},
    DONUT_NUMBERS(N)
#undef N
#define N(restaurant, column, item, name)          \
  {restaurant, KitchenColumn::column, item, #name, \
   [](float value) { Common::name = decltype(Common::name)(value); }},
        KITCHEN_NUMBERS(N)
#undef N
};

// The handlers of the restaurants read cook times from these preferences.
std::string PreferenceOf(const KitchenNumber& number) {
  if (number.name == "Res3_JuicePrice") return "Res3_PriceJuice";
  if (number.name == "Res5_BeanPrice") return "BeanPrice";
  return Cat(number.name, number.restaurant == 8 ? "8" : "");
}
}  // namespace

template <class T>
T DonutSource<T>::Get() const {
  return T(ItemValue(1, column, item));
}
template struct DonutSource<float>;
template struct DonutSource<int>;

std::span<const KitchenNumber> KitchenNumber::All() { return numbers; }

void Common::LoadFoodPrice(int idRes) {
  Preferences::Transaction together;
  for (const KitchenNumber& number : numbers) {
    if (number.restaurant != idRes) continue;
    const float value = ItemValue(idRes, number.column, number.item);
    if (number.set) number.set(value);
    if (number.column == KitchenColumn::price) Preferences::SetInt(PreferenceOf(number), int(value));
    else Preferences::SetFloat(PreferenceOf(number), value);
  }
}

int Common::GetPrice(int idRes, int idFood) {
  static int _currentPrice = 0;  // also the answer for dishes that do not exist
  const Restaurant& restaurant = Of(idRes);
  std::vector<std::string> dishes = Split(restaurant.dishes, ',');
  if (idFood >= 1 && idFood <= int(dishes.size())) {
    _currentPrice = 0;
    for (const std::string& ingredient : Split(dishes[size_t(idFood - 1)], '+')) {
      std::string name = restaurant.price;
      ReplaceAll(name, "*", Trim(ingredient));
      _currentPrice += PriceNamed(name);
    }
  } else if (idRes == 1) {
    _currentPrice = 0;
  }
  return LevelState::isDoubleCoin ? 2 * _currentPrice : _currentPrice;
}

int Common::GetCoinTips(int idFood) {
  const std::vector<int>& tips = Of(RunState::IDRestaurant).tips;
  return idFood >= 1 && idFood <= int(tips.size()) ? tips[size_t(idFood - 1)] : 0;
}

void Common::CheckAddScoreAchivement(int idFood) {
  for (const Counted& counted : Of(RunState::IDRestaurant).counted)
    if (idFood >= counted.first && idFood <= counted.last)
      DataManager::GetDataAchievement().AddScoreAchiment(counted.achievement, 1);
}

int Common::RandomInt(int min, int max) { return Random::Range(min, max); }
float Common::RandomFloat(float min, float max) { return Random::Range(min, max); }

const Common::Paths Common::Donut_LstTypeCus0TakeABar = {{176, 148, 120, 119, 118},
                                                         {176, 148, 120, 121, 122},
                                                         {187, 159, 131, 130, 129, 128, 127, 126},
                                                         {187, 159, 131, 130}};
const Common::Paths Common::Donut_LstTypeCus0TakeABar_Res1 = {{205, 177, 149, 121, 120, 119, 118},
                                                              {205, 177, 149, 121, 122},
                                                              {214, 186, 158, 130, 129, 128, 127, 126},
                                                              {214, 186, 158, 130}};
const Common::Paths Common::Donut_LstTypeCus0TakeABar_Res6 = {{177, 149, 121, 120, 119, 118},
                                                              {177, 149, 121, 122},
                                                              {186, 158, 130, 129, 128, 127, 126},
                                                              {186, 158, 130}};
const Common::Paths Common::Donut_LstPositionStart = {{200, 201, 202, 203, 204}, {219, 218, 217, 216, 215}};
const Common::Paths Common::Donut_LstPositionStart_Res1 = {{228, 229, 230, 231, 232, 233},
                                                           {247, 246, 245, 244, 243, 242}};
const Common::Paths Common::Donut_LstPositionStart_Res6 = {{200, 201, 202, 203, 204, 205},
                                                           {219, 218, 217, 216, 215, 214}};
const Common::Paths Common::Donut_LstTypeCusTakeExit = {{117, 116},
                                                        {121, 120, 119, 118, 117, 116},
                                                        {127, 128, 129, 130, 131, 132, 133, 134, 135, 136},
                                                        {131, 132, 133, 134, 135, 136},
                                                        {207, 206, 205, 204, 203, 202, 201}};
