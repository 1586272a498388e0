#pragma once
// What a player leaves on this device by logging out: the save, since the server may not have all of it, and
// what the device keeps beside it, such as the clock of unlimited lives. It waits under the account's id for
// the next login.
#include <limits>
#include <string>

class LeftSave {
 public:
  // Stands for whoever plays here while nobody is logged in. That game waits, too, until the next logout.
  static constexpr int guest = std::numeric_limits<int>::max();

  static void Keep(int user);  // in one transaction with emptying the store
  // By storage key, as the server sends a save; empty when there is none.
  static std::string Of(int user);
  static void Return(int user);  // takes the place of what is here; an empty save does when there is none
  static void Forget(int user);
};
