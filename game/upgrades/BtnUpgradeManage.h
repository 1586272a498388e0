#pragma once
// The upgrade button of a restaurant on the map.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class BtnUpgradeManage : public Component {
 public:
  void CheckUpgrade() { NotBuilt(); }  // looks different once all is upgraded
};
