#include "game/ui/motion/Placing.h"

#include <algorithm>
#include <cmath>

COMPONENT(ShrinkAtEdge, Component);
COMPONENT(AutoSnap, Component);
COMPONENT(RotateToTarget, Component);

float ShiftOntoScreen(const Object& object, Vec2 middle, float width) {
  const Canvas* canvas = object.GetAbove<Canvas>();
  if (!canvas) return 0;
  const float x = object.Convert(middle, canvas->object()).x;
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

void AutoSnap::OnFrame() {
  auto snap = [](float at, float step) { return step == 0 ? at : std::nearbyint(at / step) * step; };
  const Vec2 at = object().WorldPos(), to{snap(at.x, snapValueX), snap(at.y, snapValueY)};
  if (at != to) object().SetWorldPos(to);
}

void RotateToTarget::OnFixedStep() {
  if (!m_Target) return;
  // Both in the units of the object around this one, which also hold its size.
  const Object* parent = object().Parent();
  const Vec2 target = (parent ? parent->ToWorld().Inverse() : Affine()) * m_Target->WorldPos();
  const Vec2 way = target - object().LocalPos();
  object().turn = {0, 0, std::atan2(way.y, way.x) * 57.29578f};
  object().scale = {way.Length() / std::max(object().Size().x, 1.f), 1};
}
