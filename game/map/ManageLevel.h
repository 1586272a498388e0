#pragma once
// The path of levels on a map.
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

// One level on the path.
class DragSelectLevel : public Component {
 public:
  void ClickButton() { NotBuilt(); }  // selects the level and opens the popup before it
  void InitStarAnim(const std::string& animationName, bool loop) { NotBuilt(); }
};

class ManageLevel : public Component {
 public:
  static inline Ref<ManageLevel> Instance;

  std::vector<Ref<DragSelectLevel>> Drag_Level;  // the first level at 0
  bool isAutoShowLevel = false;

  // What led back to the map, by the names of the steps; they decide which level it shows by itself.
  static inline std::vector<std::string> UserinteractSelectLevel, UserinteractWinlose,
      UserinteractPopupUnlockgroup;
  static inline bool isBreakLevelDifferentGroup = false, isAutoFullStar = false;

  void ScrollMap(int level, float duration) { NotBuilt(); }
  void Scrollmap1(int idLevel) { NotBuilt(); }  // at once; the first level is 0
};
