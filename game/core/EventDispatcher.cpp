/*
 * Listeners are kept per event in the order in which they are called. Those whose object is gone
 * are skipped on dispatch and dropped when the next listener is added for that event.
 */
#include "game/core/EventDispatcher.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

EventDispatcher EventDispatcher::instance;

void EventDispatcher::AddListener(EventName name, Handler handler, int priority) {
  std::vector<Listener>& list = listeners_[name];
  std::erase_if(list, [](const Listener& old) { return !old.handler.IsAlive(); });
  // Priority is not compared, so adding a handler again with another priority leaves the first
  // entry as it was.
  if (std::ranges::find(list, handler, &Listener::handler) != list.end())
    return Log(Cat("PriorityEventDispatcher::AddListener : (", NameOf(name), ", ", handler.Name(),
                   ") already added"));

  // In front of its equals, but behind the last of the list.
  auto place = std::ranges::lower_bound(list, priority, {}, &Listener::priority);
  // A new 0 goes last in -1, 0 but first in 0, 0, where its place is already the beginning. In -1,
  // 0, 5 it goes right behind -1.
  if (place != list.begin() && list.back().priority == priority) place = list.end();
  list.insert(place, {priority, std::move(handler)});
}

void EventDispatcher::RemoveListener(EventName name, const Handler& handler) {
  auto found = listeners_.find(name);
  if (found != listeners_.end())
    std::erase_if(found->second, [&](const Listener& listener) { return listener.handler == handler; });
}

void EventDispatcher::Dispatch(EventName name, const Payload& payload) {
  auto found = listeners_.find(name);
  if (Paused || found == listeners_.end()) return;
  const std::vector<Listener> now = found->second;  // handlers may add and remove listeners
  // Checked just before each call, since an earlier handler may have destroyed the object.
  for (const Listener& listener : now)
    if (listener.handler.IsAlive()) listener.handler(name, payload);
}
