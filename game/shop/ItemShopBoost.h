#pragma once
// Boosters for gems: the card of one kind in the shop, and a panel of its own for such cards.
#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "game/data/Rewards.h"
#include "game/shop/ShopController.h"

// What rises from a card when it is bought.
class ItemEffectBuyBooster : public Component {
 public:
  Ref<Image> imgIconboost;
  Ref<Text> txtQantity;
  FIELDS(ItemEffectBuyBooster, imgIconboost, txtQantity)
};

class ItemShopBoost : public Component {
 public:
  REWARD_TYPE id = REWARD_TYPE::SupperCook;
  Ref<Text> txtNameBoost, txtBuyQuantity, txtCurrentQuantity, txtPrice;
  Ref<Image> imgBoost;
  Ref<Object> objLock, objBgContainer, objFree, objGroupPrice;
  Ref<Button> btnBuy, btnInfo;
  Ref<ItemEffectBuyBooster> templateEffectBoost;
  int priceBoost = 0;  // of a pack, in gems
  FIELDS(ItemShopBoost, id, txtNameBoost, txtBuyQuantity, txtCurrentQuantity, txtPrice, imgBoost, objLock,
         objBgContainer, objFree, objGroupPrice, btnBuy, btnInfo, templateEffectBoost, priceBoost,
         OnclickBuyBoost, OnclickBtnInfo)

  static std::string InfoBoost(int booster);  // what it does
  static int GetCurrentBoost(int booster);    // how many the player has
  void OnclickBuyBoost();                     // the first pack of booster 10 is free
  void OnclickBtnInfo();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { DestroyEffectBuyBoost(); }

 private:
  std::vector<Ref<Object>> lstCloneEffectBoost;

  int Value(std::string_view stem) const;  // of this booster in GameSetting
  int GetQuantityBoost() const { return Value("QuantityBoost_"); }
  int GetBonusX3Boost() const { return Value("BonusX3Boost_"); }
  bool CheckKeyTutorial() const;
  bool IsUnlocked() const;
  bool IsFree() const;
  void ShowLock(bool locked);
  void SetUiLock() { ShowLock(true); }
  void SetUiUnlock();
  void UpdateQuantityBoost();
  void SetQuantityBoost(int quantity);  // adds it
  void OnCheckBuyGem(int gems);
  void Track() const;
  void Refresh();
  void EffectBuyBoost();
  Sequence EffectBoost(Ref<Object> effect, float seconds);
  void DestroyEffectBuyBoost();
};
