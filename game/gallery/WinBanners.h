#pragma once
// Celebrations for the end of a level.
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

class LevelComplete : public Component {};
