/*
 * Changes to coins and gems pass through here: the balance is changed first, then analytics gets
 * the new total and the change, and the counters are redrawn on request. Lives are read with their
 * limits applied. The adverts' settings are first taken into preferences, then from there into the
 * controllers, so a start without new settings uses the stored ones.
 */
#include "game/core/GameConstan.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/rewards/Counters.h"

SHARED(GameConstan);

void GameConstan::AddCoin(const std::string& _changeType, const std::string& _desc,
                          const std::string& _detail, int number, bool refresh, bool customCoin,
                          int CustomIDMap) {
  const int world = customCoin ? CustomIDMap : GameSetting::IDWorldMap;
  // The sign picks the operation and is removed for spending: -50 takes away 50. The balance has
  // to change before GetCoin is asked for the total below.
  if (number < 0) DataManager::MinusWorldmapCoins(world, -number);
  else DataManager::AddWorldmapCoins(world, number);
  MyFirebaseTracking::SetUserProperties("PlayerCoins", Cat(GetCoin()));
  MyFirebaseTracking::TrackCoinChange(_changeType, _desc, _detail, number);
  if (refresh) Counters::Refresh();
}

void GameConstan::AddGem(const std::string& _changeType, const std::string& _desc, const std::string& _detail,
                         int number, bool refresh) {
  if (number < 0) DataManager::m_DataCurrency.CostGem(-number);
  else DataManager::m_DataCurrency.AddGem(number);
  MyFirebaseTracking::SetUserProperties("PlayerGems1", Cat(GetGem()));
  MyFirebaseTracking::TrackGemChange(_changeType, _desc, _detail, number);
  if (refresh) Counters::Refresh();
}

int GameConstan::GetCoin(bool customCoin, int IDMap) {
  return DataManager::GetWorldmapCoins(customCoin ? IDMap : GameSetting::IDWorldMap);
}
int GameConstan::GetGem() { return DataManager::m_DataCurrency.Gems; }

// Without a stored number the player has all lives. With a maximum of 5, a stored -2 is corrected
// to 0 in preferences, while a stored 7 is only returned as 5 and stays 7.
int GameConstan::GetHeart() {
  maxHeart = DataManager::m_DataCurrency.PlayerMaxHeart;
  const int hearts = Preferences::Int("PlayerHeart", maxHeart);
  if (hearts < 0) Preferences::SetInt("PlayerHeart", 0);
  return std::min(std::max(hearts, 0), maxHeart);
}

// The field maxHeart follows at the next GetHeart.
void GameConstan::SetMaxHeart(int Max) { DataManager::m_DataCurrency.PlayerMaxHeart = Max; }

std::string GameConstan::getMaxLevelPassed() {
  // Level and stars are both at least 1, so a new player is reported as "1-1".
  const int level = std::max(1, GameData::OnGetLevel());
  return Cat(level, "-", std::max(1, DataManager::GetLevelStage(GameSetting::IDWorldMap, level)));
}

void GameConstan::SetFullLevel() {
  for (auto [world, last] : {std::pair{1, 70}, {2, 90}, {3, 90}}) {
    for (int level = 1; level <= last; ++level) DataManager::SetLevelStage(world, level, 3);
    GameData::OnSetLevelUnlock(world, last);
  }
}

int GameConstan::GetNumberNotFire() { return Preferences::Int("BossterNofire"); }
int GameConstan::GetNumberDoubleCoin() { return Preferences::Int("BossterPrice"); }
int GameConstan::GetNumberFastCook() { return Preferences::Int("BossterTimer"); }
std::string GameConstan::MailSupport() {
  return Preferences::Text("MailSupport", Settings::Get().supportMail);
}
void GameConstan::SetMailSupport(const std::string& address) { Preferences::SetText("MailSupport", address); }
const std::string& GameConstan::URL_UPDATE() { return Settings::Get().storePage; }
int GameConstan::GetLanguage() { return Preferences::Int("Language", 1); }

void GameConstan::CheckIDAdmob(const std::map<std::string, std::string>* lstInfo) {
  auto tag = lstInfo ? lstInfo->find("idadmob") : decltype(lstInfo->end()){};
  // The value of "idadmob" serves as the mark of a set of settings: the others are copied only
  // when it differs from the stored one. The list is tested first, as without it the iterator
  // belongs to no map.
  if (lstInfo && tag != lstInfo->end() && Preferences::Get("idadmob") != Preferences::Value(tag->second)) {
    Preferences::Transaction together;
    for (auto [from, to] : {std::pair{"android_interstitial", "id_interstitial"},
                            {"android_reward", "id_reward"},
                            {"android_reward2", "id_reward2"},
                            {"android_reward3", "id_reward3"},
                            {"android_iron_source_key", "iron_source_key"}})
      if (auto found = lstInfo->find(from); found != lstInfo->end()) Preferences::SetText(to, found->second);
    // Text that is no number leaves the stored mediation type alone.
    int mediation = 0;
    if (auto found = lstInfo->find("mediation_type");
        found != lstInfo->end() && ReadNumber(found->second, mediation))
      Preferences::SetInt("mediation_type", mediation);
    Preferences::SetText("idadmob", tag->second);
  }

  // Runs on every call, with or without new settings. The controller's present id is the fallback,
  // so a missing key changes nothing.
  for (auto [key, id] : {std::pair{"id_interstitial", &AdmobController::ID_InterstitialAds},
                         {"id_reward", &AdmobController::ID_RewardAds1},
                         {"id_reward2", &AdmobController::ID_RewardAds2},
                         {"id_reward3", &AdmobController::ID_RewardAds3},
                         {"iron_source_key", &IronSourceController::IRONSOURCE_APP_KEY}})
    *id = Preferences::Text(key, *id);
  // Without the controller the ids are still set, but nothing is started. DoStart comes last so
  // that it finds the ids and the mediation type in place.
  if (!AllAdsController::Instance) return;
  AllAdsController& ads = *AllAdsController::Instance;
  ads.MediationType = Preferences::Int("mediation_type", ads.MediationType);
  ads.DoStart();
}

// Parts that are no numbers count as 0. Of versions that are equal as far as both go, the longer is higher.
bool GameConstan::compareString(std::string_view oldVersion, std::string_view newVersion) {
  if (newVersion.empty()) {
    ConnectDB::LoadInfoVersion();
    newVersion = GameSetting::strVersion;
  }
  const std::vector<std::string> before = Split(oldVersion, '.'), after = Split(newVersion, '.');
  // The first differing part decides, compared as numbers: from "1.9" to "1.10" is higher because
  // 10 is more than 9. Equal versions give false.
  for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
    if (const int from = IntOf(before[i]), to = IntOf(after[i]); from != to) return to > from;
  return after.size() > before.size();
}

std::string GameConstan::getSceneName(int idScene) {
  constexpr const char* names[] = {"DownloadData", "Map1", "Map2", "Map3", "Map4", "MainScene", "SyncData"};
  // Both ends are checked, so an id outside the list gives "unknown".
  return idScene >= 0 && idScene < int(std::size(names)) ? names[idScene] : "unknown";
}
