/*
 * Draws an order from a table that maps a restaurant and a range of dish numbers to a sprite or
 * template, with its scale and offset. ShowOrder sizes the board and has InitFood fill one slot
 * for each dish; ActiveDoneOrder later swaps a slot's picture for a tick and, on coin or dish
 * levels, sends an event with the place the reward comes from. The lists of slot parts run in
 * parallel, so one index must mean the same slot in all of them.
 */
#include "game/level/StatusObject.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
#include "game/app/GameController.h"
#include "game/core/GameSetting.h"
#include "game/kitchen/Kitchen.h"
#include "game/level/CustomerObject.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIInstructionHandle.h"

COMPONENT(StatusObject, Component);

namespace {
// One dish would need 24 + 58 = 82 and gets the minimum of 96; two get 140 and three 198.
constexpr float kSlot = 58, kMargin = 24, kSmallest = 96;  // heights of the board

// How dishes look in an order: a sprite each, or a template that is put together as in the kitchen.
struct BubbleDish {
  int restaurant, first, last;
  enum { Sprite, Template } kind;
  LevelName name;
  float scale;
  int number = 0;  // behind the name of the first dish, and counted on; 0: none
  Vec2 pos{};
  // The default reads scale, so scale must stay declared before it. Rows that leave it out look
  // the same before and after the upgrade.
  float newScale = scale;  // before its first upgrade
};

const std::vector<BubbleDish>& Dishes() {
  using S = GameSetting;
  constexpr auto Sprite = BubbleDish::Sprite;
  constexpr auto Template = BubbleDish::Template;
  // The search runs from the top and takes the first match, and both ends of a range count, so
  // ranges of one restaurant must not overlap.
  static const std::vector<BubbleDish> dishes = {
      {1, 1, 1, Sprite, {"Donut/Up{}/juice", {S::DonutJuice_Up}}, 0.5f},
      {1, 2, 6, Template, {"Donut/MainFood/Prefab/Food"}, 0.45f, 2},

      {2, 1, 1, Sprite, {"Juice_{}", {S::Res2_Juice_Up}}, 0.6f},
      {2, 2, 5, Template, {"Egg"}, 0.45f, 2, {0, -5}},
      {2, 6, 9, Template, {"Flour"}, 0.5f, 6, {0, -5}},
      {2, 10, 10, Sprite, {"kem_lv{}", {S::Res2_Yogurt_Up}}, 0.5f},

      {3, 1, 1, Sprite, {"nuoclv{}", {S::Res3_Juice_Up}}, 0.65f},
      {3, 2, 5, Template, {"Crab"}, 0.55f, 1},
      {3, 6, 9, Template, {"Lobster"}, 0.55f, 2},
      {3, 10, 12, Template, {"Soup"}, 1, 1},

      {4, 1, 1, Sprite, {"cocnuoc{}", {S::Res4_Juice_Up}}, 0.55f, 0, {5, 5}},
      {4, 2, 5, Sprite, {"burgers_{}", {S::Res4_BunBurrger_Up}}, 0.5f, 1},
      {4, 6, 9, Template, {"HotDog"}, 0.6f, 1},
      {4, 10, 10, Sprite, {"potato{}", {S::Res4_Potato_Up}}, 0.7f},

      {5, 1, 1, Sprite, {"coc{}", {S::Res5_Juice_Up}}, 0.65f, 0, {}, 0.7f},
      {5, 2, 5, Template, {"Duck"}, 0.6f, 1},
      {5, 6, 9, Template, {"Fish"}, 0.65f, 1},
      {5, 10, 10, Sprite, {"banh-macaron{}", {S::Res5_Macaron_Up}}, 0.8f},

      {6, 1, 1, Sprite, {"cocnuoc{}", {S::Res6_Juice_Up}}, 0.4f, 0, {0, 10}},
      {6, 2, 5, Template, {"Bread"}, 0.7f, 1, {0, 10}},
      {6, 6, 9, Template, {"Egg"}, 0.7f, 1, {0, 10}},
      {6, 10, 10, Sprite, {"icream2_{}", {S::Res6_Cake_Up}}, 0.38f, 0, {0, 10}},
      {6, 11, 11, Sprite, {"catalan-cream{}_b{}", {S::Res6_Cake_Up, S::Res6_kemdau_Up}}, 0.38f, 0, {0, 10}},
      {6, 12, 12, Sprite, {"kem{}-OQ{}", {S::Res6_Cake_Up, S::Res6_Socola_Up}}, 0.38f, 0, {0, 10}},

      {7, 1, 1, Sprite, {"coclv{}", {S::Res7_Juice_Up}}, 0.6f},
      {7, 2, 2, Sprite, {"Sdlv{}", {S::Res7_Fruits_Up}}, 0.75f},
      {7, 3, 10, Template, {"Meat"}, 0.5f, 1},
      {7, 11, 13, Template, {"Bread"}, 0.6f, 1},

      {8, 1, 1, Sprite, {"Cup_lv{}", {S::Res_Item7_Up}}, 0.6f},
      {8, 2, 17, Template, {"Pizza"}, 0.6f, 1, {5, 0}},
      {8, 18, 18, Template, {"MeatFood"}, 0.7f, 1, {5, 0}},
      {8, 19, 21, Template, {"MeatFood"}, 0.7f, 2},
      {8, 22, 22, Sprite, {"Cannoli{}", {S::Res_Item17_Up}}, 0.65f, 0, {}, 0.7f},
  };
  return dishes;
}
}  // namespace

