#pragma once
// The seafood house on the pier. What it cooks stands in the table in Restaurant3.cpp; these are its
// components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/ItemSpine.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes3 : public ItemClickBase {};
class ConfigFoodRes3 : public ConfigFoodBase {};

class Res3Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstPanCrab, lstPanLobster, lstStorageCrab, lstStorageLobster;
  std::vector<Ref<Object>> lstDishBanh;  // the plates of the cream machine
  FIELDS(Res3Handle, lstPanCrab, lstPanLobster, lstStorageCrab, lstStorageLobster, lstDishBanh)
};

class ClockRes3 : public ClockBase {
 protected:
  float CookSeconds(const ClockRule& rule) const override;
};

// The juice in a glass below the barrel.
class ItemSpineRes3 : public ItemSpine {
 public:
  FIELDS(ItemSpineRes3, InitStartingAnim, JuiceEffect, StopJuiceEffect)

  void InitStartingAnim() { JuiceEffect(false); }
  void JuiceEffect(bool isopen);  // it runs in for as long as a drink takes, or is gone
  void StopJuiceEffect();
  void OnEnabled() override { InitStartingAnim(); }
};

class StorageRes3 : public StorageBase {
 public:
  FIELDS(StorageRes3, OnClickServeSoup)

  void OnClickServeSoup();  // a tap that never throws away
};
