#pragma once
// The bar of boosters that can be used during a level.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class BoostGameplay : public Component {
 public:
  static inline Ref<BoostGameplay> Instance;

  void CheckUnlockBoost() { NotBuilt(); }
};
