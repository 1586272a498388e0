#pragma once
// The scene handler of a restaurant: shows what the player has unlocked and upgraded, opens new dishes,
// starts the level and lets served dishes fly. The kitchen's table says how.
#include <vector>

#include "engine/objects/Object.h"

struct KitchenItem;
struct KitchenRow;

class ManageRestarant : public Component {
 public:
  static inline Ref<ManageRestarant> Instance;  // of the kitchen that is shown

  // Of the template; the table counts in them. Effects and food stand at the place of their slot.
  std::vector<Ref<Object>> LstItem, LstEffect1, LstEffect2, LstFood, LstPan1, LstPan2, lstStorage1,
      lstStorage2, lstObjJuice;
  std::vector<Ref<Object>> lstJuice, ObjClockJuice;  // drink machines, and their clocks
  Ref<Object> bought;          // holds the EffectUpgrades, which play as the level begins
  bool soundOpenFood = false;  // it was heard
  FIELDS(ManageRestarant, LstItem, LstEffect1, LstEffect2, LstFood, LstPan1, LstPan2, lstStorage1,
         lstStorage2, lstObjJuice, lstJuice, ObjClockJuice, bought, soundOpenFood, OpenFood, SetTutorial)

  virtual void OpenFood();  // reveals what this level brings, then starts it
  virtual void OnCreateFoodEffect(int id, Vec2 startPos, Vec2 endPos);  // a dish flies, in the world
  void SetTutorial();
  void OpenSoundFood();  // once

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Show(const KitchenItem& item, bool shown = true);
  void Show(const std::vector<KitchenRow>& rows);
  Sequence Reveal(KitchenItem item, float seconds, bool effect);
};

// A picture that changes with an upgrade: "Donut/Up{}/top_solv".
class LevelSprite : public Component {
 public:
  std::string sprite;
  int restaurant = 0, item = 0;  // 0: the current restaurant
  bool nativeSize = false;
  FIELDS(LevelSprite, sprite, restaurant, item, nativeSize)
  void OnEnabled() override;
};

// An object that makes room when an upgrade brings more of its kind.
class LevelPlace : public Component {
 public:
  std::vector<Vec2> places;  // by level; what lies beyond them stays where it is
  int restaurant = 0, item = 0;
  FIELDS(LevelPlace, places, restaurant, item)
  void OnEnabled() override;
};
