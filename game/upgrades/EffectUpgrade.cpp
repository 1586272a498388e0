/*
 * Shows an effect when an item's level has risen above the one last recorded for it, then records
 * the new level so that the effect is not switched on again for the same rise.
 */
#include "game/upgrades/EffectUpgrade.h"

#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"

COMPONENT(EffectUpgrade, Component);

int DataItemUpgrade::Res_Item_Up(int id) {
  return DataManager::GetItemUpgradeData(GameSetting::IDRestaurant, id);
}
int DataItemUpgrade::UpgradeFood(int id) {
  return DataManager::GetEffectUpgradeData(GameSetting::IDRestaurant, id);
}

void DataItemUpgrade::OnUpgradeEffect(int id, int eff) {
  DataUpgrade& upgrades = DataManager::GetDataRes(GameSetting::IDRestaurant).dataUpgrade;
  // The whole record is read and written back, so its other values survive.
  ModelUpgradeData record = upgrades.GetUpgradeData(id);
  record.effgp = eff;
  upgrades.SetData(record);
}

void EffectUpgrade::ShowEffectUpgrade() {
  if (idItem < IDITEM::ID1 || idItem > IDITEM::ID22) return;
  const int id = int(idItem) + 1;
  CheckShowEffect(id, DataItemUpgrade::UpgradeFood(id), DataItemUpgrade::Res_Item_Up(id));
}

// An item that was never seen has nothing to be compared with.
void EffectUpgrade::CheckShowEffect(int id, int eff, int lvl) {
  if (eff >= lvl) return;
  // The effect is picked by the old level: going from 2 to 3 turns on entry 1. From 0 nothing is
  // shown, but the level is still recorded.
  if (eff >= 1 && eff <= int(LstUpgradeEffect.size())) LstUpgradeEffect[size_t(eff - 1)]->SetActive(true);
  DataItemUpgrade::OnUpgradeEffect(id, lvl);
}
