/*
 * Delivers notifications by name to lists of observers, one map of lists per hub. Both hubs check
 * Observes when registering, which keeps an observer from being listed twice under one name, and
 * remove through Leave. Posting walks a copy of the list and asks Observes again before each call,
 * so handlers may add or remove observers. The first hub holds components by Ref and drops those
 * that are gone; the second uses bare pointers as keys and cannot tell whether they still exist.
 */
#include "game/social/NotificationCenter.h"

#include <algorithm>

COMPONENT(NotificationCenter, Component);

namespace {
// `who` is the member that tells one observer from another.
bool Observes(const auto& table, const std::string& name, const auto& observer, auto who) {
  const auto found = table.find(name);
  return found != table.end() && std::ranges::count(found->second, observer, who);
}

bool Leave(auto& table, const std::string& name, const auto& observer, auto who) {
  const auto found = table.find(name);
  if (found == table.end()) return false;
  std::erase_if(found->second, [&](const auto& each) { return each.*who == observer; });
  // A name whose last observer leaves goes from the table, which is how PostNotification sees that
  // nobody listens.
  if (found->second.empty()) table.erase(found);
  return true;
}
}  // namespace

void NotificationCenter::AddObserver(Component& observer, const std::string& name, Handler handler) {
  if (name.empty()) return Log("Null name specified for notification in AddObserver.");
  // A second registration is ignored, and the first handler stays.
  if (!Observes(notifications, name, Ref(observer), &Observer::component))
    notifications[name].push_back({observer, std::move(handler)});
}

void NotificationCenter::RemoveObserver(const Component& observer, const std::string& name) {
  Leave(notifications, name, &observer, &Observer::component);
}

void NotificationCenter::PostNotification(const Notification& aNotification) {
  const std::string& name = aNotification.name;
  if (name.empty()) return Log("Null name sent to PostNotification.");
  if (!notifications.contains(name)) return Log(Cat("Notify list not found in PostNotification: ", name));
  std::erase_if(notifications[name], [](const Observer& each) { return !each.component; });
  for (const auto& [observer, handler] : std::vector(notifications[name])) {
    // Checked at each step, as an earlier handler may have destroyed or removed this observer.
    // Those added meanwhile wait for the next post.
    if (!observer || !Observes(notifications, name, observer, &Observer::component)) continue;
    if (handler) handler(aNotification);
    else if (observer->Info().FindOperation(name)) observer->Call(name);
  }
}

NotificationCenter2& NotificationCenter2::DefaultInstance() {
  static NotificationCenter2 center;
  return center;
}

void NotificationCenter2::AddObserverFunc(const void* observer, const std::string& notification,
                                          NotificatonHandlerN handler) {
  if (notification.empty()) return Log("Null notification specified for notification in AddObserver.");
  if (!observer) return Log("Null observer specified for notification in AddObserver.");
  if (!Observes(notifications, notification, observer, &Observer::first))
    notifications[notification].emplace_back(observer, std::move(handler));
}

void NotificationCenter2::RemoveObserver(const void* observer, const std::string& notification) {
  // Logged only when the name has no list; an observer missing from an existing list passes in
  // silence.
  if (!Leave(notifications, notification, observer, &Observer::first))
    Log("No need to remove notification not exist");
}

void NotificationCenter2::PostNotification(const std::string& notification, const std::vector<Json>& args) {
  if (!notifications.contains(notification)) return;
  for (const auto& [observer, handler] : std::vector(notifications[notification]))
    if (Observes(notifications, notification, observer, &Observer::first)) handler(args);
}
