/*
 * Runs coroutines as tasks that belong to a component. Start steps a sequence to its first wait,
 * await_transform notes in the task what it waits for, and Resume steps the tasks that are due in
 * the given phase of a frame. A sequence awaited within another is put on the task's stack of
 * parts and runs until it is done; then the one below goes on. The global list holds Refs only: a
 * task deletes itself at its end, and its entry is cleared out later.
 */
#include "engine/time/Sequence.h"

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"

namespace {
std::vector<Running> tasks;
}

Wait Seconds(double seconds) { return {Wait::For::GameTime, Clock::Now() + seconds}; }
Wait RealSeconds(double seconds) { return {Wait::For::RealTime, Clock::Real() + seconds}; }

void Sequence::promise_type::Keep(Component* component) {
  // Takes this coroutine off the old component's count before joining the new one; the promise's
  // destructor passes null to leave for good.
  if (kept_) --kept_->keepers_;
  kept_ = component;
  if (kept_) ++kept_->keepers_;
}

Sequence::promise_type::Waiter Sequence::promise_type::await_transform(Wait wait) {
  if (task->stopped_) return {task, false};  // its host has gone meanwhile: nothing after this wait runs
  if (wait.ready && wait.ready()) return {task, true};
  task->wait_ = std::move(wait);
  task->frame_ = Clock::Frame();
  return {task, false};
}

Sequence::promise_type::Waiter Sequence::promise_type::await_transform(Sequence part) {
  // Released, so that the temporary Sequence does not destroy the coroutine; from here the task
  // owns it.
  Handle handle = part.Release();
  handle.promise().task = task;
  task->parts_.push_back(handle);
  return {task, false};
}

Sequence::promise_type::Waiter Sequence::promise_type::await_transform(const Running& other) {
  return await_transform(Until([other] { return !other; }));
}

void Sequence::promise_type::Rethrow(SequenceTask* task) {
  if (task->error_) std::rethrow_exception(std::exchange(task->error_, nullptr));
}

Running SequenceTask::Start(Component& host, Sequence sequence) {
  if (host.IsDestroyed() || !host.object().IsShown()) return {};
  auto* task = new SequenceTask;
  task->host_ = &host;
  ++host.sequences_;
  Sequence::Handle handle = sequence.Release();
  handle.promise().task = task;
  task->parts_.push_back(handle);
  // Made before Step, which deletes the task if the sequence ends without waiting. `task` must not
  // be used after that call.
  Running running = task;
  tasks.push_back(running);
  task->Step();
  return running;
}

SequenceTask::~SequenceTask() {
  while (!parts_.empty()) {
    parts_.back().destroy();
    parts_.pop_back();
  }
  --host_->sequences_;
}

void SequenceTask::Step() {
  running_ = true;
  while (!stopped_) {
    Sequence::Handle part = parts_.back();
    // A part that suspends with the stack grown has just awaited another one, so the loop goes
    // round and resumes the new part at once.
    size_t depth = parts_.size();
    part.resume();
    if (part.done()) {
      std::exception_ptr error = part.promise().error;
      part.destroy();
      parts_.pop_back();
      if (!parts_.empty()) {
        error_ = error;  // goes on in the part that waited for this one
        continue;
      }
      if (error) ReportError(*host_, "sequence", error);
      stopped_ = true;
    } else if (parts_.size() == depth) {
      break;  // it waits
    }
  }
  running_ = false;
  if (stopped_) End();
}

void SequenceTask::End() { delete this; }

void SequenceTask::Stop() {
  if (stopped_) return;
  stopped_ = true;
  Forget();
  // A sequence that stops itself is still inside Step, which deletes the task once the coroutine
  // has suspended.
  if (!running_) End();
}

void SequenceTask::StopAll(const Component& host) {
  for (size_t i = 0; i < tasks.size() && host.sequences_; ++i)
    if (SequenceTask* task = tasks[i].Get(); task && task->host_ == &host) task->Stop();
}

bool SequenceTask::IsDue(Wait::For what) const {
  bool frame = what == Wait::For::Frame;
  // A timed wait of 0 seconds still lasts until the next frame. Conditions have no such rule and
  // may come true in the frame they began.
  bool later = Clock::Frame() > frame_;
  switch (wait_.what) {
    case Wait::For::GameTime:
      return frame && later && Clock::Now() >= wait_.until;
    case Wait::For::RealTime:
      return frame && later && Clock::Real() >= wait_.until;
    case Wait::For::Frame:
      return frame && later;
    case Wait::For::Condition:
      return frame && wait_.ready();
    case Wait::For::EndOfFrame:
    case Wait::For::FixedStep:
      return what == wait_.what;
  }
  return false;
}

void SequenceTask::Resume(Wait::For what) {
  // Tasks started during the loop have already run to their first wait and are not looked at in
  // this pass.
  size_t count = tasks.size();
  for (size_t i = 0; i < count; ++i) {
    SequenceTask* task = tasks[i].Get();
    if (!task || task->running_) continue;
    try {
      if (!task->IsDue(what)) continue;
    } catch (...) {
      ReportError(*task->host_, "sequence", std::current_exception());
      task->Stop();
      continue;
    }
    task->Step();
  }
  // Entries are dropped only after the loop, since it goes by index.
  if (what == Wait::For::Frame) std::erase_if(tasks, [](const Running& task) { return !task; });
}

void SequenceTask::Clear() {
  for (size_t i = 0; i < tasks.size(); ++i)
    if (SequenceTask* task = tasks[i].Get()) task->Stop();
}
