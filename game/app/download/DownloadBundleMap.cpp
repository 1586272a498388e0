/*
 * Downloads the archive of a world's map while the present scene goes on. The two public starts
 * only describe the archive; Start refuses a second download and runs the first. Errors, a lost
 * connection and the end of the popup all pass through Release, which unlocks the world map.
 */
#include "game/app/download/DownloadBundleMap.h"

#include "game/app/DataController.h"
#include "game/app/ListUrl.h"
#include "game/map/hub/WorldMap.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/popups/UIController.h"

COMPONENT(DownloadBundleMap, DownloadPopup);

namespace {
// However it ended, nobody waits for it any more.
void Release() {
  // Also called from OnDestroyed, when other objects of the scene may be gone already, so each is
  // tested first.
  if (UIController::Instance) UIController::Instance->isLoadMapDone = false;
  if (!WorldMap::Instance) return;
  WorldMap::Instance->SetLockDownLoad(false);
  WorldMap::Instance->SetTextDownload();
}
}  // namespace

void DownloadBundleMap::OnCreated() {
  if (!Instance) Instance = this;
}

void DownloadBundleMap::StartDownloadMap2(const std::string& _location) { Start(1, MapOfWorld2(_location)); }

void DownloadBundleMap::StartDownloadMap3(const std::string& _location) {
  Start(2, {.address = ListUrl::UrlBundleMap3,
            .file = "map3.zip",
            .location = _location,
            .contents = {{"map3", PrefsKeyDownload::BundleMap3, ""}}});
}

void DownloadBundleMap::Start(int index, const ArchiveDownload::Request& request) {
  // Tested before anything is changed, so a refused call leaves the progress and IndexDownload of
  // the running download alone.
  if (IsRunning()) return;
  ResetProgress();
  IndexDownload = index;
  DownloadFile(request);
}

void DownloadBundleMap::Reload() {
  DownloadPopup::Reload();
  if (!CheckInterNet()) return;
  // Set only once there is a connection; Release clears it again.
  if (UIController::Instance) UIController::Instance->isLoadMapDone = true;
  StartDownloadMap2("Reload");
}

void DownloadBundleMap::OnDownloadError() {
  DownloadPopup::OnDownloadError();
  Release();
  if (DataController::Instance) DataController::Instance->CheckDisconnect();
  if (ObjectMap::Instance) ObjectMap::Instance->ResetClickNextWorld();
  if (UIController::Instance) UIController::Instance->InitNoInternetMap();
}

void DownloadBundleMap::CheckDisconnect() {
  DownloadPopup::CheckDisconnect();
  ShowError(true);  // no request is left to fail and show it
  Release();
}

void DownloadBundleMap::CloseDownload() {
  DownloadPopup::CloseDownload();
  Hide();
}

void DownloadBundleMap::OnDestroyed() {
  DownloadPopup::OnDestroyed();
  // A download that ended well has met neither error path, so the world map is unlocked here.
  Release();
  if (ObjectMap::Instance) ObjectMap::Instance->SetActiveAnimhandNewWord();
}
