#pragma once
// The three offers that follow each other after the levels of a restaurant. Each is on sale from the moment
// it is first shown there; UIGameplayManager chooses which one is due.
#include "game/shop/Offer.h"

class WelcomeOffer : public Offer {
 public:
  Ref<Object> imgBG, objCountDown, objMore;
  Ref<Text> txtTime, txtRewardCoin, txtRewardGem, txtMore;
  Ref<Image> imgCoins;
  Ref<Button> btnBuy;
  FIELDS(WelcomeOffer, imgBG, objCountDown, objMore, txtTime, txtRewardCoin, txtRewardGem, txtMore, imgCoins,
         btnBuy, buyIAPSales, Close)

  void buyIAPSales();
  void Close();
  void RefreshData() override;
  void Hide() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { OnCountDownOffer(); }

 protected:
  struct Terms {
    int coins, gems, discount;
    std::string product, normal;  // what is sold, and whose price is struck through
    Text &price, &oldPrice;
    const char* endKey;  // before the restaurant's number
    int hours;
  };
  virtual Terms GetTerms() const = 0;

 private:
  DateTime timeCount;  // its end, local time

  void ShowPack();
  void UpdateUI();
  void OnShowSales();
  void OnCountDownOffer();
};

class IAPManagerStarterPack : public WelcomeOffer {
 public:
  static inline Ref<IAPManagerStarterPack> instance;

  Ref<Text> txtPrice, txtPriceSale;  // to pay, before the sale
  FIELDS(IAPManagerStarterPack, txtPrice, txtPriceSale)

  NamePopups GetNamePopup() const override { return NamePopups::WelcomePack; }
  void OnEnabled() override;

 private:
  Terms GetTerms() const override;
};

// With boosters, of which it shows the first three.
class BoostedOffer : public WelcomeOffer {
 public:
  Ref<Text> txtPriceThap, txtPriceCao;  // to pay, before the sale
  Ref<Text> NAMES_3(txtRewardBoost);
  Ref<Image> NAMES_3(imgBoost);
  FIELDS(BoostedOffer, txtPriceThap, txtPriceCao, NAMES_3(txtRewardBoost), NAMES_3(imgBoost))

 protected:
  void SetRewardBoost(const PackBoosters& boosters);
};

class UISpecialOfferHandle : public BoostedOffer {
 public:
  static inline Ref<UISpecialOfferHandle> Instance;

  NamePopups GetNamePopup() const override { return NamePopups::SuperWelcomePack; }
  void OnEnabled() override;

 private:
  Terms GetTerms() const override;
};

class IAPManagerMegaPack : public BoostedOffer {
 public:
  static inline Ref<IAPManagerMegaPack> Instance;

  NamePopups GetNamePopup() const override { return NamePopups::MegaPack; }
  void OnEnabled() override;

 private:
  Terms GetTerms() const override;
};
