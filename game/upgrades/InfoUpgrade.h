#pragma once
// The panel of one item, over the upgrade popup: what its next level brings, and the button that buys it.
#include <string>

#include "engine/controls/Button.h"
#include "engine/draw/Image.h"

class InfoUpgrade : public Component {
 public:
  static inline Ref<InfoUpgrade> Instance;  // while it shows
  static constexpr Color dark{0, 0, 0, 160 / 255.f};
  enum Option { None, Coins, Time, Quantity };  // what a row tells

  Ref<Object> ObjInfo1, ObjInfo2;                // the values of a row, now and next
  Ref<Object> ObjFoodUpgrade2, ObjFoodUpgrade1;  // the pictures, next and now
  Ref<Object> ObjLock, ObjUnlock, ObjOption2, ObjCoins, objmax;
  Ref<Button> btnUpgrade, btnClose;
  Ref<Text> txtName, txtLock, txtCur1, txtUp1, txtCur2, txtUp2, txtTitle1, txtTitle2, txtMax1, txtMax2;
  Ref<Text> ContentKittchen, ContentFood, txtCoins;
  Ref<Image> imgType1, imgType2, imgItem, ImgItem1, imgBlack;
  int IDItem = 0;  // 0: nothing is on offer
  int coinsPrice = 0, gemsPrice = 0;
  int Cur1 = 0, Up1 = 0, Cur2 = 0, Up2 = 0, timeBurn = 0;
  int typeOption1 = None, typeOption2 = None;
  FIELDS(InfoUpgrade, ObjInfo1, ObjInfo2, ObjFoodUpgrade2, ObjFoodUpgrade1, ObjLock, ObjUnlock, ObjOption2,
         ObjCoins, objmax, btnUpgrade, btnClose, txtName, txtLock, txtCur1, txtUp1, txtCur2, txtUp2,
         txtTitle1, txtTitle2, txtMax1, txtMax2, ContentKittchen, ContentFood, txtCoins, imgType1, imgType2,
         imgItem, ImgItem1, imgBlack, IDItem, coinsPrice, gemsPrice, Cur1, Up1, Cur2, Up2, timeBurn,
         typeOption1, typeOption2, OnClickUpgradeButton, SetUIBlur)

  // `index` is the item's level. Without `_cur2` there is no second row.
  void ShowUnlockItem(int index, int id, int _cur1, int _up1, int _cur2, int _up2, int _coins, int _gems,
                      const std::string& _title1, const std::string& _title2, int _typeOp1, int _typeOp2,
                      int _timeBurn, const std::string& itemName);
  void ShowLockItem(int id, int levelUnlock);
  void SetUIBlur(bool open);  // popups over it bring a dark of their own

  void OnClickUpgradeButton();
  void UpgradeRes(int _coinUp, int _gemup);  // buys the item for so much, or offers a way to

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  void OnSetItemName(int id);
  void OnSetSpriteItem(int index, const std::string& itemName);
  void SetItemData(Image& image, const std::string& sprite) const;
  void ShowUpgradeFull(bool full);
  void OnCheckConvertGem();
  void OnUpdateProgress();
};
