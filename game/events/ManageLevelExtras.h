#pragma once
// Extra jobs: in a restaurant that has all its stars, one level at a time can be played once more, harder.

#include "engine/objects/Component.h"
#include "game/core/Names.h"
#include "game/data/Property.h"

// Draws a restaurant's levels, from another group each time and none twice, until all have had their turn.
struct ResExtraLevel {
  int IDRes = 0;
  int _numGroupLevels = 1;
  // Each group has ten levels or more.
  int _minGroup1 = 0, _minGroup2 = 0, _minGroup3 = 0, _minGroup4 = 0;
  int _maxGroup1 = 0, _maxGroup2 = 0, _maxGroup3 = 0, _maxGroup4 = 0;
  FIELDS(ResExtraLevel, IDRes, _numGroupLevels, NAMES_4(_minGroup), NAMES_4(_maxGroup))

  int GetLevelExtra();

 private:
  static inline int _currentGroup = 0;  // drawn last, in any restaurant
  std::vector<int> _levelUse;

  std::vector<int> Unused(int group) const;
  bool CheckFullGroup(int group) const { return Unused(group).empty(); }
  int RandomGroupLevel() const;
  int RandomLevelExtra();
};

class ManageLevelExtras : public Component {
 public:
  static inline Ref<ManageLevelExtras> Instance;
  static inline std::map<int, int> idlevelExtraRes;  // the level, by restaurant, until it is won
  // 0: there are none; 1: once the whole game has all stars; 2: restaurant by restaurant.
  static inline Preference<int> idModeExtra{"ModeExtra"};
  static inline bool isShowLevelExtraFull = false;

  std::vector<ResExtraLevel> _managerResExtra;  // of this map
  FIELDS(ManageLevelExtras, _managerResExtra, ShowExtraLevel)

  void ShowExtraLevel() { Mark(false); }

  void OnEnabled() override { Instance = this; }
  void OnStarted() override;

 private:
  void Mark(bool everywhere);
};
