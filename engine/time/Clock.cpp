/*
 * Keeps game time, real time, the calendar, uptime and the random state, all static.
 * Clock::Advance takes the length of a frame and moves both kinds of time on. Until SetUtc is
 * called, the calendar and uptime come from the device; from then on they follow Clock::Real() and
 * move only through Advance, Uptime::Skip and another SetUtc.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <ctime>
#include <random>

#include "engine/time/Uptime.h"

namespace {
// While the calendar is fixed: the milliseconds that it shows. These two are for all threads, so that a
// server may ask for the time on its own.
std::atomic<bool> fixedCalendar = false;
std::atomic<int64_t> fixedNow = 0;
DateTime fixedUtc;      // at the start of the calendar that was set,
double fixedSince = 0;  // which was at this real time
int fixedMinutesToLocal = 0;
double skipped = 0;
uint64_t state = std::random_device()();

// Days since 1970 and back, for the calendar in use everywhere (after Howard Hinnant's days_from_civil).
int64_t DaysOf(int year, int month, int day) {
  // Years are counted from March, which puts the leap day last. 1970-01-01 is thus day 306 of
  // 1969, and the 719468 taken off at the end makes it day 0.
  year -= month <= 2;
  int64_t era = (year >= 0 ? year : year - 399) / 400;
  int64_t ofEra = year - era * 400;
  int64_t ofYear = (153 * (month + (month > 2 ? -3 : 9)) + 2) / 5 + day - 1;
  return era * 146097 + ofEra * 365 + ofEra / 4 - ofEra / 100 + ofYear - 719468;
}

struct Civil {
  int year, month, day;
};
Civil CivilOf(int64_t days) {
  days += 719468;
  int64_t era = (days >= 0 ? days : days - 146096) / 146097;
  int64_t ofEra = days - era * 146097;
  int64_t yearOfEra = (ofEra - ofEra / 1460 + ofEra / 36524 - ofEra / 146096) / 365;
  int64_t ofYear = ofEra - (365 * yearOfEra + yearOfEra / 4 - yearOfEra / 100);
  int64_t part = (5 * ofYear + 2) / 153;
  int month = int(part + (part < 10 ? 3 : -9));
  return {int(yearOfEra + era * 400 + (month <= 2)), month, int(ofYear - (153 * part + 2) / 5 + 1)};
}

// Worked out from the start each time: adding frames of 16.67 ms one by one would lose the
// fraction of a millisecond at every step.
void ShowFixedTime() { fixedNow = fixedUtc.AddSeconds(Clock::Real() - fixedSince).ms; }

// Date() goes back to midnight before 1970 too, so the division is exact: -1 ms gives day -1, not
// 0.
int64_t DaysOf(DateTime time) { return (time.Date().ms) / 86400000; }
}  // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
  return {((DaysOf(year, month, day) * 24 + hour) * 60 + minute) * 60000 + int64_t(second) * 1000};
}

DateTime DateTime::UtcNow() {
  if (fixedCalendar) return {fixedNow};
  auto now = std::chrono::system_clock::now().time_since_epoch();
  return {std::chrono::duration_cast<std::chrono::milliseconds>(now).count()};
}

DateTime DateTime::Now() {
  DateTime utc = UtcNow();
  if (fixedCalendar) return utc.AddSeconds(fixedMinutesToLocal * 60.0);
  time_t seconds = time_t(utc.ms / 1000);
  tm local{};
  localtime_r(&seconds, &local);
  return utc.AddSeconds(double(local.tm_gmtoff));
}

int DateTime::Year() const { return CivilOf(DaysOf(*this)).year; }
int DateTime::Month() const { return CivilOf(DaysOf(*this)).month; }
int DateTime::Day() const { return CivilOf(DaysOf(*this)).day; }

void Clock::Advance(double seconds) {
  ++frame;
  realDelta = float(std::max(seconds, 0.0));
  real += realDelta;
  ShowFixedTime();
  // A frame of 0.5 s counts as 0.1 s of game time at scale 1, while `real` gets all of it.
  delta = std::min(realDelta, 0.1f) * scale;
  now += delta;
}

void Clock::SetUtc(DateTime utc, int minutesToLocal) {
  fixedUtc = utc;
  fixedSince = real;
  fixedMinutesToLocal = minutesToLocal;
  ShowFixedTime();
  // Set last, so that another thread that sees the flag also finds a time to show.
  fixedCalendar = true;
}

double Uptime::Seconds() {
  if (fixedCalendar) return Clock::Real() + skipped;
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

bool Uptime::IsPlayed() { return fixedCalendar; }

void Uptime::Skip(double seconds) {
  // Uptime and calendar move by the same amount, so TurnedClock::Look does not take a skip for a
  // turned calendar.
  skipped += seconds;
  fixedUtc = fixedUtc.AddSeconds(seconds);
  ShowFixedTime();
}

double TurnedClock::Look() {
  const double ahead = double(DateTime::UtcNow().ms) / 1000 - Uptime::Seconds(),
               by = ahead - std::exchange(ahead_, ahead).value_or(ahead);
  // The first look gives 0, having nothing to compare with. Later, a calendar put forward by an
  // hour gives about 3600; drift under two seconds counts as none.
  return std::abs(by) < 2 ? 0 : by;
}

void Random::Seed(uint64_t seed) { state = seed; }

uint64_t Random::Bits() {  // splitmix64
  uint64_t bits = state += 0x9E3779B97F4A7C15;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
  return bits ^ bits >> 31;
}

int Random::Range(int from, int end) {
  if (end <= from) return from;
  return from + int(Bits() % uint64_t(int64_t(end) - from));
}
float Random::Range(float from, float to) {
  // The top 24 bits are divided by the largest number they can hold, so the part runs from 0 to 1
  // inclusive.
  return from + (to - from) * float(double(Bits() >> 40) / double((1 << 24) - 1));
}
