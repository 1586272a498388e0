#pragma once
// What a kitchen shows of its upgrades, beside GameManage::LoadItem.
#include <vector>

#include "engine/objects/Object.h"

// The saved numbers of the current restaurant's items.
struct DataItemUpgrade {
  static int Res_Item_Up(int id);  // the item's level, 1 at first
  static int UpgradeFood(int id);  // the level whose effect was shown last, 0 at first
  static void OnUpgradeEffect(int id, int eff);
};

ENUM(IDITEM, ID1, ID2, ID3, ID4, ID5, ID6, ID7, ID8, ID9, ID10, ID11, ID12, ID13, ID14, ID15, ID16, ID17,
     ID18, ID19, ID20, ID21, ID22)

// Plays an effect when it is first shown after its item was upgraded.
class EffectUpgrade : public Component {
 public:
  IDITEM idItem = IDITEM::ID1;
  std::vector<Ref<Object>> LstUpgradeEffect;  // of the first step and the second; they end by themselves
  FIELDS(EffectUpgrade, idItem, LstUpgradeEffect)

  void OnEnabled() override { ShowEffectUpgrade(); }

 private:
  void ShowEffectUpgrade();
  void CheckShowEffect(int id, int eff, int lvl);
};
