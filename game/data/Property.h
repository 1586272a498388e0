/*
 * Wraps a stored value so that code can treat it as a variable. Nothing is cached: each read asks
 * the source, and each assignment, plain or compound, ends in the source's Set. The ValueTypeOf
 * specialization lets text and JSON conversion handle a property as its plain value, and
 * PreferenceSource ties one to a key in Preferences.
 */
#pragma once
// Values that save themselves and are used like variables: `currency.Gems += 5`.
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Math.h"
#include "engine/base/Text.h"
#include "engine/base/Values.h"
#include "engine/storage/Preferences.h"

// `Source` says where the value is: it has a Type, Get() and Set(value).
template <class Source>
class Property {
 public:
  using T = typename Source::Type;

  template <class... Arguments>
    requires(std::is_constructible_v<Source, Arguments...>)
  constexpr explicit Property(Arguments&&... arguments) : source_(std::forward<Arguments>(arguments)...) {}
  // `auto gems = property` therefore does not compile; name the plain type or call Get() to take
  // the value.
  Property(const Property&) = delete;

  T Get() const { return source_.Get(); }
  operator T() const { return Get(); }
  Property& operator=(const T& value) { return source_.Set(value), *this; }
  // Copies the value. The implicit assignment would copy source_ instead, and this property would
  // from then on write under the other's key.
  Property& operator=(const Property& other) { return *this = other.Get(); }
  Property& operator+=(const T& more) {
    if constexpr (std::is_same_v<T, int>) return *this = CappedSum(Get(), more);
    else return *this = T(Get() + more);
  }
  // The amount is widened before it is negated, since the negative of the smallest int,
  // 2147483648, does not fit into an int.
  Property& operator-=(const T& less)
    requires std::is_arithmetic_v<T>
  {
    if constexpr (std::is_same_v<T, int>) return *this = CappedSum(Get(), -int64_t(less));
    else return *this = T(Get() - less);
  }

  bool empty() const
    requires std::is_same_v<T, std::string>
  {
    return Get().empty();
  }
  friend bool operator==(const Property& a, std::string_view b)
    requires std::is_same_v<T, std::string>
  {
    return a.Get() == b;
  }
  friend void AddText(std::string& to, const Property& value) { AddText(to, value.Get()); }

 private:
  Source source_;
};

template <class Source>
struct ValueTypeOf<Property<Source>> {
  using Plain = typename Source::Type;
  struct Type : ValueType {
    void Copy(void*, const void*) const override {}  // it belongs to its place
    // Reads into a temporary first, so text that cannot be read leaves the stored value as it was.
    bool Read(void* value, std::string_view text, Object* scope) const override {
      Plain read{};
      return TypeOf<Plain>().Read(&read, text, scope) && Put(value, read);
    }
    bool FromJson(void* value, const Json& json) const override {
      Plain read{};
      return TypeOf<Plain>().FromJson(&read, json) && Put(value, read);
    }
    std::string Write(const void* value) const override {
      Plain now = *static_cast<const Property<Source>*>(value);
      return TypeOf<Plain>().Write(&now);
    }
    Json ToJson(const void* value) const override {
      Plain now = *static_cast<const Property<Source>*>(value);
      return TypeOf<Plain>().ToJson(&now);
    }

   private:
    // Assigns through the property, which stores the value; the constant true lets it end the &&
    // chains above.
    static bool Put(void* value, const Plain& read) {
      *static_cast<Property<Source>*>(value) = read;
      return true;
    }
  };
  static const ValueType& Get() {
    static const Type type;
    return type;
  }
};

// Sources keep the texts that they are given: use literals.
template <class T>
using Literal = std::conditional_t<std::is_same_v<T, std::string>, const char*, T>;

template <class T>
struct PreferenceSource {
  using Type = T;
  const char* key;
  Literal<T> fallback;

  constexpr PreferenceSource(const char* of) : key(of), fallback() {
    // Value initialization leaves a null pointer here, from which no std::string may be built.
    if constexpr (std::is_same_v<T, std::string>) fallback = "";
  }
  constexpr PreferenceSource(const char* of, Literal<T> missing) : key(of), fallback(missing) {}
  T Get() const {
    // For a bool only a stored 1 is true: a stored 2 reads as false.
    if constexpr (std::is_same_v<T, std::string>) return Preferences::Text(key, fallback);
    else if constexpr (std::is_same_v<T, bool>) return Preferences::Int(key, fallback) == 1;
    else if constexpr (std::is_floating_point_v<T>) return T(Preferences::Float(key, fallback));
    else return Preferences::Int(key, fallback);
  }
  // A bool takes the last branch and is stored as 0 or 1, which is what Get compares with.
  void Set(const T& value) {
    if constexpr (std::is_same_v<T, std::string>) Preferences::SetText(key, value);
    else if constexpr (std::is_floating_point_v<T>) Preferences::SetFloat(key, value);
    else Preferences::SetInt(key, value);
  }
};

// A value of this device, outside of the player's save. Reading stores nothing.
//   static inline Preference<int> OpenPiggy{"OpenPiggy"};
template <class T>
using Preference = Property<PreferenceSource<T>>;
