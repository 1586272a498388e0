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
  const char* numbers = "";  // where each item of the upgrade table goes
  const char* price = "";    // the member for an ingredient
  const char* dishes = "";   // their ingredients, from dish 1 on
  std::vector<int> tips;
  std::vector<Counted> counted;
};
const Restaurant restaurants[] = {
    {},
    {"TimeCookDonut_Juice=cook1 TimeCookDonut=cook2 TimeBurntDonut=burn2 DonutJuice_Price=price3 "
     "Donut_Price=price4 "
     "Socola_Price=price5 Hat1_Price=price6 Kemdau_Price=price7 Hat2_Price=price8",
     "*_Price",
     "DonutJuice, Donut, Donut+Socola, Donut+Kemdau, Donut+Socola+Hat1, Donut+Kemdau+Hat2",
     {1, 1, 2, 2, 3, 3, 2, 2},
     {{1, 6, 9}}},
    {"Res2_TimeCookJuice=cook1 Res2_TimeCookEgg=cook2 Res2_TimeBurntEgg=burn2 Res2_TimeCookFlour=cook3 "
     "Res2_TimeBurntFlour=burn3 Res2_TimeCookBread=cook4 Res2_PriceJuice=price5 Res2_PriceEgg=price6 "
     "Res2_PriceBread=price7 Res2_PriceMeat=price8 Res2_PriceFlour=price9 Res2_PriceSauce=price10 "
     "Res2_PriceFruit=price11 Res2_PriceYogurt=price12",
     "Res2_Price*",
     "Juice, Egg, Egg+Bread, Egg+Meat, Egg+Meat+Bread, Flour, Flour+Sauce, Flour+Fruit, Flour+Sauce+Fruit, "
     "Yogurt",
     {1, 1, 2, 2, 3, 1, 2, 1, 3, 1, 2},
     {{2, 5, 15}, {6, 9, 14}}},
    {"Res3_TimeCookJuice=cook1 Res3_TimeCookCrab=cook2 Res3_TimeBurntCrab=burn2 Res3_TimeCookLobster=cook3 "
     "Res3_TimeBurntLobster=burn3 Res3_TimeCookCream=cook4 Res3_CrabPrice=price5 Res3_CrabVegePrice=price6 "
     "Res3_CrabSaucePrice=price7 Res3_LobsterPrice=price8 Res3_LemonPrice=price9 "
     "Res3_LobsterSaucePrice=price10 "
     "Res3_CreamPrice=price11 Res3_SocolaPrice=price12 Res3_CherryPrice=price13 Res3_JuicePrice=price14",
     "Res3_*Price",
     "Juice, Crab, Crab+CrabVege, Crab+CrabSauce, Crab+CrabVege+CrabSauce, Lobster, Lobster+Lemon, "
     "Lobster+LobsterSauce, Lobster+LobsterSauce+Lemon, Cream, Cream+Socola, Cream+Cherry",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1, 2, 2},
     {{2, 5, 12}, {6, 9, 11}}},
    {"Res4_TimeCookCoffee=cook1 Res4_TimeCookBurger=cook2 Res4_TimeBurntBurger=burn2 "
     "Res4_TimeCookHotdog=cook3 "
     "Res4_TimeBurntHotdog=burn3 Res4_TimeCookPotato=cook4 Res4_CoffeePrice=price5 "
     "Res4_BunBurgerPrice=price6 "
     "Res4_MeatPrice=price7 Res4_TomatoPrice=price8 Res4_VegeB_Price=price9 Res4_BunHotdogPrice=price10 "
     "Res4_HotdogPrice=price11 Res4_VegeH_Price=price12 Res4_TuongPrice=price13 Res4_PotatoPrice=price14",
     "Res4_*Price",
     "Coffee, BunBurger+Meat, BunBurger+Meat+VegeB_, BunBurger+Meat+Tomato, BunBurger+Meat+Tomato+VegeB_, "
     "Hotdog+BunHotdog, Hotdog+BunHotdog+VegeH_, Hotdog+BunHotdog+Tuong, Hotdog+BunHotdog+VegeH_+Tuong, "
     "Potato",
     {1, 2, 3, 3, 4, 2, 3, 3, 4, 1},
     {{2, 5, 25}, {6, 9, 26}}},
    {"Res5_TimeCookJuice=cook1 Res5_TimeCookFish=cook2 Res5_TimeBurntFish=burn2 Res5_TimeCookDuck=cook3 "
     "Res5_TimeBurntDuck=burn3 Res5_TimeCookMacaron=cook4 Res5_JuicePrice=price7 Res5_DuckPrice=price8 "
     "Res5_PotatoesPrice=price9 Res5_BeanPrice=price10 Res5_FishPrice=price11 Res5_AvocadoPrice=price12 "
     "Res5_Caviar_Price=price13 Res5_MacaronPrice=price14",
     "Res5_*Price",
     "Juice, Duck, Duck+Potatoes, Duck+Bean, Duck+Potatoes+Bean, Fish, Fish+Avocado, Fish+Caviar_, "
     "Fish+Avocado+Caviar_, Macaron",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1},
     {{2, 5, 28}, {6, 9, 29}}},
    {"Res6_TimeCookJuice=cook1 Res6_TimeCookBread=cook2 Res6_TimeBurntBread=burn2 Res6_TimeCookEgg=cook3 "
     "Res6_TimeBurntEgg=burn3 Res6_TimeCookCake=cook4 Res6_TimeCookFood=cook5 Res6_JuicePrice=price8 "
     "Res6_EggPrice=price9 Res6_OlivePrice=price10 Res6_TomatoPrice=price11 Res6_BreadPrice=price12 "
     "Res6_CheesePrice=price13 Res6_MeatPrice=price14 Res6_CakePrice=price15 Res6_KemdauPrice=price16 "
     "Res6_SocolaPrice=price17",
     "Res6_*Price",
     "Juice, Bread, Bread+Cheese, Bread+Meat, Bread+Cheese+Meat, Egg, Egg+Olive, Egg+Tomato, "
     "Egg+Olive+Tomato, Cake, "
     "Cake+Kemdau, Cake+Socola",
     {1, 1, 2, 2, 3, 1, 2, 2, 3, 1, 2, 2},
     {{2, 5, 31}, {6, 9, 32}}},
    {"Res7_TimeCookJuice=cook1 Res7_TimeCookMeat=cook2 Res7_TimeBurntMeat=burn2 "
     "Res7_TimeCookRedCabbage=cook3 "
     "Res7_TimeBurntRedCabbage=burn3 Res7_TimeCookFruit=cook4 Res7_TimeCookBread=cook5 "
     "Res7_JuicePrice=price8 "
     "Res7_MeatPrice=price9 Res7_RedCabbagePrice=price10 Res7_BroccoliPrice=price11 "
     "Res7_DumplingsPrice=price12 "
     "Res7_FruitPrice=price13 Res7_BreadPrice=price14 Res7_SausagePrice=price15 Res7_CheesePrice=price16",
     "Res7_*Price",
     "Juice, Fruit, Meat, Meat+RedCabbage, Meat+Broccoli, Meat+RedCabbage+Broccoli, Meat+Dumplings, "
     "Meat+Dumplings+RedCabbage, Meat+Broccoli+Dumplings, Meat+RedCabbage+Broccoli+Dumplings, Bread, "
     "Bread+Sausage, "
     "Bread+Cheese",
     {1, 1, 1, 2, 2, 3, 2, 3, 3, 4, 1, 2, 2},
     {{2, 10, 34}, {11, 13, 35}}},
    {"Res_TimeCookPan1=cook1 Res_TimeCookPan2=cook2 Res_TimeCookPan3=cook3 Res_TimeCookPan4=cook4 "
     "Res_TimeCookPan5=cook5 Res_TimeBurntPan1=burn1 Res_TimeBurntPan2=burn2 Res_TimeBurntPan3=burn3 "
     "Res_TimeBurntPan4=burn4 Res_TimeBurntPan5=burn5 Res_Price_Item1=price1 Res_Price_Item2=price2 "
     "Res_Price_Item3=price3 Res_Price_Item4=price4 Res_Price_Item5=price5 Res_Price_Item6=price6 "
     "Res_Price_Item7=price7 Res_Price_Item8=price8 Res_Price_Item9=price9 Res_Price_Item10=price10 "
     "Res_Price_Item11=price11 Res_Price_Item12=price12 Res_Price_Item13=price13 Res_Price_Item14=price14 "
     "Res_Price_Item15=price15 Res_Price_Item16=price16 Res_Price_Item17=price17 Res_Price_Item18=price18",
     "Res_Price_Item*",
     "7, 8+9, 8+9+10, 8+9+11, 8+9+10+11, 8+9+12, 8+9+10+12, 8+9+11+12, 8+9+10+11+12, 8+9+13, 8+9+10+13, "
     "8+9+11+13, "
     "8+9+12+13, 8+9+10+11+13, 8+9+10+12+13, 8+9+11+12+13, 8+9+10+11+12+13, 14, 14+15, 14+16, 14+15+16, 17",
     {1, 2, 3, 3, 4, 3, 4, 4, 5, 3, 4, 4, 4, 5, 5, 5, 6, 1, 2, 2, 3, 1},
     {{2, 17, 37}, {18, 21, 38}}},
    {"", "", "", {1, 1, 2, 2, 2, 3, 3, 3, 1, 2, 2, 2, 3, 3, 3, 1, 1, 1, 1}, {}},
};

