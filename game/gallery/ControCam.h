#pragma once
// Moves the camera beside it with a mouse: the middle button drags the world, the wheel zooms. Dragging the
// object itself turns it.
#include "engine/draw/Camera.h"

class ControCam : public Component {
 public:
  float zoomOutMin = 0, zoomOutMax = 80;  // half the height that the camera sees
  FIELDS(ControCam, zoomOutMin, zoomOutMax, zoom)

  void zoom(float increment);  // up is nearer

  void OnFrame() override;
  void OnPressed(const Tap& tap) override;
  void OnReleased(const Tap& tap) override { turns_ = false; }

 private:
  Vec2 touchStart_;            // the point of the world that was grabbed
  float _mouseReference_ = 0;  // where the object was pressed, in pixels from the left
  bool grabs_ = false, turns_ = false;
};
