#pragma once
// The shop.
#include "engine/objects/Object.h"

class ShopController : public Component {
 public:
  static inline Ref<ShopController> Instance;
  Ref<Object> tabGem;  // the page of gems
};
