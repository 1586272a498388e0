#pragma once
// The time on the game server, for what the server ends: tournaments, events, mail. Until the server told its
// time, this is the device's clock.
#include "engine/time/Clock.h"

class TimeUtils {
 public:
  static void SyncServerTime(DateTime serverTime);  // UTC
  static DateTime GetStableServerTime();            // UTC
  static DateTime GetStableLocalTime();

 private:
  static inline bool useServerTime = false;
  static inline DateTime m_ServerTime;
  static inline double m_TimeSinceStartup = 0;  // when it was told, seconds
};
