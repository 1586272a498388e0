/*
 * Keeps the cameras that are on, turns a camera's place and size into the transform from world to
 * screen pixels, and lays canvases over its view. PixelsPerUnit sets the scale for both sides:
 * ToScreen uses it directly, Canvas::Fit through CanvasSize, so a change to one must be matched in
 * the other. Points on the screen go back through the inverse of the same transform.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"

COMPONENT(Camera, Component);
COMPONENT(Canvas, Component);
COMPONENT(Sorting, Component);
COMPONENT(GroupAlpha, Component);
COMPONENT(Mask, Component);

namespace {
std::vector<Ref<Camera>> cameras;  // that are on, as they came
}

void Camera::OnEnabled() { cameras.push_back(this); }
void Camera::OnDisabled() {
  std::erase_if(cameras, [this](const Ref<Camera>& camera) { return !camera || camera == this; });
}

std::vector<Camera*> Camera::All() {
  std::vector<Camera*> all;
  for (const Ref<Camera>& camera : cameras)
    if (camera) all.push_back(camera.Get());
  if (all.empty()) {
    // Made on first need and again once the reference has become empty.
    static Ref<Camera> plain;
    if (!plain) plain = Object::Create("Camera", &Stage::Shelf()).Add<Camera>();
    all.push_back(plain.Get());
  }
  // Stable, so cameras of equal depth stay in the order they were enabled, which decides what Main
  // returns.
  std::stable_sort(all.begin(), all.end(), [](Camera* a, Camera* b) { return a->depth < b->depth; });
  return all;
}

Camera& Camera::Main() { return *All().front(); }

Vec2 Camera::ScreenSize() { return Screen::Size(); }
Vec2 Camera::CanvasSize() { return ScreenSize() / PixelsPerUnit(); }
float Camera::PixelsPerUnit() {
  const Vec2 screen = ScreenSize();
  // The tighter side decides: 2668 by 1125 pixels give min(2, 1.5) = 1.5, so the canvas is about
  // 1779 by 750 units.
  return std::min(screen.x / smallestCanvas.x, screen.y / smallestCanvas.y);
}
Vec2 Camera::ViewSize() const { return CanvasSize() * (2 * size / smallestCanvas.y); }

Affine Camera::ToScreen() const {
  Affine eye = object().ToWorld();
  // Its own scale does not count.
  float length = std::hypot(eye.a, eye.b);
  float c = length > 0 ? eye.a / length : 1, s = length > 0 ? eye.b / length : 0;
  Vec2 screen = ScreenSize();
  float unit = PixelsPerUnit() * smallestCanvas.y / (2 * std::max(size, 1e-4f));
  // The camera's turn is applied backwards, then the shift puts its own position in the middle of
  // the screen.
  Affine turned{c * unit, -s * unit, s * unit, c * unit, 0, 0};
  Vec2 middle = turned * Vec2{eye.tx, eye.ty};
  turned.tx = screen.x / 2 - middle.x;
  turned.ty = screen.y / 2 - middle.y;
  return turned;
}

void Canvas::Fit() {
  const Camera& eye = camera ? *camera : Camera::Main();
  const Affine place = eye.object().ToWorld();
  object().SetSize(Camera::CanvasSize());
  object().SetWorldPos({place.tx, place.ty});
  const float unit = 2 * eye.size / Camera::smallestCanvas.y;
  const Object* parent = object().Parent();
  const Affine around = parent ? parent->ToWorld() : Affine{};
  const float outer = std::max(std::hypot(around.a, around.b), 1e-6f);
  // Divided by the parent's scale to cancel it: size 5 makes a unit 10 / 750 of the world,
  // whatever lies above.
  object().scale = {unit / outer, unit / outer};
  const float degrees = 180 / 3.14159265f;
  object().turn = {0, 0, (std::atan2(place.b, place.a) - std::atan2(around.b, around.a)) * degrees};
}

Camera& Canvas::CameraOf(const Object& object) {
  // Canvases that name no camera are passed over, so one further up can still decide.
  for (const Object* at = &object; at; at = at->Parent())
    if (const Canvas* canvas = at->Get<Canvas>())
      if (canvas->camera) return *canvas->camera;
  return Camera::Main();
}

Vec2 Canvas::PointIn(const Object& object, Vec2 screen) {
  return object.ToWorld().Inverse() * CameraOf(object).WorldPoint(screen);
}
