#pragma once
// Two hubs for notifications that go by a name. Observers may come and go while one is posted.
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/core/Singleton.h"

// For components.
class NotificationCenter : public Singleton<NotificationCenter> {
 public:
  struct Notification {
    Ref<Component> sender;
    std::string name;
    Json data;
  };
  using Handler = std::function<void(const Notification&)>;

  // Without a handler the observer's listed operation of that name is called, if it has one.
  void AddObserver(Component& observer, const std::string& name, Handler handler = {});
  void RemoveObserver(const Component& observer, const std::string& name);
  void PostNotification(Component* aSender, const std::string& aName, Json aData = {}) {
    PostNotification({aSender, aName, std::move(aData)});
  }
  void PostNotification(const Notification& aNotification);

 private:
  struct Observer {
    Ref<Component> component;
    Handler handler;
  };
  std::map<std::string, std::vector<Observer>> notifications;
};

// For anything. An observer removes itself before it goes.
class NotificationCenter2 {
 public:
  using NotificationHandler0 = std::function<void()>;
  using NotificatonHandlerN = std::function<void(const std::vector<Json>& args)>;
  static NotificationCenter2& DefaultInstance();

  void AddObserver(const void* observer, const std::string& notification, NotificationHandler0 handler) {
    AddObserverFunc(observer, notification, [handler](const std::vector<Json>&) { handler(); });
  }
  void AddObserver(const void* observer, const std::string& notification, NotificatonHandlerN handler) {
    AddObserverFunc(observer, notification, std::move(handler));
  }
  void RemoveObserver(const void* observer, const std::string& notification);
  void PostNotification(const std::string& notification, const std::vector<Json>& args = {});

 private:
  using Observer = std::pair<const void*, NotificatonHandlerN>;
  std::map<std::string, std::vector<Observer>> notifications;
  void AddObserverFunc(const void* observer, const std::string& notification, NotificatonHandlerN handler);
};

struct NotificationCenterEvent {
  static constexpr auto TEAM_DATA_LOAD = "TEAM_DATA_LOAD", MEMBER_DATA_LOAD = "MEMBER_DATA_LOAD";
};
