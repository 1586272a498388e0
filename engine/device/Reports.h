#pragma once
// Services that are told what happens in the game. Here they write it to the log of what was sent.
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Json.h"

class Analytics {
 public:
  static bool Start() { return available; }  // false when this device cannot run the service
  static inline bool available = true;
  static void Event(std::string_view name, Json parameters = {});
  static void SetUser(std::string_view property, std::string_view value);

  // Values that can be changed without a new version of the game: here, `remote` of the settings.
  static void FetchRemote(std::function<void(bool good)> done);  // after the frame
  static std::string Remote(std::string_view key);               // else its default, else empty
  static inline std::map<std::string, std::string> remoteDefaults;
};

// Tells advertisers which of their players do what.
class Attribution {
 public:
  static void Event(std::string_view name, Json values = {});
  static void AdRevenue(std::string_view network, double revenue, std::string_view currency);
};

// Messages that reach the player outside of the game. None appear here: the log tells what would.
class Notifications {
 public:
  // Tells the id under which the service knows this device, after the frame.
  static void Start(std::string_view key, std::function<void(std::string id)> registered);
  static void SetTag(std::string_view tag, std::string_view value);
  static void Schedule(int id, std::string_view title, std::string_view text, double seconds);
  static void Cancel(int id);
};
