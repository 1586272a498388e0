/*
 * Describes types at run time, so that code holding only a void pointer can copy a value, read it
 * from text or JSON and write it back. Small classes handle the basic kinds; records, lists and
 * maps pass each part on to the ValueType of its field or item. TypeInfo collects fields and
 * operations on first use, behind those of its base, and prepares a fast copy. The pointers are
 * cast unchecked, so a value must be of the type its description was made for.
 */
#include "engine/base/Values.h"

#include <cstring>
#include <limits>
#include <stdexcept>

#include "engine/base/Text.h"

namespace {
// Built on first use, so it is ready even for a caller that runs before main. The keys are views:
// each name must stay in memory as long as the map is used.
std::map<std::string_view, TypeInfo*>& SharedTypes() {
  static std::map<std::string_view, TypeInfo*> types;
  return types;
}

// Numbers in a row, separated by blanks or commas; returns how many there are, -1 when there is anything
// else.
int ReadNumbers(std::string_view text, float* to, int most) {
  int count = 0;
  for (size_t at = 0; at < text.size();) {
    if (text[at] == ' ' || text[at] == ',') {
      ++at;
      continue;
    }
    size_t end = std::min(text.find_first_of(" ,", at), text.size());
    double value;
    // One number more than `most` fails as well. Numbers before the bad one are already stored by
    // then, so callers read into a local array first.
    if (count == most || !ReadNumber(text.substr(at, end - at), value)) return -1;
    to[count++] = float(value);
    at = end;
  }
  return count;
}

// A value whose bytes can be copied as they are. A plainSize other than zero lets TypeInfo::List
// join it with its neighbours into one memcpy, so T must own nothing.
template <class T>
class Plain : public ValueType {
 public:
  Plain() { plainSize = sizeof(T); }
  void Copy(void* to, const void* from) const override { std::memcpy(to, from, sizeof(T)); }
};

template <class T>
class Number : public Plain<T> {
 public:
  bool Read(void* value, std::string_view text, Object*) const override {
    std::conditional_t<std::is_floating_point_v<T>, double, T> number;
    if (!ReadNumber(text, number)) return false;
    *static_cast<T*>(value) = T(number);
    return true;
  }
  std::string Write(const void* value) const override { return Cat(*static_cast<const T*>(value)); }
  // A number too large for an integer type is refused and leaves the value alone, such as
  // 3000000000 for an int. The number 2.7 is cut to 2, while the text "2.7" fails for an int.
  bool FromJson(void* value, const Json& json) const override {
    if constexpr (std::is_floating_point_v<T>) {
      if (json.IsNumber()) return *static_cast<T*>(value) = T(json.Number()), true;
    } else {
      if (json.IsNumber() && std::abs(json.Number()) <= double(std::numeric_limits<T>::max()))
        return *static_cast<T*>(value) = T(json.Long()), true;
    }
    return json.IsText() && Read(value, json.Text(), nullptr);
  }
  Json ToJson(const void* value) const override {
    if constexpr (std::is_floating_point_v<T>) return double(*static_cast<const T*>(value));
    else return *static_cast<const T*>(value);
  }
};

class Flag : public Plain<bool> {
 public:
  bool Read(void* value, std::string_view text, Object*) const override {
    bool yes = EqualNoCase(text, "true") || text == "1";
    if (!yes && !EqualNoCase(text, "false") && text != "0") return false;
    *static_cast<bool*>(value) = yes;
    return true;
  }
  std::string Write(const void* value) const override {
    return *static_cast<const bool*>(value) ? "true" : "false";
  }
  // Looser than Read: every kind but null is accepted, and one that Json::Bool cannot interpret
  // sets false. Null sets false as well, though the result reports it as a failure.
  bool FromJson(void* value, const Json& json) const override {
    *static_cast<bool*>(value) = json.Bool();
    return !json.IsNull();
  }
  Json ToJson(const void* value) const override { return *static_cast<const bool*>(value); }
};

// Sets no plainSize, since copying the bytes of a std::string would leave two owners of one
// buffer.
class String : public ValueType {
 public:
  void Copy(void* to, const void* from) const override { Of(to) = Of(from); }
  bool Read(void* value, std::string_view text, Object*) const override {
    Of(value) = text;
    return true;
  }
  std::string Write(const void* value) const override { return Of(value); }
  bool FromJson(void* value, const Json& json) const override {
    Of(value) = json.AsText();
    return !json.IsNull();
  }
  Json ToJson(const void* value) const override { return Of(value); }

