#pragma once
// What an idle player is told. Unlike the chef it looks at one dish alone, and plans nothing.
#include "game/kitchen/Chef.h"

// The tap that brings `dish` nearer: to serve it, else to go on with the plate that lacks least, else to take
// cooked food from a pan, else to start more. `needsPlate`: nothing is started while all plates are taken.
std::optional<Move> HintFor(const Worktop& top, int dish, bool needsPlate);
