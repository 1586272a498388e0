/*
 * Keeps the tree of objects: their components, whether they are shown, and where they are. An
 * object is shown when it and all above it are active; showing and hiding first mark the whole
 * subtree and gather its components, then call their moments, which may change the tree again.
 * That is why the flags are checked once more before a call. Places are kept relative to the
 * parent and multiplied up the tree when asked for.
 */
#include "engine/objects/Object.h"

#include "engine/base/Text.h"
#include "engine/objects/Stage.h"

extern uint32_t copyingStamp;

namespace {
// Components collected for a round of moments. One list serves all rounds, also those inside each other.
std::vector<Component*> gathered;

// Rounds nest like a stack: each works on its own range from the end of the list and cuts it off
// when done. Inner rounds can make the vector reallocate, so go through it by index, never by
// iterator. `to` has to be set after gathering.
struct Round {
  size_t from = gathered.size();
  size_t to = from;
  ~Round() { gathered.resize(from); }
};

constexpr float radians = 3.14159265f / 180;

// Turns about x and y only shorten the other axis: 60 degrees about y halve the width, 180 mirror
// it. A scale of (2, 1) with 90 degrees about z gives {0, 2, -1, 0}.
Affine Linear(Vec2 scale, const Angles& turn) {
  Vec2 size = scale;
  if (turn.x != 0) size.y *= std::cos(turn.x * radians);
  if (turn.y != 0) size.x *= std::cos(turn.y * radians);
  if (turn.z == 0) return {size.x, 0, 0, size.y, 0, 0};
  float c = std::cos(turn.z * radians), s = std::sin(turn.z * radians);
  return {c * size.x, s * size.x, -s * size.y, c * size.y, 0, 0};
}
}  // namespace

Object::~Object() {
  for (Object* child : children_) delete child;
  while (components_) {
    Component* next = components_->next_;
    delete components_;
    components_ = next;
  }
}

// Attached first, since Show does nothing without a shown parent.
Object& Object::Create(std::string_view name, Object* parent) {
  auto* object = new Object(name);
  object->Attach(parent ? *parent : Stage::Root());
  object->Show();
  return *object;
}

// Works in two passes: the whole tree is built before any field is copied, so that a copy exists
// for every original that a field may refer to. The outer stamp is put back for the case that one
// copy is made within another.
Object& Object::Copy(Object* parent) const {
  static uint32_t stamps = 0;
  uint32_t outer = copyingStamp;
  uint32_t stamp = ++stamps;
  Round copies;  // original, copy, original, copy...
  Object& copy = CopyTree(nullptr, stamp);
  copies.to = gathered.size();
  copyingStamp = stamp;
  for (size_t i = copies.from; i < copies.to; i += 2) {
    gathered[i + 1]->enabled_ = gathered[i]->enabled_;
    gathered[i]->info_->CopyFields(gathered[i + 1], gathered[i]);
  }
  copyingStamp = outer;
  gathered.resize(copies.from);
  copy.name_ += "(Clone)";
  // Only now can the copy be shown, so its OnCreated finds all fields filled.
  copy.Attach(parent ? *parent : Stage::Root());
  copy.Show();
  return copy;
}

// Notes the slot of each copy, with the stamp, in the slot of its original, and gathers the
// components in pairs. Components that have ended are left out. The caller puts the result among
// its parent's children.
Object& Object::CopyTree(Object* parent, uint32_t stamp) const {
  auto* copy = new Object(name_);
  static_cast<Place&>(*copy) = *this;
  copy->active_ = active_;
  copy->parent_ = parent;
  slots[slot()].copy = copy->slot();
  slots[slot()].stamp = stamp;
  Component** end = &copy->components_;
  for (Component* c = components_; c; c = c->next_) {
    if (c->ended_) continue;
    Component* other = c->info_->create();
    other->info_ = c->info_;
    other->object_ = copy;
    slots[c->slot()].copy = other->slot();
    slots[c->slot()].stamp = stamp;
    *end = other;
    end = &other->next_;
    gathered.push_back(c);
    gathered.push_back(other);
  }
  copy->children_.reserve(children_.size());
  for (const Object* child : children_) copy->children_.push_back(&child->CopyTree(copy, stamp));
  return *copy;
}

