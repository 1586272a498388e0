#pragma once
// The hand that shows an idle player what to tap next.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class ItemClickBase;

class AutoTutorial : public Component {
 public:
  static inline Ref<AutoTutorial> Instance;

  Ref<ItemClickBase> itemclick;  // the station at which it points
  void destroyHand() { NotBuilt(); }
  void destroyHandWhenCusMove() { NotBuilt(); }  // the customer it was about leaves
};
