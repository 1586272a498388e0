#pragma once
// Somebody who plays a level well: does what the chef says, by taps on the screen, as fast as a thumb.
// While a tutorial speaks, does what that says.
#include <functional>
#include <set>

class Player {
 public:
  // At most so many seconds, until the level has its result or `enough` says so after a frame; false when
  // the time was over before.
  bool Play(float seconds, const std::function<bool()>& enough = {});

  static constexpr float kTap = 0.35f;  // seconds between two taps that belong together

  float thumb = kTap;    // seconds from seeing something to the tap on it
  bool serves = true;    // else only cooks
  std::set<int> served;  // the dishes that customers have taken from this player
};
