#pragma once
// The levels, restaurants and landmarks of the map.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class ObjectMap : public Component {
 public:
  static inline Ref<ObjectMap> Instance;

  Object* GetLevelOnMap(int level) {  // null when there is none
    NotBuilt();
    return nullptr;
  }
  void OnClickUpgrade(int restaurant) { NotBuilt(); }  // opens its upgrades
};
