/*
 * Runs the popup of the daily tasks: it deals the tasks of the day to the rows, draws the bar and
 * opens the gift boxes. TaskDay knows what is claimed and which boxes are ready, and Deal rebuilds
 * rows, boxes and badge, both on opening and when the day ends while the popup is open. Rows and
 * boxes pay out through Give, which then refreshes the scores. The rows reach the popup through
 * intance, so it must have been enabled before they are used.
 */
#include "game/rewards/DailyTaskController.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/net/APIResults.h"
#include "game/rewards/DailyTaskItem.h"
#include "game/rewards/Presents.h"
#include "game/rewards/TaskDay.h"
#include "game/shop/PackLabels.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/motion/LoopAnimations.h"
#include "game/ui/motion/ShowAndHide.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(DailyTaskController, PopupBase);

namespace {
constexpr float rowStep = 106;

void UpdateBadge() {
  if (ButtonMap::Instance) ButtonMap::Instance->CheckShowNoticeDailyTask();
}
}  // namespace

void DailyTaskController::OnCreated() {
  Offer(*this, Rank::InPopup);
  btnClose->onClick.Add(*this, [this] { ClosedPopup(); });
}

void DailyTaskController::OnEnabled() {
  GameSetting::setAlphaBlack(*imgBlack);
  intance = this;
  TxtContent->SetTerm("DailyContent");
  txtContentTime->SetTerm("DailyTime");
  // An ended day is wiped first, so that Deal works for the new day and CountTime need not deal a
  // second time.
  if (TaskDay::IsOver()) TaskDay::Wipe();
  Deal();
  CountTime();
  Every("CountTime", 1, 1, [this] { CountTime(); });
}

void DailyTaskController::ClosedPopup() {
  if (BoxReward2020::Instance) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // The counters are closed here if ShowGems opened them.
  if (showsGems_) MiniTopbar::Close();
  MapBars::Show();
  Hide();
}

// ---- The day ----

void DailyTaskController::CheckRandomDaily() { TaskDay::Draw(); }

void DailyTaskController::CountTime() {
  // This is checked once a second, so a popup left open past the end of the day gets its new tasks
  // without being reopened.
  if (TaskDay::IsOver()) ResetData();
  TxtTime->SetText(Countdown::Text(DateTimeUtils::GetTomorrowTimeStamp() - DateTime::Now()));
}

void DailyTaskController::ResetData() {
  TaskDay::Wipe();
  Deal();
}

void DailyTaskController::Deal() {
  // The draw comes before the rows are filled, and the rows are switched on or off before
  // PlaceRows, which skips inactive ones.
  CheckRandomDaily();
  ResetUIGift();
  for (Object* row : gridView->Children()) {
    const bool used = size_t(row->Index()) < GameSetting::LstDailyObj.size();
    if (used) row->Need<DailyTaskItem>().ReInitData(row->Index());
    row->SetActive(used);
  }
  gridView->SetSize({gridView->Size().x, rowStep * float(GameSetting::LstDailyObj.size())});
  PlaceRows(0);
  UpdateUibtnRefreshItem();
  FixScrollView();
  UpdateBadge();
}

void DailyTaskController::FixScrollView() {
  // Boxes that are already due get their check mark without a stroke. AnimProcess(false) reaches
  // CheckGift before it returns, so the flag can be set again right after it.
  anim = false;
  AnimProcess(false);
  anim = true;
  scrollDaily->SetPart(1);
}

// ---- Rows ----

void DailyTaskController::PlaceRows(float seconds, const DailyTaskItem* but) {
  // Starting half a step above the edge centres the rows in their steps: the first lies at 53 -
  // 106 = -53, the second at -159.
  float y = rowStep / 2;
  for (Object* row : gridView->Children()) {
    if (!row->IsActive()) continue;
    y -= rowStep;
    // The excepted row is not moved, but y has already gone down for it, so its place stays free.
    if (but && row == &but->object()) continue;
    if (seconds > 0) Tween::MoveY(*row, y, seconds);
    else row->pos.y = y;
  }
}

void DailyTaskController::UpdateUibtnRefreshItem() {
  for (const Ref<DailyTaskItem>& row : LstIem) row->UpdateUIbtnRefreshClaim();
}

void DailyTaskController::UpdateScores() {
  // A row with isClaim set is still playing its claim; checking it now would show it as claimed
  // too early. It catches up in Refesh.
  for (const Ref<DailyTaskItem>& row : LstIem)
    if (!row->isClaim) row->CheckData();
  UpdateBadge();
}

void DailyTaskController::ShowGems() {
  if (!std::exchange(showsGems_, true)) MiniTopbar::Open(false, true, false, false);
}

