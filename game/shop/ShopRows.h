#pragma once
// The cards of packs in the shops, and the button on them that buys.
#include "engine/controls/Layout.h"
#include "game/shop/PackLabels.h"

ENUM(IAPType, IAP_GEMPACK1, IAP_GEMPACK2, IAP_GEMPACK3, IAP_GEMPACK4, IAP_GEMPACK5, IAP_GEMPACK6,
     IAP_STARTERPARK, IAP_COMBO1, IAP_STARTERPARK_SALESOFF, IAP_COMBO2, IAP_COMBO3, IAP_COMBO4,
     IAP_BundlePack1, IAP_BundlePack2, IAP_BundlePack3, IAP_BundlePack4, IAP_BundlePack5, IAP_BundlePack6,
     IAP_BundlePack1_Sale, IAP_Limited_Sale, IAP_COMBO5, IAP_COMBO6, IAP_GEMPACK7, IAP_GEMPACK8)

class IAPItem : public Component {
 public:
  IAPType iapType = IAPType::IAP_GEMPACK1;
  FIELDS(IAPItem, iapType, ButtonClick)

  static std::string ProductOf(IAPType type);                // empty for bundles 2 to 6
  static IAPType TypeOf(std::string_view stem, int number);  // "IAP_GEMPACK", 3
  void ButtonClick();
};

// What the rows of gem packs and of combos share.
class PackRow : public Component {
 public:
  int idPack = 1;                    // set it before the row is shown
  Ref<Object> objLabel1, objLabel2;  // praise, and unlimited lives
  Ref<Text> txtLabel, txtInfinityHeart, txtGem, txtPrice;
  FIELDS(PackRow, idPack, objLabel1, objLabel2, txtLabel, txtInfinityHeart, txtGem, txtPrice)

  void SetPricePack();
  void RefreshPrice() { SetPricePack(); }
  void OnCreated() override;
  void OnEnabled() override;

 protected:
  virtual IAPType Type() const = 0;
  virtual void SetData() = 0;
  void SetLabelPack(int best, int popular, int minutes);
  int Value(std::string_view stem, std::string_view end = {}) const;  // of this pack in GameSetting
};

class ItemShopGem : public PackRow {
 public:
  Ref<Image> imgPack;
  Ref<Text> txtMore;  // gems for the money than in the smallest pack
  FIELDS(ItemShopGem, imgPack, txtMore)

 private:
  IAPType Type() const override { return IAPItem::TypeOf("IAP_GEMPACK", idPack); }
  void SetData() override;
  void SetImagePack();
  void SetSizeImagePack(float scale);
};

class ItemShopBundle : public PackRow {
 public:
  Ref<Object> objCoin, objGem;
  std::vector<Ref<Object>> objBoost;  // entry k is booster k + 1
  std::vector<Ref<Text>> txtBoost;
  Ref<Text> txtPackName, txtCoin;
  Ref<Image> imgCoin1;
  FIELDS(ItemShopBundle, objCoin, objGem, objBoost, txtBoost, txtPackName, txtCoin, imgCoin1, CheckBoost)

  bool CheckBoost(int idBoost) const { return PackBoosters::OfCombo(idPack).Has(idBoost); }

 private:
  IAPType Type() const override { return IAPItem::TypeOf("IAP_COMBO", idPack); }
  void SetData() override;
  void SetNamePack();
};

// The boosters of a combo alone.
class ComboIAP : public Component {
 public:
  int IDCombo = 0;
  std::vector<Ref<Object>> lstBoost;  // entry k is booster k + 1
  std::vector<Ref<Text>> LstTxtBoostNum;
  FIELDS(ComboIAP, IDCombo, lstBoost, LstTxtBoostNum, SetInfoCombo)

  void SetInfoCombo();
  void OnStarted() override { SetInfoCombo(); }
};

ENUM(PackBundle, PACK1, PACK2, PACK3, PACK4, PACK5, PACK6)

struct BundlePack {
  Ref<Text> txtName, txtGem;
  std::vector<Ref<Text>> lstTxtBoost;
  Ref<Object> NAMES_12(ObjBoost);
  FIELDS(BundlePack, txtName, txtGem, lstTxtBoost, NAMES_12(ObjBoost))
};

// The card of the bundle that the limited offer sells, too.
class BundlePackItem : public Component {
 public:
  PackBundle _packBundle = PackBundle::PACK1;  // the only one that holds something
  BundlePack _bundlePack;
  Ref<Grid> LstBoost;
  Ref<Text> txtPrice;  // on its IAPItem; may be empty
  FIELDS(BundlePackItem, _packBundle, _bundlePack, LstBoost, txtPrice, LoadData)

  void LoadData();
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void ShowPrice();
};
