#pragma once
// The numbers that a level of the current restaurant runs on: cook and burn times and prices at the player's
// upgrades, prices and tips of dishes, the grid on which customers walk, the spin wheel.
#include <vector>

#include "engine/base/Math.h"
#include "game/core/Names.h"
#include "game/data/KitchenNumbers.h"

struct Common : KitchenNumbers {
  using Base = KitchenNumbers;

  static constexpr int MaxUpgrade = 3;
  static constexpr const char* GamePlay = "GamePlay";

  static inline int Res1_JuiceMachineSlot = 0;
  static inline int Res1_DecoTable_Bonus = 0, Res1_DecoFlower_Bonus = 0, Res1_DecoChair_Bonus = 0;  // seconds

  // Takes the numbers of a restaurant from its upgrade table, at every start of a level.
  static void LoadFoodPrice(int idRes);

  // Of a dish, by its number, as the kitchens' tables say, see game/kitchen/DishPrices.cpp. Prices double
  // with the booster for it, tips do not.
  static int GetPrice(int idRes, int idFood);
  static int GetPriceDonut(int idFood) { return GetPrice(1, idFood); }
  static int GetPriceRes2(int idFood) { return GetPrice(2, idFood); }
  static int GetPriceRes3(int idFood) { return GetPrice(3, idFood); }
  static int GetPriceRes4(int idFood) { return GetPrice(4, idFood); }
  static int GetPriceRes5(int idFood) { return GetPrice(5, idFood); }
  static int GetPriceRes6(int idFood) { return GetPrice(6, idFood); }
  static int GetPriceRes7(int idFood) { return GetPrice(7, idFood); }
  static int GetPriceRes8(int idFood) { return GetPrice(8, idFood); }
  static int GetCoinTips(int idFood);
  static void CheckAddScoreAchivement(int idFood);  // counts the dish for its achievement

  static int RandomInt(int min, int max);  // max is never drawn
  static float RandomFloat(float min, float max);

  // Customers walk from node to node of a grid. Node n is in column n % sizeMapX and row n / sizeMapX.
  static constexpr int sizeMapX = 28, sizeMapY = 12;
  static constexpr float posX = -1036.8f, posY = -396, sizeWidth = 76.8f, sizeHeight = 72;
  static constexpr Vec2 posEndLeft{-800, -130}, posEndRight{800, -130};  // those go there who were not served
  using Paths = std::vector<std::vector<int>>;
  static const Paths Donut_LstTypeCus0TakeABar, Donut_LstTypeCus0TakeABar_Res1,
      Donut_LstTypeCus0TakeABar_Res6;
  static const Paths Donut_LstPositionStart, Donut_LstPositionStart_Res1, Donut_LstPositionStart_Res6;
  static const Paths Donut_LstTypeCusTakeExit;
  static inline Preference<float> TimeWalkCus{"TimeWalkCus", 0.25f}, TimeWalkCusOut{"TimeWalkCusOut", 0.25f},
      TimeWalkCusIn{"TimeWalkCusIn", 0.25f};
  static inline Preference<float> SpeedCusOut{"SpeedCusOut", 300.f};  // units per second

  // The spin wheel: amounts and weights of its eight slices.
  static inline int NAMES_8(SpinRewardPack), NAMES_8(SpinPack);
  static inline int SpinWheelCoins = 0, SpinWheelGems = 0, SpinWheelTime = 0, maxFreeSpin = 0, adsSpin = 0,
                    QuantitySpinAfterWatchAds = 0;

  FIELDS(Common, Res1_JuiceMachineSlot, NAMES_8(SpinRewardPack), NAMES_8(SpinPack), SpinWheelCoins,
         SpinWheelGems, SpinWheelTime, maxFreeSpin, adsSpin, QuantitySpinAfterWatchAds, LoadFoodPrice,
         GetPrice, GetCoinTips)
};
