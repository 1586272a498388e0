/*
 * Moves the map to the stretch a tab stands for and slides the bar in and out. The tabs go through
 * ScrollToTab, which finds the level node in ManageLevel, scrolls to it and then either toggles
 * the bar or shows a hand. The opener button follows the ShowNavi and HideNavi events. Three flags
 * hold the state between taps: whether the bar is up, a hand was shown, or the warning is running.
 */
#include "game/map/path/UINaviagteButtonHandle.h"

#include "engine/base/Log.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(UINaviagteButtonHandle, Component);

namespace {
// Null without a ManageLevel or a node of that index; ScrollMap then logs and stays where it is.
const Object* NodeAt(int index) {
  const DragSelectLevel* node = ManageLevel::Instance ? ManageLevel::Instance->Node(index) : nullptr;
  return node ? &node->object() : nullptr;
}

constexpr float openY = -11, closedY = -225;  // of the panel, from the lower edge
}  // namespace

void UINaviagteButtonHandle::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ShowNavi, {this, &UINaviagteButtonHandle::ShowOpener});
  EventDispatcher::instance.AddListener(EventName::HideNavi, {this, &UINaviagteButtonHandle::HideOpener});
}

void UINaviagteButtonHandle::OnEnabled() {
  // Follows the enabled bar, as OnDisabled clears it again.
  Instance = this;
  DisableHand();
}

void UINaviagteButtonHandle::DisableHand() {
  for (const Ref<Object>& hand : lstTabHand) hand->SetActive(false);
}

void UINaviagteButtonHandle::HideLockImages() {
  // Both worlds share the code but not the locks. At level 31 world 1 loses its first two, as 31
  // reaches 11 and 31, and keeps the last until 61.
  const bool first = GameSetting::IDWorldMap == 1;
  auto hideFrom = [](int level, const Ref<Image>& lock) {
    if (lock && GameData::OnGetLevel() >= level) lock->object().SetActive(false);
  };
  hideFrom(first ? 11 : 31, first ? navBurgerLockImg : navSteakHouseLockImg);
  hideFrom(first ? 31 : 61, first ? navBBQLockImg : navMexicanLockImg);
  hideFrom(first ? 61 : 91, lastLockImg);
}

void UINaviagteButtonHandle::ToggleButton() {
  isShown = !isShown;
  AudioManage::Play(isShown ? &AudioManage::PlayButtonClick : &AudioManage::PlayButtonNormalClick);
  // A quick second tap would otherwise leave two tweens pulling the panel to different heights.
  Tween::Kill(*navPanelTransform);
  Tween::MoveY(*navPanelTransform, isShown ? openY : closedY, 0.3f);
  imgBlack->object().SetActive(isShown);
  exitBtn->object().SetActive(isShown);
}

// ---- Tabs ----

void UINaviagteButtonHandle::ScrollMap(const Object* node, float seconds) {
  if (!scrollMap) return Log("not found GridMap");
  if (!node) return Log("not found positon");
  scrollMap->ScrollTo(*node, seconds).SetEase(Ease::Linear);
}

void UINaviagteButtonHandle::ScrollToTab(int node, size_t hand, bool active) {
  ScrollMap(NodeAt(node));
  if (active) return ToggleButton();
  // Only the first such call shows a hand; later ones just scroll.
  if (std::exchange(ShowHand, true)) return;
  lstTabHand.at(hand)->SetActive(true);
  disableHand->SetActive(true);
}

// The map begins with a meadow, from which the first restaurant cannot be seen.
void UINaviagteButtonHandle::scrollToDonut() { ScrollMap(NodeAt(3), 1); }

void UINaviagteButtonHandle::scrollToComingSoon() {
  scrollMap->ScrollTo(1, 1);
  ToggleButton();
  if (btnComingSoon) btnComingSoon->onClick.Invoke();
}

void UINaviagteButtonHandle::ScrollToLevel() {
  scrollMap->SetPart(0);
  scrollMap->ScrollTo(1, 10);
}

void UINaviagteButtonHandle::scrollToIceCreamTruck() {
  Click();
  // From level 9 on the map scrolls. Before that the warning shows, and taps during it are ignored
  // until UIDisable clears showWarning.
  if (GameData::OnGetLevel() > 8) scrollMap->ScrollTo(0.1f, 1);
  else if (!std::exchange(showWarning, true)) Run(Warn());
}

Sequence UINaviagteButtonHandle::Warn() {
  Object& sign = cupcakeWarning->object();
  sign.scale = {};
  sign.SetActive(true);
  Tween::Value(*cupcakeWarning, cupcakeWarning->color.a, 1, 0.5f).RealTime();
  co_await Tween::Scale(sign, 1.02f, 0.5f).SetEase(Ease::OutBack).RealTime();
  co_await Tween::Scale(sign, 1, 0.2f).RealTime();
  co_await RealSeconds(0.3);
  co_await UIDisable();
}

Sequence UINaviagteButtonHandle::UIDisable() {
  Object& sign = cupcakeWarning->object();
  Tween::Value(*cupcakeWarning, cupcakeWarning->color.a, 0, 0.3f).RealTime();
  co_await Tween::MoveLocal(sign, {75, 65}, 0.3f).RealTime();
  sign.SetActive(false);
  // Back to where it began, or the next warning would appear 65 higher.
  sign.SetLocalPos({75, 0});
  showWarning = false;
}
