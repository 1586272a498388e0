#include "game/core/TimeUtils.h"

void TimeUtils::SyncServerTime(DateTime serverTime) {
  m_TimeSinceStartup = Clock::Real();
  m_ServerTime = serverTime;
  useServerTime = true;
}

DateTime TimeUtils::GetStableServerTime() {
  return useServerTime ? m_ServerTime.AddSeconds(Clock::Real() - m_TimeSinceStartup) : DateTime::UtcNow();
}

DateTime TimeUtils::GetStableLocalTime() {
  return GetStableServerTime().AddSeconds(DateTime::Now() - DateTime::UtcNow());
}
