#pragma once
// A small offer: gems, and a few of one booster.
#include "game/shop/Offer.h"

class HelperPack : public Offer {
 public:
  static inline Ref<HelperPack> instance;

  Ref<Image> imgBoost;
  Ref<Text> txtPrice, txtGem, txtBoost;
  Ref<Button> btnBuy;
  std::vector<std::string> spBoost;  // by kind, from 1
  Ref<Object> BG;
  FIELDS(HelperPack, imgBoost, txtPrice, txtGem, txtBoost, btnBuy, spBoost, BG, Close)

  void Close();
  bool IsSold() const { return !BG->IsActive(); }  // it waits for the reward popup to close
  void RefreshData() override;

  NamePopups GetNamePopup() const override { return NamePopups::HelperPack; }
  int GetPriority() const override { return 1; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void ShowHelperPack();
  void buyIAPs();
  void BuyCompleteHelperPack();
  void HideHelperPack();
  void ReShow() { object().SetActive(true); }
};
