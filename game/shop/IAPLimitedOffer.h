#pragma once
// Sells the bundle: on sale, 75 hours at a time, until it was bought once. Then only the shop has it.
#include "game/shop/Offer.h"

class IAPLimitedOffer : public Offer {
 public:
  static inline Ref<IAPLimitedOffer> instance;

  Ref<Text> startPackPrice, txtSaleCost, txtSale;  // to pay, before the sale, the discount
  Ref<Text> gemReward, txtTimer;
  Ref<Button> btnBuy;
  Ref<Object> countDown, sale;
  std::vector<Ref<Text>> lstTxtBoost;
  Ref<Object> NAMES_12(ObjBoost);
  int priority = 3;
  FIELDS(IAPLimitedOffer, startPackPrice, txtSaleCost, txtSale, gemReward, txtTimer, btnBuy, countDown, sale,
         lstTxtBoost, NAMES_12(ObjBoost), priority, Close, hideBuySP, nextshow_orLoading)

  void Close();
  void hideBuySP();
  void nextshow_orLoading();  // an advert, when one is due
  void RefreshData() override;

  NamePopups GetNamePopup() const override { return NamePopups::LimitedOffer; }
  int GetPriority() const override { return priority; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowStarterPack();
  void HideStarterPack();
  void SetBoost();
  void SetSaleCode();
  void OnShowSales();
  void OnHideSales();
  void OnCountDownOffer();
  void buyIAPs();
  void buyIAPSales();
};
