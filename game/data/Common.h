#pragma once
// The numbers that a level of the current restaurant runs on: cook and burn times and prices at the player's
// upgrades, prices and tips of dishes, the grid on which customers walk, the spin wheel.
#include <array>
#include <vector>

#include "engine/base/Math.h"
#include "game/core/Names.h"
#include "game/data/Property.h"

// A number of restaurant 1 is always read from its upgrade table. What is written only goes to a preference.
template <class T>
struct DonutSource {
  using Type = T;
  const char* name;
  std::string_view kind;  // cook, burn or price
  int item;

  constexpr DonutSource(const char* of, std::string_view what, int number)
      : name(of), kind(what), item(number) {}
  T Get() const;
  void Set(const T& value) { Preferences::SetFloat(name, value); }
};
using DonutTime = Property<DonutSource<float>>;
using DonutPrice = Property<DonutSource<int>>;

struct Common {
  static constexpr int MaxUpgrade = 3;
  static constexpr const char* GamePlay = "GamePlay";

  // Restaurant 1.
  static inline DonutTime TimeCookDonut_Juice{"TimeCookDonut_Juice", "cook", 1},
      TimeCookDonut{"TimeCookDonut", "cook", 2}, TimeBurntDonut{"TimeBurntDonut", "burn", 2};
  static inline DonutPrice DonutJuice_Price{"DonutJuice_Price", "price", 3},
      Donut_Price{"Donut_Price", "price", 4}, Socola_Price{"Socola_Price", "price", 5},
      Hat1_Price{"Hat1_Price", "price", 6}, Kemdau_Price{"Kemdau_Price", "price", 7},
      Hat2_Price{"Hat2_Price", "price", 8};
  static inline int Res1_JuiceMachineSlot = 0;
  static inline int Res1_DecoTable_Bonus = 0, Res1_DecoFlower_Bonus = 0, Res1_DecoChair_Bonus = 0;  // seconds

  // Restaurants 2 to 7.
  static inline float Res2_TimeCookJuice, Res2_TimeCookEgg, Res2_TimeBurntEgg, Res2_TimeCookFlour,
      Res2_TimeBurntFlour, Res2_TimeCookBread;
  static inline int Res2_PriceJuice, Res2_PriceEgg, Res2_PriceBread, Res2_PriceMeat, Res2_PriceFlour,
      Res2_PriceSauce, Res2_PriceFruit, Res2_PriceYogurt;
  static inline float Res3_TimeCookJuice, Res3_TimeCookCrab, Res3_TimeBurntCrab, Res3_TimeCookLobster,
      Res3_TimeBurntLobster, Res3_TimeCookCream;
  static inline int Res3_CrabPrice, Res3_CrabVegePrice, Res3_CrabSaucePrice, Res3_LobsterPrice,
      Res3_LemonPrice, Res3_LobsterSaucePrice, Res3_CreamPrice, Res3_SocolaPrice, Res3_CherryPrice,
      Res3_JuicePrice;
  static inline float Res4_TimeCookCoffee, Res4_TimeCookBurger, Res4_TimeBurntBurger, Res4_TimeCookHotdog,
      Res4_TimeBurntHotdog, Res4_TimeCookPotato;
  static inline int Res4_CoffeePrice, Res4_BunBurgerPrice, Res4_MeatPrice, Res4_TomatoPrice, Res4_VegeB_Price,
      Res4_BunHotdogPrice, Res4_HotdogPrice, Res4_VegeH_Price, Res4_TuongPrice, Res4_PotatoPrice;
  static inline float Res5_TimeCookJuice, Res5_TimeCookFish, Res5_TimeBurntFish, Res5_TimeCookDuck,
      Res5_TimeBurntDuck, Res5_TimeCookMacaron;
  static inline int Res5_JuicePrice, Res5_DuckPrice, Res5_PotatoesPrice, Res5_BeanPrice, Res5_FishPrice,
      Res5_AvocadoPrice, Res5_Caviar_Price, Res5_MacaronPrice;
  static inline float Res6_TimeCookJuice, Res6_TimeCookBread, Res6_TimeBurntBread, Res6_TimeCookEgg,
      Res6_TimeBurntEgg, Res6_TimeCookCake, Res6_TimeCookFood;
  static inline int Res6_JuicePrice, Res6_EggPrice, Res6_OlivePrice, Res6_TomatoPrice, Res6_BreadPrice,
      Res6_CheesePrice, Res6_MeatPrice, Res6_CakePrice, Res6_KemdauPrice, Res6_SocolaPrice;
  static inline float Res7_TimeCookJuice, Res7_TimeCookMeat, Res7_TimeBurntMeat, Res7_TimeCookRedCabbage,
      Res7_TimeBurntRedCabbage, Res7_TimeCookFruit, Res7_TimeCookBread;
  static inline int Res7_JuicePrice, Res7_MeatPrice, Res7_RedCabbagePrice, Res7_BroccoliPrice,
      Res7_DumplingsPrice, Res7_FruitPrice, Res7_BreadPrice, Res7_SausagePrice, Res7_CheesePrice;

