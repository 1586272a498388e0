// Another device has changed the account's save. Pushes rest until it is settled which of the two counts;
// then this device sends all that it has, and the server takes it.
#include "engine/draw/Screen.h"
#include "engine/draw/Words.h"
#include "game/app/DataController.h"
#include "game/app/LoadingController.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/LeftSave.h"
#include "game/data/Receipts.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/MapTurns.h"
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
constexpr auto restTimer = "ChoiceRests";
constexpr float restSeconds = 15;  // after a question, answered or not

bool IsCovered() { return LoadingNew::isStartLoading || LoadingController::Instance; }

// Only there can the save change without pulling the ground from under the player.
bool IsStartingUp() { return DataController::Instance && !DataController::Instance->isStartGame; }
bool IsOnMap() {
  return UIMapHandle::Instance && GameSetting::STATUSGAME == STATUSGAME::SceneMap && !IsCovered();
}

// It opens by itself, and often stays there overnight. Who plays from it makes a rival of an old save.
bool IsLevelOffered() {
  const std::vector<Ref<Component>> hits = Screen::At(Screen::Size() * 0.5f);
  return LevelScreen::instance && !hits.empty() && hits[0]->object().IsBelow(LevelScreen::instance->object());
}

bool IsAway() {
  return GameSetting::STATUSGAME == STATUSGAME::SceneGamePlay ||
         GameSetting::STATUSGAME == STATUSGAME::SceneDecorate;
}

// An answer may also have been garbled on its way, so one alone is no reason to frighten anybody.
void NoteAnswer(bool isUnreadable) {
  static bool wasUnreadable = false, told = false;
  if (std::exchange(wasUnreadable, isUnreadable) && isUnreadable && IsOnMap() && !std::exchange(told, true))
    UIController::Instance->InitSaveUnreadable();
}

void ShowTutorials(bool shown) {
  if (TutorialManage::Instance && TutorialManage::Instance->parent)
    TutorialManage::Instance->parent->SetActive(shown);
}
}  // namespace

APIServerManager::ServerSave::ServerSave(const APISaveResult& answer)
    : allDatas(answer.allDatas),
      dataResponse(answer.dataResponse),
      isOrder(answer.needPull == 1),
      isUnreadable(answer.isUnreadable) {}

bool APIServerManager::ServerSave::IsBehindLeftSave() const {
  auto progress = [&](std::string_view save) {
    return DataSyncUtils::GetServerStorageData(save, dataResponse).Progress();
  };
  const std::string left = LeftSave::Of(User());
  const Json values = Json::Parse(left);
  return !isOrder && DataSyncUtils::HasPlayed(values) && !values.Has(Preferences::lossMark) &&
         progress(left) >= progress(allDatas);
}

StorageData APIServerManager::ServerSave::Summary() const {
  return DataSyncUtils::GetServerStorageData(IsBehindLeftSave() ? LeftSave::Of(User()) : allDatas,
                                             dataResponse);
}

bool APIServerManager::ServerSave::HasGuest() const { return !LeftSave::Of(User()).empty(); }

bool APIServerManager::ServerSave::HasRival() const {
  if (isOrder || DataSyncUtils::IsDamaged() || (HasGuest() && !IsAhead())) return false;
  return DataLoginUtils::SaveUserId != User() || DataSyncUtils::HasPlayed();
}

void APIServerManager::ServerSave::Take() const {
  const bool isBehind = IsBehindLeftSave();
  if (HasGuest()) {
    LeftSave::Keep(LeftSave::guest);
    LeftSave::Return(User());
  }
  if (isBehind) Receipts::GrantMissing(Receipts::In(allDatas));
  else DataSyncUtils::SaveData(allDatas);
}

void APIServerManager::DoChooseData(const std::string& allDatas, const Json& dataResponse, Action callBack) {
  BeginChoice({allDatas, dataResponse}, callBack, true);
}
void APIServerManager::DoMultipleDeviceLogin(const std::string& allDatas, const Json& dataResponse) {
  BeginChoice({allDatas, dataResponse}, [] {}, false);
}

// The step stays until a save is chosen: should its popup go with the scene, the next map asks again.
void APIServerManager::BeginChoice(const ServerSave& save, const Action& callBack, bool atLogin) {
  StopSyncAfterSeconds();
  ++saveEpoch_;
  doChooseDataCb = [=, this] { AskAgain(callBack, false, [] {}); };
  RestChoice(1);
  asksSince_ = Clock::Real();
  NoteAnswer(save.isUnreadable);
  // The start-up takes a save unasked, but only at its own login. The map changes when it is calm, unless its
  // save stays, the question stands there already, it follows from the player's own login, or a level is
  // next.
  const bool stays = !save.isUnreadable && save.HasRival() && !save.IsAhead();
  if ((atLogin && IsStartingUp()) || (IsOnMap() && (stays || ConfirmLogin::Instance || MapTurns::IsCalm() ||
                                                    UIPopupLoginFB::Instance || IsLevelOffered())))
    Choose(save, callBack);
}

