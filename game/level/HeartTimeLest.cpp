/*
 * Counts a customer's patience down frame by frame and turns the part that is left into one of
 * three stages. Enter is the one place where a new stage changes the bar, the mood flags, the
 * like, the animation and the blinking border, and stage_ remembers it, so this happens only on a
 * change. Served dishes and boosters put time back and go through Enter as well. When nothing is
 * left, the customer is sent away.
 */
#include "game/level/HeartTimeLest.h"

#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/level/CustomerObject.h"
#include "game/tutorial/TutorialManage.h"

COMPONENT(HeartTimeLest, Component);

namespace {
constexpr int kLikes = 3;                       // the level's type
const Color kRefreshed = Color::Hex(0x6bea6d);  // tints the bar after a serve has calmed the customer
}  // namespace

void HeartTimeLest::ResetTime() {
  times = timeTemp = GameData::OnGetTimeWait();
  ShowBar();
}

void HeartTimeLest::OnEnabled() {
  for (const Ref<Image>& shownLater : {boderRedBubble, creamImg, patinceImg})
    shownLater->object().SetActive(false);
  isCupcakeAnimationRunning = isAddTime = false;
  _CusScript->DoneSever = _CusScript->isPlusHeart = false;
  ShowLike(true);
  // Only a customer on its way to the bar starts afresh. times is not read anew here, so it must
  // already hold the full wait.
  if (_CusScript->MoveTarget != CustomerTarget::GOTOBAR) return;
  stage_ = Stage::Calm;
  _CusScript->isSad = _CusScript->isAngry = false;
  TimeBar->SetSprite(Green);
  TimeBar->color = {};
  timeTemp = times;
  ShowBar();
}

void HeartTimeLest::OnDisabled() { Tween::Kill(*this); }

void HeartTimeLest::OnFrame() {
  if (TutorialManage::IsRunning() || GameSetting::isOnPause || _CusScript->DoneSever ||
      isCupcakeAnimationRunning)
    return;
  timeTemp -= Clock::Delta();
  ShowBar();
  const Stage now = StageNow();
  // With a wait of 40 seconds the bar turns yellow below 20 and red below 10. A frame that changes
  // the stage ends here, so leaving is looked at in the next one.
  if (now != stage_) return Enter(now);
  if (timeTemp > 0) return;
  if (!_CusScript->isfollow) GameSetting::isHungry = true;
  GameSetting::AddScoreDailyTask(DailyTask::LostCustomers, 1);
  _CusScript->ExitTimeLest(true);
}

void HeartTimeLest::Enter(Stage stage) {
  stage_ = stage;
  TimeBar->SetSprite(stage == Stage::Calm ? Green : stage == Stage::Sad ? Yellow : Red);
  TimeBar->color = {};
  _CusScript->isSad = stage == Stage::Sad;
  _CusScript->isAngry = stage == Stage::Angry;
  _CusScript->isPlusHeart = stage != Stage::Calm;
  ShowLike(stage == Stage::Calm);
  // The old sequences are stopped first, or a late animation of the former stage could follow the
  // new one and two blinks could run at once.
  Stop(mood_);
  mood_ = Run(CheckStateAnim());
  Stop(blink_);
  // The blink may have been stopped while the border was visible.
  boderRedBubble->object().SetActive(false);
  if (stage == Stage::Angry) blink_ = Run(SetBorderRed());
}

void HeartTimeLest::ShowLike(bool willGive) {
  // The flag becomes 1 or 0, and this happens in every level; only the picture depends on the
  // type.
  MaxLike = willGive;
  imgLike->object().SetActive(willGive && GameSetting::Type_Level == kLikes);
}

Sequence HeartTimeLest::CheckStateAnim() {
  // Reading the flag also clears it, so just one change waits a full second.
  if (std::exchange(isAddTime, false)) co_await Seconds(1);
  else co_await NextFrame();
  if (_CusScript->DoneSever) co_return;  // it is happy
  _CusScript->StopIdleCorotine();
  _CusScript->AnimationPlay(stage_ == Stage::Calm ? "idle" : stage_ == Stage::Sad ? "sad" : "angry", true);
}

Sequence HeartTimeLest::SetBorderRed() {
  const Ref<Object> border = boderRedBubble->object();
  // Has no end of its own; Enter stops it through blink_.
  for (bool shown = true;; shown = !shown) {
    border->SetActive(shown);
    co_await Seconds(0.5);
  }
}

// ---- More time ----

void HeartTimeLest::AddTimes(float time) {
  // At zero the customer is already leaving, and a late dish must not call it back.
  if (timeTemp <= 0) return;
  isAddTime = true;
  // Never more than a full bar. With 15 of 40 seconds left, 10 more give 25, which is over half,
  // so the customer turns from sad to calm.
  timeTemp = std::min(times, timeTemp + time);
  const Stage now = StageNow();
  if (now == stage_) return;
  Enter(now);
  // Has to follow Enter, which resets the colour.
  if (now == Stage::Calm) TimeBar->color = kRefreshed;
}

void HeartTimeLest::AddTimesBoost(float time) {
  timeTemp = std::min(times, timeTemp + time);
  ShowBar();
  Enter(Stage::Calm);
}

Sequence HeartTimeLest::Refill(Ref<Image> picture, float seconds) {
  co_await Seconds(0.1);
  Run(PopUp(picture->object()));
  // As long as the three hops in PopUp, so the bar fills once they are done.
  co_await Seconds(0.3);
  co_await Tween::Value(*this, TimeBar->fillAmount, 1, seconds);
  // Until now the flag kept OnFrame from setting the bar against the tween.
  isCupcakeAnimationRunning = false;
  ResetTime();
  AddTimesBoost(0);
}

// It hops where the bar ends, then rises to its top.
Sequence HeartTimeLest::PopUp(Ref<Object> picture) {
  const float height = TimeBar->object().Size().y;
  // Counted from the middle of the bar: a quarter left at a height of 200 gives -50.
  picture->pos = {0, (Part() - 0.5f) * height};
  picture->SetActive(true);
  for (float size : {1.2f, 0.9f, 1.2f}) co_await Tween::Scale(*picture, size, 0.1f);
  co_await Seconds(0.1);
  co_await Tween::MoveY(*picture, height / 2, 0.4f);
  picture->SetActive(false);
}

void HeartTimeLest::SetTimeCupcake() {
  times = GameData::OnGetTimeWait();
  Tween::Value(*this, timeTemp, times / 4, 2).RealTime().OnStep([this] { ShowBar(); }).OnEnd([this] {
    _CusScript->isOrder = true;
    // Entered by hand, because exactly a quarter still counts as sad.
    Enter(Stage::Angry);
  });
}
