/*
 * Declares a component that other code finds through one static reference.
 */
#pragma once
// The food festival.
#include "engine/objects/Object.h"

class FoodFestController : public Component {
 public:
  static inline Ref<FoodFestController> Instance;
};
