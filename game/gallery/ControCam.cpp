/*
 * Pans, zooms and turns the object once a frame, from the state of the mouse and from where
 * OnPressed saw the tap begin.
 */
#include "game/gallery/ControCam.h"

#include <algorithm>

#include "engine/controls/Taps.h"

COMPONENT(ControCam, Component);

// An increment of 1 takes 5 off the size, say 40 to 35. The clamp needs zoomOutMin to be no
// greater than zoomOutMax.
void ControCam::zoom(float increment) {
  float& size = object().Need<Camera>().size;
  size = std::clamp(size - 5 * increment, zoomOutMin, zoomOutMax);
}

void ControCam::OnPressed(const Tap& tap) {
  turns_ = true;
  _mouseReference_ = tap.point.x;
}

void ControCam::OnFrame() {
  const auto& camera = object().Need<Camera>();
  if (!Taps::IsMiddleHeld()) grabs_ = false;
  else if (std::exchange(grabs_, true))
    object().SetWorldPos(object().WorldPos() + touchStart_ - camera.WorldPoint(Taps::Finger()));
  else touchStart_ = camera.WorldPoint(Taps::Finger());

  if (Taps::WheelTurn() != 0) zoom(Taps::WheelTurn());
  // The further it is dragged, the faster it turns.
  if (turns_) object().turn.y += (Taps::Finger().x - _mouseReference_) * 0.005f;
}
