/*
 * Stages the handing over of tournament prizes. CreateOneItems fills the cells; an event with a
 * position then sends the gift box to the middle, where Burst reveals the cells and the claim
 * button. A tap on it lets every cell fly to its counter, and the last one to land hides the popup
 * and tells GameController to tidy up the map's screens. The review bubble inherits the cells but
 * has its own instance, event and way of closing.
 */
#include "game/gallery/EventRewardPopup.h"

#include "engine/controls/Taps.h"
#include "engine/draw/Screen.h"
#include "game/app/GameController.h"
#include "game/events/tournament/EventLeaderboard.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/effects/EffectDatas.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(EventRewardPopup, PopupBase);
COMPONENT(EventReviewReward, EventRewardPopup);

void EventRewardPopup::OnCreated() {
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::ShowRewardEventPopup,
                                        {this, &EventRewardPopup::OnShowReward});
}

void EventRewardPopup::OnEnabled() {
  // Makes Hide work once more for this showing.
  isComplete = false;
  MiniTopbar::Open(true, true, true, false);
}

void EventRewardPopup::Hide() {
  // A second call in the same showing would close the small top bar again, so it ends here.
  if (std::exchange(isComplete, true)) return;
  MiniTopbar::Close();
  DeleteItemsReward();
  PopupBase::Hide();
}

// The copy is filled in before it is switched on, so it never appears with the template's content.
// Clones remembers it for the flight and for DeleteItemsReward.
void EventRewardPopup::CreateOneItems(REWARD_TYPE type, int value) {
  auto& cell = cellTemplate->object().Copy(Parent.Get()).Need<ItemRewardPopup>();
  cell.SetRewardType(type);
  cell.SetIcon(type);
  cell.SetValueReward(value);
  cell.object().SetActive(true);
  Clones.push_back(cell);
}

void EventRewardPopup::DeleteItemsReward() {
  // The list is emptied before the first cell is destroyed. A cell that is already gone is
  // skipped.
  for (const Ref<ItemRewardPopup>& cell : std::exchange(Clones, {}))
    if (cell) cell->object().Destroy();
}

void EventRewardPopup::RunEffectBox(Vec2 position) {
  btnClaim->SetActive(false);
  Parent->SetActive(false);
  Object& box = imgBoxGift->object();
  // The condition serves as the index, 0 or 1, so CacheBoxGifts needs two pictures. Without a
  // ButtonMap it is the first.
  imgBoxGift->SetSprite(CacheBoxGifts.at(ButtonMap::Instance && ButtonMap::Instance->ShowLeaderBoard));
  box.SetActive(true);
  box.SetWorldPos(position);
  Tween::Scale(box, 1, 0.5f).From(Vec2{});
  // The empty vector is the world's origin, where Burst also places its effects. The claim button
  // and the cells stay hidden until then.
  MoveObjectParabolNew(box, position, {}, 10, 4, true, [this] { Burst(); });
}

void EventRewardPopup::Burst() {
  AudioManage::Play(&AudioManage::PlayCongrat);
  for (const auto& [effect, x] : {std::pair{EffectName::EffectLightYellow, 0.f},
                                  {EffectName::EffectDiamon, 0.f},
                                  {EffectName::EffectBufterFly, -1.5f},
                                  {EffectName::EffectDolar, 1.5f}})
    EffectController::Instance->RunEffectTransForm({x, 0}, effect);
  btnClaim->SetActive(true);
  Parent->SetActive(true);
}

// Boosters have no counter of their own; they go to the middle of the others.
Vec2 EventRewardPopup::SetPosEnd(REWARD_TYPE type) {
  const MiniTopbar* bar = MiniTopbar::Instance.Get();
  // With no bar to aim at, the pictures fly to the origin.
  if (!bar) return {};
  if (type == REWARD_TYPE::Gems) return bar->imgGem->WorldPos();
  return type == REWARD_TYPE::Coins ? bar->imgCoin->WorldPos() : bar->object().WorldPos();
}

