/*
 * Holds the fixed list of what can be upgraded in each restaurant, and joins it with the saved
 * levels and the price tables. Of and Find cut the list by restaurant and id, and the other
 * methods start from an entry found that way: Level reads the save, RowsAt picks the table rows
 * for a level, and Path and Term make the names of its picture and its text. LeftIn walks the
 * remaining steps of a whole restaurant. The entries are constant, so pointers and spans to them
 * stay valid throughout the program.
 */
#include "game/upgrades/UpgradeItem.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/draw/Words.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"

namespace {
using enum UpgradeItem::Kind;
using Set = GameSetting;

constexpr UpgradeItem::Size asTile;
// The factor 0 lets the fixed sizes count in ItemUpgradeBase::ShowLevel, here the same one for
// levels 1 to 3. Fixed(180, 120) is a limit: the picture keeps its shape within it.
constexpr UpgradeItem::Size Fixed(float x, float y) { return {0, {{x, y}, {x, y}, {x, y}}}; }

// Two rules hold for the order. The restaurants must ascend, because Of searches by halves, and
// within a restaurant the ids must run from 1 without a gap, because Find takes id - 1 as the
// place. A new item therefore goes at the end of its restaurant's block, and none may be taken out
// of the middle. Stems can repeat, like "dish1-" in restaurants 2 and 5, so only restaurant and id
// together tell an item.
constexpr UpgradeItem items[] = {
    {1, 1, Machine, "JuiceMachine", &Set::isRes1Food6},
    {1, 2, Pan, "DonutPan", &Set::isRes1Food7},
    {1, 3, Ingredient, "Juice", nullptr, {0, {{}, {90, 170}, {100, 185}}}},
    {1, 4, Ingredient, "base_sdlv", &Set::isRes1Food1},
    {1, 5, Ingredient, "top_solv", &Set::isRes1Food3},
    {1, 6, Ingredient, "top_chelv", &Set::isRes1Food4},
    {1, 7, Ingredient, "Top_kemlv", &Set::isRes1Food2},
    {1, 8, Ingredient, "Top_daulv", &Set::isRes1Food5},
    {1, 9, Plates, "storage", nullptr},

    {2, 1, Machine, "juice-machine", &Set::isUpgradeRes2MachineJuice},
    {2, 2, Pan, "pan-egg-", &Set::isUpgradeRes2PanEgg, {0, {{}, {190, 190}, {190, 190}}}},
    {2, 3, Pan, "pancake-", &Set::isUpgradeRes2PanFlour},
    {2, 4, Machine, "cream-machine-", &Set::isUpgradeRes2MachineBread, asTile},
    {2, 5, Ingredient, "Juice_", &Set::isUpgradeRes2Juice, {0, {{}, {85, 110}, {90, 120}}}},
    {2, 6, Ingredient, "base-b", &Set::isUpgradeRes2Egg, asTile},
    {2, 7, Ingredient, "bread_", &Set::isUpgradeRes2Bread, asTile},
    {2, 8, Ingredient, "meat_", &Set::isUpgradeRes2Meat, asTile},
    {2, 9, Ingredient, "base-a", &Set::isUpgradeRes2Flour, asTile},
    {2, 10, Ingredient, "jam_", &Set::isUpgradeRes2Sauce, asTile},
    {2, 11, Ingredient, "fruit_", &Set::isUpgradeRes2Fruit, asTile},
    {2, 12, Ingredient, "kem_lv", nullptr, Fixed(130, 130)},
    {2, 13, Plates, "dish2-", &Set::isDish1Res2, asTile},
    {2, 14, Plates, "dish1-", &Set::isDish2Res2, asTile},

    {3, 1, Machine, "base_nuoclv", &Set::isUpgradeRes3MachineJuice, asTile},
    {3, 2, Pan, "lo_lv", &Set::isUpgradeRes3PanLobster, asTile},
    {3, 3, Pan, "noilv", &Set::isUpgradeRes3PanSquids, asTile},
    {3, 4, Machine, "maykemlv", &Set::isUpgradeRes3PanSoup, asTile},
    {3, 5, Ingredient, "base_cua_lv", &Set::isUpgradeRes3Lobster, Fixed(180, 180)},
    {3, 6, Ingredient, "raulv", &Set::isUpgradeRes3LobsterWasabi, asTile},
    {3, 7, Ingredient, "sotlv", &Set::isUpgradeRes3LobsterLemon, {1.1f}},
    {3, 8, Ingredient, "base_tomlv", &Set::isUpgradeRes3Squid, Fixed(180, 180)},
    {3, 9, Ingredient, "chanhlv", &Set::isUpgradeRes3SquidTomato, asTile},
    {3, 10, Ingredient, "xanhlv", &Set::isUpgradeRes3SquidAsparaus, asTile},
    {3, 11, Ingredient, "kemlv", nullptr},
    {3, 12, Ingredient, "so_lv", &Set::isUpgradeRes3SoupVege, {1.1f}},
    {3, 13, Ingredient, "che_lv", &Set::isUpgradeRes3SoupMilk, {1.1f}},
    {3, 14, Ingredient, "nuoc_lv", &Set::isUpgradeRes3Juice, asTile},
    {3, 15, Plates, "Dia_cua_lv", &Set::isDish1Res3, asTile},
    {3, 16, Plates, "Dia_tom_lv", &Set::isDish2Res3, asTile},

    {4, 1, Machine, "maynuoc", &Set::isUpRes4MachineJuice},
    {4, 2, Pan, "panx", &Set::isUpRes4PanMeat},
    {4, 3, Pan, "ss-bepx", &Set::isUpRes4PanSausage},
    {4, 4, Machine, "potato-machine", &Set::isUpRes4PotatoPan, {0.8f}},
    {4, 5, Ingredient, "cocnuoc", nullptr, {0.8f}},
    {4, 6, Ingredient, "Base_banh_lv", &Set::isUpRes4BunBurger, asTile},
    {4, 7, Ingredient, "meat", &Set::isUpRes4Meat, asTile},
    {4, 8, Ingredient, "tomato-", &Set::isUpRes4Tomato, asTile},
    {4, 9, Ingredient, "cheese", &Set::isUpRes4VegeB, asTile},
    {4, 10, Ingredient, "Base_hotdoglv", &Set::isUpRes4BunSausage, {0.85f}},
    {4, 11, Ingredient, "sausage", &Set::isUpRes4Sausage, asTile},
    {4, 12, Ingredient, "veges-", &Set::isUpRes4VegeH, asTile},
    {4, 13, Ingredient, "sauce-", &Set::isUpRes4TuongOt},
    {4, 14, Ingredient, "potato", nullptr},
    {4, 15, Plates, "burger-dish-x", &Set::isDish1Res4},
    {4, 16, Plates, "hotdog-dish-x", &Set::isDish2Res4},

    {5, 1, Machine, "nuoc", nullptr},
    {5, 2, Pan, "bep", &Set::isRes5PanFish},
    {5, 3, Pan, "chao", &Set::isRes5PanDuck},
    {5, 4, Machine, "macaron-machine", &Set::isUpFood8},
    {5, 5, Plates, "dish1-", &Set::isDish1Res5, {0.9f}},
    {5, 6, Plates, "dish2-", &Set::isDish2Res5, {0.9f}},
    {5, 7, Ingredient, "coc", nullptr},
    {5, 8, Ingredient, "duck", &Set::isUpFood1, Fixed(180, 120)},
    {5, 9, Ingredient, "potatoes", &Set::isUpFood4, Fixed(150, 136)},
    {5, 10, Ingredient, "bean", &Set::isUpFood6, Fixed(150, 132)},
    {5, 11, Ingredient, "tuna", &Set::isUpFood3, Fixed(180, 110)},
    {5, 12, Ingredient, "avocado", &Set::isUpFood5, Fixed(120, 152)},
    {5, 13, Ingredient, "caviar", &Set::isUpFood7, Fixed(110, 132)},
    {5, 14, Ingredient, "banh-macaron", nullptr},

    {6, 1, Machine, "maynuoc", &Set::isRes6Pan1},
    {6, 2, Pan, "Chaonuong", &Set::isRes6Pan2},
    {6, 3, Pan, "Chao1", &Set::isRes6Pan3},
    {6, 4, Machine, "Lo", &Set::isRes6Pan4},
    {6, 5, Machine, "Dui", &Set::isRes6Pan5, {0.9f}},
    {6, 6, Plates, "dia2", &Set::isUpRes6Food9},
    {6, 7, Plates, "dia1", &Set::isUpRes6Food10},
    {6, 8, Ingredient, "cocnuoc", nullptr, {0.7f}},
    {6, 9, Ingredient, "trung", &Set::isUpRes6Food1, {0.8f}},
    {6, 10, Ingredient, "oliveup", &Set::isUpRes6Food2},
    {6, 11, Ingredient, "cachuaup", &Set::isUpRes6Food3},
    {6, 12, Ingredient, "Bread", &Set::isUpRes6Food4, {0.8f}},
    {6, 13, Ingredient, "Phomai", &Set::isUpRes6Food5},
    {6, 14, Ingredient, "ThitUp", &Set::isUpRes6Food6, {0.95f}},
    {6, 15, Ingredient, "icream2_", nullptr, {0.68f}},
    {6, 16, Ingredient, "BlueBerry", &Set::isUpRes6Food7, {0.75f}},
    {6, 17, Ingredient, "Ocque", &Set::isUpRes6Food8, {0.75f}},

    {7, 1, Machine, "may", &Set::isUpRes7Pan1},
    {7, 2, Pan, "noithit", &Set::isUpRes7Pan2, {0.9f}},
    {7, 3, Pan, "noicai", &Set::isUpRes7Pan3, {0.9f}},
    {7, 4, Machine, "Lobanh", &Set::isUpRes7Pan4},
    {7, 5, Oven, "lonuong", &Set::isUpRes7Pan5},
    {7, 6, Plates, "Dia_lv", &Set::isUpRes7Food1, {0.8f}},
    {7, 7, Plates, "Dia_lv2", &Set::isUpRes7Food2},
    {7, 8, Ingredient, "coclv", nullptr},
    {7, 9, Ingredient, "Mf_base1lv", &Set::isUpRes7Food3, {0.8f}},
    {7, 10, Ingredient, "lv", &Set::isUpRes7Food4, {0.8f}},
    {7, 11, Ingredient, "Mf_toping2lv", &Set::isUpRes7Food5, {0.9f}},
    {7, 12, Ingredient, "Mf_top1lv", &Set::isUpRes7Food6, {0.85f}},
    {7, 13, Ingredient, "Sdlv", nullptr, {1.15f}},
    {7, 14, Ingredient, "Brezel_up", nullptr},
    {7, 15, Ingredient, "Sd2_top2lv", &Set::isUpRes7Food9, {0.75f}},
    {7, 16, Ingredient, "Sd2_top1lv", &Set::isUpRes7Food10, {0.85f}},

    {8, 1, Pan, "Juicer", &Set::UpgradeFood1},
    {8, 2, Pan, "lv", &Set::UpgradeFood2, {0.9f}},
    {8, 3, Pan, "Sd2_Baselv", &Set::UpgradeFood3},
    {8, 4, Pan, "Microwave", &Set::UpgradeFood4, {0.75f}},
    {8, 5, Plates, "PlatePizza", &Set::UpgradeFood5},
    {8, 6, Plates, "ProsciuttoPlate2", &Set::UpgradeFood6},
    {8, 7, Ingredient, "Cup_lv", &Set::UpgradeFood7},
    {8, 8, Ingredient, "Pizza", &Set::UpgradeFood8},
    {8, 9, Ingredient, "Sot", &Set::UpgradeFood9},
    {8, 10, Ingredient, "Arugula", &Set::UpgradeFood10},
    {8, 11, Ingredient, "BlackOlivering", &Set::UpgradeFood11},
    {8, 12, Ingredient, "Mozarella", &Set::UpgradeFood12},
    {8, 13, Ingredient, "Salami", &Set::UpgradeFood13},
    {8, 14, Ingredient, "ProsciuttodiParma", &Set::UpgradeFood14},
    {8, 15, Ingredient, "GreenOlives", &Set::UpgradeFood15, {0.85f}},
    {8, 16, Ingredient, "BrownOlives", &Set::UpgradeFood16},
    {8, 17, Ingredient, "Cannoli", &Set::UpgradeFood17},
};

// Some items were named anew, under their term with this ending.
const char* Renamed(int restaurant, int id) {
  // The ending is added to the plain term: item 1 of restaurant 1 gives "Upgrade/Res1Item1_141".
  // An empty ending leaves the plain term, as for restaurants 4 and 8.
  if (restaurant == 1 && id == 1) return "_141";
  if (restaurant == 2 || restaurant == 3) return "_126";
  if (restaurant == 5 && (id == 5 || id == 8 || id == 10)) return "_133";
  if (restaurant == 6 && (id == 13 || id == 17)) return "_140";
  return restaurant == 7 ? "_138" : "";
}
}  // namespace

