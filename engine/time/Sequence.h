#pragma once
// Timed sequences: coroutines that a component hosts.
//
//   Sequence SelfDestroy::destroy() {
//     co_await Seconds(time);
//     object().Destroy();
//   }
//   ... Run(destroy());
//
// A sequence runs at once to its first wait, and ends when its host is deactivated or destroyed. The
// component whose member it is stays in memory until then. It takes values and Refs, never references.
#include <coroutine>
#include <exception>
#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Ref.h"

class Component;

// What a sequence waits for.
struct Wait {
  enum class For { GameTime, RealTime, Frame, EndOfFrame, FixedStep, Condition };
  For what = For::Frame;
  double until = 0;
  std::function<bool()> ready = {};
};
Wait Seconds(double seconds);      // game time; at least until the next frame
Wait RealSeconds(double seconds);  // goes on while the game's speed is 0
inline Wait NextFrame() { return {Wait::For::Frame}; }
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }
inline Wait FixedStep() { return {Wait::For::FixedStep}; }
inline Wait Until(std::function<bool()> ready) { return {Wait::For::Condition, 0, std::move(ready)}; }

class SequenceTask;
using Running = Ref<SequenceTask>;  // a sequence on its way; empty once it has ended

class Sequence {
 public:
  class promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Sequence(Sequence&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
  Sequence& operator=(Sequence&&) = delete;
  ~Sequence() {
    if (handle_) handle_.destroy();
  }
  Handle Release() { return std::exchange(handle_, nullptr); }

 private:
  explicit Sequence(Handle handle) : handle_(handle) {}
  Handle handle_;
};

class Sequence::promise_type {
 public:
  promise_type() = default;
  template <class Self, class... Arguments>
  explicit promise_type(Self& self, Arguments&&...) {
    if constexpr (std::is_base_of_v<Component, Self>) Keep(const_cast<std::remove_const_t<Self>*>(&self));
  }
  ~promise_type() { Keep(nullptr); }

  Sequence get_return_object() { return Sequence(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  // co_await of a wait, a request, a tween, a running sequence, or another sequence as a part of this one.
  struct Waiter {
    SequenceTask* task;
    bool ready;
    bool await_ready() const noexcept { return ready; }
    void await_suspend(std::coroutine_handle<>) const noexcept {}
    void await_resume() const { Rethrow(task); }
  };
  Waiter await_transform(Wait wait);
  Waiter await_transform(Sequence part);
  Waiter await_transform(const Running& other);
  template <class T>
    requires requires(const T& thing) {
      { thing.WaitFor() } -> std::convertible_to<Wait>;
    }
  Waiter await_transform(const T& thing) {
    return await_transform(Wait(thing.WaitFor()));
  }

  SequenceTask* task = nullptr;
  std::exception_ptr error;

 private:
  Component* kept_ = nullptr;
  void Keep(Component* component);
  static void Rethrow(SequenceTask* task);  // an error of the part that was waited for
};

template <class T>
constexpr bool SafeInSequence =
    !std::is_reference_v<T> && !std::is_same_v<std::remove_cv_t<T>, std::string_view>;

template <class First, class... Rest>
struct std::coroutine_traits<Sequence, First, Rest...> {
  static_assert(SafeInSequence<First> || std::is_base_of_v<Component, std::remove_cvref_t<First>> ||
                    std::is_empty_v<std::remove_cvref_t<First>>,
                "a sequence is a member of a component, or takes values: what it refers to may be gone");
  static_assert((SafeInSequence<Rest> && ...), "a sequence takes values and Refs, never references");
  using promise_type = Sequence::promise_type;
};

// One running sequence with the parts that it waits for, innermost last.
class SequenceTask : public Target {
 public:
  static Running Start(Component& host, Sequence sequence);
  static void StopAll(const Component& host);
  static void Resume(Wait::For what);  // all that waited for this, or for a time or condition that has come
  static void Clear();                 // ends all
  void Stop();

 private:
  friend class Sequence::promise_type;
  Component* host_ = nullptr;
  std::vector<Sequence::Handle> parts_;
  std::exception_ptr error_;
  Wait wait_;
  int frame_ = 0;  // in which it began to wait
  bool running_ = false, stopped_ = false;

  SequenceTask() = default;
  ~SequenceTask() override;
  bool IsDue(Wait::For what) const;
  void Step();
  void End();
};
