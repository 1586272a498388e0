/*
 * Holds calls by name, read from scene text, beside listeners added by code, and runs the calls
 * first. Names are checked when the text is read, but the component that answers is looked up anew
 * at each Invoke, so it may change between two of them.
 */
#include "engine/objects/Event.h"

#include "engine/base/Text.h"

namespace {
// Read admits only Destroy and SetActive here. Any argument but "false" activates, an empty one
// too.
void CallObject(Object& object, std::string_view operation, std::string_view arguments) {
  if (operation == "Destroy") object.Destroy();
  else object.SetActive(arguments != "false");
}

void CallOperation(const Object& from, std::string_view type, std::string_view operation,
                   std::string_view arguments) {
  if (const TypeInfo* info = FindComponentType(type)) {
    Component* component = from.GetAbove(*info);
    // Nothing on the object or above it fits, so the first one anywhere is taken, even an inactive
    // one.
    if (!component) component = Object::FindAny(*info, true);
    if (!component) throw std::runtime_error(Cat("there is no ", type, " to call ", operation));
    component->Call(operation, arguments);
  } else if (const TypeInfo* shared = FindSharedType(type)) {
    shared->FindOperation(operation)->call(nullptr, arguments);
  }
}

bool Exists(std::string_view type, std::string_view operation) {
  if (type.empty()) return operation == "SetActive" || operation == "Destroy";
  const TypeInfo* info = FindComponentType(type);
  if (!info) info = FindSharedType(type);
  return info && info->FindOperation(operation);
}
}  // namespace

// The flag tells a listener whose owner is gone from one that never had an owner, since both
// references are empty.
void Event::Add(const Component& owner, std::function<void()> listener) {
  listeners_.push_back({const_cast<Component*>(&owner), true, std::move(listener)});
}

void Event::Invoke() const {
  // A listener may change this event or destroy its owner.
  auto calls = calls_;
  auto listeners = listeners_;
  for (const Call& call : calls) {
    Object* from = call.from.Get();
    if (!from) continue;
    if (call.type.empty()) CallObject(*from, call.operation, call.arguments);
    else CallOperation(*from, call.type, call.operation, call.arguments);
  }
  // The owner is checked right before its call, so a listener that destroys the owner of a later
  // one silences that one.
  for (const Listener& listener : listeners)
    if (!listener.owned || listener.owner) listener.call();
}

void EventType::Copy(void* to, const void* from) const {
  auto& calls = static_cast<Event*>(to)->calls_;
  calls = static_cast<const Event*>(from)->calls_;
  for (Event::Call& call : calls) {
    Ref<Object> old = call.from;
    TypeOf<Ref<Object>>().Copy(&call.from, &old);
  }
}

// In "LevelScreen.OnClickPlay(3)" the dot is at 11 and the bracket at 23, which gives the type,
// the operation and the argument "3". Brackets may be left out. The event changes only at the end,
// so after a false it still has its old calls.
bool EventType::Read(void* value, std::string_view text, Object* scope) const {
  std::vector<Event::Call> calls;
  for (const std::string& part : Split(text, ';')) {
    std::string_view call = Trim(part);
    if (call.empty()) continue;
    size_t dot = call.find('.');
    size_t bracket = std::min(call.find('(', dot == call.npos ? 0 : dot), call.size());
    if (dot == call.npos) return false;
    std::string_view arguments = call.substr(std::min(bracket + 1, call.size()));
    if (!arguments.empty() && arguments.back() == ')') arguments.remove_suffix(1);
    Event::Call read{std::string(call.substr(0, dot)), std::string(call.substr(dot + 1, bracket - dot - 1)),
                     std::string(arguments), scope};
    // For "#Hint.SetActive(false)" the name becomes a reference, and the emptied type makes Exists
    // check the object's own operations.
    if (read.type.starts_with('#')) {
      if (!TypeOf<Ref<Object>>().Read(&read.from, read.type, scope)) return false;
      read.type.clear();
    }
    if (!Exists(read.type, read.operation)) return false;
    calls.push_back(std::move(read));
  }
  static_cast<Event*>(value)->calls_ = std::move(calls);
  return true;
}

std::string EventType::Write(const void* value) const {
  std::string text;
  for (const Event::Call& call : static_cast<const Event*>(value)->calls_)
    text += Cat(text.empty() ? "" : "; ", call.type, ".", call.operation, "(", call.arguments, ")");
  return text;
}
