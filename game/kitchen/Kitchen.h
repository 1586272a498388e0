#pragma once
// What each restaurant cooks, and how. Stations, clocks, plates and pictures of dishes act on the table of
// the current restaurant: a new one is a table, a template and a few components of its own, see
// Restaurant2.cpp.
//
// Stations and plates are counted as in the lists of the level's driver, GameManage.
#include <array>
#include <climits>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Camera.h"
#include "game/core/Award.h"
#include "game/core/GameSetting.h"
#include "game/data/Common.h"
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/ManageSound.h"
#include "game/level/ManageRestarant.h"
#include "game/ui/AudioManage.h"

class StorageBase;

// The name of a sprite, an animation or a template. Each {} becomes the upgrade level of the next item.
struct LevelName {
  const char* text = "";
  std::vector<UpgradeLevel> items{};
  int least = 1;  // lower levels show as this one

  std::string Get() const;
};

// Pans, plates, machines or cups of one kind: as many of them as an upgrade has put into service.
struct Units {
  int first = 0;
  UpgradeLevel item{};
  std::array<int, 3> counts{1, 2, 3};  // by level

  int Count() const;
  int End() const { return first + Count(); }
};

// What a plate holds becomes another dish.
struct DishChange {
  int from, to;
};
constexpr int NoDish = INT_MIN;  // the plate is empty

enum class Role {
  Pan,       // gives what it has cooked to a plate; burnt food is thrown away by a double tap
  Source,    // starts the first free pan
  Topping,   // changes a plate
  Machines,  // serves the drink of the first machine that is ready
  Cups,      // serves what is in the first full cup of a machine, or puts it on a plate
  Switch,    // starts a machine that stands still
  Counter,   // serves the first of its plates that holds its dish
};

struct StationRule {
  std::vector<TypeMovePos> places;
  Role role;
  void (AudioManage::*sound)() = nullptr;  // at every tap
  LevelName moves{};                       // what the station's first moving piece plays at every tap
  Units units{};                           // the pans to start, or the machines or cups to look at
  Units plates{};                          // the first one that fits any of the changes is taken
  std::vector<DishChange> changes{};
  int dish = 0;      // what is served straight to a customer
  int machine = -1;  // the station whose clock is meant; -1: its own
  int needs = -1;    // the station that the hand points at when no plate fits but one is empty

  static StationRule Topping(TypeMovePos place, const Units& plates, const std::vector<DishChange>& changes,
                             void (AudioManage::*sound)() = &AudioManage::PlayGetPlate) {
    return {.places = {place}, .role = Role::Topping, .sound = sound, .plates = plates, .changes = changes};
  }
};

// What a moving picture plays.
struct CookAct {
  LevelName name{};
  enum { Once, Looped, WhileItCooks } how = Once;  // the last one takes as long as the cooking
  float speed = 1;                                 // of the first two
};

// A member of Common.
struct CookTime {
  const float* number = nullptr;
  const DonutTime* donut = nullptr;

  CookTime() = default;
  CookTime(const float& from) : number(&from) {}
  CookTime(const DonutTime& from) : donut(&from) {}
  float Get() const { return donut ? donut->Get() : number ? *number : 0; }
};

// A machine stops when it is done. It fills its cups or, in their place, plates.
struct CookBatch {
  Units cups;
  LevelName picture{};   // of a full cup
  int dish = 0;          // for the plates,
  int plates = -1;       // of which this is the first
  bool refills = false;  // also what is still full
};

struct ClockRule {
  std::vector<TypeClock> clocks;
  CookTime cook, burn{};
  CookSound sound = CookSound::None;
  void (AudioManage::*startSound)() = nullptr;
  CookAct start{};  // comes before `raw`
  CookAct raw{}, cooked{}, burnt{};
  CookAct empty{};  // of the pan; without it the picture goes with the food
  std::optional<CookBatch> batch{};
  int burnFace = 2;  // the set of pictures that the clock shows once the food is cooked

  // A pan that loops its animations of raw, cooked and burnt food. The fourth is the empty one.
  static ClockRule Sizzling(TypeClock clock, CookTime cook, CookTime burn, CookSound sound,
                            const std::array<const char*, 4>& names = {"song", "chin", "chay", "empty"},
                            const std::vector<UpgradeLevel>& items = {});
};

// The drink machines. They show what they do as an animation or, in some restaurants, as a picture.
struct DrinkRule {
  CookTime cook;
  UpgradeLevel machine;  // how many cups a dispenser has
  LevelName fills, full, empty;
  LevelName fullPicture{}, emptyPicture{};
};

// What a dish brings: what these upgrade items sell for, at their levels, and a tip. In a restaurant's table
// of upgrades an ingredient's "Index" is its price.
struct DishPrice {
  std::vector<int> items;
  int tip;
};
struct CountedDishes {
  int first, last;
  Award achievement;
};

// What shines as a level begins because it was upgraded: places in GameManage::LstUpgradeEffect.
struct UpgradeShow {
  bool* flag;  // which the purchase sets
  std::vector<int> always;
  UpgradeLevel item{};
  int second = -1, third = -1;  // need its second and third level
  enum { AtLeast, Exactly } matches = AtLeast;
};

