/*
 * Packs the preferences of an account, its day and what is derived from them into one text per
 * user, and unpacks them on return.
 */
#include "game/data/LeftSave.h"

#include "game/core/PlayerPrefKey.h"
#include "game/data/DataManager.h"

namespace {
using enum PlayerPrefKey::Life;

std::string KeyOf(int user) { return Cat("LeftSave", user); }
}  // namespace

void LeftSave::Keep(int user) {
  // Ids of 0 and below keep nothing; guest, the largest int, passes.
  if (user > 0) Preferences::SetText(KeyOf(user), PlayerPrefKey::Pack({Account, Day, Derived}));
}

std::string LeftSave::Of(int user) { return Preferences::Text(KeyOf(user)); }

void LeftSave::Return(int user) {
  SaveTransaction together;
  // Changes noted for the save that is being replaced must not be pushed with the returning one.
  DataSyncUtils::ClearSyncDatas();
  PlayerPrefKey::Unpack(Of(user), {Account, Day, Derived});
  // Only now, since Unpack needed the text.
  Forget(user);
  DataSyncUtils::ReloadGameDatas();
}

void LeftSave::Forget(int user) { Preferences::Delete(KeyOf(user)); }