// Clears the ticks of the order before and marks the customer as not served, without which the
// boosters would pass it over.
void StatusObject::OnEnabled() {
  for (const Ref<Object>& check : lstCheck) check->SetActive(false);
  ObjCustomer->isServe = false;
}

void StatusObject::ResetBubble() {
  object().pos = {95, 230};
  BubbleOrder->SetActive(false);
  BubbleOrder->scale = {};  // it pops in again
  TimeLest->ResetTime();
}

void StatusObject::ShowOrder(const std::vector<int>& dishes) {
  // Also without a dish: when the bar on it has run out, the customer leaves.
  BubbleOrder->SetSize({BubbleOrder->Size().x, std::max(kSmallest, kMargin + kSlot * float(dishes.size()))});
  BubbleOrder->SetActive(true);
  // Goes over the slots and not the dishes, so that slots left from a longer order are hidden
  // again.
  for (size_t slot = 0; slot < _dish.size(); ++slot) {
    const bool wanted = slot < dishes.size();
    _dish[slot]->Parent()->SetActive(wanted);
    if (wanted) InitFood(slot, dishes[slot]);
  }
}

// Undoes what ActiveDoneOrder hid and removes the picture of the last order before it builds the
// new one, since slots are reused.
void StatusObject::InitFood(size_t slot, int IDFood) {
  Object& holder = *_parentDish[slot];
  Image& picture = *_lstImgFood[slot];
  _dish[slot]->scale = {1, 1};
  _dish[slot]->SetActive(true);
  LstImgProduct[slot]->object().SetActive(true);
  picture.object().SetActive(false);
  // Loops over a copy of the list, because destroying a child may change the holder's own.
  for (Object* old : std::vector(holder.Children())) old->Destroy();
  holder.SetActive(true);
  _dish[slot]->Parent()->Need<UIHoldHandle>().dish = IDFood;

  const auto dish = std::ranges::find_if(Dishes(), [&](const BubbleDish& row) {
    return row.restaurant == GameSetting::IDRestaurant && IDFood >= row.first && IDFood <= row.last;
  });
  // A dish without a row leaves the slot active but without a picture.
  if (dish == Dishes().end()) return;
  std::string name = dish->name.Get();
  // Restaurant 1, dish 4 is in the row from 2 to 6 with number 2, so 2 + 4 - 2 = 4 is appended.
  if (dish->number > 0) name += std::to_string(dish->number + IDFood - dish->first);

  Object* shown = &picture.object();
  if (dish->kind == BubbleDish::Sprite) {
    picture.SetSprite(name);
    picture.SetNativeSize();
  } else {
    shown = &Templates::Create(name, &holder);
  }
  // Only names that depend on an upgrade can be new. The juice of restaurant 5 is drawn at 0.7 on
  // level 1 and at 0.65 after that.
  const bool isNew = !dish->name.items.empty() && dish->name.items[0] == 1;
  const float scale = isNew ? dish->newScale : dish->scale;
  shown->scale = {scale, scale};
  shown->pos = dish->pos;
  shown->SetActive(true);
}

// Here id is the index of the slot, not the number of the dish, and it must lie within the lists.
void StatusObject::ActiveDoneOrder(int id, int NumPriceFood, bool isPriceFood) {
  const Vec2 place = lstAnim[size_t(id)]->WorldPos();
  Object& check = *lstCheck[size_t(id)];
  check.SetWorldPos(place + Vec2{0, 0.5f});
  check.scale = {};
  check.SetActive(true);
  Tween::Scale(check, 1, 0.2f).SetEase(Ease::OutBack);
  _parentDish[size_t(id)]->SetActive(false);
  LstImgProduct[size_t(id)]->object().SetActive(false);

  // The tick is shown in any case; only a dish that pays, on a coin or dish level, sends something
  // flying.
  if (!isPriceFood || !TopBar::instance) return;
  const LEVEL_TYPE goal = TopBar::instance->levelType;
  if (goal == LEVEL_TYPE::COIN)
    EventDispatcher::instance.Dispatch(EventName::InitCoinPrice,
                                       CoinPrice{NumPriceFood, place + Vec2{-0.6f, 0.4f}});
  else if (goal == LEVEL_TYPE::DISH)
    EventDispatcher::instance.Dispatch(EventName::InitDishDW, place + Vec2{-0.2f, 0.4f});
}
