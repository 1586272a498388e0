#pragma once
// Drives the map.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class UIMapHandle : public Component {
 public:
  static inline Ref<UIMapHandle> Instance;

  Ref<Object> ObjectTut;  // carries the tutorials

  void CheckTimeWatchAds() { NotBuilt(); }  // the pause between two adverts
  void SetPosMap() { NotBuilt(); }          // keeps in mind how far the map was scrolled
  void ReLoadCanvas() { NotBuilt(); }
};
