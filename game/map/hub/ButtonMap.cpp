/*
 * Connects the buttons to their answers, slides them away and back, and swaps the set that is
 * shown around a decorated place. OnCreated binds the taps and the events; a tap then raises an
 * event, opens a popup or leads away, in many cases only after a check of isClick or of the
 * download page. HideNavi and ShowNavi work from the same places_, and CounterOf follows their
 * Showing flag. ShowLstBtn animates the menu while SetMenu sets it at once, and both keep
 * clickMenu in step.
 */
#include "game/map/hub/ButtonMap.h"

#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateCamera.h"
#include "game/net/APIServerManager.h"
#include "game/social/EventManager.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialDataManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/Offline.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/RewardFlight.h"

class DownloadBundleMap;
class SelectOptionController;

COMPONENT(ButtonMap, Component);

namespace {
void Raise(EventName event) { EventDispatcher::instance.Dispatch(event); }
// References that are not set are passed over, so callers may list buttons that a scene does not
// have.
void Show(const Ref<Object>& object, bool shown) {
  if (object) object->SetActive(shown);
}
void Show(const Ref<Button>& button, bool shown) {
  if (button) button->object().SetActive(shown);
}
bool IsDownloading() { return UIController::IsOpen<DownloadBundleMap>(); }
bool IsDecorationLocked() { return GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_DECORATE; }
}  // namespace

void ButtonMap::OnCreated() {
  if (!Instance) Instance = this;
  Offer(*this, Rank::OnMap);
  Bind();
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::ClickBtnAchievement, {this, &ButtonMap::ClickButton});
  events.AddListener(EventName::ChangeActiveImgNoticeLoggined,
                     {this, &ButtonMap::ChangeActiveImgNoticeLoggined});
  events.AddListener(EventName::ChangeTextNumMail, {this, &ButtonMap::ChangeTextNummail});
  events.AddListener(EventName::ChangeActiveObjectnumMail, {this, &ButtonMap::ChangeActiveObjectNummail});
  events.AddListener(EventName::clickbtnMenu, {this, &ButtonMap::HideLstBtn});
  events.AddListener(EventName::ShowNavi, {this, &ButtonMap::ShowNavi});
  events.AddListener(EventName::HideNavi, {this, &ButtonMap::HideNavi});
  events.AddListener(EventName::ActiveDecorate, {this, &ButtonMap::ChangeShowbtn});
  events.AddListener(EventName::UpdateTextGembtnPiggy, {this, &ButtonMap::UpdateTextGemPiggy});
  ShowGemPiggy();
  // A minimum of 5 and a maximum of 10 read as 5~10.
  if (txtGemAdsButton)
    txtGemAdsButton->SetText(Cat(GameSetting::RewardAdsMapMin, "~", GameSetting::RewardAdsMapMax));
}

// Delayed steps such as the one in AutoShowMission hold a bare this and must not run after the
// object is gone.
void ButtonMap::OnDestroyed() { StopTimers(); }

Object* ButtonMap::CounterOf(REWARD_TYPE type) {
  // Null means that a reward has no counter here to fly to, either because the buttons are away or
  // because it does not belong in the backpack.
  return Showing && RewardFlight::GoesToBackpack(type) ? &btnMenu->object() : nullptr;
}

