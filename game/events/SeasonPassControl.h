#pragma once
// The season pass.

struct SeasonPassControl {
  static inline bool isShownotice = false;  // a reward waits
};
