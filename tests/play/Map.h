#pragma once
// Puts the player's progress where a test or scenario needs it.

// As somebody has it who comes to `level` for the first time: all levels before it give their keys, but for
// the last `missingKeys`, and all gates before it are open. Nothing opens by itself on the first visit.
// In world 2 its map and restaurant 5 are installed; the other restaurants are still to be downloaded.
void SetProgress(int world, int level, int missingKeys = 0);

// No daily bonus, no welcome-back box, and no banner of an achievement.
void KeepDailyPopupsAway();
