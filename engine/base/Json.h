#pragma once
// A JSON value. Objects keep the order in which their members were added.
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

class Json {
 public:
  using Member = std::pair<std::string, Json>;
  enum class Kind { Null, Bool, Int, Number, Text, List, Object };

  Json() = default;
  Json(bool value) : value_(value) {}
  Json(int value) : value_((long long)value) {}
  Json(long long value) : value_(value) {}
  Json(double value) : value_(value) {}
  Json(const char* value) : value_(std::string(value)) {}
  Json(std::string_view value) : value_(std::string(value)) {}
  Json(std::string value) : value_(std::move(value)) {}
  static Json List(std::vector<Json> items = {});
  static Json Object(std::vector<Member> members = {});

  // Null and a reason in `error` when the text is not JSON.
  static Json Parse(std::string_view text, std::string* error = nullptr);
  std::string Print(bool pretty = false) const;

  Kind GetKind() const { return Kind(value_.index()); }
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool IsNumber() const { return GetKind() == Kind::Int || GetKind() == Kind::Number; }
  bool IsText() const { return GetKind() == Kind::Text; }
  bool IsList() const { return GetKind() == Kind::List; }
  bool IsObject() const { return GetKind() == Kind::Object; }

  // Reads never fail: another kind reads as the fallback. A number in a text counts as a number.
  bool Bool(bool fallback = false) const;
  int Int(int fallback = 0) const;
  long long Long(long long fallback = 0) const;
  double Number(double fallback = 0) const;
  const std::string& Text() const;                           // empty when it is no text
  std::string AsText(std::string_view fallback = {}) const;  // numbers and flags written down

  // Lists and objects. A missing item or member reads as null.
  size_t Size() const;
  const Json& operator[](size_t index) const;
  const Json& operator[](int index) const { return (*this)[size_t(index)]; }
  const Json& operator[](std::string_view key) const;
  const Json& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  bool Has(std::string_view key) const;
  const std::vector<Json>& Items() const;      // empty when it is no list
  const std::vector<Member>& Members() const;  // empty when it is no object

  // Writing turns any other kind into a list or an object.
  void Add(Json item);
  Json& Set(std::string_view key, Json value);  // returns the member's value
  void Remove(std::string_view key);
  std::vector<Json>& Items();
  std::vector<Member>& Members();

  bool operator==(const Json&) const = default;

 private:
  std::variant<std::monostate, bool, long long, double, std::string, std::vector<Json>, std::vector<Member>>
      value_;
};
