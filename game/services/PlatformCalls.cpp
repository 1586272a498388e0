/*
 * Carries requests from the rest of the game to adverts, analytics, notifications and the store's
 * price lists. The interstitial after a level runs on a saved counter: CountLevelEnd raises it and
 * showAdsGameWin spends it. Players with a filled NoAds entry are left out of both. Prices are
 * read from the shared caches, with a fallback for products not found there.
 */
#include "game/core/PlatformCalls.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Reports.h"
#include "engine/device/SocialNetwork.h"
#include "engine/draw/Image.h"
#include "engine/objects/Templates.h"
#include "game/app/LoadAds.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/services/AllAdsController.h"
#include "game/services/SkeletonIRVExample.h"
#include "game/services/ads/RewardedInterstitialAds.h"
#include "game/ui/popups/UIController.h"

namespace {
bool HasNoAds() { return !DataManager::m_DataCurrency.NoAds.Get().empty(); }

void ShowInterstitial(std::string_view place, std::string_view event) {
  if (AllAdsController::Instance) AllAdsController::Instance->ShowInterstitial(place);
  // The event is sent whether or not an advert could be shown, so it counts requests.
  PlatformCalls::OnLogEvent(event, 1);
}

template <class T>
T PriceOf(const std::map<std::string, T>& prices, std::string_view key, T fallback) {
  // A map with string keys and the default order can't look up a string_view, so the key is
  // copied.
  auto found = prices.find(std::string(key));
  return found == prices.end() ? fallback : found->second;
}
}  // namespace

void PlatformCalls::CountLevelEnd() {
  // Counts even while Tuning has adverts switched off, so one may be due at once after they are
  // switched on.
  if (!HasNoAds()) Preferences::SetInt("MaxAdsEndgameTemp", Preferences::Int("MaxAdsEndgameTemp") + 1);
}

// Counts to ten, then stays at 0 until the offer was made.
void PlatformCalls::CountReturn() {
  int& returns = RunState::NoAdsCount;
  if (RunState::showNoAds && returns >= 1) returns = returns == 10 ? 0 : returns + 1;
}

void PlatformCalls::showAdsGameWin(std::string_view adplace, int levelActive) {
  if (RunState::IDWorldMap == 1 && levelActive < RunState::LEVEL_UNLOCK_ADS_INTERTISAL) return;
  if (HasNoAds() || !Tuning::Ads_On || !Tuning::State_AdsWin) return;
  // With Ads_Num at 3, counts 1 and 2 return here and the third counted end gets through.
  if (Preferences::Int("MaxAdsEndgameTemp") < Tuning::Ads_Num) return;  // level ends since the last one
  // Set back before anything is shown: if no advert appears, the count still starts over.
  Preferences::SetInt("MaxAdsEndgameTemp", 0);
  RunState::wasInterrupted = true;
  RunState::showNoAds = GameData::OnGetLevel(1) >= ConnectDB::_objIAP.LevelUnlock;  // its offer may come
  // The plain interstitial is the second choice, for when OfferAfterLevel turns the request down.
  if (!RewardedInterstitialAds::OfferAfterLevel(adplace == "GameWin"))
    ShowInterstitial(adplace, "Ads GameWin");
}

void PlatformCalls::showAdsMisionBigDecorate(std::string_view adplace) {
  if (!HasNoAds()) ShowInterstitial(adplace, "Ads MissionbigDecorate");
}

void PlatformCalls::InitLoadAds(float time) {
  // A cover that is still up keeps its own time; a second call doesn't lengthen it.
  if (popupLoadAds) return;
  try {
    popupLoadAds = Templates::Create("Prefab/LoadAds", Object::FindAny("Canvas")).Need<LoadAds>();
    popupLoadAds->object().SetActive(true);
    popupLoadAds->SefDestroyLoad(time);
  } catch (const std::exception& error) {
    LogError(Cat("no cover while an advert loads: ", error.what()));
  }
}

void PlatformCalls::RemoveLoadAds() {
  if (popupLoadAds) popupLoadAds->SefDestroyLoad(0.1f);
}

void PlatformCalls::OnLogEvent(std::string_view eventName, int data) {
  // The name is also the only key of the data: "Ads GameWin" with 1 sends {"Ads GameWin": 1}.
  SocialNetwork::Event(eventName, Json::Object({{std::string(eventName), data}}));
}

void PlatformCalls::AppsFlyerLogEvent(std::string_view eventName, std::map<std::string, std::string>* param) {
  std::map<std::string, std::string> own;
  // A map from the caller is written to: its LevelUnlock entry is added or replaced.
  if (!param) param = &own;
  (*param)["LevelUnlock"] = Cat(DataManager::GetWorldmapLevels(RunState::IDWorldMap));
  Attribution::Event(eventName, ToJson(*param));
}

std::string PlatformCalls::GetLevelTrackingFormat(int level) { return Cat(level); }

void PlatformCalls::showLocalNotification(std::string_view content, float numberMinutes, int) {
  Notifications::Schedule(Random::Range(0, INT32_MAX), "Zestoria", content, numberMinutes * 60);
}

void PlatformCalls::SaveOneSignalUserID(std::string_view user_id) {
  Preferences::SetText("onesignal_user_id", user_id);
}
std::string PlatformCalls::GetOneSignalUserID() { return Preferences::Text("onesignal_user_id"); }

void PlatformCalls::showNoInternetPopup() {
  if (UIController::Instance) UIController::Instance->InitUINoInternetEvent();
}

std::string PlatformCalls::getIAPPriceText(std::string_view key) {
  return PriceOf(SharedCaches::localPriceDictionary, key, std::string());
}
float PlatformCalls::getIAPPriceInt(std::string_view key) {
  // 0 stands for a product whose price isn't known, so test for it before calculating.
  return PriceOf(SharedCaches::_priceDictionary, key, 0.f);
}
void PlatformCalls::setIAPPriceText(Text& text, std::string_view key, std::string_view default_value) {
  text.SetText(PriceOf(SharedCaches::localPriceDictionary, key, std::string(default_value)));
}

bool GameConstan::HasInternet() {
  // False until the SkeletonIRVExample object exists.
  return SkeletonIRVExample::Instance && SkeletonIRVExample::Instance->HasInternet();
}
