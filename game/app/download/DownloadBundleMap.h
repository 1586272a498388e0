#pragma once
// Fetches the map of another world while the player stays where they are.
#include "game/app/download/DownloadHandle.h"

class DownloadBundleMap : public DownloadPopup {
 public:
  static inline Ref<DownloadBundleMap> Instance;

  int IndexDownload = 0;  // the world, less 1
  FIELDS(DownloadBundleMap, IndexDownload, SetIndexDowload, StartDownloadMap2, StartDownloadMap3)

  void SetIndexDowload(int index) { IndexDownload = index; }
  void StartDownloadMap2(const std::string& _location);  // with its first restaurant
  void StartDownloadMap3(const std::string& _location);  // fails as long as there is no such world

  NamePopups GetNamePopup() const override { return NamePopups::DownLoadBundleMap; }
  void Reload() override;  // always world 2
  void CloseDownload() override;
  void CheckDisconnect() override;
  void OnCreated() override;
  void OnDestroyed() override;

 protected:
  void OnDownloadError() override;

 private:
  void Start(int index, const ArchiveDownload::Request& request);
};
