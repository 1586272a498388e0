/*
 * Runs the frame in a fixed order, from clock and input through the components' moments, timers,
 * sequences and tweens to drawing, and then clears up. Components wait in lists; one that leaves
 * turns its entry into null, and the lists are closed up near the end of the frame. Destroyed
 * objects and components are buried first, then told, and deleted only when no sequence needs
 * them. Work that must not happen inside the frame is queued with AfterFrame and comes last.
 */
#include "engine/objects/Stage.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "engine/time/Timers.h"
#include "engine/time/Tween.h"

namespace {
// Components that want a moment, in the order in which they came. Each knows its place in the list.
enum ListName { Entering, OnFrames, OnLateFrames, OnFixedSteps, OnLayouts, ListCount };

// For a listed component, lists[name][places_[name]] is that component; a place of -1 means it is
// not listed. Entries may be null.
std::vector<Component*> lists[ListCount];
bool holes[ListCount];

std::vector<Object*> buried;
std::vector<Component*> buriedComponents;
std::vector<std::function<void()>> afterFrame;
// Game time not yet used up by fixed steps, carried from frame to frame.
double owedSteps = 0;

// Calls a moment of all components that are listed by now. One try stands around the loop, which goes on
// after the component that failed.
template <class Call>
void Each(ListName name, const char* what, const Call& call) {
  auto& list = lists[name];
  // Taken once, so components added by a call wait for the next pass. The loop uses an index
  // because such an addition may move the storage.
  size_t count = list.size();
  Component* current = nullptr;
  for (size_t i = 0; i < count;) try {
      while (i < count) {
        // Moves on before the call, so after an exception the loop resumes with the next
        // component.
        current = list[i++];
        if (current) call(*current);
      }
    } catch (...) {
      ReportError(*current, what, std::current_exception());
    }
}
}  // namespace

Object& Stage::Root() {
  static Object& root = [&]() -> Object& {
    auto* object = new Object("Scene");
    // Set by hand, as there is no parent that could make the root shown.
    object->shown_ = true;
    return *object;
  }();
  return root;
}

Object& Stage::Survivors() {
  static Object& root = [&]() -> Object& {
    auto* object = new Object("Survivors");
    object->shown_ = true;
    return *object;
  }();
  return root;
}

Object& Stage::Shelf() {
  // Its shown_ stays false, unlike that of the other two roots.
  static Object& root = *new Object("Shelf");
  return root;
}

// Only the entering list is joined here; Frame adds the component to the others just before
// OnStarted.
void Stage::Enter(Component& component) {
  component.places_[Entering] = int(lists[Entering].size());
  lists[Entering].push_back(&component);
}

void Stage::Leave(Component& component) {
  for (int name = 0; name < ListCount; ++name) {
    int& place = component.places_[name];
    if (place < 0) continue;
    // Erasing here would shift the entries under a running Each and make the places of later
    // components wrong.
    lists[name][size_t(place)] = nullptr;
    holes[name] = true;
    place = -1;
  }
}

void Stage::Bury(Object& object) { buried.push_back(&object); }
void Stage::Bury(Component& component) { buriedComponents.push_back(&component); }
void Stage::AfterFrame(std::function<void()> step) { afterFrame.push_back(std::move(step)); }

void Stage::Frame(double seconds) {
  Clock::Advance(seconds);
  if (input) input();

  Each(Entering, "OnStarted", [](Component& component) {
    // Taken out before anything else, so a Leave during OnStarted does not touch this entry again.
    lists[Entering][size_t(component.places_[Entering])] = nullptr;
    component.places_[Entering] = -1;
    holes[Entering] = true;
    auto enlist = [&](Moment moment, ListName name) {
      if (!(component.info_->moments & moment)) return;
      component.places_[name] = int(lists[name].size());
      lists[name].push_back(&component);
    };
    enlist(FrameMoment, OnFrames);
    enlist(LateFrameMoment, OnLateFrames);
    enlist(FixedStepMoment, OnFixedSteps);
    enlist(LayoutMoment, OnLayouts);
    // A component that enters again gets its lists back but no second OnStarted. The mark is set
    // before the call, so one that throws is not repeated either.
    if (component.started_) return;
    component.started_ = true;
    component.OnStarted();
  });

  owedSteps += Clock::Delta();
  // With a Delta of 0.05 and a FixedDelta of 0.02, two steps run and about 0.01 stays owed; a
  // short frame may run none.
  for (; owedSteps >= Clock::FixedDelta(); owedSteps -= Clock::FixedDelta()) {
    Each(OnFixedSteps, "OnFixedStep", [](Component& component) { component.OnFixedStep(); });
    SequenceTask::Resume(Wait::For::FixedStep);
  }
  Each(OnFrames, "OnFrame", [](Component& component) { component.OnFrame(); });
  Timers::Step();
  SequenceTask::Resume(Wait::For::Frame);
  Tween::Step();
  Each(OnLateFrames, "OnLateFrame", [](Component& component) { component.OnLateFrame(); });
  Each(OnLayouts, "OnLayout", [](Component& component) { component.OnLayout(); });
  SequenceTask::Resume(Wait::For::EndOfFrame);
  if (draw) draw();
  RemoveBuried();

  for (int name = 0; name < ListCount; ++name) {
    if (!holes[name]) continue;
    holes[name] = false;
    std::erase(lists[name], nullptr);
    // The places must follow the shift, or a later Leave would empty another component's entry.
    for (size_t i = 0; i < lists[name].size(); ++i) lists[name][i]->places_[name] = int(i);
  }
  // The queue is swapped out first, so a step that calls AfterFrame adds to the next frame's queue
  // and not to the vector being walked.
  for (auto steps = std::exchange(afterFrame, {}); auto& step : steps) {
    try {
      step();
    } catch (const std::exception& error) {
      LogError(Cat("after the frame: ", error.what()));
    }
  }
}

