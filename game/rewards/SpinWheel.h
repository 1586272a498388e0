#pragma once
// The wheel of fortune.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class SpinWheel : public Component {
 public:
  static inline Ref<SpinWheel> Instance;

  void DoSpinConvert(int gems) { NotBuilt(); }  // spins for all coins and so many gems
  void HidenHead() { NotBuilt(); }              // the prize has been taken
  void HidenBoot() { NotBuilt(); }              // the same, and the counters are refreshed
};
