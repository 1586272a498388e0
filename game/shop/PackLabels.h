#pragma once
// What all sellers write and show in the same way: prices, discounts, times, boosters.
#include "engine/draw/Image.h"
#include "game/core/Names.h"
#include "game/shop/Sales.h"

struct PackLabels {
  static std::string Price(const std::string& product);  // "Buy" until the store has told it
  // On a buy button. While the store works on the player's order, a wheel turns there instead.
  static void ShowPrice(Text& label, const std::string& product);
  static void WhenPricesCome(Component& owner, std::function<void()> refresh);
  // The price to pay, and below it the one that it had before. `old` may be empty: then it stands alone.
  static void ShowPrices(Text& price, Text& oldPrice, const std::string& product, const std::string& old = {},
                         float raised = 15);
  static int Discount(float normal, float sale);  // per cent, up to a multiple of 5; 0 when there is none
  static void ShowDiscount(Text& label, const std::string& normal, const std::string& sale);

  // When the offer of this key ends. One that is missing or unreadable begins now.
  static DateTime EndOf(const std::string& key, DateTime now, int hours);
  static DateTime Begin(const std::string& key, DateTime now, int hours);

  static void ShowAmount(Object& figure, Text& label, int amount);  // nothing of 0
  // Figure k stands for booster k + 1.
  static void ShowBoosters(const std::vector<Ref<Object>>& figures, const std::vector<Ref<Text>>& labels,
                           const PackBoosters& boosters);
  template <class View>  // with ObjBoost1 to ObjBoost12
  static void ShowBoosters(const View& view, const PackBoosters& boosters) {
    ShowBoosters({NAMES_12(view.ObjBoost)}, view.lstTxtBoost, boosters);
  }
};

// What the store has told of a product.
struct IAPData {
  std::string productId;
  double localizedPrice = 0;
  std::string isoCurrencyCode, price;

  std::string FormatLocalizePrice() const { return {}; }
};
