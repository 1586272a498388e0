#pragma once
// An aquarium: five fish swim to and fro, and bubbles rise.
#include <vector>

#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

class FishTankControl : public Component {
 public:
  Ref<Image> imgFish1, imgFish2, imgFish3, imgFish4, imgFish5;
  Ref<Image> imgbb1, imgbb2, imgbb3, imgbb4, imgbb5;
  FIELDS(FishTankControl, imgFish1, imgFish2, imgFish3, imgFish4, imgFish5, imgbb1, imgbb2, imgbb3, imgbb4,
         imgbb5)

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  void Swim(int fish, bool back);
  void Rise(int bubble);

  // Where a fish swims. Points are places in the tank.
  struct Leg {
    Vec2 start;
    std::vector<Vec2> points;
    float seconds;
    Ease ease = Ease::Linear;
    float delay = 0;
  };
  virtual const Leg& FindLeg(int fish, bool back) const;
  std::vector<Tween> tweens_;  // of the fish and the bubbles, and how these appear

 private:
  Tween Follow(Object& object, Vec2 start, std::vector<Vec2> points, float seconds);
};
