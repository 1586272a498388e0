#pragma once
// The timers that components start by name, see Component::After and Every.
#include <functional>
#include <string_view>

class Component;

class Timers {
 public:
  static void Start(Component& host, std::string_view name, float first, float interval,  // 0: once
                    std::function<void()> step);
  static bool IsOn(const Component& host, std::string_view name);
  static void Stop(const Component& host, std::string_view name = {});  // without a name: all of them
  static void Step();
};
