#pragma once
// Refills lives as time goes by and tells how they are shown.
#include <string>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class ManagerHeart : public Component {
 public:
  static inline Ref<ManagerHeart> Instance;

  bool isActiveinfinityHeart = false, isActivetxtHeart = true;
  std::string strNumHeart, strTimeHeart;

  void updateHeart() { NotBuilt(); }
};
