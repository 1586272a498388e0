#pragma once
// A board of a scene that swings in whenever it is shown, before the dark comes. All on real time.
#include "engine/draw/Image.h"

class SwingingPanel : public Component {
 public:
  Ref<Image> imgBlack;
  Ref<Object> BG;
  FIELDS(SwingingPanel, imgBlack, BG)
  void OnEnabled() override { Swing(); }

 protected:
  void Swing() { opening_ = Run(Open()); }
  void Close(std::function<void()> then, bool keepsDark = false);  // until the board has gone

 private:
  Running opening_;
  Sequence Open();
};
