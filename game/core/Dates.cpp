/*
 * Turns dates into text of fixed width and back, accepting only text that it would have written
 * itself. It also clears the counters that belong to one day, and counts the days since the time
 * kept in TimeActiveGame.
 */
#include "game/core/Dates.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/core/Stamp.h"
#include "game/data/DataManager.h"

std::string Dates::ConvertTimeToString(DateTime time) {
  char text[64];
  std::snprintf(text, sizeof text, "%04d/%02d/%02d %02d:%02d:%02d", time.Year(), time.Month(), time.Day(),
                time.Hour(), time.Minute(), time.Second());
  return text;
}

bool Dates::TryParseExactFormat(std::string_view time, DateTime& value) {
  value = DateTime::Of(1, 1, 1);
  constexpr std::string_view form = "0000/00/00 00:00:00";
  if (time.size() != form.size()) return false;
  // A '0' in the form stands for any digit; every other character must match exactly. This makes
  // the fixed offsets below valid.
  for (size_t i = 0; i < form.size(); ++i)
    if (form[i] == '0' ? !std::isdigit(static_cast<unsigned char>(time[i])) : time[i] != form[i])
      return false;

  auto part = [&](size_t at, size_t length) { return IntOf(time.substr(at, length)); };
  DateTime read = DateTime::Of(part(0, 4), part(5, 2), part(8, 2), part(11, 2), part(14, 2), part(17, 2));
  // Writing the date again exposes impossible parts: no real date gives back "2024/02/30
  // 00:00:00", so it is refused.
  if (part(0, 4) < 1 || ConvertTimeToString(read) != time) return false;  // no such day or hour
  value = read;
  return true;
}

void Dates::CheckCurrentDay() {
  Preferences::Transaction together;
  if (Stamp("CurentDay").TurnDay()) Preferences::SetInt("Num_IAPAds", 0);
}

// Does not look at the date itself; the caller decides when a day is new. Keys are deleted rather
// than set to 0, so their readers fall back to their own defaults.
void Dates::ResetVariableNewDay() {
  SaveTransaction together;
  for (const char* key : {"FREE_SPIN",
                          "FREE_SPIN_DAILY",
                          "FREE_SPIN_ADS",
                          "ADS_SPIN",
                          "FREE_NMC_ADS_QUANTITY",
                          "FREE_NMT_ADS_QUANTITY",
                          "FREE_2ND_CHANCE_ADS_QUANTITY",
                          "CONVERT_ADS_QUANTITY",
                          "ADS_HEART",
                          "ADS_HEART_TIME_1",
                          "ADS_FREECOINS",
                          "ADS_CARD",
                          "TIME_CARD_WATCH_ADS",
                          "ADS_GAMEWIN",
                          "ADS_GAMEWIN_TIME_1",
                          "TIME_SPIN_ADS_1",
                          "ADSINTER_UPGRADE",
                          "ADSINTER_GAMEWIN",
                          "ADSINTER_GAMELOSE_RETRY",
                          "ADSINTER_GAMELOSE_CLOSE"})
    Preferences::Delete(key);
  DataManager::m_DataDecorate.NumAdsDecoMissionWatched = 0;
}

bool Dates::CheckActive2Day() {
  // The stamp must be set, because a missing one has age 0 and would pass as the first day.
  return Stamp(DataManager::m_DataCurrency.TimeActiveGame).Get() && CheckActiveGame() < 3;
}

int Dates::CheckActiveGame() {
  // Full spans of 86400 seconds, not calendar days: 172799 seconds are still 1 day.
  return int(Stamp(DataManager::m_DataCurrency.TimeActiveGame).Age().value_or(0) / 86400);
}

bool Dates::IsNumber(std::string_view value) {
  return std::ranges::all_of(value, [](unsigned char letter) { return std::isdigit(letter); });
}
