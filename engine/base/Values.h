#pragma once
// How values look from outside: read from a text or from JSON, written down, copied. Everything that FIELDS
// lists gets this once per C++ type, and scene files, tables, server records, bindings and scenarios use it.
#include <array>
#include <bit>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "engine/base/Math.h"

class Object;
class Component;
struct TypeInfo;

class ValueType {
 public:
  virtual ~ValueType() = default;
  virtual void Copy(void* to, const void* from) const = 0;
  // From the text that a scene file or a scenario has for it. `scope` is where names like #Close are looked
  // for.
  virtual bool Read(void* value, std::string_view text, Object* scope) const { return false; }
  virtual std::string Write(const void* value) const { return {}; }
  virtual bool FromJson(void* value, const Json& json) const { return false; }
  virtual Json ToJson(const void* value) const { return {}; }
  virtual const TypeInfo* Record() const { return nullptr; }   // a record's fields
  virtual const ValueType* Item() const { return nullptr; }    // a list's items,
  virtual void* AddItem(void* list) const { return nullptr; }  // and a new one at its end
  size_t plainSize = 0;                                        // copying these many bytes is enough
};

// The type's own name, also of a type that is only declared so far.
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [T = Name]"
  text.remove_prefix(text.find("T = ") + 4);
  constexpr std::string_view unnamed = "(anonymous namespace)::";
  if (text.starts_with(unnamed)) text.remove_prefix(unnamed.size());
  return text.substr(0, text.size() - 1);
}

template <class T>
struct ValueTypeOf;  // Get() returns the one ValueType of T
template <class T>
const ValueType& TypeOf() {
  return ValueTypeOf<T>::Get();
}
template <class T>
concept Readable = requires { ValueTypeOf<T>::Get(); };

struct Field {
  std::string_view name;
  const ValueType* type = nullptr;
  ptrdiff_t offset = 0;    // inside its owner,
  void* shared = nullptr;  // or where it is when all owners share it
  void* In(void* owner) const { return shared ? shared : static_cast<char*>(owner) + offset; }
  const void* In(const void* owner) const { return In(const_cast<void*>(owner)); }
};

struct Operation {
  std::string_view name;
  // Arguments as a text, separated by commas. Returns the result as a text. Throws on unreadable arguments.
  std::function<std::string(void* owner, std::string_view arguments)> call;
  int arguments = 0;
};

// What is known of a type with FIELDS: its own and its bases' fields and operations.
struct TypeInfo {
  std::string_view name;
  TypeInfo* base = nullptr;
  void (*list)(TypeInfo&) = nullptr;
  Component* (*create)() = nullptr;  // components that can stand alone
  unsigned moments = 0;              // components: which moments they want, see Component.h

  bool Is(const TypeInfo& other) const {
    for (const TypeInfo* type = this; type; type = type->base)
      if (type == &other) return true;
    return false;
  }
  const std::vector<Field>& Fields() const;
  const std::vector<Operation>& Operations() const;
  const Field* FindField(std::string_view name) const;  // without regard to case when none fits exactly
  const Operation* FindOperation(std::string_view name) const;
  void CopyFields(void* to, const void* from) const;

  std::vector<Field> fields;
  std::vector<Operation> operations;

 private:
  struct Piece {
    ptrdiff_t offset;
    size_t size;
  };
  mutable bool listed_ = false;
  mutable std::vector<Piece> plain_;  // neighbouring plain fields are copied as one
  mutable std::vector<const Field*> others_;
  void List() const;
};

template <class T>
inline TypeInfo typeInfo;

// Types with statics that scenarios and bindings may reach by name: `SHARED(GameSetting);` in its .cpp.
#define SHARED(Type) static const bool shared_##Type = (DescribeType<Type>(), AddSharedType(typeInfo<Type>))
bool AddSharedType(TypeInfo& info);
const TypeInfo* FindSharedType(std::string_view name);

std::vector<std::string> SplitArguments(std::string_view arguments, size_t count);
void ReadArgument(const ValueType& type, void* value, std::string_view text);  // throws

// Colours that texts may call by name, such as brown for #7a3a14.
std::map<std::string, Color, std::less<>>& NamedColors();

template <class T>
concept Listed = requires { T::VisitFields([](const char*, auto) {}); };

// Collects what VisitFields shows.
struct FieldLister {
  TypeInfo& info;

