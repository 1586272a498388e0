#pragma once
// The inn in the mountains. What it cooks stands in the table in Restaurant7.cpp; these are its components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes7 : public ItemClickBase {};
class ClockRes7 : public ClockBase {};
class ConfigFoodRes7 : public ConfigFoodBase {};

class StorageRes7 : public StorageBase {
 protected:
  void Land() override;
};

class Res7Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstStorageMeat, lstStorageToas;
  FIELDS(Res7Handle, lstStorageMeat, lstStorageToas)
};
