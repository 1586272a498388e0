#pragma once
#include "engine/app/App.h"

// The game as a program. From here on its scenes have their names and numbers.
Program Zestoria();
