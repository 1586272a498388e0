#pragma once
// The banner of a new achievement.

struct achievementNotice {
  static inline bool Showing = false;
  static inline int count = 0;  // 1: it took the place of a popup, which shows again after it
};
