#pragma once
// Everything that is sold for money: the products, their prices, and what each one gives. A purchase is
// granted from here alone, so it needs no seller that is still on the screen.
#include <functional>
#include <span>
#include <string>

#include "game/data/Property.h"

class IAPControler;

// In US dollars. They count towards what the player has spent; labels show the store's prices.
struct ListPrices {
  static constexpr float priceIAP_COMBO1 = 1.99f, priceIAP_COMBO2 = 5.99f, priceIAP_COMBO3 = 14.99f,
                         priceIAP_COMBO4 = 29.99f, priceIAP_COMBO5 = 49.99f, priceIAP_COMBO6 = 99.99f;
  static constexpr float priceIAP_GEM_PACK1 = 1.99f, priceIAP_GEM_PACK2 = 4.99f, priceIAP_GEM_PACK3 = 9.99f,
                         priceIAP_GEM_PACK4 = 14.99f, priceIAP_GEM_PACK5 = 19.99f,
                         priceIAP_GEM_PACK6 = 24.99f, priceIAP_GEM_PACK7 = 49.99f,
                         priceIAP_GEM_PACK8 = 99.99f;
  static constexpr float priceIAP_STARTERPARK = 6.99f, priceIAP_STARTERPARK_SALESOFF = 2.99f,
                         priceIAP_SPECIAL_OFFER = 6.99f, priceIAP_SPECIAL_OFFER_SALEOFF = 3.99f,
                         priceIAP_SUPER_WELCOMEPACK = 24.99f, priceIAP_SUPER_WELCOMEPACK_SALE = 4.99f,
                         priceIAP_MEGA_WELCOMEPACK = 64.99f, priceIAP_MEGA_WELCOMEPACK_SALE = 19.99f,
                         priceIAP_MEGA_PACK = 14.99f;
  static constexpr float priceIAP_Bundle1 = 4.99f, priceIAP_Bundle1_Sale = 2.99f,
                         priceIAP_LimatedSale = 2.99f;
  static constexpr float priceIAP_StarterKit1 = 14.99f, priceIAP_StarterKit1_Sale = 3.99f,
                         priceIAP_StarterKit2 = 49.99f, priceIAP_StarterKit2_Sale = 9.99f;
  static constexpr float priceIAP_PiggyBank = 2.99f, priceIAP_HELPER_PACK = 1.99f,
                         priceIAP_SEASONPASS = 6.99f, priceIAP_Xmas = 2.99f;
};

// What only the moment of the tap knows. The store keeps it with the purchase.
struct Order {
  bool fromRow = false;  // of the shop: the welcome pack and the bundle differ there
  int restaurant = 0;
  int piggy = 0;        // gems in it
  int helper = 0;       // the kind of the helper pack
  std::string product;  // its name in Products: the store's names change with the tables
  int world = 0;        // whose coins it brings; 0 in orders of an earlier version
  FIELDS(Order, fromRow, restaurant, piggy, helper, product, world)

  static Order Now(bool fromRow = false);
};

struct Sale {
  std::string NamePack;  // for the report of a retry; empty: that of the sale before stays
  float Price = 0;       // and its price there
  float total = 0;       // added to what the player has spent
  std::string item;      // for the report of its success,
  float itemPrice = 0;
  int itemGems = 0;
  std::string itemName;  // where it is not the item
  std::function<void(IAPControler&)> give;
  bool isSeasonPass = false;
};

struct ShopProduct {
  const Preference<std::string>& id;
  float price;  // that the store asks, US dollars
  Sale (*describe)(const ShopProduct&, const Order&);
  int number = 0;  // among its kind
  bool sale = false;

  std::string_view Name() const;  // in Products

  static std::span<const ShopProduct> All();
  static const ShopProduct* Find(std::string_view id);  // that the store uses, or did when the game was built
  static const ShopProduct* Of(const Order& order);     // null for an order of an earlier version
};

// How many of which boosters a pack holds.
struct PackBoosters {
  std::vector<int> ids;
  int count = 0;

  bool Has(int id) const { return std::ranges::find(ids, id) != ids.end(); }
  PackBoosters WithFourth(int booster) const;  // for views whose fourth figure stands for that one
  static PackBoosters OfCombo(int combo);      // none but for 1 to 6
  static PackBoosters OfKit(int kit);          // none but for 1 and 2
  static PackBoosters OfHelper(int kind);      // none but for 1 to 4
};
