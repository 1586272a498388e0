#pragma once
// Finds what scenarios name, and reads, compares and writes values by name.
//
// A target is an object's name or path (`Popup/Close`), a component (`Door`, `Door[number=3]`), or the text
// that a label shows (`"Play"`). A value is one of these with a field or an operation behind a dot, also of
// types that all share, and further down: `Player.coins`, `Shop.shelves[2].price`, `Shop.shelves.count`,
// `"Play".pos.x`. `saved KEY` is a stored preference.
//
// Between quotes a term in braces stands for its words in the current language, and what fills them follows
// it: `"{Popup/OK}"`, `"{Opens|5|{Harbour}}"`, `"{Wait|TIME=3}"`.
#include <string>
#include <string_view>

#include "engine/objects/Object.h"

class Lookup {
 public:
  // Shown objects only. `number` counts from 0 when several fit.
  static Object* Find(std::string_view target, int number = 0);
  static Component* FindComponent(std::string_view target);

  static std::string Value(std::string_view expression);  // throws when there is no such thing
  static void Set(std::string_view expression, std::string_view value);
  static void Call(std::string_view expression);  // with its arguments in brackets

  // `Player.coins >= 30`, `Popup`, `free Button` (a tap would reach it), `saved KEY` (there is a value), each
  // of the last three also after `no`; joined by `and`. On a miss `seen` tells what was there.
  static bool Holds(std::string_view condition, std::string& seen);
};
