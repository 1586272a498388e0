// Another device has changed the account's save. Pushes rest until it is settled which of the two counts;
// then this device sends all that it has, and the server takes it.
#include "engine/draw/Words.h"
#include "game/app/DataController.h"
#include "game/app/LoadingController.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/net/LoginPopups.h"
#include "game/net/SavePopups.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/IAPControler.h"
#include "game/social/EventManager.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/UIController.h"

namespace {
bool IsAhead(const StorageData& a, const StorageData& b) {
  return std::tie(a.mapId, a.levelId, a.playerGem) > std::tie(b.mapId, b.levelId, b.playerGem);
}

// Only there can the save change without pulling the ground from under the player.
bool IsStartingUp() { return DataController::Instance && !DataController::Instance->isStartGame; }
bool IsOnMap() {
  return UIMapHandle::Instance && GameSetting::STATUSGAME == STATUSGAME::SceneMap &&
         !LoadingNew::isStartLoading && !LoadingController::Instance;
}

void ShowTutorials(bool shown) {
  if (TutorialManage::Instance && TutorialManage::Instance->parent)
    TutorialManage::Instance->parent->SetActive(shown);
}
}  // namespace

void APIServerManager::DoChooseData(const std::string& allDatas, const Json& dataResponse, Action callBack) {
  BeginChoice(allDatas, dataResponse, std::move(callBack), true);
}
void APIServerManager::DoMultipleDeviceLogin(const std::string& allDatas, const Json& dataResponse) {
  BeginChoice(allDatas, dataResponse, [] {}, false);
}

void APIServerManager::BeginChoice(const std::string& allDatas, const Json& dataResponse, Action callBack,
                                   bool atLogin) {
  StopSyncAfterSeconds();
  ++saveEpoch_;
  doChooseDataCb = [=, this] {
    SetChooseDataVariable();
    EventManager::RaiseBeforeChooseDataEvent();
    const StorageData server = DataSyncUtils::GetServerStorageData(allDatas, dataResponse);
    if (!IsAhead(server, DataSyncUtils::GetLocalStorageData()))
      return ChooseDataLocal([&] {
        callBack();
        Settle("");
      });
    const Action take = [=, this] {
      callBack();  // first, since it says whose save comes
      Settle(allDatas);
    };
    if (DataController::Instance) return ChooseDataServer(take, server);
    ShowTutorials(false);
    if (!ConfirmLogin::Instance)
      Templates::Create("Prefabs/UIConfirmLogin", Object::FindAny("Canvas")).SetActive(true);
    ConfirmLogin::Instance->ShowInfo(take, server, SetWorldName(server.mapId), server.levelId, server.coins,
                                     server.playerGem);
  };
  // The start-up takes a save unasked, but only at its own login. The map asks in its turn, unless there is
  // nothing to ask, the question stands there already, or it follows from the player's own login.
  const bool asks = IsAhead(DataSyncUtils::GetServerStorageData(allDatas, dataResponse),
                            DataSyncUtils::GetLocalStorageData());
  if ((atLogin && IsStartingUp()) ||
      (IsOnMap() && (!asks || ConfirmLogin::Instance || UIPopupLoginFB::Instance)))
    InvokeDoChooseData();
}

bool APIServerManager::IsChoiceDue() { return Instance && Instance->doChooseDataCb; }

// The step stays until a save is chosen: should its popup go with the scene, the next map asks again.
void APIServerManager::InvokeDoChooseData() {
  if (const Action step = doChooseDataCb) step();
}

// Without a save from the server, the device's stays.
void APIServerManager::Settle(const std::string& serverSave) {
  ResetChooseDataVariable();
  doChooseDataCb = nullptr;
  {
    SaveTransaction together;
    DataLoginUtils::SyncForceLastDeviceId = 1;
    DataSyncUtils::SaveData(serverSave);
    DataSyncUtils::ClearSyncDatas();
  }
  DoSyncAfterSeconds();
  EventManager::RaiseAfterChooseDataEvent();
}

void APIServerManager::ChooseDataLocal(const Action& chooseLocal) {
  if (ConfirmLogin::Instance) ConfirmLogin::Instance->object().Destroy();  // of an earlier answer
  chooseLocal();
  IAPControler::DoReInit();
  ShowTutorials(true);
}

void APIServerManager::ChooseDataServer(const Action& chooseServer, const StorageData& data) {
  if (!chooseServer) return;
  chooseServer();
  if (TutorialManage::Instance) TutorialManage::Instance->OnClear();
  ShowTutorials(true);
  GameSetting::isShowKey = GameSetting::isShowCard = false;
  EnterWorld(data.mapId);
  Preferences::SetInt("WorldMap", data.mapId);  // where the next start leads
  IAPControler::DoReInit();
  if (!DataController::Instance) ShowMap(data.mapId);
}

void APIServerManager::ReloadMap(int world) {
  if (!IsOnMap()) return;
  EnterWorld(world);
  ShowMap(world);
}

void APIServerManager::ShowMap(int world) {
  if (world == 2 && !GameSetting::HasMap2()) return DownloadBundle();
  UIController::Instance->LoadingMap(world == 2 ? GameConstan::id_map2 : GameConstan::id_map1);
  if (world == 2) UIMapHandle::Instance->LoadingMap(2);
}

void APIServerManager::EnterWorld(int world) {
  GameSetting::IDWorldMap = world;
  GameSetting::maxLevelWorld = LevelCount(world);
  SetIDRest(world, std::max(DataManager::GetWorldmapLevels(world), 1));
  GameSetting::Num_LevelsTmp = GameSetting::Num_Levels;
  GameSetting::isFirstTimeLoginGame = true;  // the map shows as after a start, not as after a level
  ConnectDB::InitStar();
  ConnectDB::LoadIndexRankKey(world);
  GameSetting::SetlevelKey();
}

void APIServerManager::SetIDRest(int idWorld, int idLevel) {
  if (const int restaurant = RestaurantAt(idWorld, idLevel)) GameSetting::IDRestaurant = restaurant;
  MyFirebaseTracking::SetCurrentRes(GameSetting::IDRestaurant);
  GameSetting::Num_Levels = idLevel;
}

std::string APIServerManager::SetWorldName(int id) {
  return id >= 1 && id <= 3 ? Words::Get(Cat("Map", id + 4)) : "";
}

void APIServerManager::DownloadBundle() {
  if (GameConstan::HasInternet()) Run(ShowWorld2());
  else UIController::Instance->InitNoticeErrorChooseData();
}

// The way there fetches its map. Who leaves it stays in world 1, with the new save.
Sequence APIServerManager::ShowWorld2() {
  const Ref<UIController> scene = UIController::Instance;
  scene->isLoadMapDone = true;
  scene->LoadingMap(GameConstan::id_map2);
  co_await Until([] { return !LoadingController::Instance; });
  if (scene) StayInWorld1();
}

void APIServerManager::StayInWorld1() {
  EnterWorld(1);
  UIController::Instance->LoadingMap(GameConstan::id_map1);
}
