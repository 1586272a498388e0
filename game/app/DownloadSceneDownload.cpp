/*
 * Runs the download of the world 2 map and shows its progress; both an installed map and a player
 * who leaves end in DataController::StartGame.
 */
#include "game/app/DownloadSceneDownload.h"

#include "engine/objects/Templates.h"
#include "game/app/ArchiveDownload.h"
#include "game/app/DataController.h"
#include "game/app/ListUrl.h"
#include "game/app/NoInternet.h"
#include "game/core/GameSetting.h"

COMPONENT(DownloadSceneDownload, Component);

void DownloadSceneDownload::OnEnabled() {
  Instance = this;
  Reload();
}

// Made on first use and found on the object afterwards, so a reload keeps the same download and
// its callbacks are set once.
ArchiveDownload& DownloadSceneDownload::Download() {
  ArchiveDownload* download = object().Get<ArchiveDownload>();
  if (download) return *download;
  download = &object().Add<ArchiveDownload>();
  download->onChanged = [this] { Show(); };
  download->onInstalled = [this] { Run(HandBack()); };
  download->onOffline = [] { UINoInternetHandle::OpenForDownload(); };
  return *download;
}

void DownloadSceneDownload::Reload() {
  Download().Start(MapOfWorld2(location));
  Show();
}

void DownloadSceneDownload::Show() {
  txtProgress->SetText(DownloadText(&Download()));
  progressBar->value = Download().Progress();
}

Sequence DownloadSceneDownload::HandBack() {
  co_await Seconds(1);
  GameSetting::LoadBundleMap2("map2");
  DataController::Instance->StartGame();
}

void DownloadSceneDownload::Leave() {
  Download().Cancel();
  // Set before StartGame, or the start would still find the player in world 2 without its map.
  GameSetting::IDWorldMap = 1;
  DataController::Instance->StartGame();
}
