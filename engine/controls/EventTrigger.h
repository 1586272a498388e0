#pragma once
// Takes taps without being a control of its own.
#include "engine/objects/Event.h"

ENUM(EventTriggerType, PointerDown, PointerUp, PointerClick)

// Calls what scenes and code have put on a press, a release and a click. It covers its object.
class EventTrigger : public Component {
 public:
  Event onDown, onUp, onClick;
  FIELDS(EventTrigger, onDown, onUp, onClick)

  Event& On(EventTriggerType type);
  bool Covers(Vec2 point) const override { return object().Bounds().Has(point); }
  void OnPressed(const Tap& tap) override { onDown.Invoke(); }
  void OnReleased(const Tap& tap) override { onUp.Invoke(); }
  void OnClicked(const Tap& tap) override { onClick.Invoke(); }
};

ENUM(ColliderShape, Box, Circle, Polygon, Picture)

// The area in which an object without a control takes taps; its other components say what they do. The shape
// Picture is where the object's image is not clear.
class Collider : public Component {
 public:
  ColliderShape shape = ColliderShape::Box;
  Vec2 center;
  Vec2 size;                 // 0 0: the object's own; a circle's diameter stands in x
  std::vector<Vec2> points;  // of a polygon
  FIELDS(Collider, shape, center, size, points)
  bool Covers(Vec2 point) const override;
};
