#pragma once
// The missions of a decorated place.
#include <functional>

#include "engine/objects/Object.h"

class MissionController : public Component {
 public:
  static inline std::function<void()> UserClaimMSB;  // set once the reward of a big mission was taken
};
