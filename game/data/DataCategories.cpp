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
  owner.Delete("fbToken");
  Secrets::Set("fbToken", token);
}

void DataSeasonPass::Begin() {
  const Stamp start(SSP_TIME_START, DateTime::UtcNow);
  if (!start.Get() && !start.IsSet()) start.SetNow();
}

bool DataSeasonPass::IsRunning() const { return SecondsLeft() > 0 && !(SSP_CLAIMED_OUTTIME == "OK"); }

bool DataSeasonPass::HasEnded() const { return !SSP_TIME_START.empty() && !IsRunning(); }

double DataSeasonPass::SecondsLeft() const {
  DateTime start;
  if (!Dates::TryParseExactFormat(SSP_TIME_START.Get(), start)) return 0;
  return start.AddDays(30) - DateTime::UtcNow();
}
