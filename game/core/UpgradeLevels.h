/*
 * Turns one list of upgrades into constants that stand for a question, not an answer. A constant
 * holds a restaurant and an item number; converting it to int calls Get, which asks DataManager at
 * that moment. The same list is expanded a second time to visit the constants by name, and the
 * ValueTypeOf specialization tells reflection how to read one. A new row therefore yields both the
 * constant and its name.
 */
#pragma once
// How far the player has upgraded each kitchen item, 1 to 3, by the item's name. Part of GameSetting.
#include "engine/base/Values.h"

// One row an item: its restaurant, its number there, its name. Restaurant 0 is the current one.
// clang-format off
#define UPGRADE_LEVELS(UP) \
  UP(1, 1, DonutMachine_Juice_Up) UP(1, 2, Pan_Donut_Up) UP(1, 3, DonutJuice_Up) UP(1, 4, Donut_Up) \
  UP(1, 5, Socola_Up) UP(1, 6, Hat1_Up) UP(1, 7, Kemdau_Up) UP(1, 8, Hat2_Up) UP(1, 9, Res1_Storage_Up) \
  UP(2, 1, Res2_Machine_Juice_Up) UP(2, 2, Pan_Egg_Up) UP(2, 3, Pan_Flour_Up) \
  UP(2, 4, Res2_MachineYogurt_Up) UP(2, 5, Res2_Juice_Up) UP(2, 6, Res2_Egg_Up) UP(2, 7, Res2_Bread_Up) \
  UP(2, 8, Res2_Meat_Up) UP(2, 9, Res2_Flour_Up) UP(2, 10, Res2_Sauce_Up) UP(2, 11, Res2_Fruit_Up) \
  UP(2, 12, Res2_Yogurt_Up) UP(2, 13, Res2_Storage1_Up) UP(2, 14, Res2_Storage2_Up) \
  UP(3, 1, Res3_MachineJuice_Up) UP(3, 2, Pan_Crab_Up) UP(3, 3, Pan_Lobster_Up) UP(3, 4, Pan_Cream_Up) \
  UP(3, 5, Crab_Up) UP(3, 6, Crab_Vege_Up) UP(3, 7, Crab_Sauce_Up) UP(3, 8, Lobster_Up) \
  UP(3, 9, Lobster_Lemon_Up) UP(3, 10, Lobster_Sauce_Up) UP(3, 11, Cream_Up) UP(3, 12, Cream_Socola_Up) \
  UP(3, 13, Cream_Cherry_Up) UP(3, 14, Res3_Juice_Up) UP(3, 15, Res3_Storage1_Up) \
  UP(3, 16, Res3_Storage2_Up) \
  UP(4, 1, Res4_JuiceMachine_Up) UP(4, 2, Res4_BurgerPan_Up) UP(4, 3, Res4_HotdogPan_Up) \
  UP(4, 4, Res4_PotoFryer_Up) UP(4, 5, Res4_Juice_Up) UP(4, 6, Res4_BunBurrger_Up) UP(4, 7, Res4_Meat_Up) \
  UP(4, 8, Res4_Tomato_Up) UP(4, 9, Res4_VegetableB_Up) UP(4, 10, Res4_BunHot_Up) \
  UP(4, 11, Res4_HotDog_Up) UP(4, 12, Res4_VegetableH_Up) UP(4, 13, Res4_Ketchup_Up) \
  UP(4, 14, Res4_Potato_Up) UP(4, 15, Res4_PlateBurger_Up) UP(4, 16, Res4_PlateHotdog_Up) \
  UP(5, 1, Res5_JuiceMachine_Up) UP(5, 2, Res5_FishPan_Up) UP(5, 3, Res5_DuckPan_Up) \
  UP(5, 4, Res5_MacaronMachine_Up) UP(5, 5, Res5_PlateDuck_Up) UP(5, 6, Res5_PlateFish_Up) \
  UP(5, 7, Res5_Juice_Up) UP(5, 8, Res5_Duck_Up) UP(5, 9, Res5_Potatoes_Up) UP(5, 10, Res5_Bean_Up) \
  UP(5, 11, Res5_Fish_Up) UP(5, 12, Res5_Avocado_Up) UP(5, 13, Res5_Caviar_Up) UP(5, 14, Res5_Macaron_Up) \
  UP(6, 1, Res6_JuiceMachine_Up) UP(6, 2, Res6_BreadPan_Up) UP(6, 3, Res6_EggPan_Up) \
  UP(6, 4, Res6_CakeMachine_Up) UP(6, 5, Res6_FoodCook_Up) UP(6, 6, Res6_PlateBread_Up) \
  UP(6, 7, Res6_PlateEgg_Up) UP(6, 8, Res6_Juice_Up) UP(6, 9, Res6_Egg_Up) UP(6, 10, Res6_Olive_Up) \
  UP(6, 11, Res6_Tomato_Up) UP(6, 12, Res6_Bread_Up) UP(6, 13, Res6_Cheese_Up) UP(6, 14, Res6_Meat_Up) \
  UP(6, 15, Res6_Cake_Up) UP(6, 16, Res6_kemdau_Up) UP(6, 17, Res6_Socola_Up) \
  UP(7, 1, Res7_JuiceMachine_Up) UP(7, 2, Res7_MeatPan_Up) UP(7, 3, Res7_RedCabbagePan_Up) \
  UP(7, 4, Res7_FruitMachine_Up) UP(7, 5, Res7_Owen_Up) UP(7, 6, Res7_PlateMeat_Up) \
  UP(7, 7, Res7_PlateToas_Up) UP(7, 8, Res7_Juice_Up) UP(7, 9, Res7_Meat_Up) UP(7, 10, Res7_RedCabbage_Up) \
  UP(7, 11, Res7_Broccoli_Up) UP(7, 12, Res7_Dumplings_Up) UP(7, 13, Res7_Fruits_Up) \
  UP(7, 14, Res7_Bread_Up) UP(7, 15, Res7_Sausage_Up) UP(7, 16, Res7_Cheese_Up) \
  UP(0, 1, Res_Item1_Up) UP(0, 2, Res_Item2_Up) UP(0, 3, Res_Item3_Up) UP(0, 4, Res_Item4_Up) \
  UP(0, 5, Res_Item5_Up) UP(0, 6, Res_Item6_Up) UP(0, 7, Res_Item7_Up) UP(0, 8, Res_Item8_Up) \
  UP(0, 9, Res_Item9_Up) UP(0, 10, Res_Item10_Up) UP(0, 11, Res_Item11_Up) UP(0, 12, Res_Item12_Up) \
  UP(0, 13, Res_Item13_Up) UP(0, 14, Res_Item14_Up) UP(0, 15, Res_Item15_Up) UP(0, 16, Res_Item16_Up) \
  UP(0, 17, Res_Item17_Up) UP(0, 18, Res_Item18_Up)
