#pragma once
// Real time that goes on while the game is in the background or the machine sleeps, and that nobody can turn.

struct Uptime {
  static double Seconds();
  static void Skip(
      double seconds);  // tests and scenarios: so much time passes at once, also on their calendar
};
