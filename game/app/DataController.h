#pragma once
// Starts the game: loads its tables and shows the first scene.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class DataController : public Component {
 public:
  static inline Ref<DataController> Instance;  // in the first scene

  void GoOn() { NotBuilt(); }  // the player has seen that there is no internet
};
