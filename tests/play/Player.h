#pragma once
// Somebody who plays a level: does what the chef says, by taps on the screen, and with a person's habits.
// While a tutorial speaks, does what that says.
#include <functional>
#include <set>

#include "tests/play/Person.h"

class Player {
 public:
  // At most so many seconds, until the level has its result or `enough` says so after a frame; false when
  // the time was over before.
  bool Play(float seconds, const std::function<bool()>& enough = {});

  Person person{kThumb};
  bool serves = true;    // else only cooks
  std::set<int> served;  // the dishes that customers have taken from this player
};
