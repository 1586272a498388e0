/*
 * Lets the player drag and zoom a decorated place without seeing past its edges. PichZoom turns
 * fingers and wheel into a position and a size in each frame; Camera2D then works out the bounds
 * from that size in the late frame and pulls the position back inside. The two share blockMove:
 * while it is set there is no dragging or zooming, and the bounds stay as they were.
 */
#include "game/decoration/DecorateCamera.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "game/core/GameSetting.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"

COMPONENT(Camera2D, Component);
COMPONENT(PichZoom, Component);

namespace {
constexpr Vec2 resort{76.8f, 43.2f}, garden{139.5f, 41.3f};
constexpr float notch = 0.1f;     // of the wheel's unit
constexpr float realDrag = 0.1f;  // world units

// Also between bounds that have crossed.
float Within(float value, float low, float high) { return value < low ? low : std::min(value, high); }

bool IsOnControls(Vec2 point) {
  return std::ranges::any_of(Screen::At(point),
                             [](const Ref<Component>& hit) { return hit->object().GetAbove<Canvas>(); });
}
}  // namespace

void Camera2D::OnStarted() {
  Sprite = Area->Get<Image>();
  if (DecorateController::Instance) {
    Size = DecorateController::Instance->IDDecorate == 2 ? garden : resort;
    Offset = Area->WorldPos();
  }
  RefreshBounds();
  object().SetWorldPos(Area->WorldPos());
}

// A high screen looks from nearer by, for the picture to fill it.
void Camera2D::RefreshBounds() {
  float& size = Camera::Main().size;
  // Only ever makes the view smaller: at 54 units high over a picture of 43.2, the size is
  // multiplied by 0.8.
  size *= std::min(1.f, Size.y / Camera::Main().ViewSize().y);
  // Half of what is left over, to either side: a view 40 wide on 76.8 may move 18.4 from the
  // middle.
  const Vec2 room = (Size - Camera::Main().ViewSize()) / 2;
  Left = Offset.x - room.x, Right = Offset.x + room.x;
  Bottom = Offset.y - room.y, Top = Offset.y + room.y;
}

// After this frame's zoom, or an edge would show for one frame.
void Camera2D::OnLateFrame() {
  if (!PichZoom::instance || !PichZoom::instance->blockMove) RefreshBounds();
  const Vec2 at = object().WorldPos();
  object().SetWorldPos({Within(at.x, Left, Right), Within(at.y, Bottom, Top)});
}

void PichZoom::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ChangeSizeMainCamera,
                                        {this, &PichZoom::SetsizeCameraEffect});
}

void PichZoom::OnEnabled() {
  instance = this;
  _cam = object().Need<Camera>();
  Reset();
}

void PichZoom::Reset() {
  zoomOutMin = 13;
  _cam->size = zoomOutMax = 16;
}

void PichZoom::MoveCamera(float x, float y) {
  tmove.Kill();
  tmove = Tween::MoveWorld(object(), {x, y}, 0.5f).SetEase(Ease::Linear);
}

void PichZoom::OnFrame() {
  const int fingers = Taps::FingerCount();
  const bool same = std::exchange(fingers_, fingers) == fingers;
  // A change in the number of fingers takes a new hold; with the old one the picture would jump
  // when one of two is lifted.
  if (!same) touchStart = _cam->WorldPoint(Taps::Finger());
  if (fingers == 2) {
    const float before = std::exchange(spread_, Distance(Taps::Finger(0), Taps::Finger(1)));
    // Fingers going from 100 to 120 pixels apart give -20 * 0.05, so the size drops by 1 and the
    // picture grows. In their first frame the old distance is stale, and nothing is zoomed.
    if (same) Zoom(before - spread_, TouchZoomSpeed);
  } else if (fingers > 0) {
    Pan();
  }
  Zoom(Taps::WheelTurn() * notch, MouseZoomSpeed);
}

void PichZoom::Pan() {
  if (blockMove || IsOnControls(Taps::Finger())) return;
  // The held point has drifted this far from under the finger; moving the camera by it brings the
  // point back.
  const Vec2 way = touchStart - _cam->WorldPoint(Taps::Finger());
  object().SetWorldPos(object().WorldPos() + way);
  if (std::max(std::abs(way.x), std::abs(way.y)) >= realDrag && DecorateController::Instance)
    DecorateController::Instance->RemoveArrow();
}

// While it is blocked its bounds stand still, so its size has to.
void PichZoom::Zoom(float increment, float speed) {
  if (MissionController::Instance || blockMove) return;
  _cam->size = std::clamp(_cam->size + increment * speed, zoomOutMin, zoomOutMax);
}

// Fireworks fill the screen.
void PichZoom::SetsizeCameraEffect(const Payload& size) {
  if (size.As<int>() == GameSetting::MaxSizeCamera) {
    blockMove = true;
    _cam->size = zoomOutMax = GameSetting::MaxSizeCamera;
  } else if (size.As<int>() == GameSetting::MinSizeCamera) {
    blockMove = false;
    Reset();
  }
}
