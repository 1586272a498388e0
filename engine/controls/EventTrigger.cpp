/*
 * Tells whether a point lies on a collider's box, circle, polygon or picture, and picks a
 * trigger's event by type. Covers moves the point by center first, so that every shape is tested
 * as if it had not been shifted.
 */
#include "engine/controls/EventTrigger.h"

#include "engine/draw/Image.h"
#include "engine/draw/Pictures.h"

COMPONENT(EventTrigger, Component);
COMPONENT(Collider, Component);

namespace {

// Inside when a ray to the right crosses the outline an odd number of times.
bool IsInside(const std::vector<Vec2>& points, Vec2 point) {
  bool inside = false;
  for (size_t i = 0; i < points.size(); ++i) {
    Vec2 a = points[i], b = points[(i + 1) % points.size()];
    // The two height tests differ only when the edge isn't level, so the division is never by 0. A
    // corner at the point's height counts as not above it, which keeps two edges meeting there
    // from being miscounted.
    if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
      inside = !inside;
  }
  return inside;
}

bool IsOpaqueAt(const Image* image, const Rect& bounds, Vec2 point) {
  Sprite sprite = image ? image->GetSprite() : nullptr;
  if (!sprite || !bounds.Has(point)) return false;
  if (sprite->IsMissing()) return true;
  // The pixels are those of a part of the picture, counted from above.
  Vec2 at = Vec2{point.x - bounds.min.x, bounds.max.y - point.y} * Vec2{sprite->sizeX, sprite->sizeY};
  PixelView view = Pictures::Near(sprite, 1);
  // From bounds to the whole picture, then to its stored part. With bounds 50 wide, sizeX 100,
  // partX 20, partWidth 60 and a view 30 wide, 25 becomes 50, then 0.5 of the part, then column
  // 15.
  int x = int(std::floor((at.x / bounds.Size().x - sprite->partX) / sprite->partWidth * float(view.width)));
  int y = int(std::floor((at.y / bounds.Size().y - sprite->partY) / sprite->partHeight * float(view.height)));
  return x >= 0 && y >= 0 && x < view.width && y < view.height && view.pixels[y * view.stride + x] >> 24 > 32;
}

}  // namespace

Event& EventTrigger::On(EventTriggerType type) {
  switch (type) {
    case EventTriggerType::PointerDown:
      return onDown;
    case EventTriggerType::PointerUp:
      return onUp;
    default:
      return onClick;
  }
}

bool Collider::Covers(Vec2 point) const {
  Rect bounds = object().Bounds();
  // A size of 40 20 reaches from -20 -10 to 20 10.
  if (size != Vec2()) bounds = {size / -2, size / 2};
  point = point - center;
  switch (shape) {
    case ColliderShape::Box:
      return bounds.Has(point);
    case ColliderShape::Circle:
      return Distance(point, bounds.Center()) * 2 <= bounds.Size().x;
    case ColliderShape::Polygon:
      return IsInside(points, point);
    case ColliderShape::Picture:
      return IsOpaqueAt(object().Get<Image>(), bounds, point);
  }
  return false;
}
