#include "game/app/tester/DeletePrefs.h"

#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/PrefsKeyDownload.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/Infokey.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(DeletePrefs, UIPopup);

void UIMapHandle::ShowPopupDeletePrefs() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitPopupUnlockTest();
}

void DeletePrefs::DeleteKey() {
  if (!txtLevel->text.empty() && !txtRank->text.empty()) {
    int level, rank;
    if (!ReadNumber(txtLevel->text, level) || !ReadNumber(txtRank->text, rank)) return;
    if (rank >= 1) DataManager::SetLevelStage(GameSetting::IDWorldMap, level, rank - 1);
  }
  Preferences::Delete(txtKey->text);
  for (const Ref<TextInput>& field : {txtLevel, txtRank, txtKey}) field->SetText("");
}

void DeletePrefs::Unlock() {
  int level, world;
  if (!ReadNumber(txtLevel->text, level) || !ReadNumber(txtRank->text, world)) return;
  // Else the map that stays would show another world's levels and coins.
  if (!HasMap(world) || level < 1 || level > LevelCount(world)) return;
  SaveTransaction together;
  ChooseWorld(world);
  DataManager::GetDataWorld(world).UnlockState = level;
  GameData::SetTutorialBoostUsingTestbtn(level);
  DataManager::SetWorldMapKeys(world, level - 1);
  const int beforeGate = (level + 8) / 10 * 10;
  if (beforeGate <= LevelCount(world)) GameSetting::SetKeyUnlock(beforeGate + 1);
  LoadWorld(world);
  EffectUnlock();
  OnHide();
}

void DeletePrefs::EffectUnlock() {
  if (!Infokey::Instance) return;
  Infokey::Instance->OnUpdateKey(GameSetting::GetKeyUnlock() - 1);
  Infokey::Instance->MoveInfoKey(GameSetting::GetKeyUnlock() - 1);
  ManageLevel::Instance->ResetKey();
}

bool DeletePrefs::HasMap(int world) {
  return world == 1 || (world == 2 && Preferences::Has(PrefsKeyDownload::BundleMap2)) ||
         (world == 3 && Preferences::Has(PrefsKeyDownload::BundleMap3));
}

void DeletePrefs::ChooseWorld(int world) {
  GameSetting::IDWorldMap = world;
  GameSetting::maxLevelWorld = LevelCount(world);
  DataUtils::SetInt("WorldMap", world);
  ConnectDB::InitStar();
}

void DeletePrefs::LoadWorld(int world) {
  constexpr int scenes[] = {GameConstan::id_map1, GameConstan::id_map2, GameConstan::id_map3};
  if (LoadingNew::Instance) LoadingNew::Instance->LoadingData(scenes[world - 1]);
}
