#pragma once
// How features reach adverts, analytics, notifications and the store's prices. Part of GameSetting; defined
// in game/services/PlatformCalls.cpp.
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/objects/Ref.h"

class LoadAds;
class Text;

struct PlatformCalls {
  static inline Ref<LoadAds> popupLoadAds;  // covers the screen while an advert loads

  static void CountLevelEnd();  // towards the next advert
  static void CountReturn();    // from a level, towards the offer to play without adverts
  static void showAdsGameWin(std::string_view adplace, int levelActive);  // after a level, when one is due
  static void showAdsMisionBigDecorate(std::string_view adplace);
  static void InitLoadAds(float time);  // seconds, at most
  static void RemoveLoadAds();

  static void OnLogEvent(std::string_view eventName, int data);
  // Also adds the highest level to `param`.
  static void AppsFlyerLogEvent(std::string_view eventName,
                                std::map<std::string, std::string>* param = nullptr);
  static std::string GetLevelTrackingFormat(int level);

  static void showLocalNotification(std::string_view content, float numberMinutes, int day);
  static void ScheduleNotification(float, std::string_view) {}
  static void SaveOneSignalUserID(std::string_view user_id);
  static std::string GetOneSignalUserID();
  static void showNoInternetPopup();

  // Prices by product; empty or 0 when the store has none.
  static std::string getIAPPriceText(std::string_view key);
  static float getIAPPriceInt(std::string_view key);
  static void setIAPPriceText(Text& text, std::string_view key, std::string_view default_value);

  FIELDS(PlatformCalls, InitLoadAds, RemoveLoadAds, GetLevelTrackingFormat, GetOneSignalUserID,
         showNoInternetPopup)
};
