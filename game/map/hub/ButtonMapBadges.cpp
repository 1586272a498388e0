// How the buttons of the map ask for attention: badges that hop, and offers that wobble.
#include "game/app/GameController.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/ButtonMap.h"
#include "game/rewards/TaskDay.h"
#include "game/ui/motion/Motion.h"

namespace {
void Hop(const Ref<Object>& badge) {
  if (badge && badge->IsShown() && GameController::Instance) GameController::Instance->AnimNotice(*badge);
}

// Goes through these values, a fifth of a second for each.
void Chain(const Ref<Object>& picture, Motion::What what, std::initializer_list<float> values,
           Ease ease = Ease::Linear) {
  if (!picture || !picture->IsShown()) return;
  float at = 0;
  for (float value : values) {
    Motion{what, value, at, 0.2f, ease}.Play(*picture);
    at += 0.2f;
  }
}
}  // namespace

void ButtonMap::StartPulses() {
  Repeat("AnimStarterKit", 6, [this] { AnimStarterKit(); });
  Repeat("AnimBtnFPE", 5, [this] { AnimBtnFPE(); });
  StopTimer("AnimNoticeDeco");
  Every("AnimNoticeDeco", 1, 3, [this] { Hop(objNoticeDeco); });
}

void ButtonMap::AnimStarterKit() {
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
  for (const Ref<Object>& badge : {imgNoticeAchie, imgNoticebtnMenu})
    if (badge) badge->SetActive(show);
  if (!show) return;
  StopTimer("AnimNotice");
  Every("AnimNotice", 1, 3, [this] {
    Hop(imgNoticebtnMenu);
    Hop(imgNoticeAchie);
  });
}

void ButtonMap::CheckShowNoticeDailyTask() {
  if (!objNoticeDailyTask) return;
  objNoticeDailyTask->SetActive(TaskDay::HasSomethingToClaim());
  if (objNoticeDailyTask->IsActive()) Repeat("AnimNoticeDailyTask", 3, [this] { Hop(objNoticeDailyTask); });
}

void ButtonMap::SetActiveNoticeSpin() {
  DateTime spun;
  const bool known = GameSetting::TryParseExactFormat(Preferences::Text("TIME_SPIN_ADS_1"), spun);
  if (obNoticeSpin) obNoticeSpin->SetActive(known && int((DateTime::UtcNow() - spun) / 3600) % 24 >= 4);
}
