/*
 * Downloads the archive of one restaurant, either from its button on the map or for a level the
 * player wants to play. FetchFor starts the download and notes the level in waiting_; once
 * IsLevelDue agrees, OpenLevel opens it and clears the note. OnDestroyed drops a level that isn't
 * due and has the map check its signs. The map's button handlers stand here too, because they
 * count restaurants from the same kFirst.
 */
#include "game/app/download/DownloadBundleRestaurant.h"

#include "engine/base/Text.h"
#include "game/app/ListUrl.h"
#include "game/core/GameSetting.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/popups/UIController.h"

COMPONENT(DownloadBundleRestaurant, DownloadPopup);

namespace {
constexpr int kFirst = 5;  // the restaurant with the first address and the first button
constexpr const char* kAddresses[] = {ListUrl::UrlBundleRes5, ListUrl::UrlBundleRes6, ListUrl::UrlBundleRes7,
                                      ListUrl::UrlBundleRes8};
}  // namespace

void DownloadBundleRestaurant::OnCreated() {
  if (!Instance) Instance = this;
}

void DownloadBundleRestaurant::StartDownloadRes(int restaurant) {
  // A restaurant below 5 wraps around to a huge number, so the one comparison below refuses both
  // ends: 5 gives place 0, 8 gives 3, and both 4 and 9 are turned away.
  const size_t place = size_t(restaurant - kFirst);
  if (place >= std::size(kAddresses) || IsRunning() || !CheckInterNet()) return;
  ResetProgress();
  // Without a map or a button for this place the download still runs, only without the picture.
  if (ObjectMap* map = ObjectMap::Instance.Get(); map && place < map->lstDownloadBtn.size()) {
    map->lstDownloadBtn[place]->SetActive(false);
    imgRestaurant->SetSprite(Cat("Map2/restaurant_", restaurant));
  }
  // One less than the restaurant, which Reload adds again: 6 is kept as 5 and fetched again as 6.
  IndexDownload = restaurant - 1;
  const std::string name = Cat("res", restaurant);
  const auto [key, version] = GameSetting::VersionOf(restaurant);
  DownloadFile({.address = kAddresses[place],
                .file = name + ".zip",
                .location = name,
                .contents = {{name, key, version}}});
}

bool DownloadBundleRestaurant::FetchFor(const LevelChoice& level) {
  if (!RequireInternet()) return false;
  // The next line uses Instance, so the popup must have been created, and OnCreated run, by the
  // time this call returns.
  if (!Instance) UIController::Instance->InitDownloadBundleRest();
  Instance->StartDownloadRes(level.Restaurant());
  waiting_ = level;
  return true;
}

bool DownloadBundleRestaurant::IsLevelDue() {
  // The player may have gone to another world meanwhile, and a download may have ended without the
  // bundle; neither may open the level.
  return waiting_ && waiting_->world == GameSetting::IDWorldMap &&
         GameSetting::HasBundleRes(waiting_->Restaurant());
}

void DownloadBundleRestaurant::OpenLevel() {
  // Needs a noted level, so IsLevelDue has to be true first. The exchange empties the note, so the
  // level opens once.
  UIController::Instance->InitLevelScreen(*std::exchange(waiting_, {}));
}

void DownloadBundleRestaurant::Reload() {
  DownloadPopup::Reload();
  StartDownloadRes(IndexDownload + 1);
}

void DownloadBundleRestaurant::CheckDisconnect() {
  DownloadPopup::CheckDisconnect();
  ShowError(true);
}

void DownloadBundleRestaurant::CloseDownload() {
  DownloadPopup::CloseDownload();
  object().Destroy();  // unannounced
}

// The restaurant gets its upgrade sign, or its button back.
void DownloadBundleRestaurant::OnDestroyed() {
  DownloadPopup::OnDestroyed();
  if (!IsLevelDue()) waiting_.reset();
  if (ObjectMap::Instance) ObjectMap::Instance->CheckShowUpgrade();
}

// ---- The buttons on the map ----

void ObjectMap::SetActionDownLoad() {
  // Place 0 is restaurant 5. The number is copied into the handler, since the loop's counter is
  // gone when a tap comes.
  for (size_t place = 0; place < lstDownloadBtn.size(); ++place)
    lstDownloadBtn[place]->Need<Button>().onClick.Add(*this, [this, restaurant = kFirst + int(place)] {
      // Asked at the tap and not at setup, so a version that was set in between counts.
      const auto [key, version] = GameSetting::VersionOf(restaurant);
      DownloadRes(key, version, restaurant);
    });
}

void ObjectMap::DownloadRes(const std::string& key, const std::string& versionBundle, int IDRes) {
  Click();
  if (GameSetting::HasBundleRes(IDRes)) return;
  if (!RequireInternet()) return;
  // isClick is set only when no popup is open, and the timer below frees it again. Until then
  // further taps are ignored.
  if (DownloadBundleRestaurant::Instance || std::exchange(isClick, true)) return;
  After("isClick", 1, [this] { isClick = false; });
  UIController::Instance->InitDownloadBundleRest();
  DownloadBundleRestaurant::Instance->StartDownloadRes(IDRes);
}
