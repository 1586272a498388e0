#include "game/ui/labels/Countdown.h"

#include "engine/draw/Words.h"
#include "game/core/GameUtils.h"

std::string Countdown::Clock(double seconds) {
  return GameUtils::GetTimeString("%hh:%mm:%ss", int(std::max(seconds, 0.0)));
}

std::string Countdown::Text(double seconds, int more) {
  constexpr double day = 86400;
  return seconds >= day ? Cat(int(seconds / day) + more, " ", Words::Get("SSP/main_days")) : Clock(seconds);
}
