#include "game/data/LeftSave.h"

#include <algorithm>

#include "game/core/Dates.h"
#include "game/core/GameConstan.h"
#include "game/core/PlayerPrefKey.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"

namespace {
using enum PlayerPrefKey::Life;

std::string KeyOf(int user) { return Cat("LeftSave", user); }
}  // namespace

void LeftSave::Keep(int user) {
  if (user > 0) Preferences::SetText(KeyOf(user), PlayerPrefKey::Pack({Account, Day, Derived}));
}

std::string LeftSave::Of(int user) { return Preferences::Text(KeyOf(user)); }

void LeftSave::Return(int user) {
  const std::string left = Of(user);
  if (left.empty()) return;
  SaveTransaction together;
  const Receipts::Book paid = Receipts::Here();
  DataSyncUtils::ClearSyncDatas();
  PlayerPrefKey::Unpack(left, {Account, Day, Derived});
  Forget(user);
  DataSyncUtils::ReloadGameDatas();
  Receipts::GrantMissing(paid, true);
}

void LeftSave::ReturnLives(int user) {
  const Json left = Json::Parse(Of(user));
  DateTime since;
  if (!Dates::TryParseExactFormat(Json::Parse(left["cr_s"].Text())["time_heart_infinity1"].Text(), since))
    return;
  const int passed = int(std::max(DateTime::UtcNow() - since, 0.0) / 60);
  if (const int minutes = left["TIME_INFINITY_HEART"].Int() - passed; minutes > 0)
    GameConstan::AddInfinityHeart(minutes);
}

void LeftSave::Forget(int user) { Preferences::Delete(KeyOf(user)); }
