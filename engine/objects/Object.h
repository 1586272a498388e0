#pragma once
// An object of the scene: a place in the tree, a place on the screen, and components.
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

// Where an object is and how it is turned. Lengths are in its parent's units.
struct Place {
  Vec2 pos;                                           // of the pivot, from the anchor
  Vec2 size;                                          // added to what the anchors span
  Vec2 pivot{0.5f, 0.5f};                             // in parts of the own size
  Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};  // in parts of the parent's size
  Vec2 scale{1, 1};
  Angles turn;
  FIELDS(Place, pos, size, pivot, anchorMin, anchorMax, scale, turn)
};

class Object : public Target, public Place {
 public:
  // In the current scene, unless a parent is given.
  static Object& Create(std::string_view name, Object* parent = nullptr);
  // A copy of this object with all below: listed fields and the current look; references inside point into
  // the copy. Its name gains "(Clone)". Without a parent it stands at the scene's root.
  Object& Copy(Object* parent = nullptr) const;

  const std::string& Name() const { return name_; }
  void SetName(std::string_view name) { name_ = name; }
  std::string Path() const;  // names from the root, separated by '/'

  // The tree. Destroyed objects are not in it.
  Object* Parent() const;
  void SetParent(Object* parent, bool keepWorldPlace = true);  // null: the scene's root
  const std::vector<Object*>& Children() const { return children_; }
  size_t ChildCount() const { return children_.size(); }
  Object& Child(size_t index) const;  // throws when there is none
  int Index() const;                  // among its siblings; later ones are drawn over earlier ones
  void SetIndex(int index);
  void ToFront() { SetIndex(INT32_MAX); }
  bool IsBelow(const Object& other) const;              // or the same
  Object* Find(std::string_view path) const;            // below this one, by names from child to child
  Object* FindDeep(std::string_view name) const;        // the first of that name anywhere below
  static Object* FindAny(std::string_view nameOrPath);  // among the active objects of the scene

  // Life.
  void SetActive(bool active);
  bool IsActive() const { return active_; }  // of itself
  bool IsShown() const { return shown_; }    // and all above are active
  // At once empties all references, ends sequences, takes it and all below out of look-ups, taps and drawing,
  // and calls OnDisabled. A step that is running finishes first. OnDestroyed comes at the end of the frame.
  void Destroy();
  void DestroyAfter(float seconds);  // of game time
  void Survive();                    // stays when another scene comes; for objects at the root

  // Components.
  template <class T>
  T* Get() const {
    return static_cast<T*>(Get(typeInfo<T>));
  }
  template <class T>
  T& Need() const {  // throws when there is none
    return static_cast<T&>(Need(typeInfo<T>));
  }
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(typeInfo<T>));
  }
  template <class T>
  T* GetAbove() const {  // on this object or the nearest one around it
    return static_cast<T*>(GetAbove(typeInfo<T>));
  }
  template <class T>
  T* GetBelow(bool alsoInactive = true) const {  // on this object or the first below
    return static_cast<T*>(GetBelow(typeInfo<T>, alsoInactive));
  }
  template <class T>
  std::vector<T*> AllBelow(bool alsoInactive = true) const {
    std::vector<T*> found;
    Each(typeInfo<T>, alsoInactive,
         [&](Component& component) { found.push_back(static_cast<T*>(&component)); });
    return found;
  }
  template <class T>
  static T* FindAny(bool alsoInactive = false) {  // in the whole scene
    return static_cast<T*>(FindAny(typeInfo<T>, alsoInactive));
  }
  Component* Get(const TypeInfo& type) const;
  Component& Need(const TypeInfo& type) const;
  Component& Add(const TypeInfo& type);
  Component* GetAbove(const TypeInfo& type) const;
  Component* GetBelow(const TypeInfo& type, bool alsoInactive) const;
  static Component* FindAny(const TypeInfo& type, bool alsoInactive);
  void Each(const TypeInfo& type, bool alsoInactive, const std::function<void(Component&)>& visit) const;
  template <class Visit>
  void EachComponent(Visit&& visit) const {
    for (Component* c = components_; c; c = c->next_)
      if (!c->ended_) visit(*c);
  }

  // Places. Local ones are in the parent's units from the parent's pivot; world ones are those of cameras.
  Vec2 Size() const;  // with what the anchors span
  void SetSize(Vec2 size);
  Rect Bounds() const;  // in its own units, around its pivot
  Vec2 LocalPos() const { return pos + AnchorPoint(); }
  void SetLocalPos(Vec2 local) { pos = local - AnchorPoint(); }
  Vec2 WorldPos() const;
  void SetWorldPos(Vec2 world);
  Affine ToParent() const;  // from its own units to its parent's
  Affine ToWorld() const;
  Vec2 Convert(Vec2 point, const Object& to) const { return to.ToWorld().Inverse() * (ToWorld() * point); }

 private:
  friend class Stage;
  friend class Component;
  std::string name_;
  Object* parent_ = nullptr;
  std::vector<Object*> children_;
  Component* components_ = nullptr;
  bool active_ = true, shown_ = false, ended_ = false, buried_ = false;

  explicit Object(std::string_view name) : name_(name) {}
  ~Object() override;
  Vec2 AnchorPoint() const;
  void Attach(Object& parent);
  void Detach();
  void Show();
  static void ShowTogether(const std::vector<Object*>& objects);  // all are created before any is enabled
  void Hide();
  void End();           // empties all references to it and what is below
  bool IsKept() const;  // a sequence still runs code of a component in here
  void CollectComponents(std::vector<Component*>& to, bool shown);
  Object& CopyTree(Object* parent, uint32_t stamp) const;
};
