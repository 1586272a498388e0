/*
 * Tells the player that the internet is missing and takes up the interrupted work when the notice
 * is closed. The base class hides download buttons on the map while it stands and has them checked
 * again in OnDestroyed, so both OnClickCloseButton and Close bring them back. UINoInternetMap
 * leaves the buttons alone and replaces the OK action with another try at world 2.
 */
#include "game/app/NoInternet.h"

#include "engine/objects/Templates.h"
#include "game/app/DataController.h"
#include "game/app/LoadingController.h"
#include "game/app/download/DownloadBundleMap.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(UINoInternetHandle, Component);
COMPONENT(UINoInternetMap, UINoInternetHandle);

void UINoInternetHandle::OpenForDownload() {
  if (!Instance) Templates::Create("Prefab/UINoInternetDownload", Object::FindAny("Canvas")).SetActive(true);
}

void UINoInternetHandle::OnCreated() {
  // Calls the virtual method, so the same registration serves UINoInternetMap with its own action.
  if (btnOK) btnOK->onClick.Add(*this, [this] { OnClickCloseButton(); });
}

void UINoInternetHandle::OnEnabled() {
  Instance = this;
  object().SetLocalPos({});
  if (imgBlack) imgBlack->object().SetActive(true);
  UpdateUI();
  // OnDestroyed asks the same question, so a notice that hides nothing here restores nothing
  // there.
  if (HidesDownloads()) ShowDownloads(false);
}

void UINoInternetHandle::UpdateUI() {
  if (!isFPE) return;
  txtTitle->ChangeContent(Words::Get("First Purchase Event/FPE_Nointernet_title"));
  txtContent->ChangeContent(Words::Get("First Purchase Event/FPE_Nointernet_Content"));
}

// Those of restaurants 5 to 7 hide. Only those come back whose restaurant is open and has to be fetched.
void UINoInternetHandle::ShowDownloads(bool shown) {
  if (GameSetting::IDWorldMap != 2 || !ObjectMap::Instance) return;
  if (shown) return ObjectMap::Instance->CheckShowUpgrade();
  const std::vector<Ref<Object>>& buttons = ObjectMap::Instance->lstDownloadBtn;
  for (size_t i = 0; i < std::min<size_t>(buttons.size(), 3); ++i)
    if (buttons[i]) buttons[i]->SetActive(false);
}

void UINoInternetHandle::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
  // LoadingController gets its turn only where there is no DataController; the two never both go
  // on.
  if (DataController::Instance) DataController::Instance->GoOn();
  else if (LoadingController::Instance) LoadingController::Instance->GoOn();
}

void UINoInternetHandle::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
}

void UINoInternetHandle::OnDestroyed() {
  if (HidesDownloads()) ShowDownloads(true);
}

void UINoInternetMap::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().Destroy();
  // Cleared before the connection is tested, so the flag doesn't stay set for a player who is
  // still offline.
  UIController::Instance->isLoadMapDone = false;
  if (!GameConstan::HasInternet()) return;
  // An open download popup starts its own download again; without one the map is requested from
  // the beginning.
  if (DownloadBundleMap::Instance) DownloadBundleMap::Instance->Reload();
  else UIController::Instance->LoadingMap(GameConstan::id_map2);
}
