#pragma once
// Managers of which there is one.
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Object.h"

// Stands in a scene. The first copy to be created is the instance, later ones destroy their objects. At the
// root of its scene it stays when another scene comes.
template <class T>
class SingletonPersistent : public Component {
 public:
  static inline Ref<T> Instance;
  static bool IsInstanced() { return bool(Instance); }

  void OnCreated() override {  // whoever overrides it calls it first
    if (!Instance) Instance = static_cast<T*>(this);
    else if (Instance.Get() != this) return object().Destroy();
    if (!object().Parent()) object().Survive();
  }
};

// Made when it is first asked for, unless the scene has one. Empty once the program ends.
template <class T>
class Singleton : public Component {
 public:
  static T* Instance() {
    if (m_ShuttingDown) {
      Log(Cat("[Singleton] Instance '", TypeName<T>(), "' already destroyed. Returning null."));
      return nullptr;
    }
    if (!m_Instance) m_Instance = Object::FindAny<T>();
    if (!m_Instance) {
      Object& home = Object::Create(Cat(TypeName<T>(), " (Singleton)"));
      m_Instance = home.Add<T>();
      home.Survive();
    }
    return m_Instance.Get();
  }
  void OnQuitting() override { m_ShuttingDown = true; }

 private:
  static inline Ref<T> m_Instance;
  static inline bool m_ShuttingDown = false;
};
