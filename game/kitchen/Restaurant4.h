#pragma once
// The diner at the highway. What it cooks stands in the table in Restaurant4.cpp; these are its components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes4 : public ItemClickBase {};
class ClockRes4 : public ClockBase {};
class StorageRes4 : public StorageBase {};
class ConfigFoodRes4 : public ConfigFoodBase {};

class Res4Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstStorageBurger, lstStorageSausage;
  FIELDS(Res4Handle, lstStorageBurger, lstStorageSausage)
};
