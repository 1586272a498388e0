/*
 * Moves the sign-in token from the save to the secret store, and works out the season's remaining
 * time from its saved start.
 */
#include "game/data/DataCategories.h"

#include "engine/storage/Secrets.h"
#include "game/core/Dates.h"
#include "game/core/Stamp.h"

std::string DataSocial::TokenSource::Get() const {
  // Earlier versions kept it in the save.
  if (std::string old = owner.GetString("fbToken"); !old.empty()) {
    Secrets::Set("fbToken", old);
    owner.Delete("fbToken");
  }
  return Secrets::Get("fbToken");
}
void DataSocial::TokenSource::Set(const std::string& token) {
  // Without this, Get would find a token left in the save and write it over the new one.
  owner.Delete("fbToken");
  Secrets::Set("fbToken", token);
}

void DataSeasonPass::Begin() {
  // A start that is already saved stays, so a second call does not lengthen the season.
  if (SSP_TIME_START.empty()) SSP_TIME_START = Dates::ConvertTimeToString(DateTime::UtcNow());
}

bool DataSeasonPass::HasEnded() { return !SSP_TIME_START.empty() && !IsRunning(); }

double DataSeasonPass::SecondsLeft() {
  constexpr double length = 30 * 86400;
  constexpr Stamp seenAhead{"SSP_START_AHEAD", DateTime::UtcNow};
  const auto start = Stamp(SSP_TIME_START, DateTime::UtcNow).Get(seenAhead);
  return start ? start->AddSeconds(length) - DateTime::UtcNow() : 0;
}
