#pragma once
// The seafood house on the pier. What it cooks stands in the table in Restaurant3.cpp; these are its
// components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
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

class StorageRes3 : public StorageBase {
 public:
  FIELDS(StorageRes3, OnClickServeSoup)

  void OnClickServeSoup();  // a tap that never throws away
};
