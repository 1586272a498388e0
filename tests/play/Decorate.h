#pragma once
// A way into the decorated places for tests and scenarios.

// Shows place 1 or 2, uncovered and without its tutorial. The first `built` missions are built, in `look`.
void EnterPlace(int place, int built = 0, int look = 1);
