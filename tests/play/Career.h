#pragma once
// Somebody who plays a restaurant without boosters or gifts, with the upgrades that its levels pay for.
#include <functional>
#include <string>
#include <vector>

#include "game/core/GameData.h"
#include "tests/play/Player.h"

class Career {
 public:
  Career(int restaurant, const Habits& who);

  static constexpr int kTiers = 3;  // stars; the next one is the extra job

  std::vector<std::pair<int, int>> AllStars() const;  // level and tier, in the order in which they are won
  void Begin();                                       // as if just arrived

  // One try. `change` comes between the tables and the scene.
  bool Play(int level, int tier, const std::function<void()>& change = {});
  void Spend();  // what the last try has brought
  int CountUpgrades() const;

  const int restaurant;
  const RestaurantLevels levels;
  Player player;
  std::string result;  // of the last try, in words

 private:
  const Habits who_;
  float coins_ = 0;
  int reached_ = 0;
  unsigned tries_ = 0;
};