const Restaurant& Of(int restaurant) {
  return restaurants[restaurant >= 1 && restaurant <= 9 ? restaurant : 0];
}

const Field& Member(std::string_view name) {
  const Field* member = FindSharedType("Common")->FindField(name);
  if (!member) throw std::runtime_error(Cat("Common has no member ", name));
  return *member;
}

// An item of the current restaurant at the player's upgrade.
float ItemValue(int restaurant, std::string_view kind, int item) {
  int rank = DataManager::GetItemUpgradeData(restaurant, item);
  if (kind == "price") return float(ConnectDB::GetPriceFood(item, rank));
  return ConnectDB::GetCookingTime(item, rank)[kind == "burn"];
}

// The handlers of the restaurants read cook times from these preferences.
std::string PreferenceOf(int restaurant, const std::string& member) {
  if (member == "Res3_JuicePrice") return "Res3_PriceJuice";
  if (member == "Res5_BeanPrice") return "BeanPrice";
  return restaurant == 8 ? member + "8" : member;
}
}  // namespace

template <class T>
T DonutSource<T>::Get() const {
  return T(ItemValue(1, kind, item));
}
template struct DonutSource<float>;
template struct DonutSource<int>;

void Common::LoadFoodPrice(int idRes) {
  Preferences::Transaction together;
  for (const std::string& number : Split(Of(idRes).numbers, ' ')) {
    if (number.empty()) continue;
    size_t equals = number.find('='), digits = number.find_first_of("0123456789", equals);
    std::string name = number.substr(0, equals), kind = number.substr(equals + 1, digits - equals - 1);
    float value = ItemValue(idRes, kind, IntOf(number.substr(digits)));
    if (idRes != 1) Member(name).type->FromJson(Member(name).shared, double(value));
    std::string key = PreferenceOf(idRes, name);
    if (kind == "price") Preferences::SetInt(key, int(value));
    else Preferences::SetFloat(key, value);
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
      _currentPrice += Member(name).type->ToJson(Member(name).shared).Int();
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
