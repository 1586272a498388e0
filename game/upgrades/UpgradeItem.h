#pragma once
// The catalogue: what each restaurant can improve. Prices and values stand in the tables "Upgrade1" to
// "Upgrade8", the levels that the player has reached in the save.
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "game/data/LevelTables.h"

struct UpgradeItem {
  enum Kind {
    Machine,     // cooks faster, and more at once
    Pan,         // the same, but what it cooks can burn
    Oven,        // only cooks faster
    Plates,      // there are more of them
    Ingredient,  // sells for more
  };
  // Of the picture on its tile: its own size times a factor, or a fixed one. Neither: as the tile has it.
  struct Size {
    float times = 0;
    Vec2 fixed[3] = {};  // by level
  };
  struct Rows {
    const TableUpgrade *current = nullptr, *next = nullptr;  // the same at the top
    explicit operator bool() const { return current; }
  };

  int restaurant, id;
  Kind kind;
  const char* stem;  // of its pictures
  bool* flag;        // makes the next level show that it was bought
  Size size = {1};

  static std::span<const UpgradeItem> Of(int restaurant);  // in the order of their numbers, from 1
  static const UpgradeItem* Find(int restaurant, int id);
  struct Left {
    int steps = 0, coins = 0;
  };
  static Left LeftIn(int restaurant);  // what can still be bought there, and what it costs

  bool IsOnCookTab() const { return kind != Ingredient; }
  bool HasOneStep() const { return restaurant == 1 && (id == 2 || id == 9); }  // from level 1 to 3
  int LevelAfter(int level) const { return level + (HasOneStep() ? 2 : 1); }
  int Level() const;
  bool IsFullAt(int level) const { return level >= (HasOneStep() ? 2 : 3); }
  bool IsFull() const { return IsFullAt(Level()); }
  Rows RowsAt(int level) const;  // empty when the table lacks the item; valid until another table is loaded
  std::string Path() const;      // of its pictures, with "{0}" for the level
  std::string Term() const;      // of its name
  std::string PlainTerm() const;
};

// The pictures of a restaurant's items. Its bundle must be open.
struct GetSpriteItemUpgrade {
  // Empty for an item that it lacks. `name` is the stem in a restaurant that the catalogue doesn't know.
  static std::string GetSpriteItem(int restaurant, int id, int index, std::string_view name);
  static int IndexUpgrade(int index) { return std::min(index, 3); }
};
