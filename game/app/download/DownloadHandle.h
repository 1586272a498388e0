#pragma once
// What fetches one bundle while the player watches. It never tries again by itself: that is up to the player.
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "game/app/ArchiveDownload.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class DownloadHandle : public PopupBase {
 public:
  // Of the download that was started last.
  static inline bool isError = false;  // its failure was reported
  static inline bool isStartDownload = false, isDownloadComplete = false;

  Ref<TextStyle> txtProgress;  // each of the three may be missing
  Ref<Image> imgProgress;
  Ref<ProgressBar> progressBar;
  float percentage = 0;
  std::string _currentLocation;  // for analytics
  FIELDS(DownloadHandle, txtProgress, imgProgress, progressBar, percentage, _currentLocation, Reload,
         CloseDownload, CheckDisconnect, CheckStateDownload)

  static bool CheckStateDownload() { return !isStartDownload || isDownloadComplete; }  // none is under way

  void DownloadFile(ArchiveDownload::Request request);  // one that is running goes on instead
  bool CheckInterNet();                                 // without a connection it tells the player
  virtual void Reload();                                // the player wants it again
  virtual void CloseDownload();                         // or gives up
  virtual void CheckDisconnect();                       // the connection is lost

  void OnDestroyed() override;

 protected:
  bool IsRunning() const { return download_ && download_->IsRunning(); }
  virtual void ResetProgress();
  virtual void OnProgress(float _progress);
  virtual void OnDownloadError() { isError = true; }
  virtual void OnSavedToDisk() {}  // it is unpacked, checked and in place, and its version is noted

 private:
  Ref<ArchiveDownload> download_;
  void Cancel();
  void Finish();
};

// A small sign with the progress, which leaves the screen to the player; after an error, a question.
class DownloadPopup : public DownloadHandle {
 public:
  Ref<Object> UIDowload, LoadingDownload;  // the sign, and the progress on it
  Ref<Object> ConnectError, Blen;          // the question, and the dark behind it
  Ref<Button> btnReload, btnClose;
  FIELDS(DownloadPopup, UIDowload, LoadingDownload, ConnectError, Blen, btnReload, btnClose)

  void OnStarted() override;

 protected:
  void ShowError(bool shown);
  void ResetProgress() override;
  void OnDownloadError() override;
};