  template <class Owner, class T>
    requires(!std::is_function_v<T>)
  void operator()(const char* name, T Owner::* member) {
    info.fields.push_back({name, &TypeOf<T>(), std::bit_cast<ptrdiff_t>(member)});
  }
  template <class T>
    requires(!std::is_function_v<T>)
  void operator()(const char* name, T* shared) {
    using Plain = std::remove_const_t<T>;
    info.fields.push_back({name, &TypeOf<Plain>(), 0, const_cast<Plain*>(shared)});
  }
  template <class Owner, class R, class... A>
  void operator()(const char* name, R (Owner::*operation)(A...)) {
    Add<R, A...>(name, [operation](void* owner, auto&&... arguments) -> R {
      return (static_cast<Owner*>(owner)->*operation)(std::forward<decltype(arguments)>(arguments)...);
    });
  }
  template <class Owner, class R, class... A>
  void operator()(const char* name, R (Owner::*operation)(A...) const) {
    Add<R, A...>(name, [operation](void* owner, auto&&... arguments) -> R {
      return (static_cast<const Owner*>(owner)->*operation)(std::forward<decltype(arguments)>(arguments)...);
    });
  }
  template <class R, class... A>
  void operator()(const char* name, R (*operation)(A...)) {
    Add<R, A...>(name, [operation](void*, auto&&... arguments) -> R {
      return operation(std::forward<decltype(arguments)>(arguments)...);
    });
  }

 private:
  template <class R, class... A, class Call>
  void Add(const char* name, Call call) {
    // An operation whose arguments have no text form is called from code alone.
    if constexpr ((Readable<std::remove_cvref_t<A>> && ...))
      info.operations.push_back({name,
                                 [call](void* owner, std::string_view text) {
                                   return Invoke<R, A...>(call, owner, text, std::index_sequence_for<A...>());
                                 },
                                 int(sizeof...(A))});
  }
  template <class R, class... A, class Call, size_t... I>
  static std::string Invoke(const Call& call, void* owner, std::string_view text, std::index_sequence<I...>) {
    std::tuple<std::remove_cvref_t<A>...> values;
    std::vector<std::string> texts = SplitArguments(text, sizeof...(A));
    (ReadArgument(TypeOf<std::remove_cvref_t<A>>(), &std::get<I>(values), texts[I]), ...);
    if constexpr (Readable<std::remove_cvref_t<R>>) {
      auto result = call(owner, std::get<I>(values)...);
      return TypeOf<std::remove_cvref_t<R>>().Write(&result);
    } else {
      call(owner, std::get<I>(values)...);
      return {};
    }
  }
};

// A record that continues another one says so: `using Base = TableRow;`.
template <class T>
void DescribeType() {
  TypeInfo& info = typeInfo<T>;
  if (info.list) return;
  info.name = TypeName<T>();
  info.list = [](TypeInfo& to) {
    if constexpr (Listed<T>) T::VisitFields(FieldLister{to});
  };
  if constexpr (requires { typename T::Base; }) {
    DescribeType<typename T::Base>();
    info.base = &typeInfo<typename T::Base>;
  }
}

// The kinds of values. Numbers, texts, points and colours stand in Values.cpp.
#define PLAIN_VALUE(Type)          \
  template <>                      \
  struct ValueTypeOf<Type> {       \
    static const ValueType& Get(); \
  };
PLAIN_VALUE(bool)
PLAIN_VALUE(int)
PLAIN_VALUE(long long)
PLAIN_VALUE(float)
PLAIN_VALUE(double)
PLAIN_VALUE(std::string)
PLAIN_VALUE(Vec2)
PLAIN_VALUE(Angles)
PLAIN_VALUE(Color)
PLAIN_VALUE(Json)
#undef PLAIN_VALUE

class EnumType : public ValueType {
 public:
  std::vector<std::pair<std::string_view, int>> names;
  EnumType() { plainSize = sizeof(int); }
  void Copy(void* to, const void* from) const override;
  bool Read(void* value, std::string_view text, Object* scope) const override;  // a name or its number
  std::string Write(const void* value) const override;
  bool FromJson(void* value, const Json& json) const override;
  Json ToJson(const void* value) const override;  // its number
};

template <class T>
  requires std::is_enum_v<T>
