#pragma once
// Rows of the tables of the shop: what its packs hold and cost.
#include <string>

#include "game/data/Tables.h"

// Of each pair the second value counts during a sale. AllBoost is how many of each booster in IDBoost there
// are, IH the minutes of unlimited lives.
struct TableShop {
  int ID = 0;
  std::string Name;
  int Coins = 0, Coins2 = 0, Gems = 0, Gems2 = 0;
  int Bonus = 0;
  int AllBoost = 0;
  Numbers IDBoost;
  int IH = 0;
  FIELDS(TableShop, ID, Name, Coins, Coins2, Gems, Gems2, Bonus, AllBoost, IDBoost, IH)
};

// By booster; 13 is a life.
struct TableBoostShop {
  int ID = 0;
  std::string NameBoost;
  int PriceBoost = 0;  // gems
  float Infor = 0;
  int LevelUnlock = 0, BonusX3 = 0, Quantity = 0;
  FIELDS(TableBoostShop, ID, NameBoost, PriceBoost, Infor, LevelUnlock, BonusX3, Quantity)
};

struct TableStarterKit {
  int ID = 0;
  std::string Lable;
  int Gem = 0, Coin = 0, AllBoost = 0;
  Numbers IDBoost;
  int Offer = 0;  // the sale's discount
  int Times = 0;  // its duration in hours
  FIELDS(TableStarterKit, ID, Lable, Gem, Coin, AllBoost, IDBoost, Offer, Times)
};

struct PiggyData {
  std::string Lable;
  int Time = 0;  // hours
  int GemPiggyMin = 0, GemPiggyMax = 0, GemColPiggy1 = 0, GemColPiggy2 = 0;
  FIELDS(PiggyData, Lable, Time, GemPiggyMin, GemPiggyMax, GemColPiggy1, GemColPiggy2)
};

struct TableBundle {
  int ID = 0;
  std::string Lable;
  int Gem = 0, AllBoost = 0;
  Numbers IDBoost;
  int Extra = 0, price = 0;
  FIELDS(TableBundle, ID, Lable, Gem, AllBoost, IDBoost, Extra, price)
};

// Products as the store knows them.
struct TableKeyIAP {
  int ID = 0;
  std::string Combo01, Combo02, Combo03, Combo04, Combo05, Combo06, Gem01, Gem02, Gem03, Gem04, Gem05, Gem06,
      Gem07, Gem08, WelcomePack, WelcomepackSale, Superwelcomepack, SuperwelcomepackSale, Megawelcompack,
      MegawelcompackSale, Pigy, SeasonPass;
  FIELDS(TableKeyIAP, ID, Combo01, Combo02, Combo03, Combo04, Combo05, Combo06, Gem01, Gem02, Gem03, Gem04,
         Gem05, Gem06, Gem07, Gem08, WelcomePack, WelcomepackSale, Superwelcomepack, SuperwelcomepackSale,
         Megawelcompack, MegawelcompackSale, Pigy, SeasonPass)
};
struct TableKeyBundleIAP {
  int ID = 0;
  std::string Bundle01, Bundle01Sale, Bundle01Predict, Bundle02, Kit01, Kit01Sale, Kit02, Kit02Sale,
      HelperPack, SeasonPassSale, SeasonPass;
  FIELDS(TableKeyBundleIAP, ID, Bundle01, Bundle01Sale, Bundle01Predict, Bundle02, Kit01, Kit01Sale, Kit02,
         Kit02Sale, HelperPack, SeasonPassSale, SeasonPass)
};

// LstQuantityReward tells for each booster in LstIDBoost how many there are.
struct FeatureData {
  int ID = 0;
  std::string Lable;
  int Gem = 0, IH = 0, Coin = 0;
  Numbers LstIDBoost, LstQuantityReward;
  int LevelUnlock = 0;
  int TimeCountDown = 0;  // hours
  int Bonus = 0, Price = 0;
  FIELDS(FeatureData, ID, Lable, Gem, IH, Coin, LstIDBoost, LstQuantityReward, LevelUnlock, TimeCountDown,
         Bonus, Price)
};
struct IAPObject {
  int ID = 0;
  std::string Lable;
  Numbers LstIDBoost, LstQuantityReward;
  int LevelUnlock = 0, TimeCountDown = 0, Bonus = 0, Price = 0;
  FIELDS(IAPObject, ID, Lable, LstIDBoost, LstQuantityReward, LevelUnlock, TimeCountDown, Bonus, Price)
};

struct AdsCountryItem {
  int ID = 0;
  std::string CountryCode;
  FIELDS(AdsCountryItem, ID, CountryCode)
};

struct ItemExchanceCoinData {
  int index = 0;  // its place among the offers
  int ID = 0, Ads = 0, MaxValue = 0, CoinPrice = 0;
  FIELDS(ItemExchanceCoinData, index, ID, Ads, MaxValue, CoinPrice)
};

struct FirstPurchaseData {
  int Type = 0, Quantity = 0;
  FIELDS(FirstPurchaseData, Type, Quantity)
};

// Gifts for an advert or for gems. Time is how long one must wait for the next, in minutes.
struct TableDailyGift {
  int ID = 0, Reward = 0, Quantity = 0, GemBuy = 0, Time = 0;
  FIELDS(TableDailyGift, ID, Reward, Quantity, GemBuy, Time)
};
struct TableWeeklyGift {
  int ID = 0;
  Numbers Reward, Quantity;
  int GemBuy = 0, Time = 0;
  FIELDS(TableWeeklyGift, ID, Reward, Quantity, GemBuy, Time)
};
