// Looks whether the things on a map leave each other room.
#include <stdexcept>

#include "engine/app/Scenario.h"
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "game/map/path/GiveWay.h"
#include "game/map/path/Landmark.h"
#include "game/map/path/ManageLevel.h"

namespace {
constexpr float touch = 3;  // pixels by which two things may overlap: pictures have empty margins

struct Thing {
  const Object* object;
  Rect place;
  bool scrolls, isLandmark;  // which passes under the buttons
};

Rect Around(Rect a, Rect b) {
  return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
          {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

bool Overlap(Rect a, Rect b) {
  return std::min(a.max.x, b.max.x) - std::max(a.min.x, b.min.x) > touch &&
         std::min(a.max.y, b.max.y) - std::max(a.min.y, b.min.y) > touch;
}

// With its captions and stars. Badges reach over a corner by right.
Rect PlaceOf(const Object& object) {
  Rect place = Screen::Bounds(object);
  for (const char* name : {"Name", "Time", "Stars"})
    if (const Object* part = object.Find(name); part && part->IsShown())
      place = Around(place, Screen::Bounds(*part));
  return place;
}

// Buttons, counters, levels, signs, markers, landmarks, and the cook.
void Collect(const Object& object, std::vector<Thing>& things) {
  auto add = [&](const Object& thing, Rect place, bool isLandmark = false) {
    if (Overlap(place, {{}, Screen::Size()}))
      things.push_back({&thing, place, thing.IsBelow(*ManageLevel::Instance->grid), isLandmark});
  };
  const auto* level = object.Get<DragSelectLevel>();
  if (!object.IsShown() || (level && !level->txtLevel->object().IsShown())) return;  // or beyond the gate
  if (object.Get<Landmark>()) return add(object, Screen::Bounds(object), true);
  if (object.Name() == "BuildingSite(Clone)") return;  // a house, before which its signs stand
  if (object.Get<GiveWay>() || object.Name().starts_with("Marker") ||
      object.Parent()->Name().ends_with("Slot") || (object.Get<Control>() && !object.Get<ScrollView>()))
    add(object, PlaceOf(object));
  if (level && level->returninvi) {
    const Affine toScreen = Screen::ToScreen(object);
    add(*level->animLevel, {toScreen * Vec2{-40, 46}, toScreen * Vec2{40, 126}});
  }
  for (const Object* child : object.Children()) Collect(*child, things);
}

void Look() {
  std::vector<Thing> things;
  for (const Object* part : Object::FindAny("Canvas")->Children()) Collect(*part, things);
  std::string flaws;
  auto tell = [](const Thing& thing) {
    const auto* level = thing.object->GetAbove<DragSelectLevel>();
    return Cat(thing.object->Path(), level ? Cat(" (", level->idLevel, ")") : "");
  };
  for (auto a = things.begin(); a != things.end(); ++a) {
    const Rect screen{{}, Screen::Size()};
    if (!a->scrolls && Around(a->place, screen) != screen)
      flaws += Cat("\n  ", tell(*a), " leaves the screen");
    for (auto b = a + 1; b != things.end(); ++b)
      if (Overlap(a->place, b->place) && !b->object->IsBelow(*a->object) && !(a->isLandmark && !b->scrolls))
        flaws += Cat("\n  ", tell(*b), " covers ", tell(*a));
  }
  if (!flaws.empty()) throw std::runtime_error("the map is crowded:" + flaws);
}
}  // namespace

// uncrowded: nothing on this screen of the map covers anything else. uncrowded everywhere: nor on any other.
static const bool added = Scenario::Add("uncrowded", [](const std::string& rest) {
  Look();
  if (rest != "everywhere") return;
  Object& grid = *ManageLevel::Instance->grid;
  ScrollView& view = *grid.GetAbove<ScrollView>();
  const float before = view.Part();
  const int stops = int(grid.Size().x / 37);  // no divisor of the levels' distance
  for (int stop = 0; stop <= stops; ++stop) {
    view.SetPart(float(stop) / float(stops));
    Scenario::Frame();
    Look();
  }
  view.SetPart(before);
  Scenario::Frame();
});
