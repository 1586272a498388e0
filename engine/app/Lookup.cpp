/*
 * Reads and changes the running game through short texts: a target finds an object or component,
 * an expression leads from it to a value or an operation, and a condition compares such values.
 * Value, Set and Call split the expression at its first outer dot, let Start find the owner, and
 * follow or call the rest. Holds is built on Value and Find, and also reports what it saw. Targets
 * are sought among shown objects only. An expression that leads nowhere throws a runtime_error,
 * while a target that isn't found gives null.
 */
#include "engine/app/Lookup.h"

#include <array>
#include <cmath>

#include "engine/app/Inspection.h"
#include "engine/base/Text.h"
#include "engine/draw/Image.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Preferences.h"

namespace {
[[noreturn]] void Fail(std::string text) { throw std::runtime_error(std::move(text)); }

// Where `sign` stands outside of quotes and brackets.
size_t FindOutside(std::string_view text, std::string_view sign, size_t from = 0) {
  int depth = 0;
  bool quoted = false;
  for (size_t i = from; i < text.size(); ++i) {
    if (!quoted && depth == 0 && text.substr(i).starts_with(sign)) return i;
    if (text[i] == '"') quoted = !quoted;
    else if (!quoted && (text[i] == '[' || text[i] == '(')) ++depth;
    else if (!quoted && (text[i] == ']' || text[i] == ')')) --depth;
  }
  return text.npos;
}

// The text between quotes with the words of its terms, the innermost first.
std::string Spoken(std::string text) {
  // The last opening brace has no other after it, so the first closing brace behind it is its own.
  // In `{Hi|name={Bob}}` the term Bob is replaced first, and its words then become the value of
  // name.
  for (size_t open; (open = text.rfind('{')) != text.npos;) {
    const size_t length = text.find('}', open) - open;
    // Without a closing brace `find` gives npos, and adding `open` back gives npos again, so the
    // loop ends and the brace stays in the text.
    if (open + length >= text.size()) break;
    const std::vector<std::string> parts = Split(text.substr(open + 1, length - 1), '|');
    Terms values;
    for (size_t i = 1; i < parts.size(); ++i) {
      // In `Key|3|name=Bob` the 3 becomes a value with an empty name, and Bob one called name.
      const size_t sign = parts[i].find('=');
      if (sign == std::string::npos) values.emplace_back("", parts[i]);
      else values.emplace_back(parts[i].substr(0, sign), parts[i].substr(sign + 1));
    }
    text.replace(open, length + 1, Words::Get(parts[0], values));
  }
  return text;
}

template <class Visit>
void EachShown(const Visit& visit) {
  // A parent comes before its children, and a hidden object takes its whole branch out. This order
  // decides which match is the first.
  std::function<void(Object&)> walk = [&](Object& object) {
    if (!object.IsShown()) return;
    visit(object);
    for (size_t i = 0; i < object.ChildCount(); ++i) walk(object.Child(i));
  };
  // The topmost first: survivors are drawn over the scene.
  for (Object* root : {&Stage::Survivors(), &Stage::Root()})
    for (size_t i = root->ChildCount(); i-- > 0;) walk(root->Child(i));
}

// Throws when the component lacks the field, so a misspelt name in a target's condition is
// reported as soon as a component of that type is shown.
std::string FieldText(const Component& component, std::string_view name) {
  const Field* field = component.Info().FindField(name);
  if (!field) Fail(Cat(component.Info().name, " has no field '", name, "'"));
  return field->type->Write(field->In(&component));
}

// Takes a type with an optional condition: `Image[sprite=star]` is split into Image, sprite and
// star. The field is compared as text, so the value has to be spelt just as the field's type
// writes it.
std::vector<Component*> FindComponents(std::string_view target) {
  size_t bracket = std::min(target.find('['), target.size());
  const TypeInfo* type = FindComponentType(target.substr(0, bracket));
  std::vector<Component*> found;
  // An unknown type is no failure, because Start goes on to try the same target as an object.
  if (!type) return found;
  std::string_view condition = target.substr(bracket);
  if (!condition.empty()) condition = condition.substr(1, condition.size() - 2);
  size_t equals = std::min(condition.find('='), condition.size());
  EachShown([&](Object& object) {
    object.EachComponent([&](Component& component) {
      if (!component.Info().Is(*type)) return;
      if (condition.empty() ||
          FieldText(component, condition.substr(0, equals)) == condition.substr(equals + 1))
        found.push_back(&component);
    });
  });
  return found;
}

// A value with its type, on the way down an expression.
struct Found {
  const ValueType* type = nullptr;
  void* value = nullptr;
  Component* component = nullptr;  // at the start
  const TypeInfo* info = nullptr;  // of a component, record or shared type
  void* owner = nullptr;
};

Found Member(const Found& in, std::string_view name) {
  // The value itself becomes the owner for the next name, which is how a path goes down through
  // records. A shared type has no owner, so its fields are asked with null.
  if (in.info)
    if (const Field* field = in.info->FindField(name)) {
      void* value = field->In(in.owner);
      return {field->type, value, nullptr, field->type->Record(), value};
    }
  if (in.type == &TypeOf<Vec2>() && (name == "x" || name == "y")) {
    auto* point = static_cast<Vec2*>(in.value);
    // Points at the coordinate inside the vector, so Set can change x and leave y alone.
    return {&TypeOf<float>(), name == "x" ? &point->x : &point->y};
  }
  return {};
}

Found Item(const Found& in, size_t index) {
  auto* list = dynamic_cast<const ListType*>(in.type);
  if (!list) return {};
  // A negative index has become a huge one by the cast in Walk, so this check catches it too.
  if (index >= list->Count(in.value)) Fail(Cat("the list has ", list->Count(in.value), " items"));
  void* value = const_cast<void*>(list->At(in.value, index));
  return {list->Item(), value, nullptr, list->Item()->Record(), value};
}

// What stands before the first dot, and the rest.
std::pair<std::string_view, std::string_view> SplitTarget(std::string_view expression) {
  // Dots in quotes or brackets don't split: `"3.5 m".color.a` gives the target `"3.5 m"` and the
  // rest `color.a`. Both are views into the expression and live no longer than its text.
  size_t dot = FindOutside(expression, ".");
  if (dot == expression.npos) Fail(Cat("'", expression, "' names no value"));
  return {expression.substr(0, dot), expression.substr(dot + 1)};
}

// Tries a shared type, then a component, then an object. On an object, `member` decides: the first
// component that has a field or operation of that name is taken, and if none has, the object's
// Place.
Found Start(std::string_view target, std::string_view member) {
  if (const TypeInfo* shared = FindSharedType(target)) return {nullptr, nullptr, nullptr, shared, nullptr};
  if (Component* component = Lookup::FindComponent(target))
    return {nullptr, nullptr, component, &component->Info(), component};
  Object* object = Lookup::Find(target);
  if (!object) Fail(Cat("there is no '", target, "'"));
  Found found;
  object->EachComponent([&](Component& component) {
    const TypeInfo& info = component.Info();
    if (!found.info && (info.FindField(member) || info.FindOperation(member)))
      found = {nullptr, nullptr, &component, &info, &component};
  });
  DescribeType<Place>();
  // The cast comes before the pointer turns into void*, because the Place part need not begin at
  // the object's own address.
  if (!found.info) found = {nullptr, nullptr, nullptr, &typeInfo<Place>, static_cast<Place*>(object)};
  return found;
}

Found Walk(std::string_view expression) {
  auto [target, rest] = SplitTarget(expression);
  std::vector<std::string> names = Split(rest, '.');
  // Start gets the first name without its index, since fields are known by their bare names.
  Found at = Start(target, std::string_view(names[0]).substr(0, names[0].find('[')));
  for (const std::string& name : names) {
    size_t bracket = std::min(name.find('['), name.size());
    at = Member(at, std::string_view(name).substr(0, bracket));
    // For `items[2]` the bracket is at 5 and the size is 8, so one character from 6 on is read:
    // the 2.
    if (at.type && bracket < name.size())
      at = Item(at, size_t(IntOf(name.substr(bracket + 1, name.size() - bracket - 2))));
    if (!at.type) Fail(Cat("there is no '", name, "' in '", expression, "'"));
  }
  return at;
}

// `Door.Open(3)` calls Open with "3"; without brackets the arguments are empty. If no component of
// an object knows the operation, Start falls back on Place, and the failure then names that type.
std::string CallOperation(std::string_view expression) {
  auto [target, call] = SplitTarget(expression);
  size_t bracket = std::min(call.find('('), call.size());
  std::string_view name = call.substr(0, bracket), arguments = call.substr(bracket);
  if (!arguments.empty()) arguments = arguments.substr(1, arguments.size() - 2);
  Found in = Start(target, name);
  if (const Operation* operation = in.info->FindOperation(name)) return operation->call(in.owner, arguments);
  Fail(Cat(in.info->name, " has no operation '", name, "'"));
}

std::string Saved(std::string_view key) {
  return std::visit(
      [](const auto& value) {
        // A key without a value gives empty text, just as a saved empty text does. Holds therefore
        // asks Preferences::Has when it has to tell them apart.
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::monostate>) return std::string();
        else return Cat(value);
      },
      Preferences::Get(key));
}

