#pragma once
// A finger that taps only what a person could.
#include <initializer_list>
#include <string_view>

#include "engine/objects/Object.h"

struct Finger {
  static bool Tap(const Object* object);  // false when it is not there, hidden or covered
  // The first of the buttons with these names, below `screen`, that can be tapped.
  static bool Tap(const Object& screen, std::initializer_list<std::string_view> names);
  // Drags the list or the map that it lies in, until it is as near to the middle as it gets.
  static void ScrollTo(Ref<Object> object);
  static bool ScrollAndTap(Ref<Object> object);
};
