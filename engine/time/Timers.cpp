/*
 * Calls functions of components after a delay or at an interval, in game time. Start adds a timer,
 * and Step runs what is due. Stop only clears the host, which marks the timer as dead; Step
 * removes it after its loop, so a function may stop its own timer while it runs.
 */
#include "engine/time/Timers.h"

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Clock.h"

namespace {
struct Timer {
  const Component* host;  // null once it is stopped
  std::string name;
  double next;
  float interval;
  std::function<void()> step;
};
std::vector<std::unique_ptr<Timer>> timers;
}  // namespace

void Timers::Start(Component& host, std::string_view name, float first, float interval,
                   std::function<void()> step) {
  timers.push_back(std::make_unique<Timer>(
      Timer{&host, std::string(name), Clock::Now() + first, interval, std::move(step)}));
}

bool Timers::IsOn(const Component& host, std::string_view name) {
  for (const auto& timer : timers)
    if (timer->host == &host && timer->name == name) return true;
  return false;
}

void Timers::Stop(const Component& host, std::string_view name) {
  for (const auto& timer : timers)
    if (timer->host == &host && (name.empty() || timer->name == name)) timer->host = nullptr;
}

void Timers::Step() {
  size_t count = timers.size();  // what starts meanwhile has its turn in the next frame
  for (size_t i = 0; i < count; ++i) {
    // The reference holds even if a step starts timers and the vector grows, because each Timer is
    // allocated by itself.
    Timer& timer = *timers[i];
    // A long frame owes several steps.
    while (timer.host && timer.next <= Clock::Now()) {
      const Component& host = *timer.host;
      // Moved on by the interval, not from the present time, so no delay adds up: due at 1.00 with
      // interval 0.03, at time 1.10 it runs four times and is next due at 1.12.
      if (timer.interval > 0) timer.next += timer.interval;
      else timer.host = nullptr;
      Guarded(host, timer.name.c_str(), timer.step);
    }
  }
  std::erase_if(timers, [](const auto& timer) { return !timer->host; });
}
