#pragma once
// Watches whether the internet can be reached.
#include "engine/network/Http.h"
#include "game/core/Singleton.h"

class SkeletonIRVExample : public SingletonPersistent<SkeletonIRVExample> {
 public:
  bool HasInternet() const { return Network::IsReachable(); }
};
