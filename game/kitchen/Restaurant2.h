#pragma once
// The breakfast café. What it cooks stands in the table in Restaurant2.cpp; these are its components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes2 : public ItemClickBase {};
class StorageRes2 : public StorageBase {};

class Res2Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstStorageEgg, lstStorageFlour, lstMachineSlot;
  FIELDS(Res2Handle, lstStorageEgg, lstStorageFlour, lstMachineSlot)
};

class ClockRes2 : public ClockBase {
 public:
  std::vector<Ref<Skeleton>> animCream;  // what runs into each cup of the yogurt machine
  FIELDS(ClockRes2, animCream)

  void SetData() override;
  void Cooking() override;
};

// Sauce and fruit lie on top of the pancakes, of which each upgrade brings one more.
class ConfigFoodRes2 : public ConfigFoodBase {
 public:
  Ref<Object> parentTopping;  // holds the second and third layer
  FIELDS(ConfigFoodRes2, parentTopping)

  void Config() override;
};

// The picture of a drink or a yogurt on its way to a customer.
class FoodEffectRes2 : public Component {
 public:
  Ref<Image> iconFood;
  FIELDS(FoodEffectRes2, iconFood)

  void OnStarted() override { iconFood->SetNativeSize(); }
};

// Shows a glass for each juice machine that the player has, ready to be filled.
class SetPosJuice : public Component {
 public:
  std::vector<Ref<Skeleton>> glasses;
  FIELDS(SetPosJuice, glasses)

  void OnEnabled() override;
};
