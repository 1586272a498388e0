#include <stdexcept>

#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "game/map/path/ManageLevel.h"

// show AdsButton: scrolls the map to the level that is nearest to this object.
static const bool added = Scenario::Add("show", [](const std::string& target) {
  const Object* object = Lookup::Find(target);
  if (!object) throw std::runtime_error("there is no " + target);
  ManageLevel& path = *ManageLevel::Instance;
  int index = 0;
  while (path.Node(index + 1) && path.Node(index)->object().WorldPos().x < object->WorldPos().x) ++index;
  path.Scrollmap1(index);
  Scenario::Wait(0.2);
});