// One of the pictures that lie on each other to show a dish.
struct DishLayer {
  int image;  // from 1
  LevelName sprite;
  std::vector<int> dishes;
  enum { Anywhere, OnPlates, InBubbles } where = Anywhere;
  bool nativeSize = false;
};

// How a new dish comes into the kitchen, and what else the scene handler shows.
class ObjectList {  // a member of ManageRestarant, or of a restaurant's own handler
 public:
  using Objects = std::vector<Ref<Object>>;

  template <class Handler>
  ObjectList(Objects Handler::* list)
      : find_([list](const ManageRestarant& handler) {
          const auto* own = dynamic_cast<const Handler*>(&handler);
          return own ? &(own->*list) : nullptr;
        }) {}
  Object* At(const ManageRestarant& handler, int index) const;  // null when it has none there

 private:
  std::function<const Objects*(const ManageRestarant&)> find_;
};
struct KitchenItem {
  ObjectList list;
  int index;
};
struct KitchenRow {
  ObjectList list;
  Units units;
};
struct FoodUnlock {
  int key;                           // the number behind `unlockKey` in the preferences
  int level;                         // it comes at the level UnlockFood1, 2, …
  std::vector<int> slots{};          // appear in the steps of `reveal`
  std::vector<int> effects{};        // only these steps of it that are effects
  std::vector<int> pictures{};       // only the others
  std::vector<KitchenItem> items{};  // shown at once
  std::vector<KitchenRow> rows{};

  // The usual step: a slot, and the station that stands at the same place of LstItem.
  static FoodUnlock Ingredient(int step, int slot, const std::vector<KitchenRow>& rows = {}) {
    return {step, step, {slot}, {}, {}, {{&ManageRestarant::LstItem, slot}}, rows};
  }
};
struct RevealStep {
  ObjectList list;  // its entry of the slot is shown
  float seconds;    // after the beginning
  bool effect;      // and hidden again after a second
};

// How a served dish flies to its customer.
struct DishFlight {
  int first, last;  // dishes
  LevelName name;   // of the template; # is counted from `number` for the first dish
  int number = 1;
  float scale = 1, shrinkTo = 1;
  Vec2 start{};  // away from where it was taken
  SortingLayer layer = SortingLayer::Popup;

  std::string Template(int dish) const;
};

// How a dish is made, in pictures.
struct Recipe {
  int dish;
  LevelName picture;  // empty: "dish_" and its number
  std::vector<LevelName> ingredients;

  std::string Picture() const;
};

// The most common way to cook: a source fills pans, the pans fill plates, and two toppings go on in any
// order. That makes four dishes: plain, with the first topping, with the second, with both.
struct CookLine {
  struct Ingredient {
    TypeMovePos place;
    LevelName station;  // its picture there, for recipes
    LevelName layer;    // and on the dish: images 1, 2 and 3
  };
  int dish;              // the plain one
  TypeMovePos firstPan;  // of three
  Units pans, plates;
  Ingredient food, first, second;
};

// Dishes that are put together raw on plates, their boards. A tap on one sends it to the first free oven, and
// a tap on that serves it. Ovens have no StationRule.
struct Baking {
  Units boards, ovens;
  int first, last;  // dishes
};

struct Kitchen {
  std::vector<StationRule> stations;
  std::vector<ClockRule> clocks;
  std::vector<DishLayer> layers;
  std::optional<Baking> baking;
  int bin = -1;  // its station

  const char* music = "";
  const float* volume = nullptr;
  const char* unlockKey = "";
  std::vector<RevealStep> reveal;
  std::vector<FoodUnlock> unlocks;
  int firstUnlock = 0;  // what comes at a lower level never comes
  bool quietUnlocks = false;
  std::vector<KitchenRow> rows;      // shown from the start
  std::vector<KitchenRow> machines;  // start when the level does
  std::vector<DishFlight> flights;
  std::vector<Recipe> recipes;

  DrinkRule drink;
  std::vector<DishPrice> dishes;       // from 1
  std::vector<CountedDishes> counted;  // for achievements
  std::vector<UpgradeShow> upgraded;
  std::vector<int> helped;              // stations that the helping hand serves from
  std::vector<int> fillingCups;         // pictures in GameManage::cookingAnim that a tutorial can stop
  std::array<CookTime, 3> lessonWaits;  // what a tutorial that waits for 1, 2 or 3 means

  // A table to begin with: dishes are unlocked in the usual steps, under keys "UnlockRes2_Food1" and so on.
  static Kitchen Usual(const char* unlockKey, const char* music, const float& volume);
  void AddLine(const CookLine& line);    // its stations, layers and recipes
  StationRule& Rule(TypeMovePos place);  // to change what was added

  static const Kitchen& Of(int restaurant);  // empty for one without a table
  static const Kitchen& Current();
  static bool Add(int restaurant, const Kitchen& kitchen);

  const StationRule* Find(TypeMovePos place) const;
  const ClockRule* Find(TypeClock clock) const;

  static ItemClickBase* Station(int index);  // null when there is none
  static StorageBase* Plate(int index);
  static void ThrowAway();  // shows and sounds how something goes into the bin
};

// What EventName::SetHandError carries: where the player has to tap first.
struct HandError {
  int id = 0;              // of a station, or
  bool isStorage = false;  // of a plate
  int idJuice = 0;         // which of the station's machines or cups
};
