/*
 * Gives each world and restaurant its storage prefix and hands it on to the categories nested
 * inside, which load after their owner. Whatever changes a world's coins ends in ChangeCoins,
 * which stores first and then tells listeners.
 */
#include "game/data/DataWorldmap.h"

#include "game/data/DataManager.h"

DataWorldmap::DataWorldmap(int id) : Id(id) { SetPrefix(Cat(DataKey::DataCategory::WorldMap, id)); }

// Nested prefixes end in this one, so two worlds never share records. A new nested category has to
// get its prefix here, too.
void DataWorldmap::SetPrefix(std::string_view prefix) {
  DataManagerBase::SetPrefix(prefix);
  dataLevelStage.SetPrefix(Cat(DataKey::DataCategory::LevelStage, "_", prefix));
  dataKeycard.SetPrefix(Cat(DataKey::DataCategory::KeyCard, "_", prefix));
}

int DataWorldmap::Coins() { return GetInt(DataKey::WorldmapKey::Coins, firstCoins); }

void DataWorldmap::CostCoin(int delta, bool raiseEvents) {
  DataSyncUtils::NotePlay();
  // Widened before the minus, since negating the lowest int would overflow. From 200 coins, a cost
  // of 50 stores 150, and the event carries 50.
  ChangeCoins(CappedSum(Coins(), -int64_t(delta)), delta, raiseEvents);
}

void DataWorldmap::ChangeCoins(int coins, int delta, bool raiseEvents) {
  // Stored before the event, so a listener that calls Coins() gets the new balance.
  SetInt(DataKey::WorldmapKey::Coins, coins);
  if (raiseEvents) DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::COINS, delta);
}

void DataWorldmap::LoadAllDatas(std::string_view intDatas, std::string_view floatDatas,
                                std::string_view stringDatas) {
  DataManagerBase::LoadAllDatas(intDatas, floatDatas, stringDatas);
  dataLevelStage.LoadAllDatas();  // these have texts of their own
  dataKeycard.LoadAllDatas();
}
void DataWorldmap::DeleteAll() {
  DataManagerBase::DeleteAll();
  dataKeycard.DeleteAll();
}

DataRestaurant::DataRestaurant(int id) : Id(id) { SetPrefix(Cat(DataKey::DataCategory::Restaurant, id)); }

void DataRestaurant::SetPrefix(std::string_view prefix) {
  DataManagerBase::SetPrefix(prefix);
  dataUpgrade.SetPrefix(Cat(DataKey::DataCategory::Upgrade, "_", prefix));
}

bool DataRestaurant::NeedPlayEffectInGamePlay(std::string_view configName) {
  return dataUpgrade.Get(IntOf(configName)).effgp == 0;
}
void DataRestaurant::SavePlayEffectInGamePlay(std::string_view configName) {
  // A copy of the whole record: only effgp changes, and the other fields are written back as they
  // were.
  ModelUpgradeData record = dataUpgrade.Get(IntOf(configName));
  record.effgp = 1;
  dataUpgrade.SetData(record);
}

void DataRestaurant::LoadAllDatas(std::string_view intDatas, std::string_view floatDatas,
                                  std::string_view stringDatas) {
  DataManagerBase::LoadAllDatas(intDatas, floatDatas, stringDatas);
  dataUpgrade.LoadAllDatas();
}
void DataRestaurant::DeleteAll() {
  DataManagerBase::DeleteAll();
  dataUpgrade.DeleteAll();
}