void DailyTaskController::Give(const std::vector<Reward>& rewards, const std::function<void()>& mark) {
  // The totals are raised before the rewards are given out. Types that fit none of the cases, such
  // as medals that do not go to the backpack, are left out.
  for (const auto& [type, amount, world] : rewards) {
    if (type == REWARD_TYPE::Coins) CoinReward += amount;
    else if (type == REWARD_TYPE::Gems) GemReward += amount;
    else if (RewardFlight::GoesToBackpack(type)) BootReward += amount;
  }
  HideBubble();
  Presents::Give(rewards, source, mark);
  UpdateScores();
}

// ---- The bar and its boxes ----

void DailyTaskController::AnimProcess(bool runAnim) {
  totalComplete = TaskDay::ClaimedCount();
  if (TaskDay::IsBoxReady(0) && !GameSetting::HasTutorial("TUTORIAL_DAILYTASK") && UIMapHandle::Instance)
    MoreTutorialBase::Start(TypeMoreTutorial::TutorialDailyTask);
  txtNumberDone->SetText(Cat(totalComplete, "/", TaskDay::tasks));
  txtNumberDone->object().SetActive(totalComplete < TaskDay::tasks);
  const float valueProces = float(totalComplete) / TaskDay::tasks;
  // An older run of the bar must stop, or two tweens would pull at the same fill. With 3 of 8
  // tasks claimed the bar goes to 0.375, and when it is animated the boxes wait until it has
  // arrived.
  Tween::Kill(*process);
  if (runAnim) {
    Tween::Value(*process, process->fillAmount, valueProces, 0.5f).RealTime().OnEnd([this] { CheckGift(); });
    return;
  }
  process->fillAmount = valueProces;
  CheckGift();
}

void DailyTaskController::CheckGift() {
  for (int i = 0; i < TaskDay::boxes; ++i) {
    // Each box goes back to its plain state first, and a ready one is then switched to claiming.
    SetDefauftGift(i);
    if (TaskDay::IsBoxReady(i)) SetClaimActiveGift(i);
  }
}

void DailyTaskController::SetDefauftGift(int i) {
  Button& box = *ButtonClaimGift.at(size_t(i));
  // Boxes are set up again at each check, so old handlers have to go or one click would run
  // several.
  box.onClick.Clear();
  box.onClick.Add(*this, [this, i] { ShowRewardGift(i); });
  box.interactable = !TaskDay::IsBoxClaimed(i);
  box.object().Need<EffectGift>().SetEnabled(false);
  if (!box.interactable) ShowCheck(i, false);
}

void DailyTaskController::SetClaimActiveGift(int i) {
  Button& box = *ButtonClaimGift.at(size_t(i));
  box.onClick.Clear();
  box.onClick.Add(*this, [this, i] { ClaimGift(i); });
  box.object().Need<EffectGift>().SetEnabled(true);
  ShowCheck(i, anim);
}

void DailyTaskController::ShowCheck(int i, bool stroke) {
  Image& check = *imgCheck.at(size_t(i));
  // A mark that is already visible stays as it is, so repeated checks do not draw its stroke
  // again.
  if (check.object().IsActive()) return;
  check.object().Need<CircleEffect>().SetEnabled(stroke);
  check.fillAmount = 1;
  check.object().SetActive(true);
}

void DailyTaskController::ResetUIGift() {
  HideBubble();
  for (const Ref<Image>& check : imgCheck) check->object().SetActive(false);
}

void DailyTaskController::ShowRewardGift(int i) {
  Click();
  // This is read before HideBubble, which makes the bubble inactive. A second click on the same
  // box closes the bubble, while a click on another box moves it there.
  const bool shown = Bubble->IsActive() && indexGiftClick == i;
  HideBubble();
  if (shown) return;
  indexGiftClick = i;
  const std::vector<Reward> rewards = TaskDay::BoxRewards(i);
  for (size_t k = 0; k < LstRewardGift.size(); ++k) {
    Image& icon = *LstRewardGift[k];
    icon.object().Parent()->SetActive(k < rewards.size());
    if (k >= rewards.size()) continue;
    const float size = rewards[k].type == REWARD_TYPE::Coins ? 40 : 35;
    icon.SetSprite(GetSpriteBoost::GetSprite(int(rewards[k].type)));
    icon.object().SetSize({size, size});
    LstTxtRewardGIft.at(k)->SetText(Presents::Amount(rewards[k]));
  }
  Bubble->SetWorldPos(ButtonClaimGift.at(size_t(i))->object().WorldPos());
  Bubble->pos.y += 60;
  Bubble->SetActive(true);
  After("HideBubble", 3, [this] { HideBubble(); });
}

void DailyTaskController::HideBubble() {
  // Without this, the timer of an earlier bubble could close a newer one before its 3 seconds are
  // over.
  StopTimer("HideBubble");
  Bubble->SetActive(false);
}

void DailyTaskController::ClaimGift(int i) {
  if (BoxReward2020::Instance || !TaskDay::IsBoxReady(i)) return;
  Click();
  Give(TaskDay::BoxRewards(i), [i] { TaskDay::SetBoxClaimed(i); });
  // With the box marked as claimed, this turns off its effect and makes it unclickable.
  SetDefauftGift(i);
}
