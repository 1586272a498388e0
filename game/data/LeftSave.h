#pragma once
// What a player leaves on this device by logging out: the save, since the server may not have all of it, and
// what the device keeps beside it, such as the clock of unlimited lives. It waits under the account's id for
// the next login.
#include <string>

class LeftSave {
 public:
  static void Keep(int user);  // in one transaction with emptying the store
  // By storage key, as the server sends a save; empty when there is none.
  static std::string Of(int user);
  // Takes the place of what is here, which leaves it what was paid for.
  static void Return(int user);
  // Only what is left of its unlimited lives, for a save that stays here instead.
  static void ReturnLives(int user);
  static void Forget(int user);
};
