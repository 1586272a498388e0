#pragma once
// The clocks of the game. Tests and scenarios set them; `Random` is the one source of chance.
#include <cstdint>
#include <string>

// A moment on the calendar, to the millisecond, without a time zone of its own.
struct DateTime {
  int64_t ms = 0;  // since 1970-01-01 00:00

  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime Now();     // the device's local time
  static DateTime UtcNow();  // the device's clock in UTC; for any thread

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return int(MsOfDay() / 3600000); }
  int Minute() const { return int(MsOfDay() / 60000 % 60); }
  int Second() const { return int(MsOfDay() / 1000 % 60); }
  DateTime Date() const { return {ms - MsOfDay()}; }  // midnight before
  DateTime AddSeconds(double seconds) const { return {ms + int64_t(seconds * 1000)}; }
  DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
  double operator-(DateTime other) const { return double(ms - other.ms) / 1000; }  // seconds
  auto operator<=>(const DateTime&) const = default;

 private:
  int64_t MsOfDay() const { return (ms % 86400000 + 86400000) % 86400000; }
};

class Clock {
 public:
  static float Delta() { return delta; }          // game seconds of this frame, at most 0.1
  static double Now() { return now; }             // game seconds since the start
  static float RealDelta() { return realDelta; }  // seconds of this frame, whatever the game's speed
  static double Real() { return real; }
  static float FixedDelta() { return 0.02f; }
  static int Frame() { return frame; }
  static float Scale() { return scale; }  // 0 stops game time
  static void SetScale(float speed) { scale = speed; }

  // For the app loop: a frame that took so many real seconds.
  static void Advance(double seconds);

  // Tests and scenarios: the calendar stands still but for what Advance adds.
  static void SetUtc(DateTime utc, int minutesToLocal = 0);

 private:
  friend struct DateTime;
  static inline float delta = 0, realDelta = 0, scale = 1;
  static inline double now = 0, real = 0;
  static inline int frame = 0;
};

class Random {
 public:
  static void Seed(uint64_t seed);
  static int Range(int from, int end);       // end is never drawn; an empty range gives `from`
  static float Range(float from, float to);  // both ends can be drawn
  static float Part() { return Range(0.f, 1.f); }
  static uint64_t Bits();
};
