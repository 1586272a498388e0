#include "game/data/DataCategories.h"

#include <algorithm>

#include "engine/storage/Secrets.h"
#include "game/core/Dates.h"

std::string DataSocial::TokenSource::Get() const {
  // Earlier versions kept it in the save.
  if (std::string old = owner.GetString("fbToken"); !old.empty()) {
    Secrets::Set("fbToken", old);
    owner.Delete("fbToken");
  }
  return Secrets::Get("fbToken");
}
void DataSocial::TokenSource::Set(const std::string& token) {
  owner.Delete("fbToken");
  Secrets::Set("fbToken", token);
}

void DataSeasonPass::Begin() {
  if (SSP_TIME_START.empty()) SSP_TIME_START = Dates::ConvertTimeToString(DateTime::UtcNow());
}

bool DataSeasonPass::HasEnded() const { return !SSP_TIME_START.empty() && !IsRunning(); }

double DataSeasonPass::SecondsLeft() const {
  constexpr double length = 30 * 86400;
  DateTime start;
  if (!Dates::TryParseExactFormat(SSP_TIME_START.Get(), start)) return 0;
  return std::min(start.AddSeconds(length) - DateTime::UtcNow(), length);
}
