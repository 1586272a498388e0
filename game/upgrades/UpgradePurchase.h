#pragma once
// One step of an item of the current restaurant: the payment, and all that the step changes.
#include <string>

struct UpgradeItem;

struct UpgradePurchase {
  static inline std::string LastlevelPlayed = "Res0_0_0", Detail;  // as they were reported last

  const UpgradeItem& item;
  int Up1 = 0;       // of the next level: seconds to cook, or a price
  int Up2 = 0;       // how many it cooks at once
  int timeBurn = 0;  // seconds

  static bool OnCheckUpgradePrice(int coins, int gems);  // the player has both
  bool Buy(int coins, int gems) const;  // false, and nothing changes, when the item is full or too dear

 private:
  void AddCoinsGem(int coins, int gems) const;
  void SetNumbers() const;
  void OnUpgradeSuccess(int lev) const;
  void Tracking(int coinup, int gemup) const;
};
