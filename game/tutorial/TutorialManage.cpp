/*
 * Shows and clears the pieces of the tutorial overlay: the highlights, the bubble, the focus
 * target and the block that catches taps. The setters return the overlay, so calls can be chained.
 * Those that go through Show, and the bubble's, raise `isTutorial`; of the methods here only
 * Release lowers it. The block's action stays in `callback` until the next SetBlockInput or
 * OnClear, and OnClick runs it. `positionTargets` has to follow the order of Item, as it is
 * indexed without a check.
 */
#include "game/tutorial/TutorialManage.h"

#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/GameManage.h"
#include "game/tutorial/Lesson.h"

COMPONENT(TutorialManage, Component);

void TutorialManage::OnCreated() { Instance = this; }

void TutorialManage::OnLayout() {
  if (!conversationTutorial || !conversationTutorial->panel->IsShown()) return;
  // The first highlight that shows decides, in the order of Item; the bubble is not kept clear of
  // later ones.
  for (const Ref<PositionTarget>& item : positionTargets)
    if (item->panel->IsShown()) return conversationTutorial->KeepClearOf(*item->panel);
}

// ---- Taps ----

void TutorialManage::SetBlockInput(bool isBlock) {
  // The empty action also drops the one set before, so a tap on this block runs nothing.
  if (lessons.empty() && panelBlock) SetBlockInput(isBlock, {});
}

TutorialManage& TutorialManage::SetBlockInput(bool isBlock, Action action) {
  panelBlock->SetActive(isBlock);
  callback = std::move(action);
  return *this;
}

void TutorialManage::OnClick() {
  if (const Action action = callback) action();  // a copy: it may clear itself
}

// ---- Showing ----

TutorialManage& TutorialManage::Show(Item item, Vec2 scale, PosTarget posTarget) {
  PositionTarget& highlight = *positionTargets[item];
  highlight.object().SetActive(true);
  highlight.panel->SetActive(true);
  highlight.OnTutorial(scale, posTarget);
  if (highlight.rim) highlight.ShowRim(true);
  isTutorial = true;
  return *this;
}

TutorialManage& TutorialManage::SetHand(PosTarget posTarget, int i) {
  Show(Hand, {1, 1}, posTarget);
  handEffect->Play(i == 2 ? "2click" : "Hand1", true);
  return *this;
}

TutorialManage& TutorialManage::SetButton(Vec2 scale, PosTarget posTarget) {
  Show(ButtonFrame, scale, posTarget);
  // Has to follow Show, which turns the rim on: a width of 4 keeps it, 4.5 loses it.
  positionTargets[ButtonFrame]->ShowRim(scale.x <= 4);
  return *this;
}

TutorialManage& TutorialManage::SetConversation(Vec2 position, const std::string& message, float dir,
                                                bool show, Action action) {
  conversationTutorial->OnTutorial(position, std::move(action));
  conversationTutorial->OnConversation(message, dir, show);
  isTutorial = true;
  return *this;
}

TutorialManage& TutorialManage::SetTarget(UIFocusTypeCT uIFocusTypeCT, Action action) {
  targetTutorial->OnTutorial(uIFocusTypeCT, std::move(action));
  return *this;
}

TutorialManage& TutorialManage::SetFocus(UIFocusTypeCT kind, Vec2 scale, PosTarget posTarget, Action action) {
  using enum UIFocusTypeCT;
  // TwoCircle gets its first circle here; the second needs SetCircle2. None puts up no highlight,
  // but the target below is still set.
  if (kind == Circle || kind == TwoCircle) SetCircle1(scale, posTarget);
  else if (kind == Button) SetButton(scale, posTarget);
  else if (kind != None) SetTimeWait(scale, posTarget);
  return SetTarget(kind, std::move(action));
}

// ---- Clearing ----

void TutorialManage::Clear(Item item) {
  positionTargets[item]->OnClear();
  positionTargets[item]->object().SetActive(false);
}

void TutorialManage::OnClear() {
  SetBlockInput(false, {});
  for (Item item : {Circle1, Circle2, ButtonFrame, Hand, TimeWait}) Clear(item);
  ClearConverstaion();
  targetTutorial->OnClear();
}

void TutorialManage::Release() {
  // A lesson that speaks or waits keeps the overlay and the flag.
  if (!lessons.empty()) return;
  isTutorial = false;
  OnClear();
}

// ---- For the scripts of levels ----

void TutorialManage::CreateCusTut(int posBar) {
  GameManage& level = *GameManage::Instance;
  if (posBar < 0 || posBar >= std::min(4, int(level.lstBar.size()))) return;
  const bool outdoors = GameSetting::_modeMoveCus == ModeMove::MOVE_OUTDOOR;
  // Seat 2 gets 126 outdoors (118 + 4 * 2), and plain 2 elsewhere.
  level.CreateCustomerTus2(outdoors ? 118 + 4 * posBar : posBar, posBar);
  level.lstBar[size_t(posBar)]->IsLock = true;
}

void TutorialManage::FillPlate(int plate, int dish) {
  if (StorageBase* found = Kitchen::Plate(plate)) found->Put(dish);
}
