#pragma once
// Somebody who taps, holds, drags and types at random, and is drawn to what is new. Its steps in scenarios:
//
//   random 600                     so many seconds of it, and on until no goal is overdue
//   reach 300 free Menu            a goal: it is a dead end when this has not held for 300 seconds
//   sometimes 90 pause; resume     steps between two taps, on average every 90 seconds (0: each time)
//   sometimes 20 if Oven: play 5   the same, but only while the condition holds
//
// A goal is overdue after a quarter of its time. Then steps without a condition rest, since a connection that
// comes back or a day that passes would hide a trap. It is a dead end too when nothing changes for a minute.
#include <map>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class Monkey {
 public:
  void Play(double seconds);  // throws at a dead end, a logged error or a missing picture
  void Reach(double seconds, std::string condition);
  void Sometimes(double seconds, std::string condition, std::string steps);

 private:
  struct Goal {
    double seconds;
    std::string condition;
    double reached = 0;  // real time
  };
  struct Habit {
    double seconds;
    std::string condition, steps;
  };
  std::vector<Goal> goals_;
  std::vector<Habit> habits_;
  std::map<std::string, float> boredom_;  // by a control's path; each tap adds 1
  std::vector<std::string> trail_;        // the controls that were tapped last

  Object* Choose() const;
  void Remember(const std::string& path);
  void Move();
  bool IsOverdue();  // throws when a goal's time is over
  void KeepHabits(double passed, bool overdue);
};
