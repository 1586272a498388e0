#pragma once
// A simpler way to move the main camera: without bounds, by fingers on a layer of the canvas.
#include "engine/base/Text.h"
#include "engine/time/Tween.h"

// One in a scene: the first to be created, or one that is made when it is asked for.
template <class T>
class SceneSingleton : public Component {
 public:
  static inline bool isTemporaryInstance = false;

  static T& Instance() {
    if (!m_Instance) m_Instance = Object::FindAny<T>();
    if (!m_Instance) {
      isTemporaryInstance = true;
      m_Instance = Object::Create(Cat("Temp Instance of ", TypeName<T>())).template Add<T>();
    }
    InitOnce();
    return *m_Instance;
  }

  void OnCreated() override {
    if (!m_Instance) m_Instance = static_cast<T*>(this);
    else if (m_Instance.Get() != this) return object().Destroy();
    InitOnce();
  }
  virtual void Init() {}
  void OnQuitting() override { m_Instance = nullptr; }

 private:
  static inline Ref<T> m_Instance;
  static inline bool _isInitialized = false;

  static void InitOnce() {
    if (!std::exchange(_isInitialized, true)) m_Instance->Init();
  }
};

class CameraMapManager : public SceneSingleton<CameraMapManager> {
 public:
  static constexpr float MinZoom = 5, MaxZoom = 16, DefaultZoom = 7;
  static constexpr float MovementDuration = 1;
  using Done = std::function<void()>;

  void MoveByTouch(Vec2 delta) { object().SetWorldPos(object().WorldPos() + delta); }
  void ZoomByTouch(float increment);
  void MoveCamera(Vec2 target, float duration = MovementDuration, Done callback = {});  // unless it is moving
  void MoveMapToElement(Vec2 target, bool zoom, float duration, Done callback);
  void ZoomCamera(float any = 0);  // to the usual size

  void OnEnabled() override;

 private:
  Tween tweenMove;
};

// One finger on its object pans, two zoom.
class Toucher : public Component {
 public:
  bool isSingleTouch = false, isMultiTouch = false;
  FIELDS(Toucher, isSingleTouch, isMultiTouch)

  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnFrame() override;

 private:
  std::vector<Vec2> before_;  // where the fingers were

  bool IsOnLayer(Vec2 point) const;
};
