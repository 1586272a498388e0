#pragma once
// The offer for the first purchase.
#include "engine/base/Log.h"
#include "game/ui/popups/PopupBase.h"

class FirstPurchaseController : public PopupBase {
 public:
  static inline Ref<FirstPurchaseController> Instance;

  void Hide() override { NotBuilt(); }
};
