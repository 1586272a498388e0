#pragma once
// Two kits side by side. Each is on sale for its own time, or until it was bought.
#include "game/shop/Offer.h"

ENUM(PackStaterKit, PACK1, PACK2, PACK3, PACK4, PACK5, PACK6)

struct StaterKit {
  std::vector<Ref<Text>> lstTxtBoost;
  Ref<Text> txtName, txtCoin, txtGem;
  Ref<Object> ObjCoin, ObjGem, NAMES_12(ObjBoost);  // the fourth is booster 26
  FIELDS(StaterKit, lstTxtBoost, txtName, txtCoin, txtGem, ObjCoin, ObjGem, NAMES_12(ObjBoost))
};

// What a kit holds. There are only the first two.
class StaterKitItem : public Component {
 public:
  PackStaterKit _packStaterKit = PackStaterKit::PACK1;
  StaterKit Pack;
  FIELDS(StaterKitItem, _packStaterKit, Pack, LoadData)

  void LoadData();
  void OnEnabled() override;
};

struct StaterKitPrice {
  Ref<Text> txtPrice, txtSale, txtPriceSale;  // to pay, the discount, before the sale
  Ref<Button> btnBuy;
  FIELDS(StaterKitPrice, txtPrice, txtSale, txtPriceSale, btnBuy)
};

class IAPStarterKit : public Offer {
 public:
  static inline Ref<IAPStarterKit> Instance;

  StaterKitPrice Pack1, Pack2;
  Ref<Text> txtTimerPack1, txtTimerPack2;
  Ref<Object> objSalePack1, objSalePack2, sale1, sale2;  // the clocks and the badges
  FIELDS(IAPStarterKit, Pack1, Pack2, txtTimerPack1, txtTimerPack2, objSalePack1, objSalePack2, sale1, sale2,
         OnBuy, OnBuySale, Close)

  void OnBuy(int kit);
  void OnBuySale(int kit);
  void RefreshPrice();
  void Close();

  NamePopups GetNamePopup() const override { return NamePopups::IAPStarterKit; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { RefreshPrice(); }

 private:
  void OnShow();
  void OnHide();
  double SaleLeft(int kit) const;  // seconds; begins a sale that is due
  void ShowKit(int kit, const StaterKitPrice& block, Text& timer, Object& clock, Object& badge);
};
