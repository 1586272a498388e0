// How the buttons of the map ask for attention: badges that hop, and offers that wobble.
#include "game/app/GameController.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/decoration/DecorateController.h"
#include "game/map/hub/ButtonMap.h"
#include "game/rewards/SpinWheel.h"
#include "game/rewards/TaskDay.h"
#include "game/ui/motion/Motion.h"

namespace {
// Does nothing for a badge that is missing or hidden, so the timers can keep calling it without
// checking first.
void Hop(const Ref<Object>& badge) {
  if (badge && badge->IsShown() && GameController::Instance) GameController::Instance->AnimNotice(*badge);
}

// Goes through these values, a fifth of a second for each.
void Chain(const Ref<Object>& picture, Motion::What what, std::initializer_list<float> values,
           Ease ease = Ease::Linear) {
  // Checked once, before the first motion is set up, so a hidden picture gets none of the chain.
  if (!picture || !picture->IsShown()) return;
  float at = 0;
  for (float value : values) {
    // All motions are started in this one pass, and `at` delays each until the one before has
    // ended. Five values start at 0, 0.2, 0.4, 0.6 and 0.8 and are over after one second, well
    // within the 5 or 6 seconds between two rounds.
    Motion{what, value, at, 0.2f, ease}.Play(*picture);
    at += 0.2f;
  }
}
}  // namespace

void ButtonMap::StartPulses() {
  Repeat("AnimStarterKit", 6, [this] { AnimStarterKit(); });
  Repeat("AnimBtnFPE", 5, [this] { AnimBtnFPE(); });
  SetActiveNoticeDeco();
  // StartPulses runs at each enabling, so the old timer goes first. Repeat is not used here
  // because it has no first wait, and this one waits a second.
  StopTimer("AnimNotices");
  Every("AnimNotices", 1, 3, [this] {
    SetActiveNoticeSpin();  // the pause between its videos ends
    for (const Ref<Object>& badge : {objNoticeDeco, imgNoticebtnMenu, imgNoticeAchie}) Hop(badge);
  });
}

void ButtonMap::AnimStarterKit() {
  // Width and height go opposite ways, 0.85 wide with 1.15 high, which looks like squashing. Both
  // lists need the same length to stay in step, and end at 1 to leave the picture in its normal
  // size.
  Chain(imgIconStarterKit, Motion::ScaleX, {0.85f, 1.1f, 0.95f, 1.03f, 1});
  Chain(imgIconStarterKit, Motion::ScaleY, {1.15f, 0.9f, 1.05f, 0.97f, 1});
}

void ButtonMap::AnimBtnFPE() {
  AnimBonusFPE();
  Chain(imgIconFPE, Motion::ScaleX, {0.9f, 1.03f, 0.95f, 1.01f, 1});
  Chain(imgIconFPE, Motion::ScaleY, {1.05f, 0.9f, 1.01f, 0.97f, 1});
}

void ButtonMap::AnimBonusFPE() { Chain(imgBonusFPE, Motion::Turn, {-18, 17, -5, 7, 0}, Ease::OutQuad); }

void ButtonMap::SetNumAchievement(bool show) {
  if (imgNoticeAchie) imgNoticeAchie->SetActive(show);
  // The menu's badge is worked out from this one, so it has to follow each change.
  SetActiveNoticebtnMenu();
}

// It stands for the badges of the buttons that the menu holds.
void ButtonMap::SetActiveNoticebtnMenu() {
  if (imgNoticebtnMenu)
    imgNoticebtnMenu->SetActive(std::ranges::any_of(
        std::array{objectNummail, imgNoticeAchie},
        [](const Ref<Object>& badge) { return badge && badge->IsActive() && badge->Parent()->IsActive(); }));
}

void ButtonMap::CheckShowNoticeDailyTask() {
  if (!objNoticeDailyTask) return;
  objNoticeDailyTask->SetActive(TaskDay::HasSomethingToClaim());
  // Nothing stops this timer when the badge goes out later; Hop then simply skips it.
  if (objNoticeDailyTask->IsActive()) Repeat("AnimNoticeDailyTask", 3, [this] { Hop(objNoticeDailyTask); });
}

void ButtonMap::SetActiveNoticeSpin() {
  if (obNoticeSpin) obNoticeSpin->SetActive(SpinWheel::CurrentOffer() != SpinOffer::Gem);
}

// The wheel stands in the decorated places.
void ButtonMap::SetActiveNoticeDeco() {
  // In the decorating scene the badge keeps the state it had.
  if (!objNoticeDeco || GameSetting::STATUSGAME == STATUSGAME::SceneDecorate) return;
  objNoticeDeco->SetActive(
      GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_DECORATE &&
      (SpinWheel::CurrentOffer() < SpinOffer::Video || DecorateController::CanPayMission()));
}
