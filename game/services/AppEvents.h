#pragma once
// Events for the social network's analytics and for the attribution service, and notices on the device.
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Log.h"

struct AppEvents {
  static void LogSocial(std::string_view name, int value) { NotBuilt(); }  // once the network is ready
  static void LogAttribution(std::string_view name, const std::map<std::string, std::string>& values) {
    NotBuilt();
  }
  static void Notify(std::string_view title, std::string_view message, double seconds) { NotBuilt(); }
};
