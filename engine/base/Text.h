#pragma once
// Small helpers for texts. Cat("KeyDone", world, "_", level) joins anything that can be written down.
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

std::string ToText(long long value);
std::string ToText(unsigned long long value);
std::string ToText(double value);  // shortest text that reads back the same

inline void AddText(std::string& to, std::string_view part) { to += part; }
inline void AddText(std::string& to, char part) { to += part; }
template <class T>
  requires std::is_arithmetic_v<T>
void AddText(std::string& to, T part) {
  if constexpr (std::is_same_v<T, bool>) to += part ? "true" : "false";
  else if constexpr (std::is_floating_point_v<T>) to += ToText(double(part));
  else if constexpr (std::is_signed_v<T>) to += ToText((long long)part);
  else to += ToText((unsigned long long)part);
}

template <class... Parts>
std::string Cat(const Parts&... parts) {
  std::string text;
  (AddText(text, parts), ...);
  return text;
}

// The whole text as a number; false when anything else stands in it. Surrounding blanks are allowed.
bool ReadNumber(std::string_view text, int& value);
bool ReadNumber(std::string_view text, long long& value);
bool ReadNumber(std::string_view text, double& value);
int IntOf(std::string_view text, int fallback = 0);
double NumberOf(std::string_view text, double fallback = 0);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char at);
bool EqualNoCase(std::string_view a, std::string_view b);  // letters A to Z only
std::string Lower(std::string_view text);                  // letters A to Z only
void ReplaceAll(std::string& text, std::string_view what, std::string_view with);

// UTF-8: the character that starts at `at`, which moves behind it. Broken bytes read as U+FFFD.
char32_t NextLetter(std::string_view text, size_t& at);
void AddLetter(std::string& text, char32_t letter);
size_t CountLetters(std::string_view text);
