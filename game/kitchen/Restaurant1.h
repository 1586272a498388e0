#pragma once
// The donut shop. What it cooks stands in the table in Restaurant1.cpp; these are its components.
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ConfigFoodBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/ManageRestarant.h"

class ItemClickDonut : public ItemClickBase {};
class StorageRes1 : public StorageBase {};
class ConfigFoodRes1 : public ConfigFoodBase {};

class ClockRes1 : public ClockBase {
 protected:
  float CookSeconds(const ClockRule& rule) const override;
};

class ManageDonut : public ManageRestarant {
 public:
  // Here dishes are counted from 0.
  void OnCreateFoodEffect(int index, Vec2 startPos, Vec2 endPos) override {
    ManageRestarant::OnCreateFoodEffect(index + 1, startPos, endPos);
  }
};
