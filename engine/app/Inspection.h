#pragma once
// Looks at the screen as a tester would.
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class Inspection {
 public:
  // What is wrong, a line for each; empty when all is well.
  static std::string MissingPictures();
  static std::string CutLabels();  // that run out of their boxes or off the screen, or have shrunk to dots

  static std::vector<Ref<Object>> Controls();  // that are shown and want taps, covered or not
  // Whether a tap at the object's middle reaches it. When not, `why` ends a sentence about it.
  static bool TakesTap(const Object& object, std::string* why = nullptr);
  // Stays the same as long as the same controls can be tapped, at the same places and with the same looks.
  static size_t Fingerprint();
};
