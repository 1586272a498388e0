#pragma once
// In the first scene: fetches the map of world 2 for a player who is there and does not have it.
#include "engine/controls/ProgressBar.h"
#include "engine/draw/Image.h"

class ArchiveDownload;

class DownloadSceneDownload : public Component {
 public:
  static inline Ref<DownloadSceneDownload> Instance;

  Ref<Text> txtProgress;
  Ref<ProgressBar> progressBar;
  std::string location = "SceneDownload";  // who wants it, for analytics
  FIELDS(DownloadSceneDownload, txtProgress, progressBar, Reload, Leave)

  void Reload();
  void Leave();  // to the map of world 1

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  ArchiveDownload& Download();
  void Show();
  Sequence HandBack();
};
