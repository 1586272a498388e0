#pragma once
// Sells the gems that wins have put into the piggy bank, once there are enough. Its button on the map is in
// the same .cpp.
#include "game/shop/Offer.h"
#include "game/ui/labels/TextStyle.h"

class PiggyBankManage : public Offer {
 public:
  static inline Ref<PiggyBankManage> Instance;

  Ref<Object> BG;
  Ref<Text> txtGemsCollect, txtTimer, txtGemUnlock, txtGemMax, txtContent;
  Ref<TextStyle> txtPrice;
  Ref<Image> imgFill;
  Ref<Object> imgLandmark1;  // marks on the bar from where it can be bought
  Ref<Button> buttonBuy, btnTut;
  Ref<Image> btnBuy;
  std::string imgBtnLock = "button_grey", imgBtnUnlock = "button_green";
  FIELDS(PiggyBankManage, BG, txtGemsCollect, txtTimer, txtGemUnlock, txtGemMax, txtContent, txtPrice,
         imgFill, imgLandmark1, buttonBuy, btnTut, btnBuy, imgBtnLock, imgBtnUnlock, ClickBtnClose)

  static bool HasNews();  // it was unlocked, can be bought, or is full
  static void ShowNews();
  void ClickBtnClose();
  void HideObject();

  NamePopups GetNamePopup() const override { return NamePopups::PiggyBankManage; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { SetTimeAndIAP(); }

 private:
  DateTime timeCount;  // its end

  void UpdateUI();
  void ShowPopup();
  void SetTimeAndIAP();
  void ShowPopupTut();
  void buyIAP();
  void BuyCompletePiggyBank();
};

// Tells how it works, and leads back to it.
class PiggyContent : public PopupBase {
 public:
  static inline Ref<PiggyContent> Instance;

  Ref<Object> imgBlack;
  std::vector<Ref<Object>> group;  // the steps
  FIELDS(PiggyContent, imgBlack, group, ClickBtnClose)

  void ClickBtnClose();
  NamePopups GetNamePopup() const override { return NamePopups::PopupTutPiggy; }
  void OnEnabled() override;

 private:
  Sequence AnimShow();
};
