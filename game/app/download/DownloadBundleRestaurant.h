#pragma once
// Fetches a restaurant of world 2. Its button on the map is away meanwhile.
#include <optional>

#include "game/app/download/DownloadHandle.h"
#include "game/core/LevelChoice.h"

class DownloadBundleRestaurant : public DownloadPopup {
 public:
  static inline Ref<DownloadBundleRestaurant> Instance;
  static inline int IndexDownload = 0;  // the restaurant that was asked for last, less 1

  Ref<Image> imgRestaurant;
  FIELDS(DownloadBundleRestaurant, imgRestaurant, IndexDownload, StartDownloadRes)

  void StartDownloadRes(int restaurant);  // 5 to 8; the others come with the game
  // For a level that the player wants to play. Its board comes back when the restaurant is there. False when
  // the player was told that there is no connection.
  static bool FetchFor(const LevelChoice& level);
  static bool IsLevelDue();
  static void OpenLevel();

  NamePopups GetNamePopup() const override { return NamePopups::DownloadBundleRestaurant; }
  void Reload() override;
  void CloseDownload() override;
  void CheckDisconnect() override;
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  static inline std::optional<LevelChoice> waiting_;
};
