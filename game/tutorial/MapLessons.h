#pragma once
// The tutorials that begin by themselves on the map, each when the player reaches its level.

struct MapLessons {
  static bool IsDue();
  static void Start();
};
