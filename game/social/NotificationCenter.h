#pragma once
// Tells components of things by the name of the operation to call.
#include "engine/base/Log.h"
#include "game/core/Singleton.h"

class NotificationCenter : public Singleton<NotificationCenter> {
 public:
  void AddObserver(Component& observer, std::string_view name) { NotBuilt(); }
  void RemoveObserver(Component& observer, std::string_view name) { NotBuilt(); }
};
