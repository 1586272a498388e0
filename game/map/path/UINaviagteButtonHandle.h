#pragma once
// The map's navigation bar.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class UINaviagteButtonHandle : public Component {
 public:
  static inline Ref<UINaviagteButtonHandle> Instance;

  bool ShowHand = false;  // hands point at its tabs
  void DisableHand() { NotBuilt(); }
};
