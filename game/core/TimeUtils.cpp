/*
 * Adds the uptime since the last sync to the server's time. Local time is that plus the device's
 * present offset from UTC.
 */
#include "game/core/TimeUtils.h"

#include "engine/time/Uptime.h"

void TimeUtils::SyncServerTime(DateTime serverTime) {
  m_TimeSinceStartup = Uptime::Seconds();
  m_ServerTime = serverTime;
  useServerTime = true;
}

DateTime TimeUtils::GetStableServerTime() {
  return useServerTime ? m_ServerTime.AddSeconds(Uptime::Seconds() - m_TimeSinceStartup) : DateTime::UtcNow();
}

DateTime TimeUtils::GetStableLocalTime() {
  return GetStableServerTime().AddSeconds(DateTime::Now() - DateTime::UtcNow());
}
