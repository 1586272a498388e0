/*
 * Listens to the verifier beside it on the object and reacts to changes of status: going offline
 * is passed to the restaurant download, and a verified connection restarts the services that need
 * one.
 */
#include "game/services/SkeletonIRVExample.h"

#include "engine/objects/Scenes.h"
#include "game/app/VersionFile.h"
#include "game/app/download/DownloadBundleRestaurant.h"
#include "game/net/APIServerManager.h"
#include "game/services/AllAdsController.h"
#include "game/shop/IAPControler.h"

COMPONENT(SkeletonIRVExample, Component);

void SkeletonIRVExample::OnEnabled() {
  internetReachabilityVerifier = object().Get<InternetReachabilityVerifier>();
  if (internetReachabilityVerifier) internetReachabilityVerifier->statusChanged = netStatusChanged;
}

bool SkeletonIRVExample::isNetVerified() {
  // Stricter than HasInternet, which also accepts a network that is merely reachable.
  return internetReachabilityVerifier && internetReachabilityVerifier->GetStatus() == Status::NetVerified;
}

void SkeletonIRVExample::netStatusChanged(Status newStatus) {
  if (newStatus == Status::Offline && DownloadBundleRestaurant::Instance)
    DownloadBundleRestaurant::Instance->CheckDisconnect();
  if (newStatus != Status::NetVerified || Scenes::CurrentNumber() == 0) return;  // the start does all this
  IAPControler::DoReInit();
  if (AllAdsController::Instance) AllAdsController::Instance->DoStart();
  // A login already called for isn't repeated.
  if (APIServerManager::Instance && !APIServerManager::isCallLogin) APIServerManager::Instance->DoLogin();
  // Apply gets what Read returns, and only after Keep has accepted the answer.
  if (VersionFile::isMissed)
    Http::Send(*internetReachabilityVerifier, VersionFile::Newest(), [](const Http& answer) {
      if (VersionFile::Keep(answer)) VersionFile::Apply(VersionFile::Read());
    });
}
