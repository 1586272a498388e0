#pragma once
// The small file on the content host that tells which content is current and which features are on.
#include <map>
#include <string>

class VersionFile {
 public:
  using Values = std::map<std::string, std::string>;

  static Values Read();                               // as it was fetched last; empty when there is none
  static void Apply(const Values& values);            // what it lacks keeps its default, or what is installed
  static std::string Database(const Values& values);  // the version of the tables
  // Without it: what is installed counts as current.
  static void ApplyInstalled();
};
