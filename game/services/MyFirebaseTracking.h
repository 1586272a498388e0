#pragma once
// Tells analytics what the player does.
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Log.h"

class MyFirebaseTracking {
 public:
  static void SetUserProperties(std::string_view key, std::string_view value) { NotBuilt(); }
  static void TrackCoinChange(std::string_view type, std::string_view desc, std::string_view detail,
                              int change) {
    NotBuilt();
  }
  static void TrackGemChange(std::string_view type, std::string_view desc, std::string_view detail,
                             int change) {
    NotBuilt();
  }
  static void CompleteTutorial(std::string_view tutorialName) { NotBuilt(); }
  static void UseBoost(int boost_id) { NotBuilt(); }
  static void UserBoost() { NotBuilt(); }  // how many boosters of each kind the player has
  static void TrackStartRes(int restaurant) { NotBuilt(); }
  static void SetCurrentMap(int world) { NotBuilt(); }
  static void SetCurrentRes(int restaurant) { NotBuilt(); }
  static void SetStartVersion() { NotBuilt(); }
  static void LevelStart() { NotBuilt(); }
  static void TrackLoadSceneStart(std::string_view before, std::string_view after) { NotBuilt(); }
  static void TrackDownloadScene_Done() { NotBuilt(); }
  // Downloads, by where the player asked for them.
  static void TrackClickDownload(std::string_view location) { NotBuilt(); }
  static void TrackDownloading(std::string_view location) { NotBuilt(); }
  static void TrackDownloadDone(std::string_view location) { NotBuilt(); }
  static void TrackDownloadFail(std::string_view location, std::string_view reason) { NotBuilt(); }
  static void TrackFreezeDownload(std::string_view location, std::string_view part) { NotBuilt(); }
  static void TrackingGamewin() { NotBuilt(); }
  static void TrackingGamewinExtra() { NotBuilt(); }
  static void TrackingGamelose(int typelose) { NotBuilt(); }
  static void TrackingGameloseExtra(int typelose) { NotBuilt(); }
  static void TrackLevelGamewin(int coinsFood, int coinsCombo, int coinsTip) { NotBuilt(); }
  static void TrackAdsDoubleCoin(int restaurant, int firstLevel, int lastLevel, bool tester) { NotBuilt(); }
  static void TrackAdsLandMark(int restaurant, int firstLevel) { NotBuilt(); }
  static void TrackGetFullKeyGroup(int restaurant, int firstLevel, int lastLevel, bool tester) { NotBuilt(); }
  static void TrackCompleteRes(int restaurant, bool tester) { NotBuilt(); }
  static void TrackRate45() { NotBuilt(); }  // likes the game
  static void TrackRate13() { NotBuilt(); }  // writes to us instead
  static void TrackServerCus(int map, int level, int customer, const std::string& order) { NotBuilt(); }
  // Of the event "Buy_Boost", by key.
  static void SpendCurrencyBoost(const std::map<std::string, Json>& values) { NotBuilt(); }
};
