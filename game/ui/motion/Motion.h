#pragma once
// Movements written down as tables, and what moves its object again and again.
#include <vector>

#include "engine/time/Tween.h"

struct Motion {
  enum What { Scale, ScaleX, ScaleY, X, Y, Turn } what;
  float to;           // degrees for Turn, else units from the anchor
  float at, seconds;  // when it begins and how long it takes
  Ease ease = Ease::OutQuad;

  Tween Play(Object& object) const;
};

// One size after the other. Returns the seconds that they take together.
struct ScaleStep {
  Vec2 to;
  float seconds;

  ScaleStep(Vec2 to, float seconds) : to(to), seconds(seconds) {}
  ScaleStep(float to, float seconds) : to{to, to}, seconds(seconds) {}
};
float ScaleThrough(Object& object, const std::vector<ScaleStep>& steps, Ease ease = Ease::OutQuad);
// The same in even steps, as multiples of `rest`.
void ScaleThrough(Object& object, Vec2 rest, const std::vector<float>& sizes, float each,
                  Ease ease = Ease::OutQuad);

// The icon of a counter, when something has flown there. `high` is how far it stretches.
void Bounce(Object& icon, float high);
void Swell(Object& icon, Ease ease = Ease::OutQuad);  // that of a level's goal

// Carries an object from one place of the world to another, unless it is destroyed on its way. The arc is a
// sixth of a circle to the left of the way and takes 1.2 times `duration`. The parabola rises `height` above
// the straight way, which it takes between places above each other, with `speed` units a second sideways.
void MoveParabolDuration(Object& mover, Vec2 start, Vec2 end, float duration, std::function<void()> arrive);
void MoveObjectParabolNew(Object& mover, Vec2 start, Vec2 end, float speed, float height, bool disable,
                          const std::function<void()>& action);

// Goes through its motions over and over while it is shown. Starts afresh when it is shown again.
class LoopAnimation : public Component {
 public:
  void OnEnabled() override { Begin(); }
  void OnDisabled() override { End(); }

 protected:
  virtual std::vector<Motion> Cycle() const = 0;

 private:
  std::vector<Tween> tweens_;  // the first one begins the next round
  void Begin();
  void End();
};
