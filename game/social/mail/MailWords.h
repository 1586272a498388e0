#pragma once
// The game server writes its own mails in English. Those that the game knows are shown in its language, all
// others as they came.
#include <string>

struct MailWords {
  static std::string Say(const std::string& sentence);  // a title, a sender or a mail's whole words
};
