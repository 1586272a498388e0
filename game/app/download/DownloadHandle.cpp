#include "game/app/download/DownloadHandle.h"

#include "engine/base/Text.h"
#include "game/app/download/DownloadBundleMap.h"
#include "game/app/download/DownloadBundleRestaurant.h"
#include "game/map/path/ObjectMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"

COMPONENT(DownloadHandle, PopupBase);
COMPONENT(DownloadPopup, DownloadHandle);

void DownloadHandle::DownloadFile(ArchiveDownload::Request request) {
  if (!download_) {
    download_ = object().Add<ArchiveDownload>();
    download_->onChanged = [this] { OnProgress(download_->Progress()); };
    download_->onFailed = [this] { OnDownloadError(); };
    download_->onInstalled = [this] { Finish(); };
  }
  isError = isDownloadComplete = false;
  isStartDownload = true;
  _currentLocation = request.location;
  request.again = false;
  download_->Start(std::move(request));
  if (ObjectMap::Instance) ObjectMap::Instance->SetActiveAnimhandNewWord();
}

void DownloadHandle::Finish() {
  isStartDownload = false;
  isDownloadComplete = true;
  OnSavedToDisk();
  if (DownloadBundleMap::Instance) DownloadBundleMap::Instance->Hide();
  if (DownloadBundleRestaurant::Instance) DownloadBundleRestaurant::Instance->Hide();
}

void DownloadHandle::OnProgress(float _progress) {
  percentage = _progress * 100;
  if (txtProgress) txtProgress->ChangeContent(Cat(int(percentage), "%"));
  if (imgProgress) imgProgress->fillAmount = _progress;
  if (progressBar) progressBar->SetNow(_progress);
}

void DownloadHandle::ResetProgress() { OnProgress(0); }

bool DownloadHandle::CheckInterNet() { return RequireInternet(); }

// Else the request would go on writing the file that the next one writes.
void DownloadHandle::Cancel() {
  if (download_) download_->Cancel();
}

void DownloadHandle::CheckDisconnect() {
  Cancel();
  if (!std::exchange(isError, true)) MyFirebaseTracking::TrackDownloadFail(_currentLocation, "No Internet");
}

void DownloadHandle::Reload() { Click(); }

void DownloadHandle::CloseDownload() {
  Cancel();
  isStartDownload = isDownloadComplete = false;
  MyFirebaseTracking::TrackCloseDownload(_currentLocation, "CloseDownload");
}

// With its scene, say.
void DownloadHandle::OnDestroyed() {
  if (!_currentLocation.empty() && !DownloadBundleMap::Instance && !DownloadBundleRestaurant::Instance)
    isStartDownload = false;
}

void DownloadPopup::OnStarted() {
  btnReload->onClick.Add(*this, [this] { Reload(); });
  btnClose->onClick.Add(*this, [this] { CloseDownload(); });
}

void DownloadPopup::ShowError(bool shown) {
  for (const Ref<Object>& part : {UIDowload, LoadingDownload}) part->SetActive(!shown);
  for (const Ref<Object>& part : {ConnectError, Blen}) part->SetActive(shown);
}

void DownloadPopup::ResetProgress() {
  DownloadHandle::ResetProgress();
  ShowError(false);
}

void DownloadPopup::OnDownloadError() {
  DownloadHandle::OnDownloadError();
  ShowError(true);
}
