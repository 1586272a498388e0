#pragma once
// Covers the way from one map to another. World 2 is fetched first when it is missing or old.
#include "engine/controls/ProgressBar.h"
#include "engine/draw/Image.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Tween.h"

class ArchiveDownload;

class LoadingController : public Component {
 public:
  static inline Ref<LoadingController> Instance;

  Ref<Text> txtDownload, tip;
  Ref<ProgressBar> progressBar;
  Ref<Object> btnLeave;  // shown while something is fetched
  FIELDS(LoadingController, txtDownload, tip, progressBar, btnLeave, Download, CheckLoading, Leave)

  void Download(int idScene);  // of a map
  bool CheckLoading() const { return !loading_; }
  void Reload();  // fetches the map once more
  void Leave();   // back to this map
  void GoOn();    // the player has seen that there is no internet

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool loading_ = false;  // a scene, once

  ArchiveDownload& Archive();
  void ShowDownload();
  void ShowLoading(float part);
  Sequence DelayLoadbundle();
  Sequence LoadScene(int idScene);
  Tween Fill(float from, float to, float seconds);
};
