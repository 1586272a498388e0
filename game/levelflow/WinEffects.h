#pragma once
// Small celebrations for the screens at the end of a level. Each starts by itself when its object appears.
#include <vector>

#include "engine/controls/Skeleton.h"

// A banner that drops in, with a character beside it and a star that flies.
class EffectGameWin : public Component {
 public:
  int yStart = 0, x = 0, yEnd = 0;  // where it drops
  Ref<Object> starFly;              // may be empty
  Ref<Object> spineChar;
  FIELDS(EffectGameWin, yStart, x, yEnd, starFly, spineChar)

  void OnStarted() override;
};

// Stars that light up one after the other.
class ControlStar : public Component {
 public:
  static inline Ref<ControlStar> intance;

  int numberStar = 0;  // how many
  std::vector<Ref<Object>> starIcon;
  FIELDS(ControlStar, numberStar, starIcon)

  void OnCreated() override { intance = this; }
  void OnStarted() override;

 private:
  int i = 0;
};

class ZoomStar : public Component {
 public:
  void OnStarted() override;
};

// The level's coins, which fly to a place and are paid once more there.
class RanDomRewardVideo : public Component {
 public:
  Ref<Text> numberCoin;
  Ref<Object> _target;
  FIELDS(RanDomRewardVideo, numberCoin, _target)

  void OnEnabled() override { Run(Fly()); }

 private:
  Sequence Fly();
};
