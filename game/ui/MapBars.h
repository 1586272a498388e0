#pragma once
// The counters and buttons around a map or a decorated place, which leave while a popup needs the screen.
// Other scenes have none, and nothing happens there.
#include "game/core/EventDispatcher.h"

struct MapBars {
  static void Show() { EventDispatcher::instance.Dispatch(EventName::ShowNavi); }
  static void Hide() { EventDispatcher::instance.Dispatch(EventName::HideNavi); }
};
