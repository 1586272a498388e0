#pragma once
// The bistro by the river. What it cooks stands in the table in Restaurant5.cpp; these are its components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes5 : public ItemClickBase {};
class ClockRes5 : public ClockBase {};
class ConfigFoodRes5 : public ConfigFoodBase {};
class StorageRes5 : public StorageBase {};

class Res5Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstStorageDuck, lstStorageFish;
  FIELDS(Res5Handle, lstStorageDuck, lstStorageFish)
};
