#pragma once
// The small file on the content host that tells which content is current and which features are on.
#include <map>
#include <string>

#include "engine/network/Http.h"

class VersionFile {
 public:
  using Values = std::map<std::string, std::string>;

  static inline bool isMissed = false;  // the game began without a connection

  static HttpRequest Newest();                        // asks for it
  static bool Keep(const Http& answer);               // false when it is none that can be read
  static Values Read();                               // as it was fetched last; empty when there is none
  static void Apply(const Values& values);            // what it lacks keeps its default, or what is installed
  static std::string Database(const Values& values);  // the version of the tables
  // Without it: what is installed counts as current.
  static void ApplyInstalled();
};
