#include "game/map/path/GiveWay.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/draw/Camera.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"

COMPONENT(GiveWay, Component);

namespace {
constexpr float air = 12, captions = 30;  // beside a button, and below one of a column
constexpr float smallest = 0.5f;          // of its size; below that it is gone
constexpr float steps = 6;                // few sizes, whose pictures and letters can be kept

// How far `top` is from the lowest button of a group, and from all that lies between that and the corner
// above it. In the units of `screen`.
float RoomBeside(const Object& group, const Object& screen, Vec2 top) {
  for (const Object* button : group.Children() | std::views::reverse) {
    if (!button->IsShown()) continue;
    const Vec2 middle = button->Convert({}, screen), corner = button->Convert(button->Bounds().min, screen);
    if (top.y < corner.y) break;
    return (middle.x < 0 ? top.x - middle.x : middle.x - top.x) - (middle.x - corner.x) - air;
  }
  return INFINITY;
}
}  // namespace

void GiveWay::OnLateFrame() {
  if (!ButtonMap::Instance || !TopBarMap::Instance) return;
  const ButtonMap& buttons = *ButtonMap::Instance;
  const Object& screen = buttons.object();
  const Vec2 half = object().Size() * 0.5f, top = object().Convert({}, screen) + Vec2{0, half.y};
  float room = half.x;
  if (std::abs(top.x) - half.x < Camera::CanvasSize().x / 2) {
    const Vec2 peak = top + Vec2{0, above + captions};
    room = std::min(
        {room, RoomBeside(*buttons.lstbtnLeft, screen, peak), RoomBeside(*buttons.lstbtnRight, screen, peak),
         RoomBeside(*TopBarMap::Instance->btnAddHeart, screen, top)});  // a life for gems hangs there
  }
  const float size = std::floor(room / half.x * steps) / steps;
  object().scale = size < smallest ? Vec2{} : Vec2{size, size};
}