void ButtonMap::Bind() {
  auto raise = [](EventName event) { return [event] { Raise(event); }; };
  // Wraps a method of this class as a plain step, so that the table below can mix methods, events
  // and lambdas.
  auto call = [this](void (ButtonMap::*step)()) { return [this, step] { (this->*step)(); }; };
  // Read once while binding: btnResort keeps its answer until Bind runs again, even if
  // FIRSTPLAYMAP2 is filled in the meantime.
  const bool hasPlayedWorld2 = !DataManager::GetDataWorld(GameSetting::IDWorldMap).FIRSTPLAYMAP2.empty();
  const std::pair<Ref<Button>, std::function<void()>> taps[] = {
      {btnMap, raise(EventName::ClickBtnMap)},
      {btnMail, call(&ButtonMap::ClickBtnMail)},
      {btnShop, call(&ButtonMap::ClickBtnShop)},
      {btnSetting, raise(EventName::ClickBtnSetting)},
      {btnMenu, [this] { Click(), IsDownloading() ? void() : ShowLstBtn(); }},
      {btnSpin, call(&ButtonMap::ClickBtnSpin)},
      {btnAchievement, raise(EventName::ClickBtnAchievement)},
      {btnBackpack, raise(EventName::ClickBtnBackpack)},
      {btnExChange, call(&ButtonMap::ClickExChange)},
      {btnSocial, call(&ButtonMap::clickBtnSocial)},
      {btnWatchAds, call(&ButtonMap::ShowVideoAds)},
      {btnBackMap, call(&ButtonMap::BackMap)},
      {btnMission, call(&ButtonMap::ClickbtnMission)},
      {btnStarterKit, call(&ButtonMap::ClickBtnStarterKit)},
      {btnEvent, call(&ButtonMap::ClickButtonEvent)},
      {btnDailyTask, call(&ButtonMap::ClickBtnDailyTask)},
      {btnFPE, call(&ButtonMap::ClickBtnFPE)},
      {btnResort, call(hasPlayedWorld2 ? &ButtonMap::ShowChooseDecorate : &ButtonMap::ClickBtnResort)},
      {btnSSP, call(&ButtonMap::clickbtnSSP)},
      {btnFoodFest, call(&ButtonMap::OnClickFoodFest)},
      {btnPiggyBank, call(&ButtonMap::ClickBtnPiggyBank)}};
  for (const auto& [button, step] : taps) {
    if (!button) continue;
    // Keeps a second Bind from answering one tap twice. It also drops handlers that were added to
    // the button elsewhere before.
    button->onClick.Clear();
    button->onClick.Add(*this, step);
  }
}

void ButtonMap::OnStarted() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate) Show(objWatchAds, false);
  ShowAuto();
}

// ---- Sliding away and back ----

void ButtonMap::HideNavi() {
  // Changes before the move starts, so CounterOf stops offering the menu button as soon as it
  // begins to leave.
  Showing = false;
  // The goal is reckoned from the resting place and not from where the object is now, so hiding
  // twice pushes nothing further: a rest of 100 and an away of -300 give -200 both times.
  for (const Place& place : places_)
    Tween::Move(*place.object, place.rest + place.away, 0.5f).SetEase(Ease::OutBack);
}

void ButtonMap::ShowNavi() {
  Showing = true;
  SetActiveNoticeSpin();
  SetActiveNoticeDeco();
  for (const Place& place : places_) {
    // Ends a slide outwards that is still running, or both would pull at the object.
    Tween::Kill(*place.object);
    Tween::Move(*place.object, place.rest, 0.35f);
  }
}

void ButtonMap::hideLstBtnLeft() {
  // Only x leaves its place; the height stays that of leftColumn_, to which showLstBtnLeft
  // returns.
  Tween::Move(*lstbtnLeft, {-207, leftColumn_.y}, 0.5f).SetEase(Ease::OutBack);
}
void ButtonMap::showLstBtnLeft() { Tween::Move(*lstbtnLeft, leftColumn_, 0.5f).SetEase(Ease::InOutBack); }

void ButtonMap::ShowLstBtn() {
  clickMenu = !clickMenu;
  // Reopening during a close must end that close first, or its OnEnd could switch off the group
  // that has just come back.
  Tween::Kill(*Group);
  if (clickMenu) {
    Group->SetActive(true);
    Tween::Scale(*Group, 1, 0.3f).SetEase(Ease::OutBack);
  } else {
    // The group stays active until it has shrunk to nothing. The step holds its own copy of the
    // reference and does not need this object.
    Tween::Scale(*Group, 0, 0.2f).OnEnd([group = Group] { group->SetActive(false); });
  }
}

