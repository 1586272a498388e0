/*
 * Holds the movements of icons and buttons. The classes built on LoopAnimation only describe one
 * round in Cycle, as a list of motions with a kind, a goal, a start and a length in seconds.
 * AnimationsMapButon and AnimFly run their tweens themselves and have to kill the old one before
 * they start another.
 */
#include "game/ui/motion/LoopAnimations.h"

#include "engine/time/Clock.h"
#include "game/core/LevelActions.h"

COMPONENT(EffectClock, LoopAnimation);
COMPONENT(EffectGift, LoopAnimation);
COMPONENT(AnimBoostGP, LoopAnimation);
COMPONENT(AnimationButtonScale, LoopAnimation);
COMPONENT(AnimbubbleFree, LoopAnimation);
COMPONENT(AnimationsMapButon, Component);
COMPONENT(AnimFly, Component);

// The swings begin at 0.3 while the icon still grows until 0.7. Then turn and scale go back
// together, so the round ends at 1 second as it began.
std::vector<Motion> EffectClock::Cycle() const {
  return {{Motion::Scale, 1.15f, 0, 0.7f}, {Motion::Turn, 10, 0.3f, 0.15f}, {Motion::Turn, -10, 0.45f, 0.15f},
          {Motion::Turn, 10, 0.6f, 0.1f},  {Motion::Turn, 0, 0.7f, 0.3f},   {Motion::Scale, 1, 0.7f, 0.3f}};
}

// Nothing moves in the first half second. The round ends at 1.95, when turn and scale are both
// back.
std::vector<Motion> EffectGift::Cycle() const {
  return {{Motion::Scale, 1.3f, 0.5f, 0.5f}, {Motion::Turn, 10, 1, 0.15f},
          {Motion::Turn, -10, 1.15f, 0.15f}, {Motion::Turn, 10, 1.3f, 0.15f},
          {Motion::Turn, 0, 1.45f, 0.5f},    {Motion::Scale, 1, 1.45f, 0.5f}};
}

std::vector<Motion> AnimBoostGP::Cycle() const {
  return {{Motion::Scale, 1.2f, 0, 1, Ease::Linear}, {Motion::Scale, 1, 1, 1, Ease::Linear}};
}

// Width and height have goals of their own, so the button is squeezed rather than just enlarged.
// The second half starts at 0.6, just when the first is done.
std::vector<Motion> AnimationButtonScale::Cycle() const {
  const Vec2 one = Gift ? Vec2{1.17f, 1.23f} : Vec2{0.98f, 1.03f};
  const Vec2 two = Gift ? Vec2{1.2f, 1.17f} : Vec2{1.02f, 0.98f};
  return {{Motion::ScaleX, one.x, 0, 0.6f},
          {Motion::ScaleY, one.y, 0, 0.6f},
          {Motion::ScaleX, two.x, 0.6f, 0.6f},
          {Motion::ScaleY, two.y, 0.6f, 0.6f}};
}

void AnimbubbleFree::OnEnabled() {
  if (imgcoin) LevelActions::ChangeUICoin(*imgcoin);
  LoopAnimation::OnEnabled();
}

std::vector<Motion> AnimbubbleFree::Cycle() const {
  std::vector<Motion> hops;
  // The bubble rests for 5 seconds, then hops every 0.1: six places take until 5.6. The shorter of
  // the two lists sets the number of hops, and if either is empty there are none.
  float at = 5;
  for (size_t i = 0; i < lstPointEffect.size() && i < lstScaleEffect.size(); ++i, at += 0.1f) {
    hops.push_back({Motion::X, lstPointEffect[i].x, at, 0.1f, Ease::Linear});
    hops.push_back({Motion::Y, lstPointEffect[i].y, at, 0.1f, Ease::Linear});
    hops.push_back({Motion::ScaleX, lstScaleEffect[i].x, at, 0.1f, Ease::Linear});
    hops.push_back({Motion::ScaleY, lstScaleEffect[i].y, at, 0.1f, Ease::Linear});
  }
  return hops;
}

void AnimationsMapButon::OnEnabled() { loop_ = Tween::Scale(object(), 1.1f, 1).RealTime().Loop(-1, true); }

void AnimationsMapButon::callAnimations() {
  tween_.Kill();
  tween_ = Tween::Scale(object(), 1.15f, 1).RealTime();
}

void AnimationsMapButon::OnDisabled() {
  loop_.Kill();
  tween_.Kill();
  // Killed tweens leave the scale wherever it was, so it is set back for the next OnEnabled to
  // start from.
  object().scale = {1, 1};
}

void AnimFly::SetPosRanDom() {
  static constexpr Vec2 around[] = {{100, 50},  {150, 100}, {-50, 75},   {-150, 50},
                                    {-100, 50}, {0, 50},    {-150, 100}, {-100, 150}};
  // The points are fixed from where the object is now: at (10, 20) the first is (110, 70). A call
  // during the drift moves the whole area along.
  posrandom.clear();
  for (Vec2 by : around) posrandom.push_back(object().pos + by);
  Anim();
}

void AnimFly::Anim() {
  if (posrandom.empty()) return;
  object().scale = {1, 1};
  // Without this, a call from outside would leave the old tween running, and its end would start a
  // second chain.
  tween_.Kill();
  tween_ = Tween::Move(object(), posrandom[size_t(Random::Range(0, int(posrandom.size())))], timeFly)
               .SetEase(Ease::Linear)
               .OnEnd([this] { Anim(); });
}
