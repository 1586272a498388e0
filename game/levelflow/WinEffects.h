#pragma once
// Small celebrations for the screens at the end of a level. Each starts by itself when its object appears.
#include <vector>

#include "engine/controls/Skeleton.h"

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
