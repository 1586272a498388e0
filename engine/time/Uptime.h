#pragma once
// Real time that goes on while the game is in the background or the machine sleeps, and that nobody can turn.

struct Uptime {
  static double Seconds();

  // Tests and scenarios set the calendar, and then time passes by their frames alone.
  static bool IsPlayed();
  static void Skip(double seconds);  // so much of it passes at once
};
