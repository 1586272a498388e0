#pragma once
// The season pass.

struct SeasonPassControl {
  static inline bool isShownotice = false;       // a reward waits
  static inline bool isUnlockNextLevel = false;  // a level of the pass was reached and not shown yet
};
