#pragma once
// Fingers on the screen. A mouse is a finger.
#include <string>
#include <string_view>

#include "engine/objects/Object.h"

struct Tap {
  int finger = 0;
  Vec2 point, start, moved;  // screen pixels; `moved` since the last call
  float wheel = 0;           // up is positive
  double seconds = 0;        // since it was pressed
  int clicks = 1;

  bool HasMoved() const;                // further than a finger trembles
  Vec2 In(const Object& object) const;  // where it is in the object's own units
  Vec2 MovedIn(const Object& object) const;
};

class Taps {
 public:
  // What the window or a scenario reports; it reaches the components at the start of the next frame.
  static void Press(int finger, Vec2 point);
  static void Move(int finger, Vec2 point);
  static void Release(int finger);
  static void Wheel(Vec2 point, float by);
  static void Cancel();  // all fingers, without clicks: the window has lost them

  static void Type(std::string_view letters);      // goes to the text field that has the focus
  static void PressKey(std::string_view key);      // "Backspace", "Return", "Escape", "Left", "A"…
  static bool IsKeyPressed(std::string_view key);  // in this frame; text fields keep theirs

  static void Step();                     // once a frame
  static inline bool manyFingers = true;  // false: only the first one counts
  static int FingerCount();
  static Vec2 Finger(int index = 0);  // its point
  static bool IsDown(int index = 0);
  static double SinceClick();  // real seconds; 0 in all that a finger does at once
  // Of a mouse, for tools that move the view: its middle button, and how far the wheel went in this frame.
  static void HoldMiddle(bool down) { middle = down; }
  static bool IsMiddleHeld() { return middle; }
  static float WheelTurn();
  // Whether taps reach the scene; calls nest.
  static void Block();
  static void Unblock();

 private:
  static inline bool middle = false;
};
