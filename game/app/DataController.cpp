/*
 * Leads from the first scene into the game. The version checks open a dialog or go straight to
 * StartGame, which the dialogs call themselves when they are done. PlayGame then loads the
 * player's data and chooses between the first level, a world map and the download of the second
 * map. isStartGame keeps this from running twice; it is cleared for the download, so that the game
 * can be started again after it.
 */
#include "game/app/DataController.h"

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "game/app/CheckNewVersion.h"
#include "game/app/DownloadSceneDownload.h"
#include "game/app/NoInternet.h"
#include "game/app/ProcessLoading.h"
#include "game/app/tester/CheatForQA.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/LevelChoice.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/OneSignalManager.h"
#include "game/services/analytics/MyFirebase.h"
#include "game/shop/IAPControler.h"

COMPONENT(DataController, Component);

void DataController::OnStarted() {
  // Only these worlds have a map.
  if (GameSetting::IDWorldMap != 1 && GameSetting::IDWorldMap != 2)
    GameSetting::IDWorldMap = DataManager::GetWorldmapLevels(2) > 0 ? 2 : 1;
  GameSetting::isShowEvent = true;
  // 1 at the first start, 2 at each later one, as long as the preference is kept.
  Preferences::SetInt("OpenOffer", Preferences::Has("OpenOffer") ? 2 : 1);
  if (txtVersion) txtVersion->SetText(Device::version);
  ConnectDB::InitStar();
  GameSetting::maxLevelWorld = LevelCount(GameSetting::IDWorldMap);
  DataCurrency& currency = DataManager::m_DataCurrency;
  // A stored preference overrides the currency data; a missing one leaves it as it is.
  if (Preferences::Has("VipUser")) currency.TypeUser = Preferences::Text("VipUser");
  if (Preferences::Has("NoAds")) currency.NoAds = "ok";
  MyFirebaseTracking::SetStartVersion();
  GameSetting::isCheck2Day = GameSetting::CheckActive2Day();
}

void DataController::CheckUpdateVersion() {
  ConnectDB::LoadInfoVersion();
  if (ObjUpdate && GameSetting::strState == "ON" &&
      GameConstan::compareString(Device::version, GameSetting::strVersion))
    ObjUpdate->ShowInfo("", GameSetting::strContent, GameSetting::strForce);
  else StartGame();
}

void DataController::CheckThanksUpdate() {
  ConnectDB::LoadThanksUpdate();
  if (!Preferences::Has("ThanksVersion")) return;
  // Running 2.5 with strVersion 2.5 and 2.4 noted shows the news; once 2.5 is noted, the game
  // starts directly.
  const bool isNew = Device::version == GameSetting::strVersion &&
                     Preferences::Text("ThanksVersion", "0") != Device::version;
  if (Whatnew && isNew) Whatnew->object().SetActive(true);
  else StartGame();
}

void DataController::StartGame() {
  Log("Start game");
  if (!std::exchange(isStartGame, true)) PlayGame();
}

void DataController::PlayGame() {
  GameSetting::isPlayGame = GameSetting::OpenGame = true;
  CheckOpenTestButton();
  ConnectDB::LoadDataGame();
  MyFirebase::ReapplyPrediction();  // it goes before the table "RateAds"
  IAPControler::DoReInit();
  auto& begun = DataManager::m_DataCurrency.TimeActiveGame;
  // Written only while empty, so later starts keep the first time.
  if (begun.empty()) begun = GameSetting::ConvertTimeToString(DateTime::Now());
  GameSetting::isFirstTimeLoginGame = GameSetting::LoginGame = true;
  GameSetting::Num_Levels = GameSetting::Num_LevelsTmp = 0;  // else of whoever played before a logout
  GameSetting::LoadJsonTutorials();
  GameSetting::IDRestaurant = GameSetting::NewestRes();

  // All three must hold: a level count of 2 in world 1, or a present Tutorial11, already leads to
  // the map instead.
  const bool isNew = GameSetting::IDWorldMap == 1 && DataManager::GetWorldmapLevels(1) <= 1 &&
                     !GameSetting::HasTutorial("Tutorial11");
  if (isNew) ShowFirstLevel();
  else ShowWorld();
  // Reached also when ShowWorld stopped at the download. PlayGame then runs a second time after
  // it, so its steps must bear repeating.
  OneSignalManager::DoInit();
  MyFirebaseTracking::LevelStart();
}

void DataController::CheckOpenTestButton() {
  ConnectDB::LoadInfoTestButton();
  CheatForQA::Instance()->isDebugAndroid = GameSetting::StateTestButton == 1;
}

void DataController::ShowWorld() {
  GameSetting::SetlevelKey();
  if (GameSetting::IDWorldMap == 1) return Load(GameConstan::id_map1);
  if (!GameSetting::HasMap2()) {
    isStartGame = false;  // the download starts the game again
    objDownload->object().SetActive(true);
    return;
  }
  // A reference into the world's data, so the assignment changes it in place. The time is set
  // once, and not before the map is there to be entered.
  auto& first = DataManager::GetDataWorld(2).FIRSTPLAYMAP2;
  if (first.empty()) first = GameSetting::ConvertTimeToString(DateTime::UtcNow());
  Load(GameConstan::id_map2);
}

void DataController::ShowFirstLevel() {
  // Takes back what PlayGame set just before; on the way to the map the flag stays true.
  GameSetting::isFirstTimeLoginGame = false;
  LevelChoice{1, 1}.Begin();
  ConnectDB::LoadPriceFood();
  GameData::OnSetLevelUnlock(1, 1);
  GameConstan::SetHeart(5);
  GameSetting::isAddKey = true;
  GameSetting::SetlevelKey();
  Load(GameConstan::id_MainScene);
}

// Every way into a scene from here ends in this method, which needs both objDownload and loading
// to be set.
void DataController::Load(int scene) {
  objDownload->object().SetActive(false);
  loading->object().SetActive(true);
  loading->StartLoading(scene);
}

// The connection is looked at when the 0.3 seconds are over, not at the call, so a brief loss
// shows no notice. A notice that is already open is left alone; with a connection, an existing
// download screen is reloaded.
void DataController::CheckDisconnect() {
  After("ShowNoInternet", 0.3f, [] {
    if (UINoInternetHandle::Instance) return;
    if (!GameConstan::HasInternet()) UINoInternetHandle::OpenForDownload();
    else if (DownloadSceneDownload::Instance) DownloadSceneDownload::Instance->Reload();
  });
}

// Tries the download again with a connection, and leaves its screen without one.
void DataController::GoOn() {
  if (GameConstan::HasInternet()) return objDownload->Reload();
  objDownload->Leave();
}
