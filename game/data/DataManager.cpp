/*
 * Keeps one data model in memory and hands reads and writes by world, restaurant, level or item to
 * the category that stores them. Worlds and restaurants are created at the first request for their
 * id. The setters for levels and stars hold the rules on lost progress, which a direct write to
 * the category would bypass. SaveTransaction keeps stored values, the journal of unsent changes
 * and the memory in step when an exception is thrown.
 */
#include "game/data/DataManager.h"

#include "game/core/RunState.h"

SHARED(DataManager);

void DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY type, int delta) {
  // Works on a copy, since a handler that adds or removes handlers would invalidate the loop over
  // the original.
  auto handlers = onCurrencyChange;
  for (const OnCurrencyChange& handler : handlers) handler(type, delta);
}

void DataModel::LoadAllDatas() {
  for (DataManagerBase* category : listDatas) category->LoadAllDatas();
  // These are missing from listDatas, which is also the list for the server, so they have to be
  // named here.
  for (DataManagerBase* category : {(DataManagerBase*)&social, &downloadKey, &evtPopupData})
    category->LoadAllDatas();
  for (auto& [id, restaurant] : restaurants) restaurant.LoadAllDatas();
  for (auto& [id, world] : worldmaps) world.LoadAllDatas();
}

void DataModel::ReloadDatas() {
  LoadAllDatas();
  // "{}" loads as an empty object, which counts as loaded, whereas an empty text would send the
  // next read back to the store.
  for (DataManagerBase* category :
       std::initializer_list<DataManagerBase*>{&common, &achievement, &dailyBonus, &currency, &decorate,
                                               &social, &happiness, &store, &tutorial, &dataSeasonPass})
    category->LoadAllDatas("{}", "{}", "{}");
}

SaveTransaction::SaveTransaction()
    : exceptions_(std::uncaught_exceptions()), journal_(DataSyncUtils::dictDataSync) {}
SaveTransaction::~SaveTransaction() {
  // Compares with the count at construction, so that a transaction opened while another exception
  // is already unwinding is not mistaken for a failed one.
  if (std::uncaught_exceptions() <= exceptions_) return;
  // What was written is taken back next, so it is read anew.
  DataSyncUtils::dictDataSync = std::move(journal_);
  // Only drops the values from memory. The stored texts are rolled back after this body, when
  // transaction_ ends, so nothing may read a category in between.
  DataManager::GetDataModel().LoadAllDatas();
}

DataWorldmap& DataManager::GetDataWorld(int mapId) {
  // An existing entry is left as it is. References stay valid when other worlds are added, because
  // a std::map does not move its elements.
  return dataModel.worldmaps.try_emplace(mapId, mapId).first->second;
}
DataRestaurant& DataManager::GetDataRes(int resId) {
  return dataModel.restaurants.try_emplace(resId, resId).first->second;
}

void DataManager::SetWorldmapLevels(int mapId, int levelId) {
  // A lower level is ignored: with 12 unlocked, a call with 7 changes nothing.
  if (levelId >= GetWorldmapLevels(mapId)) GetDataWorld(mapId).Levels = levelId;
}

int DataManager::GetNewestMapId() {
  // Goes from the highest world down, so the first one started is the newest. World 1 is the
  // answer even if it was not started.
  for (int world : {3, 2})
    if (GetWorldmapLevels(world) >= 1) return world;
  return 1;
}

int DataManager::GetLevelStage(int mapId, int levelId) {
  return std::clamp(GetDataWorld(mapId).dataLevelStage.GetInt(Cat(levelId), 0), 0, 3);
}
void DataManager::SetLevelStage(int mapId, int levelId, int levelStage) {
  if (levelStage == 0 || levelStage >= GetLevelStage(mapId, levelId))
    GetDataWorld(mapId).dataLevelStage.SetInt(Cat(levelId), levelStage);
}

int DataManager::GetItemKeyData(int mapId, int levelId) {
  return GetDataWorld(mapId).dataKeycard.Get(levelId).key;
}
int DataManager::GetItemCardData(int mapId, int levelId) {
  return GetDataWorld(mapId).dataKeycard.Get(levelId).card;
}

namespace {
void SetEarned(int world, int level, int ModelKeyCardData::* what, int number) {
  DataKeycard& keycard = DataManager::GetDataWorld(world).dataKeycard;
  // The whole record is read and written back with one member changed, so setting the key keeps
  // the card and the other way round.
  ModelKeyCardData record = keycard.Get(level);
  record.*what = number;
  keycard.SetData(record);
}
}  // namespace
void DataManager::SetItemKeyData(int mapId, int levelId, int num) {
  SetEarned(mapId, levelId, &ModelKeyCardData::key, num);
}
void DataManager::SyncKey(int id, int num) { SetItemKeyData(RunState::IDWorldMap, id, num); }
void DataManager::SyncCard(int id, int num) {
  SetEarned(RunState::IDWorldMap, id, &ModelKeyCardData::card, num);
}

int DataManager::GetItemUpgradeData(int restaurantId, int itemId) {
  return GetDataRes(restaurantId).dataUpgrade.Get(itemId).lvl;
}
int DataManager::GetEffectUpgradeData(int restaurantId, int itemId) {
  return GetDataRes(restaurantId).dataUpgrade.Get(itemId).effgp;
}

int DataManager::GetTutorial(std::string_view key) { return dataModel.tutorial.GetInt(key, 0); }
void DataManager::SetTutorial(std::string_view key, int state) { dataModel.tutorial.SetInt(key, state); }
