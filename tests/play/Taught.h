#pragma once
#include <climits>

// The player has accepted the terms and seen every tutorial, and got nothing for it. Those of boosters only
// as far as the level `reached`, counted through both worlds.
void Teach(int reached = INT_MAX);
