/*
 * Turns a press into a node's index by finding the first listed position less than half a cell
 * away on both axes.
 */
#include "game/gallery/InputController.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/Taps.h"
#include "game/data/Common.h"
#include "game/kitchen/Map.h"

COMPONENT(InputController, Component);

void InputController::OnPressed(const Tap& tap) {
  LocalCusor = tap.In(object());
  const std::vector<Vec2>& places = Map::Instance()->LstNodePostion;
  const auto touched = std::ranges::find_if(places, [&](Vec2 place) {
    return std::abs(place.x - LocalCusor.x) < Common::sizeWidth / 2 &&
           std::abs(place.y - LocalCusor.y) < Common::sizeHeight / 2;
  });
  // The distance from the first place is the index: a match at the third gives 2.
  node = touched == places.end() ? -1 : int(touched - places.begin());
}
