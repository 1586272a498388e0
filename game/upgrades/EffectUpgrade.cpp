#include "game/upgrades/EffectUpgrade.h"

#include "engine/time/Tween.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataManager.h"
#include "game/levelflow/UIGameplayManager.h"

COMPONENT(EffectUpgrade, Component);
COMPONENT(UpgradeManage, Component);

int DataItemUpgrade::Res_Item_Up(int id) {
  return DataManager::GetItemUpgradeData(GameSetting::IDRestaurant, id);
}
int DataItemUpgrade::UpgradeFood(int id) {
  return DataManager::GetEffectUpgradeData(GameSetting::IDRestaurant, id);
}

void DataItemUpgrade::OnUpgradeEffect(int id, int eff) {
  DataUpgrade& upgrades = DataManager::GetDataRes(GameSetting::IDRestaurant).dataUpgrade;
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
  if (eff >= 1 && eff <= int(LstUpgradeEffect.size())) LstUpgradeEffect[size_t(eff - 1)]->SetActive(true);
  DataItemUpgrade::OnUpgradeEffect(id, lvl);
}

void UpgradeManage::ShowUpgrade() {
  using UI = GameSupportUI;
  object().SetLocalPos({});
  object().scale = {};
  imgBlack->object().SetActive(true);
  UI::OnSetAlphaImage(*imgBlack, 0);
  Tween::Scale(object(), UI::startScale, UI::timeStart).SetEase(Ease::OutBack).RealTime().OnEnd([this] {
    Tween::Scale(object(), UI::realScale, UI::timeStart2).RealTime();
    Tween::Value(*imgBlack, imgBlack->color.a, UI::fadeAmount, UI::timeFade).RealTime();
  });
}

void UpgradeManage::HideUpgrade() {
  if (GameSetting::isGamewin) {
    if (UIGameplayManager::Instance) UIGameplayManager::Instance->Loading();
    return;
  }
  imgBlack->object().SetActive(false);
  Tween::Scale(object(), GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] {
    HideComplete();
  });
}