// Gives an empty span for a restaurant that is not in the list, and callers test for that to tell
// whether it has upgrades at all.
std::span<const UpgradeItem> UpgradeItem::Of(int restaurant) {
  return std::ranges::equal_range(items, restaurant, {}, &UpgradeItem::restaurant);
}

// Gives null for an id outside the restaurant's range. Restaurant 1 has 9 items, so id 9 is at
// place 8, while 0 and 10 give null; InfoUpgrade relies on this when it sets its id to 0.
const UpgradeItem* UpgradeItem::Find(int restaurant, int id) {
  const auto all = Of(restaurant);
  return id >= 1 && id <= int(all.size()) ? &all[size_t(id - 1)] : nullptr;
}

// Counts the steps still to be bought in a restaurant and adds up their price in coins; gems are
// not counted.
UpgradeItem::Left UpgradeItem::LeftIn(int restaurant) {
  Left left;
  auto table = ConnectDB::LoadUpgradeRes(Cat("Upgrade", restaurant));
  for (const UpgradeItem& item : Of(restaurant))
    for (int level = std::max(item.Level(), 1); !item.IsFullAt(level); level = item.LevelAfter(level)) {
      // An id without rows gets an empty list here, so its steps are counted but add no coins.
      const std::vector<TableUpgrade>& rows = table[item.id];
      ++left.steps;
      // The row at place `level` is that of the next level. With prices 0, 100 and 250, an item
      // that goes from level 1 to 2 and 3 and is then full adds 100 + 250 = 350 in two steps.
      if (size_t(level) < rows.size()) left.coins += rows[size_t(level)].Price;
    }
  return left;
}

