#pragma once
// Loads the map of another world.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class LoadingController : public Component {
 public:
  static inline Ref<LoadingController> Instance;

  void GoOn() { NotBuilt(); }  // the player has seen that there is no internet
};