// Two numbers are compared as numbers, and closer than 0.0001 counts as equal: 1.00005 and 1 are
// the same, so `<=` holds between them and `<` doesn't. If either side is no number, both are
// taken as texts, and asking for their order throws.
bool Compare(std::string_view a, std::string_view sign, std::string_view b) {
  double left, right;
  if (ReadNumber(a, left) && ReadNumber(b, right)) {
    bool same = std::abs(left - right) < 1e-4;
    if (sign == "==") return same;
    if (sign == "!=") return !same;
    if (sign == "<") return left < right && !same;
    if (sign == ">") return left > right && !same;
    return same || (sign == "<=" ? left < right : left > right);
  }
  if (sign == "==") return a == b;
  if (sign == "!=") return a != b;
  if (sign == "has") return a.find(b) != a.npos;
  Fail(Cat("'", a, "' and '", b, "' are no numbers"));
}
}  // namespace

// A target is quoted words, a component's type or a path, tried in that order, so a type's name
// wins over an object's. `number` picks among the matches from 0 on; one out of range, negative
// too, gives null.
Object* Lookup::Find(std::string_view target, int number) {
  std::vector<Object*> found;
  if (target.starts_with('"')) {
    // The label has to show exactly these words, once the terms in braces are replaced.
    const std::string words = Spoken(std::string(target.substr(1, target.size() - 2)));
    EachShown([&](Object& object) {
      if (auto* text = object.Get<Text>(); text && text->Shown() == words) found.push_back(&object);
    });
  } else if (FindComponentType(target.substr(0, target.find('[')))) {
    for (Component* component : FindComponents(target)) found.push_back(&component->object());
  } else {
    // `Menu/Play/Icon` seeks Menu at any depth and then Play/Icon below it. For plain `Menu` the
    // `min` keeps the start within the text, and the rest is empty.
    std::string_view first = target.substr(0, target.find('/'));
    std::string_view below = target.substr(std::min(first.size() + 1, target.size()));
    EachShown([&](Object& object) {
      if (object.Name() != first) return;
      Object* end = below.empty() ? &object : object.Find(below);
      // The path below may end at a hidden object, which the walk itself would have left out.
      if (end && end->IsShown()) found.push_back(end);
    });
  }
  return size_t(number) < found.size() ? found[size_t(number)] : nullptr;
}

