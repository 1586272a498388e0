/*
 * Turns objects into taps and drags at screen positions. Tap refuses whatever a tap at its centre
 * would not reach, ScrollTo drags the surrounding ScrollView step by step, and ScrollAndTap
 * scrolls just when a first tap fails.
 */
#include "tests/play/Finger.h"

#include <algorithm>

#include "engine/app/Inspection.h"
#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Screen.h"

bool Finger::Tap(const Object* object) {
  if (!object || !object->IsShown() || !Inspection::TakesTap(*object)) return false;
  const Vec2 point = Screen::Bounds(*object).Center();
  // The first hit at the centre must belong to the object, or the tap would go to something else.
  if (!Screen::At(point)[0]->object().IsBelow(*object))
    return false;  // it has made way: only the map is there
  Scenario::TapAt(point.x, point.y);
  return true;
}

bool Finger::Tap(const Object& screen, std::initializer_list<std::string_view> names) {
  const std::vector<Button*> buttons = screen.AllBelow<Button>(false);
  // The order of the names decides, not that of the buttons on the screen.
  for (std::string_view name : names)
    for (const Button* button : buttons)
      if (button->object().Name() == name && button->interactable && Tap(&button->object())) return true;
  return false;
}

void Finger::ScrollTo(Ref<Object> object) {
  constexpr float near = 20;  // pixels
  const auto place = [&] { return Screen::Bounds(*object).Center(); };
  // Ends when the object is gone or the last drag moved it by 20 pixels or less, as at the end of
  // a list.
  for (Vec2 before{-1, -1}; object && Distance(place(), before) > near; Scenario::Wait(0.5)) {
    const ScrollView* view = object->GetAbove<ScrollView>();
    if (!view || !Inspection::TakesTap(view->object())) return;
    before = place();
    const Rect window = Screen::Bounds(view->object());
    // A drag stays within 90% of half the window. With a height of 400 the reach is 180, so a way
    // of 500 takes drags of 180, 180 and 140 if the content follows the finger.
    const Vec2 middle = window.Center(), reach = (window.max - middle) * 0.9f, way = middle - before;
    const Vec2 by = view->horizontal ? Vec2{std::clamp(way.x, -reach.x, reach.x), 0}
                                     : Vec2{0, std::clamp(way.y, -reach.y, reach.y)};
    if (Distance(by, {}) < near) return;
    const float units = 1 / Camera::PixelsPerUnit();
    Scenario::Do(
        Cat("drag ", middle.x * units, " ", middle.y * units, " by ", by.x * units, " ", by.y * units));
  }
}

bool Finger::ScrollAndTap(Ref<Object> object) {
  if (Tap(object.Get())) return true;
  ScrollTo(object);
  return Tap(object.Get());
}

// find NextWorld: drags it into view.
static const bool added =
    Scenario::Add("find", [](const std::string& target) { Finger::ScrollTo(Lookup::Find(target)); });
