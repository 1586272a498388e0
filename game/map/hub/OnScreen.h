#pragma once
// Tells whether its object can be seen.
#include "engine/draw/Camera.h"

class OnScreen : public Component {
 public:
  bool returninvi = false;  // stays active where nobody sees it
  FIELDS(OnScreen, returninvi, CheckInvi)

  static int CountCornersVisibleFrom(const Object& rect, const Camera& camera);
  static bool IsVisibleFrom(const Object& rect, const Camera& camera) {
    return CountCornersVisibleFrom(rect, camera) > 0;
  }
  static bool IsFullyVisibleFrom(const Object& rect, const Camera& camera) {
    return CountCornersVisibleFrom(rect, camera) == 4;
  }
  void CheckInvi();  // is active exactly while one of its corners is on the screen
};