  // Restaurant 8.
  static inline float NAMES_5(Res_TimeCookPan), NAMES_5(Res_TimeBurntPan);
  static inline int NAMES_18(Res_Price_Item);

  // Takes the numbers of a restaurant from its upgrade table, at every start of a level.
  static void LoadFoodPrice(int idRes);

  // Of a dish, by its number. Prices double with the booster for it, tips do not.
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
  static constexpr Vec2 posEndLeft{-800, -130},
      posEndRight{800, -130};  // where those leave that were not served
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

  FIELDS(Common, TimeCookDonut_Juice, TimeCookDonut, TimeBurntDonut, DonutJuice_Price, Donut_Price,
         Socola_Price, Hat1_Price, Kemdau_Price, Hat2_Price, Res1_JuiceMachineSlot, Res2_TimeCookJuice,
         Res2_TimeCookEgg, Res2_TimeBurntEgg, Res2_TimeCookFlour, Res2_TimeBurntFlour, Res2_TimeCookBread,
         Res2_PriceJuice, Res2_PriceEgg, Res2_PriceBread, Res2_PriceMeat, Res2_PriceFlour, Res2_PriceSauce,
         Res2_PriceFruit, Res2_PriceYogurt, Res3_TimeCookJuice, Res3_TimeCookCrab, Res3_TimeBurntCrab,
         Res3_TimeCookLobster, Res3_TimeBurntLobster, Res3_TimeCookCream, Res3_CrabPrice, Res3_CrabVegePrice,
         Res3_CrabSaucePrice, Res3_LobsterPrice, Res3_LemonPrice, Res3_LobsterSaucePrice, Res3_CreamPrice,
         Res3_SocolaPrice, Res3_CherryPrice, Res3_JuicePrice, Res4_TimeCookCoffee, Res4_TimeCookBurger,
         Res4_TimeBurntBurger, Res4_TimeCookHotdog, Res4_TimeBurntHotdog, Res4_TimeCookPotato,
         Res4_CoffeePrice, Res4_BunBurgerPrice, Res4_MeatPrice, Res4_TomatoPrice, Res4_VegeB_Price,
         Res4_BunHotdogPrice, Res4_HotdogPrice, Res4_VegeH_Price, Res4_TuongPrice, Res4_PotatoPrice,
         Res5_TimeCookJuice, Res5_TimeCookFish, Res5_TimeBurntFish, Res5_TimeCookDuck, Res5_TimeBurntDuck,
         Res5_TimeCookMacaron, Res5_JuicePrice, Res5_DuckPrice, Res5_PotatoesPrice, Res5_BeanPrice,
         Res5_FishPrice, Res5_AvocadoPrice, Res5_Caviar_Price, Res5_MacaronPrice, Res6_TimeCookJuice,
         Res6_TimeCookBread, Res6_TimeBurntBread, Res6_TimeCookEgg, Res6_TimeBurntEgg, Res6_TimeCookCake,
         Res6_TimeCookFood, Res6_JuicePrice, Res6_EggPrice, Res6_OlivePrice, Res6_TomatoPrice,
         Res6_BreadPrice, Res6_CheesePrice, Res6_MeatPrice, Res6_CakePrice, Res6_KemdauPrice,
         Res6_SocolaPrice, Res7_TimeCookJuice, Res7_TimeCookMeat, Res7_TimeBurntMeat, Res7_TimeCookRedCabbage,
         Res7_TimeBurntRedCabbage, Res7_TimeCookFruit, Res7_TimeCookBread, Res7_JuicePrice, Res7_MeatPrice,
         Res7_RedCabbagePrice, Res7_BroccoliPrice, Res7_DumplingsPrice, Res7_FruitPrice, Res7_BreadPrice,
         Res7_SausagePrice, Res7_CheesePrice, NAMES_5(Res_TimeCookPan), NAMES_5(Res_TimeBurntPan),
         NAMES_18(Res_Price_Item), NAMES_8(SpinRewardPack), NAMES_8(SpinPack), SpinWheelCoins, SpinWheelGems,
         SpinWheelTime, maxFreeSpin, adsSpin, QuantitySpinAfterWatchAds, LoadFoodPrice, GetPrice, GetCoinTips)
};
