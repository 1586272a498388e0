#pragma once
// The pizzeria. A pizza is put together raw on a board, baked, and served from its oven; pies, cannoli and
// drinks are made as anywhere. The table is in Restaurant8.cpp.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/ItemClickEffect.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class Payload;

// NONE is plain dough. Pizzas are raw but in orders, until their oven says otherwise.
class ConfigFoodRes8 : public ConfigFoodBase {
 public:
  Ref<Image> imgChay;  // lies over a pizza that is burnt
  int id = 0;          // the dish that it shows
  FIELDS(ConfigFoodRes8, imgChay, id)

  void Config() override;
  void ResetFood() override;
};

// Of an oven; without `ConfigFood`, of a machine.
class ClockRes8 : public ClockBase {
 public:
  Ref<Skeleton> ObjPan;  // the fire; ObjProduct is the door
  Ref<ConfigFoodRes8> ConfigFood;
  Ref<ItemClickEffect> _clickEffect;  // of the pizza
  FIELDS(ClockRes8, ObjPan, ConfigFood, _clickEffect)

  void SetData() override;
  void Cooking() override;
  void CookingBurn() override;
  void GetFood() override;

 private:
  void PlayOven(const char* animation, float speed = 1);
};

class ItemClickRes8 : public ItemClickBase {
 public:
  FIELDS(ItemClickRes8, ServerFood, SetAutoHand)

  void RestaurantAction() override;
  void ServeReady() override;
  void ServerFood();   // this oven's pizza, if it is baked
  void SetAutoHand();  // asks for the hand at what the boards lack: sauce, else dough

 protected:
  void OnPlateSought(const StationRule& rule, StorageBase* plate) override;

 private:
  DoubleTap bakedTaps_;  // apart from those on a burnt pizza: one that burns between two taps stays
  bool IsOven() const { return TypePos <= TypeMovePos::PAN3; }
  void TapOven();
  bool CheckStorageToShowHand(const StorageBase& board);           // true, and asks, when it lacks sauce
  bool CheckStorageToShowHandFullFalse(const StorageBase& board);  // when it is empty
};

// A board or a plate for pies.
class StorageRes8 : public StorageBase {
 public:
  FIELDS(StorageRes8, CookPizza, CheckPanPizza)

  void CookPizza();      // a tap on a board
  void CheckPanPizza();  // its pizza goes into the first free oven
  void OnClickServe() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  void Land() override;

 private:
  void ResetClick(const Payload& tapped);  // a tap elsewhere comes between the two of a double tap
};

class Res8Handle : public ManageRestarant {
 public:
  void OpenFood() override;
};
