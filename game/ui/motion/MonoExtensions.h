#pragma once
// Calls something later, on real time, as long as its host is shown. Nothing is called for an empty action.
#include <functional>

#include "engine/objects/Component.h"

struct MonoExtensions {
  using Action = std::function<void()>;
  static Running InvokeSafe(Component& behavior, Action method, float delayInSeconds);
  static Running InvokeRepeatingSafe(Component& behavior, Action method, float delayInSeconds,
                                     float repeatRateInSeconds);
};
