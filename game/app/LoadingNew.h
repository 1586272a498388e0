#pragma once
// Changes of scene. The old scene's LoadingNew covers it while the next one is built; the new scene's
// LoadingOut uncovers it and tells everybody that it is there.
#include "engine/draw/Camera.h"

inline bool IsDecoration(int scene) { return scene == 3 || scene == 5; }

class LoadingNew : public Component {
 public:
  static inline Ref<LoadingNew> Instance;     // of the scene in front
  static inline bool isStartLoading = false;  // a change of scene is on its way
  static inline int indexLastScene = 0;       // from which it leads

  Ref<GroupAlpha> imgLoading;  // the cover
  FIELDS(LoadingNew, isStartLoading, indexLastScene, imgLoading, LoadingData, LoadingMap)

  void LoadingData(int idScene);      // refused while another one runs
  static void LoadStatusRewardSSP();  // notes whether the season pass has something to take
  void LoadingMap();                  // the cover comes and goes again, and the scene stays

  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  bool leaving_ = false;

  Sequence LoadNewScene(int idScene);
  void Stay();
  static void LoadingSceneCompleted();
};

class LoadingOut : public Component {
 public:
  Ref<GroupAlpha> imgLoading;  // the cover, closed at first
  FIELDS(LoadingOut, imgLoading)

  void OnStarted() override;

 private:
  Sequence WaitBGDecorate2();
  void OffLoading();
};
