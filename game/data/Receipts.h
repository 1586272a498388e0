#pragma once
// What was paid for, by the store's order, and what the player is given only once. Receipts lie in the save,
// beside what they brought, and travel with it: an order that stands there has been granted. When one save
// takes the place of another, what only the other one held is granted again.
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/Rewards.h"

struct Receipt {
  struct Progress {
    int world = 0, level = 0;
    FIELDS(Progress, world, level)
  };
  std::vector<Reward> goods;
  std::vector<Progress> progress;  // to which a mail has moved the player
  float total = 0;                 // added to what the player has spent; 0: it does not count there
  bool seasonPass = false;         // it brought the pass
  bool isGift = false;             // it ends no adverts
  FIELDS(Receipt, goods, progress, total, seasonPass, isGift)
};

class Receipts {
 public:
  using Book = std::map<std::string, Receipt>;

  static bool Has(std::string_view order);
  static void Note(const std::string& order, Receipt receipt);  // in the transaction that grants it

  static Book Here();                            // of this device's save
  static Book In(std::string_view serversSave);  // as the server sends it
  // Grants all of the book that is not here, and notes it, together or not at all. Lives and unlimited
  // minutes are counted outside of the save: they come only when this device has lost them, too.
  static void GrantMissing(const Book& other, bool hasLostLives = false);
};
