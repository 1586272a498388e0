/*
 * Keeps the table of slots through which references find their targets, and copies, reads and
 * writes references as raw bytes. A target takes a slot when it is constructed and gives it back
 * in Forget, which raises the slot's generation. A reference holds a slot and a generation, so it
 * finds nothing once the two generations differ.
 */
#include "engine/objects/Ref.h"

#include <cstring>

#include "engine/base/Text.h"
#include "engine/objects/Object.h"
#include "engine/objects/Stage.h"

namespace {
// Starts with one entry, so index 0 is never handed out and can mean an empty reference.
std::vector<Target::Slot>& Slots() {
  static auto* slots = new std::vector<Target::Slot>(1);  // outlives every static that may hold a reference
  return *slots;
}
std::vector<uint32_t>& FreeSlots() {
  static auto* free = new std::vector<uint32_t>;
  return *free;
}

// The bytes are exchanged by memcpy, so order and size must match the two members of Ref.
struct RawRef {  // how a Ref<T> looks, whatever T is
  uint32_t slot, generation;
};

// The object that a name means, seen from `scope`: nearest surroundings first.
template <class Fits>
Object* Search(Object& in, std::string_view name, const Fits& fits) {
  // A matching name is not enough: when fits refuses the object, the search goes on below it and
  // in its siblings.
  if (in.Name() == name && fits(in)) return &in;
  for (Object* child : in.Children())
    if (Object* found = Search(*child, name, fits)) return found;
  return nullptr;
}
}  // namespace

Target::Target() {
  auto& free = FreeSlots();
  if (free.empty()) {
    slot_ = uint32_t(Slots().size());
    Slots().emplace_back();
    // Growing may move the storage, and Ref reads through this pointer.
    slots = Slots().data();
  } else {
    slot_ = free.back();
    free.pop_back();
  }
  slots[slot_].target = this;
}

Target::~Target() { Forget(); }

void Target::Forget() {
  // The destructor calls this again after an earlier Forget. Without the check the slot would be
  // freed twice, or taken from its next owner.
  if (IsDestroyed()) return;
  slots[slot_].target = nullptr;
  ++slots[slot_].generation;
  FreeSlots().push_back(slot_);
}

EmptyReference::EmptyReference(std::string_view type)
    : std::runtime_error(Cat("the ", type, " referred to is missing or destroyed")) {}

uint32_t copyingStamp = 0;  // of the copying that goes on, see Object::Copy

void RefType::Copy(void* to, const void* from) const {
  RawRef ref;
  std::memcpy(&ref, from, sizeof ref);
  // Only targets stamped by the running copying are redirected to their copies; references to
  // anything outside the copied tree stay as they are.
  if (ref.slot && copyingStamp) {
    const Target::Slot& slot = Target::slots[ref.slot];
    if (slot.generation == ref.generation && slot.stamp == copyingStamp)
      ref = {slot.copy, Target::slots[slot.copy].generation};
  }
  std::memcpy(to, &ref, sizeof ref);
}

bool RefType::Read(void* value, std::string_view text, Object* scope) const {
  RawRef ref{};
  if (!text.empty()) {
    if (text[0] == '#') text.remove_prefix(1);
    // "#Panel/Title" is searched as "Panel" with "Title" below it; without a slash, below is empty
    // and the found object itself is meant.
    size_t slash = std::min(text.find('/'), text.size());
    std::string_view below = text.substr(std::min(slash + 1, text.size()));
    const TypeInfo* type = type_ == "Object" ? nullptr : FindComponentType(type_);
    if (type_ == "Component") type = &typeInfo<Component>;  // the object's first
    if (!type && type_ != "Object") return false;
    auto end = [&](Object& object) { return below.empty() ? &object : object.Find(below); };
    auto fits = [&](Object& object) {
      Object* meant = end(object);
      return meant && (!type || meant->Get(*type));
    };
    Object* found = nullptr;
    // Each round searches the whole tree under one object, then moves to its parent, so a match
    // close to scope wins over one farther up.
    for (Object* around = scope ? scope : &Stage::Root(); around && !found; around = around->Parent())
      found = Search(*around, text.substr(0, slash), fits);
    if (!found) return false;
    const Target* target = type ? static_cast<Target*>(end(*found)->Get(*type)) : end(*found);
    ref = {target->slot(), Target::slots[target->slot()].generation};
  }
  std::memcpy(value, &ref, sizeof ref);
  return true;
}

std::string RefType::Write(const void* value) const {
  RawRef ref;
  std::memcpy(&ref, value, sizeof ref);
  const Target::Slot& slot = Target::slots[ref.slot];
  // An empty or outdated reference becomes empty text, which Read turns back into an empty
  // reference.
  if (!ref.slot || slot.generation != ref.generation) return {};
  if (auto* component = dynamic_cast<Component*>(slot.target)) return component->object().Path();
  auto* object = dynamic_cast<Object*>(slot.target);
  return object ? object->Path() : std::string();
}
