/*
 * Keeps an aquarium in motion with tweens that start one another. When enabled, each fish gets its
 * first leg and each bubble its first rise; the end of a leg starts the opposite one, and the end
 * of a rise starts the same one again. `Follow` turns a list of points into such a tween, and
 * `FindLeg` supplies the points and timing for the fish. All running tweens are kept in `tweens_`
 * at fixed places, so that disabling the component can kill them and thereby break the endless
 * chain.
 */
#include "game/level/FishTankControl.h"

#include "engine/draw/Camera.h"

COMPONENT(FishTankControl, Component);

namespace {
constexpr int fishCount = 5, bubbleCount = 5;
// Pointers to members, so that a number can select one of the separately named image fields.
constexpr Ref<Image> FishTankControl::* fishes[] = {&FishTankControl::imgFish1, &FishTankControl::imgFish2,
                                                    &FishTankControl::imgFish3, &FishTankControl::imgFish4,
                                                    &FishTankControl::imgFish5};
constexpr Ref<Image> FishTankControl::* bubbles[] = {&FishTankControl::imgbb1, &FishTankControl::imgbb2,
                                                     &FishTankControl::imgbb3, &FishTankControl::imgbb4,
                                                     &FishTankControl::imgbb5};
// One path per bubble, from bottom to top: the first two on the left side of the tank, the other
// three on the right. The first point is also where the bubble waits before it rises.
const std::vector<Vec2> rises[bubbleCount] = {{{-291, -77},
                                               {-270, -60},
                                               {-285.7f, -40},
                                               {-254.3f, -11.8f},
                                               {-275.8f, 16.3f},
                                               {-253.7f, 50},
                                               {-285.3f, 78.4f},
                                               {-250, 119}},
                                              {{-283.6f, -57.8f},
                                               {-251.9f, -30.4f},
                                               {-284.2f, 2.5f},
                                               {-242.1f, 36.7f},
                                               {-261, 59.3f},
                                               {-237.2f, 83.1f},
                                               {-278.1f, 116}},
                                              {{224.3f, -119.6f},
                                               {197.9f, -80.3f},
                                               {211.4f, -46},
                                               {199.2f, -5},
                                               {236.4f, 38.6f},
                                               {219.6f, 59.1f},
                                               {202, 85.4f},
                                               {219.6f, 122}},
                                              {{207.1f, -132.9f},
                                               {254.5f, -71.7f},
                                               {222.4f, -36.5f},
                                               {247.6f, -2.1f},
                                               {232.3f, 19.3f},
                                               {259.1f, 48.4f},
                                               {248.4f, 79},
                                               {269.3f, 113}},
                                              {{220.8f, -132.2f},
                                               {226, -92.9f},
                                               {206.8f, -60.7f},
                                               {237.3f, -30.2f},
                                               {219.8f, -6.6f},
                                               {232.9f, 20.5f},
                                               {213.7f, 51.9f},
                                               {246.9f, 113.8f}}};
}  // namespace

// Row is the fish, column the direction: 0 from left to right, 1 back. The table is built at the
// first call and stays, so the returned reference remains valid. Where ease and delay are left
// out, they are linear and 0. A start may differ from the first point: the third fish sets out at
// y = -18 and heads for 18 first. An override must cover the same five fish in both directions.
const FishTankControl::Leg& FishTankControl::FindLeg(int fish, bool back) const {
  static const Leg legs[fishCount][2] = {
      {{{-341.3f, 36}, {{-255, 13.7f}, {-160, -21}, {-17, -7}, {103, 16}, {330, 36}}, 10},
       {{338, 36}, {{180, 2.6f}, {-40, -23}, {-340, 54}}, 10}},
      {{{-320, -84}, {{-320, -84}, {-110, -47}, {320, 100}}, 6, Ease::OutQuad},
       {{327, -85}, {{327, -85}, {105, -38}, {-205, 66}, {-322, 60}}, 6, Ease::OutQuad}},
      {{{-330, -18}, {{-330, 18}, {-28, 50}, {320, 0}}, 6, Ease::Linear, 1},
       {{320, 0}, {{320, 0}, {-8, 46}, {-325, 34}}, 6}},
      {{{-330, -18}, {{-360, -40}, {81, 10}, {365, 42}}, 8, Ease::Linear, 2},
       {{366, -42}, {{366, -42}, {70, 71}, {-108, -37}, {-362, 87}}, 10}},
      {{{-330, -18}, {{-320, -54}, {-110, -7}, {320, -50}}, 10, Ease::Linear, 2},
       {{366, -42}, {{327, -35}, {105, 28}, {-205, 26}, {-322, 10}}, 12}}};
  return legs[fish][back];
}

void FishTankControl::OnEnabled() {
  // Fifteen places: 0 to 4 for the fish, 5 to 9 for the rising bubbles, 10 to 14 for their fading
  // in. This has to come first, as `Swim` and `Rise` write to their places by index.
  tweens_.assign(fishCount + 2 * bubbleCount, {});
  for (int fish = 0; fish < fishCount; ++fish) Swim(fish, false);
  for (int bubble = 0; bubble < bubbleCount; ++bubble) Rise(bubble);
}

void FishTankControl::OnDisabled() {
  for (const Tween& tween : tweens_) tween.Kill();
}

// Moves the object to the start right away, so it already waits there during a delay. The start
// becomes the first point of the path. The tween keeps its own copy of the points but only a
// reference to the object, which must therefore outlive it. Ease, delay and what follows are left
// to the caller.
Tween FishTankControl::Follow(Object& object, Vec2 start, std::vector<Vec2> points, float seconds) {
  object.SetLocalPos(start);
  points.insert(points.begin(), start);
  return Tween::Count(object, 0, 1, seconds,
                      [&object, points](float part) { object.SetLocalPos(AlongPath(points, part, true)); });
}

void FishTankControl::Swim(int fish, bool back) {
  const Leg& leg = FindLeg(fish, back);
  Object& object = (this->*fishes[fish])->object();
  // Mirrored on the way back, so that the fish looks where it swims.
  object.scale = {back ? -1.f : 1.f, 1};
  tweens_[size_t(fish)] = Follow(object, leg.start, leg.points, leg.seconds)
                              .SetEase(leg.ease)
                              .Delay(leg.delay)
                              .OnEnd([this, fish, back] { Swim(fish, !back); });
}

void FishTankControl::Rise(int bubble) {
  Object& object = (this->*bubbles[bubble])->object();
  GroupAlpha& group = object.Need<GroupAlpha>();
  // Each round begins unseen; without this the bubble would jump from the top to the bottom in
  // full view.
  group.alpha = 0;
  tweens_[size_t(fishCount + bubble)] =
      Follow(object, rises[bubble][0], rises[bubble], 6).SetEase(Ease::Linear).Delay(1).OnEnd([this, bubble] {
        Rise(bubble);
      });
  // Has no delay, unlike the rise. The bubble begins to show while it still waits, has a sixth of
  // its alpha when it sets off after 1 s, and is fully visible at 6 s. The rise ends at 7 s and
  // restarts both, so this tween is over by then.
  tweens_[size_t(fishCount + bubbleCount + bubble)] =
      Tween::Value(group, group.alpha, 1, 6).SetEase(Ease::Linear);
}
