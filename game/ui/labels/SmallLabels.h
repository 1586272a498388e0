#pragma once
// Labels and panels that fill themselves in.
#include "engine/controls/ProgressBar.h"
#include "engine/draw/Image.h"

// Shows the same progress as another display.
class UpdateProgress : public Component {
 public:
  static inline Ref<UpdateProgress> Instance;

  Ref<Image> imgProgress, imgProgress1;  // the second ones are those that it follows
  Ref<Text> txtTexprogress, txtTexprogress1;
  Ref<ProgressBar> progressBar;
  FIELDS(UpdateProgress, imgProgress, imgProgress1, txtTexprogress, txtTexprogress1, progressBar)

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { Instance = nullptr; }

 private:
  void Display(float part, std::string_view words);
};

// The player's number on the server.
class UserIDLabel : public Component {
 public:
  void OnEnabled() override;
};

// Marks in scenes.
class CameraCanvasInit : public Component {};
class BGipad : public Component {};
