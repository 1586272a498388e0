#pragma once
// Covers the screen while an advert loads.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

class LoadAds : public Component {
 public:
  void SefDestroyLoad(float timewait) { NotBuilt(); }  // real seconds
};
