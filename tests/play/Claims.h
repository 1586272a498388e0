#pragma once
#include "engine/controls/Button.h"

// The button of something that waits to be claimed on the screen of the tasks, the season pass, the festival
// or the achievements. Null when there is nothing.
Button* NextClaim(const Object& screen);
