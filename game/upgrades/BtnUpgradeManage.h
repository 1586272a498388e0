#pragma once
// The upgrade button of a restaurant on the map.
#include "engine/draw/Image.h"

class BtnUpgradeManage : public Component {
 public:
  int IdRes = 0;
  Ref<Text> TextUpgrade, TextUpgradeMax;
  Ref<Image> imgUpgrade, imgUpGradeMax;
  FIELDS(BtnUpgradeManage, IdRes, TextUpgrade, TextUpgradeMax, imgUpgrade, imgUpGradeMax, CheckUpgrade)

  void CheckUpgrade();  // looks different once all is upgraded
  void OnEnabled() override { CheckUpgrade(); }
};