void APIServerManager::KeepUp() {
  constexpr double hours = 2 * 3600;
  const DateTime now = DateTime::Now();
  const bool isLongAgo = now.Date() != askedAt_.Date() || std::abs(now - askedAt_) > hours;
  if (isLogin && isLongAgo && GameConstan::HasInternet()) DoLogin();
  // The level may have been tapped since the answer.
  if (IsChoiceDue() && IsLevelOffered()) InvokeDoChooseData();
}

void APIServerManager::ForgetChoice() {
  ResetChooseDataVariable();
  doChooseDataCb = nullptr;
  ++question_;
}

bool APIServerManager::IsChoiceDue() {
  return Instance && Instance->doChooseDataCb && !Instance->HasTimer(restTimer);
}

// The map asks in its turn, and in a quiet hour this does.
void APIServerManager::RestChoice(float seconds) {
  StopTimer(restTimer);
  After(restTimer, seconds, [this] {
    if (MapTurns::IsCalm()) InvokeDoChooseData();
  });
}

void APIServerManager::InvokeDoChooseData() {
  if (const Action step = doChooseDataCb) step();
}

// What was known of the server's save has grown old meanwhile.
void APIServerManager::AskAgain(const Action& callBack, bool isConfirmed, const Action& unanswered) {
  RestChoice(restSeconds);
  auto isOld = [this, question = ++question_] {
    return question != question_ || !doChooseDataCb || IsCovered() || IsAway();
  };
  AskForLogin(
      [=, this](const APILoginResult& result) {
        if (isOld()) return;
        const ServerSave save(result);
        NoteAnswer(save.isUnreadable);
        if (IsChoice(result) || save.isOrder || save.isUnreadable) Choose(save, callBack, isConfirmed);
        else Keep(save, callBack, false);
      },
      [=] {
        if (!isOld()) unanswered();
      });
}

void APIServerManager::Choose(const ServerSave& save, const Action& callBack, bool isConfirmed) {
  if (save.isUnreadable) return;
  SetChooseDataVariable();
  EventManager::RaiseBeforeChooseDataEvent();
  const bool hasRival = save.HasRival();
  if (hasRival && !save.IsAhead()) return Keep(save, callBack, true);
  if (!hasRival || isConfirmed || DataController::Instance) return Take(save, callBack, !save.isOrder);
  ShowTutorials(false);
  if (!ConfirmLogin::Instance)
    Templates::Create("Prefabs/UIConfirmLogin", Object::FindAny("Canvas")).SetActive(true);
  auto confirm = [=, this] { AskAgain(callBack, true, [=, this] { Take(save, callBack, false); }); };
  const StorageData server = save.Summary();
  ConfirmLogin::Instance->ShowInfo(confirm, server, SetWorldName(server.mapId), server.levelId, server.coins,
                                   server.playerGem);
}

void APIServerManager::Take(const ServerSave& save, const Action& callBack, bool isNewest) {
  auto take = [&] {
    callBack();  // first, since it says whose save comes
    Settle([&] { save.Take(); }, save, isNewest);
  };
  ChooseDataServer(take, save.Summary());
}

void APIServerManager::Keep(const ServerSave& save, const Action& callBack, bool isNewest) {
  ChooseDataLocal([&] {
    callBack();
    Settle([&] { Receipts::GrantMissing(Receipts::In(save.allDatas)); }, save, isNewest);
  });
}

// The next push says all that is here. It may replace what the server holds only if that is known.
void APIServerManager::Settle(const Action& join, const ServerSave& save, bool isNewest) {
  ResetChooseDataVariable();
  doChooseDataCb = nullptr;
  asksSince_ = -1;
  {
    SaveTransaction together;
    join();
    LeftSave::Forget(save.User());
    Preferences::Delete(Preferences::lossMark);
    DataLoginUtils::SyncAllDatas = 1;
    DataLoginUtils::SyncForceLastDeviceId = isNewest ? 1 : 0;
    if (isNewest) DataLoginUtils::SyncLastTime = save.dataResponse["last_time_sync"].AsText();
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
  if (UIMapHandle::Instance) ShowMap(data.mapId);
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
