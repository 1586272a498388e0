/*
 * Sets names, hooks and a default world at once, and leaves the saved data and the first scene to
 * the start callback.
 */
#include "game/app/Zestoria.h"

#include "engine/objects/Scenes.h"
#include "game/core/GameSetting.h"
#include "game/core/PlayerPrefKey.h"
#include "game/data/DataSyncUtils.h"
#include "game/ui/popups/ServiceCard.h"

Program Zestoria() {
  // A scene's number is its place, counted from 0. The empty name keeps Decorate2 at 5, where
  // IsDecoration looks for it.
  Scenes::SetNames({"DownloadData", "Map1", "Map2", "Decorate1", "", "Decorate2", "Gameplay"});
  Preferences::onNewKey = PlayerPrefKey::Check;
  GameSetting::IDWorldMap = 1;  // for scenes that are shown without the start-up
  DeviceCard::show = ServiceCard::Open;
  return {.name = "Zestoria", .start = [] {
            DataSyncUtils::Examine();
            DataSyncUtils::FindLostChanges();
            Scenes::ShowNow("DownloadData");
          }};
}
