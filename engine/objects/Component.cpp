/*
 * Keeps the component types by name and takes a component through being switched on, switched off
 * and removed. The flag on_ pairs each entry to the stage with one leaving, and ended_ is final.
 * Errors from OnEnabled and OnDisabled are logged here, so that callers can go on with other
 * components.
 */
#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/time/Timers.h"

namespace {
// Inside a function, because the COMPONENT macro registers types while statics are initialized, in
// no fixed order between files.
std::map<std::string_view, const TypeInfo*>& Types() {
  static std::map<std::string_view, const TypeInfo*> types;
  return types;
}
}  // namespace

// False for a name that is taken; the first type keeps it.
bool AddComponentType(TypeInfo& info) { return Types().emplace(info.name, &info).second; }

const TypeInfo* FindComponentType(std::string_view name) {
  auto found = Types().find(name);
  return found == Types().end() ? nullptr : found->second;
}

void ReportError(const Component& component, std::string_view what, std::exception_ptr error) {
  std::string text = "unknown error";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& known) {
    text = known.what();
  } catch (...) {
  }
  LogError(Cat(component.object().Path(), " ", component.Info().name, ".", what, ": ", text));
}

void Guarded(const Component& component, const char* what, const std::function<void()>& step) {
  try {
    step();
  } catch (...) {
    ReportError(component, what, std::current_exception());
  }
}

// The wish is kept even if nothing can happen yet: Object::ShowTogether reads it when the object
// is shown.
void Component::SetEnabled(bool enabled) {
  enabled_ = enabled;
  if (!object_ || !object_->IsShown() || !created_ || ended_) return;
  if (enabled) TurnOn();
  else TurnOff();
}

// Set before OnEnabled runs, on_ makes a nested call return at once.
void Component::TurnOn() {
  if (on_) return;
  on_ = true;
  Stage::Enter(*this);
  try {
    OnEnabled();
  } catch (...) {
    ReportError(*this, "OnEnabled", std::current_exception());
  }
}

void Component::TurnOff() {
  if (!on_) return;
  on_ = false;
  Stage::Leave(*this);
  try {
    OnDisabled();
  } catch (...) {
    ReportError(*this, "OnDisabled", std::current_exception());
  }
}

void Component::Remove() {
  if (ended_) return;
  TurnOff();
  // A Remove inside OnDisabled finds on_ already false and runs to the end, so going on here would
  // bury the component twice.
  if (ended_) return;  // removed in OnDisabled
  ended_ = true;
  StopSequences();
  StopTimers();
  Forget();
  Stage::Bury(*this);
}

void Component::Stop(const Running& sequence) {
  if (sequence) sequence->Stop();
}
void Component::StopSequences() {
  if (sequences_) SequenceTask::StopAll(*this);
}

void Component::After(std::string_view name, float seconds, std::function<void()> step) {
  Every(name, seconds, 0, std::move(step));
}
void Component::Every(std::string_view name, float first, float interval, std::function<void()> step) {
  if (ended_) return;
  // Never reset, so components that never had a timer skip the lookups below.
  timers_ = true;
  Timers::Start(*this, name, first, interval, std::move(step));
}
bool Component::HasTimer(std::string_view name) const { return timers_ && Timers::IsOn(*this, name); }
void Component::StopTimer(std::string_view name) {
  if (timers_) Timers::Stop(*this, name);
}
void Component::StopTimers() {
  if (timers_) Timers::Stop(*this);
}

std::string Component::Call(std::string_view operation, std::string_view arguments) {
  const Operation* found = info_->FindOperation(operation);
  if (!found) throw std::runtime_error(Cat(info_->name, " has no operation '", operation, "'"));
  return found->call(this, arguments);
}
