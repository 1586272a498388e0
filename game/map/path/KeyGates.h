#pragma once
// The gates that cut a world's path into groups of ten levels. One opens for the keys of all levels before it
// and leads to a new restaurant or wakes a landmark.

struct KeyGate {
  int world, level;  // the node at which it stands
  int restaurant;    // that it opens, 0 for a landmark,
  int landmark;      // which is this one of ObjectMap.lstLandMark
  int scroll;        // where the path turns to, as ManageLevel.ScrollMap counts
};

struct KeyGates {
  static const KeyGate* Find(int world, int level);
  static const KeyGate* Of(int restaurant);
  static const KeyGate* Next();  // of the current world; null behind its last one
  static bool IsOpen(int restaurant);
  static bool HasKeys();                       // enough for the next one
  static int CountClosed(bool ofRestaurants);  // in both worlds; else those of landmarks, too
  static void Recount();  // raises a count of keys that fell behind the levels which gave theirs

  // Begins to open the next gate, whoever asks: the path turns there, and the restaurant opens or the
  // landmark wakes. False when it has to stay closed.
  static bool Open();
  // Ends it: the next group of levels can be played. Nothing happens when that gate was passed before.
  static void Pass(int level);

  static bool LacksKeys();  // the player has come as far as the gate, or the world's last level, but misses
                            // keys before it
  // The level to play for another key: the current one, or in such a case the first that still owes its key,
  // of the last group if it can be. 0 when the world has no more.
  static int LevelForKey();
  // The same, but where no key is left to win the nearest level to this one that lacks a star, first of those
  // before it. 0 when all are complete.
  static int LevelToWin(int from);
};