void ButtonMap::SetMenu(bool open) {
  clickMenu = open;
  Tween::Kill(*Group);
  // The scale has to follow the state, because ShowLstBtn grows the group from whatever scale it
  // finds.
  Group->scale = open ? Vec2{1, 1} : Vec2{};
  Group->SetActive(open);
}

// Around a decorated place there are other buttons.
void ButtonMap::ChangeShowbtn(const Payload& decoration) {
  // Whoever raises ActiveDecorate has to send a bool: true on entering a decorated place, false on
  // leaving it.
  const bool decorates = decoration.As<bool>();
  for (const Ref<Button>& button : {btnBackMap, btnSpin, btnMission}) Show(button, decorates);
  // Stands before the loop that shows the map's buttons, so that loop has the last word on those
  // it names.
  if (!decorates) SetActiveButtons();
  for (const Ref<Button>& button :
       {btnMap, btnShop, btnMenu, btnBackpack, btnSocial, btnResort, btnDailyTask, btnEvent})
    Show(button, !decorates);
  for (const Ref<Object>& group : {groupMenu, iconFoodFest, viewPos}) Show(group, !decorates);
  if (!decorates) return;
  if (textSpine) textSpine->SetTerm("Spin");
  SetActiveNoticeSpin();
  // Hidden here on the way in, but not shown again by this method's own loops on the way back.
  for (const Ref<Button>& button : {btnStarterKit, btnFPE, btnPiggyBank}) Show(button, false);
  for (const Ref<Object>& group : {GroupSTK, GroupFPE, GroupSSP}) Show(group, false);
}

// ---- Taps ----

void ButtonMap::ClickBtnMail() {
  if (RequireInternet()) Raise(EventName::ClickBtnMail);
}

void ButtonMap::ClickBtnShop() {
  if (!isClick && !IsDownloading()) Raise(EventName::ClickBtnShop);
}

void ButtonMap::ClickBtnSpin() {
  ConnectDB::LoadSpinWheelReward();
  Raise(EventName::ClickBtnSpin);
}

// Hears ClickBtnAchievement, the event that a tap on btnAchievement raises in Bind.
void ButtonMap::ClickButton() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitPopupUIAchievements();
  MapBars::Hide();
}

void ButtonMap::ClickExChange() {
  Click();
  if (!IsDownloading()) UIController::Instance->InitExchangeCoinShop();
}

void ButtonMap::ClickBtnStarterKit() {
  if (!IsDownloading()) Raise(EventName::ClickBtnStarterKit);
}

void ButtonMap::ClickBtnDailyTask() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  // Stands after the sound, so a tap that is dropped here is still heard.
  if (isClick || IsDownloading()) return;
  MapBars::Hide();
  UIController::Instance->InitDailyTask();
}

void ButtonMap::ClickBtnFPE() {
  Click();
  if (!isClick && !IsDownloading()) UIController::Instance->InitFirstPurchaseEvent();
}

void ButtonMap::clickbtnSSP() {
  // Landmark sets isTapingLandmark while its gate opens, so this popup cannot come up over the
  // gift. Such a tap makes no sound, as Click comes later.
  if (isClick || GameSetting::isTapingLandmark) return;
  Click();
  UIController::Instance->InitSSP();
}

void ButtonMap::ClickBtnPiggyBank() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  Click();
  UIController::Instance->InitPiggyBank();
}

void ButtonMap::ClickbtnMission() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController::Instance->InitMissionNew();
}

void ButtonMap::AutoShowMission(float delay) {
  After("AutoShowMission", delay, [this] {
    // Asked when the delay is over and not when it begins, since the other page may have opened in
    // between.
    if (!UIController::IsOpen<SelectOptionController>()) ClickbtnMission();
  });
}

