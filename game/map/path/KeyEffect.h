#pragma once
// A key or a card that was won in the last level: it pops up above that level and flies to its counter.
#include <vector>

#include "engine/controls/Particles.h"
#include "engine/draw/Image.h"

class KeyEffect : public Component {
 public:
  bool isKey = false, isCard = false;
  Ref<Image> imgIcon;  // with a GroupAlpha
  std::vector<Ref<Particles>> lstEffectSpaw;
  float duration = 0.4f;  // of the flight, seconds
  Ref<Object> line1, line2;
  FIELDS(KeyEffect, isKey, isCard, imgIcon, lstEffectSpaw, duration, line1, line2)

  void MoveKey() { Run(Move()); }
  void MoveCard() { Run(Move()); }
  Sequence EffectStep1();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Sequence Move();
  void ShowLines(bool shown);
};
