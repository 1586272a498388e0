#pragma once
// Many small pictures that fly and fade: sparks, smoke, confetti. Lengths are in the object's units, seconds
// in game time.
#include "engine/draw/Painter.h"
#include "engine/objects/Object.h"

class Particles : public Component {
 public:
  std::vector<std::string> sprites;  // one of them by chance
  bool playAtOnce = true;            // whenever the object is activated
  bool loop = true;
  float duration = 1;      // for which it sends out new ones, unless it loops
  float rate = 10;         // a second
  float distanceRate = 0;  // and for each 100 units that the object moves
  int burst = 0;           // at once at the beginning
  Vec2 lifetime{1, 1};     // these pairs: from, to
  Vec2 startSize{30, 30};
  float endSize = 1;  // times the size it began with
  Vec2 speed{100, 100};
  float direction = 90, spread = 360;  // degrees; 90 is up
  Vec2 gravity;                        // added to the speed in each second
  float drag = 0;                      // part of the speed that is lost in a second
  Vec2 turn, spin;                     // degrees, and degrees a second
  Vec2 area;                           // where they begin, around the object
  Color color;
  Color endColor{1, 1, 1, 0};  // times the first one
  bool trail = false;          // they stay where they are when the object moves
  bool realTime = false;
  FIELDS(Particles, sprites, playAtOnce, loop, duration, rate, distanceRate, burst, lifetime, startSize,
         endSize, speed, direction, spread, gravity, drag, turn, spin, area, color, endColor, trail, realTime,
         Play, Stop, Clear, IsPlaying)

  void Play();   // with those on objects below; goes on when it plays already
  void Stop();   // no new ones; those on their way fly on
  void Clear();  // also these are gone
  bool IsPlaying() const { return playing_ || !flying_.empty(); }
  size_t Count() const { return flying_.size(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void OnDraw(Painter& painter) override;

 private:
  struct Particle {
    Vec2 pos, speed;  // in the world when they trail
    float age, life, size, turn, spin;
    Sprite sprite;
  };
  std::vector<Particle> flying_;
  bool playing_ = false;
  float time_ = 0, owed_ = 0;
  Vec2 last_;  // where the object was in the world

  void Emit(Vec2 from);
};
