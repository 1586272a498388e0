/*
 * Covers a change of map with a progress bar. LoadingMap shows the cover and calls Download, which
 * goes straight to LoadScene or first fetches the archive of world 2; once installed, that reaches
 * LoadScene through DelayLoadbundle. A failed load, or a connection still missing in GoOn, ends in
 * Leave, which hides the cover and keeps the player on the present map.
 */
#include "game/app/LoadingController.h"

#include "game/app/ArchiveDownload.h"
#include "game/app/ListUrl.h"
#include "game/app/NoInternet.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/popups/UIController.h"

COMPONENT(LoadingController, Component);

void UIController::LoadingMap(int idScene) {
  if (!_loadingMap || (LoadingController::Instance && !LoadingController::Instance->CheckLoading())) return;
  _loadingMap->SetActive(true);
  _loadingMap->Need<LoadingController>().Download(idScene);
}

void LoadingController::OnEnabled() {
  if (!Instance) Instance = this;
  if (tip) tip->SetTerm("Tips_LoadMap");
}
void LoadingController::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void LoadingController::Download(int idScene) {
  if (idScene == GameConstan::id_map2 && !GameSetting::HasMap2()) return Reload();
  // Any number other than that of map 2 leads to map 1.
  Run(LoadScene(idScene == GameConstan::id_map2 ? idScene : GameConstan::id_map1));
}

// ---- The map of world 2 ----

ArchiveDownload& LoadingController::Archive() {
  if (ArchiveDownload* archive = object().Get<ArchiveDownload>()) return *archive;
  ArchiveDownload& archive = object().Add<ArchiveDownload>();
  archive.onChanged = [this] { ShowDownload(); };
  archive.onInstalled = [this] { Run(DelayLoadbundle()); };
  archive.onOffline = [] { UINoInternetHandle::OpenForDownload(); };
  return archive;
}

void LoadingController::Reload() {
  if (btnLeave) btnLeave->SetActive(true);
  Archive().Start(MapOfWorld2("LoadingControl"));
  ShowDownload();
}

void LoadingController::ShowDownload() {
  txtDownload->SetText(DownloadText(&Archive()));
  progressBar->value = Archive().Progress();
}

Sequence LoadingController::DelayLoadbundle() {
  if (btnLeave) btnLeave->SetActive(false);
  co_await Seconds(1);
  // LoadScene does not pass 60% while this is set.
  UIController::Instance->isLoadMapDone = false;
  if (UIMapHandle::Instance) UIMapHandle::Instance->LoadingMap(2);
  co_await LoadScene(GameConstan::id_map2);
}

void LoadingController::GoOn() {
  if (GameConstan::HasInternet()) Reload();
  else Leave();
}

void LoadingController::Leave() {
  Archive().Cancel();
  UIController::Instance->isLoadMapDone = false;
  if (ObjectMap::Instance) ObjectMap::Instance->ResetClickNextWorld();
  ManageLevel::ForgetChosenRes();
  object().SetActive(false);
}

// ---- The scene ----

void LoadingController::ShowLoading(float part) {
  progressBar->SetNow(part);
  // The part is cut, not rounded: 0.999 shows 99%, and 100% appears only when the bar is full.
  txtDownload->SetText(Cat(Words::Get("Loading"), " ", int(part * 100), "%"));
}

Tween LoadingController::Fill(float from, float to, float seconds) {
  return Tween::Count(*this, from, to, seconds, [this](float part) { ShowLoading(part); }).RealTime();
}

Sequence LoadingController::LoadScene(int idScene) {
  // Cleared only after a failure. After a success it stays set, so no second load can start before
  // the scene changes.
  if (std::exchange(loading_, true)) co_return;
  ShowLoading(0);
  co_await Fill(0, 0.6f, 1.5f);
  co_await Until([] { return !UIController::Instance || !UIController::Instance->isLoadMapDone; });
  const Scenes::Loading next = Scenes::Load(idScene);
  co_await Fill(0.6f, 0.85f, 1);
  // The bar rests at 85% for as long as the scene needs. The three fills alone take 1.5 + 1 + 0.5
  // = 3 seconds, however fast it loads.
  co_await Until([next] { return next.IsReady() || next.HasFailed(); });
  if (next.HasFailed()) {
    // Cleared so that the player can try again; otherwise CheckLoading would turn away the next
    // LoadingMap.
    loading_ = false;
    UIController::Instance->InitPopupError();
    co_return Leave();
  }
  co_await Fill(0.85f, 1, 0.5f);
  next.Show();
}
