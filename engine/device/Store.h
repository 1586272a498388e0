#pragma once
// The device's store, which sells things for real money. Here it asks on a card, takes no money and grants.
#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Store {
 public:
  struct Product {
    std::string id;
    double price = 0;
    std::string currency = "USD";  // ISO 4217
  };
  // What the store tells, never within the call that led to it.
  struct Listener {
    std::function<void(bool good)> opened;
    std::function<void(const Product&)> bought;  // also what was begun in an earlier run
    std::function<void(const Product&, std::string_view reason)> failed;
    std::function<void(bool good)> restored;
  };

  static void Open(std::vector<Product> products, Listener listener);
  static bool IsOpen();
  static const std::vector<Product>& Products();  // for sale; none until it is open
  static const Product* Find(std::string_view id);
  static bool Buy(std::string_view id);  // false when there is no such product; asks once
  static void Restore();                 // what was bought for good
};