Component* Lookup::FindComponent(std::string_view target) {
  auto found = FindComponents(target);
  return found.empty() ? nullptr : found[0];
}

std::string Lookup::Value(std::string_view expression) {
  expression = Trim(expression);
  if (expression.starts_with("saved ")) return Saved(Trim(expression.substr(6)));
  if (expression.ends_with(')')) return CallOperation(expression);
  if (expression.ends_with(".count")) {
    Found list = Walk(expression.substr(0, expression.size() - 6));
    // What is no list goes on to the general way below, so a field that is itself called count can
    // still be read.
    if (auto* type = dynamic_cast<const ListType*>(list.type))
      return ToText((long long)type->Count(list.value));
  }
  if (expression.ends_with(".shown")) {  // the text on a label or the first one below
    Object* object = Find(expression.substr(0, expression.size() - 6));
    if (!object) Fail(Cat("there is no '", expression.substr(0, expression.size() - 6), "'"));
    auto* text = object->GetBelow<Text>(false);
    return text ? text->Shown() : "";
  }
  Found found = Walk(expression);
  return found.type->Write(found.value);
}

void Lookup::Set(std::string_view expression, std::string_view value) {
  if (expression.starts_with("saved ")) {
    std::string key(expression.substr(6));
    int whole;
    double number;
    // Whole numbers are tried first, so 3 is saved as an int, 2.5 as a float and `left` as text.
    if (ReadNumber(value, whole)) Preferences::SetInt(key, whole);
    else if (ReadNumber(value, number)) Preferences::SetFloat(key, number);
    else Preferences::SetText(key, value);
    return;
  }
  Found found = Walk(expression);
  if (!found.type->Read(found.value, value, &Stage::Root()))
    Fail(Cat("'", value, "' does not fit ", expression));
}

