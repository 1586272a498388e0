#pragma once
// Mails to us, which the player's own mail program sends.
#include <string>
#include <string_view>

struct SupportMail {
  static void Write(std::string_view subject, std::string_view body);
  static void WriteFeedback();
  static std::string Feedback();  // its body: room for words, then who the player is and on what device
};
