#pragma once
// The tutorials that begin by themselves on the map, each when the player reaches its level.

struct MapLessons {
  static bool IsDue();
  static void Start();
  // One that the player has missed, in whichever world.
  static bool IsOwed();
  static void CatchUp();
};
