#pragma once
// The event bus: carries signals between features that do not know each other.
//
//   EventDispatcher::instance.AddListener(EventName::PlusHeart, {this, &ManagerHeart::PlusHeart});
//   EventDispatcher::instance.Dispatch(EventName::PlusHeart);
//
// An operation may take nothing, the payload, or the signal's name and the payload.
#include <any>
#include <array>
#include <bit>
#include <functional>
#include <map>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/core/EventName.h"

// One value of any type, or none.
class Payload {
 public:
  Payload() = default;
  Payload(std::nullptr_t) {}
  Payload(const char* text) : Payload(std::string(text)) {}
  template <class T>
    requires(!std::is_same_v<std::remove_cvref_t<T>, Payload>)
  Payload(T value) : value_(std::move(value)) {
    if constexpr (Readable<T>)
      write_ = [](const std::any& value) { return TypeOf<T>().Write(std::any_cast<T>(&value)); };
  }

  bool IsEmpty() const { return !value_.has_value(); }
  template <class T>
  const T& As() const {  // throws when it holds another type
    return std::any_cast<const T&>(value_);
  }
  template <class T>
  T Or(T fallback) const {  // for a payload that may be missing or of another type
    const T* value = std::any_cast<T>(&value_);
    return value ? *value : fallback;
  }
  std::string Text() const { return write_ ? write_(value_) : std::string(); }  // as scenes write it

 private:
  std::any value_;
  std::string (*write_)(const std::any&) = nullptr;
};

// An operation of a component. Two handlers are equal when they call the same operation of the same object.
class Handler {
 public:
  template <class T, class Base, class... Arguments>
  Handler(T* target, void (Base::*operation)(Arguments...)) : target_(target), name_(TypeName<T>()) {
    static_assert(sizeof operation == sizeof operation_);
    operation_ = std::bit_cast<std::array<intptr_t, 2>>(operation);
    call_ = [target, operation](EventName name, const Payload& payload) {
      if constexpr (sizeof...(Arguments) == 0) (target->*operation)();
      else if constexpr (sizeof...(Arguments) == 1) (target->*operation)(payload);
      else (target->*operation)(name, payload);
    };
  }

  bool IsAlive() const { return bool(target_); }
  std::string_view Name() const { return name_; }  // of the type that listens
  void operator()(EventName name, const Payload& payload) const { call_(name, payload); }
  bool operator==(const Handler& other) const {
    return target_ == other.target_ && operation_ == other.operation_;
  }

 private:
  Ref<Target> target_;
  std::string_view name_;
  std::array<intptr_t, 2> operation_;
  std::function<void(EventName, const Payload&)> call_;
};

class EventDispatcher {
 public:
  static EventDispatcher instance;

  bool Paused = false;  // nothing is dispatched

  // Lower priorities are called first, among equals the newest.
  void AddListener(EventName name, Handler handler, int priority = 0);
  void RemoveListener(EventName name, const Handler& handler);
  void RemoveAllListeners() { listeners_.clear(); }

  // Calls all who listen at this moment. An error of one ends the round and reaches the sender.
  void Dispatch(EventName name, const Payload& payload = {});

 private:
  struct Listener {
    int priority;
    Handler handler;
  };
  std::map<EventName, std::vector<Listener>> listeners_;
};
