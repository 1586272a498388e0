/*
 * Turns two macro lists into fields, so that a number's name, restaurant, column and item are
 * written down once. Rows of restaurant 1 become properties that go through DonutSource on each
 * access; rows of restaurants 2 to 8 become plain static numbers that are 0 until something writes
 * to them. VisitFields walks both lists by name, and KitchenNumber holds the same facts as data,
 * for loops that pick numbers by restaurant or column.
 */
#pragma once
// Numbers that restaurants take from their upgrade tables: seconds to cook and burn, prices. Part of Common.
#include <span>
#include <string_view>
#include <type_traits>

#include "game/data/Property.h"

// The lists paste these names behind KitchenColumn::, so renaming one means changing its rows. The
// column also decides the type of a field: price gives a whole number, cook and burn a float.
enum class KitchenColumn { cook, burn, price };

// One row a number: restaurant, column and item of its table, name.
// clang-format off
#define DONUT_NUMBERS(N) \
  N(1, cook, 1, TimeCookDonut_Juice) N(1, cook, 2, TimeCookDonut) N(1, burn, 2, TimeBurntDonut) \
  N(1, price, 3, DonutJuice_Price) N(1, price, 4, Donut_Price) N(1, price, 5, Socola_Price) \
  N(1, price, 6, Hat1_Price) N(1, price, 7, Kemdau_Price) N(1, price, 8, Hat2_Price)
// An item number is unique only within its restaurant and column: cook 2 and burn 2 of restaurant
// 2 are both times of the egg. Numbers may also skip, as prices of restaurant 5 start at 7, so
// never derive one from a row's position. Names must differ across both lists, because all become
// members of one struct. Each line but the last needs its backslash as the very last character.
#define KITCHEN_NUMBERS(N) \
  N(2, cook, 1, Res2_TimeCookJuice) N(2, cook, 2, Res2_TimeCookEgg) N(2, burn, 2, Res2_TimeBurntEgg) \
  N(2, cook, 3, Res2_TimeCookFlour) N(2, burn, 3, Res2_TimeBurntFlour) N(2, cook, 4, Res2_TimeCookBread) \
  N(2, price, 5, Res2_PriceJuice) N(2, price, 6, Res2_PriceEgg) N(2, price, 7, Res2_PriceBread) \
  N(2, price, 8, Res2_PriceMeat) N(2, price, 9, Res2_PriceFlour) N(2, price, 10, Res2_PriceSauce) \
  N(2, price, 11, Res2_PriceFruit) N(2, price, 12, Res2_PriceYogurt) \
  N(3, cook, 1, Res3_TimeCookJuice) N(3, cook, 2, Res3_TimeCookCrab) N(3, burn, 2, Res3_TimeBurntCrab) \
  N(3, cook, 3, Res3_TimeCookLobster) N(3, burn, 3, Res3_TimeBurntLobster) \
  N(3, cook, 4, Res3_TimeCookCream) N(3, price, 5, Res3_CrabPrice) N(3, price, 6, Res3_CrabVegePrice) \
  N(3, price, 7, Res3_CrabSaucePrice) N(3, price, 8, Res3_LobsterPrice) N(3, price, 9, Res3_LemonPrice) \
  N(3, price, 10, Res3_LobsterSaucePrice) N(3, price, 11, Res3_CreamPrice) \
  N(3, price, 12, Res3_SocolaPrice) N(3, price, 13, Res3_CherryPrice) N(3, price, 14, Res3_JuicePrice) \
  N(4, cook, 1, Res4_TimeCookCoffee) N(4, cook, 2, Res4_TimeCookBurger) \
  N(4, burn, 2, Res4_TimeBurntBurger) N(4, cook, 3, Res4_TimeCookHotdog) \
  N(4, burn, 3, Res4_TimeBurntHotdog) N(4, cook, 4, Res4_TimeCookPotato) N(4, price, 5, Res4_CoffeePrice) \
  N(4, price, 6, Res4_BunBurgerPrice) N(4, price, 7, Res4_MeatPrice) N(4, price, 8, Res4_TomatoPrice) \
  N(4, price, 9, Res4_VegeB_Price) N(4, price, 10, Res4_BunHotdogPrice) N(4, price, 11, Res4_HotdogPrice) \
  N(4, price, 12, Res4_VegeH_Price) N(4, price, 13, Res4_TuongPrice) N(4, price, 14, Res4_PotatoPrice) \
  N(5, cook, 1, Res5_TimeCookJuice) N(5, cook, 2, Res5_TimeCookFish) N(5, burn, 2, Res5_TimeBurntFish) \
  N(5, cook, 3, Res5_TimeCookDuck) N(5, burn, 3, Res5_TimeBurntDuck) N(5, cook, 4, Res5_TimeCookMacaron) \
  N(5, price, 7, Res5_JuicePrice) N(5, price, 8, Res5_DuckPrice) N(5, price, 9, Res5_PotatoesPrice) \
  N(5, price, 10, Res5_BeanPrice) N(5, price, 11, Res5_FishPrice) N(5, price, 12, Res5_AvocadoPrice) \
  N(5, price, 13, Res5_Caviar_Price) N(5, price, 14, Res5_MacaronPrice) \
  N(6, cook, 1, Res6_TimeCookJuice) N(6, cook, 2, Res6_TimeCookBread) N(6, burn, 2, Res6_TimeBurntBread) \
  N(6, cook, 3, Res6_TimeCookEgg) N(6, burn, 3, Res6_TimeBurntEgg) N(6, cook, 4, Res6_TimeCookCake) \
  N(6, cook, 5, Res6_TimeCookFood) N(6, price, 8, Res6_JuicePrice) N(6, price, 9, Res6_EggPrice) \
  N(6, price, 10, Res6_OlivePrice) N(6, price, 11, Res6_TomatoPrice) N(6, price, 12, Res6_BreadPrice) \
  N(6, price, 13, Res6_CheesePrice) N(6, price, 14, Res6_MeatPrice) N(6, price, 15, Res6_CakePrice) \
  N(6, price, 16, Res6_KemdauPrice) N(6, price, 17, Res6_SocolaPrice) \
  N(7, cook, 1, Res7_TimeCookJuice) N(7, cook, 2, Res7_TimeCookMeat) N(7, burn, 2, Res7_TimeBurntMeat) \
  N(7, cook, 3, Res7_TimeCookRedCabbage) N(7, burn, 3, Res7_TimeBurntRedCabbage) \
  N(7, cook, 4, Res7_TimeCookFruit) N(7, cook, 5, Res7_TimeCookBread) N(7, price, 8, Res7_JuicePrice) \
  N(7, price, 9, Res7_MeatPrice) N(7, price, 10, Res7_RedCabbagePrice) N(7, price, 11, Res7_BroccoliPrice) \
  N(7, price, 12, Res7_DumplingsPrice) N(7, price, 13, Res7_FruitPrice) N(7, price, 14, Res7_BreadPrice) \
  N(7, price, 15, Res7_SausagePrice) N(7, price, 16, Res7_CheesePrice) \
  N(8, cook, 1, Res_TimeCookPan1) N(8, cook, 2, Res_TimeCookPan2) N(8, cook, 3, Res_TimeCookPan3) \
  N(8, cook, 4, Res_TimeCookPan4) N(8, cook, 5, Res_TimeCookPan5) N(8, burn, 1, Res_TimeBurntPan1) \
  N(8, burn, 2, Res_TimeBurntPan2) N(8, burn, 3, Res_TimeBurntPan3) N(8, burn, 4, Res_TimeBurntPan4) \
  N(8, burn, 5, Res_TimeBurntPan5) N(8, price, 1, Res_Price_Item1) N(8, price, 2, Res_Price_Item2) \
  N(8, price, 3, Res_Price_Item3) N(8, price, 4, Res_Price_Item4) N(8, price, 5, Res_Price_Item5) \
  N(8, price, 6, Res_Price_Item6) N(8, price, 7, Res_Price_Item7) N(8, price, 8, Res_Price_Item8) \
  N(8, price, 9, Res_Price_Item9) N(8, price, 10, Res_Price_Item10) N(8, price, 11, Res_Price_Item11) \
  N(8, price, 12, Res_Price_Item12) N(8, price, 13, Res_Price_Item13) N(8, price, 14, Res_Price_Item14) \
  N(8, price, 15, Res_Price_Item15) N(8, price, 16, Res_Price_Item16) N(8, price, 17, Res_Price_Item17) \
  N(8, price, 18, Res_Price_Item18)
