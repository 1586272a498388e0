#pragma once
// Silences the kitchen when a level ends.

struct StopSoundClock {
  static void StopSound();  // and stops everything that cooks
};
