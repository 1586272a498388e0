/*
 * Compares places with half the canvas width, as both the shift and the shrinking count x from the
 * middle of the screen.
 */
#include "game/ui/motion/Placing.h"

#include <algorithm>
#include <cmath>

COMPONENT(ShrinkAtEdge, Component);

float ShiftOntoScreen(const Object& object, Vec2 middle, float width) {
  const Canvas* canvas = object.GetAbove<Canvas>();
  if (!canvas) return 0;
  const float x = object.Convert(middle, canvas->object()).x;
  // On a canvas 1080 wide, a width of 300 leaves room for 378 to either side, so x = 400 yields
  // -22. Something wider than the canvas gets room 0 and is centred.
  const float room = std::max((canvas->object().Size().x - width) / 2 - 12, 0.f);
  return std::clamp(x, -room, room) - x;
}

void Lift(Object& object, SortingLayer layer, int order) {
  auto* sorting = object.Get<Sorting>();
  if (!sorting) sorting = &object.Add<Sorting>();
  sorting->layer = layer;
  sorting->order = order;
}

void ShrinkAtEdge::OnFrame() {
  const float size = std::clamp((Camera::CanvasSize().x / 2 - std::abs(object().pos.x)) / reach, 0.f, 1.f);
  object().scale = {size, size};
}
