#pragma once
// The points of a tournament are saved with the win that has brought them, and stay until the server has
// accepted them.

struct PushScoreEvent {
  static inline bool pushing = false;  // one is on its way, or was refused in this run

  static void PushScore();  // of the level that was won
  static int Unsent();
  static void Send();
};
