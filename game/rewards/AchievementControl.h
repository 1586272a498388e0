#pragma once
// The list of achievements.
#include "engine/objects/Object.h"

class AchievementControl : public Component {
 public:
  static inline Ref<AchievementControl> intance;
};

class AchievementItem : public Component {
 public:
  static inline int GemAchiitem = 0;  // just earned: the reward box counts up by it
};