// clang-format on

// A number of restaurant 1 is always read from the table. What is written only goes to a preference.
template <class T>
struct DonutSource {
  using Type = T;
  // Also the key of the preference that Set writes. Only the pointer is kept, so the text must
  // outlive the source; the lists pass literals, which last for the whole run.
  const char* name;
  KitchenColumn column;
  int item;

  constexpr DonutSource(const char* of, KitchenColumn from, int number)
      : name(of), column(from), item(number) {}
  T Get() const;
  // Assigning 5 to DonutJuice_Price writes 5 under "DonutJuice_Price" and leaves what Get returns
  // as it was. Renaming a row changes the key as well.
  void Set(const T& value) { Preferences::SetFloat(name, value); }
};
using DonutTime = Property<DonutSource<float>>;
using DonutPrice = Property<DonutSource<int>>;

// Those of the other restaurants stay as they were loaded until the next level starts.
struct KitchenNumbers {
// N(1, burn, 2, TimeBurntDonut) becomes a DonutTime of that name, built from "TimeBurntDonut",
// KitchenColumn::burn and 2. The restaurant is dropped, as each row of this list has 1. N is
// undefined after each use because the next list needs another meaning for it.
#define N(restaurant, column, item, name)                                                                \
  static inline std::conditional_t<KitchenColumn::column == KitchenColumn::price, DonutPrice, DonutTime> \
      name{#name, KitchenColumn::column, item};
  DONUT_NUMBERS(N)
#undef N
#define N(restaurant, column, item, name) \
  static inline std::conditional_t<KitchenColumn::column == KitchenColumn::price, int, float> name = 0;
  KITCHEN_NUMBERS(N)
#undef N

  template <class Visitor>
  static void VisitFields(Visitor&& visit) {
// Static members give ordinary pointers, so visit must accept four types: DonutTime*, DonutPrice*,
// float* and int*. The donut shop comes first, then the others in the order of their list.
#define N(restaurant, column, item, name) visit(#name, &KitchenNumbers::name);
    DONUT_NUMBERS(N) KITCHEN_NUMBERS(N)
#undef N
  }
};

// One of them, for what goes through them all.
struct KitchenNumber {
  int restaurant;
  KitchenColumn column;
  // Means nothing without restaurant and column: in the donut shop, 2 stands for both
  // TimeCookDonut and TimeBurntDonut.
  int item;
  std::string_view name;
  // Test it for null before calling. Prices are passed as float, too, though their fields are int.
  void (*set)(float);  // none in the donut shop, whose numbers follow the saved level by themselves
  // Float for prices as well, so that one loop can treat times and prices alike.
  float (*get)();

  // Those of restaurant 8 are named after no dish, and serve all that come after it, too.
  bool IsOf(int id) const { return id == restaurant || (restaurant == 8 && id > 8); }

  // The span only points at the rows and does not own them. They are const: a caller can change a
  // number through set, but not the row itself.
  static std::span<const KitchenNumber> All();
};