void EventRewardPopup::RunEffectItem() {
  if (std::exchange(isClick, true)) return;
  Click();
  AudioManage::Play(&AudioManage::PlayClickGem);
  btnClaim->SetActive(false);
  // Set before the first flight starts, because Land counts it down. With no cells nothing would
  // ever land, so the next line finishes at once.
  flying_ = int(Clones.size());
  if (Clones.empty()) return Finish();
  for (const Ref<ItemRewardPopup>& cell : Clones) {
    constexpr float speed = 10.5f, height = -3.5f;
    Object& picture = cell->Picture().object();
    const Vec2 from = picture.WorldPos(), to = SetPosEnd(cell->Type);
    cell->txtNumber->object().SetActive(false);
    Tween::Scale(picture, 0.5f, 1).SetEase(Ease::Linear);
    EffectController::Instance->MoveEffectParabol(EffectName::EffectKey, from, to, speed, height, 0, {});
    // Captures the cell by value, since the callback runs long after the loop.
    MoveObjectParabolNew(picture, from, to, speed, height, false, [this, cell] { Run(Land(cell)); });
  }
}

// Each cell rests for half a second at its counter before it vanishes. With three cells flying_
// goes 3, 2, 1, 0, and only the last calls Finish, in whatever order they land.
Sequence EventRewardPopup::Land(Ref<ItemRewardPopup> cell) {
  co_await Seconds(0.5);
  Counters::CountUp();
  cell->Picture().object().SetActive(false);
  if (--flying_ == 0) Finish();
}

void EventRewardPopup::Finish() {
  AudioManage::Play(&AudioManage::PlayRunGem);
  Hide();
  // The payload true asks the handler below to hide the leaderboard, so it is sent only where
  // there is one.
  if (EventLeaderboard::Instance)
    EventDispatcher::instance.Dispatch(EventName::ActionCompHideEventReward, true);
  if (ManageLevel::Instance) ManageLevel::Instance->ReUpdateUI();
}

void GameController::ActionCompHideEventReward(const Payload& isHideLeadB) {
  Run(ActionCompleHideEventRWard(isHideLeadB.As<bool>()));
}

Sequence GameController::ActionCompleHideEventRWard(bool isHideLeadB) {
  co_await Seconds(1);
  // Looked up after the pause, since the player may have left the map during that second.
  if (!UIMapHandle::Instance || !ButtonMap::Instance) co_return;
  if (isHideLeadB && EventLeaderboard::Instance) EventLeaderboard::Instance->Hide();
  else EventDispatcher::instance.Dispatch(EventName::ClickBtnEvent, ButtonMap::Instance->ShowLeaderBoard);
}

// ---- The bubble ----

void EventReviewReward::OnCreated() {
  // The bubble's own Instance, which hides the one it inherits. The base version of OnCreated
  // isn't called, so the bubble doesn't react to ShowRewardEventPopup.
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::ShowReviewRewardEvent,
                                        {this, &EventReviewReward::OnShowReview});
}

// Hangs on the leaderboard; where there is none, the bubble closes at once.
void EventReviewReward::OnStarted() {
  if (EventLeaderboard::Instance) object().SetParent(&EventLeaderboard::Instance->object());
  else Hide();
}

void EventReviewReward::SetPosPopup(Vec2 position) {
  PosPopup = position;
  // Stands 1.5 above the given point, so {2, 1} becomes {2, 2.5}; PosPopup keeps the point itself.
  object().SetWorldPos(position + Vec2{0, 1.5f});
}

void EventReviewReward::OnFrame() {
  // True only in the frame in which a press begins. As wasDown_ starts out true, the press that
  // opened the bubble doesn't count while it is still held.
  const bool pressed = !std::exchange(wasDown_, Taps::IsDown()) && Taps::IsDown();
  if (pressed && !Screen::Bounds(*Parent).Has(Taps::Finger())) Hide();
}
