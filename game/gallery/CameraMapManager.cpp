/*
 * Turns finger movements into panning and zooming. Each frame Toucher compares the fingers with
 * those of the frame before, picks one-finger or two-finger mode, and passes the difference to the
 * CameraMapManager singleton. That one also makes timed moves, one at a time, through tweenMove.
 */
#include "game/gallery/CameraMapManager.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Preferences.h"

COMPONENT(CameraMapManager, Component);
COMPONENT(Toucher, Component);

void CameraMapManager::OnEnabled() {
  const bool known = Preferences::Has("Decorate");
  Camera::Main().size = known ? MinZoom : MaxZoom;
  if (!known) Camera::Main().object().SetLocalPos({24, 14});
}

void CameraMapManager::ZoomByTouch(float increment) {
  // A smaller size is a closer view, so spreading the fingers zooms in: 100 pixels further apart
  // take 1 off the size, within the limits.
  Camera::Main().size = std::clamp(Camera::Main().size - increment, MinZoom, MaxZoom);
}

void CameraMapManager::ZoomCamera(float) { Camera::Main().size = DefaultZoom; }

void CameraMapManager::MoveCamera(Vec2 target, float duration, Done callback) {
  // A move that comes while another runs is dropped together with its callback, which then never
  // gets called.
  if (tweenMove.IsOn()) return;
  tweenMove = Tween::MoveWorld(object(), target, duration);
  if (callback) tweenMove.OnEnd(std::move(callback));
}

void CameraMapManager::MoveMapToElement(Vec2 target, bool zoom, float duration, Done callback) {
  MoveCamera(target, duration, std::move(callback));
  // Jumps at once, even if the move above was dropped.
  if (zoom) ZoomCamera();
}

bool Toucher::IsOnLayer(Vec2 point) const {
  const std::vector<Ref<Component>> hits = Screen::At(point);
  // Only the first hit counts, so another object listed ahead of this one keeps the touch.
  return !hits.empty() && &hits[0]->object() == &object();
}

void Toucher::OnFrame() {
  constexpr float sizePerPixel = 0.01f;
  std::vector<Vec2> now;
  for (int finger = 0; finger < Taps::FingerCount(); ++finger) now.push_back(Taps::Finger(finger));
  const std::vector<Vec2> before = std::exchange(before_, now);

  // A frame in which the number of fingers changes only sets the mode, since the two lists cannot
  // be compared finger by finger.
  if (now.size() != before.size()) {
    // The finger that stays of two goes on panning.
    isSingleTouch = now.size() == 1 && (before.empty() ? IsOnLayer(now[0]) : isMultiTouch || isSingleTouch);
    isMultiTouch = now.size() == 2 && IsOnLayer(now[0]) && IsOnLayer(now[1]);
  } else if (isSingleTouch) {
    const Camera& camera = Camera::Main();
    // Before minus now: a drag to the right moves the view left, so the map follows the finger.
    CameraMapManager::Instance().MoveByTouch(camera.WorldPoint(before[0]) - camera.WorldPoint(now[0]));
  } else if (isMultiTouch) {
    CameraMapManager::Instance().ZoomByTouch((Distance(now[0], now[1]) - Distance(before[0], before[1])) *
                                             sizePerPixel);
  }
}
