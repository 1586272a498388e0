#pragma once
// The prize of a tournament: the player claims it on the board, or a later map does. The server says what it
// is, and gives it once.
#include "game/events/EventPrizes.h"

struct TournamentPrize {
  static bool IsClaimed(int event);  // on this device
  static void Claim(int event);
};
