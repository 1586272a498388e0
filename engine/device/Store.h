#pragma once
// The device's store, which sells things for real money. Here it asks on a card and takes no money.
// What was paid for stays on its books until the game completes it, and is told again at every opening.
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
  struct Purchase {
    Product product;      // only its id when it is no longer for sale
    std::string receipt;  // of this purchase alone
    std::string note;     // what the game said with its request
  };
  // What the store tells, never within the call that led to it.
  struct Listener {
    std::function<void(bool good)> opened;
    std::function<void(const Purchase&)> bought;  // also what was paid for in an earlier run
    std::function<void(const Product&, std::string_view reason)> failed;
    std::function<void(bool good, int purchases)> restored;
  };

  static inline bool canRestore = false;  // only Apple's stores do

  static void Open(std::vector<Product> products, Listener listener);
  static bool IsOpen();
  static const std::vector<Product>& Products();  // for sale; none until it is open
  static const Product* Find(std::string_view id);
  // Asks once. False when there is no such product, or while it asks about another.
  static bool Buy(std::string_view id, std::string note = {});
  static void Complete(std::string_view receipt);  // the player has got what was bought
  static void Restore();                           // counts what was ever bought

  // A slow store takes the money and says nothing until it is quick again or opened anew.
  static void SetSlow(bool slow);
};
