// Takes over a record of the player's progress that waits in the preferences.
#include "game/app/DataController.h"
#include "game/app/DownloadSceneDownload.h"
#include "game/social/NotificationCenter.h"

void DataController::OnEnabled() {
  Instance = this;
  NotificationCenter& center = *NotificationCenter::Instance();
  center.AddObserver(*this, "OnChoiceAProgressDevice");
  center.AddObserver(*this, "DetectInfoAfterLogin");
  Preferences::Delete("isUpdateAvailable");  // a notice of an update is put off for one run only
}

void DataController::OnDisabled() {
  Instance = nullptr;
  if (NotificationCenter* center = NotificationCenter::Instance())
    for (const char* name : {"OnChoiceAProgressDevice", "DetectInfoAfterLogin"})
      center->RemoveObserver(*this, name);
}

void DataController::UpdateUISync() {
  cloudDataModel = {.ForceSyncServerData = Preferences::Text("SYNC_DATA_CLOUD", "{}"),
                    .ForceSyncDeleteOldKey = Preferences::Int("SYNC_DATA_CLOUD_DELKEY")};
  const Json record = Json::Parse(cloudDataModel.ForceSyncServerData);
  if (!record.IsObject()) {
    if (!Trim(cloudDataModel.ForceSyncServerData).empty()) Log("the record of the progress is unreadable");
    return StartGame();
  }
  cloudDataModel.max_level = record["MAX_LEVEL"].AsText();
  clickChoiceProgress();
}

void DataController::clickChoiceProgress() {
  NotificationCenter::Instance()->PostNotification(this, "OnChoiceAProgressDevice",
                                                   Json::Object({{"type", "CLOUD"}}));
}

void DataController::OnChoiceAProgressDevice() {
  const std::string& reached = cloudDataModel.max_level;  // "95-2": levels of all worlds together, and stars
  const int levels = IntOf(reached.substr(0, reached.find('-')));
  {
    Preferences::Transaction together;
    for (const char* key :
         {"IS_NEED_CHOICE_SYNC", "SYNC_DATA_CLOUD", "SYNC_DATA_CLOUD_DELKEY", "SYNC_LAST_TIME_CLOUD"})
      Preferences::Delete(key);
    for (auto [world, after, gate] : {std::tuple{1, 90, 90}, {2, 210, 120}}) {
      if (levels <= after) break;
      Preferences::SetInt(Cat("CurentKey", world), gate);
      Preferences::SetText(Cat("UnlockWorld", world + 1), "ok");
    }
  }
  if (!reached.empty()) GameSetting::IDWorldMap = levels > 90 ? 2 : 1;  // there is no map beyond world 2
  ConnectDB::InitStar();
  objDownload->location = "SyncData";
  StartGame();  // which fetches the map first, where it is missing
}
