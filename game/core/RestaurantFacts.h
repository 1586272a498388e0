#pragma once
// What the game knows of a restaurant outside its kitchen: one row each. What it cooks, and for how much, is
// a table in game/kitchen; what it can improve, in game/upgrades.
#include <span>

#include "engine/base/Math.h"
#include "game/core/Award.h"
#include "game/core/LevelProgress.h"

struct RestaurantFacts {
  int id;
  const char* name;
  RestaurantLevels levels;  // world 0: it is still to come
  int keys;                 // of its world, with which it is complete
  int lastBonus;            // the bonus level after which the next ones are passed over
  Award wins;               // the achievement that counts them

  // On the map of its world: places in the lists of ObjectMap.
  int upgrade;         // its upgrade button
  int site;            // its sign of keys and its building site; -1: it is open from the start
  int building, sign;  // in animResUnlock
  Vec2 sitePlace, openingPlace;
  int mapIndex;  // where its levels begin, as ManageLevel::ScrollMap counts

  static std::span<const RestaurantFacts> All();       // from 1
  static const RestaurantFacts* Find(int restaurant);  // null for one that does not exist yet
};
