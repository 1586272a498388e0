// How the map opens popups.
#include "engine/draw/Words.h"
#include "game/app/NoInternet.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/hub/WorldMap.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/UINaviagteButtonHandle.h"
#include "game/rewards/AchievementControl.h"
#include "game/rewards/DailyTaskController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

namespace {
UIController& Popups() { return *UIController::Instance; }
}  // namespace

void UIMapHandle::ShowSpinWheel() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Popups().InitPopupSpinWheel();
}

void UIMapHandle::ShowBackpack() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Popups().InitBackpack();
  EventDispatcher::instance.Dispatch(EventName::clickbtnMenu);
}

void UIMapHandle::OnShowStarterKit() {
  Click();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Popups().InitPopupStarter_Kits();
}

void UIMapHandle::ShowPopupFriends() { Click(); }

void UIMapHandle::ClickConnectFB() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  // The exchange sets the flag and returns its old value, so one tap passes and further ones stop
  // here while the flag stays set. The bars are hidden only after this check, so a repeated tap
  // can't hide them without opening a popup.
  if (std::exchange(GameSetting::isClickShowPopupFB, true)) return;
  MapBars::Hide();
  ShowPopupFB();
}

void UIMapHandle::ShowPopupFB() {
  ConnectDB::LoadRewardLoginFB();
  Popups().InitPopupFaceBook();
}

void UIMapHandle::OpenRewardFB() { Popups().InitPopupRewardFB(); }

void UIMapHandle::OnShowUISocial() {
  Click();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  // An id of 0 ends the tap with an error tip at the social button; neither the team data nor the
  // popup is asked for.
  if (DataLoginUtils::SyncUserId == 0) {
    TipText::CreateSocialError(&ButtonMap::Instance->btnSocial->object(), TipDirection::Up,
                               "Social/UNEXPECTED_ERROR_MSG", {}, {}, {}, -1, -1, -30, 40);
    return;
  }
  ConnectDB::LoadDataCreateTeam();
  Popups().InitPopupUISocial();
}

void UIMapHandle::OnShowUIMailbox() {
  Click();
  GetListMail();
  Popups().InitUIMailbox();
}

void UIMapHandle::OnShowHelperPack() {
  AudioManage::Play(&AudioManage::PlayIapSound);
  Popups().InitHelperPack();
}

void UIMapHandle::OnShowStarterPack() { Popups().InitWelcomePack(); }
void UIMapHandle::OnShowSpecialOffer() {
  // Once the preference exists, whatever its value, the call does nothing.
  if (!Preferences::Has("BUY_SPECIAL_OFFER")) Popups().InitSuperWelcomePack();
}
void UIMapHandle::onShowCustomerAds() { Popups().InitPopupCustomerAds(); }
void UIMapHandle::OnShowFindKey() { Popups().InitPopupFindKey(); }
void UIMapHandle::OnShowPopupUnlock() { Popups().InitPopupUnlockLevel(); }
void UIMapHandle::OnShowShop(int tabIAP, bool isUpgrade, bool offEF) {
  Popups().InitPopupShop(tabIAP, isUpgrade, offEF);
}
void UIMapHandle::ReshowLevelSceen() {
  // The last shown level is kept only if it is set, already reached and below three stages. With
  // level 12 reached, a stored 8 at stage 2 is shown again, while 0, 15 or a finished 8 gives way
  // to the level KeyGates names. The order matters: the stage is looked up only for a level that
  // passed the first two checks.
  int level = GameSetting::NumLastLevelShow;  // maybe of the other world
  if (!level || level > GameData::OnGetLevel() ||
      DataManager::GetLevelStage(GameSetting::IDWorldMap, level) >= 3)
    level = KeyGates::LevelForKey();
  if (ManageLevel::Instance) ManageLevel::Instance->ReShowLevel(level);
}
void UIMapHandle::ShowNoInterNetEvent() { Popups().InitUINoInternetEvent(); }

void UIMapHandle::OnShowUpgradeRes(int restaurant) {
  Popups().InitPopupUpgrade(restaurant);
  MyFirebaseTracking::SetCurrentRes(restaurant);
}

// Goes through OnShowUpgradeRes, so that the restaurant is also reported to tracking.
void UIMapHandle::OnShowUpgrade() { OnShowUpgradeRes(GameSetting::NewestRes()); }

void UIMapHandle::OnInitUINoInternet(bool isFPE) {
  Object& notice = noInternet->Copy(canvas.Get());
  // The flag is set before the copy is activated, so the notice doesn't appear with the template's
  // value.
  notice.Need<UINoInternetHandle>().isFPE = isFPE;
  notice.SetActive(true);
  // Takes the lock off the head of world 2, which the list may have put up for a download.
  if (WorldMap::Instance) WorldMap::Instance->SetLockDownLoad(false);
  if (UINaviagteButtonHandle::Instance) UINaviagteButtonHandle::Instance->DisableHand();
}

// The map hub comes first and the gameplay screen second. With neither of them alive the player is
// told nothing.
void TellOffline() {
  if (UIMapHandle::Instance) UIMapHandle::Instance->OnInitUINoInternet(false);
  else if (UIGameplayManager::Instance) UIGameplayManager::Instance->OnInitNoInternet();
}

// On false the player has already been told, if a screen was there to do it, so a caller only has
// to stop.
bool RequireInternet() {
  if (GameConstan::HasInternet()) return true;
  TellOffline();
  return false;
}

// Tasks and achievements stay open behind their reward boxes.
bool MiniTopbar::MayShowMapButtons() {
  return UIMapHandle::Instance && !AchievementControl::intance && !DailyTaskController::intance;
}
