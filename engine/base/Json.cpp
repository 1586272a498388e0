/*
 * Reads JSON text into a tree of values, prints such a tree and gives forgiving access to it.
 * Parse feeds the library's parser events to Builder, which keeps a stack of open containers and
 * puts each finished one into the container around it. The const accessors hand out shared empty
 * objects instead of failing, while the writing ones first turn the value into the container they
 * need. Objects are plain vectors, searched from the front.
 */
#include "engine/base/Json.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/base/Text.h"

namespace {
// What a missing item or member reads as. Has compares addresses with it, so lookups must return
// this very object, not a copy.
const Json null;

// Builds our value from the parser's events, so that no second tree is needed.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json root;
  std::string problem;

  bool null() override { return Put({}); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(number_integer_t value) override { return Put((long long)value); }
  // The parser reports integers without a minus sign here. Those above INT64_MAX, such as
  // 9223372036854775808, do not fit the signed kind and become a double, which may round them.
  bool number_unsigned(number_unsigned_t value) override {
    return value > number_unsigned_t(INT64_MAX) ? Put(double(value)) : Put((long long)value);
  }
  bool number_float(number_float_t value, const string_t&) override { return Put(value); }
  bool string(string_t& value) override { return Put(std::move(value)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(Json::Object()); }
  bool start_array(size_t) override { return Open(Json::List()); }
  bool end_object() override { return Close(); }
  bool end_array() override { return Close(); }
  bool key(string_t& value) override {
    keys_.back() = std::move(value);
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
    problem = error.what();
    return false;
  }

 private:
  std::vector<Json> open_;
  // Grows and shrinks together with open_: the last entry is the key that waits for its value in
  // the innermost container. For a list it goes unused.
  std::vector<std::string> keys_;

  bool Put(Json value) {
    if (open_.empty()) root = std::move(value);
    else if (open_.back().IsList()) open_.back().Add(std::move(value));
    else open_.back().Members().emplace_back(std::move(keys_.back()), std::move(value));
    return true;
  }
  bool Open(Json value) {
    constexpr size_t deepest = 200;  // text from outside must not exhaust the stack
    if (open_.size() >= deepest) {
      problem = "nested too deeply";
      return false;
    }
    open_.push_back(std::move(value));
    keys_.emplace_back();
    return true;
  }
  // The container leaves both stacks before Put runs, so that Put sees the parent on top, with the
  // key under which the child belongs. For {"a":[1]} the list goes into the object as "a", and the
  // object then becomes root.
  bool Close() {
    Json value = std::move(open_.back());
    open_.pop_back();
    keys_.pop_back();
    return Put(std::move(value));
  }
};

void Quote(std::string& to, std::string_view text) {
  to += '"';
  for (size_t at = 0; at < text.size();) {
    auto c = (unsigned char)text[at];
    if (c == '"' || c == '\\') to += '\\', to += char(c), ++at;
    else if (c == '\n') to += "\\n", ++at;
    else if (c == '\t') to += "\\t", ++at;
    else if (c == '\r') to += "\\r", ++at;
    else if (c < 0x20) {
      constexpr const char* digits = "0123456789abcdef";
      to += "\\u00", to += digits[c >> 4], to += digits[c & 15], ++at;
    } else if (c < 0x80) to += char(c), ++at;
    else AddLetter(to, NextLetter(text, at));  // broken bytes are mended on the way
  }
  to += '"';
}

void Print(std::string& to, const Json& value, int depth) {  // depth < 0: on one line
  int inner = depth < 0 ? depth : depth + 1;
  // With a negative depth this adds nothing, and inner stays negative all the way down, which
  // keeps the whole tree on one line.
  auto line = [&](int indent) {
    if (indent >= 0) to += '\n', to.append(size_t(indent) * 2, ' ');
  };
  switch (value.GetKind()) {
    case Json::Kind::Null:
      to += "null";
      break;
    case Json::Kind::Bool:
      to += value.Bool() ? "true" : "false";
      break;
    case Json::Kind::Int:
      to += ToText(value.Long());
      break;
    case Json::Kind::Number: {
      double number = value.Number();
      if (!std::isfinite(number)) to += "null";
      else {
        // ToText writes 3.0 as "3", which would be parsed as an Int, so it gets ".0" here. 1e+20
        // has its "e" and stays as it is.
        std::string text = ToText(number);
        // A fraction stays a fraction when it is read again.
        if (text.find_first_of(".e") == text.npos) text += ".0";
        to += text;
      }
      break;
    }
    case Json::Kind::Text:
      Quote(to, value.Text());
      break;
    case Json::Kind::List:
      to += '[';
      for (const Json& item : value.Items()) {
        if (&item != &value.Items().front()) to += ',';
        line(inner);
        Print(to, item, inner);
      }
      if (value.Size()) line(depth);
      to += ']';
      break;
    case Json::Kind::Object:
      to += '{';
      for (const auto& [key, item] : value.Members()) {
        if (&item != &value.Members().front().second) to += ',';
        line(inner);
        Quote(to, key);
        to += depth < 0 ? ":" : ": ";
        Print(to, item, inner);
      }
      if (value.Size()) line(depth);
      to += '}';
      break;
  }
}
}  // namespace

Json Json::List(std::vector<Json> items) {
  Json list;
  list.value_ = std::move(items);
  return list;
}
Json Json::Object(std::vector<Member> members) {
  Json object;
  object.value_ = std::move(members);
  return object;
}

// A failed parse gives null, but so does the valid text "null". Only `error` tells them apart, and
// it is written on failure alone.
Json Json::Parse(std::string_view text, std::string* error) {
  Builder builder;
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  if (nlohmann::json::sax_parse(text, &builder)) return std::move(builder.root);
  if (error) *error = builder.problem.empty() ? "not JSON" : builder.problem;
  return {};
}

std::string Json::Print(bool pretty) const {
  std::string text;
  ::Print(text, *this, pretty ? 0 : -1);
  return text;
}

bool Json::Bool(bool fallback) const {
  if (auto* flag = std::get_if<bool>(&value_)) return *flag;
  if (IsNumber()) return Number() != 0;
  if (IsText() && EqualNoCase(Text(), "true")) return true;
  if (IsText() && EqualNoCase(Text(), "false")) return false;
  return fallback;
}

// A value outside the range of int is not clamped: 3000000000 gives the fallback.
int Json::Int(int fallback) const {
  long long value = Long(fallback);
  return value < INT32_MIN || value > INT32_MAX ? fallback : int(value);
}

long long Json::Long(long long fallback) const {
  if (auto* number = std::get_if<long long>(&value_)) return *number;
  double number = Number(double(fallback));
  // Casting a double beyond the range of long long is undefined, hence the limit just below 2^63.
  // NaN fails the comparison too and gives the fallback; 2.9 is cut to 2.
  return std::abs(number) < 9e18 ? (long long)number : fallback;
}

double Json::Number(double fallback) const {
  if (auto* number = std::get_if<double>(&value_)) return *number;
  if (auto* number = std::get_if<long long>(&value_)) return double(*number);
  // ReadNumber changes fallback only on success, so unreadable text ends at the last line with the
  // caller's value.
  if (auto* text = std::get_if<std::string>(&value_)) ReadNumber(*text, fallback);
  if (auto* flag = std::get_if<bool>(&value_)) return *flag;
  return fallback;
}

const std::string& Json::Text() const {
  static const std::string empty;
  auto* text = std::get_if<std::string>(&value_);
  return text ? *text : empty;
}

std::string Json::AsText(std::string_view fallback) const {
  if (IsText()) return Text();
  if (IsNull() || IsList() || IsObject()) return std::string(fallback);
  return Print();
}

size_t Json::Size() const { return IsList() ? Items().size() : Members().size(); }

// A negative int index arrives here as a huge size_t and reads as null too.
const Json& Json::operator[](size_t index) const { return index < Items().size() ? Items()[index] : null; }

// Parsing keeps repeated keys. Reads and Set take the first one, Remove erases all of them.
const Json& Json::operator[](std::string_view key) const {
  for (const auto& [name, value] : Members())
    if (name == key) return value;
  return null;
}

// A member that holds null has its own address and so counts as present.
bool Json::Has(std::string_view key) const { return &(*this)[key] != &null; }

const std::vector<Json>& Json::Items() const {
  static const std::vector<Json> none;
  auto* items = std::get_if<std::vector<Json>>(&value_);
  return items ? *items : none;
}
const std::vector<Json::Member>& Json::Members() const {
  static const std::vector<Member> none;
  auto* members = std::get_if<std::vector<Member>>(&value_);
  return members ? *members : none;
}

// The old value is lost when the kind changes, so merely calling this on a text discards it. Go
// through a const reference to look without changing.
std::vector<Json>& Json::Items() {
  if (!IsList()) value_ = std::vector<Json>();
  return std::get<std::vector<Json>>(value_);
}
std::vector<Json::Member>& Json::Members() {
  if (!IsObject()) value_ = std::vector<Member>();
  return std::get<std::vector<Member>>(value_);
}

void Json::Add(Json item) { Items().push_back(std::move(item)); }

Json& Json::Set(std::string_view key, Json value) {
  for (auto& [name, old] : Members())
    if (name == key) return old = std::move(value);
  return Members().emplace_back(std::string(key), std::move(value)).second;
}

void Json::Remove(std::string_view key) {
  std::erase_if(Members(), [&](const Member& member) { return member.first == key; });
}
