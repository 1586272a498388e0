/*
 * Shows the festival's score as a bar with three boxes, pays the boxes that are due and leads on
 * to a level. OnEnabled fills the popup from FoodFest, which knows the score and the claims, so
 * SetData can be called again whenever they change. Taps on the boxes meet in ClickBox, and
 * ClickPlay closes the popup before it moves along the path. The notice works apart from the popup
 * and replays the last point.
 */
#include "game/events/festival/FoodFestController.h"

#include "game/decoration/ReviewRewardMSB.h"
#include "game/events/ManageLevelExtras.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/motion/LoopAnimations.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(FoodFestController, PopupBase);
COMPONENT(FoodFestNotice, Component);

namespace {
constexpr int starredLevels = 90;  // in either world

// The last box's points make a full bar, and a higher score stays at 1. The divisor is at least 1,
// so a box that asks for 0 can't divide by zero.
float PartOf(int points) {
  return std::min(float(points) / float(std::max(FoodFest::boxes[2].Point(), 1)), 1.f);
}
}  // namespace

bool BoxReward2020::AreCountersKept() { return bool(FoodFestController::Instance); }

void FoodFestController::OnEnabled() {
  Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  SettimeEndFoodFest();
  OpenMiniTopBar();
  SetData();
}

void FoodFestController::Close() {
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->Close();
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MapBars::Show();
  MiniTopbar::Close();
  PopupBase::Hide();
}

void FoodFestController::SettimeEndFoodFest() {
  StopTimer("CountTime");
  Every("CountTime", 0, 1, [this] { txtTimeFoodfest->SetText(Countdown::Text(FoodFest::SecondsLeft(), 1)); });
}

void FoodFestController::OpenMiniTopBar() {
  if (!UIMapHandle::Instance) return;
  MapBars::Hide();
  MiniTopbar::Open(true, true, true, true);
}

// ---- The bar and its boxes ----

Object& FoodFestController::ButtonOf(const FoodFest::Box& box) const {
  return std::array{NAMES_3(btnBoxReward)}.at(size_t(box.number - 1))->object();
}

void FoodFestController::SetData() {
  SetUIGift();
  CheckEnoughtPointsToCliamGift();
}

void FoodFestController::SetUIGift() {
  for (const FoodFest::Box& box : FoodFest::boxes) {
    std::array{NAMES_3(txtPoint)}.at(size_t(box.number - 1))->SetText(Cat(box.Point()));
    // The share runs from x = -249 to 245: a box at half of the last one's points lands at 0.5 *
    // 494 - 249 = -2.
    ButtonOf(box).SetLocalPos({PartOf(box.Point()) * 494 - 249, 9});
  }
}

void FoodFestController::CheckEnoughtPointsToCliamGift() {
  const int score = FoodFest::Score();
  process->fillAmount = PartOf(score);
  txtScore->SetText(Cat(score));
  objRect->SetLocalPos({PartOf(score) * 392 - 196, -173});
  for (const FoodFest::Box& box : FoodFest::boxes) {
    ButtonOf(box).GetBelow<EffectGift>()->SetEnabled(box.IsDue());
    ButtonOf(box).FindDeep("Tick")->SetActive(box.IsClaimed());
  }
  txtButton->SetTerm(FoodFest::boxes[2].IsReached() ? "FoodFest/E_OK" : "FoodFest/E_btn_Play");
}

void FoodFestController::ClickBox(const FoodFest::Box& box) {
  Click();
  UIController& popups = *UIController::Instance;
  // An unreached box only previews its prizes, above its button; a claimed one just says so.
  if (!box.IsReached()) {
    popups.InitReviewRewardFoodFest(ButtonOf(box).WorldPos() + Vec2{0, 1.5f});
    box.Prizes().ShowReviewReward();
  } else if (box.IsClaimed()) {
    popups.InitPopupWarning(3, ButtonOf(box), Words::Get("FoodFest/E_claimed"), {0, 105}, 5);
  } else {
    ClaimReward(box);
  }
}

void FoodFestController::ClaimReward(const FoodFest::Box& box) {
  // Taps are ignored while a reward is being presented. The claim comes before the refresh, so
  // that the tick is already there when the reward appears.
  if (BoxReward2020::Instance) return;
  box.Claim();
  CheckEnoughtPointsToCliamGift();
  BoxReward2020::Present(box.Prizes().Rewards);
}

// ---- On to a level ----

bool FoodFestController::CheckFullStarMap() {
  for (int level = 1; level <= starredLevels; ++level)
    if (DataManager::GetLevelStage(GameSetting::IDWorldMap, level) < 3) return false;
  return true;
}

void FoodFestController::ClickPlay() {
  Close();
  ManageLevel* path = ManageLevel::Instance.Get();
  if (!path) return;
  int level = path->LevelToPlay();
  if (CheckFullStarMap()) {
    const auto& extras = ManageLevelExtras::idlevelExtraRes;
    // With three stars on all 90 levels the goal is the extra level stored under 4 for world 1,
    // under 7 otherwise. Without extra mode or such an entry it is level 90.
    const auto extra = extras.find(GameSetting::IDWorldMap == 1 ? 4 : 7);
    level = ManageLevelExtras::idModeExtra != 0 && extra != extras.end() ? extra->second : starredLevels;
  }
  path->GoTo(level);
}

// ---- The notice ----

Sequence FoodFestNotice::Move() {
  const int score = FoodFest::Score();
  // A box that was reached exactly is still the goal: with boxes at 5 and 10, a score of 5 goes
  // from 4/5 to 5/5, and 6 from 5/10 to 6/10. Behind the last box the score is its own goal.
  const auto* next =
      std::ranges::find_if(FoodFest::boxes, [=](const auto& box) { return score <= box.Point(); });
  const float target = float(std::max(next == std::end(FoodFest::boxes) ? score : next->Point(), 1));
  const auto fill = [this, target](float points) { Process->fillAmount = points / target; };
  Score->SetText(Cat(score - 1, "/", target));
  fill(float(score - 1));
  co_await Seconds(1);
  co_await Tween::MoveY(object(), -120, 0.4f).SetEase(Ease::Linear).RealTime();
  co_await Seconds(0.1);
  Score->SetText(Cat(score, "/", target));
  co_await Tween::Count(*this, float(score - 1), float(score), 0.5f, fill).RealTime();
  Tween::MoveY(object(), -350, 0.35f).SetEase(Ease::Linear).Delay(1).RealTime();
}