std::string Object::Path() const {
  if (!parent_ || !parent_->parent_) return name_;  // the holders of scenes have no name of interest
  return Cat(parent_->Path(), "/", name_);
}

Object* Object::Parent() const { return parent_ && parent_->parent_ ? parent_ : nullptr; }

void Object::Attach(Object& parent) {
  parent_ = &parent;
  parent.children_.push_back(this);
}

// parent_ stays set, which SetIndex relies on to put the object back.
void Object::Detach() {
  if (parent_) std::erase(parent_->children_, this);
}

// To keep the world place, it is measured before the move and divided by the new parent's: at
// world x 10, below an unscaled parent at 4, the local x becomes 6. Turn and scale are left exact
// if both parents have the same linear part.
void Object::SetParent(Object* parent, bool keepWorldPlace) {
  Object& to = parent ? *parent : Stage::Root();
  if (ended_ || &to == parent_) return;
  if (to.IsBelow(*this)) throw std::runtime_error(Cat(Path(), " can't be put below itself"));
  Affine world = ToWorld();
  Affine before = parent_->ToWorld();
  Detach();
  Attach(to);
  if (keepWorldPlace) {
    Affine after = to.ToWorld();
    Affine local = after.Inverse() * world;
    SetLocalPos({local.tx, local.ty});
    if (before.a != after.a || before.b != after.b || before.c != after.c || before.d != after.d) {
      turn.z = std::atan2(local.b, local.a) / radians;
      float width = std::hypot(local.a, local.b);
      // The determinant carries the sign, so mirroring ends up in the height: axes (2, 0) and (0,
      // -3) give 2 and -6 / 2 = -3. A width of 0 would divide by zero.
      scale = {width, width > 0 ? local.Determinant() / width : 0};
    }
  }
  // Both do nothing if the state is right already, so a move between shown parents sends no
  // moments.
  if (to.shown_ && active_) Show();
  else Hide();
}

Object& Object::Child(size_t index) const {
  if (index >= children_.size()) throw std::runtime_error(Cat(Path(), " has no child ", index));
  return *children_[index];
}