void ButtonMap::ClickBtnResort() {
  Click();
  if (IsDownloading() || isclickDecorate) return;
  if (IsDecorationLocked()) return UIController::Instance->InitPopupDecoInfo();
  if (GameSetting::myBundleResort1.empty()) GameSetting::LoadBundleDecorate(1);
  // Set only after the check of the level, so a tap that was answered with the info popup can be
  // repeated.
  isclickDecorate = true;
  // Listeners have to read the payload as the same pair of bool and int.
  EventDispatcher::instance.Dispatch(EventName::ClickBtnResort, std::pair{true, 1});
}

void ButtonMap::ShowChooseDecorate() {
  Click();
  if (IsDownloading()) return;
  // The level counts only on map 1; on another map the choice opens straight away.
  if (GameSetting::IDWorldMap == 1 && IsDecorationLocked()) UIController::Instance->InitPopupDecoInfo();
  else UIController::Instance->InitChooseDecorate();
}

void ButtonMap::BackMap() {
  Click();
  // Later taps stop here, so the map cannot be loaded twice.
  if (std::exchange(isClickBackmap, true)) return;
  if (PichZoom::instance) PichZoom::instance->blockMove = true;
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate && LoadingNew::Instance)
    LoadingNew::Instance->LoadingData(GameSetting::IDWorldMap == 2 ? GameConstan::id_map2
                                                                   : GameConstan::id_map1);
}

void ButtonMap::ClickBtnLogin() { Raise(EventName::ClickBtnLogin); }

// Goes through the conditions in order, and the first that fails gives its own answer and ends the
// tap: level, internet, name, then the open chat. Asking for the country and sending the profile
// happen on the way and stop nothing.
void ButtonMap::clickBtnSocial() {
  Click();
  if (IsDownloading() || isClick) return;
  UIController& popups = *UIController::Instance;
  if (GameSetting::IDWorldMap == 1 && GameData::OnGetLevel() < GameSetting::LEVEL_UNLOCK_SOCIAL)
    return popups.InitPopupUnlockSocial();
  if (!GameConstan::HasInternet()) {
    Templates::Create("Prefab/UINoInternetCreateTeam", popups._parent.Get()).SetActive(true);
    return;
  }
  if (GameSetting::COUNTRY_NAME.empty() && APIServerManager::Instance)
    APIServerManager::Instance->GetCountry();
  // Has to come before ChangeProfile, which sends this name.
  if (DataLoginUtils::SyncFullName.empty()) return popups.InitUIProfile();
  // Sent again at each tap that gets this far until changeProfile is true.
  if (const DataSocial& social = DataManager::m_DataSocial; !social.changeProfile)
    SocialDataManager::Instance->ChangeProfile(social.avatarId, DataLoginUtils::SyncFullName,
                                               social.avatarUrl);
  const GameSocketManager& chat = *GameSocketManager::Instance;
  if (chat.IsOpen()) return Raise(EventName::clickBtnSocial);
  TipText::CreateSocialError(&btnSocial->object(), TipDirection::Up, "Social/UNEXPECTED_ERROR_MSG", {}, {},
                             {}, -1, -1, -30, 40);
  // With no socket at all, the event starts a connection that a later tap can use. A socket that
  // exists but is not open gets only the tip.
  if (!chat.socialSocket) EventManager::RaiseAfterLoginEvent(true, false);  // on which it connects
}

// ---- Badges ----

void ButtonMap::ChangeActiveImgNoticeLoggined(const Payload& shown) { Show(imgLoggined, shown.As<bool>()); }
void ButtonMap::ChangeTextNummail(const Payload& text) {
  if (txtNumMail) txtNumMail->ChangeContent(text.Text());
}
void ButtonMap::ChangeActiveObjectNummail(const Payload& shown) {
  Show(objectNummail, shown.As<bool>());
  // The menu button has a badge of its own, which is worked out again when the one for mail
  // changes.
  SetActiveNoticebtnMenu();
}