void Stage::RemoveBuried() {
  // OnDestroyed may destroy further objects: they are buried behind, and go in this round too.
  for (size_t i = 0; i < buriedComponents.size(); ++i) {
    Component* component = buriedComponents[i];
    // The mark is cleared before the call, so a component buried both by itself and with its
    // object is told once.
    if (!component->created_) continue;
    component->created_ = false;
    Guarded(*component, "OnDestroyed", [&] { component->OnDestroyed(); });
  }
  for (size_t i = 0; i < buried.size(); ++i) {
    // Already told in an earlier round and kept since then for a sequence.
    if (buried[i]->buried_) continue;
    buried[i]->buried_ = true;
    std::function<void(Object&)> tell = [&](Object& object) {
      for (Component* c = object.components_; c; c = c->next_)
        if (std::exchange(c->created_, false)) Guarded(*c, "OnDestroyed", [&] { c->OnDestroyed(); });
      for (size_t i = 0; i < object.children_.size(); ++i) {  // also one that an OnDestroyed has just made
        Object& child = *object.children_[i];
        // A child made during an OnDestroyed has not been ended with the rest, so that is made up
        // for before it is told.
        if (!child.ended_) child.End();
        tell(child);
      }
    };
    tell(*buried[i]);
  }
  // Code that a sequence still runs keeps its memory until the sequence has ended.
  std::erase_if(buriedComponents, [](Component* component) {
    if (component->keepers_ || component->sequences_) return false;
    // Walks the links rather than the components, so the first in the list needs no special case.
    // Components go before the buried objects because this reads object_.
    Component** link = &component->object_->components_;
    while (*link != component) link = &(*link)->next_;
    *link = component->next_;
    delete component;
    return true;
  });
  std::erase_if(buried, [](Object* object) {
    if (object->IsKept()) {
      object->parent_ = nullptr;  // may be gone before
      return false;
    }
    delete object;
    return true;
  });
}

void Stage::ChangeScene(Object& scene) {
  while (!Root().children_.empty()) Root().children_.back()->Destroy();
  // The old scene is told and removed before the new one is attached, so its OnDestroyed code does
  // not meet the new objects.
  RemoveBuried();
  // Moved out first, so destroying the emptied parent below leaves them alone.
  std::vector<Object*> objects = std::exchange(scene.children_, {});
  for (Object* object : objects) object->Attach(Root());
  scene.Destroy();
  // Comes after all are attached, so code that runs on showing finds the whole scene in the tree.
  Object::ShowTogether(objects);
}

namespace {
// Inactive objects and components that are not on are passed over. Each call is guarded on its
// own.
void TellAll(Object& object, void (Component::*moment)(), const char* what) {
  object.Each(typeInfo<Component>, false, [&](Component& component) {
    if (component.IsOn()) Guarded(component, what, [&] { (component.*moment)(); });
  });
}
void TellAll(void (Component::*moment)(), const char* what) {
  TellAll(Stage::Root(), moment, what);
  TellAll(Stage::Survivors(), moment, what);
}
}  // namespace

void Stage::Pause() { TellAll(&Component::OnAppPaused, "OnAppPaused"); }
void Stage::Resume() { TellAll(&Component::OnAppResumed, "OnAppResumed"); }
void Stage::Quit() { TellAll(&Component::OnQuitting, "OnQuitting"); }

// Empties the three roots but keeps the roots themselves. The loop relies on Destroy taking the
// object out of its parent's children.
void Stage::Clear() {
  for (Object* root : {&Root(), &Survivors(), &Shelf()})
    while (!root->children_.empty()) root->children_.back()->Destroy();
  RemoveBuried();
}