int Object::Index() const {
  if (!parent_) return 0;
  auto& siblings = parent_->children_;
  return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

// The index counts without the object itself: in A, B, C, moving A to 2 gives B, C, A. Too large
// or negative ones are clamped to the ends.
void Object::SetIndex(int index) {
  if (ended_) return;
  Detach();
  auto& siblings = parent_->children_;
  siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

bool Object::IsBelow(const Object& other) const {
  for (const Object* object = this; object; object = object->parent_)
    if (object == &other) return true;
  return false;
}

// Several children may share a name; if the rest of the path fails below one, the next is tried.
Object* Object::Find(std::string_view path) const {
  size_t slash = std::min(path.find('/'), path.size());
  for (Object* child : children_)
    if (child->name_ == path.substr(0, slash)) {
      if (slash == path.size()) return child;
      if (Object* found = child->Find(path.substr(slash + 1))) return found;
    }
  return nullptr;
}

Object* Object::FindDeep(std::string_view name) const {
  for (Object* child : children_) {
    if (child->name_ == name) return child;
    if (Object* found = child->FindDeep(name)) return found;
  }
  return nullptr;
}

// The first name may stand at any depth, the rest must follow it step by step. Find ignores
// whether objects are shown, so its result is checked here.
Object* Object::FindAny(std::string_view path) {
  size_t slash = std::min(path.find('/'), path.size());
  std::function<Object*(Object&)> search = [&](Object& in) -> Object* {
    for (Object* child : in.children_) {
      if (!child->shown_) continue;
      if (child->name_ == path.substr(0, slash)) {
        Object* found = slash == path.size() ? child : child->Find(path.substr(slash + 1));
        if (found && found->shown_) return found;
      }
      if (Object* found = search(*child)) return found;
    }
    return nullptr;
  };
  if (Object* found = search(Stage::Root())) return found;
  return search(Stage::Survivors());
}

void Object::SetActive(bool active) {
  if (active_ == active || ended_) return;
  active_ = active;
  if (active) {
    if (parent_ && parent_->shown_) Show();
  } else {
    Hide();
  }
}

// Marks everything before any moment runs, so that handlers see the final state of the whole
// subtree. Inactive children stay as they are.
void Object::CollectComponents(std::vector<Component*>& to, bool shown) {
  shown_ = shown;
  EachComponent([&](Component& component) { to.push_back(&component); });
  for (Object* child : children_)
    if (child->active_ && child->shown_ != shown) child->CollectComponents(to, shown);
}

void Object::Show() {
  if (!shown_ && active_ && parent_ && parent_->shown_) ShowTogether({this});
}

// Two passes, so that in OnEnabled a component can count on OnCreated having run for the others
// gathered with it.
void Object::ShowTogether(const std::vector<Object*>& objects) {
  Round here;
  for (Object* object : objects)
    if (object->active_ && !object->shown_) object->CollectComponents(gathered, true);
  here.to = gathered.size();
  for (size_t i = here.from; i < here.to; ++i) {
    Component& component = *gathered[i];
    // An earlier OnCreated may have hidden this object or removed this component, or an inner
    // round may have created it already.
    if (component.created_ || component.ended_ || !component.object_->shown_) continue;
    component.created_ = true;
    try {
      component.OnCreated();
    } catch (...) {
      ReportError(component, "OnCreated", std::current_exception());
    }
  }
  for (size_t i = here.from; i < here.to; ++i) {
    Component& component = *gathered[i];
    if (component.enabled_ && !component.ended_ && component.object_->shown_) component.TurnOn();
  }
}

void Object::Hide() {
  if (!shown_) return;
  Round here;
  CollectComponents(gathered, false);
  here.to = gathered.size();
  for (size_t i = here.from; i < here.to; ++i) gathered[i]->StopSequences();
  // An OnDisabled may show an object again; its components are then left on.
  for (size_t i = here.from; i < here.to; ++i)
    if (!gathered[i]->object_->shown_) gathered[i]->TurnOff();
}

// ended_ comes first, so that handlers run by Hide can't destroy, move or reactivate this object.
// End follows Hide, since TurnOff still has to reach the components.
void Object::Destroy() {
  if (ended_) return;
  ended_ = true;
  Detach();
  Hide();
  End();
  Stage::Bury(*this);
}

// Ends the subtree without burying its parts one by one; the destructor of the topmost object
// deletes them with it.
void Object::End() {
  ended_ = true;
  for (Component* c = components_; c; c = c->next_) {
    c->ended_ = true;
    c->StopTimers();
    c->Forget();
  }
  for (Object* child : children_) child->End();
  Forget();
}

// True while any component in the subtree still has a sequence hosted here or running its code.
bool Object::IsKept() const {
  for (Component* c = components_; c; c = c->next_)
    if (c->keepers_ || c->sequences_) return true;
  for (const Object* child : children_)
    if (child->IsKept()) return true;
  return false;
}

void Object::DestroyAfter(float seconds) {
  // The timer has a component of its own, which nobody else stops or removes.
  struct Ending : Component {};
  static const TypeInfo& type = DescribeComponent<Ending, Component>();
  // Holding `this` is fine, because End stops the timer with its component.
  Add(type).After("DestroyAfter", seconds, [this] { Destroy(); });
}

void Object::Survive() { SetParent(&Stage::Survivors()); }

Component* Object::Get(const TypeInfo& type) const {
  for (Component* c = components_; c; c = c->next_)
    if (!c->ended_ && c->info_->Is(type)) return c;
  return nullptr;
}

Component& Object::Need(const TypeInfo& type) const {
  if (Component* component = Get(type)) return *component;
  throw std::runtime_error(Cat(Path(), " has no ", type.name));
}

// Adds at the end of the list, so Get finds the earliest of several that fit. On a hidden object
// the moments wait for ShowTogether; on a shown one they come before this returns.
Component& Object::Add(const TypeInfo& type) {
  if (!type.create) throw std::runtime_error(Cat("there is no component '", type.name, "' to add"));
  Component* component = type.create();
  component->info_ = &type;
  component->object_ = this;
  Component** end = &components_;
  while (*end) end = &(*end)->next_;
  *end = component;
  if (shown_) {
    component->created_ = true;
    Guarded(*component, "OnCreated", [&] { component->OnCreated(); });
    // OnCreated may have hidden the object or removed the component.
    if (shown_ && component->enabled_ && !component->ended_) component->TurnOn();
  }
  return *component;
}

// Starts with the object itself.
Component* Object::GetAbove(const TypeInfo& type) const {
  for (const Object* object = this; object; object = object->parent_)
    if (Component* found = object->Get(type)) return found;
  return nullptr;
}

Component* Object::GetBelow(const TypeInfo& type, bool alsoInactive) const {
  if (!alsoInactive && !shown_) return nullptr;
  if (Component* found = Get(type)) return found;
  for (const Object* child : children_)
    if (Component* found = child->GetBelow(type, alsoInactive)) return found;
  return nullptr;
}

Component* Object::FindAny(const TypeInfo& type, bool alsoInactive) {
  if (Component* found = Stage::Root().GetBelow(type, alsoInactive)) return found;
  return Stage::Survivors().GetBelow(type, alsoInactive);
}

void Object::Each(const TypeInfo& type, bool alsoInactive,
                  const std::function<void(Component&)>& visit) const {
  if (!alsoInactive && !shown_) return;
  EachComponent([&](Component& component) {
    if (component.info_->Is(type)) visit(component);
  });
  // By index, as a visit may add children and move the vector; those added at the end are visited
  // too.
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->Each(type, alsoInactive, visit);
}

// With anchors apart, `size` is added to the share of the parent between them: in a parent 100
// wide, anchors 0.1 and 0.9 with a size of -20 give 60.
Vec2 Object::Size() const {
  if (anchorMin == anchorMax || !parent_) return size;
  return size + parent_->Size() * (anchorMax - anchorMin);
}
// Changing by the difference fits both cases: wanting 70 in the example above turns -20 into -10.
void Object::SetSize(Vec2 wanted) { size += wanted - Size(); }

// The pivot is the origin: 100 by 40 with pivot (0.5, 0) reaches from (-50, 0) to (50, 40).
Rect Object::Bounds() const {
  Vec2 full = Size();
  Vec2 min = -(full * pivot);
  return {min, min + full};
}

// Measured from the parent's pivot: with a parent 200 wide, its pivot at 0.5 and both anchors at
// 1, x is 100. If the two coincide, the parent's size isn't needed.
Vec2 Object::AnchorPoint() const {
  if (!parent_) return {};
  Vec2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
  if (anchor == parent_->pivot) return {};
  return parent_->Size() * (anchor - parent_->pivot);
}

Affine Object::ToParent() const {
  Affine place = Linear(scale, turn);
  Vec2 local = LocalPos();
  place.tx = local.x;
  place.ty = local.y;
  return place;
}

// Each parent is multiplied from the left, so the object's own place is applied first.
Affine Object::ToWorld() const {
  Affine place = ToParent();
  for (const Object* object = parent_; object; object = object->parent_) place = object->ToParent() * place;
  return place;
}

Vec2 Object::WorldPos() const {
  Affine place = ToWorld();
  return {place.tx, place.ty};
}

// Moves only; turn and scale stay. Without a parent, world and local are the same.
void Object::SetWorldPos(Vec2 world) { SetLocalPos(parent_ ? parent_->ToWorld().Inverse() * world : world); }
