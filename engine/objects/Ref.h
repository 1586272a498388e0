#pragma once
// References to objects and components that know when their target is gone.
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string_view>
#include <type_traits>

#include "engine/base/Values.h"

// What a Ref can point to. Each living target owns a numbered slot; the slot's generation changes when the
// target is destroyed, which empties all references at once.
class Target {
 public:
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  struct Slot {
    Target* target = nullptr;
    uint32_t generation = 1;
    uint32_t copy = 0;   // while a tree is copied: the slot of this target's copy,
    uint32_t stamp = 0;  // if it belongs to that copying
  };
  static inline Slot* slots = nullptr;
  uint32_t slot() const { return slot_; }
  bool IsDestroyed() const { return slots[slot_].target != this; }

 protected:
  Target();
  virtual ~Target();
  void Forget();  // empties the references

 private:
  uint32_t slot_;
};

class EmptyReference : public std::runtime_error {
 public:
  explicit EmptyReference(std::string_view type);
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (target && !target->IsDestroyed())
      slot_ = target->slot(), generation_ = Target::slots[slot_].generation;
  }
  Ref(T& target) : Ref(&target) {}
  template <class Derived>
    requires(!std::is_same_v<T, Derived> && std::is_convertible_v<Derived*, T*>)
  Ref(const Ref<Derived>& other) : Ref(static_cast<T*>(other.Get())) {}

  // The target, or null once it is destroyed.
  T* Get() const { return static_cast<T*>(Find()); }
  explicit operator bool() const { return Find() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    Target* target = Find();
    if (!target) [[unlikely]]
      Fail();
    return *static_cast<T*>(target);
  }
  bool operator==(const Ref& other) const { return Find() == other.Find(); }
  bool operator==(const T* other) const { return Find() == other; }

 private:
  uint32_t slot_ = 0, generation_ = 0;  // slot 0 is never in use

  Target* Find() const {
    if (!slot_) return nullptr;
    const Target::Slot& slot = Target::slots[slot_];
    return slot.generation == generation_ ? slot.target : nullptr;
  }
  [[noreturn]] static void Fail() { throw EmptyReference(TypeName<T>()); }
};

// In texts: #Name for an object, for a component the nearest object of that name that has one.
class RefType : public ValueType {
 public:
  explicit RefType(std::string_view type) : type_(type) {}
  void Copy(void* to, const void* from) const override;
  bool Read(void* value, std::string_view text, Object* scope) const override;
  std::string Write(const void* value) const override;  // the object's path

 private:
  std::string_view type_;
};

template <class T>
struct ValueTypeOf<Ref<T>> {
  static const ValueType& Get() {
    static const RefType type(TypeName<T>());
    return type;
  }
};
