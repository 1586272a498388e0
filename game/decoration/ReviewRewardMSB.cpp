/*
 * Places a preview bubble in world coordinates, which the caller then fills with cells through the
 * shared Instance. Opening a second bubble closes the first, and a tap, a drag or the timer all
 * end in Close, which destroys the cells before the popup is hidden.
 */
#include "game/decoration/ReviewRewardMSB.h"

#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

class EventLeaderboard;

COMPONENT(ItemReviewMSB, ItemRewardPopup);
COMPONENT(ReviewRewardMSB, PopupBase);
COMPONENT(CheckDragHideReview, Component);

void UIController::InitReviewReward(Vec2 Pos) { Open("Prefabs/ReviewReward").SetWorldPos(Pos); }
void UIController::InitReviewRewardFoodFest(Vec2 Pos) {
  Open("Prefabs/ReviewRewardFoodFest").SetWorldPos(Pos);
}

// A bubble that is already open is resized and moved. Otherwise the last line depends on Open
// having set Instance, which OnEnabled does.
void UIController::InitReviewRewardEvent(Vec2 Pos, int) {
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->object().SetSize({405, 230});
  else Open("Prefabs/ReviewRewardEvent");
  ReviewRewardMSB::Instance->object().SetWorldPos(Pos);
}

void ReviewRewardMSB::OnCreated() {
  if (btnClose) btnClose->onClick.Add(*this, [this] { Hide(); });
}

void ReviewRewardMSB::OnEnabled() {
  // The older bubble goes while Instance still names it, and Close does it without the sound of a
  // tap.
  if (Instance && Instance != this) Instance->Close();
  Instance = this;
  Run(WaitClose());
}

Sequence ReviewRewardMSB::WaitClose() {
  co_await Seconds(5);
  Close();
}

void ReviewRewardMSB::CreateOneItem(REWARD_TYPE type, int number) {
  auto& cell = cellTemplate->object().Copy(Parent.Get()).Need<ItemReviewMSB>();
  cell.object().SetActive(true);
  cell.Type = type;
  cell.SetIcon(type);
  cell.SetValueReward(number);
  cell.txtNumber->object().SetActive(type != REWARD_TYPE::NoAds);
  if (UIController::IsOpen<EventLeaderboard>()) cell.object().scale = {0.75f, 0.75f};
  Clones.push_back(cell);
}

void ReviewRewardMSB::ClearClone() {
  for (const Ref<ItemReviewMSB>& cell : std::exchange(Clones, {})) cell->object().Destroy();
}

void ReviewRewardMSB::Hide() {
  Click();
  Close();
}

void ReviewRewardMSB::Close() {
  ClearClone();
  PopupBase::Hide();
}

void CheckDragHideReview::OnDragged(const Tap&) {
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->Hide();
}
