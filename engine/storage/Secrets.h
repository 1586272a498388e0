#pragma once
// Tokens and the like, kept apart from other values in files that only this user of the device can read.
#include <string>
#include <string_view>

class Secrets {
 public:
  static std::string Get(const std::string& name);                   // empty when there is none
  static void Set(const std::string& name, std::string_view value);  // an empty value deletes it
};
