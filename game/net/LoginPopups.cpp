/*
 * Offers the login by the social network together with a gift, and warns before a logout. A tap on
 * the offer goes to APIServerManager, which calls the static RewardFB once the account is entered;
 * that grants the gift if it is due, shows check marks for a moment and closes the popup.
 * Meanwhile isClickConnectFB keeps further taps out. The login button takes itself away when there
 * is nothing to offer, and a separate box pays its gems when claimed.
 */
#include "game/net/LoginPopups.h"

#include "game/app/LoadingNew.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/Receipts.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIServerManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(UIPopupLoginFB, UIPopup);
COMPONENT(LoginButton, Component);
COMPONENT(RewardFB, PopupBase);
COMPONENT(WarningLogout, Component);

namespace {
constexpr auto givenKey = "RewardLoginFB";
}

// ---- The offer ----

void UIPopupLoginFB::OnEnabled() {
  Instance = this;
  ShowPopup();
  GameSetting::setAlphaBlack(imgBlack->object());
  txtGem->ChangeContent(Cat("x", GameSetting::FB_RewardGem));
  txtHeart->ChangeContent(Countdown::Length(GameSetting::FB_RewardHeart * 60));
  // RewardFB also sets this key when an account gets nothing, so the gift is not promised again
  // after that.
  gift->SetActive(!Preferences::Has(givenKey));
}

// Also when it goes with its scene, as it does when the login brings another save.
void UIPopupLoginFB::OnDisabled() {
  Instance = nullptr;
  GameSetting::isClickConnectFB = GameSetting::isClickShowPopupFB = false;
}

void UIPopupLoginFB::ShowPopup(std::function<void()>) { MiniTopbar::Open(false, true, false, false); }

void UIPopupLoginFB::HidePopup() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MiniTopbar::Close();
  // The bars belong to the map, so they stay away when the popup closes over a level.
  if (!LevelScreen::instance && TopBarMap::Instance) MapBars::Show();
  Hide();
}

void UIPopupLoginFB::LoginFB() {
  if (GameSetting::isClickConnectFB) return;
  // Without internet the flag ends up false, so the next tap can try again. Once set, it lasts
  // until the login fails or the popup goes.
  GameSetting::isClickConnectFB = RequireInternet();
  if (GameSetting::isClickConnectFB) APIServerManager::Instance->LoginByFacebook();
}

// Static, because the login may succeed after the popup has gone. The gift is granted all the
// same; only showing it needs Instance.
void UIPopupLoginFB::RewardFB(bool isNewAccount) {
  constexpr auto receipt = "first-login", source = "Reward_LoginFB";
  Preferences::SetText(givenKey, "ok");
  if (!isNewAccount || Receipts::Has(receipt)) {
    if (Instance) Instance->HidePopup();
    return;
  }
  const std::vector<Reward> gift = {{REWARD_TYPE::Gems, GameSetting::FB_RewardGem},
                                    {REWARD_TYPE::HeartIntiny, GameSetting::FB_RewardHeart}};
  {
    // Gift and receipt are written together. A gift saved without its receipt could be granted a
    // second time.
    SaveTransaction together;
    GrantRewards(gift, {"LoginFB", source, source});
    Receipts::Note(receipt, {.goods = gift, .isGift = true});
  }
  Counters::Refresh();
  if (Instance) Instance->Clam();
}

void UIPopupLoginFB::Clam() {
  ShowRewards(false);
  Run(ResetIC(2.5f));
}

Sequence UIPopupLoginFB::ResetIC(float time) {
  co_await Seconds(time);
  if (MiniTopbar::Instance) MiniTopbar::Instance->UpdateTopbar(true, true, true, true);
  ShowRewards(true);
  // Only the map leads on to the choice of a save; anywhere else the mark is left as it is.
  if (Preferences::Has("IS_NEED_CHOICE_SYNC") && UIMapHandle::Instance)
    LoadingNew::Instance->LoadingData(GameConstan::id_scene_SyncData);
  HidePopup();
}

// A check mark takes the place of each.
void UIPopupLoginFB::ShowRewards(bool shown) {
  for (const Ref<Image>& icon : {iconGem, iconHeath}) {
    icon->SetEnabled(shown);
    icon->object().Find("Given")->SetActive(!shown);
  }
  for (const Ref<TextStyle>& amount : {txtGem, txtHeart}) amount->object().SetActive(shown);
}

// This only hides the button. Once the conditions are right again, something else has to switch it
// back on.
void LoginButton::OnFrame() {
  if (!GameSetting::OpenLoginFb || DataLoginUtils::SyncLoginType == 1 ||
      GameSetting::STATUSGAME != STATUSGAME::SceneMap)
    object().SetActive(false);
}

// ---- The box ----

void RewardFB::OnEnabled() {
  box->animation = "run1";
  box->Initialize();
  ChooseReward();
  After("ShowReward", 2.5f, [this] { ShowReward(); });
  GameSetting::setAlphaBlack(*imgBlack);
}

void RewardFB::ChooseReward() {
  groupGem->SetActive(true);
  // Has to match the 5 that Claim pays out.
  numberGem->ChangeContent("+5");
}

void RewardFB::ShowReward() {
  groupReward->SetActive(true);
  AudioManage::Play(&AudioManage::PlayCongrat);
  // The steps follow each other: up until 0.2 seconds, growing to 1.4 until 0.4, back to normal
  // size until 0.6.
  Tween::MoveY(*groupGem, 150, 0.2f);
  Tween::Scale(*groupGem, 1.4f, 0.2f).Delay(0.2f);
  Tween::Scale(*groupGem, 1, 0.2f).Delay(0.4f);
}

void RewardFB::Claim() {
  box->animation = "run2";
  GameSetting::UpdateCoinGemEffect("Facebook", "Login_FB", 0, 5, true);
  object().Destroy();
}

// ---- Logging out ----

void WarningLogout::OnFrame() {
  // Asked anew in each frame, since a push may finish while the warning is open. Exactly one of
  // the two texts shows.
  saved->SetActive(APIServerManager::Instance->IsSaveOnServer());
  notSaved->SetActive(!saved->IsActive());
}

void WarningLogout::btnYes() {
  Click();
  if (LoadingNew::isStartLoading) return;
  // Stops OnFrame, so the text does not change once the logout has replaced the account it speaks
  // of.
  SetEnabled(false);
  APIServerManager::Instance->DoLogOut();
  LoadingNew::Instance->LoadingData(0);  // the game starts anew
}

void WarningLogout::btnNo() {
  Click();
  object().Destroy();
}
