#pragma once
// Covers the way from the first scene into the game: a bar that fills while the next scene is built.
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Skeleton.h"
#include "engine/objects/Scenes.h"
#include "game/ui/popups/PopupBase.h"

class ProcessLoading : public PopupBase {
 public:
  static inline Ref<ProcessLoading> Instance;

  Ref<Text> txtProgress;
  Ref<ProgressBar> progressBar;
  Ref<Skeleton> animCake;
  Ref<Object> blur;
  Ref<Object> imgLoading;  // shown at 100 %
  int rand = 0;            // the percentage at which it begins
  FIELDS(ProcessLoading, txtProgress, progressBar, animCake, blur, imgLoading, rand, StartLoading)

  NamePopups GetNamePopup() const override { return NamePopups::ProcessLoading; }
  void StartLoading(int nextScene);  // nothing while it loads another one

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  bool loading_ = false;
  Sequence LoadNewScene(int idScene);
  void ShowPart(float part);
};
