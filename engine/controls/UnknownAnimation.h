#pragma once
// A skeleton that is asked for an animation that it lacks goes on as before. Tests want to hear of it.
#include <functional>
#include <string_view>

inline std::function<void(std::string_view skeleton, std::string_view animation)> onUnknownAnimation;