struct ValueTypeOf<T> {
  static const EnumType& Get() {
    static_assert(sizeof(T) == sizeof(int));
    static const EnumType type = [] {
      EnumType names;
      if constexpr (requires { VisitNames(T(), [](const char*, T) {}); })
        VisitNames(T(), [&](const char* name, T value) { names.names.emplace_back(name, int(value)); });
      return names;
    }();
    return type;
  }
};

// The name of a value of an ENUM, its number where it has none; and back, where the name exists.
template <class T>
std::string NameOf(T value) {
  return ValueTypeOf<T>::Get().Write(&value);
}
template <class T>
bool FromName(std::string_view name, T& value) {
  return ValueTypeOf<T>::Get().Read(&value, name, nullptr);
}

class RecordType : public ValueType {
 public:
  const TypeInfo& info;
  explicit RecordType(const TypeInfo& of) : info(of) {}
  void Copy(void* to, const void* from) const override { info.CopyFields(to, from); }
  bool FromJson(void* value, const Json& json) const override;
  Json ToJson(const void* value) const override;
  std::string Write(const void* value) const override;
  const TypeInfo* Record() const override { return &info; }
};

template <class T>
  requires(Listed<T> && !std::is_base_of_v<Component, T>)
struct ValueTypeOf<T> {
  static const ValueType& Get() {
    static const RecordType type = (DescribeType<T>(), RecordType(typeInfo<T>));
    return type;
  }
};

// Lists are told through their items, so that all of them share this code.
class ListType : public ValueType {
 public:
  bool Read(void* value, std::string_view text, Object* scope) const override;  // items separated by blanks
  std::string Write(const void* value) const override;
  bool FromJson(void* value, const Json& json) const override;
  Json ToJson(const void* value) const override;
  void Copy(void* to, const void* from) const override;
  virtual size_t Count(const void* list) const = 0;
  virtual const void* At(const void* list, size_t index) const = 0;
  virtual void Clear(void* list) const = 0;
};

template <class T>
struct ValueTypeOf<std::vector<T>> {
  struct Type : ListType {
    using List = std::vector<T>;
    const ValueType* Item() const override { return &TypeOf<T>(); }
    void* AddItem(void* list) const override { return &static_cast<List*>(list)->emplace_back(); }
    size_t Count(const void* list) const override { return static_cast<const List*>(list)->size(); }
    const void* At(const void* list, size_t i) const override {
      return &(*static_cast<const List*>(list))[i];
    }
    void Clear(void* list) const override { static_cast<List*>(list)->clear(); }
  };
  static const ValueType& Get() {
    static const Type type;
    return type;
  }
};
template <>
struct ValueTypeOf<std::vector<bool>>;  // has no items that can be pointed at: use int

// JSON objects by number or by text.
class MapType : public ValueType {
 public:
  bool FromJson(void* value, const Json& json) const override;
  Json ToJson(const void* value) const override;
  virtual void* Put(void* map, std::string_view key) const = 0;  // null when the key does not read
  virtual void Clear(void* map) const = 0;
  virtual void Each(const void* map, const std::function<void(std::string, const void*)>& visit) const = 0;
};

template <class Key, class T>
struct ValueTypeOf<std::map<Key, T>> {
  struct Type : MapType {
    using Map = std::map<Key, T>;
    const ValueType* Item() const override { return &TypeOf<T>(); }
    void Copy(void* to, const void* from) const override {
      *static_cast<Map*>(to) = *static_cast<const Map*>(from);
    }
    void* Put(void* map, std::string_view text) const override {
      Key key{};
      return TypeOf<Key>().Read(&key, text, nullptr) ? &(*static_cast<Map*>(map))[key] : nullptr;
    }
    void Clear(void* map) const override { static_cast<Map*>(map)->clear(); }
    void Each(const void* map, const std::function<void(std::string, const void*)>& visit) const override {
      for (const auto& [key, value] : *static_cast<const Map*>(map)) visit(TypeOf<Key>().Write(&key), &value);
    }
  };
  static const ValueType& Get() {
    static const Type type;
    return type;
  }
};

// Reads what it can: unknown members are ignored, missing ones keep their value. False when nothing fitted.
template <class T>
bool FromJson(const Json& json, T& value) {
  return TypeOf<T>().FromJson(&value, json);
}
template <class T>
Json ToJson(const T& value) {
  return TypeOf<T>().ToJson(&value);
}
