/*
 * Sets the map up on its start and again when another scene comes to the front, and plays the
 * opening of a gate. OnEnabled ties button events to the methods that open popups and worlds;
 * OnStarted does the full set-up, of which ReLoadCanvas repeats a part. EffectUnlock starts
 * AddCoinGemSetKey, which runs DelayEffect beside itself: that drops a copy of each new level's
 * button, and each copy then gives way to the real node.
 */
#include "game/map/hub/UIMapHandle.h"

#include "engine/controls/Taps.h"
#include "engine/objects/Scenes.h"
#include "game/app/GameController.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/MapTurns.h"
#include "game/map/path/Infokey.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/social/NotificationCenter.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

class ConfirmLogin;

COMPONENT(UIMapHandle, Component);

namespace {
constexpr int kResortScene = 3;  // the first place to decorate
}  // namespace

// ---- Entry ----

void UIMapHandle::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::SwitchScene, {this, &UIMapHandle::ReLoadCanvas});
}

void UIMapHandle::OnEnabled() {
  if (!Instance) Instance = this;
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::DestroyPopup, {this, &UIMapHandle::RefrestListPopupInited});
  events.AddListener(EventName::ClickBtnMap, {this, &UIMapHandle::OnShowPopupWorldMap});
  events.AddListener(EventName::ClickBtnBackpack, {this, &UIMapHandle::ShowBackpack});
  events.AddListener(EventName::ClickBtnSpin, {this, &UIMapHandle::ShowSpinWheel});
  events.AddListener(EventName::clickBtnSocial, {this, &UIMapHandle::OnShowUISocial});
  events.AddListener(EventName::ClickBtnMail, {this, &UIMapHandle::OnShowUIMailbox});
  events.AddListener(EventName::ClickBtnStarterKit, {this, &UIMapHandle::OnShowStarterKit});
  events.AddListener(EventName::ClickBtnLogin, {this, &UIMapHandle::ClickConnectFB});
  events.AddListener(EventName::ClickBtnShowProfiles, {this, &UIMapHandle::ShowPopupFriends});
  events.AddListener(EventName::ClickBtnResort, {this, &UIMapHandle::LoadingResortMap});
  events.AddListener(EventName::ReOpenMissionPop, {this, &UIMapHandle::ReShowMission});
  events.AddListener(EventName::clickBtnNextWorld, {this, &UIMapHandle::OnShowUnlockWorld});
  events.AddListener(EventName::clickBtnPreviousWorld, {this, &UIMapHandle::OnShowPreviousWorld});
  GameSetting::ScorePlus = 0;
  // Goes through Instance and not a captured this, because the callback is static and can outlast
  // this map.
  DataAchievement::scoreAdded = [] {
    if (Instance) Instance->CheckDataAchie();
  };
}

void UIMapHandle::OnStarted() {
  if (!canvas) canvas = Object::FindAny("Canvas");
  if (!CameraSceneMap) CameraSceneMap = Object::FindAny("Main Camera");
  GameSetting::isPauseGame = false;
  NotificationCenter::Instance()->AddObserver(*this, "HasAnotherDeviceLogined");
  AwaitDays();
  SetData();
  SetTimeWelcomeback();
  CheckTimeDailyTask();
  CheckDataAchie();
  object().Add<MapTurns>();
}

void UIMapHandle::SetData() {
  Taps::manyFingers = true;
  SetProcessRes(GameSetting::IDWorldMap);
  CheckTimeWatchAds();
}

void UIMapHandle::ReLoadCanvas() {
  canvas = Object::FindAny("Canvas");
  CheckTimeDailyTask();
  OnCheckTimePlay();
  SetData();
  if (ButtonMap::Instance) ButtonMap::Instance->CheckShowNoticeDailyTask();
  CheckDataAchie();
  if (Scenes::CurrentNumber() != kResortScene || GameSetting::HasTutorial("TUTORIAL_DECORATE") ||
      GameSetting::HasTutorial("TUTORIAL_DECORATE_BUILD"))
    return;
  MoreTutorialBase& lesson = ObjectTut->Add<MoreTutorialBase>();
  lesson.step = 1;
  lesson.continueTut();
}

