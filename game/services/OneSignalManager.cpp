/*
 * Starts the push service with the key from the settings, stores the device's id through
 * PlatformCalls and passes player tags on.
 */
#include "game/services/OneSignalManager.h"

#include "engine/device/Reports.h"
#include "engine/device/Settings.h"
#include "game/core/PlatformCalls.h"

COMPONENT(OneSignalManager, Component);

void OneSignalManager::DoInit() {
  // The flag is set before the start, so a second call does nothing.
  if (!Instance || std::exchange(Instance->doInit, true)) return;
  const std::string& APP_ID = Settings::Get().pushKey;
  Notifications::Start(APP_ID, [manager = Instance](const std::string& id) {
    if (manager && !id.empty()) PlatformCalls::SaveOneSignalUserID(id);
  });
  Log("Init onesignal ");
}

void OneSignalManager::SendTag(std::string_view tag, std::string_view TagValue) {
  Notifications::SetTag(tag, TagValue);
}