// Read from the save at each call and kept nowhere here, so it is right again straight after a
// purchase.
int UpgradeItem::Level() const { return DataManager::GetItemUpgradeData(restaurant, id); }

// Gives the row of a level and that of the one after it. Levels count from 1 and rows from 0, so
// level 1 has rows 0 and 1. The rows are pointed to, not copied.
UpgradeItem::Rows UpgradeItem::RowsAt(int level) const {
  const auto& table = ConnectDB::SetUpgradeRest(restaurant);
  const auto found = table.find(id);
  // Callers test the empty result. Going on without rows would make `last` -1, and clamp needs a
  // lower bound that is not above the upper one.
  if (found == table.end() || found->second.empty()) return {};
  const std::vector<TableUpgrade>& rows = found->second;
  const int last = int(rows.size()) - 1;
  // In restaurant 1 a full item keeps showing its last step. With three rows, level 3 becomes 2
  // and gives rows 1 and 2, where elsewhere it gives row 2 twice.
  if (restaurant == 1) level = std::min(level, last);
  // Levels outside the table take the nearest row, so level 0 gives the first row twice and
  // neither pointer is ever null.
  auto row = [&](int index) { return &rows[size_t(std::clamp(index, 0, last))]; };
  return {row(level - 1), row(level)};
}

