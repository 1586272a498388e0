/*
 * Lays a dark sheet with holes over its object and decides which taps it keeps. Each layout
 * rebuilds the holes from the objects in around.
 */
#include "engine/controls/Cover.h"

COMPONENT(Cover, Graphic);

Cover::Cover() {
  color = {0, 0, 0, 0.75f};
  takesTaps = true;
}

Hole& Cover::AddHole(const Object& around, bool round, float rim) {
  Rect bounds = around.Bounds();
  Vec2 a = around.Convert(bounds.min, object()), b = around.Convert(bounds.max, object());
  Vec2 size{std::abs(b.x - a.x) + 2 * rim, std::abs(b.y - a.y) + 2 * rim};
  return holes.emplace_back(Hole{(a + b) / 2, size, round});
}

void Cover::OnLayout() {
  // With nothing to follow, holes added by hand stay.
  if (around.empty()) return;
  holes.clear();
  for (const Ref<Object>& each : around)
    if (each && each->IsShown()) AddHole(*each, round);
}

bool Cover::Covers(Vec2 point) const {
  if (!Graphic::Covers(point)) return false;
  for (const Hole& hole : holes) {
    // Scaled so that the hole's edge lies at 1: in a hole 100 wide, 25 from the center gives 0.5.
    const Vec2 away{2 * (point.x - hole.center.x) / hole.size.x, 2 * (point.y - hole.center.y) / hole.size.y};
    const bool inside = hole.round ? away.Length() <= 1 : std::max(std::abs(away.x), std::abs(away.y)) <= 1;
    if (open && inside) return false;
  }
  return true;
}

void Cover::OnDraw(Painter& painter) { painter.DrawCover(object().Bounds(), color, holes); }
