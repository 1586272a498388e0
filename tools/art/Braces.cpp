/*
 * Fills the braces in the texts of art files and expands those in picture names. A filled text is
 * put together from left to right, and each brace is tried as the name of a value, then as a sum,
 * or as a choice when it has a bar in it. Sums are worked out by a small parser that descends from
 * plus and minus through times and divided to single numbers. What cannot be filled throws, so
 * mistakes end up in the messages of the caller.
 */
#include "tools/art/Braces.h"

#include <cctype>
#include <cmath>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {

// Plus, minus, times, divided and brackets over numbers and values.
class Sum {
 public:
  // Keeps a view of the text and a reference to the values, so both must outlive it.
  Sum(std::string_view text, const Values& values) : text_(text), values_(values) {}
  double Result() {
    double result = Terms();
    // Something is left over, as in "2 3".
    if (Next()) Fail();
    return result;
  }

 private:
  [[noreturn]] void Fail() { throw std::runtime_error(Cat("\"{", text_, "}\" cannot be worked out")); }
  char Next() {
    while (at_ < text_.size() && text_[at_] == ' ') ++at_;
    return at_ < text_.size() ? text_[at_] : 0;
  }
  double Terms() {
    double result = Factors();
    // Goes from left to right, so "10-4-3" is 6 and then 3. In "w/2-4" with w = 100, Factors gives
    // 50 before the 4 is taken away.
    for (char sign = Next(); sign == '+' || sign == '-'; sign = Next()) {
      ++at_;
      result += sign == '+' ? Factors() : -Factors();
    }
    return result;
  }
  double Factors() {
    double result = Single();
    for (char sign = Next(); sign == '*' || sign == '/'; sign = Next()) {
      ++at_;
      result = sign == '*' ? result * Single() : result / Single();
    }
    return result;
  }
  double Single() {
    char first = Next();
    // The minus binds to the next single value, so "-w*2" negates w and then doubles it.
    if (first == '-') return ++at_, -Single();
    if (first == '(') {
      ++at_;
      double result = Terms();
      if (Next() != ')') Fail();
      return ++at_, result;
    }
    size_t start = at_;
    bool name = std::isalpha((unsigned char)first);
    while (at_ < text_.size() && (name ? std::isalnum((unsigned char)text_[at_]) || text_[at_] == '_'
                                       : std::isdigit((unsigned char)text_[at_]) || text_[at_] == '.'))
      ++at_;
    std::string_view word = text_.substr(start, at_ - start);
    if (name) {
      auto value = values_.find(word);
      if (value == values_.end()) throw std::runtime_error(Cat("unknown value \"", word, "\""));
      // The text of the value takes the place of its name and must be a number itself: a value
      // such as "tin" fails below.
      word = value->second;
    }
    double number = 0;
    if (!ReadNumber(word, number)) Fail();
    return number;
  }

  std::string_view text_;
  const Values& values_;
  size_t at_ = 0;
};

std::string Fill(std::string_view inner, const Values& values) {
  // Comes first so that values which are not numbers, such as colours, pass through unchanged.
  if (auto value = values.find(inner); value != values.end()) return value->second;
  if (inner.find('|') == inner.npos) {
    // Keeps three decimals: 100/3 becomes 33.333.
    return ToText(std::round(Sum(inner, values).Result() * 1000) / 1000);
  }
  size_t colon = inner.find(':');
  std::string_view by = colon == inner.npos ? "n" : Trim(inner.substr(0, colon));
  auto chosen = values.find(by);
  if (chosen == values.end()) throw std::runtime_error(Cat("unknown value \"", by, "\""));
  auto parts = Split(colon == inner.npos ? inner : inner.substr(colon + 1), '|');
  // Parts are counted from 1, so 2 picks "silver" from "tin|silver|gold". 0 or 4 would throw.
  int index = IntOf(chosen->second);
  if (index < 1 || index > int(parts.size()))
    throw std::runtime_error(Cat("\"{", inner, "}\" has no part ", chosen->second));
  return parts[index - 1];
}

}  // namespace

std::string FillBraces(std::string_view text, const Values& values) {
  std::string filled;
  while (true) {
    // The closing brace is looked for behind the opening one, so a stray "}" before it stays as
    // text. What has been filled in is not searched again.
    size_t open = text.find('{'), close = text.find('}', open == text.npos ? 0 : open);
    if (open == text.npos || close == text.npos) return filled += text;
    filled += text.substr(0, open);
    filled += Fill(text.substr(open + 1, close - open - 1), values);
    text.remove_prefix(close + 1);
  }
}

std::vector<std::string> AllVariants(std::string_view name) {
  // Only the first pair of braces is expanded. A name without a full pair stands for itself.
  size_t open = name.find('{'), close = name.find('}');
  if (open == name.npos || close == name.npos) return {std::string(name)};
  std::string_view inner = name.substr(open + 1, close - open - 1);
  std::vector<std::string> parts;
  if (size_t dots = inner.find(".."); dots != inner.npos) {
    int first = IntOf(inner.substr(0, dots)), last = IntOf(inner.substr(dots + 2), -1);
    // Both ends belong to the range. One that ends before it starts gives no parts and throws
    // below.
    for (int number = first; number <= last; ++number) parts.push_back(ToText((long long)number));
  } else {
    parts = Split(inner, '|');
  }
  if (parts.empty()) throw std::runtime_error(Cat("no variants in \"", name, "\""));
  for (std::string& part : parts) part = Cat(name.substr(0, open), part, name.substr(close + 1));
  return parts;
}
