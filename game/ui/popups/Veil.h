#pragma once
// The dark behind a popup, which popups fade in as an Image. Whether they lie over each other or follow each
// other, what is behind them all stays as dark as behind one.
#include "engine/draw/Image.h"

class Veil : public Image {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDraw(Painter& painter) override;

 private:
  float taken_ = 0;  // over from the one that it follows, until its own dark has come
  double takenAt_ = 0;

  float Dark() const;
  void TakeOver(float dark);
};
