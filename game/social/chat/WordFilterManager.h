#pragma once
// Keeps the chat friendly. Bad words and web addresses become stars, shouting becomes talk, and "!!!!!" is
// cut short. The words stand in the table "BadWords", by language; one that ends in a star is any that begins
// so.
#include <map>
#include <string>
#include <vector>

class WordFilterManager {
 public:
  static constexpr int BadwordManager = 2, DomManager = 4, CapsManager = 8, PuncManager = 16;  // the checkers
  static inline std::map<std::string, std::vector<std::string>> listFilterSources;
  static inline std::vector<std::string> listFilterWords;  // the names of the sources that count

  static void Init();
  static std::string Replace(std::string_view text,
                             int checkers = BadwordManager | DomManager | CapsManager | PuncManager);
};
