#pragma once
// Real time that goes on while the game is in the background or the machine sleeps, and that nobody can turn.
#include <optional>

struct Uptime {
  static double Seconds();

  // Tests and scenarios set the calendar, and then time passes by their frames alone.
  static bool IsPlayed();
  static void Skip(double seconds);  // so much of it passes at once
};

// Tells by how many seconds somebody has turned the device's clock since the last look. What sets it right by
// less than two does not count.
class TurnedClock {
 public:
  double Look();

 private:
  std::optional<double> ahead_;  // of Uptime, at the last look
};
