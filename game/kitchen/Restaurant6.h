#pragma once
// The tapas bar on the square. What it cooks stands in the table in Restaurant6.cpp; these are its
// components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickRes6 : public ItemClickBase {};
class ClockRes6 : public ClockBase {};
class ConfigFoodRes6 : public ConfigFoodBase {};

class StorageRes6 : public StorageBase {
 protected:
  void Land() override;
};

class Res6Handle : public ManageRestarant {
 public:
  std::vector<Ref<Object>> lstStorageBread, lstStorageEgg;
  Ref<Object> rectBoy;  // runs to and fro for as long as the kitchen is there
  Vec2 startBoyPos{-175, -92}, endBoyPos{168, -79};
  FIELDS(Res6Handle, lstStorageBread, lstStorageEgg, rectBoy, startBoyPos, endBoyPos)

  void OnStarted() override { OnMoveBoyPos(); }

 private:
  Tween callBack1, callBack2;  // his way there, and back
  void OnMoveBoyPos();
  void OnMoveBoyBack();
};
