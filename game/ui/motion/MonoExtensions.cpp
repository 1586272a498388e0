/*
 * Both calls wrap the action in a sequence that the host component runs, and hand back the Running
 * that stands for it.
 */
#include "game/ui/motion/MonoExtensions.h"

namespace {
Sequence InvokeSafeRoutine(MonoExtensions::Action method, float delay) {
  co_await RealSeconds(delay);
  if (method) method();
}

Sequence InvokeSafeRepeatingRoutine(MonoExtensions::Action method, float delay, float repeat) {
  // Nothing leaves this loop: an empty action is skipped, but the waits go on. A delay of 1 and a
  // repeat of 2 call after about 1, 3 and 5 seconds.
  for (co_await RealSeconds(delay);; co_await RealSeconds(repeat))
    if (method) method();
}
}  // namespace

Running MonoExtensions::InvokeSafe(Component& behavior, Action method, float delayInSeconds) {
  return behavior.Run(InvokeSafeRoutine(std::move(method), delayInSeconds));
}

Running MonoExtensions::InvokeRepeatingSafe(Component& behavior, Action method, float delayInSeconds,
                                            float repeatRateInSeconds) {
  return behavior.Run(InvokeSafeRepeatingRoutine(std::move(method), delayInSeconds, repeatRateInSeconds));
}
