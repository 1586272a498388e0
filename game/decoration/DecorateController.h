#pragma once
// A scene that the player decorates.
#include "engine/objects/Object.h"

class DecorateController : public Component {
 public:
  static inline Ref<DecorateController> Instance;

  bool loadBGDecorate2 = false;  // its background is there
};

// Moves and zooms its camera.
class PichZoom : public Component {
 public:
  static inline Ref<PichZoom> Instance;

  bool blockMove = false;
};
