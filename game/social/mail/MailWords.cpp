/*
 * Compares a mail's text with a table of known English sentences and returns the term of the first
 * match in the game's language. Text that matches nothing comes back unchanged.
 */
#include "game/social/mail/MailWords.h"

#include "engine/draw/Words.h"

namespace {
// As the server sends them; "{0}" stands for a player's name.
constexpr struct {
  std::string_view sentence;
  const char* term;
} known[] = {{"Your team", "Mail/FromTeam"},
             {"You have received one life", "Mail/Life"},
             {"A booster for you", "Mail/BoosterTitle"},
             {"{0} has sent the booster that you asked for. Happy cooking!", "Mail/Booster"},
             {"Welcome, chef!", "Mail/WelcomeTitle"},
             {"The ovens are warm and the first guests are at the door. Here is a little something for your "
              "start.\n\nHappy cooking!",
              "Mail/Welcome"}};
}  // namespace

std::string MailWords::Say(const std::string& sentence) {
  constexpr std::string_view name = "{0}";
  for (const auto& [pattern, term] : known) {
    if (sentence == pattern) return Words::Get(term);
    if (!pattern.starts_with(name)) continue;
    const std::string_view rest = pattern.substr(name.size());
    // "Ann has sent the booster that you asked for. Happy cooking!" ends with the rest, so "Ann"
    // fills the term. The rest alone, with no name before it, is not a match.
    if (sentence.size() > rest.size() && sentence.ends_with(rest))
      return Words::Get(term, {{"", sentence.substr(0, sentence.size() - rest.size())}});
  }
  return sentence;
}
