/*
 * Shows the player's keys against what is needed and leads on from there. KeyPopup supplies the
 * count, the closing sound and the way to a level; the derived popups fill themselves when
 * enabled. FindKey, PopupNojob and UnlockLevel ask GivesWay first and fill in nothing if a notice
 * of an achievement is up. UnlockLevel also flies its key to the node and then hands over to
 * KeyGates::Open.
 */
#include "game/map/path/KeyPopups.h"

#include "engine/time/Tween.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/achievementNotice.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"

COMPONENT(KeyPopup, PopupBase);
COMPONENT(FindKey, KeyPopup);
COMPONENT(NewLandmark, KeyPopup);
COMPONENT(PopupNojob, KeyPopup);
COMPONENT(UnlockLevel, KeyPopup);

namespace {
int Keys() { return DataManager::GetWorldMapKeys(GameSetting::IDWorldMap); }
}  // namespace

void KeyPopup::OnEnabled() { GameSetting::setAlphaBlack(imgBlack->object()); }

void KeyPopup::OnHide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Hide();
}

void KeyPopup::ShowKeys(int needed) {
  txtKey->SetText(Cat(Keys(), "/", needed));
  // Needing no keys gives a full bar instead of a division by zero, and a surplus stops at 1.
  if (progressBar) progressBar->SetNow(needed > 0 ? std::min(float(Keys()) / float(needed), 1.f) : 1);
}

bool KeyPopup::GivesWay(int number) {
  if (!achievementNotice::Showing) return false;
  // The number tells which popup stepped aside: 1 for PopupNojob, 2 for FindKey, 5 for
  // UnlockLevel.
  achievementNotice::count = number;
  Hide();
  return true;
}

void KeyPopup::ClickFindKey() {
  OnHide();
  if (int level = KeyGates::LevelForKey()) ManageLevel::Instance->GoTo(level);
}

void FindKey::OnCreated() {
  // This covers a notice that arrives while the popup is open; GivesWay handles one that was there
  // before.
  EventDispatcher::instance.AddListener(EventName::ShowAchievementNotice, {this, &FindKey::OnHide});
}

void FindKey::OnEnabled() {
  if (GivesWay(2)) return;
  KeyPopup::OnEnabled();
  ShowKeys(GameSetting::GetKeyUnlock() - 1);
}

void NewLandmark::SetMaxKey(int value) {
  Maxkey = value;
  ShowKeys(value);
}

void PopupNojob::OnEnabled() {
  if (GivesWay(1)) return;
  KeyPopup::OnEnabled();
  Level->SetTerm("Level1", {{"", Cat(level)}});
}

void UIController::InitPopupNojob(int level) {
  Open("Prefabs/PopupNojob", nullptr, [level](Object& popup) { popup.Need<PopupNojob>().level = level; });
}

void PopupNojob::clickButtonClose() {
  if (TopBarMap::Instance && !TopBarMap::Instance->Showing) MapBars::Show();
  AudioManage::Play(&AudioManage::PlayLvClose);
  Hide();
}

void PopupNojob::ClickFindKey() {
  OnHide();
  // With as many keys as the world has levels there is none left to look for, so it just closes.
  if (Keys() >= LevelCount(GameSetting::IDWorldMap)) return;
  if (const int next = KeyGates::LevelToWin(level)) ManageLevel::Instance->GoTo(next);
}

// ---- The gate ----

void UnlockLevel::OnEnabled() {
  if (GivesWay(5)) return;
  KeyPopup::OnEnabled();
  ManageLevel::isBreakLevelDifferentGroup = false;
  const int gate = GameSetting::GetKeyUnlock();
  ShowKeys(gate - 1);
  Hand->SetActive(gate == 11 && GameSetting::IDWorldMap == 1);
}

void UnlockLevel::OnHide() {
  // Open and GivesWay call Hide directly, so neither of them marks the gate as refused.
  ManageLevel::isGateRefused = true;
  KeyPopup::OnHide();
}

void UnlockLevel::ClickUnlock() {
  if (std::exchange(clicked_, true)) return;
  Click();
  Run(Open());
}

Sequence UnlockLevel::Open() {
  ManageLevel& path = *ManageLevel::Instance;
  const KeyGate* gate = KeyGates::Next();
  DragSelectLevel* node = gate ? path.Node(gate->level - 1) : nullptr;
  // The key is hung on the popup itself first, so that hiding BG cannot hide it too.
  key->SetParent(&object());
  BG->SetActive(false);
  Tween::Value(*imgBlack, imgBlack->color.a, 0, 0.5f).RealTime();
  if (node) {
    path.Scrollmap1(gate->level - 1);
    Tween::Scale(*key, 0.25f, 0.7f).RealTime();
    // Only the flight is awaited: 0.2 of delay and 0.5 of movement end together with the 0.7 of
    // shrinking.
    co_await Tween::MoveWorld(*key, node->object().WorldPos(), 0.5f).Delay(0.2f).RealTime();
  }
  KeyGates::Open();
  Hide();
}
