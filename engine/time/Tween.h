#pragma once
// Values that change over time.
//
//   Tween::Move(object(), {0, 120}, 0.4f).SetEase(Ease::OutBack).Delay(0.1f).OnEnd([this] { Hide(); });
//
// A tween reads its start value after its delay, goes on while its target is inactive and ends silently with
// it.
#include <functional>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc,
     OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
     InOutBounce)

float Eased(Ease ease, float part);  // 0 to 1

class Tween {
 public:
  Tween() = default;

  // Places of objects. Positions are from the anchor unless the name says otherwise.
  static Tween Move(Object& object, Vec2 to, float seconds);
  static Tween MoveX(Object& object, float to, float seconds);
  static Tween MoveY(Object& object, float to, float seconds);
  static Tween MoveLocal(Object& object, Vec2 to, float seconds);
  static Tween MoveWorld(Object& object, Vec2 to, float seconds);
  static Tween Jump(Object& object, Vec2 toWorld, float height, int jumps,
                    float seconds);  // height in world units
  static Tween Arc(Object& object, Vec2 toWorld, float bulge,
                   float seconds);  // bulges to the left of its way
  static Tween Follow(Object& object, std::vector<Vec2> worldPoints, float seconds, bool curved = true);
  static Tween FollowPath(Object& object, std::string_view waypoints, float seconds);  // named in the scene
  static Tween Scale(Object& object, Vec2 to, float seconds);
  static Tween Scale(Object& object, float to, float seconds) { return Scale(object, Vec2{to, to}, seconds); }
  static Tween Size(Object& object, Vec2 to, float seconds);
  static Tween Turn(Object& object, float to, float seconds);  // degrees, the shortest way
  static Tween Turn(Object& object, Angles to, float seconds);
  static Tween Spin(Object& object, float by, float seconds);  // any number of turns

  // Any number, point or colour of a component or object.
  static Tween Value(Target& owner, float& value, float to, float seconds);
  static Tween Value(Target& owner, Vec2& value, Vec2 to, float seconds);
  static Tween Value(Target& owner, Color& value, Color to, float seconds);
  static Tween Count(Target& owner, float from, float to, float seconds, std::function<void(float)> show);
  static Tween Delayed(Target& owner, float seconds, std::function<void()> step);

  Tween SetEase(Ease ease) const;
  Tween Delay(float seconds) const;
  Tween Loop(int times = -1, bool backAndForth = false) const;  // -1: for ever
  Tween RealTime(bool real = true) const;                       // goes on while the game's speed is 0
  Tween From(float value) const;  // sets the start value at once, both of a point
  Tween From(Vec2 value) const;
  Tween OnStep(std::function<void()> step) const;
  Tween OnEnd(std::function<void()> step) const;  // also after Complete, not after Kill
  // For a step that uses more than the tween's target: nothing happens once `owner` is gone.
  Tween OnEnd(const Target& owner, std::function<void()> step) const;

  bool IsOn() const;
  void Kill() const;      // stops where it is
  void Complete() const;  // jumps to its end
  static void Kill(const Target& target);
  static void Complete(const Target& target);
  static bool IsOn(const Target& target);
  Wait WaitFor() const {
    return Until([tween = *this] { return !tween.IsOn(); });
  }

  static void Step();  // once a frame
  static int Count();

 private:
  uint32_t index_ = 0, serial_ = 0;
  struct Data;
  struct Extra;
  Data* Find() const;
  Extra* More() const;
  static Tween Start(Target& target, float* value, int count, const float* to, float seconds);
  static Tween Start(Target& target, float seconds, std::function<void(float)> step);
  friend struct TweenStore;
};

// Points that objects can walk along, found by their object's name.
class Waypoints : public Component {
 public:
  std::vector<Vec2> points;  // in the object's own units; without any, its children are the points
  bool curved = true;
  FIELDS(Waypoints, points, curved)

  std::vector<Vec2> WorldPoints() const;
  static Waypoints* Named(std::string_view name);  // active ones only
};

// A point on the smooth line through all points, at this part of its length.
Vec2 AlongPath(const std::vector<Vec2>& points, float part, bool curved);
