#pragma once
// The popup that lists the restaurants of all worlds.
#include "engine/base/Log.h"
#include "engine/objects/Component.h"

class WorldMap : public Component {
 public:
  static inline Ref<WorldMap> Instance;

  void SetLockDownLoad(bool locked) { NotBuilt(); }
  void SetTextDownload() { NotBuilt(); }
};
