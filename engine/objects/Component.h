#pragma once
// A component gives an object something to do: it overrides the moments that it wants and lists its fields.
//
//   class Door : public Component { public: float width = 1; FIELDS(Door, width) void OnFrame() override; ...
//   }; COMPONENT(Door, Component);  // in Door.cpp
#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Ref.h"
#include "engine/time/Sequence.h"

class Object;
class Painter;
struct Tap;

class Component : public Target {
 public:
  Object& object() const { return *object_; }
  const TypeInfo& Info() const { return *info_; }

  // The moments, in the order in which they come. An error in one ends it and is logged; the others still
  // come.
  virtual void OnCreated() {}    // once, at the first activation under active parents
  virtual void OnEnabled() {}    // at every activation, after all new components of the tree are created
  virtual void OnStarted() {}    // once, before the first frame
  virtual void OnFixedStep() {}  // every 0.02 s of game time
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // after all sequences and tweens of the frame
  virtual void OnLayout() {}     // before drawing: place what is inside
  virtual void OnDraw(Painter& painter) {}
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}  // at the end of the frame; other objects may be gone too
  virtual void OnAppPaused() {}
  virtual void OnAppResumed() {}
  virtual void OnQuitting() {}

  // Taps go to the topmost object with a component that covers the point, and to those around it while none
  // of theirs takes the moment.
  virtual bool Covers(Vec2 point) const { return false; }  // in its object's own units
  virtual void OnPressed(const Tap& tap) {}
  virtual void OnReleased(const Tap& tap) {}  // wherever the finger is by then
  virtual void OnClicked(const Tap& tap) {}   // released where it was pressed
  virtual void OnHeld(const Tap& tap) {}      // pressed for half a second without moving
  virtual void OnDragged(const Tap& tap) {}
  virtual void OnWheel(const Tap& tap) {}

  // Switched off alone: OnDisabled and no more frames, but its sequences go on.
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return enabled_; }
  bool IsOn() const { return on_; }  // enabled, and all objects above are active
  void Remove();                     // takes this component off its object, as Object::Destroy does

  // Timed sequences, see Sequence.h. Nothing starts while the object is inactive.
  Running Run(Sequence sequence) { return SequenceTask::Start(*this, std::move(sequence)); }
  void Stop(const Running& sequence);
  void StopSequences();

  // Timers by name on game time. They outlive deactivation and end with the component; two of one name are
  // two.
  void After(std::string_view name, float seconds, std::function<void()> step);
  void Every(std::string_view name, float first, float interval, std::function<void()> step);
  bool HasTimer(std::string_view name) const;
  void StopTimer(std::string_view name);
  void StopTimers();

  // Calls a listed operation by name, as scenes and scenarios do.
  std::string Call(std::string_view operation, std::string_view arguments = {});

 protected:
  Component() = default;

 private:
  friend class Object;
  friend class Stage;
  friend class Sequence::promise_type;
  friend class SequenceTask;
  Object* object_ = nullptr;
  const TypeInfo* info_ = nullptr;
  Component* next_ = nullptr;             // on the same object
  int places_[5] = {-1, -1, -1, -1, -1};  // in the stage's lists, see Stage.cpp
  int keepers_ = 0;                       // sequences that run its code
  int sequences_ = 0;                     // hosted here
  bool enabled_ = true, created_ = false, on_ = false, started_ = false, ended_ = false;
  bool timers_ = false;  // has or had some

  void TurnOn();
  void TurnOff();
};

// Which moments a type overrides, so that the others cost nothing.
enum Moment : unsigned {
  FrameMoment = 1,
  LateFrameMoment = 2,
  FixedStepMoment = 4,
  LayoutMoment = 8,
  DrawMoment = 16,
  CoverMoment = 32,
  PressMoment = 64,  // pressed, released, clicked or held
  DragMoment = 128,
  WheelMoment = 256,
};

template <class T, class Base>
TypeInfo& DescribeComponent() {
#define WANTS(Operation) (!std::is_same_v<decltype(&T::Operation), decltype(&Component::Operation)>)
  TypeInfo& info = typeInfo<T>;
  info.name = TypeName<T>();
  info.base = &typeInfo<Base>;
  info.list = [](TypeInfo& to) {
    if constexpr (Listed<T>) {
      // A type without a list of its own shows its base's, which is there already.
      if constexpr (Listed<Base>)
        if (&T::template VisitFields<FieldLister> == &Base::template VisitFields<FieldLister>) return;
      T::VisitFields(FieldLister{to});
    }
  };
  if constexpr (!std::is_abstract_v<T>) info.create = []() -> Component* { return new T; };
  info.moments =
      (WANTS(OnFrame) ? FrameMoment : 0) | (WANTS(OnLateFrame) ? LateFrameMoment : 0) |
      (WANTS(OnFixedStep) ? FixedStepMoment : 0) | (WANTS(OnLayout) ? LayoutMoment : 0) |
      (WANTS(OnDraw) ? DrawMoment : 0) | (WANTS(Covers) ? CoverMoment : 0) |
      (WANTS(OnPressed) || WANTS(OnReleased) || WANTS(OnClicked) || WANTS(OnHeld) ? PressMoment : 0) |
      (WANTS(OnDragged) ? DragMoment : 0) | (WANTS(OnWheel) ? WheelMoment : 0);
  return info;
#undef WANTS
}

#define COMPONENT(Type, Base) \
  [[maybe_unused]] static const bool component_##Type = AddComponentType(DescribeComponent<Type, Base>())
bool AddComponentType(TypeInfo& info);
const TypeInfo* FindComponentType(std::string_view name);

// Runs one moment, callback or timer; an error is logged with the object's path.
void Guarded(const Component& component, const char* what, const std::function<void()>& step);
void ReportError(const Component& component, std::string_view what, std::exception_ptr error);
