#pragma once
// Offers whose rewards stand in a row of a table: the feature packs, and the one without adverts.
#include "engine/controls/Layout.h"
#include "game/data/Rewards.h"
#include "game/data/ShopTables.h"
#include "game/shop/Offer.h"

#define TABLE_BOOSTERS(name) \
  name##1, name##3, name##5, name##6, name##7, name##8, name##9, name##10, name##11, name##26

class TablePack : public Offer {
 public:
  Ref<Text> txtPrice, txtSale, txtMore;  // to pay, before the sale, the discount
  Ref<Object> objMore;
  Ref<Button> btnBuyIAP, btnClose;
  Ref<Object> objGem, objCoin, objIH, TABLE_BOOSTERS(objBoost);
  Ref<Text> txtGem, txtCoin, txtIH, TABLE_BOOSTERS(txtBoost);
  Ref<Image> imgCoin;
  Ref<Grid> gridLayout;
  FIELDS(TablePack, txtPrice, txtSale, txtMore, objMore, btnBuyIAP, btnClose, objGem, objCoin, objIH,
         TABLE_BOOSTERS(objBoost), txtGem, txtCoin, txtIH, TABLE_BOOSTERS(txtBoost), imgCoin, gridLayout)

 protected:
  struct Figure {
    int kind;
    Ref<Object> object;
    Ref<Text> amount;
  };
  virtual std::vector<Figure> Figures() const;
  void DisableReward();
  void ShowRewards(const std::vector<Reward>& rewards, std::string_view beforeMoney);  // that have a figure
  void ShowSale(const std::string& product, const std::string& old, int discount);
};

class IAPBase : public TablePack {
 public:
  Ref<Object> objBoost13;  // lives
  Ref<Text> txtBoost13;
  FIELDS(IAPBase, objBoost13, txtBoost13)

 protected:
  IAPObject objIAP;

  std::vector<Figure> Figures() const override;
  void ShowUIReward();
};

// Sells the end of adverts, alone or with rewards.
class NoAdsController : public IAPBase {
 public:
  static inline Ref<NoAdsController> instance;

  Ref<Button> btnBuyPackAds;  // alone
  Ref<Text> txtPriceNoAds;
  FIELDS(NoAdsController, btnBuyPackAds, txtPriceNoAds, ClosePopup)

  static bool IsDue();  // for the map to offer it: after an advert, at most once a day
  static void Offer();
  void ClosePopup();
  void RefreshData() override { UpdateIAP(); }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void UpdateUI();
  void UpdateIAP();
  void buyIAPs();
  void buyNoAds();
};

// Three packs that follow each other when they are bought or their time is over; the third comes again and
// again. A popup on the map, a card in the shop.
class FeaturePackController : public TablePack {
 public:
  static inline Ref<FeaturePackController> instance;

  Ref<Object> objClock;
  Ref<Text> txtTime, txtName;
  Ref<Image> imgPack;
  FeatureData featureData;
  FIELDS(FeaturePackController, objClock, txtTime, txtName, imgPack, featureData, Close)

  static bool IsDue();  // for the map to offer it
  static void Offer();
  void LoadDataAndUI();
  void Close();
  void RefreshData() override { ShowUIIAP(); }
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { StopTimers(); }

 private:
  int pack_ = 1;  // that is shown

  static bool IsOnSale(int pack);
  std::string Product(bool sale) const;
  void ShowUIReward();
  void ShowUIIAP();
  void CountTime();
  void buyIAPs();
};
