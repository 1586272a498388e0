#pragma once
// Tells that a level can be won three times.

struct TutorialReplayPopup {
  static inline int levelReShow = 0;  // the level that is opened after it
};
