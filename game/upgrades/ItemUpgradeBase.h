#pragma once
// The tile of one item in the upgrade popup: locked in a box, on offer, or full. The box opens once, when the
// item is first seen on offer.
#include <array>
#include <string>

#include "engine/controls/Button.h"
#include "engine/controls/Skeleton.h"
#include "engine/time/Tween.h"

struct UpgradeItem;

class ItemUpgradeBase : public Component {
 public:
  int id = 0;  // in the popup's restaurant
  Ref<Button> BtnUpgrade;
  Ref<Object> ObjLockItem, objUnlockItem;  // the box, and what comes out of it
  Ref<Image> imgItem, imgStar1, imgStar2;
  Ref<Object> ObjRecomemend, ObjPrice, ObjMax, ObjStar;
  Ref<Text> txtPrice, txtName, txtLevel;
  Ref<Object> itemEffect, parentEffect;  // a template, and where its copies play

  // Of the item's current row,
  std::string itemName;
  int levelUnlock = 0;
  bool isUpFull = false;
  // and of its next one.
  int coinPrice = 0, gemPrice = 0;
  int indexRecomed = 0;  // the lowest is recommended
  FIELDS(ItemUpgradeBase, id, BtnUpgrade, ObjLockItem, objUnlockItem, imgItem, imgStar1, imgStar2,
         ObjRecomemend, ObjPrice, ObjMax, ObjStar, txtPrice, txtName, txtLevel, itemEffect, parentEffect,
         itemName, levelUnlock, isUpFull, coinPrice, gemPrice, indexRecomed, OnClickUpgradeButton,
         OnPlayEffectUpgrade)

  void OnLoadItemData();        // also while its page is hidden
  void OnClickUpgradeButton();  // opens the item's panel
  void OnUpgradeSuccess();      // a step was bought
  void OnPlayEffect();          // the picture bounces
  void OnPlayEffectUpgrade();   // it is squashed, and jumps

  void OnCreated() override;
  void OnEnabled() override { OnSetItemData(); }
  void OnDisabled() override;

 private:
  std::array<int, 3> itemData{}, itemDataUpgrade{};  // value, seconds to burn, slots
  Vec2 _itemScale, posDefauft;                       // of objUnlockItem at rest
  Vec2 pictureSize_;                                 // as the template has it
  Ref<Object> EffectInit;
  Running unbox_;

  const UpgradeItem& Item() const;
  bool IsLocked() const;
  void OnSetItemData();
  void OnShowLockItem();
  void OnShowUnlockItem(int indexUpgrade);
  void OnShowFullItem();
  void ShowLevel(int level, std::string_view ground);
  void ShowItemInfo();
  void ShowEffect();
  Sequence playUnbox();
  Sequence playUnlock();
  void EndUnbox();
};
