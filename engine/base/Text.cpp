/*
 * Converts between numbers and text, does small text work that ignores the locale, and reads and
 * writes UTF-8. The number functions share the templates Read and Write, which wrap the standard
 * charconv calls. NextLetter does the decoding, and loops that call it depend on its moving
 * forward every time.
 */
#include "engine/base/Text.h"

#include <charconv>
#include <cmath>

namespace {
template <class T>
std::string Write(T value) {
  char buffer[64];
  return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}

// `value` changes only when the whole text was read. IntOf and NumberOf rely on this by passing
// their fallback in.
template <class T>
bool Read(std::string_view text, T& value) {
  text = Trim(text);
  // from_chars takes a minus sign but no plus.
  if (text.starts_with('+')) text.remove_prefix(1);
  T read{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = read;
  return true;
}

char LowerLetter(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
}  // namespace

std::string ToText(long long value) { return Write(value); }
std::string ToText(unsigned long long value) { return Write(value); }
std::string ToText(double value) {
  // Whole numbers are written plainly, also large ones.
  if (std::abs(value) < 1e15 && value == std::floor(value)) return Write((long long)value);
  return Write(value);
}

bool ReadNumber(std::string_view text, int& value) { return Read(text, value); }
bool ReadNumber(std::string_view text, long long& value) { return Read(text, value); }
bool ReadNumber(std::string_view text, double& value) { return Read(text, value); }

int IntOf(std::string_view text, int fallback) {
  ReadNumber(text, fallback);
  return fallback;
}
double NumberOf(std::string_view text, double fallback) {
  ReadNumber(text, fallback);
  return fallback;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  size_t from = text.find_first_not_of(blanks);
  if (from == text.npos) return {};
  return text.substr(from, text.find_last_not_of(blanks) - from + 1);
}

// There is always one part more than separators: "a,,b" split at commas gives three parts, and an
// empty text a single empty one.
std::vector<std::string> Split(std::string_view text, char at) {
  std::vector<std::string> parts;
  for (size_t from = 0;;) {
    size_t to = text.find(at, from);
    parts.emplace_back(text.substr(from, to == text.npos ? to : to - from));
    if (to == text.npos) return parts;
    from = to + 1;
  }
}

bool EqualNoCase(std::string_view a, std::string_view b) {
  if (a.size() != b.size()) return false;
  for (size_t i = 0; i < a.size(); ++i)
    if (LowerLetter(a[i]) != LowerLetter(b[i])) return false;
  return true;
}

std::string Lower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) c = LowerLetter(c);
  return lower;
}

void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
  if (what.empty()) return;
  // Continuing behind the inserted text keeps a replacement that contains `what` from being
  // replaced again without end.
  for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size())
    text.replace(at, what.size(), with);
}

// `at` must be inside the text. It moves by at least one byte, also on broken input.
char32_t NextLetter(std::string_view text, size_t& at) {
  constexpr char32_t broken = 0xFFFD;
  auto first = (unsigned char)text[at++];
  if (first < 0x80) return first;
  int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : 1;
  if (first < 0xC2 || first >= 0xF5) return broken;
  // Keeps the payload bits of the first byte. E2 82 AC starts as 2, becomes 0x82 and ends as
  // 0x20AC.
  char32_t letter = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    // The offending byte is not consumed, so it is read next as the start of a character.
    if (at >= text.size() || (text[at] & 0xC0) != 0x80) return broken;
    letter = letter << 6 | (text[at++] & 0x3F);
  }
  const bool isOverlong = (more == 2 && letter < 0x800) || (more == 3 && letter < 0x10000);
  const bool isHalf = letter >= 0xD800 && letter < 0xE000;  // of a pair in UTF-16
  return isOverlong || isHalf || letter > 0x10FFFF ? broken : letter;
}

void AddLetter(std::string& text, char32_t letter) {
  if (letter < 0x80) {
    text += char(letter);
    return;
  }
  // 0xE9 needs one more byte and is written as C3 A9.
  int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
  constexpr unsigned char lead[] = {0, 0xC0, 0xE0, 0xF0};
  text += char(lead[more] | letter >> (6 * more));
  while (more--) text += char(0x80 | (letter >> (6 * more) & 0x3F));
}

size_t CountLetters(std::string_view text) {
  size_t count = 0;
  for (size_t at = 0; at < text.size(); ++count) NextLetter(text, at);
  return count;
}