void Lookup::Call(std::string_view expression) { CallOperation(expression); }

bool Lookup::Holds(std::string_view condition, std::string& seen) {
  condition = Trim(condition);
  // The second part is looked at only if the first holds, so after a failure `seen` tells of the
  // part that failed.
  if (size_t both = FindOutside(condition, " and "); both != condition.npos)
    return Holds(condition.substr(0, both), seen) && Holds(condition.substr(both + 5), seen);
  // A sign needs a space on both sides. In `Shop.coins >= 10` it is found at 10, and the right
  // side begins at 10 + 2 + 2 = 14.
  for (std::string_view sign : {"==", "!=", "<=", ">=", "<", ">", "has"}) {
    size_t at = FindOutside(condition, Cat(" ", sign, " "));
    if (at == condition.npos) continue;
    std::string right(Trim(condition.substr(at + sign.size() + 2)));
    // Terms in braces are replaced as they are in quoted targets. The size check keeps a lone
    // quote from making the length wrap around.
    if (right.size() > 1 && right.starts_with('"')) right = Spoken(right.substr(1, right.size() - 2));
    seen = Value(condition.substr(0, at));
    return Compare(seen, sign, right);
  }
  // Comparisons have returned by now and `and` has been split off, so this turns around a single
  // question of being there, saved or free.
  if (condition.starts_with("no ")) return !Holds(condition.substr(3), seen);
  if (condition.starts_with("saved ")) {
    const std::string_view key = Trim(condition.substr(6));
    const bool saved = Preferences::Has(key);
    seen = saved ? Cat(key, " was ", Saved(key)) : Cat(key, " was not saved");
    return saved;
  }
  if (condition.starts_with("free ")) {
    const Object* object = Find(Trim(condition.substr(5)));
    // Stays when there is no such object; if it is there but can't be tapped, TakesTap puts its
    // reason here.
    seen = "it was not there";
    return object && Inspection::TakesTap(*object, &seen);
  }
  const bool found = Find(condition);
  seen = found ? "it was there" : "it was not there";
  return found;
}
