#pragma once
// Somebody who does what a tutorial says.

// Reads for a moment, then taps where the hand points, or anywhere when the bubble asks for that. While there
// is nothing to do only a frame passes.
void FollowHand();
