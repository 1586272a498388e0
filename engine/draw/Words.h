#pragma once
// The words of the game in the current language, from assets/texts/LANGUAGE.json: {"Level/READY": "Ready!",
// …}.
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Values that fill "{0}", "{1}" by place or "{[name]}" by name. A place has an empty name.
using Terms = std::vector<std::pair<std::string, std::string>>;

class Words {
 public:
  static std::vector<std::string> Languages();         // that the game has
  static void SetLanguage(std::string_view language);  // "English"; an unknown one changes nothing
  static const std::string& Language();
  static int Changes();  // goes up at each change of language

  static bool Has(std::string_view term);
  // The term's words; those of English where the language lacks them, then the term itself, logged once.
  static std::string Get(std::string_view term, const Terms& values = {});
  static std::string InEnglish(std::string_view term);  // whatever the language is: for reports
  static std::string Fill(std::string_view text, const Terms& values);
};
