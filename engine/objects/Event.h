#pragma once
// What a control announces. Scenes name the operations to call, code adds listeners.
//
//   <Button onClick="LevelScreen.OnClickPlay(3); #Hint.SetActive(false)"/>
//
// A type's name means the nearest such component on the object or around it, else the first one of its scene,
// or a type that all share. `#Name` means an object of the file: SetActive(true or false), or Destroy.
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class Event {
 public:
  void Add(std::function<void()> listener) { listeners_.push_back({{}, false, std::move(listener)}); }
  void Add(const Component& owner, std::function<void()> listener);  // silent once its owner is gone
  void Clear() { listeners_.clear(); }                               // what code has added
  void Invoke() const;                                               // an error of one ends the call
  bool IsEmpty() const { return calls_.empty() && listeners_.empty(); }

 private:
  friend struct EventType;
  struct Call {
    std::string type, operation, arguments;  // without a type: an operation of the object itself
    Ref<Object> from;
  };
  struct Listener {
    Ref<Component> owner;
    bool owned;
    std::function<void()> call;
  };
  std::vector<Call> calls_;
  std::vector<Listener> listeners_;
};

struct EventType : ValueType {
  void Copy(void* to, const void* from) const override;  // what code has added stays behind
  bool Read(void* value, std::string_view text, Object* scope) const override;
  std::string Write(const void* value) const override;
};
template <>
struct ValueTypeOf<Event> {
  static const ValueType& Get() {
    static const EventType type;
    return type;
  }
};
