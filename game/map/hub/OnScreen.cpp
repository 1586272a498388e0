/*
 * Counts the corners of an object's bounds that lie on the screen, and can switch the object on or
 * off by the result.
 */
#include "game/map/hub/OnScreen.h"

COMPONENT(OnScreen, Component);

int OnScreen::CountCornersVisibleFrom(const Object& rect, const Camera& camera) {
  const Rect bounds = rect.Bounds();
  const Vec2 screen = Camera::ScreenSize();
  int visible = 0;
  for (Vec2 corner :
       {bounds.min, Vec2{bounds.min.x, bounds.max.y}, bounds.max, Vec2{bounds.max.x, bounds.min.y}}) {
    const Vec2 point = camera.ScreenPoint(rect.ToWorld() * corner);
    // The far edges are outside: on a screen 1000 wide, x = 0 counts and x = 1000 does not.
    visible += point.x >= 0 && point.x < screen.x && point.y >= 0 && point.y < screen.y;
  }
  return visible;
}

void OnScreen::CheckInvi() {
  if (!returninvi) object().SetActive(IsVisibleFrom(object(), Camera::Main()));
}