std::string UpgradeItem::Path() const {
  // The {0} stays in the text until GetSpriteItem puts the number there. Restaurant 1 has it in
  // the folder, "Donut/Up{0}/JuiceMachine", and the others at the end, "pan-egg-{0}".
  return restaurant == 1 ? Cat("Donut/Up{0}/", stem) : Cat(stem, "{0}");
}

std::string UpgradeItem::PlainTerm() const { return Cat("Upgrade/Res", restaurant, "Item", id); }

std::string UpgradeItem::Term() const {
  const std::string renamed = PlainTerm() + Renamed(restaurant, id);
  // The new name counts only if the words have it; otherwise the plain term serves, so a text that
  // lacks the entry still gets a term.
  return Words::Has(renamed) ? renamed : PlainTerm();
}

std::string GetSpriteItemUpgrade::GetSpriteItem(int restaurant, int id, int index, std::string_view name) {
  // The name passed in matters only here, for a restaurant without a list; for the others the path
  // comes from the item's own stem.
  if (UpgradeItem::Of(restaurant).empty()) return Cat(name, IndexUpgrade(index));
  const UpgradeItem* item = UpgradeItem::Find(restaurant, id);
  // An unknown id in a listed restaurant gives an empty name instead of an error.
  return item ? Words::Fill(item->Path(), {{"", Cat(IndexUpgrade(index))}}) : std::string();
}