void UIMapHandle::ReplaceCameraAndCanvas(const Payload& target) {
  // A payload without such a pair becomes (false, 0), which does nothing.
  const auto [go, place] = target.Or(std::pair{false, 0});
  if (!GameController::Instance || !go) return;
  GameSetting::IDMapBeforeSpinWhell = GameSetting::IDWorldMap;
  if ((place != 1 && place != 2) || !LoadingNew::Instance) return;
  LoadingNew::Instance->LoadingData(place == 1 ? 3 : 5);
}

void UIMapHandle::ReShowMission() { UIController::Instance->InitMissionNew(); }

void UIMapHandle::RefrestListPopupInited() {
  // Stays false while entries are removed and moved, so that a reader can tell a list in the
  // making from a whole one.
  refestLstPopup = false;
  // Empty entries have to go before the sort, which calls GetPriority on each one that is left.
  std::erase_if(LstpopupInited, [](const Ref<PopupBase>& popup) { return !popup; });
  // Popups of equal priority keep their order: 2, 1, 2 becomes 1 followed by both 2s as they
  // stood.
  std::ranges::stable_sort(LstpopupInited, {},
                           [](const Ref<PopupBase>& popup) { return popup->GetPriority(); });
  refestLstPopup = true;
}

// ---- After a gate has been opened ----

Sequence UIMapHandle::AddCoinGemSetKey() {
  Run(DelayEffect());
  if (Infokey::Instance) Infokey::Instance->Refresh();
  // Lets the drops finish first. The tenth level starts after 0.9 s and takes 0.8 s, so the last
  // copy is gone after about 1.7 s.
  co_await Seconds(1.8);
  ObjectMap::Instance->CheckShowObjectCloneTut();
  ObjectMap::Instance->CheckShowUpgrade();
  ManageLevel::Instance->CheckToShowAuto();
}

// The levels of the new group fall onto the path, one after the other.
Sequence UIMapHandle::DelayEffect() {
  const int last = LevelCount(GameSetting::IDWorldMap);
  // With 30 unlocked the loop drops indices 20 to 29. When the unlocked number is the world's
  // last, say 50, it starts one later and drops the nine from 41 to 49.
  int index = GameSetting::GetKeyUnlock() - (GameSetting::GetKeyUnlock() == last ? 9 : 10);
  GameSetting::LevelFindKey = index;
  // The node just before the group doesn't drop; it only gets its new status.
  if (DragSelectLevel* opened = ManageLevel::Instance->Node(index - 1)) opened->UpdateLevelStatus();
  for (; index < GameSetting::GetKeyUnlock() && index < last; ++index) {
    NewEffectUnlock(index);
    co_await Seconds(0.1);
  }
}

void UIMapHandle::NewEffectUnlock(int index) {
  DragSelectLevel* node = ManageLevel::Instance->Node(index);
  if (!node) return;
  Object& copy = objButtonLevel->Copy(&node->object());  // whose size gives way to the map's buttons
  if (Text* number = copy.GetBelow<Text>()) number->SetText(Cat(node->idLevel));
  copy.SetActive(true);
  copy.SetWorldPos(node->object().WorldPos());
  // With the pivot at the foot, the squash below leaves the foot in place. Half the height is
  // added to the fall for the same reason: a copy 80 high ends with its foot 40 below the node's
  // position, so its middle lies on it.
  copy.pivot = {0.5f, 0};
  copy.pos.y += 100;
  Click();
  Tween::MoveY(copy, copy.pos.y - 100 - copy.Size().y / 2, 0.3f);
  const Vec2 rest = copy.scale;
  float at = 0.3f;
  // Each height is a share of the resting scale, not of the step before. The steps start at 0.3,
  // 0.5, 0.6 and 0.7 s, right after the fall, and at ends at 0.8.
  for (auto [height, seconds] : {std::pair{0.9f, 0.2f}, {1.05f, 0.1f}, {0.95f, 0.1f}, {1.025f, 0.1f}}) {
    Tween::Scale(copy, {rest.x, rest.y * height}, seconds).Delay(at);
    at += seconds;
  }
  // The copy goes and the real node appears in the same call, so the place is never seen empty.
  // The node is held as a Ref because it may be gone by then.
  Tween::Delayed(copy, at, [copy = Ref<Object>(copy), node = Ref<DragSelectLevel>(node)] {
    copy->Destroy();
    if (!node) return;
    node->object().SetActive(true);
    node->UpdateLevelStatus();
  });
}
