#pragma once
// A tutorial on its way. One speaks at a time and the others wait in the order in which they came. However it
// ends, it gives the game back and removes itself.
#include <functional>
#include <string_view>

#include "engine/objects/Object.h"

class TutorialManage;

class Lesson : public Component {
 protected:
  static TutorialManage& Overlay();

  void Queue();                          // it ends at once in a scene without an overlay
  virtual void Begin() = 0;              // its turn has come; taps are blocked
  void Block();                          // nothing shows, and nothing can be tapped
  void End();                            // the next one begins
  void GiveUp(std::string_view reason);  // ends, and lets go of customers that it holds

  std::function<void()> owed_;  // what the game needs of it to go on, also when it gives up
  void Settle();                // does that now

 private:
  void Start();
};
