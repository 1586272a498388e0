#pragma once
// Somebody who plays a level well: sees what is on the screen, knows the recipes, and taps as fast as a
// thumb.
#include <functional>
#include <optional>
#include <vector>

#include "game/kitchen/Kitchen.h"

class Player {
 public:
  // At most so many seconds, until the level has its result or `enough` says so after a frame; false when
  // the time was over before.
  bool Play(float seconds, const std::function<bool()>& enough = {});

  static constexpr float kTap = 0.35f;  // seconds from seeing something to the tap on it

 private:
  struct Plate {
    Ref<StorageBase> plate;
    int holds = 0;  // a dish, 0 for none
    int meant = 0;  // for which dish; 0: nobody has asked for it
  };
  std::vector<int> wanted_;   // dishes that come from plates, those of the least patient customer first
  std::vector<int> missing_;  // those for which no plate has a beginning
  int thirsty_ = 0;           // a drink that somebody wants, else 0
  std::vector<Plate> plates_;

  void Look();
  const Object* Choose() const;  // what to tap; null: nothing
  const Object* Serve() const;
  const Object* AddTopping() const;
  const Object* TakeFood(float late) const;  // when this part of the time until it burns is over
  const Object* Bake() const;
  const Object* ThrowAway() const;
};
