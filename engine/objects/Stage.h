#pragma once
// Holds the objects and drives their moments, one frame after the other.
#include <functional>

#include "engine/objects/Object.h"

class Stage {
 public:
  static Object& Root();       // of the current scene: its children are the scene's root objects
  static Object& Survivors();  // those that stay when the scene changes
  static Object& Shelf();      // never shown: templates wait here to be copied

  // One frame in its fixed order: input, OnStarted, fixed steps, OnFrame, timers, sequences, tweens,
  // OnLateFrame, layout, end-of-frame waits, drawing, removals, and what was asked for after the frame.
  static void Frame(double seconds);
  static inline std::function<void()> input, draw;     // set by the app
  static inline bool hasFocus = true;                  // also set by it; false: another window has the player
  static void AfterFrame(std::function<void()> step);  // once, when nothing else runs: a change of scene

  // Destroys the scene's objects and puts in their place what is below `scene`, which is destroyed too. Only
  // after a frame.
  static void ChangeScene(Object& scene);

  static void Pause();  // the app goes to the background
  static void Resume();
  static void Quit();   // tells all components that the program ends
  static void Clear();  // destroys all objects, survivors too

 private:
  friend class Object;
  friend class Component;
  static void Enter(Component& component);
  static void Leave(Component& component);
  static void Bury(Object& object);  // its memory goes at the end of the frame
  static void Bury(Component& component);
  static void RemoveBuried();
};