 private:
  static std::string& Of(void* value) { return *static_cast<std::string*>(value); }
  static const std::string& Of(const void* value) { return *static_cast<const std::string*>(value); }
};

class JsonValue : public ValueType {
 public:
  void Copy(void* to, const void* from) const override {
    *static_cast<Json*>(to) = *static_cast<const Json*>(from);
  }
  std::string Write(const void* value) const override { return static_cast<const Json*>(value)->Print(); }
  bool FromJson(void* value, const Json& json) const override {
    *static_cast<Json*>(value) = json;
    return true;
  }
  Json ToJson(const void* value) const override { return *static_cast<const Json*>(value); }
};

class Point : public Plain<Vec2> {
 public:
  bool Read(void* value, std::string_view text, Object*) const override {  // one number serves for both
    float numbers[2];
    int count = ReadNumbers(text, numbers, 2);
    // For "3" the count is 1 and numbers[0] fills both places; "3 4" takes numbers[1] for y.
    if (count < 1) return false;
    *static_cast<Vec2*>(value) = {numbers[0], numbers[count - 1]};
    return true;
  }
  std::string Write(const void* value) const override {
    auto& point = *static_cast<const Vec2*>(value);
    return Cat(point.x, " ", point.y);
  }
};

class Turn : public Plain<Angles> {
 public:
  bool Read(void* value, std::string_view text,
            Object*) const override {  // a single number turns the picture
    float numbers[3];
    int count = ReadNumbers(text, numbers, 3);
    if (count != 1 && count != 3) return false;
    *static_cast<Angles*>(value) =
        count == 1 ? Angles{0, 0, numbers[0]} : Angles{numbers[0], numbers[1], numbers[2]};
    return true;
  }
  std::string Write(const void* value) const override {
    auto& angles = *static_cast<const Angles*>(value);
    return Cat(angles.x, " ", angles.y, " ", angles.z);
  }
};

class Tint : public Plain<Color> {
 public:
  bool Read(void* value, std::string_view text,
            Object*) const override {  // #rrggbb, #rrggbbaa or a named one
    std::string code(text);
    if (auto named = NamedColors().find(code); named != NamedColors().end()) {
      *static_cast<Color*>(value) = named->second;
      return true;
    }
    if ((code.size() != 7 && code.size() != 9) || code[0] != '#' ||
        code.find_first_not_of("0123456789abcdefABCDEF", 1) != code.npos)
      return false;
    // At most eight hexadecimal digits are left, so stoul does not throw. From #ff000080 the shift
    // leaves ff0000 for Hex, and the low byte 128 gives an alpha of about 0.5.
    auto number = std::stoul(code.substr(1), nullptr, 16);
    Color color = Color::Hex(uint32_t(code.size() == 9 ? number >> 8 : number));
    if (code.size() == 9) color.a = float(number & 255) / 255;
    *static_cast<Color*>(value) = color;
    return true;
  }
  std::string Write(const void* value) const override {
    auto& color = *static_cast<const Color*>(value);
    char text[10];
    // Without the clamp a share of 1.5 would give 383, which is three hexadecimal digits and too
    // long for the buffer.
    auto part = [](float share) { return int(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); };
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", part(color.r), part(color.g), part(color.b),
                  part(color.a));
    return text;
  }
};
}  // namespace

std::map<std::string, Color, std::less<>>& NamedColors() {
  static std::map<std::string, Color, std::less<>> colors;
  return colors;
}

// Defines Get for one type. It returns the same static object every time, built when first asked
// for.
#define PLAIN_VALUE(Type, Kind)               \
  const ValueType& ValueTypeOf<Type>::Get() { \
    static const Kind type;                   \
    return type;                              \
  }
PLAIN_VALUE(bool, Flag)
PLAIN_VALUE(int, Number<int>)
PLAIN_VALUE(long long, Number<long long>)
PLAIN_VALUE(float, Number<float>)
PLAIN_VALUE(double, Number<double>)
PLAIN_VALUE(std::string, String)
PLAIN_VALUE(Vec2, Point)
PLAIN_VALUE(Angles, Turn)
PLAIN_VALUE(Color, Tint)
PLAIN_VALUE(Json, JsonValue)

void EnumType::Copy(void* to, const void* from) const { std::memcpy(to, from, sizeof(int)); }
// Names must match exactly; otherwise the text may be the number itself, even one that has no
// name. The memcpy calls need an enum as large as int.
bool EnumType::Read(void* value, std::string_view text, Object*) const {
  for (const auto& [name, number] : names)
    if (name == text) return std::memcpy(value, &number, sizeof number), true;
  int number;
  if (!ReadNumber(text, number)) return false;
  std::memcpy(value, &number, sizeof number);
  return true;
}
std::string EnumType::Write(const void* value) const {
  int number;
  std::memcpy(&number, value, sizeof number);
  for (const auto& [name, of] : names)
    if (of == number) return std::string(name);
  return Cat(number);
}
bool EnumType::FromJson(void* value, const Json& json) const { return Read(value, json.AsText(), nullptr); }
Json EnumType::ToJson(const void* value) const {
  int number;
  std::memcpy(&number, value, sizeof number);
  return number;
}

// Fields that are missing or null in the JSON keep their value, and unknown keys are skipped. The
// result only says whether it was an object, not whether each field was readable.
bool RecordType::FromJson(void* value, const Json& json) const {
  for (const auto& [key, member] : json.Members())
    if (const Field* field = info.FindField(key); field && !member.IsNull())
      field->type->FromJson(field->In(value), member);
  return json.IsObject();
}
Json RecordType::ToJson(const void* value) const {
  Json object = Json::Object();
  for (const Field& field : info.Fields()) object.Set(field.name, field.type->ToJson(field.In(value)));
  return object;
}
std::string RecordType::Write(const void* value) const { return ToJson(value).Print(); }

