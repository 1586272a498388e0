/*
 * Carries the kitchen numbers of a restaurant from its upgrade table to where a level reads them,
 * and holds the paths of the customers. The table of numbers joins restaurant, column and item
 * with a name, setter and getter; LoadFoodPrice walks it, asks ItemValue at the player's rank, and
 * stores the result in the field and the preferences. Donut numbers are worked out by DonutSource
 * when they are read.
 */
#include "game/data/Common.h"

#include "engine/time/Clock.h"
#include "game/core/LevelProgress.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

SHARED(Common);

namespace {
// An item of the current restaurant at the player's upgrade.
float ItemValue(int restaurant, KitchenColumn column, int item) {
  // The rank is asked for the given restaurant, the value for the current one, so both must be the
  // same.
  const int rank = DataManager::GetItemUpgradeData(restaurant, item);
  if (column == KitchenColumn::price) return float(ConnectDB::GetPriceFood(item, rank));
  // The pair is {seconds to cook, seconds to burn}; the comparison serves as index, 1 for burn and
  // 0 for cook.
  return ConnectDB::GetCookingTime(item, rank)[column == KitchenColumn::burn];
}

// Donut rows have a null setter. The other setters cast to the field's own type, so an int field
// drops the fraction.
constexpr KitchenNumber numbers[] = {
#define N(restaurant, column, item, name) \
  {restaurant, KitchenColumn::column, item, #name, nullptr, [] { return float(Common::name); }},
    DONUT_NUMBERS(N)
#undef N
#define N(restaurant, column, item, name)                             \
  {restaurant,                                                        \
   KitchenColumn::column,                                             \
   item,                                                              \
   #name,                                                             \
   [](float value) { Common::name = decltype(Common::name)(value); }, \
   [] { return float(Common::name); }},
        KITCHEN_NUMBERS(N)
#undef N
};

// The handlers of the restaurants read cook times from these preferences.
std::string PreferenceOf(const KitchenNumber& number, int restaurant) {
  if (number.name == "Res3_JuicePrice") return "Res3_PriceJuice";
  if (number.name == "Res5_BeanPrice") return "BeanPrice";
  // A row of restaurant 8 gets the number of the loaded restaurant appended: X becomes X8 for
  // restaurant 8.
  return number.restaurant == 8 ? Cat(number.name, restaurant) : std::string(number.name);
}
}  // namespace

template <class T>
T DonutSource<T>::Get() const {
  return T(ItemValue(1, column, item));
}
// Get is defined here and not in a header, so each type in use must be instantiated here to link.
template struct DonutSource<float>;
template struct DonutSource<int>;

std::span<const KitchenNumber> KitchenNumber::All() { return numbers; }

void Common::LoadFoodPrice(int idRes) {
  if (!LevelsOf(idRes).world) return;  // it has no table
  Preferences::Transaction together;
  for (const KitchenNumber& number : numbers) {
    if (!number.IsOf(idRes)) continue;
    const float value = ItemValue(idRes, number.column, number.item);
    if (number.set) number.set(value);
    if (number.column == KitchenColumn::price) Preferences::SetInt(PreferenceOf(number, idRes), int(value));
    else Preferences::SetFloat(PreferenceOf(number, idRes), value);
  }
}

int Common::RandomInt(int min, int max) { return Random::Range(min, max); }
float Common::RandomFloat(float min, float max) { return Random::Range(min, max); }

// Node 176 is row 6, column 8 of the 28 wide grid; the first path goes to row 4 and then to column
// 6, node 118. The first two continue the first start path, the last two the second.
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
// The last node must border the first of the paths above: 204 - 28 = 176 and 215 - 28 = 187.
const Common::Paths Common::Donut_LstPositionStart = {{200, 201, 202, 203, 204}, {219, 218, 217, 216, 215}};
const Common::Paths Common::Donut_LstPositionStart_Res1 = {{228, 229, 230, 231, 232, 233},
                                                           {247, 246, 245, 244, 243, 242}};
const Common::Paths Common::Donut_LstPositionStart_Res6 = {{200, 201, 202, 203, 204, 205},
                                                           {219, 218, 217, 216, 215, 214}};
// The first four go on from where the paths above end: 118 to 117, 122 to 121, 126 to 127, 130 to
// 131. The fifth has no such partner and runs along row 7.
const Common::Paths Common::Donut_LstTypeCusTakeExit = {{117, 116},
                                                        {121, 120, 119, 118, 117, 116},
                                                        {127, 128, 129, 130, 131, 132, 133, 134, 135, 136},
                                                        {131, 132, 133, 134, 135, 136},
                                                        {207, 206, 205, 204, 203, 202, 201}};