// clang-format on

struct UpgradeLevel {
  // Restaurant 0 is resolved at each read from RunState::IDRestaurant; item is the number within
  // that restaurant, counted from 1.
  int restaurant, item;
  int Get() const;
  // The conversion is implicit, so Pan_Egg_Up >= 2 compares the level itself. Each use is a fresh
  // lookup; keep the result in an int where one value must hold throughout.
  operator int() const { return Get(); }
};
// Must stay ahead of the first use of ValueTypeOf<UpgradeLevel>, since a specialization declared
// after that makes the program ill-formed.
template <>
struct ValueTypeOf<UpgradeLevel> {
  static const ValueType& Get();
};

struct UpgradeLevels {
// UP(2, 3, Pan_Flour_Up) gives Pan_Flour_Up{2, 3}, item 3 of restaurant 2. Being constexpr, the
// constants need no definition elsewhere, while the level behind them can still change.
#define UP(restaurant, item, name) static constexpr UpgradeLevel name{restaurant, item};
  UPGRADE_LEVELS(UP)
#undef UP

  template <class Visitor>
  static void VisitFields(Visitor&& visit) {
// #name turns the identifier into text, so renaming a row also renames it for whoever looks it up
// by string.
#define UP(restaurant, item, name) visit(#name, &UpgradeLevels::name);
    UPGRADE_LEVELS(UP)
#undef UP
  }
};