// `to` and `from` must be different lists, because the target is cleared first.
void ListType::Copy(void* to, const void* from) const {
  Clear(to);
  for (size_t i = 0; i < Count(from); ++i) Item()->Copy(AddItem(to), At(from, i));
}
// Blanks part the items, so an item's own text can hold none. After a failure the items read so
// far stay in the list.
bool ListType::Read(void* list, std::string_view text, Object* scope) const {
  Clear(list);
  for (const std::string& part : Split(text, ' '))
    if (!part.empty() && !Item()->Read(AddItem(list), part, scope)) return false;
  return true;
}
std::string ListType::Write(const void* list) const {
  std::string text;
  for (size_t i = 0; i < Count(list); ++i) text += (i ? " " : "") + Item()->Write(At(list, i));
  return text;
}
bool ListType::FromJson(void* list, const Json& json) const {
  Clear(list);
  // An item that cannot be read keeps its place, so later ones stay at their index.
  for (const Json& item : json.Items()) Item()->FromJson(AddItem(list), item);
  return json.IsList();
}
Json ListType::ToJson(const void* list) const {
  Json items = Json::List();
  for (size_t i = 0; i < Count(list); ++i) items.Add(Item()->ToJson(At(list, i)));
  return items;
}

bool MapType::FromJson(void* map, const Json& json) const {
  Clear(map);
  for (const auto& [key, member] : json.Members())
    if (void* value = Put(map, key)) Item()->FromJson(value, member);
  return json.IsObject();
}
Json MapType::ToJson(const void* map) const {
  Json object = Json::Object();
  // Members are appended without the search that Set would make, so Each must report a key once
  // only.
  Each(map, [&](std::string key, const void* value) {
    object.Members().emplace_back(key, Item()->ToJson(value));
  });
  return object;
}

const std::vector<Field>& TypeInfo::Fields() const { return List(), fields; }
const std::vector<Operation>& TypeInfo::Operations() const { return List(), operations; }

// An exact name wins over one that differs only in case, wherever the two stand in the list.
const Field* TypeInfo::FindField(std::string_view name) const {
  for (const Field& field : Fields())
    if (field.name == name) return &field;
  for (const Field& field : fields)
    if (EqualNoCase(field.name, name)) return &field;
  return nullptr;
}

const Operation* TypeInfo::FindOperation(std::string_view name) const {
  // The last one wins: a type's own stands behind its base's.
  for (size_t i = Operations().size(); i--;)
    if (operations[i].name == name) return &operations[i];
  return nullptr;
}

void TypeInfo::List() const {
  if (listed_) return;
  // Set before the work starts, so that a call coming back here from `list` returns at once
  // instead of recursing without end.
  listed_ = true;
  auto& self = const_cast<TypeInfo&>(*this);
  if (base) {
    self.fields = base->Fields();
    self.operations = base->Operations();
  }
  if (list) list(self);
  // Sorts the fields for CopyFields, leaving out shared ones. A field that starts where the last
  // piece ends extends it: 4 bytes at 8 and 4 at 12 become 8 bytes at 8. others_ points into
  // `fields`, which must not change afterwards.
  for (const Field& field : fields) {
    if (field.shared) continue;
    size_t size = field.type->plainSize;
    if (!size) others_.push_back(&field);
    else if (!plain_.empty() && plain_.back().offset + ptrdiff_t(plain_.back().size) == field.offset)
      plain_.back().size += size;
    else plain_.push_back({field.offset, size});
  }
}

void TypeInfo::CopyFields(void* to, const void* from) const {
  List();
  for (const Piece& piece : plain_)
    std::memcpy(static_cast<char*>(to) + piece.offset, static_cast<const char*>(from) + piece.offset,
                piece.size);
  for (const Field* field : others_) field->type->Copy(field->In(to), field->In(from));
}

bool AddSharedType(TypeInfo& info) { return SharedTypes().emplace(info.name, &info).second; }
const TypeInfo* FindSharedType(std::string_view name) {
  auto found = SharedTypes().find(name);
  return found == SharedTypes().end() ? nullptr : found->second;
}

// With a count of 2, "1, a, b" gives "1" and "a, b". Missing arguments are filled up as empty
// texts, and a count of 0 gives none, whatever the text holds.
std::vector<std::string> SplitArguments(std::string_view arguments, size_t count) {
  std::vector<std::string> texts;
  // The last argument keeps its commas, so that a single text can hold any.
  while (texts.size() + 1 < count) {
    size_t comma = arguments.find(',');
    if (comma == arguments.npos) break;
    texts.emplace_back(Trim(arguments.substr(0, comma)));
    arguments.remove_prefix(comma + 1);
  }
  if (count) texts.emplace_back(Trim(arguments));
  texts.resize(count);
  return texts;
}

// An empty text, which SplitArguments gives for a missing argument, throws for a number but is
// accepted for a string.
void ReadArgument(const ValueType& type, void* value, std::string_view text) {
  if (!type.Read(value, text, nullptr)) throw std::runtime_error(Cat("unreadable argument '", text, "'"));
}
