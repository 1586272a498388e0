#pragma once
// The points of a tournament are saved with the win that has brought them, and stay until the server has
// accepted them.

struct PushScoreEvent {
  static inline int refusedEvent = 0;  // in this run; the server gets no more points of that one

  static void PushScore();  // of the level that was won
  static int Unsent();
  static void Send();
};
